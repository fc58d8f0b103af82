#pragma once

#include <initializer_list>

#include "engine/world/Shape.h"

// Builds a shape from polygons, with one part for each material. Lengths are in units of the 3D picture. Texture
// coordinates are positions in metres, from the ground floor up, so that textures continue from one face to the next.
class Faces {
public:
    using MaterialPtr = std::shared_ptr<Material>;
    using Corners = std::initializer_list<vec3>;

    static constexpr float METRE = 2.9f;  // units per metre

    // Adds a convex polygon, whose corners are clockwise as seen from the front.
    void Add(const std::vector<vec3>& corners, const MaterialPtr& material);
    // Adds a polygon that is visible from both sides.
    void AddSheet(const std::vector<vec3>& corners, const MaterialPtr& material);
    // Adds a rectangle that its texture covers once. The corners are lower left, upper left, upper right, lower right.
    void AddPicture(Corners corners, const MaterialPtr& material);
    // Adds a box without the sides that `without` lists, as seen from the street: t(op), b(ottom), f(ront), (bac)k,
    // l(eft), r(ight).
    void AddBox(vec3 low, vec3 size, const MaterialPtr& material, std::string_view without = "");
    // Adds a ball, or an ellipsoid whose height is `squash` times its width.
    void AddSphere(vec3 middle, float radius, const MaterialPtr& material, float squash = 1, int rings = 10);
    // Adds a vertical band over a closed polyline, with smooth shading. The polyline runs to the right as seen from the
    // band's front. A negative height leads down.
    void AddBand(const std::vector<vec3>& line, float height, const MaterialPtr& material);
    // Adds an upright cylinder without a bottom.
    void AddCylinder(vec3 foot, float radius, float height, const MaterialPtr& material, const MaterialPtr& lid);

    bool Empty() const { return m_shape.Vertices.empty(); }
    const Shape& Collected() const { return m_shape; }
    std::shared_ptr<Shape> Take() { return std::make_shared<Shape>(std::move(m_shape)); }

private:
    std::vector<unsigned>& PartOf(const MaterialPtr& material);
    unsigned Begin(const MaterialPtr& material, std::size_t corners);  // adds the triangles; returns the first vertex

    Shape m_shape;
};
