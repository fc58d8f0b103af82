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

// Equal windows of a side.
struct WindowLine {
    int Anzahl = 1;
    double Breite = 1, Laenge = 1;  // m

    double Area() const { return Anzahl * Breite * Laenge; }
};
double AreaOf(const std::vector<WindowLine>& lines);

// For choosing: the years from the present one back to the oldest.
std::vector<std::string> YearsBackTo(int oldest);

// The house of the energy check, made from a plan shape. What follows from a change happens in the same transaction.
class Energiehaus : public Record {
public:
    static constexpr double ROUNDING = 0.005;  // lengths and areas are shown with two decimals

    Energiehaus();
    // That of the project as the file has it, or a new one. What cannot be is replaced: then the user is told. Throws
    // when that fails; then nothing has been written.
    static std::shared_ptr<Energiehaus> Open(Projekt& project);

    Parent<Unlisted<Projekt>> Owner{*this, "Projekt_UUID"};
    Computed<HouseTypes> Form{*this, "Form", &Energiehaus::GetForm, &Energiehaus::SetForm};
    Computed<int> Etagenzahl{*this, "Etagenzahl", &Energiehaus::CountStoreys, &Energiehaus::SetStoreys};  // from 1

    Column<Ausrichtung> HausAusrichtung{*this, "HausAusrichtung"};  // of side A
    Column<HouseUse> HausNutzung{*this, "HausNutzung"};
    Column<HouseSituation> HausLage{*this, "HausLage", &Energiehaus::SituationChanged};
    Column<bool> Fachwerk{*this, "Fachwerk"};
    Column<std::string> Typologie_Kategorie{*this, "Typologie_Kategorie"};  // only room capture asks for these two
    Column<int> Baujahr{*this, "Baujahr"};

    // Lengths in metres, angles in degrees.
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
    Column<double> KellerImErdreich{*this, "KellerImErdreich"};  // %

    SideColumns<double> Wandlaenge{*this, "Wandlaenge_#", &Energiehaus::LengthChanged, "ABCDEFGHJ"};
    // Whether another building touches the side, and how far.
    SideColumns<bool> Beruehrt{*this, "Beruehrungsflaeche_#_Checked", &Energiehaus::ContactTicked};
    SideColumns<double> Beruehrungsflaeche{*this, "Beruehrungsflaeche_#"};

    Many<Etage> Etagen{*this};    // cellar, storeys, two attics
    Many<::Dach> Daecher{*this};  // one for each form
    Many<::Bauteil> Bauteile{*this};
    Many<Anlagentechnik> Anlagen{*this};
    ::Dach& Dach() const;  // that of the present form
    ::Bauteil& Bauteil() const;
    Anlagentechnik& Anlage() const;

    const PlanShape& Plan() const { return PlanShape::Of(Form); }
    double GetGrundflaeche() const;  // m²
    bool HasNeighbour(NebengebaeudeTyp neighbour) const { return Beruehrt[Plan().TouchedBy(neighbour)]; }

    // Windows are the same on all storeys, and stand in rows of the ground floor. Areas are those of all storeys, in
    // m², also where another building stands.
    Hauswand& Wall(char side) const;
    bool IsBlocked(char side) const;  // by a neighbour
    double WallArea(char side) const;
    double WindowArea(char side) const;
    double Free(char side) const { return WallArea(side) - WindowArea(side); }
    // All windows of a side with this glazing. False, and nothing has changed: the side has no room for them.
    bool SetWindows(char side, FensterTyp glazing, const std::vector<WindowLine>& lines);

    Asked Asks(const NamedValue& value) const override;
    Limits LimitsOf(const NamedValue& value) const override;

    // Writes what other rows repeat of the house. Equal values write nothing.
    void Settle();

private:
    HouseTypes GetForm() const;
    void SetForm(HouseTypes form);
    int CountStoreys() const;
    void SetStoreys(int count);
    void SituationChanged();
    void LengthChanged(char) { Settle(); }
    void ContactTicked(char side);

    void SetDefaults();
    void LoadParts();
    void AddWhatIsMissing();
    void AddStorey(Geschosstyp type, int number);
    void AddWall(WandTypen type);
    void BuildWalls();
    int CountNeighbours() const;
    void Touch(char side, bool touched);
    Etage& Ground() const;
    void Follow(const std::function<void()>& change);  // does it, unless rules are at work, and what follows from it
    void SettleSides();
    void SettleRoofs();
    void SettleStoreys();
    void SettleWindows();

    Lock m_rules;                        // held while they are at work: what they write causes nothing more
    std::map<char, double> m_wallAreas;  // as they were last
};
