#pragma once

#include "model/Element.h"
#include "model/heating/Verteiler.h"
#include "reference/Heizkoerper.h"
#include "reference/Ventile.h"

// A heater on a wall: a radiator, or the floor heating of the room.
class Heizung : public Element {
public:
    Heizung();
    Brimova_Bauteil Bauteil() const override { return Brimova_Bauteil::Heizung; }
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
    Column<Radiatortyp> RadiatorTyp{*this, "RadiatorTyp", &Heizung::FollowArt};
    Column<int> HKTyp{*this, "HKTyp", &Heizung::FitMasse};  // of panels: 10, 11, 12, 21, 22 or 33
    Column<double> Exponent{*this, "Exponent"};
    Column<HeizkoerperNormtemperatur> Normtemperatur{*this, "Normtemperatur"};
    Column<int> Hoehe{*this, "Hoehe", &Heizung::FollowMasse};  // mm
    Column<int> Laenge{*this, "Laenge", &Heizung::FollowMasse};
    Column<int> Tiefe{*this, "Tiefe", &Heizung::FollowMasse};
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

    // Changes it between radiators and floor heating too, which have circuits of their own: that changes over with it
    // if it is alone there, else it gets a new one, which the user must want.
    void ChangeArt(Radiatortyp art);
    bool NeedsNewHeizkreis(Radiatortyp art) const;

    void FillFloor();  // once another floor heating has left it some: it had found none

    void SetNames(std::size_t number);  // as the app calls one of its kind: "Heizkörper 2", "HK 2"

    std::vector<::Heizkreis*> Heizkreise() const;  // those of its room and kind, for the user to choose
    void FollowHeizkreis();                        // with a manifold of its circuit
    void RejoinHeizkreis();                        // its own may have gone: then another one

    HeizkoerperMasse Masse() const { return {RadiatorTyp, HKTyp, Hoehe, Laenge, Tiefe, Gliederzahl}; }
    VentilStelle Vorlaufventil() const { return {IstFussbodenheizung(), false, Ventileinsatz, Vorlaufventil_Groesse}; }
    VentilStelle Ruecklaufventil() const {
        return {IstFussbodenheizung(), true, Ventileinsatz, Ruecklaufventil_Groesse};
    }

    Asked Asks(const NamedValue& value) const override;
    std::vector<std::string> Offers(const NamedValue& value) const override;

    // How large all of them are shown and placed, in metres.
    static constexpr Decimal LENGTH = 1, HEIGHT = 0.7_d, DEPTH = 0.1_d;

    ::Wand* ErsteWand() const override { return Wand.Raw(); }
    void SetWaende(::Wand* first, ::Wand*) override { Wand = first; }
    Decimal PlanBreite() const override { return LENGTH; }
    bool LiegtImBoden() const override { return IstFussbodenheizung(); }

private:
    ::Heizkreis& OtherHeizkreis() const;
    Place Standing() const override { return {(THICK + DEPTH) / 2, ::Wand::BOTTOM + 0.1_d + HEIGHT / 2}; }
    void FollowArt();
    void UpdateHeizFlaeche();
    // What a change takes off the offer becomes the first that is on it.
    void FitMasse();
    void FitVorlaufventil();
    void FitRuecklaufventil();
    // The output follows from the sizes. Those that the catalogue does not have are fitted first.
    void FollowMasse();
};
