#pragma once

#include "engine/base/Lock.h"
#include "model/Element.h"
#include "model/heating/Verteiler.h"
#include "reference/Heizkoerper.h"
#include "reference/Ventile.h"

// A heater: a radiator on a wall, or a floor heating, which is assigned to a wall too.
class Heizung : public Element {
public:
    Heizung();
    Brimova_Bauteil Bauteil() const override { return Brimova_Bauteil::Heizung; }
    // Creates and stores a heater with the values of the house's preset; `along` is the position of its middle along
    // the wall. It joins a circuit of its room for its kind, which is created if it is missing. With `automatik`, it
    // joins the first circuit of the room, which decides between radiator and floor heating.
    static std::shared_ptr<Heizung> Create(Wand& wall, const Decimal& along, bool automatik = false);

    // Whether the next heater that the user places is a floor heating.
    inline static bool FUSSBODEN_VORLAGE_ACTIVE = false;
    static std::shared_ptr<Heizung> CreateVorlage(Haus& house, bool fussbodenheizung);  // creates and stores a preset
    static Heizung& Vorlage(const Haus& house, bool fussbodenheizung);

    Parent<&::Wand::Heizkoerper> Wand{*this, "Wand_UUID"};
    Link<&::Heizkreis::Heizungen> Heizkreis{*this, "Heizkreis_UUID", &Heizung::UpdateVerteiler};
    Link<&::Verteiler::Heizungen> Verteiler{*this, "Verteiler_UUID"};  // manifold of the circuit; floor heatings only
    Column<std::string> Bezeichnung{*this, "Bezeichnung"};
    Column<std::string> Kurzbezeichnung{*this, "Kurzbezeichnung"};
    // Set dimensions in the order of these columns: a value that does not fit those before it is replaced.
    Column<Radiatortyp> RadiatorTyp{*this, "RadiatorTyp", &Heizung::FollowArt};
    Column<int> HKTyp{*this, "HKTyp", &Heizung::FitMasse};  // type of a panel radiator: 10, 11, 12, 21, 22 or 33
    Column<double> Exponent{*this, "Exponent"};
    Column<HeizkoerperNormtemperatur> Normtemperatur{*this, "Normtemperatur"};
    Column<int> Hoehe{*this, "Hoehe", &Heizung::FollowMasse};    // mm
    Column<int> Laenge{*this, "Laenge", &Heizung::FollowMasse};  // mm
    Column<int> Tiefe{*this, "Tiefe", &Heizung::FollowMasse};    // mm
    Column<int> Gliederzahl{*this, "Gliederzahl", &Heizung::FollowMasse};
    Column<Brimova_Fussbodenaufbau> Fussbodenaufbau{*this, "Fussbodenaufbau"};
    Column<int> Estrichueberdeckung{*this, "Estrichueberdeckung"};  // mm
    Column<double> Innendurchmesser{*this, "Innendurchmesser"};     // mm
    Column<Brimova_Bodenbelag> Bodenbelag{*this, "Bodenbelag"};
    Column<double> Verlegeabstand{*this, "Verlegeabstand"};  // cm
    Column<double> Flaeche{*this, "Flaeche"};                // m²; 1 for radiators
    Column<double> Leistung{*this, "Leistung"};              // W
    Column<HeizkoerperDistanceToPump> Entfernung{*this, "Entfernung"};
    Column<bool> Austauschbar{*this, "Austauschbar"};
    Column<bool> Ventileinsatz{*this, "Ventileinsatz", &Heizung::FitVorlaufventil};
    Column<bool> Vorlaufventil_Voreinstellbar{*this, "Vorlaufventil_Voreinstellbar", &Heizung::FitVorlaufventil};
    Column<VentilGroesse> Vorlaufventil_Groesse{*this, "Vorlaufventil_Groesse", &Heizung::FitVorlaufventil};
    Column<std::string> Vorlaufventil_Hersteller{*this, "Vorlaufventil_Hersteller", &Heizung::FitVorlaufventil};
    Column<std::string> Vorlaufventil_Typ{*this, "Vorlaufventil_Typ", &Heizung::FitVorlaufventil};
    Column<VentilBauform> Vorlaufventil_Bauform{*this, "Vorlaufventil_Bauform"};
    Column<bool> Ruecklaufventil_Voreinstellbar{*this, "Ruecklaufventil_Voreinstellbar", &Heizung::FitRuecklaufventil};
    Column<VentilGroesse> Ruecklaufventil_Groesse{*this, "Ruecklaufventil_Groesse", &Heizung::FitRuecklaufventil};
    Column<std::string> Ruecklaufventil_Hersteller{*this, "Ruecklaufventil_Hersteller", &Heizung::FitRuecklaufventil};
    Column<std::string> Ruecklaufventil_Typ{*this, "Ruecklaufventil_Typ", &Heizung::FitRuecklaufventil};
    Column<VentilBauform> Ruecklaufventil_Bauform{*this, "Ruecklaufventil_Bauform"};
    Column<bool> IsVorlage{*this, "IsVorlage"};
    Parent<&Haus::HeizungVorlagen> Vorlage_Haus{*this, "Vorlage_Haus_UUID"};

    bool IstFussbodenheizung() const { return RadiatorTyp == Radiatortyp::Fussbodenheizung; }

    // Changes the kind of heater. Radiators and floor heatings have separate circuits: if the heater is alone on its
    // circuit, the circuit changes too; otherwise the heater gets a new one.
    void ChangeArt(Radiatortyp art);
    bool NeedsNewHeizkreis(Radiatortyp art) const;  // if so, ask the user before calling ChangeArt()

    // Takes over the technical values of another heater, and its circuit if it is in the same house. Wall, position and
    // the user's name stay.
    void KopiereWerte(const Heizung& other);

    void FillFloor();  // gives a floor heating without any area the floor that is free now

    void SetNames(std::size_t number);  // default names for its kind: "Heizkörper 2", "HK 2"

    std::vector<::Heizkreis*> Heizkreise() const;  // circuits of its room for its kind
    void UpdateVerteiler();                        // chooses a manifold of its circuit
    void RejoinHeizkreis();                        // joins another circuit if its own has been deleted

    HeizkoerperMasse Masse() const { return {RadiatorTyp, HKTyp, Hoehe, Laenge, Tiefe, Gliederzahl}; }
    VentilStelle Vorlaufventil() const { return {IstFussbodenheizung(), false, Ventileinsatz, Vorlaufventil_Groesse}; }
    VentilStelle Ruecklaufventil() const {
        return {IstFussbodenheizung(), true, Ventileinsatz, Ruecklaufventil_Groesse};
    }

    FieldMode FieldModeOf(const NamedValue& value) const override;
    std::vector<std::string> Offers(const NamedValue& value) const override;

    // The size with which heaters are placed and radiators drawn, in metres, whatever their real size.
    static constexpr Decimal LENGTH = 1, HEIGHT = 0.7_d, DEPTH = 0.1_d;

    ::Wand* ErsteWand() const override { return Wand.Raw(); }
    void SetWaende(::Wand* first, ::Wand*) override { Wand = first; }
    Decimal PlanBreite() const override { return LENGTH; }
    bool LiegtImBoden() const override { return IstFussbodenheizung(); }

private:
    ::Heizkreis& OtherHeizkreis() const;
    Place FixedPlace() const override { return {(WALL_THICKNESS + DEPTH) / 2, FLOOR_HEIGHT + 0.1_d + HEIGHT / 2}; }
    void FollowArt();
    void UpdateHeizFlaeche();
    // Replace values that are no longer on offer by the first ones that are.
    void FitMasse();
    void FitVorlaufventil();
    void FitRuecklaufventil();
    // Sets the output that follows from the dimensions. Dimensions that the catalogue lacks are replaced first.
    void FollowMasse();

    Lock m_isCopying;  // held by KopiereWerte(), as the other heater may have values that are no longer on offer
};
