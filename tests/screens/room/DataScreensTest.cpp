#include "core/SettingsManager.h"
#include "editor/KameraMovement.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Waermeerzeuger.h"
#include "reference/Typologie.h"
#include "screens/room/PropertyScreenApp.h"
#include "screens/room/ToolboxViewController.h"
#include "screens/room/data/TypologieFilter.h"
#include "ui/controls/MultiPicker.h"

namespace {

using RoomScreen = PropertyScreenApp;

TEST_F(RoomScreen, AsksBeforeARoomLosesItsHeaters) {
    Show(*Room);
    Choose("Nutzungsart", "Vorratsraum (unbeheizt)");
    EXPECT_EQ(Answer(false), "In diesem Raum befinden sich Heizflächen. Diese werden gelöscht! Fortsetzen?");
    EXPECT_EQ(Shown("Nutzungsart"), "Wohnraum (beheizt)");
    EXPECT_EQ(Room->Heizkoerper().size(), 1);

    Choose("Nutzungsart", "Benutzerdefiniert");
    m_app.Tap("Beheizt");
    EXPECT_NE(Answer(false), "");
    EXPECT_TRUE(Room->Beheizt);
    EXPECT_TRUE(Field<Toggle>("Beheizt")->On);

    Choose("Nutzungsart", "Vorratsraum (unbeheizt)");
    Answer(true);
    EXPECT_TRUE(Room->Heizkoerper().empty());
    EXPECT_EQ(Ask("SELECT Nutzungsart, Temperatur, Luftwechselrate, Beheizt FROM Raum"), "7 10 0 0");
    EXPECT_TRUE(m_app.Shows("Vorratsraum (unbeheizt)"));
    Choose("Nutzungsart", "Benutzerdefiniert");
    m_app.Step(15);  // longer than a double click
    m_app.Tap("Beheizt");
    EXPECT_TRUE(Room->Beheizt);
    Choose("Nutzungsart", "WC-Raum (beheizt)");
    EXPECT_EQ(Answer(true), "");
    m_app.Step(15);
    m_app.Tap("Beheizt");  // ignored, as it follows from the usage
    EXPECT_TRUE(Room->Beheizt);
}

TEST_F(RoomScreen, ShowsValuesThatFollowFromOthers) {
    Show(*Room);
    EXPECT_TRUE(m_app.Shows("R1"));
    Room->Name = "Bad";  // as if changed on the plan, in the tree or in the table
    Type("Raumhoehe", 3);
    m_app.Step();
    EXPECT_EQ(Field<CustomInput>("Volumen")->Value(), double(*Room->Raumflaeche) * 3);
    EXPECT_EQ(Capture().Properties->Screens->CurrentViewController()->Title.de, "Bad");

    Raum& cellar = Draw(0, {0, 4, 0, 3});
    Show(cellar);
    m_app.Tap("Aufstellraum");
    EXPECT_EQ(House().Aufstellraum(), &cellar);
    m_app.Step(20);
    m_app.Tap("Aufstellraum");  // ignored, as a boiler room can only be replaced by another room
    EXPECT_EQ(House().Aufstellraum(), &cellar);

    cellar.Aufstellraum = false;  // as after the deletion of the storey with the boiler
    House().Waermeerzeuger().Aufstellraum = nullptr;
    Editor()->Steps.ClearStack();
    m_app.Step(20);
    m_app.Tap("Aufstellraum");
    EXPECT_EQ(House().Aufstellraum(), &cellar);
    Editor()->Undo();  // undoes this tap, and no older step
    EXPECT_FALSE(House().Aufstellraum());
}

TEST_F(RoomScreen, AsksBeforeARoomLeavesACircuitWithHeaters) {
    Heizkreis& second = *Heizkreis::Create(House());
    Show(*Room);
    const auto turnSecond = [&] {
        m_app.Tap("TitleButton");
        Scene::Get<MultiPicker>()->AllBelow<MultiPickerButton>()[1]->Get<Button>()->OnClick.Raise();
        m_app.Tap("OK");
        m_app.Step();
    };
    turnSecond();
    EXPECT_TRUE(second.HasRaum(*Room));
    EXPECT_TRUE(m_app.Shows(*second.Bezeichnung));
    turnSecond();
    EXPECT_EQ(Answer(true), "");
    EXPECT_FALSE(second.HasRaum(*Room));

    turnSecond();
    Heater->Heizkreis = second;
    Heizung::Create(WallOf(WandAusrichtung::unten), 2);  // on the first circuit
    for (const bool yes : {false, true}) {
        turnSecond();
        EXPECT_NE(Answer(yes), "");
        EXPECT_EQ(second.HasRaum(*Room), !yes);
        EXPECT_EQ(Room->Heizkoerper().size(), yes ? 1 : 2);
    }
}

TEST_F(RoomScreen, KeepsTheLastCircuitOfTheRoom) {
    Show(*Room);
    m_app.Tap("TitleButton");
    m_app.Step(12);
    m_app.Tap("MultiPickerButton");
    m_app.Tap("OK");
    m_app.Step();
    EXPECT_EQ(Answer(true), "");
    EXPECT_TRUE(House().Heizkreise.front().HasRaum(*Room));
    m_app.Tap("Heizkreis 1");
    m_app.Step(12);
    EXPECT_TRUE(m_app.Shows("Längster Strang")) << "the name of a circuit leads to it";
}

TEST_F(RoomScreen, ClosesWithItsRecord) {
    Show(*Heater);
    EXPECT_FALSE(Capture().Properties->IsClosed());
    Heater->Delete();
    m_app.Step(2);
    EXPECT_TRUE(Capture().Properties->IsClosed());
}

TEST_F(RoomScreen, LeadsThroughThePartsOfItsRoom) {
    RaumFenster::Create(WallOf(WandAusrichtung::unten), 1);
    RaumFenster::Create(WallOf(WandAusrichtung::unten), 3);
    Tuer::Create(WallOf(WandAusrichtung::links), -1.5_d);
    Show(*Room);
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    cameras->Drag(vec2(0), {550, 0});  // moves the plan below the drawer
    for (const char* title : {"Fenster", "Fenster", "Heizkörper 1", "Tür"}) {
        m_app.Tap("NextButton/Button Layer");
        m_app.Step(12);
        EXPECT_EQ(Capture().Properties->Screens->CurrentViewController()->Title.de, title);
        const Vector3d at = dynamic_cast<Element&>(**Editor()->Element).Position();
        EXPECT_TRUE(Capture().FreePart().Contains(cameras->Cam2D->ToScreen({float(at.x), 0, float(at.z)}))) << title;
    }
    m_app.Tap("NextButton/Button Layer");
    m_app.Step(20);
    EXPECT_TRUE(Capture().Properties->IsClosed());
    EXPECT_FALSE(*Editor()->Element);
}

TEST_F(RoomScreen, LimitsOpeningsToTheFreeSpace) {
    const auto window = RaumFenster::Create(WallOf(WandAusrichtung::unten), 1);  // the wall is 3.9 m long
    const auto door = Tuer::Create(WallOf(WandAusrichtung::unten), 2.5_d);
    window->Breite = 5;  // an old file may have any width
    window->Hoehe = door->Breite = door->Hoehe = 1;
    RaumFenster& vorlage = House().FensterVorlage();
    const std::string width = " und wurde daher auf den alten Wert zurückgesetzt!";
    const std::string conflict = "Die Tür steht in Konflikt mit einer anderen Tür, einem Heizkörper oder einem Fenster";
    const struct {
        Oeffnung& opening;
        const char* field;
        double typed, stored;
        std::string told;
    } CASES[] = {
        {*window, "Breite", 4, 4, ""},
        {*window, "Breite", 1.9, 1.9, ""},
        {*window, "Breite", 1.95, 1.9, "Die Fensterbreite ist größer als die hier möglichen 1,90 m" + width},
        {*window, "Breite", 0.001, 1.9, "Die Fensterbreite unterschreitet die Mindestbreite von 0,01 m" + width},
        {*door, "Breite", 3, 1, conflict},
        {*door, "Breite", 1.2, 1, conflict},
        {*window, "Breite", 0.05, 0.05, ""},
        {*door, "Breite", 3, 1, "Die Türbreite ist größer als die hier möglichen 2,90 m" + width},
        {*door, "Breite", 1.05, 1.05, ""},
        {*door, "Hoehe", 2.6, 2.6, ""},
        {*door, "Hoehe", 2.61, 2.6,
         "Die Türhöhe ist größer als die dargestellte Wandhöhe (2,6 m) und wurde daher auf den Maximalwert gesetzt!"},
        {*window, "Hoehe", 0.005, 0.01,
         "Die Fensterhöhe ist kleiner als die Minimalhöhe (0,01 m) und wurde daher auf den Minimalwert gesetzt!"},
        {vorlage, "Breite", 0, 0, ""},
        {vorlage, "Hoehe", 2.8, 2.8, ""},
    };
    for (const auto& [opening, field, typed, stored, told] : CASES) {
        Show(opening);
        Type(field, typed);
        EXPECT_EQ(Answer(true), told);
        EXPECT_EQ(Field<CustomInput>(field)->Value(), stored);
        EXPECT_EQ(field == std::string("Breite") ? opening.Breite : opening.Hoehe, stored);
        EXPECT_EQ(Field<CustomInput>("Flaeche")->Value(), *opening.Flaeche);
    }
    for (int sizes = 0; sizes < 4; ++sizes) Editor()->Undo();  // undoes the last four sizes
    EXPECT_EQ(door->Breite, 1.05);
    Editor()->Undo();
    EXPECT_EQ(door->Breite, 1);
}

TEST_F(RoomScreen, ReportsRefusedNumbersInTheInfoBar) {
    Show(*Room);
    for (const auto& [typed, stored, why] : {std::tuple(2600, 2.6, "Maximale Anzahl an Ziffern (3) erreicht!"),
                                             {-3, 0, "Werte kleiner als 0 sind nicht erlaubt!"}}) {
        Type("Raumhoehe", typed);
        m_app.Step(5);
        EXPECT_TRUE(m_app.Shows(why));
        EXPECT_FALSE(PopUpManager::ActivePopUp());
        EXPECT_EQ(Field<CustomInput>("Raumhoehe")->Value(), stored);
        EXPECT_EQ(Room->Raumhoehe, stored);
    }
}

TEST_F(RoomScreen, AClickOnTheNameStoresTheOpenNumber) {
    Show(*Room);
    Field<CustomInput>("Raumhoehe")->OpenInput();
    m_app.Type("2,9");
    m_app.Step();
    m_app.Tap(Field<InputField>("Name")->Get<Rect>()->ScreenBox().Centre(), -1);
    m_app.Type("Bad");
    m_app.Strike(Key::Enter);
    m_app.Step();
    EXPECT_EQ(Room->Raumhoehe, 2.9);
    EXPECT_EQ(Room->Name, "Bad");
}

TEST_F(RoomScreen, OffersOnlyPossibleAdjacenciesOfAWall) {
    Wand& wall = WallOf(WandAusrichtung::unten);
    const auto window = RaumFenster::Create(wall, 1.5_d);
    const struct {
        Record& record;
        const char *outer, *inner, *behindOuter;
    } CASES[] = {{*window, "Außenfenster", "Innenfenster", "Außenluft|"},
                 {wall, "Außenwand", "Innenwand", "Außenluft|Erdreich|"}};
    for (const auto& [record, outer, inner, behindOuter] : CASES) {
        Show(record);
        EXPECT_EQ(Shown("Angrenztyp"), outer);
        EXPECT_EQ(Offered("Angrenzart"), behindOuter);
        Choose("Angrenztyp", inner);
        EXPECT_EQ(Shown("Angrenzart"), "beheizt");
        EXPECT_EQ(Offered("Angrenzart"), "beheizt|unbeheizt|");
    }
    EXPECT_EQ(wall.UWert, 2);
}

TEST_F(RoomScreen, ChangingAWallDoesNotChangeItsDoor) {
    Wand& wall = WallOf(WandAusrichtung::unten);
    const auto door = Tuer::Create(wall, 1);
    Show(wall);
    Choose("Angrenztyp", "Innenwand");
    Choose("Angrenzart", "unbeheizt");
    EXPECT_EQ(wall.Angrenzart, Bauteil_Angrenzart::unbeheizt);
    EXPECT_EQ(door->Angrenztyp, Bauteil_Angrenztyp::Aussen);
    EXPECT_EQ(door->Angrenzart, Bauteil_Angrenzart::Aussenluft);
}

TEST_F(RoomScreen, AWallBetweenRoomsStaysAnInnerOne) {
    Draw(1, {4, 8, 0, 3});
    const Wand& wall = WallOf(WandAusrichtung::rechts);
    Show(WallOf(WandAusrichtung::rechts));
    Choose("Angrenztyp", "Außenwand");
    EXPECT_EQ(wall.Angrenztyp, Bauteil_Angrenztyp::Innen);
    EXPECT_EQ(Shown("Angrenztyp"), "Innenwand");
    EXPECT_TRUE(m_app.Shows("Hinter dieser Wand liegen nur Räume: Sie bleibt eine Innenwand"));
}

TEST_F(RoomScreen, ValuesFollowTheLanguage) {
    Show(WallOf(WandAusrichtung::unten));
    EXPECT_TRUE(m_app.Shows("Außenluft"));
    SettingsManager::Language = 1;
    EXPECT_TRUE(m_app.Shows("outside air"));
    Show(House());
    m_app.Tap("ButtonTypologie");
    EXPECT_TRUE(m_app.Shows("detached house for one or two families"));
    SettingsManager::Language = 0;
}

TEST_F(RoomScreen, TheTypologyLimitsTheYearOfConstruction) {
    Show(House());
    EXPECT_EQ(Shown("Baujahr"), "2016");
    m_app.Tap("ButtonTypologie");
    const auto filter = Scene::Get<TypologieFilter>();
    EXPECT_EQ(filter->SelectedTypologie().Kategorie, "EFH_I");
    const auto& hesse =
        BrimovaDaten::GetTypologieArray(Brimova_Typologie::Hessen, Typologie_GebaeudeTyp::grosses_Mehrfamilienhaus);
    filter->Initialize(hesse[1]);
    m_app.Tap("OK");
    m_app.Step();
    EXPECT_EQ(Shown("Baujahr"), std::to_string(hesse[1].BaujahrVon));
    EXPECT_EQ(std::ranges::count(Offered("Baujahr"), '|'), hesse[1].BaujahrBis - hesse[1].BaujahrVon + 1);
    EXPECT_TRUE(m_app.Shows("Hessen"));
    m_app.Tap("ButtonTypologie");
    Scene::Get<TypologieFilter>()->Find<SelectionField>("Baualter")->SetIndex(0);  // the newest
    m_app.Tap("OK");
    m_app.Step();
    EXPECT_EQ(Shown("Baujahr"), std::to_string(hesse.back().BaujahrVon));

    House().Baujahr = 1500;  // not on offer, but shown until the user chooses another year
    m_app.Step();
    EXPECT_EQ(Shown("Baujahr"), "1500");
}

TEST_F(RoomScreen, OneToolOfTheToolboxIsChosenAtATime) {
    Show(*Room);
    const auto toolbox = Capture().Properties->Screens->PushViewController<ToolboxViewController>(false);
    std::string chosen;
    toolbox->OnNutzungsartChanged.Add(toolbox.Raw(), [&](RaumNutzungsArt use) { chosen += ToName(use) + " "; });
    toolbox->OnBauteilChanged.Add(toolbox.Raw(), [&](Brimova_Bauteil part) { chosen += ToName(part) + " "; });
    m_app.Step(2);
    for (const char* tool : {"WC", "BeheizterVR", "Heizung"}) m_app.Tap(tool);
    EXPECT_EQ(chosen, "WC unbeheizter_Vorratsraum Heizung ");
    EXPECT_TRUE(m_app.Shows("Raumtyp: -"));
    EXPECT_TRUE(m_app.Shows("Bauteil: Heizfläche"));
    toolbox->ResetView();
    EXPECT_TRUE(m_app.Shows("Bauteil: -"));
}

}
