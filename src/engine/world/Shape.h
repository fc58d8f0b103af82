#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/Material.h"

// The triangles of a mesh in the local space of its object. Several meshes may share a shape; once a mesh uses it, it
// must not be changed. The front of a triangle a, b, c is the side to which (b - a) x (c - a) points.
class Shape {
public:
    static constexpr std::string_view FOLDERS[] = {""};
    static std::shared_ptr<Shape> Read(const std::string& path);  // a file with a <Mesh> and its <Part>s

    std::vector<vec3> Vertices;
    std::vector<vec3> Normals;                         // one per vertex
    std::vector<vec2> TexCoords;                       // one per vertex, or empty
    std::vector<std::vector<unsigned>> Parts;          // sub-meshes, each with three vertex indices per triangle
    std::vector<std::shared_ptr<Material>> Materials;  // defaults for the parts, used by meshes without materials

    // Updates normals and bounds after vertices have changed. Normals are smooth where triangles share vertices.
    void Recompute();
    void Move(vec3 way);  // moves all vertices, and keeps the normals
    const ::Box& Bounds() const;

    // Each side of a box or plane shows the whole texture.
    static std::shared_ptr<Shape> Box(vec3 size = vec3(1), vec3 centre = vec3(0));
    static std::shared_ptr<Shape> Plane(vec2 size = vec2(1));  // centred, extends along x and z, faces up

    struct Placed {
        std::shared_ptr<const Shape> Original;
        mat4 Transform{1};
        int Part = -1;  // index of the only sub-mesh to merge; -1: all
    };
    static std::shared_ptr<Shape> Merge(const std::vector<Placed>& shapes);  // the result has one sub-mesh

    // A flat polygon that faces up, divided into triangles. It covers the area inside an odd number of contours, so
    // that inner ones are holes. Contours have corners of x and z, and may cross.
    static std::shared_ptr<Shape> Tessellate(const std::vector<std::vector<vec2>>& contours);

    // Extrudes a flat shape that faces up into a closed body with top, bottom and sides. The bottom is where it was.
    static std::shared_ptr<Shape> Extrude(const std::shared_ptr<const Shape>& sheet, float height);

    // Adds a rectangle to a part. `right` and `up` are its edges, as seen from the front.
    void AddSide(std::vector<unsigned>& part, vec3 middle, vec3 right, vec3 up);

private:
    mutable bool m_boundsAreOld = true;
    mutable ::Box m_bounds;
};

// Transforms triangles by a matrix. Fronts remain fronts, even if the matrix mirrors or flattens the triangles.
class ShapeTransform {
public:
    explicit ShapeTransform(const mat4& place);

    vec3 Point(vec3 point) const { return m_place * vec4(point, 1); }
    vec3 Normal(vec3 normal) const;
    // Appends the vertex indices of a part to `to`.
    void AddPart(const std::vector<unsigned>& part, std::vector<unsigned>& to) const;

private:
    mat4 m_place;
    glm::mat3 m_upright;  // cofactor matrix, which transforms normals even with a scale of 0
    bool m_mirrored;
};
