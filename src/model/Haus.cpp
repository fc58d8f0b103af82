#include "model/Haus.h"

#include "core/Logger.h"
#include "core/MainManager.h"
#include "data/DataManager.h"
#include "data/Transaction.h"
#include "model/PutRight.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/HeizkreisRaum.h"
#include "model/heating/Heizkreispumpe.h"
#include "model/heating/Heizung.h"
#include "reference/Typologie.h"

Haus::Haus() : Record("Haus") {}

std::shared_ptr<Haus> Haus::Open(Projekt& project) {
    const Lock::Holder reading = MainManager::InitPhase.Hold();
    Transaction transaction;
    auto house = Record::First<Haus>("Projekt_UUID", ToDb(project.UUID));
    if (house) {
        house->LoadChildsBrimova();
    } else {
        house = std::make_shared<Haus>();
        house->Owner = project;
    }
    house->AddWhatIsMissing();
    transaction.Commit();
    return house;
}

namespace {

// Skips a damaged record and tells the user. The row in the file stays as it is.
void SkipDamaged(Record& damaged, const std::string& name) {
    Logger::LogUI("Fehler in LoadChildsBrimova: " + name + " ist beschädigt", StatusType::Error);
    damaged.Leave();
}

bool CanBeDrawn(const Raum& room) {
    constexpr Decimal FARTHEST = 10'000;  // metres from the middle of the plan; walls beyond would make the app hang
    const std::vector<PlanWall> walls = room.Plan().Walls;
    return !walls.empty() && std::ranges::all_of(walls, [&](const PlanWall& wall) {
        return std::ranges::max({wall.Line.Abs(), wall.Low.Abs(), wall.High.Abs()}) <= FARTHEST;
    });
}

}

// Rows may be damaged or missing; records without a place in the house are skipped.
void Haus::LoadChildsDorvane() {
    const Lock::Holder reading = MainManager::InitPhase.Hold();
    Transaction transaction;
    Geschosse.Unload();  // storeys that were loaded before would count as doubled ones, which are deleted below
    FensterVorlagen.Unload();
    TuerVorlagen.Unload();
    m_all = Record::LoadBelow<Geschoss>(*this);
    for (const auto& storey : m_all)
        if (storey->SortNum < LOWEST_STOREY || storey->SortNum > HIGHEST_STOREY) {
            SkipDamaged(*storey, "eine Etage");
            m_isWhole = false;
        }
    Record::LoadBelow<Raum>(*this);
    Geschoss* before = nullptr;  // of two storeys with the same number, the later one gets all rooms
    for (Geschoss& storey : Geschosse) {
        if (before && before->SortNum == storey.SortNum) {
            for (Raum& room : before->Raeume) room.ParentGeschoss = storey;
            before->Delete();
        }
        before = &storey;
    }
    for (Geschoss& storey : Geschosse)  // the app may have ended while the user was in an empty storey
        if (!storey.IsNeeded()) storey.Delete();
    Record::LoadBelow<Wand>(*this);
    for (const Geschoss& storey : Geschosse)
        for (Raum& room : storey.Raeume) {
            m_raumId = std::max(m_raumId, *room.RaumId);
            if (!CanBeDrawn(room)) {
                m_isWhole &= room.RaumWaende.empty();  // a room without walls has never been drawn
                SkipDamaged(room, "Raum " + *room.Name);
                continue;
            }
            const PlanOutline outline = room.Outline();
            if (outline.Valid()) room.SetOutline(outline);  // updates the order of the walls, and the area
        }
    Record::LoadBelow<RaumFenster>(*this);
    Record::LoadBelow<Tuer>(*this);
    AddOeffnungVorlagen();
    transaction.Commit();
}

void Haus::LoadChildsBrimova() {
    LoadChildsDorvane();
    Record::LoadBelow<::Waermeerzeuger>(*this);
    Record::LoadBelow<Heizkreis>(*this);
    Record::LoadBelow<Heizkreispumpe>(*this);
    Record::LoadBelow<Verteiler>(*this);
    Record::LoadBelow<Heizung>(*this);
    const auto links = Record::LoadBelow<HeizkreisRaum>(*this);
    // A house without rooms is damaged if its circuits still refer to rooms that the file has. Otherwise, it is empty.
    const auto isIntact = [](const Geschoss& storey) { return !storey.Raeume.empty() || !storey.GrundrissErfasst; };
    const auto hasRow = [](const auto& link) {
        return !DbManager::SelectTable("Raum", {{"UUID", ToDb(link->Raum.Id())}}, "ID", "ID").empty();
    };
    if (std::ranges::none_of(Geschosse, isIntact) && std::ranges::any_of(links, hasRow))
        throw std::logic_error("none of its rooms can be drawn");
    for (const auto& link : links)
        if (!link->Raum || !link->Heizkreis) link->Leave();
    for (const Geschoss& storey : Geschosse)
        for (const Raum& room : storey.Raeume)
            for (const Wand& wall : room.RaumWaende) {
                // In older files, elements may lie beside their wall, and a radiator may have the area of the floor
                // heating that it was before.
                for (Element* element : wall.Elemente()) element->AlignToWall();
                for (Heizung& heater : wall.Heizkoerper)
                    if (!heater.IstFussbodenheizung()) heater.Flaeche = 1;
            }
}

namespace {

template <class Kind>
void AddVorlage(Haus& house, double width, double height, double uWert) {
    const auto made = std::make_shared<Kind>();
    made->Vorlage_Haus = house;
    made->IsVorlage = true;
    made->Breite = width;
    made->Hoehe = height;
    made->UWert = uWert;
    made->Insert();
}

}

void Haus::AddOeffnungVorlagen() {
    if (TuerVorlagen.empty()) AddVorlage<Tuer>(*this, 1, 2, 2);
    if (FensterVorlagen.empty()) AddVorlage<RaumFenster>(*this, 1, 1, 1.5);
}

void Haus::AddWhatIsMissing() {
    if (Geschosse.empty()) {  // a new house, or one that only the energy check has used so far
        if (Typologie_Kategorie->empty()) Typologie_Kategorie = BrimovaDaten::NEW_KATEGORIE;
        if (Baujahr == 0) Baujahr = BrimovaDaten::NEW_BAUJAHR;
        if (!HasRow()) Insert();
        AddFloorBrimova(1);
    }
    if (AlleWaermeerzeuger.empty()) ::Waermeerzeuger::Create(*this);
    PutRight(*this);
    for (const bool floorHeating : {false, true})
        if (std::ranges::none_of(HeizungVorlagen,
                                 [&](const Heizung& one) { return one.IstFussbodenheizung() == floorHeating; }))
            Heizung::CreateVorlage(*this, floorHeating);
    AddOeffnungVorlagen();
}

Raum* Haus::Aufstellraum() const {
    for (const Geschoss& storey : Geschosse)
        for (Raum& room : storey.Raeume)
            if (room.Aufstellraum) return &room;
    return nullptr;
}

::Waermeerzeuger& Haus::Waermeerzeuger() const { return AlleWaermeerzeuger.front(); }
RaumFenster& Haus::FensterVorlage() const { return FensterVorlagen.front(); }
Tuer& Haus::TuerVorlage() const { return TuerVorlagen.front(); }

const Typologie_Data& Haus::Current_Typologie() const {
    return BrimovaDaten::GetTypologie_Data(Typologie, Typologie_GebaeudeTyp, *Typologie_Kategorie, Baujahr);
}

void Haus::SetCurrent_Typologie(const Typologie_Data& row) {
    Transaction transaction;
    Typologie = row.Typologie;
    Typologie_GebaeudeTyp = row.Gebaeudetyp;
    Typologie_Kategorie = row.Kategorie;
    if (!row.Covers(Baujahr)) Baujahr = row.BaujahrVon;
    transaction.Commit();
}

std::string Haus::GetBaualter() const { return Current_Typologie().Alter().Text(); }
std::string Haus::GetAltersklasse() const { return Current_Typologie().Altersklasse(); }

// The years of construction on offer are those of the typical building.
std::vector<std::string> Haus::Offers(const NamedValue& value) const {
    if (!value.Is(Baujahr)) return Record::Offers(value);
    const Typologie_Data& row = Current_Typologie();
    std::vector<std::string> years;
    for (int year = row.BaujahrBis; year >= row.BaujahrVon && year; --year) years.push_back(ToName(year));
    return years;
}

Geschoss* Haus::getGeschoss(int number) const {
    for (Geschoss& storey : Geschosse)
        if (storey.SortNum == number) return &storey;
    return nullptr;
}

Geschoss& Haus::AddFloorBrimova(int number) {
    if (Geschoss* known = getGeschoss(number)) return *known;
    const auto removed = std::ranges::find_if(m_all, [&](const auto& one) { return one->SortNum == number; });
    const auto storey = removed == m_all.end() ? std::make_shared<Geschoss>() : *removed;
    if (removed == m_all.end()) m_all.push_back(storey);
    storey->ParentHaus = this;
    storey->SortNum = number;
    storey->Geschosstyp = number > 0 ? Geschosstyp::Normal : Geschosstyp::Keller;
    storey->LichteRaumHoehe = 2.5;
    storey->GrundrissErfasst = false;
    storey->Insert();
    return *storey;
}

int Haus::NextRaumId() { return ++m_raumId; }

int DataManager::AktuelleAnzEtagen() { return Current_Haus ? int(Current_Haus->Geschosse.size()) : 0; }
