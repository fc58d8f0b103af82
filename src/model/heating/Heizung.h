#pragma once

#include "model/Element.h"
#include "model/heating/Verteiler.h"

// A heater on a wall: a radiator, or the floor heating of the room.
class Heizung : public Element {
public:
    Heizung() : Element("Heizung") {}
    // A new one, stored, with the values of the house's template. Its middle is so far along the wall. It joins a
    // circuit of its room; the user's may need a new one, those that are placed automatically take what is there.
    static std::shared_ptr<Heizung> Create(Wand& wall, const Decimal& along, bool automatik = false);

    // Which template the user's next heater begins with.
    inline static bool FUSSBODEN_VORLAGE_ACTIVE = false;
    static std::shared_ptr<Heizung> CreateVorlage(Haus& house, bool fussbodenheizung);  // a new one, stored
    static Heizung& Vorlage(const Haus& house, bool fussbodenheizung);

    Parent<&::Wand::Heizkoerper> Wand{*this, "Wand_UUID"};
    Link<&::Heizkreis::Heizungen> Heizkreis{*this, "Heizkreis_UUID", &Heizung::FollowHeizkreis};
    Link<&::Verteiler::Heizungen> Verteiler{*this, "Verteiler_UUID"};  // of its circuit, for floor heatings
    Column<std::string> Bezeichnung{*this, "Bezeichnung"};
    Column<std::string> Kurzbezeichnung{*this, "Kurzbezeichnung"};
    Column<Radiatortyp> RadiatorTyp{*this, "RadiatorTyp", &Heizung::UpdateHeizFlaeche};
    Column<int> HKTyp{*this, "HKTyp"};  // of panels: 10, 11, 12, 21, 22 or 33
    Column<double> Exponent{*this, "Exponent"};
    Column<HeizkoerperNormtemperatur> Normtemperatur{*this, "Normtemperatur"};
    Column<int> Hoehe{*this, "Hoehe"}, Laenge{*this, "Laenge"}, Tiefe{*this, "Tiefe"};  // mm
    Column<int> Gliederzahl{*this, "Gliederzahl"};
    Column<Brimova_Fussbodenaufbau> Fussbodenaufbau{*this, "Fussbodenaufbau"};
    Column<int> Estrichueberdeckung{*this, "Estrichueberdeckung"};  // mm
    Column<double> Innendurchmesser{*this, "Innendurchmesser"};     // mm
    Column<Brimova_Bodenbelag> Bodenbelag{*this, "Bodenbelag"};
    Column<double> Verlegeabstand{*this, "Verlegeabstand"};  // cm
    Column<double> Flaeche{*this, "Flaeche"};                // m²; 1 for radiators
    Column<double> Leistung{*this, "Leistung"};              // W
    Column<HeizkoerperDistanceToPump> Entfernung{*this, "Entfernung"};
    Column<bool> Austauschbar{*this, "Austauschbar"};
    Column<bool> Ventileinsatz{*this, "Ventileinsatz"};
    Column<bool> Vorlaufventil_Voreinstellbar{*this, "Vorlaufventil_Voreinstellbar"};
    Column<VentilGroesse> Vorlaufventil_Groesse{*this, "Vorlaufventil_Groesse"};
    Column<std::string> Vorlaufventil_Hersteller{*this, "Vorlaufventil_Hersteller"};
    Column<std::string> Vorlaufventil_Typ{*this, "Vorlaufventil_Typ"};
    Column<VentilBauform> Vorlaufventil_Bauform{*this, "Vorlaufventil_Bauform"};
    Column<bool> Ruecklaufventil_Voreinstellbar{*this, "Ruecklaufventil_Voreinstellbar"};
    Column<VentilGroesse> Ruecklaufventil_Groesse{*this, "Ruecklaufventil_Groesse"};
    Column<std::string> Ruecklaufventil_Hersteller{*this, "Ruecklaufventil_Hersteller"};
    Column<std::string> Ruecklaufventil_Typ{*this, "Ruecklaufventil_Typ"};
    Column<VentilBauform> Ruecklaufventil_Bauform{*this, "Ruecklaufventil_Bauform"};
    Column<bool> IsVorlage{*this, "IsVorlage"};
    Parent<&Haus::HeizungVorlagen> Vorlage_Haus{*this, "Vorlage_Haus_UUID"};

    bool IstFussbodenheizung() const { return RadiatorTyp == Radiatortyp::Fussbodenheizung; }

    // Takes over the technical values of another one, and its circuit.
    void KopiereWerte(const Heizung& other);

    // How large all of them are shown and placed, in metres.
    static constexpr Decimal LENGTH = 1, HEIGHT = 0.7_d, DEPTH = 0.1_d;

    ::Wand* ErsteWand() const override { return Wand.Raw(); }
    void SetWaende(::Wand* first, ::Wand*) override { Wand = first; }
    Decimal PlanBreite() const override { return LENGTH; }

private:
    Place Standing() const override { return {(THICK + DEPTH) / 2, ::Wand::BOTTOM + 0.1_d + HEIGHT / 2}; }
    void FollowHeizkreis();    // its manifold is one of its circuit
    void UpdateHeizFlaeche();  // that of its kind
};
