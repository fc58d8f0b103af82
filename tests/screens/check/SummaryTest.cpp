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
    // What a line shows; "-": it is not there.
    std::string Line(const std::string& of) const {
        for (const Ref<Fact>& fact : Check().Find("PanelSummary")->AllBelow<Fact>())
            if (fact->Of == of) return fact->Host().Active ? *fact->Find<Text>("Value")->Text : "-";
        return "no such line";
    }
    void ShowSummary() {
        Check().Enter(SceneMode::Geometrie);
        Running.Step();
        Check().Enter(SceneMode::Kamera);
        Running.Step();
    }
};

}

TEST_F(SummaryTest, ShowsWhatTheHouseAsksFor) {
    House().Form = HouseTypes::L_House;
    House().Wandlaenge['A'] = 12.5;
    ShowSummary();
    EXPECT_EQ(Line("Haus.Wandlaenge_A"), "12,5 m");
    EXPECT_EQ(Line("Dach.BeheizterTeil"), "Komplett");
    House().Dach().Teilbeheizt = true;
    House().KellerAktiv = false;
    House().Anlage().WaermeUebergabe = eWaermeUebergabe::Dezentral;
    House().Anlage().WaermeErzeugerWasser = eWaermeerzeugerWarmwasser::Zentral_DirektBeheizterSpeicher;
    ShowSummary();
    const std::pair<const char*, const char*> LINES[] = {{"Haus.Wandlaenge_F", "10 m"},
                                                         {"Haus.Wandlaenge_G", "-"},
                                                         {"Haus.KellerAktiv", "nein"},
                                                         {"Haus.KellerImErdreich", "-"},
                                                         {"Dach.BeheizterTeil", "Geschoss"},
                                                         {"Anlage.Leistung_Ist", "-"},
                                                         {"Anlage.TemperaturRegelung", "-"},
                                                         {"Anlage.Warmwassererzeugung_mit_Zirkulation", "ja"},
                                                         {"Anlage.Warmwassererzeugung_ueber_Solar", "-"}};
    for (const auto& [of, shown] : LINES) EXPECT_EQ(Line(of), shown) << of;
    House().DachForm = Dachtypen::Flachdach;
    ShowSummary();
    EXPECT_EQ(Line("Dach.BeheizterTeil"), "-");
}

TEST_F(SummaryTest, ExtrasMoveTheCamera) {
    ShowSummary();
    EXPECT_TRUE(Running.Shows("Einfamilienhaus"));
    Tap("ButtonFreeMode");
    EXPECT_FALSE(Running.Shows("Einfamilienhaus"));
    EXPECT_TRUE(Running.Shows("In den Freifahrts-Modus gewechselt"));
    Running.Step(60);
    const Object& camera = Scene::Get<HouseCamera>()->Host();
    const vec3 before = camera.Position();
    Running.Press(0, Running.PointOf("Forward"));
    Running.Step(6);
    Running.Release(0);
    Running.Step();
    const vec3 after = camera.Position();
    EXPECT_NEAR(glm::length(after - before), 8, 1.7) << "0.8 in each of some ten fixed steps";
    Running.Step();
    EXPECT_EQ(camera.Position(), after) << "it stops at once";

    Tap("ButtonPresentation");
    Running.Step(60);
    const quat turn = camera.Turn();
    Running.Step(10);
    EXPECT_NE(camera.Turn(), turn) << "it circles the house";
    Check().Enter(SceneMode::Geometrie);
    Running.Step(60);
    const quat still = camera.Turn();
    Running.Step(10);
    EXPECT_EQ(camera.Turn(), still);
}
