#pragma once

#include "engine/world/Visual.h"

// Shows a shape with a material for each of its parts. Disabled, it is hidden and its object stays active.
//
// Templates say the shape with <Part box="..."/> and <Part plan="..."/>, or name a stored one.
class Mesh : public Visual {
public:
    Property<std::shared_ptr<class Shape>> Shape{*this, &Mesh::Changed};
    Property<bool> CastsShadow{*this, &Mesh::Changed, true};
    Property<bool> TakesShadow{*this, &Mesh::Changed, true};
    Property<bool> Flows{*this, &Mesh::Changed};  // its textures move to their right, as water in pipes

    Box WorldBox() const override;
    void OnCreate() override { TakeParts(); }
    void TakeParts();  // of its template; again does nothing

    Triangles InWorld() const override;

    // Lets all that flows move on, by so many widths of its texture. That costs no more than a camera that moves.
    static void Flow(float widths);
    static float Flown() { return s_flown; }

    struct Part {
        std::optional<vec3> Box;  // its size
        std::vector<vec2> Plan;   // corners x z, raised by the height; 0 makes a sheet
        float Height = 0;
        vec3 At{0};
        vec3 Turn{0};
        std::shared_ptr<class Material> Material;

        static void Describe(ItemFields<Part>& fields);
        static std::shared_ptr<class Shape> Build(const std::vector<Part>& parts);
    };
    static void Describe(Kind& kind);

private:
    void Changed() { Visual::Changed(); }

    static inline float s_flown = 0;  // up to 1, where a texture begins again

    std::vector<Part> m_parts;  // until the shape is built
};
