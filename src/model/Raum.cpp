#include "model/Raum.h"

#include "data/Transaction.h"
#include "engine/base/EnumTable.h"
#include "model/Angrenzung.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/HeizkreisRaum.h"
#include "model/heating/Heizung.h"
#include "model/heating/Waermeerzeuger.h"

Raum::Raum() : Record("Raum") {}

std::shared_ptr<Raum> Raum::Create(Geschoss& storey, const std::vector<PlanWall>& walls) {
    Haus& house = *storey.ParentHaus;
    const auto room = std::make_shared<Raum>();
    room->ParentGeschoss = storey;
    room->GeschossNr = storey.SortNum;
    room->RaumId = house.NextRaumId();
    room->Name = "R" + std::to_string(room->RaumId);
    room->Nutzungsart = RaumNutzungsArt::Wohnraum;
    room->SetRaumValues();
    room->Raumhoehe = double(WALL_HEIGHT);
    room->Aufstellraum = false;

    Transaction transaction;
    room->Insert();
    room->SetOutline(Trace(walls));
    if (!house.Heizkreise.empty()) house.Heizkreise.front().AddRaum(*room);
    if (storey.Raeume.size() == 1) {
        storey.GrundrissErfasst = true;
        if (storey.SortNum == 1 && !house.Aufstellraum() && !house.AlleWaermeerzeuger.empty())
            house.Waermeerzeuger().SetAufstellraum(*room);
    }
    transaction.Commit();
    return room;
}

void Raum::SetOutline(const PlanOutline& outline) {
    int sortNum = 0;
    for (const PlanWall& place : outline.Walls) {
        if (const Ref<Wand> wall = Record::Find<Wand>(place.Id)) {
            if (wall->Plan() != place) wall->SetPlan(place);
            wall->ParentRaum = this;
            wall->SortNum = sortNum;
        } else {
            Wand::Create(*this, place, sortNum);
        }
        ++sortNum;
    }
    Raumflaeche = outline.Area;
}

void Raum::SetHeizkreise(const std::vector<Heizkreis*>& circuits) {
    Transaction transaction;
    for (Heizung* heater : HeizkoerperAusserhalb(circuits)) Loesche(*heater);
    for (HeizkreisRaum& link : Heizkreise)
        if (!std::ranges::count(circuits, link.Heizkreis.Raw())) link.Delete();
    for (Heizkreis* circuit : circuits) circuit->AddRaum(*this);
    transaction.Commit();
}

void Raum::Loesche(Heizung& heater) {
    heater.Delete();
    const std::vector<Heizung*> others = Heizkoerper();
    for (Heizung* other : others) other->FillFloor();
    if (others.empty() && IstUnbeheizt(Nutzungsart)) Beheizt = false;
}

std::vector<Heizung*> Raum::HeizkoerperAusserhalb(const std::vector<Heizkreis*>& circuits) const {
    std::vector<Heizung*> heaters = Heizkoerper();
    std::erase_if(heaters, [&](const Heizung* heater) {
        return !heater->Heizkreis || std::ranges::count(circuits, heater->Heizkreis.Raw());
    });
    return heaters;
}

namespace {

struct UsageValues {
    int Temperatur;
    double Luftwechselrate;
    std::optional<bool> Beheizt;
};
constexpr EnumTable<RaumNutzungsArt, UsageValues> USAGES({
    {20, 0.5, true},  // Wohnraum
    {20, 0.5, true},  // Schlafraum
    {20, 1.0, true},  // Kueche
    {24, 0.5, true},  // Bad_Dusche_Umkleide
    {20, 0.5, true},  // WC
    {15, 0, true},    // beheizter_Nebenraum
    {10, 0, false},   // unbeheizter_Nebenraum
    {10, 0, false},   // unbeheizter_Vorratsraum
    {20, 0.5, {}},    // benutzerdefiniert
});

}

bool Raum::IstUnbeheizt(RaumNutzungsArt nutzungsart) { return USAGES[nutzungsart].Beheizt == false; }

void Raum::SetRaumValues() {
    const UsageValues& values = USAGES[*Nutzungsart];
    Temperatur = values.Temperatur;
    Luftwechselrate = values.Luftwechselrate;
    if (values.Beheizt) Beheizt = *values.Beheizt;
}

// Temperature, air change rate and heating follow from the usage, unless that is user-defined. The boiler room can only
// be changed by choosing another room.
FieldMode Raum::FieldModeOf(const NamedValue& value) const {
    if (value.Is(Temperatur, Luftwechselrate, Beheizt))
        return EditableOrLocked(Nutzungsart == RaumNutzungsArt::benutzerdefiniert);
    if (value.Is(Aufstellraum)) return EditableOrLocked(!Aufstellraum);
    if (value.Is(Raumflaeche)) return FieldMode::Shown;
    return Record::FieldModeOf(value);
}

void Raum::FollowBeheizt() { Angrenzungen(*ParentGeschoss, this).UpdateStorey(); }

PlanRoom Raum::Plan() const {
    PlanRoom plan{UUID, {}};
    plan.Walls.reserve(RaumWaende.size());
    for (const Wand& wall : RaumWaende) plan.Walls.push_back(wall.Plan());
    return plan;
}

PlanOutline Raum::Outline() const { return Trace(Plan().Walls); }

namespace {

template <class Kind>
std::vector<Kind*> OnWalls(const Raum& room, Many<Kind> Wand::*kind) {
    std::vector<Kind*> all;
    for (const Wand& wall : room.RaumWaende)
        for (Kind& one : wall.*kind) all.push_back(&one);
    std::ranges::sort(all, [](const Kind* a, const Kind* b) { return a->Before(*b); });
    const auto twice = std::ranges::unique(all);
    all.erase(twice.begin(), twice.end());
    return all;
}

// What a room borders on in the storey above or below: the last room there that overlaps it, or else `outside`.
Bauteil_Angrenzart Beyond(const Raum& room, int storey, Bauteil_Angrenzart outside) {
    const Geschoss* there = room.ParentGeschoss->ParentHaus->getGeschoss(storey);
    if (!there) return outside;
    const std::vector<PlanRect> floor = Floor(room.Plan());
    Bauteil_Angrenzart result = outside;
    for (const Raum& other : there->Raeume) {
        const std::vector<PlanRect> rects = Floor(other.Plan());
        const bool covers = std::ranges::any_of(rects, [&](const PlanRect& rect) {
            return std::ranges::any_of(floor, [&](const PlanRect& own) { return Overlap(own, rect); });
        });
        if (covers) result = other.Beheizt ? Bauteil_Angrenzart::beheizt : Bauteil_Angrenzart::unbeheizt;
    }
    return result;
}

}

std::vector<RaumFenster*> Raum::Fenster() const { return OnWalls(*this, &Wand::Fenster); }
std::vector<Tuer*> Raum::Tueren() const { return OnWalls(*this, &Wand::Tueren); }
std::vector<Heizung*> Raum::Heizkoerper() const { return OnWalls(*this, &Wand::Heizkoerper); }

TeilraumKategorie Raum::analyseTeilraumtyp(const PlanRect& cell) const {
    if (!Tueren().empty()) return TeilraumKategorie::HatTuer;
    if (!Fenster().empty()) return TeilraumKategorie::HatFenster;
    return ::analyseTeilraumtyp(Plan(), cell);
}

Bauteil_Angrenzart Raum::GetAngrenzartDecke() const {
    return Beyond(*this, ParentGeschoss->SortNum + 1, Bauteil_Angrenzart::Aussenluft);
}

Bauteil_Angrenzart Raum::GetAngrenzartBoden() const {
    const int storey = ParentGeschoss->SortNum;
    return Beyond(*this, storey - 1, storey > 1 ? Bauteil_Angrenzart::Aussenluft : Bauteil_Angrenzart::Erdreich);
}
