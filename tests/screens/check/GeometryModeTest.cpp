#include "energy/Anlagentechnik.h"
#include "energy/Bauteil.h"
#include "engine/resources/Load.h"
#include "engine/world/Mesh.h"
#include "house3d/DrawnHouse.h"
#include "house3d/HouseCamera.h"
#include "screens/check/ActiveInAplicationState.h"
#include "screens/check/CheckApp.h"
#include "screens/check/TerrainSlider.h"
#include "ui/popups/PopUpManager.h"

namespace {

class GeometryMode : public CheckApp {
protected:
    // A pixel that shows this part of the house and is clear of all controls.
    vec2 PlaceOf(HousePart part) {
        for (const float step : {50, 8})  // a coarse grid first, as each hit test takes its time
            for (float y = 100; y < 680; y += step)
                for (float x = 100; x < 850; x += step)
                    if (Scene::Get<DrawnHouse>()->PickPart({x, y}) == part) return {x, y};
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
    m_app.Press(1, m_app.PointOf("Projectname"));  // a thumb that holds the device
    for (const auto& [part, page, again] : CASES) {
        Check().Page = ProgrammKontext::None;
        m_app.Step(60);
        m_app.Tap(PlaceOf(part));
        m_app.Step(60);
        EXPECT_EQ(Page(), page);
        m_app.Tap(PlaceOf(part));
        Slide();
        EXPECT_EQ(Page(), again);
    }
    Check().Page = ProgrammKontext::GebaeudeForm;
    m_app.Step(60);
    m_app.Tap(PlaceOf(HousePart::Inside));
    EXPECT_EQ(Page(), "KorpusKeller") << "from above";
    EXPECT_TRUE(House().KellerAktiv) << "a tap on the missing cellar adds it";
    EXPECT_EQ(*Check().Side, 'E');
}

TEST_F(GeometryMode, ATapOnARoofWindowOpensThePageOfItsSide) {
    const auto selected = [&] {
        std::string sides;
        for (char side = 'A'; side <= 'H'; ++side)
            if (Scene::Get<DrawnHouse>()->Look().RoofWindows[std::size_t(side - 'A')] == WindowLook::Selected)
                sides += side;
        return sides;
    };
    House().Form = HouseTypes::L_House;
    m_app.Step(60);
    m_app.Tap(PlaceOf(HousePart::RoofWindowsE));
    m_app.Step(60);
    EXPECT_EQ(Page(), "Dachfenster");
    EXPECT_EQ(selected(), "E");
    EXPECT_EQ(Scene::Get<HouseCamera>()->Host().Position(), Poses::RoofTop(1).Position);
    m_app.Tap("Doppelverglast");
    m_app.Step(15);
    EXPECT_EQ(House().WindowArea({'E', true}), 1);
    m_app.Tap("ButtonNext");
    m_app.Step(15);
    EXPECT_EQ(selected(), "F");
    m_app.Tap("ButtonNext");
    m_app.Step(15);
    EXPECT_EQ(selected(), "B") << "side A has a gable";

    EXPECT_EQ(Ask("SELECT Dachfenster_Bearbeitet FROM ProjektState"), "none");
    Check().Back();
    m_app.Step(2);
    EXPECT_EQ(Page(), "Fenster");
    EXPECT_EQ(selected(), "");
    EXPECT_EQ(Ask("SELECT Dachfenster_Bearbeitet FROM ProjektState"), "1");
    Check().Page = ProgrammKontext::Dachfenster;
    Check().Next();
    EXPECT_EQ(Page(), "Bauteile");
}

TEST_F(GeometryMode, ATapOnTheHeatingOpensItsPage) {
    m_app.Tap("ButtonAnlagen/Button Layer");
    m_app.Step(60);
    m_app.Tap(PlaceOf(HousePart::HotWater));
    m_app.Step(60);
    EXPECT_EQ(Page(), "Warmwasser");
}

TEST_F(GeometryMode, ATapOnTheSolarModulesSwitchesThem) {
    const auto& solar = House().Anlage().Warmwassererzeugung_ueber_Solar;
    m_app.Step(60);
    const vec2 modules = PlaceOf(HousePart::Solar);
    m_app.Tap(modules);
    EXPECT_TRUE(solar);
    EXPECT_TRUE(m_app.Shows("Warmwasser mit Solaranlage"));
    m_app.Step(15);
    m_app.Tap(modules);
    EXPECT_FALSE(solar);
    House().Anlage().WaermeErzeugerWasser = eWaermeerzeugerWarmwasser::Dezentral;
    Slide();
    m_app.Tap(modules);
    EXPECT_TRUE(solar) << "also where the hot-water page does not ask for them";
}

TEST_F(GeometryMode, ATapOnANeighbourLetsItTouchTheHouse) {
    m_app.Step(60);
    m_app.Tap(PlaceOf(HousePart::NeighbourLeft));
    EXPECT_EQ(*House().HausLage, HouseSituation::Eckhaus);
    Slide();
    m_app.Tap(PlaceOf(HousePart::NeighbourLeft));
    EXPECT_EQ(*House().HausLage, HouseSituation::Freistehend);
}

TEST_F(GeometryMode, TheEndOfANeighbourIsPulledFromAbove) {
    House().Beruehrt['B'] = true;
    OpenPage(SceneMode::Geometrie, ProgrammKontext::GebaeudeForm);
    m_app.Step(60);
    m_app.Tap(PlaceOf(HousePart::NeighbourLeft));
    EXPECT_TRUE(House().Beruehrt['B']) << "a tap takes no neighbour away here";
    const vec2 end = PlaceOf(HousePart::HandleLeft);
    m_app.Press(0, end);
    m_app.Move(0, end + vec2(0, 102));  // by 10 m
    m_app.Step(20);
    EXPECT_FALSE(m_app.Shows("ButtonGeometrie")) << "the buttons make room for the finger";
    m_app.Release(0);
    m_app.Step(20);
    EXPECT_NEAR(House().Beruehrungsflaeche['B'], House().Wandlaenge['B'] - 10, 0.1);
    EXPECT_TRUE(m_app.Shows("ButtonGeometrie"));
}

TEST_F(GeometryMode, ADoubleClickReachesTheHouseOnce) {
    m_app.Step(60);
    Tell({"Text"}, {"Titel"});
    m_app.Step(15);
    const vec2 answer = m_app.PointOf("OK");
    ASSERT_TRUE(Scene::Get<DrawnHouse>()->PickPart(answer));
    for (int i = 0; i < 2; ++i) m_app.Tap(answer);
    EXPECT_EQ(Page(), "None");
    const vec2 walls = PlaceOf(HousePart::Walls);
    m_app.Step(15);
    for (int i = 0; i < 2; ++i) m_app.Tap(walls);
    EXPECT_EQ(Page(), "KorpusKeller");
}

TEST_F(GeometryMode, StoreysAndYearAreStepped) {
    m_app.Tap("PanelEtage/Counter/ButtonAdd");
    m_app.Step(2);
    EXPECT_EQ(*House().Etagenzahl, 2);
    EXPECT_TRUE(m_app.Shows("Etage wurde hinzugefügt"));
    OpenPage(SceneMode::Geometrie, ProgrammKontext::GebaeudeArt);
    House().Bauteil().Baujahr = 1975;
    m_app.Tap("HouseYear/Steps/ButtonRemove");
    EXPECT_EQ(*House().Bauteil().Baujahr, 1958);
    m_app.Tap("HouseYear/Steps/ButtonAdd");
    EXPECT_EQ(*House().Bauteil().Baujahr, 1969);
}

TEST_F(GeometryMode, TheCameraStepsBackForAHigherHouse) {
    const auto placeFor = [&](int storeys) {
        House().Etagenzahl = storeys;
        m_app.Step(60);
        return Scene::Get<HouseCamera>()->Host().Position();
    };
    placeFor(2);
    placeFor(3);
    const vec3 four = placeFor(4);
    placeFor(1);
    EXPECT_EQ(placeFor(4), four) << "also if all storeys are added at once";
    m_app.Resize(800, 1280);
    m_app.Step(60);
    m_app.Resize(1280, 800);
    m_app.Step(60);
    EXPECT_EQ(Scene::Get<HouseCamera>()->Host().Position(), four) << "after turning the device";
}

TEST_F(GeometryMode, TheCompassAsksWhichWayTheHouseStands) {
    m_app.Tap("PanelCompass");
    m_app.Step(60);
    EXPECT_EQ(Scene::Get<DrawnHouse>()->Look().DrawnAs, PictureMode::FromAbove);
    m_app.Tap("O");
    m_app.Tap("OK");
    m_app.Step(2);
    EXPECT_EQ(*House().HausAusrichtung, Ausrichtung::Ost);
    EXPECT_TRUE(m_app.Shows("Ausrichtung geändert: Ost"));
    EXPECT_EQ(Scene::Get<DrawnHouse>()->Look().DrawnAs, PictureMode::Whole);
}

// With side A to the north, both compasses must point to where the plan has side A, which depends on the house's shape.
TEST_F(GeometryMode, BothCompassesHaveTheNorthOfThePlan) {
    House().HausAusrichtung = Ausrichtung::Nord;
    for (const HouseTypes form : {HouseTypes::R_House, HouseTypes::T_House, HouseTypes::L_House, HouseTypes::U_House}) {
        House().Form = form;
        m_app.Step(60);
        m_app.Tap("PanelCompass");
        m_app.Step(60);
        const auto height = [&](const char* side) { return Check().Find<Rect>(side)->ScreenBox().Low.y; };
        const bool isAbove = height("Seite A") > height("Seite D");
        EXPECT_EQ(m_app.PointOf("N").y > m_app.PointOf("S").y, isAbove) << ToName(form);
        EXPECT_NEAR(Check().Find("PanelCompass/Needle")->LocalAngles().z, isAbove ? 180 : 0, 0.1f) << ToName(form);
        m_app.Tap("Abbrechen");
    }
}

TEST_F(GeometryMode, TheCompassPointsToTheNorthFromWhereverTheHouseIsSeen) {
    const struct {
        Ausrichtung sideA;  // direction of side A, which lies at the back
        vec3 camera;
        float needle;  // degrees anticlockwise; at 0 the needle points down
    } CASES[] = {{Ausrichtung::Nord, {0, 90, 0}, 180},
                 {Ausrichtung::Ost, {0, 90, 0}, 270},
                 {Ausrichtung::Nord, {0, 180, 0}, 270},
                 {Ausrichtung::Nord, {90, 270, 0}, 0}};
    for (const auto& [sideA, camera, needle] : CASES) {
        House().HausAusrichtung = sideA;
        m_app.Step();
        Scene::Get<HouseCamera>()->Jump({vec3(0), camera});
        m_app.Step();
        EXPECT_NEAR(Check().Find("PanelCompass/Needle")->LocalAngles().z, needle, 0.1f);
    }
}

TEST_F(GeometryMode, TheLengthOfASideStaysAboveItsKeypad) {
    House().Form = HouseTypes::R_House;
    OpenPage(SceneMode::Geometrie, ProgrammKontext::GebaeudeForm);
    m_app.Step(60);
    for (const int keypad : {0, 1}) {
        SettingsManager::ZahlenEingabeMode = keypad;
        m_app.Tap("Seite A");
        m_app.Step(2);
        const float top = PopUpManager::ActivePopUp()->Find<Rect>("OuterPanel")->ScreenBox().High().y;
        EXPECT_GE(Check().Find<Rect>("Seite A")->ScreenBox().Low.y, top - 1);
        m_app.Tap("Abbrechen");
        m_app.Step(2);
    }
    m_app.Tap("Seite A");
    m_app.Step(2);
    m_app.Type("12");
    m_app.Resize(800, 1280);
    m_app.Step(60);
    m_app.Tap("OK");
    m_app.Step(2);
    EXPECT_EQ(*House().Wandlaenge['A'], 12) << "the device may be turned meanwhile";
    EXPECT_FALSE(m_app.Shows("Seite A"));
}

TEST_F(GeometryMode, ItsPartsGlowOneAfterTheOther) {
    m_app.Step(60);
    const Ref<DrawnHouse> house = Scene::Get<DrawnHouse>();
    const HouseLook before = house->Look();
    Check().HighlightObjects();
    m_app.StepUntil([] { return false; }, 1.7);
    EXPECT_EQ(house->Look().Walls, Heat::Warm);
    EXPECT_NE(house->Find<Mesh>("Walls")->OwnMaterial(0)->Color,
              (*house->Find<Mesh>("Walls")->Shape)->Materials[0]->Color);
    Check().HighlightObjects();  // once more, before the end
    m_app.StepUntil([] { return false; }, 5.5);
    EXPECT_EQ(house->Look().Walls, Heat::Warm);
    m_app.StepUntil([] { return false; }, 2);
    EXPECT_EQ(house->Look(), before);
}

TEST_F(GeometryMode, TheGroundFollowsItsSliderAndIsStoredOnRelease) {
    OpenPage(SceneMode::Geometrie, ProgrammKontext::KorpusKeller);
    const vec2 from = m_app.PointOf("SliderTerrain/Track/Handle"), to = from - vec2(0, 300);
    m_app.Press(0, from);
    m_app.Step();
    m_app.Move(0, to);
    m_app.Step(2);
    EXPECT_EQ(Scene::Get<DrawnHouse>()->Look().CellarBelowGround, 0);
    EXPECT_EQ(*House().KellerImErdreich, 100);
    m_app.Release(0);
    m_app.Step(2);
    EXPECT_EQ(*House().KellerImErdreich, 0);
    House().KellerAktiv = false;
    m_app.Step(2);
    EXPECT_FALSE(m_app.Shows("SliderTerrain"));
}

TEST_F(GeometryMode, TheGroundSliderHasItsColourAgainAfterGlowing) {
    const Ref<Graphic> handle = Check().Find<Graphic>("SliderTerrain/Track/Handle");
    const Colour own = handle->Color;
    Check().Page = ProgrammKontext::KorpusKeller;
    m_app.Step(5);
    EXPECT_NE(handle->Color, own);
    House().KellerAktiv = false;
    m_app.Step(2);
    House().KellerAktiv = true;  // before the glow has ended
    m_app.Step(100);
    EXPECT_EQ(handle->Color, own);
}

TEST_F(GeometryMode, AnObjectBelongsToAPageOrViewAndANeighbour) {
    const Ref<Object> object = Scene::New("Handle"), arrow = Scene::New("Arrow");
    arrow->SetParent(object, Keep::Local);
    // Beside the right neighbour, on the page for the plan shape and in the presentation
    object->Add<ActiveInAplicationState>()->ActiveExtra = Extras::Presentation;
    const struct {
        HouseSituation situation;
        ProgrammKontext page;
        bool compass, shown;
    } CASES[] = {{HouseSituation::Eckhaus, ProgrammKontext::GebaeudeForm, false, true},
                 {HouseSituation::Eckhaus, ProgrammKontext::Dach, false, false},
                 {HouseSituation::Eckhaus, ProgrammKontext::None, true, true},
                 {HouseSituation::Freistehend, ProgrammKontext::GebaeudeForm, false, false}};
    for (const auto& [situation, page, compass, shown] : CASES) {
        House().HausLage = situation;
        Check().Page = page;
        Check().CompassIsOpen = compass;
        m_app.Step(3);
        EXPECT_EQ(arrow->Active, shown) << ToName(page);
    }
    House().HausLage = HouseSituation::Eckhaus;
    OpenPage(SceneMode::Kamera, ProgrammKontext::None);
    for (const Extras view : {Extras::Summary, Extras::Presentation}) {
        Check().Extra = view;
        m_app.Step(3);
        EXPECT_EQ(arrow->Active, view == Extras::Presentation) << ToName(view);
    }
    object->Get<ActiveInAplicationState>()->ActiveExtra = Extras::None;
    Check().Extra = Extras::None;
    m_app.Step(3);
    EXPECT_FALSE(arrow->Active) << "it belongs to the page alone";
}

TEST_F(GeometryMode, ASliderMovesTheLandscape) {
    const Ref<Object> landscape = Scene::Find("Landscape");
    const auto slider = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/TerrainSlider"), Check().Find("Content"))
                            ->Get<TerrainSlider>();
    m_app.Step(2);
    EXPECT_EQ(landscape->Position().y, -20);
    m_app.Tap(slider->Find<Rect>("Track")->ScreenBox().High() - vec2(1));
    m_app.Step(2);
    EXPECT_NEAR(landscape->Position().y, -15, 0.1f);
    landscape->Active = false;
    m_app.Step(2);
    EXPECT_FALSE(slider->Find("Track")->Active);
}
