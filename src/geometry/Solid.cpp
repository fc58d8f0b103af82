#include "geometry/Solid.h"

#include <array>
#include <functional>
#include <iterator>
#include <map>
#include <memory>
#include <span>

namespace {

// In metres. Rounding moves a corner by about 0.0000001. Where planes meet at a small angle, a point that lies on both
// can be many times as far from their common line: so EPSILON is much greater than ON_PLANE.
constexpr double ON_PLANE = 0.0000002;  // points closer than this to a plane lie on it
constexpr double EPSILON = 0.000003;    // points closer than this are one, and lie on an edge
constexpr double HAIR = 0.0001;         // greatest distance between planes that are meant to be one
constexpr double GROWTH = 0.000003;     // of a solid whose cut isn't closed

Face::Corner Mix(const Face::Corner& a, const Face::Corner& b, double share) {
    return {glm::mix(a.Position, b.Position, share), glm::mix(a.Normal, b.Normal, float(share)),
            glm::mix(a.TexCoord, b.TexCoord, float(share))};
}

// Divides space by the planes of a solid's faces until each part is either inside or outside.
class SpaceTree {
public:
    explicit SpaceTree(const std::vector<Face>& solid) : m_plane(solid.front().On) {
        std::vector<Face> front, back;
        for (const Face& face : std::span(solid).subspan(1))
            if (SidesOf(face)) Divide(face, front, back);
        if (!front.empty()) m_front = std::make_unique<SpaceTree>(front);
        if (!back.empty()) m_back = std::make_unique<SpaceTree>(back);
    }

    // The pieces of the faces that are outside. `isWhole` becomes false if something is inside.
    std::vector<Face> Outside(const std::vector<Face>& faces, bool& isWhole) const {
        std::vector<Face> front, back;
        for (const Face& face : faces) Divide(face, front, back);
        if (m_front && !front.empty()) front = m_front->Outside(front, isWhole);
        if (back.empty()) return front;
        if (!m_back) {
            isWhole = false;
            return front;
        }
        std::ranges::move(m_back->Outside(back, isWhole), std::back_inserter(front));
        return front;
    }

private:
    enum Side { ON = 0, FRONT = 1, BACK = 2, BOTH = FRONT | BACK };

    Side SideOf(const Face::Corner& corner) const {
        const double height = m_plane.HeightOf(corner.Position);
        return height < -ON_PLANE ? BACK : height > ON_PLANE ? FRONT : ON;
    }
    int SidesOf(const Face& face) const {
        int sides = ON;
        for (const Face::Corner& corner : face.Corners) sides |= SideOf(corner);
        return sides;
    }
    // A face on the plane belongs to the side to which it looks.
    void Divide(const Face& face, std::vector<Face>& front, std::vector<Face>& back) const {
        const int sides = SidesOf(face);
        if (sides != BOTH) {
            const bool isFront = sides == FRONT || (sides == ON && glm::dot(m_plane.Normal, face.On.Normal) > 0);
            return (isFront ? front : back).push_back(face);
        }
        Face before{{}, face.Part, face.On}, behind = before;
        for (std::size_t i = 0; i < face.Corners.size(); ++i) {
            const Face::Corner &corner = face.Corners[i], &next = face.Corners[(i + 1) % face.Corners.size()];
            const Side side = SideOf(corner);
            if (side != BACK) before.Corners.push_back(corner);
            if (side != FRONT) behind.Corners.push_back(corner);
            if ((side | SideOf(next)) != BOTH) continue;
            const double from = m_plane.HeightOf(corner.Position), to = m_plane.HeightOf(next.Position);
            before.Corners.push_back(Mix(corner, next, from / (from - to)));
            behind.Corners.push_back(before.Corners.back());
        }
        if (before.Corners.size() > 2) front.push_back(std::move(before));
        if (behind.Corners.size() > 2) back.push_back(std::move(behind));
    }

    Face::Plane m_plane;
    std::unique_ptr<SpaceTree> m_front, m_back;  // without one, all in front is outside, and all behind is inside
};

std::vector<Face> Outside(const std::vector<Face>& faces, const std::vector<Face>& solid) {
    if (solid.empty()) return faces;
    const SpaceTree space(solid);
    std::vector<Face> outside;
    for (const Face& face : faces) {
        bool isWhole = true;
        std::vector<Face> pieces = space.Outside({face}, isWhole);
        if (isWhole) pieces = {face};
        std::ranges::move(pieces, std::back_inserter(outside));
    }
    return outside;
}

glm::dvec3 NormalOf(const Face& face) {  // as long as twice the area of the triangle
    const glm::dvec3 corner = face.Corners[0].Position;
    return glm::cross(face.Corners[1].Position - corner, face.Corners[2].Position - corner);
}

// Moves each corner to the point where the planes of its triangles meet.
void MoveToPlanes(std::vector<Face>& solid) {
    std::map<std::array<double, 3>, std::vector<std::pair<Face*, Face::Corner*>>> corners;
    for (Face& face : solid)
        for (Face::Corner& corner : face.Corners)
            corners[{corner.Position.x, corner.Position.y, corner.Position.z}].emplace_back(&face, &corner);
    for (const auto& [key, faces] : corners) {
        glm::dvec3 position = faces.front().second->Position;
        std::vector<glm::dvec3> fixed;  // directions in which the corner would leave a plane
        for (const auto& [face, corner] : faces) {
            glm::dvec3 free = face->On.Normal;
            for (const glm::dvec3& direction : fixed) free -= direction * glm::dot(direction, free);
            const double share = glm::length(free);
            if (share < 0.1) continue;
            fixed.push_back(free / share);
            position -= free * (face->On.HeightOf(position) / (share * share));
        }
        for (const auto& [face, corner] : faces) corner->Position = position;
    }
    // More than three planes, as on a ball, may miss each other: then the triangle gets a plane of its own.
    for (Face& face : solid) {
        const glm::dvec3 normal = NormalOf(face), corner = face.Corners[0].Position;
        const auto isOff = [&](const Face::Corner& at) { return std::abs(face.On.HeightOf(at.Position)) > ON_PLANE; };
        if (std::ranges::any_of(face.Corners, isOff) && normal != glm::dvec3(0))
            face.On = {glm::normalize(normal), glm::dot(glm::normalize(normal), corner)};
    }
}

// The corners of a surface.
class Points {
public:
    // The point that is already known there, or else this one.
    glm::dvec3 Add(const glm::dvec3& point) {
        for (auto at = m_byX.lower_bound(point.x - EPSILON); at != m_byX.end() && at->first <= point.x + EPSILON; ++at)
            if (glm::distance(at->second, point) < EPSILON) return at->second;
        return m_byX.emplace(point.x, point)->second;
    }
    // The points on an edge, ordered from `a` to `b`, without these two.
    std::vector<glm::dvec3> Between(const glm::dvec3& a, const glm::dvec3& b) const {
        std::map<double, glm::dvec3> found;
        const double length = glm::distance(a, b);
        const auto end = m_byX.upper_bound(std::max(a.x, b.x) + EPSILON);
        for (auto at = m_byX.lower_bound(std::min(a.x, b.x) - EPSILON); at != end; ++at) {
            const glm::dvec3& point = at->second;
            const double along = glm::dot(point - a, b - a) / length;
            if (point != a && point != b && along > 0 && along < length &&
                glm::distance(a + (b - a) * (along / length), point) < EPSILON)
                found.emplace(along, point);
        }
        std::vector<glm::dvec3> points;
        for (const auto& [along, point] : found) points.push_back(point);
        return points;
    }

private:
    std::multimap<double, glm::dvec3> m_byX;
};

// Divides the faces into triangles that meet corner to corner: each edge then belongs to two triangles.
std::vector<Face> Sew(const std::vector<Face>& solid) {
    struct Piece {
        Face triangle;
        std::array<std::vector<glm::dvec3>, 3> between;  // corners of others on the edge behind each corner
    };
    Points points;
    std::vector<Piece> open;
    for (const Face& face : solid)
        for (std::size_t i = 2; i < face.Corners.size(); ++i) {
            Face triangle{{face.Corners[0], face.Corners[i - 1], face.Corners[i]}, face.Part, face.On};
            for (Face::Corner& corner : triangle.Corners) corner.Position = points.Add(corner.Position);
            open.push_back({std::move(triangle), {}});
        }
    for (Piece& piece : open)
        for (int i = 0; i < 3; ++i)
            piece.between[i] =
                points.Between(piece.triangle.Corners[i].Position, piece.triangle.Corners[(i + 1) % 3].Position);

    std::vector<Face> closed;
    while (!open.empty()) {
        const Piece piece = std::move(open.back());
        open.pop_back();
        const std::vector<Face::Corner>& corners = piece.triangle.Corners;
        int i = 0;
        while (i < 3 && piece.between[i].empty()) ++i;
        if (i < 3) {  // divide the triangle from the last corner on this edge to the opposite one
            const int next = (i + 1) % 3, opposite = (i + 2) % 3;
            const glm::dvec3 point = piece.between[i].back(), from = corners[i].Position;
            Face::Corner corner = Mix(corners[i], corners[next],
                                      glm::distance(from, point) / glm::distance(from, corners[next].Position));
            corner.Position = point;
            Piece first = piece, second = piece;
            first.triangle.Corners[next] = second.triangle.Corners[i] = corner;
            first.between[i].pop_back();
            first.between[next].clear();
            second.between[i].clear();
            second.between[opposite].clear();
            open.push_back(std::move(first));
            open.push_back(std::move(second));
        } else if (corners[0].Position != corners[1].Position && corners[1].Position != corners[2].Position &&
                   corners[2].Position != corners[0].Position) {
            closed.push_back(piece.triangle);
        }
    }
    return closed;
}

// Whether each edge belongs to two triangles, which run along it in opposite directions.
bool IsClosed(const std::vector<Face>& triangles) {
    std::map<std::array<double, 6>, int> edges;
    for (const Face& triangle : triangles)
        for (int i = 0; i < 3; ++i) {
            const glm::dvec3 &a = triangle.Corners[i].Position, &b = triangle.Corners[(i + 1) % 3].Position;
            ++edges[{a.x, a.y, a.z, b.x, b.y, b.z}];
            --edges[{b.x, b.y, b.z, a.x, a.y, a.z}];
        }
    return std::ranges::all_of(edges, [](const auto& edge) { return edge.second == 0; });
}

}

void Solid::Align(std::vector<Face>& a, std::vector<Face>& b) {
    // Large faces first, here and where they divide space: small ones only know roughly in which direction they look.
    std::vector<Face::Plane> planes;
    const auto findPlanes = [&](std::vector<Face>& solid, std::size_t known) {
        std::ranges::stable_sort(solid, std::greater(), [](const Face& face) { return glm::length(NormalOf(face)); });
        for (Face& face : solid) {
            const glm::dvec3 normal = NormalOf(face);
            const double size = glm::length(normal);
            double least = 1;  // distance of the nearest plane, as a share of what is allowed
            Face::Plane nearest;
            for (std::size_t i = 0; i < planes.size(); ++i) {
                double distance = 0;
                for (const Face::Corner& corner : face.Corners)
                    distance = std::max(distance, std::abs(planes[i].HeightOf(corner.Position)));
                distance /= i < known ? HAIR : EPSILON;
                if (distance >= least) continue;
                least = distance;
                nearest = planes[i];
            }
            if (least == 1 && size > 0) {
                nearest = {normal / size, glm::dot(normal / size, face.Corners[0].Position)};
                planes.push_back(nearest);
            }
            face.On = glm::dot(nearest.Normal, normal) < 0 ? -nearest : nearest;
        }
    };
    findPlanes(a, 0);
    findPlanes(b, planes.size());

    MoveToPlanes(a);
    MoveToPlanes(b);
}

std::vector<Face> Solid::Union(const std::vector<Face>& a, std::vector<Face> b) {
    std::vector<Face> surface;
    for (int attempt = 0; attempt < 4; ++attempt) {
        std::vector<Face> both = Outside(a, b), rest = b;
        // The second time with their backs in front: faces that both solids have in common are there already.
        for (int turn = 0; turn < 2; ++turn) {
            rest = Outside(rest, a);
            Invert(rest);
        }
        std::ranges::move(rest, std::back_inserter(both));
        surface = Sew(both);
        if (IsClosed(surface)) break;
        for (Face& face : b) face.On.Distance += GROWTH;
        MoveToPlanes(b);
    }
    return surface;
}

void Solid::Invert(std::vector<Face>& solid) {
    for (Face& face : solid) {
        std::ranges::reverse(face.Corners);
        for (Face::Corner& corner : face.Corners) corner.Normal = -corner.Normal;
        face.On = -face.On;
    }
}
