#include "energy/Bauteil.h"
#include "energy/Dach.h"
#include "energy/Verbrauch.h"
#include "engine/ui/Text.h"
#include "house3d/HouseCamera.h"
#include "screens/check/CheckApp.h"
#include "screens/check/Summary.h"

namespace {

class SummaryTest : public CheckApp {
protected:
    // The value that a line of the summary shows, or "-" if the line is hidden.
    std::string Line(const std::string& of) const {
        for (const Ref<Fact>& fact : Check().Find("PanelSummary")->AllBelow<Fact>())
            if (fact->ValueName == of) return fact->Host().Active ? *fact->Find<Text>("Value")->Text : "-";
        return "no such line";
    }
    void ShowSummary() {
        Check().Enter(SceneMode::Geometrie);
        m_app.Step();
        Check().Enter(SceneMode::Kamera);
        m_app.Step();
    }
};

}

TEST_F(SummaryTest, ShowsOnlyValuesThatTheHouseHas) {
    House().Form = HouseTypes::L_House;
    House().Wandlaenge['A'] = 12.5;
    ShowSummary();
    EXPECT_EQ(Line("Haus.Wandlaenge_A"), "12,5 m");
    EXPECT_EQ(Line("Dach.BeheizterTeil"), "Komplett");
    House().Dach().Teilbeheizt = true;
    House().KellerAktiv = false;
    House().Anlage().WaermeUebergabe = eWaermeUebergabe::Dezentral;
    House().Anlage().Erzeugerjahr = 1949;  // the page lists it as "vor 1950"
    House().Anlage().WaermeErzeugerWasser = eWaermeerzeugerWarmwasser::Zentral_DirektBeheizterSpeicher;
    ShowSummary();
    const std::pair<const char*, const char*> LINES[] = {{"Haus.Wandlaenge_F", "10 m"},
                                                         {"Haus.Wandlaenge_G", "-"},
                                                         {"Haus.KellerAktiv", "nein"},
                                                         {"Haus.KellerImErdreich", "-"},
                                                         {"Dach.BeheizterTeil", "Geschoss"},
                                                         {"Anlage.Leistung_Ist", "-"},
                                                         {"Anlage.TemperaturRegelung", "-"},
                                                         {"Anlage.Erzeugerjahr", "1949"},
                                                         {"Anlage.Warmwassererzeugung_mit_Zirkulation", "ja"},
                                                         {"Anlage.Warmwassererzeugung_ueber_Solar", "-"}};
    for (const auto& [of, shown] : LINES) EXPECT_EQ(Line(of), shown) << of;
    House().DachForm = Dachtypen::Flachdach;
    ShowSummary();
    EXPECT_EQ(Line("Dach.BeheizterTeil"), "-");
}

TEST_F(SummaryTest, ExtrasMoveTheCamera) {
    ShowSummary();
    EXPECT_TRUE(m_app.Shows("Einfamilienhaus"));
    Tap("ButtonFreeMode");
    EXPECT_FALSE(m_app.Shows("Einfamilienhaus"));
    EXPECT_TRUE(m_app.Shows("In den Freifahrts-Modus gewechselt"));
    m_app.Step(60);
    const Object& camera = Scene::Get<HouseCamera>()->Host();
    const vec3 before = camera.Position();
    m_app.Press(0, m_app.PointOf("Forward"));
    m_app.Step(6);
    m_app.Release(0);
    m_app.Step();
    const vec3 after = camera.Position();
    EXPECT_NEAR(glm::length(after - before), 8, 1.7) << "0.8 in each of some ten fixed steps";
    m_app.Step();
    EXPECT_EQ(camera.Position(), after) << "it stops at once";

    Tap("ButtonPresentation");
    m_app.Resize(800, 1280);
    m_app.Step(60);
    EXPECT_FALSE(m_app.Shows("ButtonPresentation")) << "turning the device closes their box";
    const quat turn = camera.Rotation();
    m_app.Step(10);
    EXPECT_NE(camera.Rotation(), turn) << "it circles the house";
    Check().Enter(SceneMode::Geometrie);
    m_app.Step(60);
    const quat still = camera.Rotation();
    m_app.Step(10);
    EXPECT_EQ(camera.Rotation(), still);
}

TEST_F(SummaryTest, LeavingStoresAPictureAndANote) {
    House().Owner->AddNotiz("Schlüssel", "beim Nachbarn");
    Verbrauch& period = Verbrauch::Create(House().Anlage());
    period.Brennstoff = eBrennstoff::Erdgas_E;
    period.Verbrauchswert = 980.5;
    period.Periode_Von = DateTime(2020, 1, 1);
    period.Periode_Bis = DateTime(2020, 12, 31);
    House().KellerAktiv = false;
    Check().Page = ProgrammKontext::Dach;
    Slide();
    Back();
    EXPECT_EQ(*Check().Page, ProgrammKontext::None) << "the back key closes the page first";
    Back();
    m_app.Step(60);
    EXPECT_FALSE(EnergyCheck::Existing());
    EXPECT_EQ(Ask("SELECT length(ProjektBild) > 10000, (SELECT count(*) FROM Notiz WHERE OwnerType = 10) FROM Projekt"),
              "1 1");
    EXPECT_EQ(Ask("SELECT substr(Body, instr(Body, 'Der Keller')) FROM Notiz WHERE OwnerType = 10"),
              R"(Der Keller
----------------------------------------------
Unterkellert                         nein

Das Dach
----------------------------------------------
Dachform                       Satteldach
Beheizt                          Komplett
Dachneigung                           45°
Drempelhöhe                           0 m

Die Anlagentechnik
----------------------------------------------
Wärmeabgabe über                  Zentral
Temperaturregelung   Thermostatventil mit Auslegungsproportionalbereich 2 K
Dämmqualität                doppelte EnEV
Auslegungstemperatur              55/45°C
Leistung                            62 kW
Wärmeerzeuger             Standard-Kessel
Brennstoff                       Erdgas E
Baujahr                              1987
beheizter Bereich                      ja

Warmwassererzeugung  zentral über Heizung
Bereitschaftsvolumen                  0 l
mit Zirkulation                        ja
mit Solaranlage                      nein

Verbrauch 1
	Brennstoff                      Erdgas E
	Periode             01.01.2020 - 31.12.2020
	Verbrauch                       980,5 m³
)");

    OpenCheck();
    ShowSummary();
    House().Fachwerk = true;
    Tap("Fertig");
    m_app.Step(60);
    EXPECT_EQ(Ask("SELECT Body LIKE '%Fachwerk                               ja%' FROM Notiz WHERE OwnerType = 10"),
              "1");
    EXPECT_EQ(Ask("SELECT Body FROM Notiz WHERE Header = 'Schlüssel'"), "beim Nachbarn");
    EXPECT_TRUE(m_app.Shows("AddButton")) << "the start screen";
}

TEST_F(SummaryTest, WithoutThe3DViewItIsAPage) {
    Back();
    m_app.Step(60);
    SettingsManager::Erfassung3D = false;
    OpenCheck();
    Check().Enter(SceneMode::Kamera);
    Slide();
    EXPECT_TRUE(m_app.Shows("Einfamilienhaus"));
    EXPECT_FALSE(m_app.Shows("Extras"));
    Tap("ErfassungZurueck");
    EXPECT_EQ(*Check().Page, ProgrammKontext::Verbauchswerte);
    Tap("ButtonClose");
    m_app.Step(60);
    EXPECT_FALSE(EnergyCheck::Existing()) << "the arrow in the title leads back to the project";
    EXPECT_TRUE(m_app.Shows("Zusammenfassung")) << "its note";
    SettingsManager::Erfassung3D = true;
}
