#include "editor/Tool.h"

#include "editor/KameraMovement.h"

std::vector<TouchPoint> Tool::PointsBetween(const TouchPoint& from, const TouchPoint& to) {
    if (!from.Ground || !to.Ground) return {};
    constexpr float STEP = 0.2f;  // metres
    const Area seen = KameraMovement::Instance()->Current()->Pixels();
    const int steps = int(glm::distance(*from.Ground, *to.Ground) / STEP) + 1;
    std::vector<TouchPoint> points;
    for (int i = 0; i <= steps; ++i) {
        const auto between = [share = float(i) / float(steps)](auto a, auto b) { return glm::mix(a, b, share); };
        const TouchPoint touch{between(from.Pixel, to.Pixel),
                               {between(from.Ray.Origin, to.Ray.Origin), between(from.Ray.Direction, to.Ray.Direction)},
                               between(*from.Ground, *to.Ground)};
        if (seen.Contains(touch.Pixel)) points.push_back(touch);
    }
    return points;
}

void Tool::Drag(const TouchPoint& from, const TouchPoint& to) {
    KameraMovement::Instance()->Drag(from.Pixel, to.Pixel);
}
