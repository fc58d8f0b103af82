#include "geometry/Solid.h"

#include <algorithm>
#include <iterator>
#include <span>

namespace {

constexpr double EPSILON = 0.00001;  // what is so near to a plane lies on it

enum Side { ON = 0, FRONT = 1, BACK = 2, BOTH = FRONT | BACK };

Side SideOf(const glm::dvec3& point, const Face::Plane& plane) {
    const double distance = glm::dot(plane.Normal, point) - plane.Distance;
    return distance < -EPSILON ? BACK : distance > EPSILON ? FRONT : ON;
}

void Flip(Face& face) {
    std::ranges::reverse(face.Corners);
    for (Face::Corner& corner : face.Corners) corner.Normal = -corner.Normal;
    face.On = {-face.On.Normal, -face.On.Distance};
}

Face::Corner Between(const Face::Corner& a, const Face::Corner& b, const Face::Plane& plane) {
    const double share =
        (plane.Distance - glm::dot(plane.Normal, a.Position)) / glm::dot(plane.Normal, b.Position - a.Position);
    return {glm::mix(a.Position, b.Position, share), glm::mix(a.Normal, b.Normal, float(share)),
            glm::mix(a.TexCoord, b.TexCoord, float(share))};
}

// What lies before a plane and what behind it. Faces on the plane go to the side that they look to.
struct Halves {
    std::optional<Face> Front, Back;

    Halves(Face face, const Face::Plane& plane) {
        int all = ON;
        for (const Face::Corner& corner : face.Corners) all |= SideOf(corner.Position, plane);
        if (all == BOTH)
            Split(face, plane);
        else if (all == FRONT || (all == ON && glm::dot(plane.Normal, face.On.Normal) > 0))
            Front = std::move(face);
        else
            Back = std::move(face);
    }

private:
    void Split(const Face& face, const Face::Plane& plane) {
        Face front{{}, face.On, face.Part}, back = front;
        for (std::size_t i = 0; i < face.Corners.size(); ++i) {
            const Face::Corner &corner = face.Corners[i], &next = face.Corners[(i + 1) % face.Corners.size()];
            const Side side = SideOf(corner.Position, plane);
            if (side != BACK) front.Corners.push_back(corner);
            if (side != FRONT) back.Corners.push_back(corner);
            if ((side | SideOf(next.Position, plane)) != BOTH) continue;
            const Face::Corner crossing = Between(corner, next, plane);
            front.Corners.push_back(crossing);
            back.Corners.push_back(crossing);
        }
        if (front.Corners.size() > 2) Front = std::move(front);
        if (back.Corners.size() > 2) Back = std::move(back);
    }
};

// Space, divided again and again by the planes of a solid's faces until each part is wholly inside or outside.
class SpaceTree {
public:
    explicit SpaceTree(std::vector<Face> faces) {
        struct Task {
            std::vector<Face> faces;
            int parent;
            int Node::*branch;
        };
        std::vector<Task> open;
        open.push_back({std::move(faces), -1, nullptr});
        while (!open.empty()) {
            const Task task = std::move(open.back());
            open.pop_back();
            if (task.faces.empty()) continue;
            const int index = int(m_nodes.size());
            if (task.parent >= 0) m_nodes[task.parent].*task.branch = index;
            const Face::Plane plane = m_nodes.emplace_back(task.faces.front().On).plane;
            Task front{{}, index, &Node::front}, back{{}, index, &Node::back};
            for (const Face& face : std::span(task.faces).subspan(1)) {
                if (std::ranges::all_of(face.Corners, [&](auto& c) { return SideOf(c.Position, plane) == ON; }))
                    continue;
                Halves halves(face, plane);
                if (halves.Front) front.faces.push_back(std::move(*halves.Front));
                if (halves.Back) back.faces.push_back(std::move(*halves.Back));
            }
            open.push_back(std::move(front));
            open.push_back(std::move(back));
        }
    }

    // Adds what of the face is outside.
    void Outside(const Face& face, std::vector<Face>& outside) const {
        if (m_nodes.empty()) return outside.push_back(face);
        const std::size_t before = outside.size();
        bool whole = true;
        std::vector<std::pair<int, Face>> open{{0, face}};
        while (!open.empty()) {
            const auto [index, piece] = std::move(open.back());
            open.pop_back();
            const Node& node = m_nodes[index];
            Halves halves(piece, node.plane);
            if (halves.Front && node.front >= 0)
                open.emplace_back(node.front, std::move(*halves.Front));
            else if (halves.Front)
                outside.push_back(std::move(*halves.Front));
            if (halves.Back && node.back >= 0)
                open.emplace_back(node.back, std::move(*halves.Back));
            else if (halves.Back)
                whole = false;
        }
        if (!whole) return;
        outside.resize(before);
        outside.push_back(face);
    }

private:
    struct Node {
        Face::Plane plane;
        int front = -1, back = -1;  // without one, all before the plane is outside and all behind it inside

        explicit Node(const Face::Plane& plane) : plane(plane) {}
    };
    std::vector<Node> m_nodes;
};

// The box around a solid, and a little more: no round length, so that no other face lies on the sides of the box.
class Surroundings {
public:
    explicit Surroundings(const std::vector<Face>& solid) {
        for (const Face& face : solid)
            for (const Face::Corner& corner : face.Corners) {
                m_low = glm::min(m_low, corner.Position - MARGIN);
                m_high = glm::max(m_high, corner.Position + MARGIN);
            }
    }

    bool Reaches(const Face& face) const {
        glm::dvec3 low(INFINITY), high(-INFINITY);
        for (const Face::Corner& corner : face.Corners) {
            low = glm::min(low, corner.Position);
            high = glm::max(high, corner.Position);
        }
        return glm::all(glm::lessThan(low, m_high)) && glm::all(glm::lessThan(m_low, high));
    }

    // What of the face lies in the box.
    std::optional<Face> PartOf(const Face& face) const {
        std::optional<Face> rest = face;
        for (int axis = 0; axis < 3 && rest; ++axis) {
            glm::dvec3 normal(0);
            normal[axis] = 1;
            rest = Halves(std::move(*rest), {normal, m_high[axis]}).Back;
            if (rest) rest = Halves(std::move(*rest), {-normal, -m_low[axis]}).Back;
        }
        return rest;
    }

private:
    static constexpr double MARGIN = 0.00137;
    glm::dvec3 m_low{INFINITY}, m_high{-INFINITY};
};

}

std::optional<Face> Face::Triangle(const Corner& a, const Corner& b, const Corner& c, int part) {
    const glm::dvec3 ab = b.Position - a.Position, ac = c.Position - a.Position;
    const glm::dvec3 normal = glm::cross(ab, ac);
    const double area = glm::length(normal);
    const double longest = std::max({glm::length(ab), glm::length(ac), glm::length(ac - ab)});
    if (area <= longest * EPSILON) return std::nullopt;
    Face face{{a, b, c}, {normal / area, 0}, part};
    // Thin triangles know their direction only roughly, yet most lie across an axis.
    for (int axis = 0; axis < 3; ++axis)
        if (std::abs(face.On.Normal[axis]) > 0.9 && std::max(std::abs(ab[axis]), std::abs(ac[axis])) < EPSILON) {
            const double way = face.On.Normal[axis] > 0 ? 1 : -1;
            face.On.Normal = glm::dvec3(0);
            face.On.Normal[axis] = way;
        }
    face.On.Distance = glm::dot(face.On.Normal, a.Position);
    return face;
}

void Solid::Invert(std::vector<Face>& solid) {
    for (Face& face : solid) Flip(face);
}

std::vector<Face> Solid::Union(const std::vector<Face>& a, std::vector<Face> b) {
    std::vector<Face> both, near;
    const SpaceTree insideB(b);
    const Surroundings aroundB(b);
    std::optional<bool> keepsFar;  // beyond its surroundings all is outside of b or, if that is inverted, inside
    for (const Face& face : a) {
        const bool isNear = aroundB.Reaches(face);
        if (!isNear && keepsFar) {
            if (*keepsFar) both.push_back(face);
            continue;
        }
        const std::size_t before = both.size();
        insideB.Outside(face, both);
        if (!isNear)
            keepsFar = both.size() > before;
        else if (auto part = aroundB.PartOf(face))
            near.push_back(std::move(*part));
    }

    // The near parts of a tell what around b is inside, however large a is.
    const SpaceTree insideA(near.empty() ? a : std::move(near));
    // Once more with their backs in front: faces that both have in common are there already.
    for (int turn = 0; turn < 2; ++turn) {
        std::vector<Face> outside;
        for (const Face& face : b) insideA.Outside(face, outside);
        Invert(outside);
        b = std::move(outside);
    }
    std::ranges::move(b, std::back_inserter(both));
    return both;
}
