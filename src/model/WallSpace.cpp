#include "model/WallSpace.h"

#include <algorithm>

#include "model/heating/Heizung.h"

namespace {

constexpr Decimal CENTIMETRE = 0.01_d;  // places are stored so exactly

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

// The place in a piece that is wide enough.
Decimal Into(const Stretch& piece, const Decimal& along, const Decimal& width) {
    return Decimal::Min(piece.High - width / 2, Decimal::Max(piece.Low + width / 2, along));
}

// The piece of its wall that it takes. A heater may be longer than that, but ends there.
Stretch PieceOf(const Element& element, const Wand& wall) {
    const Decimal middle = element.Along(), half = element.PlanBreite() / 2;
    return Common({middle - half, middle + half}, wall.Inside());
}

// The floor before a piece of wall, as deep as a heater.
PlanRect Before(const PlanWall& wall, const Stretch& piece) {
    const Decimal face = wall.Inner(), front = wall.Upwards() ? face - Heizung::DEPTH : face + Heizung::DEPTH;
    const Stretch deep{Decimal::Min(face, front), Decimal::Max(face, front)};
    return wall.AlongX() ? PlanRect{piece.Low, piece.High, deep.Low, deep.High}
                         : PlanRect{deep.Low, deep.High, piece.Low, piece.High};
}

// Takes a piece out of those that are free.
void Cut(std::vector<Stretch>& free, const Stretch& piece) {
    if (piece.Length() <= 0) return;
    std::vector<Stretch> rest;
    for (const Stretch& part : free)
        for (const Stretch& left : {Stretch{part.Low, Decimal::Min(part.High, piece.Low)},
                                    Stretch{Decimal::Max(part.Low, piece.High), part.High}})
            if (left.Length() > 0) rest.push_back(left);
    free = std::move(rest);
}

// What is taken on one side of a wall, for something new or `own` that stands there or beyond.
std::vector<Stretch> Taken(const Wand& side, Brimova_Bauteil kind, const Element* own, bool inFloor, bool beyond) {
    using enum Brimova_Bauteil;
    const auto isInTheWay = [&](const Element& other) {
        // Heaters stand in their room, all else goes through the wall.
        if (&other == own || (beyond && kind == Heizung && other.Bauteil() == Heizung)) return false;
        return other.LiegtImBoden() == inFloor && std::ranges::count(About(kind).Avoids, other.Bauteil()) > 0;
    };
    std::vector<Stretch> taken;
    for (const Element* element : side.Elemente())
        if (isInTheWay(*element)) taken.push_back(PieceOf(*element, side));
    if (beyond && kind == Heizung) return taken;

    // A heater reaches around the corner, where it may touch another one but not stand before a door.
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

WallSpace::WallSpace(const Wand& wall, Brimova_Bauteil kind, const Element* own)
    : m_kind(kind), m_inFloor(own && own->LiegtImBoden()), m_parts{On(wall, kind)} {
    const Stretch inside = wall.Inside();
    m_seen.push_back(inside);
    const auto take = [&](const Wand& side) {
        for (const Stretch& piece : Taken(side, kind, own, m_inFloor, &side != &wall))
            if (const Stretch here = Common(piece, inside); here.Length() >= 0) m_taken.push_back(here);
    };
    take(wall);
    const std::vector<Wand*> rooms = wall.Dahinter();
    for (const Wand* behind : rooms) {
        take(*behind);
        if (kind == Brimova_Bauteil::Heizung) continue;
        const PlanWall plan = behind->Plan();
        const Stretch space = On(*behind, kind);
        Cut(m_parts, {plan.Low, space.Low});
        Cut(m_parts, {space.High, plan.High});
        m_seen.push_back(behind->Inside());
    }
    if (m_parts.empty()) m_parts.push_back({inside.Low, inside.Low});
    if (own && (own->ErsteWand() == &wall || own->ZweiteWand() == &wall)) {
        const Wand* const next = own->ErsteWand() == &wall ? own->ZweiteWand() : own->ErsteWand();
        const auto leadsElsewhere = [&](const Stretch& part) {
            return Wand::At((part.Low + part.High) / 2, rooms) != next;
        };
        if (!std::ranges::all_of(m_parts, leadsElsewhere)) std::erase_if(m_parts, leadsElsewhere);
        m_parts = {At(own->Along())};
    }
    std::ranges::sort(m_taken, {}, &Stretch::Low);
}

Decimal WallSpace::Inwards(const Decimal& along, const Decimal& width) const {
    const Stretch part = For(width, along);
    return part.Length() < width ? (part.Low + part.High) / 2 : Into(part, along, width);
}

std::optional<I18n_String> WallSpace::Refusal(const Decimal& along, const Decimal& width) const {
    const Stretch piece{along - width / 2, along + width / 2}, part = For(width, along);
    const bool outside = piece.Low <= part.Low - CENTIMETRE || part.High + CENTIMETRE <= piece.High;
    if (outside && m_kind != Brimova_Bauteil::Heizung) return About(m_kind).Outside;
    return Conflict(along, width);
}

std::optional<I18n_String> WallSpace::Conflict(const Decimal& along, const Decimal& width) const {
    const Stretch piece{along - width / 2, along + width / 2};
    const auto meets = [&](const Stretch& other) { return other.Low <= piece.High && piece.Low <= other.High; };
    if (std::ranges::none_of(m_taken, meets)) return std::nullopt;
    return m_inFloor
               ? I18n_String("Hier liegt bereits eine Fußbodenheizung", "There is underfloor heating here already")
               : About(m_kind).Conflict;
}

std::optional<Decimal> WallSpace::Nearest(const Decimal& along, const Decimal& width) const {
    const Stretch part = For(width, along);
    const bool onShortWall = m_kind == Brimova_Bauteil::Heizung && part.Length() < width;
    const Decimal needed = onShortWall ? part.Length() : width;
    std::optional<Decimal> nearest;
    const auto offer = [&](const Stretch& free) {
        if (free.Length() < needed) return;
        const Decimal at = Into(free, along, needed);
        if (!nearest || (at - along).Abs() < (*nearest - along).Abs()) nearest = at;
    };
    Decimal low = part.Low;
    for (const Stretch& taken : m_taken) {
        offer({low, Decimal::Min(part.High, taken.Low - CENTIMETRE)});
        low = Decimal::Max(low, taken.High + CENTIMETRE);
    }
    offer({low, part.High});
    return nearest;
}

bool WallSpace::Settle(Element& element, const Vector3d& point) {
    struct Place {
        Wand* Where;
        Decimal Along;
        std::pair<bool, Decimal> Away;  // short walls come last
    };
    std::optional<Place> nearest;
    for (Wand& wall : element.ErsteWand()->ParentRaum->RaumWaende) {
        const PlanWall plan = wall.Plan();
        const auto along = WallSpace(wall, element.Bauteil(), &element)
                               .Nearest(plan.AlongX() ? point.x : point.z, element.PlanBreite());
        if (!along) continue;
        const std::pair away(wall.Inside().Length() < element.PlanBreite(),
                             Vector3d::Distance(plan.At(*along, plan.Line), {point.x, 0, point.z}));
        if (!nearest || away < nearest->Away) nearest = {&wall, *along, away};
    }
    if (!nearest) return false;
    element.SetWaende(nearest->Where, nullptr);
    element.SetAlong(nearest->Along);
    return true;
}

bool WallSpace::Holds(const Decimal& along, const Decimal& width) const {
    return m_kind == Brimova_Bauteil::Heizung || For(width, along).Length() >= width;
}

// Windows and doors are where only this wall is. Heaters stand before it, and may reach as far as the room does.
Stretch WallSpace::On(const Wand& wall, Brimova_Bauteil kind) {
    if (kind == Brimova_Bauteil::Heizung) return wall.Inside();
    const PlanWall plan = wall.Plan();
    return {plan.Low + THICK, plan.High - THICK};
}

const I18n_String& WallSpace::Outside(Brimova_Bauteil kind) { return About(kind).Outside; }

Decimal WallSpace::Widest(const Decimal& along) const {
    const Stretch& part = At(along);
    const int centimetres(Decimal::Min(along - part.Low, part.High - along) * 200);
    return Decimal(std::max(0, centimetres)) / 100;
}

Stretch WallSpace::For(const Decimal& width, const Decimal& along) const {
    const Stretch& part = At(along);
    const auto isTooShort = [&](const Stretch& seen) {
        return seen.Length() < width && Common(seen, part).Length() > 0;
    };
    if (part.Length() >= width || std::ranges::any_of(m_seen, isTooShort)) return part;
    const Stretch& own = m_seen.front();
    return {part.Low - own.Low <= THICK ? own.Low : part.Low, own.High - part.High <= THICK ? own.High : part.High};
}

const Stretch& WallSpace::At(const Decimal& along) const {
    return *std::ranges::min_element(m_parts, {}, [&](const Stretch& part) {
        return Decimal::Max(0, Decimal::Max(part.Low - along, along - part.High));
    });
}
