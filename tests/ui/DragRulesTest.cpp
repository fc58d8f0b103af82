#include "ui/panels/DragRules.h"

#include <gtest/gtest.h>

#include <sstream>

namespace {

std::ostream& operator<<(std::ostream& out, DragDirection direction) {
    return out << (direction == DragDirection::Left ? "left" : direction == DragDirection::Right ? "right" : "none");
}

TEST(DragRulesTest, PanelsBelongToTheStopToWhichTheyWereDragged) {
    const struct {
        const char* what;
        std::vector<float> stops;
        float percent;
        int from;
        std::vector<float> movements;
        const char* told;  // stops that are passed, place of the release, stop to which the panel then belongs
    } CASES[] = {
        {"too short", {0, 200, 600}, 50, 0, {99}, "at 99: 0 none"},
        {"long enough", {0, 200, 600}, 50, 0, {60, 60}, "at 120: 1 right"},
        {"passes a stop", {0, 200, 600}, 50, 0, {250}, "1 right, at 250: 1 none"},
        {"goes on from there", {0, 200, 600}, 50, 0, {250, 199}, "1 right, at 449: 1 none"},
        {"and far enough", {0, 200, 600}, 50, 0, {250, 201}, "1 right, at 451: 2 right"},
        {"taken back by a long sweep", {0, 1000}, 30, 0, {700, -350}, "at 350: 0 left"},
        {"not by a short one", {0, 1000}, 30, 0, {700, -250}, "at 450: 1 right"},
        {"to the left", {0, 1000}, 30, 1, {-700, 250}, "at 550: 0 left"},
        {"back over its own stop", {0, 200, 600}, 50, 1, {50, -80}, "1 left, at 170: 1 none"},
        {"held at the first stop", {0, 200}, 50, 0, {-30}, "at 0: 0 none"},
        {"held at the last stop", {0, 200}, 50, 1, {30, 30}, "at 200: 1 none"},
        {"not beyond the last stop", {0, 200}, 50, 0, {230}, "1 right, at 200: 1 none"},
        {"a twitch the other way first", {0, 200}, 50, 1, {5, -30}, "at 170: 1 none"},
        {"back to where it began", {0, 200}, 50, 0, {150, -170}, "at 0: 0 none"},
        {"a single stop", {40}, 50, 0, {60}, "at 40: 0 none"},
    };
    for (const auto& c : CASES) {
        DragStops rules;
        rules.Stops = c.stops;
        rules.MinPercentForTrigger = c.percent;
        rules.Current = c.from;
        float x = c.stops[c.from];
        std::ostringstream told;
        rules.Begin(c.movements[0]);
        for (const float movement : c.movements)
            if (const auto reached = rules.Move(x, movement))
                told << reached->Stop << ' ' << reached->Direction << ", ";
        const auto end = rules.End(x);
        told << "at " << x << ": " << end.Stop << ' ' << end.Direction;
        EXPECT_EQ(told.str(), c.told) << c.what;
    }
}

TEST(DragRulesTest, FreelyDraggedPanelsBelongToOneOfTwoEnds) {
    const struct {
        float from;
        std::vector<float> movements;
        const char* told;
    } CASES[] = {
        {290, {20}, "290 none"},        {100, {30}, "130 none"},        {100, {100}, "200 right"},
        {100, {150, -60}, "190 left"},  {100, {150, -40}, "210 right"}, {200, {-100}, "100 left"},
        {200, {-150, 60}, "110 right"}, {200, {-150, 40}, "90 left"},
    };
    for (const auto& c : CASES) {
        DragRange rules;
        rules.Begin(0, 300);
        float x = c.from;
        for (const float movement : c.movements) rules.Move(x, movement);
        std::ostringstream told;
        told << x << ' ' << rules.End(50);
        EXPECT_EQ(told.str(), c.told) << c.from << " by " << c.movements[0];
    }
}

}
