#include "house3d/Poses.h"

#include <algorithm>

#include "engine/base/EnumTable.h"

namespace Poses {
namespace {

constexpr Pose TWO_STOREYS{{-52.4f, 16.2f, 23.1f}, {3.1f, 116.15f, 0}};
constexpr Pose FOUR{{-66, 18.4f, 23.2f}, {359.4f, 107.8f, 0}};
constexpr Pose SIX{{-91.1f, 7.6f, -0.76f}, {343.8f, 88.04f, 0}};
constexpr Pose SIX_UPRIGHT{{-119.46f, 6.6f, -14.9f}, {343.8f, 82.3f, 0}};
constexpr Pose EIGHT{{-117.1f, 7.2f, 2.65f}, {342.2f, 90.1f, 0}};
constexpr Pose ELEVEN{{-84.5f, 218.5f, -0.5f}, {58.1f, 90.1f, 0}};

// The poses to which the camera moves when a house grows or shrinks to a certain number of storeys.
constexpr struct {
    bool Landscape, Grows;
    int Storeys;
    const Pose& To;
} OVERVIEWS[] = {
    {true, true, 2, TWO_STOREYS},  {true, true, 3, FOUR},         {true, true, 5, SIX},
    {true, true, 7, EIGHT},        {true, true, 11, ELEVEN},      {true, false, 1, START},
    {true, false, 3, TWO_STOREYS}, {true, false, 4, FOUR},        {true, false, 6, SIX},
    {true, false, 10, EIGHT},      {false, true, 5, SIX_UPRIGHT}, {false, false, 4, START_UPRIGHT},
};

}

std::optional<Pose> Overview(int storeys, int before, bool landscape) {
    for (const auto& overview : OVERVIEWS)
        if (overview.Landscape == landscape && overview.Grows == (storeys > before) && overview.Storeys == storeys)
            return overview.To;
    return std::nullopt;
}

// The front view, from farther away and higher up for tall houses, and from farther away on an upright screen.
Pose Components(int storeys, bool landscape) {
    const float above = float(std::max(storeys - 2, 0));
    Pose pose = FRONT;
    pose.Position += vec3(-8 * above - (landscape ? 0 : 25), 5 * above, 0);
    return pose;
}

// A view along the front, from the same distance to its left end for every plan shape.
Pose Info(const PlanShape& plan) { return {{plan.Sides.front().Begin.x - 17.64f, 2.6f, 24.8f}, {1, 165, 355.3f}}; }

Pose Roof(int storeys) { return {{-35.4f, 38 + 9 * float(std::max(storeys, 1) - 1), -15.7f}, {35.6f, 67.5f, 13.7f}}; }

Pose RoofTop(int storeys) { return {{1.83f, 50 + 9 * float(storeys), -3.31f}, {90, 83.37f, 0}}; }

const Pose& Of(PlanShape::View view) {
    static constexpr EnumTable<PlanShape::View, Pose> VIEWS({
        START,
        FRONT,
        {{-23.5f, 10.36f, 39.33f}, {357.83f, 144.68f, 0}},  // front left
        {{-26.2f, 9.1f, -35.1f}, {357.21f, 39.23f, 0}},     // front right
        {{-26.63f, 9.76f, -1.89f}, {0, 64.35f, 0}},         // frontal left
        {{-30.84f, 10, 5.2f}, {0, 109.86f, 0}},             // frontal right
        {{-0.4f, 10.8f, 50.6f}, {358.44f, 174.1f, 0}},      // left
        {{0.1f, 9.8f, -51.1f}, {357.14f, 2.13f, 0}},        // right
        {{53, 10, 0}, {357.12f, 271.28f, 0}},               // back
    });
    return VIEWS[view];
}

Pose Plant(bool landscape) {
    return {landscape ? vec3(6.86f, 6, -14.7f) : vec3(0.5f, 8.1f, -11.7f), {13.2f, 113.13f, 2.56f}};
}

Pose InFrontOf(TechnicTypes device) {
    constexpr EnumTable<TechnicTypes, float> FROM_FRONT({-18.05f, -16.1f, -14.6f, -13.45f});  // z of each device
    return {{7.1f, 5.3f, FROM_FRONT[device]}, {0, 90, 0}};
}

Pose Picture(int storeys, bool landscape) {
    static constexpr Pose LANDSCAPE[] = {{{-40, 6.5f, 20}, {356, 114, 0}},
                                         {{-45, 10, 24}, {356, 114, 0}},
                                         {{-46.5f, 4, 25.5f}, {343, 114, 0}},
                                         {{-53.3f, 1.5f, 26}, {339, 114, 0}},
                                         {{-78, 1.5f, 29}, {339, 114, 0}}};
    static constexpr Pose UPRIGHT[] = {{{-100, 13.5f, 37.5f}, {347, 111, 0}},
                                       {{-100, 13.5f, 37.5f}, {347, 111, 0}},
                                       {{-119.5f, 19.5f, 47}, {347, 111, 0}},
                                       {{-140, 23, 55.5f}, {347, 111, 0}},
                                       {{-135, -35, 44}, {320, 108, 0}}};
    const int row = storeys >= 1 && storeys <= 4 ? storeys - 1 : 4;
    return landscape ? LANDSCAPE[row] : UPRIGHT[row];
}

}
