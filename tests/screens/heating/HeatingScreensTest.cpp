#include "engine/ui/Toggle.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizkreispumpe.h"
#include "model/heating/Waermeerzeuger.h"
#include "screens/heating/HeizungSelection.h"
#include "screens/heating/PumpenFilter.h"
#include "screens/room/PropertyScreenApp.h"
#include "screens/shared/Chooser.h"

namespace {

using HeatingScreen = PropertyScreenApp;

TEST_F(HeatingScreen, OpeningThePagesChangesNothing) {
    // Values that are not on offer, as older files and the desktop have them.
    Heater->RadiatorTyp = Radiatortyp::Platte;
    Heater->Vorlaufventil_Voreinstellbar = true;
    m_app.Step();
    DbManager::Connection().Execute("UPDATE Heizung SET Laenge = 1500, Hoehe = 555, Vorlaufventil_Hersteller = 'Neu'");
    Heizkreis& circuit = House().Heizkreise.front();
    circuit.Mischer_Nennweite = Brimova_Nennweite::DN25;
    circuit.Mischer_Kvs = 5;
    circuit.CreateVerteiler().Innendurchmesser = 21;
    House().Waermeerzeuger().Baujahr = 1930;
    RaumFenster::Create(WallOf(WandAusrichtung::unten), 2);

    const auto file = [&] {
        std::string text;
        for (const char* table : {"Haus", "Raum", "Wand", "Fenster", "Tuer", "Heizung", "Heizkreis", "Heizkreispumpe",
                                  "Verteiler", "Waermeerzeuger"})
            text += Ask(std::string("SELECT * FROM ") + table) + "\n";
        return text;
    };
    const std::string before = file();
    for (Record* record : std::initializer_list<Record*>{
             &House(), House().getGeschoss(1), Room, &Room->RaumWaende[0], Room->Fenster()[0], Heater, &circuit,
             circuit.Pumpe(), &circuit.Verteiler[0], &House().Waermeerzeuger(), &House().FensterVorlage(),
             &House().TuerVorlage(), &Heizung::Vorlage(House(), false)}) {
        EXPECT_NE(Show(*record)->Title.de, "");
        EXPECT_EQ(file(), before);
    }
    Show(circuit.Verteiler[0]);
    EXPECT_EQ(Shown("Innendurchmesser"), "21 mm");
    Field<SelectionField>("Innendurchmesser")->ShowSelection();
    PopUpManager::ActivePopUp()->OkClicked();
    m_app.Step();
    EXPECT_EQ(file(), before) << "the picker begins with the stored value";
}

TEST_F(HeatingScreen, AHeaterChangesItsKind) {
    Show(*Heater);
    EXPECT_EQ(Shown("RadiatorTyp"), "Guss");
    Choose("Hoehe", "580 mm");
    const double one = Heater->Leistung;
    EXPECT_GT(one, 0);
    m_app.Tap("ButtonAdd");
    EXPECT_EQ(Field<CustomInput>("Leistung")->Value(), one * 2);

    Choose("RadiatorTyp", "Platte");
    EXPECT_TRUE(m_app.Shows("Länge"));
    EXPECT_FALSE(m_app.Shows("Tiefe"));
    EXPECT_EQ(std::ranges::count(Offered("Laenge"), '|'), 17);

    for (const bool again : {false, true}) {
        Choose("RadiatorTyp", "Fußbodenheizung");  // changes the circuit too, as it has no other heater
        EXPECT_EQ(Answer(true), "");
        if (again) break;
        Editor()->Undo();
        m_app.Step();
        EXPECT_EQ(Shown("RadiatorTyp"), "Platte");
        EXPECT_FALSE(Heater->Heizkreis->Fussbodenheizkreis);
    }
    EXPECT_TRUE(Heater->Heizkreis->Fussbodenheizkreis);
    EXPECT_TRUE(m_app.Shows("Fußbodenheizung 1"));
    EXPECT_EQ(Shown("Verteiler_UUID"), *Heater->Verteiler->Bezeichnung);

    Heizung::FUSSBODEN_VORLAGE_ACTIVE = true;
    const auto second = Heizung::Create(WallOf(WandAusrichtung::unten), 2);
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = false;
    Tuer::Create(*Heater->Wand, Heater->Along());
    const Vector3d beforeTheDoor = Heater->Position();
    for (const bool yes : {false, true}) {
        Choose("RadiatorTyp", "Stahl");
        EXPECT_TRUE(Answer(yes).ends_with("Soll für den Heizkörper ein neuer Heizkreis angelegt werden?"));
        EXPECT_EQ(Shown("RadiatorTyp"), yes ? "Stahl" : "Fußbodenheizung");
        EXPECT_EQ(House().Heizkreise.size(), yes ? 2 : 1);
        EXPECT_EQ(Heater->Position() == beforeTheDoor, !yes);
    }

    Verteiler& spare = second->Heizkreis->CreateVerteiler();
    Show(*second);
    Type("Flaeche", 50);
    EXPECT_EQ(second->Flaeche, 50);
    Choose("Verteiler_UUID", *spare.Bezeichnung);
    EXPECT_EQ(second->Verteiler, &spare);
}

TEST_F(HeatingScreen, ACheckBoxDoesNotMoveTheRowsBelow) {
    Heizkreis& circuit = House().Heizkreise.front();
    const struct {
        Record& of;
        const char *tick, *rules, *below;
    } CASES[] = {{circuit, "Vorlauftemperatur_Gewuenscht", "Vorlauftemperatur", "Temperatur_ueber_Mischer"},
                 {circuit, "Temperatur_ueber_Mischer", "Mischer", "Pumpe_Vorhanden"},
                 {House().Waermeerzeuger(), "MindestvorlaufGefordert", "MindestvorlaufTemperatur", "Anlagentyp"},
                 {*Heater, "Vorlaufventil_Voreinstellbar", "Vorlaufventil_Bauform", "Austauschbar"}};
    for (const auto& [record, tick, ruled, below] : CASES) {
        Show(record);
        const auto place = [&] { return Field<Rect>(below)->ScreenBox().Low.y; };
        const float before = place();
        for (const bool on : {true, false}) {
            Field<Toggle>(tick)->On = on;
            m_app.Step();
            EXPECT_EQ(place(), before) << tick;
            EXPECT_EQ(Field<Button>(ruled)->Interactable, on) << tick;
        }
    }
}

TEST_F(HeatingScreen, TheTabsShowOneValveEach) {
    Show(*Heater);
    m_app.Tap("Voreinstellbar");
    EXPECT_EQ(Offered("Vorlaufventil_Groesse"), "DN 10 (3/8'')|DN 15 (1/2'')|DN 20 (3/4'')|");
    Choose("Vorlaufventil_Groesse", "DN 20 (3/4'')");
    m_app.Tap("Ventileinsatz");
    EXPECT_EQ(Shown("Vorlaufventil_Groesse"), "DN 15 (1/2'')");
    Choose("Vorlaufventil_Hersteller", "Heimeier");
    EXPECT_EQ(Heater->Vorlaufventil_Hersteller, "Heimeier");

    m_app.Tap("Ruecklauf");
    m_app.Step();
    m_app.Tap("Voreinstellbar");
    EXPECT_TRUE(Answer(true).starts_with("Wenn sowohl Vorlauf- als auch"));
    EXPECT_FALSE(m_app.Shows("Ventileinsatz"));
    Choose("Ruecklaufventil_Bauform", "Eck");
    EXPECT_EQ(Heater->Ruecklaufventil_Bauform, VentilBauform::Eck);
    EXPECT_EQ(Heater->Vorlaufventil_Bauform, VentilBauform::Durchgang);

    Heater->Vorlaufventil_Voreinstellbar = false;
    Show(*Heater);
    EXPECT_EQ(Shown("Ruecklaufventil_Bauform"), "Eck") << "the valve that can be preset is seen first";
}

TEST_F(HeatingScreen, NewHeatersCopyTheShownPreset) {
    Show(Heizung::Vorlage(House(), false));
    m_app.Tap("Title/Fussboden");
    m_app.Step();
    EXPECT_TRUE(Heizung::FUSSBODEN_VORLAGE_ACTIVE);
    Choose("Bodenbelag", "Kork");
    EXPECT_EQ(Heizung::Vorlage(House(), true).Bodenbelag, Brimova_Bodenbelag::Kork);
    m_app.Tap("Title/Heizkoerper");
    m_app.Step();
    EXPECT_FALSE(Heizung::FUSSBODEN_VORLAGE_ACTIVE);
    EXPECT_EQ(Offered("RadiatorTyp"), "Guss|Platte|Stahl|Röhrenradiator|Sonderbauform|");
    EXPECT_FALSE(m_app.Shows("Leistung"));
    Choose("RadiatorTyp", "Sonderbauform");  // not in the catalogue, so its output is typed
    Field<CustomInput>("Leistung")->OpenInput();
    m_app.Type("850,5");
    m_app.Strike(Key::Enter);
    m_app.Step();
    EXPECT_EQ(Field<CustomInput>("Leistung")->Text(), "850,5 W");
    EXPECT_EQ(Heizung::Create(WallOf(WandAusrichtung::unten), 2)->Leistung, 850.5);
}

TEST_F(HeatingScreen, DistrictHeatingCanBecomeABoilerAgain) {
    Show(House().Waermeerzeuger());
    for (const char* source : {"Nah- oder Fernwärme", "Heizkessel"}) {
        EXPECT_EQ(Offered("Waermequelle"), "Heizkessel|Nah- oder Fernwärme|");
        Choose("Waermequelle", source);
        EXPECT_EQ(Shown("Waermequelle"), source);
    }
}

TEST_F(HeatingScreen, ThePlantHasOnePumpOrOneForEachCircuit) {
    Heizkreis& circuit = House().Heizkreise.front();
    Waermeerzeuger& generator = House().Waermeerzeuger();
    Show(generator);
    Choose("Anlagentyp", "druckloser Verteiler & mehrere Stränge");
    EXPECT_EQ(Answer(true), "");
    for (const bool yes : {false, true}) {
        Choose("Anlagentyp", "Differenzdruckregler pro Strang");
        EXPECT_NE(Answer(yes), "");
        EXPECT_EQ(generator.Pumpe() != nullptr, yes);
        EXPECT_EQ(circuit.Pumpe() != nullptr, !yes);
        EXPECT_EQ(m_app.Shows("ButtonPumpe"), yes);
    }
    m_app.Tap("ButtonPumpe");
    m_app.Step(12);
    EXPECT_TRUE(m_app.Shows("Pumpenkatalog"));
    Show(circuit);
    EXPECT_FALSE(m_app.Shows("Pumpe vorhanden"));
}

TEST_F(HeatingScreen, APumpIsChosenFromTheCatalogue) {
    Heizkreispumpe& pump = *House().Heizkreise.front().Pumpe();
    Show(pump);
    const std::string before = *pump.Name;
    m_app.Tap("ButtonKatalog");
    EXPECT_TRUE(m_app.Shows("Wählen Sie oben einen Filter"));
    const auto filter = Scene::Get<PumpenFilter>();
    const auto maker = filter->Find<SelectionField>("Hersteller");
    maker->SetIndex(4);  // Grundfos
    m_app.Step(2);
    EXPECT_FALSE(m_app.Shows("Wählen Sie oben einen Filter"));
    const auto rows = filter->AllBelow<PumpenFilterRow>();
    ASSERT_GT(rows.size(), 3);
    const std::string chosen = rows[2]->Find<Text>("Name/Text")->Text;
    for (const int row : {1, 2}) {
        rows[row]->Get<Toggle>()->On = true;
        m_app.Step(2);
    }
    EXPECT_FALSE(rows[1]->Get<Toggle>()->On) << "only one pump is selected";
    maker->SetIndex(1);  // hides the chosen pump, which stays chosen
    m_app.Step();
    EXPECT_EQ(pump.Name, before);
    m_app.Tap("OK");
    m_app.Step();
    EXPECT_EQ(pump.Name, chosen);
    EXPECT_TRUE(m_app.Shows(chosen));

    m_app.Tap("ButtonKatalog");
    m_app.Step(12);
    m_app.Tap("OK");
    m_app.Step();
    EXPECT_EQ(pump.Name, chosen) << "OK without a choice keeps the pump";
}

TEST_F(HeatingScreen, AValueThatCannotBeStoredIsReportedAndReverted) {
    Heizkreis& circuit = House().Heizkreise.front();
    Show(circuit);
    DbManager::Connection().Execute(
        "CREATE TRIGGER Full BEFORE DELETE ON Heizkreispumpe BEGIN SELECT RAISE(ABORT, 'disk full'); END");
    m_app.Tap("Pumpe vorhanden");
    EXPECT_TRUE(Answer(true).ends_with("disk full"));
    EXPECT_TRUE(circuit.Pumpe());
    EXPECT_TRUE(Field<Toggle>("Pumpe_Vorhanden")->On);
}

TEST_F(HeatingScreen, AGeneratorIsChosenByTypeAndAge) {
    using enum eWaermeerzeuger;
    const auto chooser = MakeChooser<HeizungSelection>("HeizungSelection");
    ShowChooser(*chooser, "Wärmeerzeuger auswählen");
    chooser->Initialize(e1978_1986_Feststoffkessel);
    EXPECT_EQ(chooser->SelectedWaermeerzeuger(), e1978_1986_Feststoffkessel);
    EXPECT_TRUE(m_app.Shows("ganz alt"));
    m_app.Step();
    m_app.Tap("ButtonBrennwert");
    EXPECT_EQ(chooser->SelectedWaermeerzeuger(), vor_1987_Brennwertkessel);
    m_app.Tap("ButtonMuseum");
    EXPECT_EQ(chooser->SelectedWaermeerzeuger(), std::nullopt);
    for (const char* button : {"ButtonWärmepumpe", "ButtonEnEV"}) m_app.Tap(button);
    m_app.Tap("Wasser-Wasser-Wärmepumpe");  // the second one of the list
    EXPECT_EQ(chooser->SelectedWaermeerzeuger(), Wasser_Wasser_Waermepumpe);
}

}
