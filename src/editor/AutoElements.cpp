#include "editor/AutoElements.h"

#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizung.h"
#include "plan/Refusal.h"

namespace {

constexpr float SECONDS = 3;

struct Kind {
    I18n_String Name;
    std::vector<Brimova_Bauteil> Avoids;
    I18n_String Conflict;
};

const Kind& About(Brimova_Bauteil kind) {
    using enum Brimova_Bauteil;
    static const std::map<Brimova_Bauteil, Kind> KINDS = {
        {Fenster,
         {{"Fenster", "Window"},
          {Fenster, Tuer},
          {"Das Fenster steht in Konflikt mit einem anderen Fenster oder einer Tür",
           "The window is in conflict to an other window or door"}}},
        {Tuer,
         {{"Tuer", "Door"},
          {Fenster, Tuer, Heizung},
          {"Die Tür steht in Konflikt mit einer anderen Tür, einer Heizung oder einem Fenster",
           "The door is in conflict to an other door, radiator or window"}}},
        {Heizung,
         {{"Heizflaeche", "Heater"},
          {Tuer, Heizung},
          {"Der Heizkörper steht in Konflikt mit einem anderen Heizkörper oder einer Tür",
           "The heater is in conflict to an other heater or door"}}},
    };
    return KINDS.at(kind);
}

Brimova_Bauteil KindOf(const Element& element) {
    return dynamic_cast<const RaumFenster*>(&element) ? Brimova_Bauteil::Fenster
           : dynamic_cast<const Tuer*>(&element)      ? Brimova_Bauteil::Tuer
                                                      : Brimova_Bauteil::Heizung;
}

Decimal WidthOfNext(const Haus& house, Brimova_Bauteil kind) {
    return kind == Brimova_Bauteil::Fenster ? house.FensterVorlage().PlanBreite()
           : kind == Brimova_Bauteil::Tuer  ? house.TuerVorlage().PlanBreite()
                                            : Heizung::LENGTH;
}

void Check(const Haus& house, const Wand& wall, Brimova_Bauteil kind, const Decimal& along) {
    const Kind& about = About(kind);
    const Decimal half = WidthOfNext(house, kind) / 2;
    const PlanWall plan = wall.Plan();
    if (kind != Brimova_Bauteil::Heizung && (along - half < plan.Low || plan.High < along + half))
        throw Refusal(
            {about.Name.de + " liegt nicht komplett auf der Wand", about.Name.en + " is not fully inside this wall"},
            StatusType::Warning, SECONDS);
    for (const Element* other : wall.Elemente()) {
        const Decimal there = other->Along(), space = half + other->PlanBreite() / 2;
        if (std::ranges::count(about.Avoids, KindOf(*other)) && there - space <= along && along <= there + space)
            throw Refusal(about.Conflict, StatusType::Warning, SECONDS);
    }
}

// A heater may be placed with its middle near a corner; then it moves into the room.
Decimal Inside(const PlanWall& wall, const Decimal& along) {
    const Decimal low = wall.Low + THICK + Heizung::LENGTH / 2, high = wall.High - THICK - Heizung::LENGTH / 2;
    return low <= high ? Decimal::Min(high, Decimal::Max(low, along)) : wall.Center();
}

// The wall of the next room at this place.
Wand* Behind(const Wand& wall, const Decimal& along) {
    const PlanWall plan = wall.Plan();
    for (const Raum& room : wall.ParentRaum->ParentGeschoss->Raeume)
        for (Wand& other : room.RaumWaende) {
            const PlanWall next = other.Plan();
            if (next.Side != plan.Side && Common(plan, next) > THICK && next.Low <= along && along <= next.High)
                return &other;
        }
    return nullptr;
}

std::vector<Wand*> InOrder(const Raum& room) {
    using enum WandAusrichtung;
    std::vector<Wand*> walls;
    for (const WandAusrichtung side : {oben, unten, links, rechts})
        for (Wand& wall : room.RaumWaende)
            if (wall.Ausrichtung == side) walls.push_back(&wall);
    return walls;
}

void AutomatischeHeizkoerperLogik(RoomManager& editor, const Raum& room) {
    const std::vector<PlanRoom> plan = room.ParentGeschoss->Plan();
    for (Wand* wall : InOrder(room)) {
        const PlanWall place = wall->Plan();
        const bool outer = !FirstWall(plan, place.At(place.Center(), place.Line), place.Side);
        if (outer && ErzeugeElement(editor, *wall, Brimova_Bauteil::Heizung, place.Center(), true)) return;
    }
}

void AutomatischeFensterLogik(RoomManager& editor, const Raum& room) {
    const auto heaters = room.Heizkoerper();
    if (!heaters.empty())
        ErzeugeElement(editor, *heaters.front()->Wand, Brimova_Bauteil::Fenster, heaters.front()->Along(), true);
}

// Where a door between two walls belongs: near an end of what they have in common.
std::optional<Decimal> PlaceOfDoor(const PlanWall& wall, const PlanWall& next) {
    constexpr Decimal FROM_CORNER = 0.8_d, FROM_END = 0.75_d, SHORTEST = 0.9_d;
    const Decimal common = Common(wall, next);
    if (wall.Side == next.Side || common <= THICK) return std::nullopt;
    if (common == wall.Length() || common == next.Length()) return Decimal::Min(wall.High, next.High) - FROM_CORNER;
    if (common < SHORTEST) return std::nullopt;
    return wall.High <= next.High ? wall.High - FROM_END : wall.Low + FROM_END;
}

void AutomatischeTuerenLogik(RoomManager& editor, const Raum& room) {
    for (Wand* wall : InOrder(room))
        for (const Raum& other : room.ParentGeschoss->Raeume)
            for (const Wand& next : other.RaumWaende)
                if (const auto along = PlaceOfDoor(wall->Plan(), next.Plan()))
                    if (ErzeugeElement(editor, *wall, Brimova_Bauteil::Tuer, *along, true)) return;
}

}

Element* ErzeugeElement(RoomManager& editor, Wand& wall, Brimova_Bauteil kind, const Decimal& tapped, bool automatik) {
    const Decimal along = kind == Brimova_Bauteil::Heizung ? Inside(wall.Plan(), tapped) : tapped;
    std::shared_ptr<Element> made;
    const bool done = editor.Do("ErzeugeElement", Undoable::No, [&] {
        Check(editor.House(), wall, kind, along);
        if (kind == Brimova_Bauteil::Fenster) made = RaumFenster::Create(wall, along, Behind(wall, along));
        if (kind == Brimova_Bauteil::Tuer) made = Tuer::Create(wall, along, Behind(wall, along));
        if (kind == Brimova_Bauteil::Heizung) made = Heizung::Create(wall, along, automatik);
    });
    return done ? made.get() : nullptr;
}

void AutomatischeElementlogikFuerRaum(RoomManager& editor, Raum& room) {
    if (room.Heizkoerper().empty()) AutomatischeHeizkoerperLogik(editor, room);
    if (room.Fenster().empty()) AutomatischeFensterLogik(editor, room);
    if (room.Tueren().empty()) AutomatischeTuerenLogik(editor, room);
}
