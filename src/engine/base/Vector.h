#pragma once

#define GLM_FORCE_LEFT_HANDED
#define GLM_ENABLE_EXPERIMENTAL
#include <algorithm>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <optional>

// The engine's mathematics: the types of GLM, in a left-handed system with x right, y up and z forward, and simple
// shapes made of them.
using glm::mat4;
using glm::quat;
using glm::vec2;
using glm::vec3;
using glm::vec4;

// An axis-aligned bounding box, empty by default. An empty box touches nothing.
struct Box {
    vec3 Centre{0};
    vec3 Half{-1};

    static Box Between(vec3 low, vec3 high) { return {(low + high) * 0.5f, (high - low) * 0.5f}; }
    vec3 Min() const { return Centre - Half; }
    vec3 Max() const { return Centre + Half; }
    vec3 Size() const { return Half * 2.0f; }
    bool Empty() const { return Half.x < 0 || Half.y < 0 || Half.z < 0; }

    bool Touches(const Box& other) const {
        return !Empty() && !other.Empty() && glm::all(glm::lessThanEqual(Min(), other.Max())) &&
               glm::all(glm::lessThanEqual(other.Min(), Max()));
    }
    Box Including(const Box& other) const {
        if (Empty()) return other;
        if (other.Empty()) return *this;
        return Between(glm::min(Min(), other.Min()), glm::max(Max(), other.Max()));
    }
    // The bounding box of this box after the transformation `place`.
    Box Transformed(const mat4& place) const {
        if (Empty()) return *this;
        const glm::mat3 turn(place);
        const glm::mat3 size(glm::abs(turn[0]), glm::abs(turn[1]), glm::abs(turn[2]));
        return {vec3(place * vec4(Centre, 1)), size * Half};
    }
    bool operator==(const Box&) const = default;
};

// An axis-aligned rectangle with y up: its lower left corner and its size.
struct Area {
    vec2 Low{0};
    vec2 Size{0};

    vec2 High() const { return Low + Size; }
    vec2 Centre() const { return Low + Size * 0.5f; }
    bool Contains(vec2 point) const {
        return glm::all(glm::lessThanEqual(Low, point)) && glm::all(glm::lessThan(point, High()));
    }
    bool operator==(const Area&) const = default;
};

struct Ray {
    vec3 Origin{0};
    vec3 Direction{0, 0, 1};

    vec3 At(float distance) const { return Origin + Direction * distance; }
    // Distance at which the ray enters the box, for At(); none if the ray misses the box or starts inside.
    std::optional<float> HitDistance(const Box& box) const {
        const vec3 a = (box.Min() - Origin) / Direction, b = (box.Max() - Origin) / Direction;
        const vec3 in = glm::min(a, b), out = glm::max(a, b);
        const float from = std::max({in.x, in.y, in.z}), to = std::min({out.x, out.y, out.z});
        return from <= to && from >= 0 ? std::optional(from) : std::nullopt;
    }
};
