#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/Material.h"

// The triangles that a mesh shows, in the units of its object. Any number of meshes may share one, and from then on it
// stays as it is. The front of a triangle a, b, c is where (b - a) x (c - a) points.
class Shape {
public:
    static constexpr std::string_view HOMES[] = {""};
    static std::shared_ptr<Shape> Read(const std::string& path);  // the <Part>s of a stored <Mesh>

    std::vector<vec3> Vertices;
    std::vector<vec3> Normals;                         // one a vertex
    std::vector<vec2> TexCoords;                       // one a vertex, or none
    std::vector<std::vector<unsigned>> Parts;          // sub-meshes: three vertices a triangle
    std::vector<std::shared_ptr<Material>> Materials;  // what a stored one wears unless its mesh says otherwise

    // After a change of vertices: normals, smoothed where triangles share vertices, and bounds.
    void Recompute();
    const ::Box& Bounds() const;

    // Centred boxes and planes; the texture covers each side once.
    static std::shared_ptr<Shape> Box(vec3 size = vec3(1), vec3 centre = vec3(0));
    static std::shared_ptr<Shape> Plane(vec2 size = vec2(1));  // along x and z, seen from above

    struct Placed {
        std::shared_ptr<const Shape> What;
        mat4 Place{1};
        int Part = -1;  // only this sub-mesh
    };
    static std::shared_ptr<Shape> Merge(const std::vector<Placed>& shapes);  // into one sub-mesh

    // The area inside an odd number of contours (corners x and z), seen from above. Contours may cross.
    static std::shared_ptr<Shape> Tessellate(const std::vector<std::vector<vec2>>& contours);

    // A flat side around its middle; `right` and `up` as seen from its front.
    void AddSide(std::vector<unsigned>& part, vec3 middle, vec3 right, vec3 up);

private:
    mutable bool m_boundsAreOld = true;
    mutable ::Box m_bounds;
};

// Brings triangles to a place in the world. Their fronts stay fronts, also when it mirrors or flattens them.
class ShapePlace {
public:
    explicit ShapePlace(const mat4& place);

    vec3 Point(vec3 point) const { return m_place * vec4(point, 1); }
    vec3 Normal(vec3 normal) const;
    // Adds the corners of a part, counted from `first`.
    void AddPart(const std::vector<unsigned>& part, unsigned first, std::vector<unsigned>& to) const;

private:
    mat4 m_place;
    glm::mat3 m_upright;  // for normals: nothing divides by a scale of 0
    bool m_mirrored;
};
