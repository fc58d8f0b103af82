#include "model/WallSpace.h"

#include <algorithm>
#include <map>

#include "model/heating/Heizung.h"

// A wall from above:
//
//         a room behind   # a second one
//     #pppppttttttpppppppp#ppppppppptttt#
//     #                             hhhh#
//     #     the room of the wall    hhhh#
//
// p: m_parts, the wall between the corners of the rooms on both sides. For a heater, only its own room counts.
// t: m_taken, here by a door and by the heater h on the next wall, which reaches around the corner.

namespace {

constexpr Decimal CENTIMETRE = 0.01_d;  // precision of stored positions

struct PlacementRule {
    std::vector<Brimova_Bauteil> Avoids;
    I18n_String Outside, Conflict;
};

const PlacementRule& RuleFor(Brimova_Bauteil kind) {
    using enum Brimova_Bauteil;
    static const std::map<Brimova_Bauteil, PlacementRule> RULES = {
        {Fenster,
         {{Fenster, Tuer},
          {"Das Fenster liegt nicht vollständig auf der Wand", "The window is not fully inside this wall"},
          {"Das Fenster steht in Konflikt mit einem anderen Fenster oder einer Tür",
           "The window conflicts with another window or a door"}}},
        {Tuer,
         {{Fenster, Tuer, Heizung},
          {"Die Tür liegt nicht vollständig auf der Wand", "The door is not fully inside this wall"},
          {"Die Tür steht in Konflikt mit einer anderen Tür, einem Heizkörper oder einem Fenster",
           "The door conflicts with another door, a radiator or a window"}}},
        {Heizung,
         {{Tuer, Heizung},
          {"Der Heizkörper liegt nicht vollständig auf der Wand", "The radiator is not fully inside this wall"},
          {"Der Heizkörper steht in Konflikt mit einem anderen Heizkörper oder einer Tür",
           "The radiator conflicts with another radiator or a door"}}},
    };
    return RULES.at(kind);
}

// The nearest position at which an element lies inside a piece of wall, which must be long enough.
Decimal ClampInto(const Interval& piece, const Decimal& along, const Decimal& width) {
    return Decimal::Min(piece.High - width / 2, Decimal::Max(piece.Low + width / 2, along));
}

// The piece of wall that an element takes. A heater that is longer than its wall ends with the wall.
Interval PieceOf(const Element& element, const Wand& wall) {
    const Decimal middle = element.Along(), half = element.PlanBreite() / 2;
    return Common({middle - half, middle + half}, wall.Inside());
}

// The floor in front of a piece of wall, as deep as a heater.
PlanRect FloorInFront(const PlanWall& wall, const Interval& piece) {
    const Decimal face = wall.Inner(), front = wall.FacesUpOrRight() ? face - Heizung::DEPTH : face + Heizung::DEPTH;
    const Interval deep{Decimal::Min(face, front), Decimal::Max(face, front)};
    return wall.AlongX() ? PlanRect{piece.Low, piece.High, deep.Low, deep.High}
                         : PlanRect{deep.Low, deep.High, piece.Low, piece.High};
}

// Removes a piece of wall from the free pieces.
void Cut(std::vector<Interval>& free, const Interval& piece) {
    if (piece.Length() <= 0) return;
    std::vector<Interval> rest;
    for (const Interval& part : free)
        for (const Interval& left : {Interval{part.Low, Decimal::Min(part.High, piece.Low)},
                                     Interval{Decimal::Max(part.Low, piece.High), part.High}})
            if (left.Length() > 0) rest.push_back(left);
    free = std::move(rest);
}

// The pieces of one side of a wall that obstacles take from an element of this kind. `own` is the element itself if it
// already exists. `beyond`: whether `side` belongs to the room behind the wall.
std::vector<Interval> Taken(const Wand& side, Brimova_Bauteil kind, const Element* own, bool inFloor, bool beyond,
                            WallSpace::Radiators radiators) {
    using enum Brimova_Bauteil;
    const auto isInTheWay = [&](const Element& other) {
        // Heaters on different sides of a wall do not collide, as only windows and doors go through it.
        const bool passes = kind == Heizung ? beyond : radiators == WallSpace::Radiators::GiveWay;
        if (&other == own || (passes && other.Bauteil() == Heizung)) return false;
        return other.LiegtImBoden() == inFloor && std::ranges::count(RuleFor(kind).Avoids, other.Bauteil()) > 0;
    };
    std::vector<Interval> taken;
    for (const Element* element : side.Elemente())
        if (isInTheWay(*element)) taken.push_back(PieceOf(*element, side));
    if (beyond && kind == Heizung) return taken;

    // A heater reaches in front of the next wall, where it may touch another heater but not stand in front of a door.
    const PlanRect floor = FloorInFront(side.Plan(), side.Inside());
    for (const Wand& next : side.ParentRaum->RaumWaende) {
        if (AlongX(next.Ausrichtung) == AlongX(side.Ausrichtung)) continue;
        for (const Element* element : next.Elemente()) {
            if (!isInTheWay(*element) || (kind != Heizung && element->Bauteil() != Heizung)) continue;
            const PlanRect place = FloorInFront(next.Plan(), PieceOf(*element, next));
            if (!Overlap(place, floor)) continue;
            const Interval here =
                AlongX(side.Ausrichtung) ? Interval{place.Left, place.Right} : Interval{place.Low, place.High};
            taken.push_back({here.Low + CENTIMETRE, here.High - CENTIMETRE});
        }
    }
    return taken;
}

}

// Windows and doors go through the wall, so they must not reach into a corner. Behind the wall, half a wall thickness
// is tolerated, as measured rooms do not lie exactly back to back.
WallSpace::WallSpace(const Wand& wall, Brimova_Bauteil kind, const Element* own, Radiators radiators)
    : m_kind(kind), m_inFloor(own && own->LiegtImBoden()), m_parts{wall.Inside()} {
    const auto take = [&, inside = wall.Inside()](const Wand& side) {
        for (const Interval& piece : Taken(side, kind, own, m_inFloor, &side != &wall, radiators))
            if (const Interval here = Common(piece, inside); here.Length() >= 0) m_taken.push_back(here);
    };
    take(wall);
    const std::vector<Wand*> wallsBehind = wall.Dahinter();
    for (const Wand* behind : wallsBehind) {
        take(*behind);
        if (kind == Brimova_Bauteil::Heizung) continue;
        const PlanWall plan = behind->Plan();
        Cut(m_parts, {plan.Low, plan.Low + HALF_WALL_THICKNESS});
        Cut(m_parts, {plan.High - HALF_WALL_THICKNESS, plan.High});
    }
    if (m_parts.empty()) m_parts.push_back({wall.Inside().Low, wall.Inside().Low});
    const Wand* const next = own && kind == Brimova_Bauteil::Tuer ? own->ZweiteWand() : nullptr;
    const auto leadsThere = [&](const Interval& part) {
        return part.Length() >= own->PlanBreite() && Wand::FindAt((part.Low + part.High) / 2, wallsBehind) == next;
    };
    if (next && std::ranges::any_of(m_parts, leadsThere)) std::erase_if(m_parts, std::not_fn(leadsThere));
}

Decimal WallSpace::NearestInside(const Decimal& along, const Decimal& width) const {
    const Interval& part = NearestPart(along);
    return part.Length() < width ? (part.Low + part.High) / 2 : ClampInto(part, along, width);
}

std::optional<I18n_String> WallSpace::Refusal(const Decimal& along, const Decimal& width) const {
    const Interval piece{along - width / 2, along + width / 2}, &part = NearestPart(along);
    const bool outside = piece.Low <= part.Low - CENTIMETRE || part.High + CENTIMETRE <= piece.High;
    if (outside && m_kind != Brimova_Bauteil::Heizung) return RuleFor(m_kind).Outside;
    if (!IsTaken(piece)) return std::nullopt;
    return m_inFloor
               ? I18n_String("Hier liegt bereits eine Fußbodenheizung", "There is underfloor heating here already")
               : RuleFor(m_kind).Conflict;
}

bool WallSpace::IsTaken(const Interval& piece) const {
    return std::ranges::any_of(
        m_taken, [&](const Interval& other) { return other.Low <= piece.High && piece.Low <= other.High; });
}

std::optional<Decimal> WallSpace::Nearest(const Decimal& along, const Decimal& width, const Wand* next) const {
    const Decimal needed = m_kind == Brimova_Bauteil::Heizung ? Decimal::Min(width, m_parts.front().Length()) : width;
    std::vector<Interval> free = m_parts;
    if (next)
        for (Interval& part : free) part = Common(part, {next->Plan().Low, next->Plan().High});
    for (const Interval& taken : m_taken) Cut(free, {taken.Low - CENTIMETRE, taken.High + CENTIMETRE});
    std::optional<Decimal> nearest;
    for (const Interval& piece : free) {
        if (piece.Length() < needed) continue;
        const Decimal at = ClampInto(piece, along, needed);
        if (!nearest || (at - along).Abs() < (*nearest - along).Abs()) nearest = at;
    }
    return nearest;
}

WallSpace::Settled WallSpace::Settle(Element& element) {
    const WallSpace space(*element.ErsteWand(), element.Bauteil(), &element, Radiators::GiveWay);
    const Decimal along = element.Along(), width = element.PlanBreite(), inside = space.NearestInside(along, width);
    const std::optional<Decimal> free = space.Nearest(along, width);
    const auto isLongEnough = [&](const Wand* wall) { return wall && wall->Inside().Length() >= width; };
    const bool waits = !free && element.Bauteil() == Brimova_Bauteil::Tuer && isLongEnough(element.ErsteWand()) &&
                       isLongEnough(element.ZweiteWand()) && !space.IsTaken({inside - width / 2, inside + width / 2});
    if (!free && !waits && element.Bauteil() != Brimova_Bauteil::Heizung)
        return {.Refused = space.Refusal(inside, width).value_or(Outside(element.Bauteil()))};
    element.SetAlong(free.value_or(inside));
    return {.Waits = waits};
}

const I18n_String& WallSpace::Outside(Brimova_Bauteil kind) { return RuleFor(kind).Outside; }

Decimal WallSpace::Widest(const Decimal& along) const {
    const Interval& part = NearestPart(along);
    const int centimetres(Decimal::Min(along - part.Low, part.High - along) * 200);
    return Decimal(std::max(0, centimetres)) / 100;
}

const Interval& WallSpace::NearestPart(const Decimal& along) const {
    return *std::ranges::min_element(m_parts, {}, [&](const Interval& part) {
        return Decimal::Max(0, Decimal::Max(part.Low - along, along - part.High));
    });
}
