#include "energy/PlanShapes.h"

#include <algorithm>
#include <stdexcept>
#include <string>

namespace {

using View = PlanShape::View;
using Axis = PlanShape::Axis;
constexpr float FRONT = PlanShape::FRONT;

const PlanShape R_HOUSE{
    .Sides = {{'C', {FRONT, 20}, 10, "A", View::Front},
              {'D', {FRONT, -20}, 7, "B", View::Right},
              {'A', {16.7, -20}, 10, "", View::Back},
              {'B', {16.7, 20}, 7, "", View::Left}},
    .Wings = {{{FRONT, -20}, {16.7, 20}, Axis::Z, "AB"}},
    .Door = -14.9f,
};
const PlanShape T_HOUSE{
    .Sides = {{'C', {-0.7, 20}, 10, "", View::FrontLeft},
              {'D', {-0.7, 8.7}, 20, "", View::FrontLeft},
              {'E', {FRONT, 8.7}, 10, "", View::Front},
              {'F', {FRONT, -8.7}, 20, "D", View::FrontRight},
              {'G', {-0.7, -8.7}, 10, "", View::FrontRight},
              {'H', {-0.7, -20}, 10, "B", View::Right},
              {'A', {16.7, -20}, 30, "CEG", View::Back},
              {'B', {16.7, 20}, 10, "", View::Left}},
    .Wings = {{{-0.7, -20}, {16.7, 20}, Axis::Z, "AB"}, {{FRONT, -8.7}, {8, 8.7}, Axis::X, "DE"}},
    .Door = 3.6f,
};
const PlanShape L_HOUSE{
    .Sides = {{'E', {-0.7, 20}, 10, "", View::FrontLeft},
              {'F', {-0.7, -2.6}, 10, "", View::FrontLeft},
              {'A', {FRONT, -2.6}, 7, "", View::Front},
              {'B', {FRONT, -20}, 17, "DF", View::Right},
              {'C', {16.7, -20}, 17, "AE", View::Back},
              {'D', {16.7, 20}, 7, "", View::Left}},
    .Wings = {{{-0.7, -20}, {16.7, 20}, Axis::Z, "CD"}, {{FRONT, -20}, {8, -2.6}, Axis::X, "FA"}},
    .Door = -16,
};
const PlanShape U_HOUSE{
    .Sides = {{'C', {FRONT, 20}, 10, "", View::FrontalLeft},
              {'D', {FRONT, 8}, 20, "", View::FrontalLeft},
              {'E', {4.7, 8}, 10, "", View::Front},
              {'F', {4.7, -8}, 20, "", View::FrontalRight},
              {'G', {FRONT, -8}, 10, "", View::FrontalRight},
              {'H', {FRONT, -20}, 30, "FJ", View::Right},
              {'A', {16.7, -20}, 30, "CEG", View::Back},
              {'B', {16.7, 20}, 30, "DJ", View::Left},
              {'J', {}, 10, "", View::None}},
    .Wings = {{{4.7, -20}, {16.7, 20}, Axis::Z, "AJ"},
              {{FRONT, 8}, {10.7, 20}, Axis::X, "DC"},
              {{FRONT, -20}, {10.7, -8}, Axis::X, "FG"}},
    .Door = -16.8f,
};

}

const PlanShape& PlanShape::Of(HouseTypes type) {
    switch (type) {
        case HouseTypes::R_House: return R_HOUSE;
        case HouseTypes::T_House: return T_HOUSE;
        case HouseTypes::L_House: return L_HOUSE;
        default: return U_HOUSE;
    }
}

bool PlanShape::Has(char side) const { return std::ranges::count(Sides, side, &Side::Letter) > 0; }

const PlanShape::Side& PlanShape::operator[](char side) const {
    const auto found = std::ranges::find(Sides, side, &Side::Letter);
    if (found == Sides.end()) throw std::out_of_range(std::string("a house of this shape has no side ") + side);
    return *found;
}

std::vector<PlanShape::Wall> PlanShape::Walls() const {
    std::vector<Wall> walls;
    for (const Side& side : Sides)
        if (side.SeenFrom != View::None) walls.push_back({side.Letter, side.Begin, {}});
    for (std::size_t i = 0; i < walls.size(); ++i) walls[i].To = walls[(i + 1) % walls.size()].From;
    return walls;
}

PlanShape::Wall PlanShape::WallOf(char side) const {
    const std::vector<Wall> walls = Walls();
    return *std::ranges::find(walls, side, &Wall::Side);
}

float PlanShape::Heading(char side) const {
    const vec2 outwards = WallOf(side).Outwards();
    return glm::degrees(std::atan2(outwards.x, outwards.y));
}

char PlanShape::TouchedBy(NebengebaeudeTyp neighbour) const {
    const float sign = neighbour == NebengebaeudeTyp::Left ? 1 : -1;
    return std::ranges::max(Walls(), {}, [sign](const Wall& wall) { return sign * (wall.From.y + wall.To.y); }).Side;
}

std::string PlanShape::Gables(Dachtypen roof) const {
    const auto endsWing = [&](const Wall& wall) {
        return std::ranges::any_of(Wings, [&](const Wing& wing) {
            if (wing.Ridge == Axis::X) return wall.From.x == wing.Low.x && wall.To.x == wing.Low.x;
            return wall.From.y == wall.To.y && (wall.From.y == wing.Low.y || wall.From.y == wing.High.y);
        });
    };
    std::string sides;
    for (const Wall& wall : Walls()) {
        const bool isRidged = roof == Dachtypen::Satteldach || roof == Dachtypen::Krueppelwalmdach;
        const bool isHigh = roof == Dachtypen::Schraegdach && std::max(wall.From.x, wall.To.x) > FRONT;
        if (isHigh || (isRidged && endsWing(wall))) sides += wall.Side;
    }
    return sides;
}

const PlanShape::Wing* PlanShape::SlopeOver(char side, Dachtypen roof) const {
    const Wall wall = WallOf(side);
    if (roof == Dachtypen::Flachdach || (roof == Dachtypen::Schraegdach && !wall.FacesStreet())) return nullptr;
    const Axis along = wall.From.x == wall.To.x ? Axis::Z : Axis::X;
    const int across = along == Axis::Z ? 0 : 1;
    for (const Wing& wing : Wings)
        if (wing.Ridge == along && (wall.From[across] == wing.Low[across] || wall.From[across] == wing.High[across]))
            return &wing;
    return nullptr;
}

std::string PlanShape::Slopes(Dachtypen roof) const {
    std::string sides;
    for (const Wall& wall : Walls())
        if (SlopeOver(wall.Side, roof)) sides += wall.Side;
    std::ranges::sort(sides);
    return sides;
}
