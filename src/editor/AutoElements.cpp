#include "editor/AutoElements.h"

#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/WallSpace.h"
#include "model/heating/Heizung.h"
#include "plan/Refusal.h"

namespace {

Decimal WidthOfNext(const Haus& house, Brimova_Bauteil kind) {
    return kind == Brimova_Bauteil::Fenster ? house.FensterVorlage().PlanBreite()
           : kind == Brimova_Bauteil::Tuer  ? house.TuerVorlage().PlanBreite()
                                            : Heizung::LENGTH;
}

std::shared_ptr<Element> Create(Wand& wall, Brimova_Bauteil kind, const Decimal& along, bool automatik) {
    switch (kind) {
        case Brimova_Bauteil::Fenster: return RaumFenster::Create(wall, along, wall.Dahinter(along));
        case Brimova_Bauteil::Tuer: return Tuer::Create(wall, along, wall.Dahinter(along));
        case Brimova_Bauteil::Heizung: return Heizung::Create(wall, along, automatik);
        case Brimova_Bauteil::None: break;
    }
    return nullptr;
}

// Creates an element at the free place nearest to `along`; false if the wall has no space for it. A door leads to the
// room of the wall `next`.
bool Furnish(Wand& wall, Brimova_Bauteil kind, const Decimal& along, const Wand* next = nullptr) {
    const Haus& house = *wall.ParentRaum->ParentGeschoss->ParentHaus;
    const auto place = WallSpace(wall, kind).Nearest(along, WidthOfNext(house, kind), next);
    return place && Create(wall, kind, *place, true);
}

std::vector<Wand*> InOrder(const Raum& room) {
    using enum WandAusrichtung;
    std::vector<Wand*> walls;
    for (const WandAusrichtung side : {oben, unten, links, rechts})
        for (Wand& wall : room.RaumWaende)
            if (wall.Ausrichtung == side) walls.push_back(&wall);
    return walls;
}

// Creates an element on the first outer wall that has space, close to the centre of the wall.
void FurnishOuterWall(const Raum& room, Brimova_Bauteil kind) {
    const std::vector<PlanRoom> plan = room.ParentGeschoss->Plan();
    const Decimal width = WidthOfNext(*room.ParentGeschoss->ParentHaus, Brimova_Bauteil::Fenster);
    std::vector<Wand*> walls = InOrder(room);
    // Walls shorter than a heater come last, as a window above the heater would not fit there.
    std::ranges::stable_partition(walls, [](const Wand* wall) { return wall->Inside().Length() >= Heizung::LENGTH; });
    for (Wand* wall : walls) {
        const PlanWall place = wall->Plan();
        const Decimal middle = place.Center();
        if (FirstWall(plan, place.At(middle, place.Line), place.Side)) continue;
        // Two rooms behind the wall may leave a gap that is too narrow for a window.
        const Decimal window = WallSpace(*wall, Brimova_Bauteil::Fenster).NearestInside(middle, width);
        if (wall->Dahinter(window - width / 2) && wall->Dahinter(window + width / 2)) continue;
        if (Furnish(*wall, kind, middle)) return;
    }
}

// Places a window above the first radiator. If another room lies behind the centre of the radiator, but not behind one
// end, the window goes to that end. A floor heating may be fed from any wall: then an outer wall gets the window.
void AutomatischeFensterLogik(const Raum& room) {
    const auto heaters = room.Heizkoerper();
    const auto radiator = std::ranges::find_if_not(heaters, &Heizung::LiegtImBoden);
    if (radiator != heaters.end()) {
        Wand& wall = *(*radiator)->Wand;
        const Decimal middle = (*radiator)->Along(), half = Heizung::LENGTH / 2;
        const Decimal ends[] = {middle - half, middle + half};
        const auto outer = std::ranges::find_if(ends, [&](const Decimal& end) { return !wall.Dahinter(end); });
        Furnish(wall, Brimova_Bauteil::Fenster, wall.Dahinter(middle) && outer != std::end(ends) ? *outer : middle);
    } else if (!heaters.empty()) {
        FurnishOuterWall(room, Brimova_Bauteil::Fenster);
    }
}

// The position of a door between two walls, near an end of their common part; empty if the part is too short.
std::optional<Decimal> PlaceOfDoor(const PlanWall& wall, const PlanWall& next) {
    constexpr Decimal FROM_CORNER = 0.8_d, FROM_END = 0.75_d, SHORTEST = 0.9_d;
    const Decimal common = SharedLength(wall, next);
    if (!Facing(wall, next)) return std::nullopt;
    if (common == wall.Length() || common == next.Length()) return Decimal::Min(wall.High, next.High) - FROM_CORNER;
    if (common < SHORTEST) return std::nullopt;
    return wall.High <= next.High ? wall.High - FROM_END : wall.Low + FROM_END;
}

void AutomatischeTuerenLogik(const Raum& room) {
    for (Wand* wall : InOrder(room))
        for (const Raum& other : room.ParentGeschoss->Raeume) {
            if (&other == &room) continue;  // two of its own walls may stand back to back
            for (const Wand& next : other.RaumWaende)
                if (const auto along = PlaceOfDoor(wall->Plan(), next.Plan()))
                    if (Furnish(*wall, Brimova_Bauteil::Tuer, *along, &next)) return;
        }
}

}

Element* ErzeugeElement(RoomManager& editor, Wand& wall, Brimova_Bauteil kind, const Decimal& along) {
    std::shared_ptr<Element> made;
    editor.Do("ErzeugeElement", Undoable::Yes, [&] {
        made = Create(wall, kind, along.Round(2), false);  // rounded to centimetres, as positions are stored
        if (!made) return;
        const WallSpace space(wall, kind, made.get());
        const Decimal width = made->PlanBreite(), touched = made->Along(), place = space.NearestInside(touched, width);
        // Places in a corner are moved onto the wall. Farther outside, windows and doors are refused, heaters moved.
        if (kind != Brimova_Bauteil::Heizung && (place - touched).Abs() > WALL_THICKNESS)
            throw Refusal(WallSpace::Outside(kind), StatusType::Warning, 3);
        if (const auto why = space.Refusal(place, width)) throw Refusal(*why, StatusType::Warning, 3);
        made->SetAlong(place);
        if (auto* opening = dynamic_cast<Oeffnung*>(made.get()))
            opening->SetWandDahinter(wall.Dahinter(opening->Along()));
    });
    return made && made->HasRow() ? made.get() : nullptr;
}

void AutomatischeElementlogikFuerRaum(RoomManager& editor, Raum& room) {
    editor.Do("AutomatischeElementlogikFuerRaum", Undoable::Yes, [&] {
        if (room.Beheizt && room.Heizkoerper().empty()) FurnishOuterWall(room, Brimova_Bauteil::Heizung);
        // A window of the neighbouring room, in a common wall, does not count.
        const auto isOwn = [&](const RaumFenster* window) { return window->ErsteWand()->ParentRaum == &room; };
        if (std::ranges::none_of(room.Fenster(), isOwn)) AutomatischeFensterLogik(room);
        if (room.Tueren().empty()) AutomatischeTuerenLogik(room);
    });
}
