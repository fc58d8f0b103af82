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

struct Kind {
    std::vector<Brimova_Bauteil> Avoids;
    I18n_String Outside, Conflict;
};

const Kind& About(Brimova_Bauteil kind) {
    using enum Brimova_Bauteil;
    static const std::map<Brimova_Bauteil, Kind> KINDS = {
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
    return KINDS.at(kind);
}

// The nearest position at which an element lies inside a piece of wall, which must be long enough.
Decimal Into(const Stretch& piece, const Decimal& along, const Decimal& width) {
    return Decimal::Min(piece.High - width / 2, Decimal::Max(piece.Low + width / 2, along));
}

// The piece of wall that an element takes. A heater that is longer than its wall ends with the wall.
Stretch PieceOf(const Element& element, const Wand& wall) {
    const Decimal middle = element.Along(), half = element.PlanBreite() / 2;
    return Common({middle - half, middle + half}, wall.Inside());
}

// The floor in front of a piece of wall, as deep as a heater.
PlanRect Before(const PlanWall& wall, const Stretch& piece) {
    const Decimal face = wall.Inner(), front = wall.Upwards() ? face - Heizung::DEPTH : face + Heizung::DEPTH;
    const Stretch deep{Decimal::Min(face, front), Decimal::Max(face, front)};
    return wall.AlongX() ? PlanRect{piece.Low, piece.High, deep.Low, deep.High}
                         : PlanRect{deep.Low, deep.High, piece.Low, piece.High};
}

// Removes a piece of wall from the free pieces.
void Cut(std::vector<Stretch>& free, const Stretch& piece) {
    if (piece.Length() <= 0) return;
    std::vector<Stretch> rest;
    for (const Stretch& part : free)
        for (const Stretch& left : {Stretch{part.Low, Decimal::Min(part.High, piece.Low)},
                                    Stretch{Decimal::Max(part.Low, piece.High), part.High}})
            if (left.Length() > 0) rest.push_back(left);
    free = std::move(rest);
}

// The pieces of one side of a wall that obstacles take from an element of this kind. `own` is the element itself if it
// already exists. `beyond`: it is the side of the room behind the wall.
std::vector<Stretch> Taken(const Wand& side, Brimova_Bauteil kind, const Element* own, bool inFloor, bool beyond,
                           WallSpace::Radiators radiators) {
    using enum Brimova_Bauteil;
    const auto isInTheWay = [&](const Element& other) {
        // Heaters on different sides of a wall do not collide, as only windows and doors go through it.
        const bool passes = kind == Heizung ? beyond : radiators == WallSpace::Radiators::GiveWay;
        if (&other == own || (passes && other.Bauteil() == Heizung)) return false;
        return other.LiegtImBoden() == inFloor && std::ranges::count(About(kind).Avoids, other.Bauteil()) > 0;
    };
    std::vector<Stretch> taken;
    for (const Element* element : side.Elemente())
        if (isInTheWay(*element)) taken.push_back(PieceOf(*element, side));
    if (beyond && kind == Heizung) return taken;

    // A heater reaches in front of the next wall, where it may touch another heater but not stand in front of a door.
    const PlanRect floor = Before(side.Plan(), side.Inside());
    for (const Wand& next : side.ParentRaum->RaumWaende) {
        if (AlongX(next.Ausrichtung) == AlongX(side.Ausrichtung)) continue;
        for (const Element* element : next.Elemente()) {
            if (!isInTheWay(*element) || (kind != Heizung && element->Bauteil() != Heizung)) continue;
            const PlanRect place = Before(next.Plan(), PieceOf(*element, next));
            if (!Overlap(place, floor)) continue;
            const Stretch here =
                AlongX(side.Ausrichtung) ? Stretch{place.Left, place.Right} : Stretch{place.Low, place.High};
            taken.push_back({here.Low + CENTIMETRE, here.High - CENTIMETRE});
        }
    }
    return taken;
}

}

// Windows and doors go through the wall, so they must not reach into a corner on either side.
WallSpace::WallSpace(const Wand& wall, Brimova_Bauteil kind, const Element* own, Radiators radiators)
    : m_kind(kind), m_inFloor(own && own->LiegtImBoden()), m_parts{wall.Inside()} {
    const auto take = [&, inside = wall.Inside()](const Wand& side) {
        for (const Stretch& piece : Taken(side, kind, own, m_inFloor, &side != &wall, radiators))
            if (const Stretch here = Common(piece, inside); here.Length() >= 0) m_taken.push_back(here);
    };
    take(wall);
    const std::vector<Wand*> rooms = wall.Dahinter();
    for (const Wand* behind : rooms) {
        take(*behind);
        if (kind == Brimova_Bauteil::Heizung) continue;
        const PlanWall plan = behind->Plan();
        Cut(m_parts, {plan.Low, plan.Low + HALF_THICK});
        Cut(m_parts, {plan.High - HALF_THICK, plan.High});
    }
    if (m_parts.empty()) m_parts.push_back({wall.Inside().Low, wall.Inside().Low});
    const Wand* const next = own && kind == Brimova_Bauteil::Tuer ? own->ZweiteWand() : nullptr;
    const auto leadsThere = [&](const Stretch& part) {
        return part.Length() >= own->PlanBreite() && Wand::At((part.Low + part.High) / 2, rooms) == next;
    };
    if (next && std::ranges::any_of(m_parts, leadsThere)) std::erase_if(m_parts, std::not_fn(leadsThere));
}

Decimal WallSpace::Inwards(const Decimal& along, const Decimal& width) const {
    const Stretch& part = At(along);
    return part.Length() < width ? (part.Low + part.High) / 2 : Into(part, along, width);
}

std::optional<I18n_String> WallSpace::Refusal(const Decimal& along, const Decimal& width) const {
    const Stretch piece{along - width / 2, along + width / 2}, &part = At(along);
    const bool outside = piece.Low <= part.Low - CENTIMETRE || part.High + CENTIMETRE <= piece.High;
    if (outside && m_kind != Brimova_Bauteil::Heizung) return About(m_kind).Outside;
    if (!IsTaken(piece)) return std::nullopt;
    return m_inFloor
               ? I18n_String("Hier liegt bereits eine Fußbodenheizung", "There is underfloor heating here already")
               : About(m_kind).Conflict;
}

bool WallSpace::IsTaken(const Stretch& piece) const {
    return std::ranges::any_of(
        m_taken, [&](const Stretch& other) { return other.Low <= piece.High && piece.Low <= other.High; });
}

std::optional<Decimal> WallSpace::Nearest(const Decimal& along, const Decimal& width) const {
    const Decimal needed = m_kind == Brimova_Bauteil::Heizung ? Decimal::Min(width, m_parts.front().Length()) : width;
    std::vector<Stretch> free = m_parts;
    for (const Stretch& taken : m_taken) Cut(free, {taken.Low - CENTIMETRE, taken.High + CENTIMETRE});
    std::optional<Decimal> nearest;
    for (const Stretch& piece : free) {
        if (piece.Length() < needed) continue;
        const Decimal at = Into(piece, along, needed);
        if (!nearest || (at - along).Abs() < (*nearest - along).Abs()) nearest = at;
    }
    return nearest;
}

WallSpace::Settled WallSpace::Settle(Element& element) {
    const WallSpace space(*element.ErsteWand(), element.Bauteil(), &element, Radiators::GiveWay);
    const Decimal along = element.Along(), width = element.PlanBreite(), inside = space.Inwards(along, width);
    const std::optional<Decimal> free = space.Nearest(along, width);
    const auto isLongEnough = [&](const Wand* wall) { return wall && wall->Inside().Length() >= width; };
    const bool waits = !free && element.Bauteil() == Brimova_Bauteil::Tuer && isLongEnough(element.ErsteWand()) &&
                       isLongEnough(element.ZweiteWand()) && !space.IsTaken({inside - width / 2, inside + width / 2});
    if (!free && !waits && element.Bauteil() != Brimova_Bauteil::Heizung)
        return {.Refused = space.Refusal(inside, width).value_or(Outside(element.Bauteil()))};
    element.SetAlong(free.value_or(inside));
    return {.Waits = waits};
}

const I18n_String& WallSpace::Outside(Brimova_Bauteil kind) { return About(kind).Outside; }

Decimal WallSpace::Widest(const Decimal& along) const {
    const Stretch& part = At(along);
    const int centimetres(Decimal::Min(along - part.Low, part.High - along) * 200);
    return Decimal(std::max(0, centimetres)) / 100;
}

const Stretch& WallSpace::At(const Decimal& along) const {
    return *std::ranges::min_element(m_parts, {}, [&](const Stretch& part) {
        return Decimal::Max(0, Decimal::Max(part.Low - along, along - part.High));
    });
}
