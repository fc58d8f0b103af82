#pragma once

#include <optional>

#include "energy/PlanShapes.h"

// Where the camera stands and how it is turned, in degrees.
struct Pose {
    vec3 At, Turn;
    bool operator==(const Pose&) const = default;
};

// All places from which the house is seen.
namespace Poses {

constexpr Pose TOP_DOWN{{0, 75, 0}, {90, 270, 0}};
constexpr Pose SKY{{0, 260, 0}, {90, 90, 90}};
constexpr Pose FRONT{{-48, 10, 0}, {0, 90, 0}};
constexpr Pose FREE{{-62.16f, 22.25f, 27.72f}, {7.56f, 113.15f, 1.06f}};
constexpr Pose START{{-43.5f, 7.3f, 23.4f}, {355.8f, 114.5f, 0}};
constexpr Pose START_UPRIGHT{{-103, 35.9f, 18.9f}, {8.53f, 100.15f, 0}};

constexpr const Pose& Start(bool landscape) { return landscape ? START : START_UPRIGHT; }
// The overview for a house that has just got so many storeys, or is seen again with as many as before; none: the
// present one will do.
std::optional<Pose> Overview(int storeys, int before, bool landscape);
Pose Components(int storeys, bool landscape);
Pose Info(const PlanShape& plan);  // behind the summary
Pose Roof(int storeys);
const Pose& Of(PlanShape::View view);
Pose Plant(bool landscape);
Pose Before(TechnicTypes device);
// For the picture of the project.
Pose Picture(int storeys, bool landscape);

}
