#pragma once

#include <optional>

#include "energy/PlanShapes.h"

// Position of a camera, and its rotation as Euler angles in degrees.
struct Pose {
    vec3 Position, EulerAngles;
    bool operator==(const Pose&) const = default;
};

// All poses from which the camera shows the house of the energy check.
namespace Poses {

constexpr Pose TOP_DOWN{{0, 75, 0}, {90, 270, 0}};
constexpr Pose SKY{{0, 260, 0}, {90, 90, 90}};
constexpr Pose FRONT{{-48, 10, 0}, {0, 90, 0}};
constexpr Pose FREE{{-62.16f, 22.25f, 27.72f}, {7.56f, 113.15f, 1.06f}};
constexpr Pose START{{-43.5f, 7.3f, 23.4f}, {355.8f, 114.5f, 0}};
constexpr Pose START_UPRIGHT{{-103, 35.9f, 18.9f}, {8.53f, 100.15f, 0}};

constexpr const Pose& Start(bool landscape) { return landscape ? START : START_UPRIGHT; }
// The overview after a change from `before` to `storeys`, which differ by one at most. Equal numbers count as a step
// down. None if the current pose still fits.
std::optional<Pose> Overview(int storeys, int before, bool landscape);
Pose Components(int storeys, bool landscape);  // the front of the whole house
Pose Info(const PlanShape& plan);              // background of the summary page
Pose Roof(int storeys);
Pose RoofTop(int storeys);  // straight down on the roof, for its windows
const Pose& Of(PlanShape::View view);
Pose Plant(bool landscape);           // the boiler room
Pose InFrontOf(TechnicTypes device);  // in front of a device in the boiler room
// The pose for the preview picture of the project.
Pose Picture(int storeys, bool landscape);

}
