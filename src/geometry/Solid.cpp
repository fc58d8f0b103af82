#include "geometry/Solid.h"

#include <array>
#include <cmath>
#include <functional>
#include <map>
#include <numbers>
#include <utility>

namespace {

// In metres. Rounding moves a corner by less than EPSILON, so points closer than this are one, and lie on a plane.
constexpr double EPSILON = 0.000001;
constexpr double HAIR = 0.0001;  // greatest distance at which planes of two solids count as one

std::array<double, 3> KeyOf(const Face::Corner& corner) {
    return {corner.Position.x, corner.Position.y, corner.Position.z};
}

Face::Corner Mix(const Face::Corner& a, const Face::Corner& b, double share) {
    return {glm::mix(a.Position, b.Position, share), glm::mix(a.Normal, b.Normal, float(share)),
            glm::mix(a.TexCoord, b.TexCoord, float(share))};
}

glm::dvec3 NormalOf(const Face& face) {  // as long as twice the area of the triangle
    const glm::dvec3 corner = face.Corners[0].Position;
    return glm::cross(face.Corners[1].Position - corner, face.Corners[2].Position - corner);
}

// Moves each corner to the point where the planes of its triangles meet.
void MoveToPlanes(std::vector<Face>& solid) {
    std::map<std::array<double, 3>, std::vector<std::pair<Face*, Face::Corner*>>> corners;
    for (Face& face : solid)
        for (Face::Corner& corner : face.Corners) corners[KeyOf(corner)].emplace_back(&face, &corner);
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
        const auto isOff = [&](const Face::Corner& at) { return std::abs(face.On.HeightOf(at.Position)) > EPSILON; };
        if (std::ranges::any_of(face.Corners, isOff) && normal != glm::dvec3(0))
            face.On = {glm::normalize(normal), glm::dot(glm::normalize(normal), corner)};
    }
}

// Finds the planes of all faces, which are triangles, and moves the corners to where they meet.
void Align(std::vector<Face>& a, std::vector<Face>& b) {
    std::vector<Face::Plane> planes;
    // `known` is the number of planes that belong to the other solid; they come first.
    const auto findPlanes = [&](std::vector<Face>& solid, std::size_t known) {
        // Large faces first: small ones only know roughly in which direction they look.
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
            if (least == 1) {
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

// The heights of the lowest and the highest corner of a face over a plane.
std::pair<double, double> HeightsOf(const Face& face, const Face::Plane& plane) {
    std::pair heights(HUGE_VAL, -HUGE_VAL);
    for (const Face::Corner& corner : face.Corners) {
        const double height = plane.HeightOf(corner.Position);
        heights = {std::min(height, heights.first), std::max(height, heights.second)};
    }
    return heights;
}

// Whether all of `other` is beyond one edge of a face, and further away than `gap`.
bool IsBeside(const Face& other, const Face& face, double gap) {
    for (std::size_t i = 0; i < face.Corners.size(); ++i) {
        const glm::dvec3 &from = face.Corners[i].Position, &to = face.Corners[(i + 1) % face.Corners.size()].Position,
                         out = glm::normalize(glm::cross(to - from, face.On.Normal));
        if (HeightsOf(other, {out, glm::dot(out, from)}).first > gap) return true;
    }
    return false;
}

// Whether `other` cuts through a face, or ends at a line across it.
bool Divides(const Face& other, const Face& face) {
    const auto [low, high] = HeightsOf(face, other.On);
    if (low > -EPSILON || high < EPSILON) return false;
    const auto [otherLow, otherHigh] = HeightsOf(other, face.On);
    return otherLow < EPSILON && otherHigh > -EPSILON && !IsBeside(other, face, -EPSILON) &&
           !IsBeside(face, other, EPSILON);
}

// Divides a face until the surface of a solid crosses none of the pieces.
std::vector<Face> Divide(const Face& face, const std::vector<Face>& solid) {
    std::vector<Face> pieces{face};
    for (const Face& other : solid)
        for (std::size_t n = pieces.size(); n-- > 0;) {
            if (!Divides(other, pieces[n])) continue;
            const std::vector<Face::Corner> corners = std::exchange(pieces[n].Corners, {});
            Face inFront = pieces[n], behind = inFront;
            for (std::size_t i = 0; i < corners.size(); ++i) {
                const Face::Corner &corner = corners[i], &next = corners[(i + 1) % corners.size()];
                const double from = other.On.HeightOf(corner.Position), to = other.On.HeightOf(next.Position);
                if (from > -EPSILON) inFront.Corners.push_back(corner);
                if (from < EPSILON) behind.Corners.push_back(corner);
                if (std::min(from, to) > -EPSILON || std::max(from, to) < EPSILON) continue;
                inFront.Corners.push_back(Mix(corner, next, from / (from - to)));
                behind.Corners.push_back(inFront.Corners.back());
            }
            pieces[n] = std::move(inFront);
            pieces.push_back(std::move(behind));
        }
    return pieces;
}

// Whether a point is inside of a solid: from there, its surface is seen in all directions.
bool Contains(const std::vector<Face>& solid, const glm::dvec3& point) {
    double seen = 0;  // half the solid angle: 2π inside, 0 outside
    for (const Face& face : solid) {
        const glm::dvec3 a = face.Corners[0].Position - point, b = face.Corners[1].Position - point,
                         c = face.Corners[2].Position - point;
        const double toA = glm::length(a), toB = glm::length(b), toC = glm::length(c);
        seen += std::atan2(glm::dot(a, glm::cross(b, c)),
                           toA * toB * toC + glm::dot(a, b) * toC + glm::dot(b, c) * toA + glm::dot(c, a) * toB);
    }
    return seen > std::numbers::pi;
}

// The least height of a triangle. Not a number if its corners are one point.
double ThicknessOf(const Face::Corner& a, const Face::Corner& b, const Face::Corner& c) {
    const glm::dvec3 ab = b.Position - a.Position, ac = c.Position - a.Position;
    return glm::length(glm::cross(ab, ac)) / std::max({glm::length(ab), glm::length(ac), glm::length(ac - ab)});
}

void Invert(Face& face) {
    std::ranges::reverse(face.Corners);
    for (Face::Corner& corner : face.Corners) corner.Normal = -corner.Normal;
}

// Triangles, and those of their edges that still lack a second triangle.
class Surface {
public:
    void Add(const Face& face) {
        std::vector<Face::Corner> corners = face.Corners;
        for (Face::Corner& corner : corners) corner.Position = PointAt(corner.Position);
        for (std::size_t i = 2; i < corners.size(); ++i) Add(corners[0], corners[i - 1], corners[i], face.Part);
    }

    // Fills all gaps, thin ones first. Most have no area: a corner of one face lies on the edge of another. The others
    // are cracks, which rounding leaves where planes meet at a small angle.
    std::vector<Face> Close() {
        double thickness = EPSILON;
        while (!m_open.empty())
            if (!Fill(thickness)) thickness *= 2;
        return std::move(m_triangles);
    }

private:
    struct Edge {
        Face::Corner From, To;
        int Part;
    };

    // The point that is already known there, or else this one.
    glm::dvec3 PointAt(const glm::dvec3& point) {
        for (auto at = m_byX.lower_bound(point.x - EPSILON); at != m_byX.end() && at->first <= point.x + EPSILON; ++at)
            if (glm::distance(at->second, point) < EPSILON) return at->second;
        return m_byX.emplace(point.x, point)->second;
    }
    void Add(const Face::Corner& a, const Face::Corner& b, const Face::Corner& c, int part) {
        if (a.Position == b.Position || b.Position == c.Position || c.Position == a.Position) return;
        m_triangles.push_back({{a, b, c}, part, {}});
        for (const Edge& edge : {Edge{a, b, part}, Edge{b, c, part}, Edge{c, a, part}}) {
            const auto [first, last] = m_open.equal_range(KeyOf(edge.To));
            const auto other = std::find_if(
                first, last, [&](const auto& open) { return open.second.To.Position == edge.From.Position; });
            if (other == last)
                m_open.emplace(KeyOf(edge.From), edge);
            else
                m_open.erase(other);
        }
    }
    // Adds a triangle between two open edges, if there is one that is thin enough.
    bool Fill(double thickness) {
        for (const auto& [key, edge] : m_open) {
            const auto [first, last] = m_open.equal_range(KeyOf(edge.To));
            for (auto next = first; next != last; ++next) {
                const Face::Corner a = edge.From, b = edge.To,
                                   c{next->second.To.Position, b.Normal, b.TexCoord};  // it continues this face
                if (ThicknessOf(a, b, c) >= thickness) continue;
                Add(b, a, c, edge.Part);
                return true;
            }
        }
        return false;
    }

    std::vector<Face> m_triangles;
    std::multimap<std::array<double, 3>, Edge> m_open;  // by the point where they begin
    std::multimap<double, glm::dvec3> m_byX;            // all corners
};

}

std::vector<Face> Solid::Combine(std::vector<Face> a, std::vector<Face> b, Operation operation) {
    const auto hasNoArea = [](const Face& face) {
        return !(ThicknessOf(face.Corners[0], face.Corners[1], face.Corners[2]) >= EPSILON);
    };
    std::erase_if(a, hasNoArea);
    std::erase_if(b, hasNoArea);
    Align(a, b);

    const auto isInside = [operation](bool inA, bool inB) {
        return operation == Operation::Union ? inA || inB : inA && inB == (operation == Operation::Intersection);
    };
    // A piece belongs to the surface if only one side of it is inside. If both solids have it, that of `a` remains.
    const auto isSurface = [&](const Face& piece, bool ofA) {
        glm::dvec3 middle(0);
        for (const Face::Corner& corner : piece.Corners) middle += corner.Position / double(piece.Corners.size());
        const glm::dvec3 step = piece.On.Normal * (2 * EPSILON);
        const std::vector<Face>& other = ofA ? b : a;
        const bool inFront = Contains(other, middle + step), behind = Contains(other, middle - step);
        return ofA ? isInside(false, inFront) != isInside(true, behind)
                   : inFront == behind && isInside(inFront, false) != isInside(inFront, true);
    };
    Surface surface;
    for (const bool ofA : {true, false})
        for (const Face& face : ofA ? a : b) {
            std::vector<Face> pieces = Divide(face, ofA ? b : a);
            // A face that loses nothing stays undivided, which saves triangles.
            if (!std::erase_if(pieces, [&](const Face& piece) { return !isSurface(piece, ofA); })) pieces = {face};
            for (Face& piece : pieces) {
                if (!ofA && operation == Operation::Subtract) Invert(piece);
                surface.Add(piece);
            }
        }
    return surface.Close();
}
