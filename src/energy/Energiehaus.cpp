#include "energy/Energiehaus.h"

#include <algorithm>
#include <cmath>

#include "base/I18n.h"
#include "core/Logger.h"
#include "core/MainManager.h"
#include "data/ProjektStatus.h"
#include "energy/Bauteil.h"
#include "energy/Fensterflaeche.h"
#include "energy/Verbrauch.h"
#include "reference/Typologie.h"

namespace {

constexpr std::string_view OUTER_SIDES = "ABCDEFGH";
constexpr NebengebaeudeTyp NEIGHBOURS[] = {NebengebaeudeTyp::Left, NebengebaeudeTyp::Right};

}

std::vector<std::string> YearsBackTo(int oldest) {
    std::vector<std::string> years;
    for (int year = DateTime::Now().Year(); year >= oldest; --year) years.push_back(std::to_string(year));
    return years;
}

// --- Opening

Energiehaus::Energiehaus() : Record("Haus") {}

std::shared_ptr<Energiehaus> Energiehaus::Open(Projekt& project) {
    const Lock::Holder reading = MainManager::InitPhase.Hold();
    if (!project.Status) project.LoadProjektStatus();
    Transaction transaction;
    auto house = Record::First<Energiehaus>("Projekt_UUID", ToDb(project.UUID));
    if (house) {
        house->LoadParts();
    } else {
        house = std::make_shared<Energiehaus>();
        house->Owner = project;
    }
    house->AddWhatIsMissing();
    transaction.Commit();
    return house;
}

void Energiehaus::LoadParts() {
    constexpr double LONGEST = 10'000;  // m; only damaged files have longer sides
    for (const auto& side : Plan().Sides)
        if (Wandlaenge[side.Letter] > LONGEST) throw std::logic_error("a side of many kilometres");
    Record::LoadBelow<Etage>(*this);
    Record::LoadBelow<::Dach>(*this);
    if (Etagen.empty() && !Daecher.empty()) throw std::logic_error("none of its storeys can be read");
    Record::LoadBelow<Hauswand>(*this);
    Record::LoadBelow<Giebelwand>(*this);
    Record::LoadBelow<Fensterflaeche>(*this);
    Record::LoadBelow<::Bauteil>(*this);
    Record::LoadBelow<Anlagentechnik>(*this);
    Record::LoadBelow<Verbrauch>(*this);
}

Limits Energiehaus::LimitsOf(const NamedValue& value) const {
    if (Wandlaenge.SideOf(value)) return WALL_LENGTH;
    if (const char side = Beruehrungsflaeche.SideOf(value))
        return {.Maximum = {std::round(Wandlaenge[side] * 100) / 100,  // rounded as shown, as some are sums
                            {"Werte größer als die Wandlänge sind nicht erlaubt!",
                             "Values above the length of the wall are not allowed!"}}};
    return Record::LimitsOf(value);
}

void Energiehaus::SetDefaults() {
    Transaction transaction;
    Lock::Holder rules = m_rules.Hold();  // the walls may be too small for their windows until all values are set
    HausAusrichtung = Ausrichtung::Nord;
    HausNutzung = HouseUse::Einfamilien;
    HausLage = HouseSituation::Freistehend;
    DachForm = Dachtypen::Satteldach;
    KorpusLichteRaumHoehe = 2.5;
    KellerLichteRaumHoehe = 2.3f;  // in single precision, as in existing files
    KellerImErdreich = 100;
    Dachneigung = 45;
    DachDrempelHoehe = 0;
    DachGiebel = 60;
    DachH1 = 1;
    DachH2 = 2;
    DachS1 = 3.3f;  // in single precision, as in existing files
    KorpusBeheizt = KellerAktiv = true;
    KellerBeheizt = Fachwerk = false;
    SetDefaultSides();
    rules.Release();
    Settle();
    transaction.Commit();
}

void Energiehaus::SetDefaultSides() {
    for (const auto& side : Plan().Sides) Wandlaenge[side.Letter] = side.Length;
    for (const char side : OUTER_SIDES) {
        Beruehrt[side] = false;
        Beruehrungsflaeche[side] = 0;
    }
}

void Energiehaus::AddWhatIsMissing() {
    {
        const auto rules = m_rules.Hold();
        if (Etagen.empty()) {  // a new house, or one that only room capture has used so far
            SetDefaults();
            if (!HasRow()) {
                Typologie_Kategorie = BrimovaDaten::NEW_KATEGORIE;
                Baujahr = BrimovaDaten::NEW_BAUJAHR;
                Insert();
            }
            AddStorey(Geschosstyp::Keller, 0);
            AddStorey(Geschosstyp::Normal, 1);
        }
        if (Count(Geschosstyp::Dachgeschoss) == 0)
            for (const int number : {1, 2}) AddStorey(Geschosstyp::Dachgeschoss, Etagenzahl + number);
        if (Daecher.empty()) {
            using enum Dachtypen;
            for (const Dachtypen form : {Flachdach, Krueppelwalmdach, Walmdach, Schraegdach, Satteldach}) {
                const auto roof = std::make_shared<::Dach>();
                roof->ParentHaus = this;
                roof->Dachtyp = form;
                roof->Beheizt = true;
                roof->Active = roof->Teilbeheizt = roof->Gedaemmt = false;
                roof->Insert();
            }
        }
        // In older files, end-of-terrace and terraced houses may lack the sides that touch a neighbour.
        for (const auto neighbour : {NebengebaeudeTyp::Right, NebengebaeudeTyp::Left})
            if (CountNeighbours() < int(*HausLage) && !HasNeighbour(neighbour))
                Touch(Plan().TouchedBy(neighbour), true);
        if (GroundFloor().Waende.empty()) BuildWalls();
        if (Attic().Waende.empty()) AddSides(Attic());  // older files have no windows in the roof
        if (Bauteile.empty()) ::Bauteil::Create(*this);
        if (Anlagen.empty()) Anlagentechnik::Create(*this);
    }
    Settle();
}

void Energiehaus::AddStorey(Geschosstyp type, int number) {
    const auto storey = std::make_shared<Etage>();
    storey->ParentHaus = this;
    storey->Geschosstyp = type;
    storey->SortNum = number;
    storey->Active = storey->Beheizt = false;
    if (type != Geschosstyp::Dachgeschoss) storey->Stand.Set({});
    storey->Insert();
}

void Energiehaus::AddWall(Etage& storey, WandTypen type) {
    const auto wall = std::make_shared<Hauswand>();
    wall->ParentEtage = storey;
    wall->Wandtyp = type;
    wall->Active = wall->Beheizt = false;
    wall->Stand.Set({});
    wall->Insert();
}

void Energiehaus::AddSides(Etage& storey) {
    for (const char side : OUTER_SIDES)
        if (Plan().Has(side)) AddWall(storey, Hauswand::TypeOf(side));
}

void Energiehaus::BuildWalls() {
    for (Etage* storey : {&GroundFloor(), &Attic()}) {
        for (Hauswand& wall : storey->Waende) wall.Delete();
        AddSides(*storey);
    }
    AddWall(GroundFloor(), WandTypen::Bodenplatte);
    AddWall(GroundFloor(), WandTypen::Geschossdecke);

    for (::Dach& roof : Daecher) {
        for (Giebelwand& gable : roof.Giebel) gable.Delete();
        for (const char side : Plan().Gables(roof.Dachtyp)) {
            const auto gable = std::make_shared<Giebelwand>();
            gable->ParentDach = roof;
            gable->Wandtyp = Giebelwand::TypeOf(side);
            gable->Active = gable->Beheizt = false;
            gable->Insert();
        }
    }
}

// --- Parts of the house

::Bauteil& Energiehaus::Bauteil() const { return Bauteile.front(); }
Anlagentechnik& Energiehaus::Anlage() const { return Anlagen.front(); }

::Dach& Energiehaus::Dach() const {
    for (::Dach& roof : Daecher)
        if (roof.Dachtyp == DachForm) return roof;
    return Daecher.front();
}

Etage& Energiehaus::LowestOf(Geschosstyp type) const {
    for (Etage& storey : Etagen)
        if (storey.Geschosstyp == type) return storey;
    throw std::logic_error("a house without a storey of the type " + ToName(type));
}

Hauswand& Energiehaus::Wall(HouseSide side) const {
    for (Hauswand& wall : (side.InRoof ? Attic() : GroundFloor()).Waende)
        if (wall.Wandtyp == Hauswand::TypeOf(side.Letter)) return wall;
    throw std::out_of_range(std::string("a house without a side ") + side.Letter);
}

double Energiehaus::GetGrundflaeche() const {
    double area = 0;
    for (const PlanShape::Wing& wing : Plan().Wings) area += Wandlaenge[wing.Floor[0]] * Wandlaenge[wing.Floor[1]];
    return area;
}

// --- Windows

bool Energiehaus::IsBlocked(HouseSide side) const {
    return std::ranges::any_of(
        NEIGHBOURS, [&](auto neighbour) { return HasNeighbour(neighbour) && side == Plan().TouchedBy(neighbour); });
}

double Energiehaus::WallWidth(HouseSide side) const {
    const double wall = Wandlaenge[side.Letter];
    const PlanShape::Wing* wing = side.InRoof ? Plan().SlopeOver(side.Letter, DachForm) : nullptr;
    return wing ? std::min(wall, *Wandlaenge[wing->Floor[0]]) : wall;
}

double Energiehaus::WallHeight(HouseSide side) const {
    if (!side.InRoof) return KorpusLichteRaumHoehe * Etagenzahl;
    const PlanShape::Wing* wing = Plan().SlopeOver(side.Letter, DachForm);
    if (!wing) return 0;
    const double depth = Wandlaenge[wing->Floor[1]], steepest = 85;
    return depth / (DachForm == Dachtypen::Schraegdach ? 1 : 2) /
           std::cos(glm::radians(std::min(*Dachneigung, steepest)));
}

double Energiehaus::WindowArea(HouseSide side) const {
    double area = 0;
    for (const Fensterflaeche& window : Wall(side).Fenster) area += window.Line().Area();
    return area;
}

double AreaOf(const std::vector<WindowLine>& lines) {
    double area = 0;
    for (const WindowLine& line : lines) area += line.Area();
    return area;
}

bool Energiehaus::SetWindows(HouseSide side, FensterTyp glazing, const std::vector<WindowLine>& lines) {
    Hauswand& wall = Wall(side);
    const auto old = wall.Windows(glazing);
    std::vector<WindowLine> before;
    for (const Fensterflaeche* window : old) before.push_back(window->Line());
    // Removing all windows is always allowed, even if the others still need more area than the wall has.
    if (!lines.empty() && AreaOf(lines) > Free(side) + AreaOf(before) + ROUNDING) return false;

    Transaction transaction;
    for (std::size_t i = 0; i < lines.size(); ++i)
        (i < old.size() ? *old[i] : wall.AddWindow(glazing, int(i))).Take(lines[i]);
    for (std::size_t i = lines.size(); i < old.size(); ++i) old[i]->Delete();
    Settle();
    transaction.Commit();
    return true;
}

// --- Changes and the values that depend on them

void Energiehaus::ApplyChange(const std::function<void()>& change) {
    if (m_rules) return;
    const auto rules = m_rules.Hold();
    change();
    SettleSides();
    SettleRoofs();
    SettleStoreys();
    SettleWindows();
}

void Energiehaus::Settle() {
    ApplyChange([] {});
}

HouseTypes Energiehaus::GetForm() const {
    const HouseTypes form = Owner->Haustyp;
    return form == HouseTypes::Benutzerdefiniert ? HouseTypes::U_House : form;
}

void Energiehaus::SetForm(HouseTypes form) {
    ApplyChange([&] {
        std::vector<NebengebaeudeTyp> neighbours;
        for (const auto neighbour : NEIGHBOURS)
            if (HasNeighbour(neighbour)) neighbours.push_back(neighbour);
        Owner->Haustyp = form;
        SetDefaultSides();
        for (const auto neighbour : neighbours) Touch(Plan().TouchedBy(neighbour), true);
        BuildWalls();
    });
}

int Energiehaus::Count(Geschosstyp type) const {
    int count = 0;
    for (const Etage& storey : Etagen) count += storey.Geschosstyp == type;
    return count;
}

void Energiehaus::SetStoreys(int count) {
    ApplyChange([&] {
        for (int number = Etagenzahl + 1; number <= count; ++number) AddStorey(Geschosstyp::Normal, number);
        for (Etage& storey : Etagen)
            if (storey.Geschosstyp == Geschosstyp::Normal && storey.SortNum > std::max(count, 1)) storey.Delete();
    });
}

void Energiehaus::SituationChanged() {
    ApplyChange([&] {
        if (HausLage == HouseSituation::Freistehend)
            for (const char side : OUTER_SIDES) Beruehrt[side] = false;
        else
            for (const auto neighbour : NEIGHBOURS) {
                const bool there = HausLage == HouseSituation::Reihenhaus || neighbour == NebengebaeudeTyp::Right;
                if (there != HasNeighbour(neighbour)) Touch(Plan().TouchedBy(neighbour), there);
            }
    });
}

int Energiehaus::CountNeighbours() const {
    return int(std::ranges::count_if(NEIGHBOURS, [&](auto one) { return HasNeighbour(one); }));
}

void Energiehaus::Touch(char side, bool touched) {
    Beruehrt[side] = touched;
    if (!touched) return;
    Beruehrungsflaeche[side] = *Wandlaenge[side];
}

void Energiehaus::ContactTicked(char side) {
    ApplyChange([&] {
        Touch(side, Beruehrt[side]);
        HausLage = HouseSituation(CountNeighbours());
    });
}

void Energiehaus::SettleSides() {
    for (const auto& side : Plan().Sides) {
        if (side.SumOf.empty()) continue;
        double sum = 0;
        for (const char part : side.SumOf) sum += Wandlaenge[part];
        Wandlaenge[side.Letter] = sum;
    }
}

// All roofs get the heating of the active one, so that the house keeps it when the user chooses another roof form.
void Energiehaus::SettleRoofs() {
    const ::Dach& roof = Dach();
    for (::Dach& one : Daecher) {
        one.Active = &one == &roof;
        one.Beheizt = *roof.Beheizt;
        one.Teilbeheizt = *roof.Teilbeheizt;
        for (Giebelwand& gable : one.Giebel) {
            gable.Active = *one.Active;
            gable.Beheizt = *one.Beheizt;
        }
    }
}

void Energiehaus::SettleStoreys() {
    int attic = Etagenzahl;
    for (Etage& storey : Etagen) {
        switch (*storey.Geschosstyp) {
            case Geschosstyp::Keller:
                storey.Active = *KellerAktiv;
                storey.Beheizt = *KellerBeheizt;
                storey.LichteRaumHoehe = *KellerLichteRaumHoehe;
                break;
            case Geschosstyp::Dachgeschoss:
                storey.SortNum = ++attic;
                storey.Active = DachForm != Dachtypen::Flachdach;
                storey.Beheizt = Dach().Beheizt && (attic == Etagenzahl + 1 || !Dach().Teilbeheizt);
                break;
            default:
                storey.Active = true;
                storey.Beheizt = *KorpusBeheizt;
                storey.LichteRaumHoehe = *KorpusLichteRaumHoehe;
        }
        if (storey.Geschosstyp != Geschosstyp::Dachgeschoss)
            storey.Stand.Set({0, PlanShape::GROUND_FLOOR + PlanShape::STOREY * float(storey.SortNum - 1), 0});
    }
    for (Etage& storey : Etagen)
        for (Hauswand& wall : storey.Waende) {
            wall.Active = *storey.Active;
            wall.Beheizt = *storey.Beheizt;
            if (wall.Wandtyp == WandTypen::J_Seite) wall.Laenge = *Wandlaenge['J'];  // only older files have this wall
        }
    for (const PlanShape::Wall& wall : Plan().Walls()) {
        Wall(wall.Side).Laenge = *Wandlaenge[wall.Side];
        const vec2 middle = (wall.From + wall.To) * 0.5f;
        Wall(wall.Side).Stand.Set({middle.x, PlanShape::GROUND_FLOOR + PlanShape::STOREY / 2, middle.y});
    }
}

void Energiehaus::SettleWindows() {
    I18n_String overfull;  // changed sides with too many windows: "A-, C-", in English "A, C"
    Status windows = Status::Teilweise;
    for (const char side : OUTER_SIDES) {
        if (!Plan().Has(side)) continue;
        const double area = WallArea(side);
        const bool changed = std::exchange(m_wallAreas[side], area) != area;
        if (Free(side) < -ROUNDING) {
            windows = Status::Kritisch;
            const std::string next = (overfull.en.empty() ? "" : ", ") + std::string(1, side);
            if (changed) overfull = {overfull.de + next + "-", overfull.en + next};
        } else if (windows == Status::Teilweise && !Wall(side).Fenster.empty()) {
            windows = Status::Vollstaendig;
        }
    }
    if (const auto status = Owner->Status) status->Fenster_Bearbeitet = windows;
    if (overfull.en.empty() || MainManager::InitPhase) return;
    const I18n_String warning{"Mehr Fensterfläche auf der " + overfull.de + "Seite eingetragen als vorhanden!",
                              "More window area entered on side " + overfull.en + " than there is!"};
    Logger::LogUI(warning.Text(), StatusType::Warning);
}

// --- Which values a page shows

FieldMode Energiehaus::FieldModeOf(const NamedValue& value) const {
    using enum Dachtypen;
    if (value.Is(Dachneigung)) return EditableOrHidden(DachForm != Flachdach && DachForm != Krueppelwalmdach);
    if (value.Is(DachDrempelHoehe)) return EditableOrHidden(DachForm != Flachdach);
    if (value.Is(DachGiebel)) return EditableOrHidden(DachForm == Walmdach);
    if (value.Is(DachH1, DachH2, DachS1)) return EditableOrHidden(DachForm == Krueppelwalmdach);
    if (value.Is(KellerBeheizt, KellerLichteRaumHoehe, KellerImErdreich)) return EditableOrLocked(KellerAktiv);
    if (const char side = Wandlaenge.SideOf(value)) {
        if (!Plan().Has(side)) return FieldMode::Hidden;
        return Plan()[side].SumOf.empty() ? FieldMode::Editable : FieldMode::Shown;
    }
    if (const char side = Beruehrt.SideOf(value)) return EditableOrHidden(Plan().Has(side));
    if (const char side = Beruehrungsflaeche.SideOf(value))
        return Plan().Has(side) ? EditableOrLocked(Beruehrt[side]) : FieldMode::Hidden;
    return FieldMode::Editable;
}
