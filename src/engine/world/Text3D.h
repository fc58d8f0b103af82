#pragma once

#include "engine/resources/Font.h"
#include "engine/world/Visual.h"

// A text that stands in the world, readable for who looks along +z and seen from both sides. 25 points are 2.5 m high.
class Text3D : public Visual {
public:
    Property<std::string> Text{*this, &Text3D::Rewrite};
    Property<std::shared_ptr<class Font>> Font{*this, &Text3D::Rewrite};  // none: the standard font
    Property<bool> Bold{*this, &Text3D::Rewrite, false};                  // for the standard font
    Property<float> FontSize{*this, &Text3D::Changed, 25};
    Property<Colour> Color{*this, &Text3D::Recolour, Colour(0, 0, 0)};
    Property<vec2> Pivot{*this, &Text3D::Changed, vec2(0, 1)};  // the point of the text that stands on the object

    Box WorldBox() const override;
    void OnCreate() override;

    Triangles InWorld() const override;

    static void Describe(Kind& kind);

private:
    void Changed() { Visual::Changed(); }
    void Rewrite();
    void Recolour();
    std::shared_ptr<Texture> Write();

    // For a font size of 1, counted from the lower left corner.
    vec2 m_size{0};
    std::vector<Upright> m_letters;
};
