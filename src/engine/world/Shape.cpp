#include "engine/world/Shape.h"

#include <GL/glu.h>

#include <deque>
#include <optional>
#include <set>
#include <stdexcept>

void Shape::Recompute() {
    m_boundsAreOld = true;
    Normals.assign(Vertices.size(), vec3(0));
    for (const auto& part : Parts)
        for (std::size_t i = 0; i + 2 < part.size(); i += 3) {
            const vec3 a = Vertices[part[i]], b = Vertices[part[i + 1]], c = Vertices[part[i + 2]];
            for (int k = 0; k < 3; ++k) Normals[part[i + k]] += glm::cross(b - a, c - a);
        }
    for (vec3& normal : Normals)
        if (const float length = glm::length(normal); length > 0) normal /= length;
}

void Shape::Move(vec3 way) {
    m_boundsAreOld = true;
    for (vec3& vertex : Vertices) vertex += way;
}

const Box& Shape::Bounds() const {
    if (!m_boundsAreOld) return m_bounds;
    m_boundsAreOld = false;
    m_bounds = {};
    if (Vertices.empty()) return m_bounds;
    vec3 low = Vertices[0], high = low;
    for (const vec3 vertex : Vertices) {
        low = glm::min(low, vertex);
        high = glm::max(high, vertex);
    }
    return m_bounds = Box::Between(low, high);
}

// --- Construction

void Shape::AddSide(std::vector<unsigned>& part, vec3 middle, vec3 right, vec3 up) {
    const unsigned first = unsigned(Vertices.size());
    for (const vec2 corner : {vec2(0, 0), vec2(0, 1), vec2(1, 1), vec2(1, 0)}) {
        Vertices.push_back(middle + right * (corner.x - 0.5f) + up * (corner.y - 0.5f));
        TexCoords.push_back(corner);
    }
    for (const unsigned corner : {0, 1, 2, 0, 2, 3}) part.push_back(first + corner);
}

std::shared_ptr<Shape> Shape::Box(vec3 size, vec3 centre) {
    // The normal of each side, and the direction that is up for a viewer in front of it.
    static constexpr vec3 SIDES[][2] = {{{0, 0, -1}, {0, 1, 0}}, {{1, 0, 0}, {0, 1, 0}}, {{0, 0, 1}, {0, 1, 0}},
                                        {{-1, 0, 0}, {0, 1, 0}}, {{0, 1, 0}, {0, 0, 1}}, {{0, -1, 0}, {0, 0, 1}}};
    auto shape = std::make_shared<Shape>();
    auto& part = shape->Parts.emplace_back();
    for (const auto& [front, up] : SIDES)
        shape->AddSide(part, centre + front * size * 0.5f, glm::cross(front, up) * size, up * size);
    shape->Recompute();
    return shape;
}

std::shared_ptr<Shape> Shape::Plane(vec2 size) {
    auto shape = std::make_shared<Shape>();
    shape->AddSide(shape->Parts.emplace_back(), vec3(0), {size.x, 0, 0}, {0, 0, size.y});
    shape->Recompute();
    return shape;
}

std::shared_ptr<Shape> Shape::Merge(const std::vector<Placed>& shapes) {
    auto merged = std::make_shared<Shape>();
    auto& triangles = merged->Parts.emplace_back();
    for (const auto& [what, where, only] : shapes) {
        const ShapeTransform place(where);
        std::vector<unsigned> corners;
        for (int i = 0; i < int(what->Parts.size()); ++i)
            if (only < 0 || only == i) place.AddPart(what->Parts[i], corners);
        std::vector<std::optional<unsigned>> mergedIndex(what->Vertices.size());  // none: not used yet
        for (const unsigned i : corners) {
            if (!mergedIndex[i]) {
                mergedIndex[i] = unsigned(merged->Vertices.size());
                merged->Vertices.push_back(place.Point(what->Vertices[i]));
                merged->Normals.push_back(i < what->Normals.size() ? place.Normal(what->Normals[i]) : vec3(0));
                merged->TexCoords.push_back(i < what->TexCoords.size() ? what->TexCoords[i] : vec2(0));
            }
            triangles.push_back(*mergedIndex[i]);
        }
    }
    return merged;
}

ShapeTransform::ShapeTransform(const mat4& place) : m_place(place) {
    const glm::mat3 turn(place);
    m_mirrored = glm::determinant(turn) < 0;
    m_upright = glm::mat3(glm::cross(turn[1], turn[2]), glm::cross(turn[2], turn[0]), glm::cross(turn[0], turn[1])) *
                (m_mirrored ? -1.0f : 1.0f);
}

vec3 ShapeTransform::Normal(vec3 normal) const {
    const vec3 upright = m_upright * normal;
    const float length = glm::length(upright);
    return length > 0 ? upright / length : normal;
}

void ShapeTransform::AddPart(const std::vector<unsigned>& part, std::vector<unsigned>& to) const {
    for (std::size_t i = 0; i + 2 < part.size(); i += 3)
        for (const std::size_t corner : {i, i + 1 + m_mirrored, i + 2 - m_mirrored}) to.push_back(part[corner]);
}

std::shared_ptr<Shape> Shape::Extrude(const std::shared_ptr<const Shape>& sheet, float height) {
    std::set<std::pair<unsigned, unsigned>> outline;  // the edges that belong to only one triangle
    for (const auto& part : sheet->Parts)
        for (std::size_t i = 0; i < part.size(); ++i) {
            const unsigned a = part[i], b = part[i % 3 == 2 ? i - 2 : i + 1];
            if (!outline.erase({b, a})) outline.insert({a, b});
        }
    auto sides = std::make_shared<Shape>();
    auto& part = sides->Parts.emplace_back();
    const vec3 up(0, height, 0);
    for (const auto& [a, b] : outline) {
        const vec3 left = sheet->Vertices[b], right = sheet->Vertices[a];
        for (const unsigned corner : {0, 1, 2, 0, 2, 3}) part.push_back(unsigned(sides->Vertices.size()) + corner);
        sides->Vertices.insert(sides->Vertices.end(), {left, left + up, right + up, right});
        sides->TexCoords.insert(sides->TexCoords.end(), {{0, 0}, {0, 1}, {1, 1}, {1, 0}});
    }
    sides->Recompute();
    const mat4 top = glm::translate(mat4(1), up);
    const mat4 bottom = glm::scale(mat4(1), vec3(1, -1, 1));  // mirrored, so that its front faces down
    return Merge({{sheet, top}, {sheet, bottom}, {sides}});
}

// --- Tessellation

namespace {

struct Tessellation {
    std::vector<vec3>& Vertices;
    std::vector<unsigned>& Triangles;
    GLenum Error = 0;
};

unsigned NumberOf(void* vertex) { return unsigned(reinterpret_cast<std::uintptr_t>(vertex)); }
void* VertexOf(unsigned number) { return reinterpret_cast<void*>(std::uintptr_t(number)); }

void OnEdge(GLboolean) {}  // with an edge callback, GLU returns triangles, no strips or fans
void OnVertex(void* vertex, Tessellation* work) { work->Triangles.push_back(NumberOf(vertex)); }
void OnCrossing(GLdouble at[3], void**, GLfloat*, void** vertex, Tessellation* work) {
    *vertex = VertexOf(unsigned(work->Vertices.size()));
    work->Vertices.emplace_back(float(at[0]), 0, float(at[1]));
}
void OnError(GLenum error, Tessellation* work) { work->Error = error; }

}

std::shared_ptr<Shape> Shape::Tessellate(const std::vector<std::vector<vec2>>& contours) {
    auto shape = std::make_shared<Shape>();
    Tessellation work{shape->Vertices, shape->Parts.emplace_back()};
    const std::unique_ptr<GLUtesselator, void (*)(GLUtesselator*)> tessellator(gluNewTess(), gluDeleteTess);
    GLUtesselator* const tess = tessellator.get();
    const auto call = [tess](GLenum when, auto* function) {
        gluTessCallback(tess, when, reinterpret_cast<void (*)()>(function));
    };
    call(GLU_TESS_EDGE_FLAG, OnEdge);
    call(GLU_TESS_VERTEX_DATA, OnVertex);
    call(GLU_TESS_COMBINE_DATA, OnCrossing);
    call(GLU_TESS_ERROR_DATA, OnError);
    gluTessProperty(tess, GLU_TESS_WINDING_RULE, GLU_TESS_WINDING_ODD);
    gluTessNormal(tess, 0, 0, -1);  // triangles are clockwise from above, so their fronts face up

    std::deque<glm::dvec3> corners;  // a deque, as GLU keeps pointers to its elements
    gluTessBeginPolygon(tess, &work);
    for (const auto& contour : contours) {
        gluTessBeginContour(tess);
        for (const vec2 corner : contour) {
            gluTessVertex(tess, &corners.emplace_back(corner, 0).x, VertexOf(unsigned(shape->Vertices.size())));
            shape->Vertices.emplace_back(corner.x, 0, corner.y);
        }
        gluTessEndContour(tess);
    }
    gluTessEndPolygon(tess);
    if (work.Error)
        throw std::runtime_error(std::string("the polygon can't be divided into triangles: ") +
                                 reinterpret_cast<const char*>(gluErrorString(work.Error)));

    shape->Recompute();
    // The texture covers the bounding rectangle once.
    const auto& bounds = shape->Bounds();
    const vec3 size = glm::max(bounds.Size(), vec3(1e-6f));
    for (const vec3 vertex : shape->Vertices)
        shape->TexCoords.emplace_back((vertex.x - bounds.Min().x) / size.x, (vertex.z - bounds.Min().z) / size.z);
    return shape;
}
