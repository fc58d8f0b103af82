#include "energy/Anlagentechnik.h"
#include "energy/Bauteil.h"
#include "house3d/DrawnHouse.h"
#include "house3d/HouseCamera.h"
#include "screens/check/CheckApp.h"

namespace {

class GeometryMode : public CheckApp {
protected:
    // A place where this part of the house is seen, and no control lies over it.
    vec2 PlaceOf(HousePart part) {
        constexpr float STEP = 8;
        for (float y = 100; y < 680; y += STEP)
            for (float x = 100; x < 850; x += STEP)
                if (Scene::Get<DrawnHouse>()->Touched({x, y}) == part) return {x, y};
        throw std::out_of_range("not seen: " + ToName(part));
    }
    std::string Page() const { return ToName(*Check().Page); }
};

}

TEST_F(GeometryMode, ATapOnTheHouseOpensAndClosesItsPage) {
    House().Form = HouseTypes::L_House;
    House().KellerImErdreich = 0;
    House().KellerAktiv = false;
    Slide();
    const struct {
        HousePart part;
        const char *page, *again;
    } CASES[] = {{HousePart::Walls, "KorpusKeller", "None"},
                 {HousePart::Roof, "Dach", "None"},
                 {HousePart::WindowsE, "Fenster", "Fenster"},
                 {HousePart::Cellar, "KorpusKeller", "None"}};
    for (const auto& [part, page, again] : CASES) {
        Check().Page = ProgrammKontext::None;
        Running.Step(60);
        Running.Tap(PlaceOf(part));
        Running.Step(60);
        EXPECT_EQ(Page(), page);
        Running.Tap(PlaceOf(part));
        Slide();
        EXPECT_EQ(Page(), again);
    }
    EXPECT_TRUE(House().KellerAktiv) << "who touches the missing cellar wants one";
    EXPECT_EQ(*Check().Side, 'E');
}

TEST_F(GeometryMode, ATapOnTheHeatingOpensItsPage) {
    Running.Tap("ButtonAnlagen/Button Layer");
    Running.Step(60);
    Running.Tap(PlaceOf(HousePart::HotWater));
    Running.Step(60);
    EXPECT_EQ(Page(), "Warmwasser");
}

TEST_F(GeometryMode, ATapOnTheSolarModulesSwitchesThemWhereTheyWarmTheWater) {
    const auto& solar = House().Anlage().Warmwassererzeugung_ueber_Solar;
    Running.Step(60);
    const vec2 modules = PlaceOf(HousePart::Solar);
    Running.Tap(modules);
    EXPECT_TRUE(solar);
    EXPECT_TRUE(Running.Shows("Warmwasser mit Solaranlage"));
    Running.Tap(modules);
    EXPECT_FALSE(solar);
    House().Anlage().WaermeErzeugerWasser = eWaermeerzeugerWarmwasser::Dezentral;
    Slide();
    Running.Tap(modules);
    EXPECT_FALSE(solar) << "nobody sees them shine";
}

TEST_F(GeometryMode, ATapOnANeighbourLetsItTouchTheHouse) {
    Running.Step(60);
    Running.Tap(PlaceOf(HousePart::NeighbourLeft));
    EXPECT_EQ(*House().HausLage, HouseSituation::Eckhaus);
    Slide();
    Running.Tap(PlaceOf(HousePart::NeighbourLeft));
    EXPECT_EQ(*House().HausLage, HouseSituation::Freistehend);
}

TEST_F(GeometryMode, StoreysAndYearAreStepped) {
    Running.Tap("PanelEtage/Counter/ButtonAdd");
    Running.Step(2);
    EXPECT_EQ(*House().Etagenzahl, 2);
    EXPECT_TRUE(Running.Shows("Etage wurde hinzugefügt"));
    OpenPage(SceneMode::Geometrie, ProgrammKontext::GebaeudeArt);
    House().Bauteil().Baujahr = 1975;
    Running.Tap("HouseYear/Steps/ButtonRemove");
    EXPECT_EQ(*House().Bauteil().Baujahr, 1958);
    Running.Tap("HouseYear/Steps/ButtonAdd");
    EXPECT_EQ(*House().Bauteil().Baujahr, 1969);
}

TEST_F(GeometryMode, TheCameraStepsBackForAllStoreysThatHaveCome) {
    const auto placeFor = [&](int storeys) {
        House().Etagenzahl = storeys;
        Running.Step(60);
        return Scene::Get<HouseCamera>()->Host().Position();
    };
    placeFor(2);
    placeFor(3);
    const vec3 four = placeFor(4);
    placeFor(1);
    EXPECT_EQ(placeFor(4), four) << "at once";
    Running.Resize(800, 1280);
    Running.Step(60);
    Running.Resize(1280, 800);
    Running.Step(60);
    EXPECT_EQ(Scene::Get<HouseCamera>()->Host().Position(), four) << "after turning the device";
}

TEST_F(GeometryMode, TheCompassAsksWhichWayTheHouseStands) {
    Running.Tap("PanelCompass");
    Running.Step(60);
    EXPECT_EQ(Scene::Get<DrawnHouse>()->Look().As, Drawn::FromAbove);
    Running.Tap("O");
    Running.Tap("OK");
    Running.Step(2);
    EXPECT_EQ(*House().HausAusrichtung, Ausrichtung::Ost);
    EXPECT_TRUE(Running.Shows("Ausrichtung geändert: Ost"));
    EXPECT_EQ(Scene::Get<DrawnHouse>()->Look().As, Drawn::Whole);
}

TEST_F(GeometryMode, TheCompassPointsToTheNorthFromWhereverTheHouseIsSeen) {
    const struct {
        Ausrichtung SideA;
        vec3 Camera;
        float Needle;  // degrees against the clock; at 0 it points down
    } CASES[] = {{Ausrichtung::Nord, {0, 90, 0}, 0},
                 {Ausrichtung::Ost, {0, 90, 0}, 90},
                 {Ausrichtung::Nord, {0, 180, 0}, 90},
                 {Ausrichtung::Nord, {90, 270, 0}, 180}};
    for (const auto& [sideA, camera, needle] : CASES) {
        House().HausAusrichtung = sideA;
        Running.Step();
        Scene::Get<HouseCamera>()->Jump({vec3(0), camera});
        Running.Step();
        EXPECT_NEAR(Check().Find("PanelCompass/Needle")->LocalAngles().z, needle, 0.1f);
    }
}

TEST_F(GeometryMode, TheGroundFollowsItsSliderAndIsStoredWhenThatIsLetGo) {
    OpenPage(SceneMode::Geometrie, ProgrammKontext::KorpusKeller);
    const vec2 from = Running.PointOf("SliderTerrain/Way/Handle"), to = from - vec2(0, 300);
    Running.Press(0, from);
    Running.Step();
    Running.Move(0, to);
    Running.Step(2);
    EXPECT_EQ(Scene::Get<DrawnHouse>()->Look().Ground, 0);
    EXPECT_EQ(*House().KellerImErdreich, 100);
    Running.Release(0);
    Running.Step(2);
    EXPECT_EQ(*House().KellerImErdreich, 0);
    House().KellerAktiv = false;
    Running.Step(2);
    EXPECT_FALSE(Running.Shows("SliderTerrain"));
}

TEST_F(GeometryMode, TheGroundSliderHasItsColourAgainAfterGlowing) {
    const Ref<Graphic> handle = Check().Find<Graphic>("SliderTerrain/Way/Handle");
    const Colour own = handle->Color;
    Check().Page = ProgrammKontext::KorpusKeller;
    Running.Step(5);
    EXPECT_NE(handle->Color, own);
    House().KellerAktiv = false;
    Running.Step(2);
    House().KellerAktiv = true;  // while it would still glow
    Running.Step(100);
    EXPECT_EQ(handle->Color, own);
}
