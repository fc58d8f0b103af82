#pragma once

#include <map>

#include "data/Computed.h"
#include "data/Projekt.h"
#include "energy/PlanShapes.h"
#include "energy/SideColumns.h"
#include "engine/base/Lock.h"

class Anlagentechnik;
class Bauteil;
class Dach;
class Etage;
class Hauswand;

// A group of equal windows on one side of the house, as a plain value.
struct WindowLine {
    int Anzahl = 1;
    double Breite = 1, Laenge = 1;  // m

    double Area() const { return Anzahl * Breite * Laenge; }
};
double AreaOf(const std::vector<WindowLine>& lines);

// A side of the house that can have windows: the walls of all storeys, or the slope of the roof above them. A letter
// alone stands for the walls.
struct HouseSide {
    char Letter;
    bool InRoof = false;

    HouseSide(char letter, bool inRoof = false) : Letter(letter), InRoof(inRoof) {}
    bool operator==(const HouseSide&) const = default;
};

// The years from the present one back to `oldest`, for a drop-down list.
std::vector<std::string> YearsBackTo(int oldest);

// The house of the energy check, whose floor plan is a PlanShape. Changing a column also updates all values that depend
// on it, in the same transaction.
class Energiehaus : public Record {
public:
    static constexpr double ROUNDING = 0.005;  // tolerance, as lengths and areas are shown with two decimals

    Energiehaus();
    // Loads the house of a project, or creates it, and adds what it lacks. Throws if the house cannot be read; then
    // nothing is written.
    static std::shared_ptr<Energiehaus> Open(Projekt& project);

    Parent<Unlisted<Projekt>> Owner{*this, "Projekt_UUID"};
    Computed<HouseTypes> Form{*this, "Form", &Energiehaus::GetForm, &Energiehaus::SetForm};
    Computed<int> Etagenzahl{*this, "Etagenzahl", &Energiehaus::CountStoreys, &Energiehaus::SetStoreys};  // at least 1

    Column<Ausrichtung> HausAusrichtung{*this, "HausAusrichtung"};  // direction that side A faces
    Column<HouseUse> HausNutzung{*this, "HausNutzung"};
    Column<HouseSituation> HausLage{*this, "HausLage", &Energiehaus::SituationChanged};
    Column<bool> Fachwerk{*this, "Fachwerk"};
    Column<std::string> Typologie_Kategorie{*this, "Typologie_Kategorie"};  // used by room capture alone
    Column<int> Baujahr{*this, "Baujahr"};                                  // used by room capture alone

    // The roof. Lengths are in metres, Dachneigung is in degrees.
    Column<Dachtypen> DachForm{*this, "DachForm", &Energiehaus::Settle};
    Column<double> Dachneigung{*this, "Dachneigung"};
    Column<double> DachDrempelHoehe{*this, "DachDrempelHoehe"};
    Column<double> DachGiebel{*this, "DachGiebel"};
    Column<double> DachH1{*this, "DachH1"}, DachH2{*this, "DachH2"}, DachS1{*this, "DachS1"};

    Column<double> KorpusLichteRaumHoehe{*this, "KorpusLichteRaumHoehe", &Energiehaus::Settle};
    Column<bool> KorpusBeheizt{*this, "KorpusBeheizt", &Energiehaus::Settle};
    Column<bool> KellerAktiv{*this, "KellerAktiv", &Energiehaus::Settle};
    Column<bool> KellerBeheizt{*this, "KellerBeheizt", &Energiehaus::Settle};
    Column<double> KellerLichteRaumHoehe{*this, "KellerLichteRaumHoehe", &Energiehaus::Settle};
    Column<double> KellerImErdreich{*this, "KellerImErdreich"};  // % of the cellar's height

    SideColumns<double> Wandlaenge{*this, "Wandlaenge_#", &Energiehaus::LengthChanged, "ABCDEFGHJ"};
    // Whether a neighbouring building touches a side, and along how many metres.
    SideColumns<bool> Beruehrt{*this, "Beruehrungsflaeche_#_Checked", &Energiehaus::ContactTicked};
    SideColumns<double> Beruehrungsflaeche{*this, "Beruehrungsflaeche_#"};

    Many<Etage> Etagen{*this};    // cellar, storeys, two storeys of the attic
    Many<::Dach> Daecher{*this};  // one for each roof form
    Many<::Bauteil> Bauteile{*this};
    Many<Anlagentechnik> Anlagen{*this};
    ::Dach& Dach() const;  // the active one
    ::Bauteil& Bauteil() const;
    Anlagentechnik& Anlage() const;

    const PlanShape& Plan() const { return PlanShape::Of(Form); }
    double GetGrundflaeche() const;  // m²
    bool HasNeighbour(NebengebaeudeTyp neighbour) const { return Beruehrt[Plan().TouchedBy(neighbour)]; }

    // Outside walls and windows of a side. They stand for all storeys, but their records belong to the ground floor;
    // those of the roof belong to the lower storey of the attic. Lengths are in m, areas in m² and include what a
    // neighbouring building covers.
    Hauswand& Wall(HouseSide side) const;
    bool IsBlocked(HouseSide side) const;  // whether a neighbouring building touches the walls
    double WallWidth(HouseSide side) const;
    double WallHeight(HouseSide side) const;  // in the roof: from the eaves to the ridge
    double WallArea(HouseSide side) const { return WallWidth(side) * WallHeight(side); }
    double WindowArea(HouseSide side) const;
    double Free(HouseSide side) const { return WallArea(side) - WindowArea(side); }
    // Replaces all windows of a side that have this glazing. Returns false and changes nothing if they need more area
    // than the wall has.
    bool SetWindows(HouseSide side, FensterTyp glazing, const std::vector<WindowLine>& lines);

    FieldMode FieldModeOf(const NamedValue& value) const override;
    Limits LimitsOf(const NamedValue& value) const override;

    void SetDefaults();  // gives the house all settings of a new one; shape, storeys and windows stay
    // Updates all values that depend on others, in the house and in the records below it.
    void Settle();

private:
    HouseTypes GetForm() const;
    void SetForm(HouseTypes form);
    int CountStoreys() const { return Count(Geschosstyp::Normal); }
    int Count(Geschosstyp type) const;
    void SetStoreys(int count);
    void SituationChanged();
    void LengthChanged(char) { Settle(); }
    void ContactTicked(char side);

    void SetDefaultSides();  // with the usual lengths for this shape, and no neighbouring buildings
    void LoadParts();
    void AddWhatIsMissing();
    void AddStorey(Geschosstyp type, int number);
    void AddWall(Etage& storey, WandTypen type);
    void AddSides(Etage& storey);
    void BuildWalls();
    int CountNeighbours() const;
    void Touch(char side, bool touched);
    Etage& LowestOf(Geschosstyp type) const;
    Etage& GroundFloor() const { return LowestOf(Geschosstyp::Normal); }
    Etage& Attic() const { return LowestOf(Geschosstyp::Dachgeschoss); }
    void ApplyChange(const std::function<void()>& change);  // makes the change, then settles; nested calls do nothing
    void SettleSides();
    void SettleRoofs();
    void SettleStoreys();
    void SettleWindows();

    Lock m_rules;                        // held while this class changes columns, so that they do not settle the house
    std::map<char, double> m_wallAreas;  // by side, when SettleWindows() last ran
};
