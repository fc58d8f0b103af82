#include "energy/Fensterflaeche.h"
#include "screens/check/CheckApp.h"
#include "screens/check/WindowDialog.h"
#include "ui/controls/CustomInput.h"

namespace {

// Fixture with the window page of side A, whose wall has 10 m x 2.5 m = 25 m².
class WindowPageTest : public CheckApp {
protected:
    void SetUp() override {
        CheckApp::SetUp();
        House().Form = HouseTypes::R_House;
        House().Wandlaenge['A'] = 10;
        OpenPage(SceneMode::Geometrie, ProgrammKontext::Fenster);
    }
    // The windows of side A, and their area as the page shows it.
    std::string Windows() {
        m_app.Step(2);
        std::string all;
        for (const Fensterflaeche* window : House().Wall('A').Windows(FensterTyp::Doppelt_Verglast))
            all += ToName(*window->Anzahl) + "x" + ToName(*window->Breite) + "x" + ToName(*window->Laenge) + " ";
        return all + Input("WindowArea")->Text();
    }
    Ref<CustomInput> Input(const char* name) const {
        return Check().Below<SidePanel>()->Current()->Find<CustomInput>(name);
    }
    void Type(const char* input, double value) {
        Input(input)->ChangeValue(value);
        m_app.Step(2);
    }
    void Answer(const char* button) {
        m_app.Tap(button);
        m_app.Step(15);  // longer than a double click
    }
};

}

TEST_F(WindowPageTest, TypedAreasAreLimitedByTheWall) {
    Answer("Doppelverglast");
    EXPECT_EQ(Windows(), "1x1x1 1,00 m²");
    const char* const area = "FensterPanelDoppel/Rows/Area";
    Type(area, 25);
    EXPECT_EQ(Windows(), "1x1x25 25,00 m²");
    Type(area, 26.5);
    EXPECT_TRUE(
        m_app.Shows("Die Fensterfläche ist um 1,5 m² größer als die maximal zur Verfügung stehende "
                    "Wandfläche!"));
    Answer("OK");
    EXPECT_EQ(Windows(), "1x1x25 25,00 m²");
    Answer("Einfachverglast");
    EXPECT_TRUE(m_app.Shows("Hinzufügen nicht möglich"));
    Answer("OK");
    Answer("Doppelverglast");
    EXPECT_EQ(Windows(), "0,00 m²");
}

TEST_F(WindowPageTest, SingleWindowsAreEnteredInLines) {
    House().SetWindows('A', FensterTyp::Doppelt_Verglast, {{2, 1.8, 1.5}, {1, 1, 1}, {3, 1, 2}});
    m_app.Step(2);
    Answer("Einzelne Fenster");
    EXPECT_TRUE(m_app.Shows("12,40 m²"));
    m_app.Tap(m_app.PointOf("Remove"));  // removes the second line
    m_app.Step(2);
    m_app.Tap("Add");
    m_app.Step(2);
    Answer("OK");
    EXPECT_EQ(Windows(), "2x1.8x1.5 3x1x2 1x1x1 12,40 m²");
    Answer("Einzelne Fenster");
    m_app.Tap("InputAnzahl");
    m_app.Step(15);
    m_app.Type("3");
    Answer("OK");
    EXPECT_TRUE(m_app.Shows("15,10 m²")) << "three windows of the first size";
    Answer("Abbrechen");

    Type("FensterPanelDoppel/Rows/Area", 5);
    Answer("Nein");
    EXPECT_EQ(Windows(), "2x1.8x1.5 3x1x2 1x1x1 12,40 m²");
    Type("FensterPanelDoppel/Rows/Area", 5);
    Answer("Ja");
    EXPECT_EQ(Windows(), "1x1x5 5,00 m²");

    House().SetWindows('A', FensterTyp::Doppelt_Verglast, {{1, 1, 1}, {1, 1, 2}});
    Type("FensterPanelDoppel/Rows/Area", 6);
    EXPECT_EQ(Windows(), "1x1x1 1x1x2 3,00 m²") << "several windows are replaced only after a question";
}

TEST_F(WindowPageTest, NoWindowIsLargerThanItsWall) {
    Answer("Doppelverglast");
    Answer("Einzelne Fenster");
    const auto type = [](const char* input, double value) {
        Scene::Get<WindowDialog>()->Find("Rows")->Child(0)->Find<CustomInput>(input)->ChangeValue(value);
    };
    type("InputBreite", 10.5);
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Die Fensterbreite ist um 0,5 m größer als die Wandbreite!"));
    Answer("OK");
    type("InputLaenge", 2.5);
    type("InputBreite", 10);
    Answer("OK");
    EXPECT_EQ(Windows(), "1x10x2.5 25,00 m²");

    Answer("Einzelne Fenster");
    m_app.Tap("Add");
    m_app.Step(2);
    Answer("OK");
    EXPECT_TRUE(m_app.Shows("Die Fensterfläche ist größer als die zur Verfügung stehende Wandfläche!"));
    Answer("OK");
    EXPECT_TRUE(m_app.Shows("26,00 m²")) << "what was entered stays to be corrected";
    Answer("Abbrechen");
    EXPECT_EQ(Windows(), "1x10x2.5 25,00 m²");

    House().KorpusLichteRaumHoehe = 2.3;
    House().Etagenzahl = 3;
    Answer("Einzelne Fenster");
    type("InputLaenge", 6.9);  // in floating-point arithmetic, 3 * 2.3 is a little less
    Answer("OK");
    EXPECT_EQ(Windows(), "1x10x6.9 69,00 m²");
}

TEST_F(WindowPageTest, ArrowsWalkRoundTheHouse) {
    Answer("ButtonPrevious");
    EXPECT_TRUE(m_app.Shows("Seite D"));
    for (int i = 0; i < 11; ++i) Answer("ButtonNext");
    EXPECT_TRUE(m_app.Shows("Seite C"));

    House().HausLage = HouseSituation::Reihenhaus;
    Answer("ButtonNext");
    EXPECT_TRUE(m_app.Shows("Nebengebäudesituation")) << "another house stands there";
    Answer("OK");
    EXPECT_EQ(Input("WallArea")->Text(), "0,00 m²");
    m_app.Resize(800, 1280);
    m_app.Step(2);
    EXPECT_FALSE(m_app.Shows("Nebengebäudesituation")) << "told once";

    House().Form = HouseTypes::L_House;
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Seite A")) << "this form may not have side C";
}
