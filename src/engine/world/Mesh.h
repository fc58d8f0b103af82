#pragma once

#include "engine/world/Visual.h"

// Shows a shape, with a material for each of its parts. Disabling the component hides the shape, not the whole object.
//
// Templates define the shape by <Part box="..."/> and <Part plan="..."/> elements, or name a stored shape.
class Mesh : public Visual {
public:
    Property<std::shared_ptr<class Shape>> Shape{*this, &Mesh::Changed};
    Property<bool> CastsShadow{*this, &Mesh::Changed, true};
    Property<bool> ReceivesShadow{*this, &Mesh::Changed, true};
    Property<bool> Flows{*this, &Mesh::Changed};  // Flow() scrolls the textures, as for water in pipes

    Box WorldBox() const override;
    void OnCreate() override { BuildShape(); }
    void BuildShape();  // builds the shape from the parts in the template, if not done yet

    Triangles InWorld() const override;

    // Scrolls the textures of all meshes that flow, by a number of texture widths. This is as cheap as moving a camera.
    static void Flow(float widths);
    static float Flown() { return s_flown; }

    struct Part {
        std::optional<vec3> Box;  // size of the part, if it is a box
        std::vector<vec2> Plan;   // outline in x and z, if the part is no box
        float Height = 0;         // by which Plan is extruded; 0 makes a flat part
        vec3 At{0};
        vec3 Turn{0};
        std::shared_ptr<class Material> Material;

        static void Describe(ItemFields<Part>& fields);
        static std::shared_ptr<class Shape> Build(const std::vector<Part>& parts);
    };
    static void Describe(Kind& kind);

private:
    void Changed() { Visual::Changed(); }

    static inline float s_flown = 0;  // how far textures have scrolled: from 0 to 1 texture width

    std::vector<Part> m_parts;  // from the template, until the shape is built
};
