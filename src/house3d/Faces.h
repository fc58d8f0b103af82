#pragma once

#include <initializer_list>

#include "engine/world/Shape.h"

// Flat faces in the units of the house, collected into a shape with a part for each material. Textures run on over all
// of them, in metres from the ground floor up, so that a facade goes round the corner.
class Faces {
public:
    using Coat = std::shared_ptr<Material>;
    using Corners = std::initializer_list<vec3>;

    static constexpr float METRE = 2.9f;
    static constexpr float GROUND_FLOOR = 3.5f;  // its height

    // Convex, the corners clockwise as seen from the front.
    void Add(const std::vector<vec3>& corners, const Coat& coat);
    // Seen from both sides.
    void AddSheet(const std::vector<vec3>& corners, const Coat& coat);
    // From the lower left corner over the upper ones; its texture covers it once.
    void AddPicture(Corners corners, const Coat& coat);
    // `without` leaves out sides: t(op), b(ottom), the ones towards f(ront, -z), k (back), l(eft, -x) and r(ight).
    void AddBox(vec3 low, vec3 size, const Coat& coat, std::string_view without = "");
    void AddBall(vec3 middle, float radius, const Coat& coat, float squash = 1, int rings = 10);
    // Up from a closed line, smooth, seen from outside where that runs to the right.
    void AddBand(const std::vector<vec3>& line, float height, const Coat& coat);
    void AddTube(vec3 foot, float radius, float height, const Coat& coat, const Coat& lid);

    bool Empty() const { return m_shape.Vertices.empty(); }
    const Shape& Collected() const { return m_shape; }
    std::shared_ptr<Shape> Take() { return std::make_shared<Shape>(std::move(m_shape)); }

private:
    std::vector<unsigned>& PartOf(const Coat& coat);
    unsigned Begin(const Coat& coat, std::size_t corners);  // its triangles; gives the place of the first corner

    Shape m_shape;
};
