#include "core/MainManager.h"
#include "core/SettingsManager.h"
#include "energy/Bauteil.h"
#include "energy/Dach.h"
#include "engine/device/PendingOperation.h"
#include "engine/world/Camera.h"
#include "house3d/DrawnHouse.h"
#include "house3d/HouseCamera.h"
#include "screens/check/CheckApp.h"
#include "support/FakeCamera.h"
#include "support/WriteProtected.h"
#include "ui/controls/CustomInput.h"
#include "ui/popups/PopUpManager.h"

namespace {

class EnergyCheckTest : public CheckApp {
protected:
    std::string Shown(const char* of) { return Row(of).Host().Active ? Row(of).Below<CustomInput>()->Text() : "-"; }
};

}

// Fails if a template names a value that does not exist.
TEST_F(EnergyCheckTest, AllPagesShowValuesOfTheHouse) {
    for (const Ref<PageGroup>& group : Check().AllBelow<PageGroup>())
        for (const Ref<Page>& page : group->Pages()) {
            OpenPage(group->Mode, page->Context);
            EXPECT_EQ(page->Host().ActiveInScene(), group->Mode != SceneMode::Kamera) << ToName(page->Context);
            EXPECT_TRUE(page->Done.empty() || Records::ValueOf(*page, page->Done)) << ToName(page->Context);
            for (const Ref<::Field>& field : page->AllBelow<::Field>()) EXPECT_TRUE(field->Value()) << field->ValueName;
        }
}

TEST_F(EnergyCheckTest, LookingAtAllPagesChangesNothingOfTheHouse) {
    const auto stored = [] {
        std::string rows;
        for (const char* table :
             {"Haus", "Geschoss", "Dach", "Wand", "Fenster", "Bauteil", "Anlagentechnik", "Verbrauch"})
            rows += table + std::string(": ") + Ask(std::string("SELECT * FROM ") + table) + "\n";
        return rows;
    };
    const std::string before = stored();
    for (const Ref<PageGroup>& group : Check().AllBelow<PageGroup>())
        for (const Ref<Page>& page : group->Pages()) OpenPage(group->Mode, page->Context);
    Check().Leave(true);
    m_app.Step(60);
    EXPECT_EQ(stored(), before);
}

TEST_F(EnergyCheckTest, FieldsShowAndStoreTheValuesOfTheHouse) {
    OpenPage(SceneMode::Geometrie, ProgrammKontext::Dach);
    EXPECT_EQ(Shown("Haus.Dachneigung"), "45,00 °");
    EXPECT_EQ(Shown("Haus.DachGiebel"), "-");
    m_app.Tap("ButtonWalmdach");
    EXPECT_EQ(*House().DachForm, Dachtypen::Walmdach);
    EXPECT_TRUE(m_app.Shows("Walmdach ausgewählt"));
    EXPECT_EQ(Shown("Haus.DachGiebel"), "60,00 m");
    m_app.Strike(Key::Tab);  // from the roof forms to the next row
    for (const bool heated : {false, true}) {
        m_app.Strike(Key::Enter);
        m_app.Step(2);
        EXPECT_EQ(House().Dach().Beheizt, heated);
    }
    for (const Key key : {Key::Tab, Key::Tab, Key::Enter}) m_app.Strike(key);
    m_app.Step(2);
    EXPECT_TRUE(House().Dach().Teilbeheizt) << "each radio button is one stop for the Tab key";
    House().Dachneigung = 30;
    EXPECT_EQ(Shown("Haus.Dachneigung"), "30,00 °");

    m_app.Tap("Nur Dachgeschoss");
    m_app.Tap("Nur Dachgeschoss");
    EXPECT_TRUE(House().Dach().Teilbeheizt) << "a second tap takes nothing back";
    m_app.Tap("Komplett");
    EXPECT_FALSE(House().Dach().Teilbeheizt);
}

TEST_F(EnergyCheckTest, ImpossibleNumbersAreReportedAndReplaced) {
    using enum SceneMode;
    const struct {
        SceneMode mode;
        ProgrammKontext page;
        const char* of;
        double possible, impossible, stored;
        const char* told;
    } CASES[] = {{Geometrie, ProgrammKontext::GebaeudeForm, "Haus.Wandlaenge_C", 12, 0, 12,
                  "Die Wand muss länger als 0 cm sein!"},
                 {Geometrie, ProgrammKontext::GebaeudeForm, "Haus.Beruehrungsflaeche_B", 30.3, 31, 30.3,
                  "Werte größer als die Wandlänge sind nicht erlaubt!"},
                 {Geometrie, ProgrammKontext::Dach, "Haus.Dachneigung", 60, 400, 360,
                  "Die Gradzahl muss zwischen 0 und 360 liegen!"},
                 {Geometrie, ProgrammKontext::KorpusKeller, "Haus.KellerImErdreich", 40, 150, 100,
                  "Der Prozentwert muss zwischen 0 und 100 liegen!"},
                 {Bauteile, ProgrammKontext::Bauteile, "Bauteil.UWert_Dach", 0.2, -1, 0,
                  "Werte kleiner als 0 sind nicht erlaubt!"}};
    House().Wandlaenge['D'] = 20.2;  // makes side B a little shorter than 30.3, by floating-point arithmetic
    House().Wandlaenge['J'] = 10.1;
    House().Beruehrt['B'] = true;
    for (const auto& [mode, page, of, possible, impossible, stored, told] : CASES) {
        OpenPage(mode, page);
        const Ref<CustomInput> input = Row(of).Below<CustomInput>();
        input->ChangeValue(possible);
        m_app.Step();
        EXPECT_FALSE(m_app.Shows(told)) << of;
        input->ChangeValue(impossible);
        m_app.Step(2);
        EXPECT_TRUE(m_app.Shows(told)) << of;
        EXPECT_FALSE(PopUpManager::ActivePopUp()) << of;
        EXPECT_EQ(input->Value(), stored) << of;
    }
}

TEST_F(EnergyCheckTest, RemovingAStoreyWarnsAboutTooLargeWindows) {
    House().Etagenzahl = 2;
    EXPECT_TRUE(House().SetWindows('C', FensterTyp::Doppelt_Verglast, {{1, 10, 4}}));
    Tap("PanelEtage/Counter/ButtonRemove");
    EXPECT_EQ(House().Etagenzahl, 1);
    EXPECT_TRUE(m_app.Shows("Mehr Fensterfläche auf der C-Seite eingetragen als vorhanden!"));
}

TEST_F(EnergyCheckTest, AValueThatCannotBeStoredIsReportedAndReverted) {
    const struct {
        const char* table;
        SceneMode mode;
        ProgrammKontext page;
        const char *button, *change;
    } CASES[] = {
        {"Wand", SceneMode::Geometrie, ProgrammKontext::GebaeudeForm, "ButtonL_House", "L-Form"},
        {"Fenster", SceneMode::Geometrie, ProgrammKontext::Fenster, "Doppelverglast", "Einzelne Fenster"},
        {"Verbrauch", SceneMode::Anlagen, ProgrammKontext::Verbauchswerte, "ButtonAdd", "Verbrauchsperiode 1"}};
    for (const auto& [table, mode, page, button, change] : CASES) {
        OpenPage(mode, page);
        DbManager::Connection().Execute(std::string("CREATE TRIGGER full BEFORE INSERT ON ") + table +
                                        " BEGIN SELECT RAISE(ABORT, 'database or disk is full'); END");
        m_app.Tap(button);
        m_app.Step(2);
        EXPECT_TRUE(m_app.Shows("Nicht gespeichert")) << table;
        m_app.Tap("OK");
        m_app.Step(2);
        EXPECT_FALSE(m_app.Shows(change));
        EXPECT_FALSE(m_app.Shows("L-förmiges Gebäude ausgewählt"));
        DbManager::Connection().Execute("DROP TRIGGER full");
        m_app.Tap(button);
        m_app.Step(2);
        EXPECT_TRUE(m_app.Shows(change));
    }
}

TEST_F(EnergyCheckTest, AValueThatCouldNotBeStoredIsThereWhenItIsOpenedAgain) {
    DbManager::Connection().Execute(
        "CREATE TRIGGER full BEFORE UPDATE ON Haus BEGIN SELECT RAISE(ABORT, 'database or disk is full'); END");
    House().HausNutzung = HouseUse::Mehrfamilien;
    m_app.Step(2);
    Tap("OK");
    Check().Leave(true);
    ASSERT_TRUE(m_app.StepUntil([] { return !EnergyCheck::Existing(); }, 5));
    DbManager::Connection().Execute("DROP TRIGGER full");
    OpenCheck();
    EXPECT_EQ(*House().HausNutzung, HouseUse::Mehrfamilien);
}

TEST_F(EnergyCheckTest, ThePagesOfAWriteProtectedFileCanBeRead) {
    {
        const WriteProtected file;
        ASSERT_TRUE(DbManager::InitDBConnection());
    }
    OpenPage(SceneMode::Geometrie, ProgrammKontext::Dach);
    OpenPage(SceneMode::Bauteile, ProgrammKontext::Bauteile);
    OpenPage(SceneMode::Bauteile, ProgrammKontext::None);
    EXPECT_FALSE(PopUpManager::ActivePopUp());
}

TEST_F(EnergyCheckTest, NextAndBackLeadThroughAllPagesButThePump) {
    std::string pages;
    Check().Page = ProgrammKontext::GebaeudeArt;
    for (std::string here; here != ToName(*Check().Page); Check().Next()) {
        here = ToName(*Check().Page);
        pages += here + " ";
        m_app.Step();
    }
    EXPECT_EQ(pages,
              "GebaeudeArt GebaeudeForm Dach KorpusKeller Fenster Bauteile Heizung Warmwasser Verbauchswerte None ");
    OpenPage(SceneMode::Anlagen, ProgrammKontext::Pumpe_Brimova);
    Check().Back();
    Check().Next();
    EXPECT_EQ(*Check().Page, ProgrammKontext::Pumpe_Brimova);
    EXPECT_EQ(*Check().Find<Image>("Pumpe_Brimova/Strip")->Color, Palette<"partly">)
        << "the page of the pump is never done";
}

TEST_F(EnergyCheckTest, APageCountsAsDoneWhenItIsClosed) {
    const auto states = [] {
        return Ask("SELECT Gebaeudeart_Bearbeitet, Dach_Bearbeitet, Bauteile_Bearbeitet FROM ProjektState");
    };
    OpenPage(SceneMode::Geometrie, ProgrammKontext::Dach);
    m_app.Tap("ButtonBauteile/Button Layer");
    Slide();
    EXPECT_EQ(states(), "none none 1") << "a page that goes with its mode is not done";
    OpenPage(SceneMode::Geometrie, ProgrammKontext::GebaeudeArt);
    m_app.Tap("ButtonClose");
    Slide();
    EXPECT_EQ(states(), "1 none 1");
    OpenPage(SceneMode::Geometrie, ProgrammKontext::Dach);
    Tap("CloudButton");
    m_app.Step(20);
    EXPECT_EQ(states(), "1 none 1") << "a page from which the user leaves the house is not done";
}

TEST_F(EnergyCheckTest, WithoutAModeOnlyTheWholeHouseIsShown) {
    for (const auto& [mode, page] : {std::pair(SceneMode::Geometrie, ProgrammKontext::Dach),
                                     {SceneMode::Bauteile, ProgrammKontext::Bauteile},
                                     {SceneMode::Anlagen, ProgrammKontext::Heizung}}) {
        SCOPED_TRACE(ToName(mode));
        OpenPage(mode, page);
        Check().DeactivateAllModes();
        Slide();
        for (const char* control : {"PanelEtage", "PanelCompass", "PanelJahr", "SidePanel"})
            EXPECT_FALSE(m_app.Shows(control)) << control;
        EXPECT_EQ(Scene::Get<DrawnHouse>()->Look().DrawnAs, PictureMode::Whole);
        EXPECT_EQ(Camera::Main()->View->Size, vec2(1));
        Tap("ButtonGeometrie/Button Layer");
        for (const char* control : {"PanelEtage", "PanelCompass", "SidePanel", "In den Geometrie-Modus gewechselt"})
            EXPECT_TRUE(m_app.Shows(control)) << control;
    }
    Check().DeactivateAllModes();
    Check().Page = ProgrammKontext::Dach;  // as after a tap on the roof
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("SidePanel")) << "a page is open and cannot be seen";
}

TEST_F(EnergyCheckTest, APageClosesAtOnceWhenTheModeChanges) {
    OpenPage(SceneMode::Geometrie, ProgrammKontext::Dach);
    m_app.Tap("ButtonAnlagen/Button Layer");
    m_app.Step(2);
    EXPECT_FALSE(m_app.Shows("Dachneigung"));
}

TEST_F(EnergyCheckTest, TheHouseIsCutOpenForThePageOfItsComponentsOnly) {
    const auto& look = Scene::Get<DrawnHouse>()->Look();
    Tap("ButtonBauteile/Button Layer");
    EXPECT_EQ(look.DrawnAs, PictureMode::CutOpen);
    Tap("ButtonClose");
    EXPECT_EQ(look.DrawnAs, PictureMode::Whole);
    House().Bauteil().Typologie = HausTypologie::b1900;
    m_app.Step(2);
    EXPECT_EQ(look.AgeClass, HausTypologie::b1900);
}

TEST_F(EnergyCheckTest, TheTourShowsTheComponentsBeforeItOpensTheirPage) {
    MainManager::TutorialActive = true;
    Tap("ButtonBauteile/Button Layer");
    EXPECT_EQ(*Check().Page, ProgrammKontext::None);
    EXPECT_EQ(Scene::Get<DrawnHouse>()->Look().DrawnAs, PictureMode::CutOpen);
    EXPECT_EQ(Ask("SELECT Bauteile_Bearbeitet FROM ProjektState"), "1");
    MainManager::TutorialActive = false;
}

TEST_F(EnergyCheckTest, TheCameraFollowsThePageUntilTheUserTurnsIt) {
    const auto from = [this] {
        m_app.Step(60);
        return Camera::Main()->Host().Position().x;
    };
    House().Etagenzahl = 3;
    EXPECT_FLOAT_EQ(from(), -66);
    Check().Page = ProgrammKontext::KorpusKeller;
    EXPECT_FLOAT_EQ(from(), -52.4f);
    Scene::Get<HouseCamera>()->Turn(90);
    const float turned = from();
    Check().Page = ProgrammKontext::None;
    EXPECT_EQ(from(), turned) << "closing a page does not move the camera";
    for (const char* mode : {"ButtonAnlagen/Button Layer", "ButtonGeometrie/Button Layer"}) Tap(mode);
    EXPECT_FLOAT_EQ(from(), -52.4f);
}

TEST_F(EnergyCheckTest, TheHouseLeavesPartOfTheWindowToAnOpenPage) {
    OpenPage(SceneMode::Geometrie, ProgrammKontext::Dach);
    EXPECT_LT(Camera::Main()->View->Size.x, 0.8f);
    OpenPage(SceneMode::Geometrie, ProgrammKontext::None);
    EXPECT_EQ(Camera::Main()->View->Size, vec2(1));
}

TEST_F(EnergyCheckTest, TheFrontFitsIntoThePictureOfItsComponents) {
    House().Form = HouseTypes::R_House;
    for (const glm::ivec2 screen : {glm::ivec2(1280, 800), glm::ivec2(800, 1280)})
        for (const int storeys : {1, 3, 11}) {
            House().Etagenzahl = storeys;
            m_app.Resize(screen.x, screen.y);
            Check().Mode = SceneMode::Bauteile;
            Check().Page = ProgrammKontext::None;
            m_app.Step(60);
            for (const float side : {-20, 20}) {
                const float eaves = Scene::Get<DrawnHouse>()->Look().EavesHeight();
                const vec2 high = Camera::Main()->ToScreen({-11.5f, eaves, side});
                const vec2 low = Camera::Main()->ToScreen({-11.5f, 3.5f, side});
                EXPECT_TRUE(0 < high.x && high.x < float(screen.x)) << screen.x << ' ' << storeys;
                EXPECT_LT(high.y, screen.y - 40) << storeys;
                EXPECT_GT(low.y, 30) << storeys;
            }
        }
}

TEST_F(EnergyCheckTest, SpeaksEnglishToo) {
    SettingsManager::Language = 1;
    House().HausAusrichtung = Ausrichtung::Nordost;
    OpenPage(SceneMode::Geometrie, ProgrammKontext::Fenster);
    EXPECT_TRUE(m_app.Shows("Side A"));
    OpenPage(SceneMode::Anlagen, ProgrammKontext::Verbauchswerte);
    m_app.Tap("ButtonAdd");
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Consumption period 1"));
    OpenPage(SceneMode::Kamera, ProgrammKontext::None);
    EXPECT_TRUE(m_app.Shows("Northeast"));
}

TEST_F(EnergyCheckTest, NotesAndPhotosOfAPageOpenOverTheHouse) {
    DeviceCamera::Answers camera;
    DeviceCamera::Device = std::make_unique<FakeCamera>(camera);
    OpenPage(SceneMode::Geometrie, ProgrammKontext::Dach);
    Tap("ButtonNotiz");
    EXPECT_TRUE(m_app.Shows("InputBody"));
    EXPECT_TRUE(m_app.Shows("Zurück"));
    Tap("InputBody");
    m_app.Type("Ziegel lose");
    Tap("btnBack");
    EXPECT_FALSE(m_app.Shows("InputBody"));
    EXPECT_EQ(Ask("SELECT Header, Body, OwnerType FROM Notiz"), "Dach Ziegel lose 3");
    Tap("ButtonNotiz");
    EXPECT_TRUE(m_app.Shows("Ziegel lose")) << "the button opens the existing note";
    Back();
    EXPECT_FALSE(m_app.Shows("InputBody"));
    EXPECT_EQ(*Check().Page, ProgrammKontext::Dach) << "the back key closes only what lies on top";
    Tap("ButtonNotiz");
    Tap("btnRight");
    Tap("Ja");
    EXPECT_FALSE(m_app.Shows("InputBody"));
    EXPECT_EQ(Ask("SELECT count(*) FROM Notiz"), "0");

    Tap("ButtonFoto");
    camera.Taken({{Picture(40, 30, Colour()).EncodeJpeg(90)}});
    EXPECT_TRUE(m_app.StepUntil([] { return !PendingOperation::Any(); }, 20));
    Slide();
    EXPECT_TRUE(m_app.Shows("FotoSceneView"));
    Back();
    EXPECT_FALSE(m_app.Shows("FotoSceneView"));
    EXPECT_EQ(*Check().Page, ProgrammKontext::Dach);
    Check().Page = ProgrammKontext::Fenster;
    Slide();
    Tap("ButtonFoto");
    Check().Page = ProgrammKontext::Dach;
    Slide();
    camera.Taken({{Picture(40, 30, Colour()).EncodeJpeg(90)}});
    EXPECT_TRUE(m_app.StepUntil([] { return !PendingOperation::Any(); }, 20));
    Slide();
    EXPECT_EQ(Ask("SELECT OwnerType FROM Media"), "3\n5");
    EXPECT_FALSE(m_app.Shows("FotoSceneView")) << "the photo belongs to another page";

    Tap("ButtonFoto");
    m_app.Tap("btnRight");
    m_app.Tap("Ja");
    Slide();
    EXPECT_FALSE(m_app.Shows("FotoSceneView"));
    EXPECT_EQ(Ask("SELECT OwnerType FROM Media"), "5");
    DeviceCamera::Device = std::make_unique<DeviceCamera>();
}

// Without the 3D view, the pages fill the screen.
TEST_F(EnergyCheckTest, WithoutThe3DViewEachModeKeepsItsPage) {
    m_app.Back();
    Slide();
    SettingsManager::Erfassung3D = false;
    GUIController::Instance()->ShowHouse(DataManager::Current_Projekt);
    Slide();
    m_app.Step(10);
    EXPECT_TRUE(m_app.Shows("Fachwerk"));
    m_app.Tap("Dach");
    m_app.Tap("TabButtonAnlagen");
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Wärmeübergabe"));
    m_app.Tap("TabButtonGeometrie");
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Dachneigung"));
    EXPECT_FALSE(m_app.Shows("ButtonGeometrie"));
    EXPECT_TRUE(m_app.Shows("ButtonNotiz"));
    m_app.Tap("TabButtonZusammenfassung");
    m_app.Step(2);
    EXPECT_FALSE(m_app.Shows("ButtonNotiz")) << "the summary has no notes";
    SettingsManager::Erfassung3D = true;
}

TEST_F(EnergyCheckTest, AnExplodedHouseIsWholeAgainAfterAChangeOfMode) {
    const auto heights = [] {
        const auto of = [](const char* part) { return Scene::Get<DrawnHouse>()->Find(part)->Position().y; };
        return vec4(of("Cellar"), of("Walls"), of("Roof"), of("RoofWindowsA"));
    };
    Check().Exploded = true;
    m_app.Step();
    EXPECT_EQ(heights(), vec4(0, 5, 15, 15));
    Check().Mode = SceneMode::Anlagen;
    m_app.Step();
    Check().Mode = SceneMode::Geometrie;
    m_app.Step();
    EXPECT_EQ(heights(), vec4(0));
}

TEST_F(EnergyCheckTest, LookingAtAHouseChangesNothing) {
    const auto lookAround = [this] {
        for (const Ref<PageGroup>& group : Check().AllBelow<PageGroup>())
            for (const Ref<Page>& page : group->Pages()) OpenPage(group->Mode, page->Context);
        Check().Leave(false);
        m_app.Step(60);
    };
    // The content of all tables, except time stamps and preview pictures.
    const auto rows = [] {
        std::string all;
        for (const DataRow& table :
             DbManager::Connection().Execute("SELECT name FROM sqlite_master WHERE type = 'table'"))
            for (const DataRow& row : DbManager::Connection().Execute("SELECT * FROM " + TextOf(table.front().second)))
                for (const auto& [column, value] : row)
                    if (!column.starts_with("Stamp") && column != "ProjektBild")
                        all += column + " " + TextOf(value) + "\n";
        return all;
    };
    lookAround();  // marks all pages as done
    const std::string before = rows();
    GUIController::Instance()->ShowHouse(DataManager::Current_Projekt);
    m_app.Step(60);
    lookAround();
    EXPECT_EQ(rows(), before);
}

TEST_F(EnergyCheckTest, AllPagesAreThereWhenTheHouseIsOpenedAgain) {
    Tap("ButtonKamera/Button Layer");
    Tap("CloudButton");
    m_app.Step(20);
    GUIController::Instance()->ShowHouse(DataManager::Current_Projekt);
    Slide();
    m_app.Step(10);
    Tap("ButtonBauteile/Button Layer");
    EXPECT_TRUE(m_app.Shows("U-Wert"));
}
