#include "core/GameLoop.h"
#include "core/Logger.h"
#include "core/MainManager.h"
#include "data/DeleteProjekt.h"
#include "data/Media.h"
#include "editor/KameraMovement.h"
#include "engine/draw/Draw.h"
#include "screens/room/RoomCaptureApp.h"
#include "support/HandheldGuard.h"
#include "ui/popups/PopUpManager.h"

namespace {

using Opening = RoomCaptureApp;

TEST_F(Opening, AHouseKeepsItsModeToolAndUndoSteps) {
    OpenRooms();
    EXPECT_TRUE(m_app.Shows("Altbau"));
    EXPECT_TRUE(m_app.Shows("Räume zeichnen"));  // the help, as there are no rooms yet
    m_app.Tap(Middle);
    m_app.Step(20);
    EXPECT_FALSE(m_app.Shows("Räume zeichnen"));
    const Haus* house = &House();
    Editor()->Mode = SceneMode::Raum2D;
    Editor()->Tool = KonstruktionsModi::Loeschen;
    Leave("ButtonProjekt/Button Layer");
    OpenRooms();
    EXPECT_EQ(&House(), house);
    EXPECT_EQ(Editor()->Mode, SceneMode::Raum2D);
    EXPECT_EQ(Editor()->Tool, KonstruktionsModi::Loeschen);
    EXPECT_EQ(*Editor()->Room, &House().Geschosse[0].Raeume[0]) << "the room is still selected";
    m_app.Tap("Undo");
    EXPECT_TRUE(House().Geschosse[0].Raeume.empty());
}

TEST_F(Opening, AProjectCanBeDeletedWhileItsHouseIsOpen) {
    Open({"Altbau", "Neubau"});
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum3D;
    Leave(nullptr);
    EXPECT_TRUE(DeleteProjekt(DataManager::Projekte[0]));
    DataManager::Projekte[0]->Kennung = "7";
    GameLoop::Instance()->OnQuit();
    EXPECT_EQ(Logger::GetLog().find("Fehler"), std::string::npos) << Logger::GetLog();
    OpenRooms();
    EXPECT_TRUE(m_app.Shows("Neubau"));
    EXPECT_TRUE(House().getGeschoss(1)->Raeume.empty());
}

TEST_F(Opening, AnEmptyHouseOffersToDrawAfterAnotherWasLeftInItsTable) {
    Open({"Altbau", "Neubau"});
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    while (Capture().Roomlist->CurrentStop() != RoomlistDrawer::Grid) {
        Capture().Roomlist->OpenRoomlistContainer();
        m_app.Step(60);
    }
    Leave("CloudButton");
    std::swap(DataManager::Projekte[0], DataManager::Projekte[1]);
    OpenRooms(false);
    EXPECT_TRUE(m_app.Shows("Ersten Raum zeichnen"));
}

TEST_F(Opening, AHouseWithRoomsBeginsWithoutHelpAfterAnEmptyOneWasLeftInItsTable) {
    Open({"Altbau", "Neubau"});
    Haus::Open(*DataManager::Projekte[1])->getGeschoss(1)->SetPlan({Cell({0, 4, 0, 3})});
    OpenRooms(false);
    Leave("CloudButton");
    std::swap(DataManager::Projekte[0], DataManager::Projekte[1]);
    OpenRooms(false);
    m_app.Step(60);
    EXPECT_EQ(Capture().Roomlist->CurrentStop(), RoomlistDrawer::Closed);
    EXPECT_FALSE(m_app.Shows("Räume zeichnen"));
}

TEST_F(Opening, AnEmptyHouseOffersToDrawWhileItsTreeSlides) {
    OpenRooms();
    Capture().Roomlist->OpenRoomlistContainer();
    Capture().ResetScene();
    m_app.Step(40);
    EXPECT_TRUE(m_app.Shows("Ersten Raum zeichnen"));
}

TEST_F(Opening, AnEmptyGroundFloorIsReadyToBeDrawnOnReturn) {
    Open({"Altbau"});
    OpenRooms();
    Draw(2, {0, 4, 0, 3});
    SetEtage(*Editor(), 2);
    Editor()->Mode = SceneMode::Raum2D;
    Leave("CloudButton");
    OpenRooms();
    EXPECT_EQ(Editor()->Storey, 1);
    EXPECT_EQ(Editor()->Mode, SceneMode::RaumGrundriss);
}

TEST_F(Opening, NothingRemainsOfThePreviousHouse) {
    Open({"Altbau", "Neubau"});
    OpenRooms();
    Draw(1, {10, 14, 0, 3});
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Select(House().Geschosse[0].Raeume[0]);
    m_app.Step(20);
    EXPECT_FALSE(Capture().Properties->IsClosed());
    Editor()->Mode = SceneMode::RaumGrundriss;
    Editor()->Show(Filter::Waende, false);
    Leave("CloudButton");
    std::swap(DataManager::Projekte[0], DataManager::Projekte[1]);
    {
        const auto house = Haus::Open(*DataManager::Projekte[0]);
        auto plan = house->AddFloorBrimova(1).Plan();
        plan.push_back(Cell({-1, 1, -1, 1}));
        house->AddFloorBrimova(1).SetPlan(plan);
    }
    OpenRooms();
    EXPECT_EQ(Capture().Properties->Screens->CurrentViewController()->Name(), "EmptyView");
    EXPECT_TRUE(Editor()->Shows(Filter::Waende)) << "each house begins with visible walls";
    m_app.Tap(Middle);  // free ground in the house that was open before
    m_app.Step(5);
    EXPECT_EQ(House().Geschosse[0].Raeume.size(), 1);
}

TEST_F(Opening, HousesAreOpenedOneAfterTheOther) {
    Open({"Altbau", "Neubau"});
    const auto left = [](const std::string& name) { return name == "Neubau" ? 40 : 0; };  // far apart on the plan
    for (const auto& project : DataManager::Projekte) {
        project->BauflaechenGroesse = 1;
        const auto house = Haus::Open(*project);
        const int at = left(project->Bezeichnung);
        house->Geschosse[0].SetPlan({Cell({at, at + 4, 0, 3})});
    }
    for (const char* name : {"Altbau", "Neubau", "Altbau"}) {
        Tap(name);
        Tap("Räume erfassen");
        m_app.Step(60);
        EXPECT_EQ(House().Owner->Bezeichnung, name);
        const Ref<Camera> camera = KameraMovement::Instance()->Cam2D;
        EXPECT_TRUE(camera->Pixels().Contains(vec2(camera->ToScreen({left(name) + 2, 0, 1}))))
            << "the house is in view";
        Leave("CloudButton");  // without any change to the house
    }
}

// The button for the next mode slides in where the button that opens the rooms has just been.
TEST_F(Opening, QuickTapsWhileTheRoomsOpenDoNothing) {
    Open({"Altbau"});
    const auto& project = DataManager::Projekte[0];
    project->BauflaechenGroesse = 1;
    Haus::Open(*project)->Geschosse[0].SetPlan({Cell({0, 4, 0, 3})});
    Tap("Altbau");
    for (int i = 0; i < 5; ++i) m_app.Tap(vec2(1238, 45));
    m_app.Step(60);
    EXPECT_EQ(House().Owner->Bezeichnung, "Altbau");
    EXPECT_EQ(Editor()->Mode, SceneMode::RaumGrundriss);
}

TEST_F(Opening, ADamagedHouseLeadsBackToTheProjects) {
    Open({"Altbau"});
    Haus::Open(*DataManager::Projekte[0]);
    for (const bool isOpen : {false, true}) {  // a house that is open is read again when its view is reset
        if (isOpen) OpenRooms();
        DbManager::Connection().Execute("ALTER TABLE Wand RENAME TO Lost");
        isOpen ? Capture().ResetScene() : OpenRooms();
        m_app.Step(20);
        EXPECT_TRUE(m_app.Shows("Fehler"));
        EXPECT_FALSE(DataManager::Current_Haus);
        m_app.Tap("OK");
        m_app.Step();
        EXPECT_EQ(Screen()->Name(), "StartView");
        EXPECT_FALSE(m_app.Shows("RaumCanvas"));
        DbManager::Connection().Execute("ALTER TABLE Lost RENAME TO Wand");
    }
}

TEST_F(Opening, TheUserIsToldThatPartsOfAHouseAreDamaged) {
    Open({"Altbau"});
    Haus::Open(*DataManager::Projekte[0])->getGeschoss(1)->SetPlan({Cell({0, 4, 0, 3}), Cell({4, 8, 0, 3})});
    DbManager::Connection().Execute("UPDATE Wand SET PositionX = 100000 WHERE ID = 8");
    OpenRooms(false);
    EXPECT_TRUE(m_app.Shows(
        "Ein Teil dieses Hauses ist beschädigt und wird nicht gezeigt. Seine Daten bleiben, wie sie sind."));
    EXPECT_EQ(House().Geschosse[0].Raeume.size(), 1u);
}

TEST_F(Opening, ProjectAndStoreysStayInReachBetweenTheDrawersOfASmallScreen) {
    m_app.Resize(960, 640);
    Open({"Mehrfamilienhaus Oberhuber-Wiesenthal, Hinterhaus mit Werkstatt, Garage und Wintergarten"});
    OpenRooms();
    EXPECT_GT(Capture().Find<Rect>("TopBar/Center")->ScreenBox().Low.x, 60);  // clear of the button on the left
    Draw(0, {0, 4, 0, 3});
    Raum& room = Draw(1, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Select(room);
    Capture().Roomlist->OpenRoomlistContainer();
    m_app.Step(60);
    EXPECT_FALSE(Capture().Properties->IsClosed());
    m_app.Tap("PanelEtage/ButtonRemove");
    EXPECT_EQ(Editor()->Storey, 0);
    m_app.Step(20);
    EXPECT_FALSE(Capture().Properties->IsClosed());
    Leave("ButtonProjekt/Button Layer");
    EXPECT_FALSE(m_app.Shows("RaumCanvas"));
}

TEST_F(Opening, EachWayOutLeadsToItsScreenAndKeepsAPictureOfTheGroundFloor) {
    Open({"Altbau"});
    Tap("Altbau");
    const struct {
        const char *button, *screen;  // null: the back key
        SceneMode from;
    } WAYS[] = {{"ButtonProjekt/Button Layer", "ProjektView", SceneMode::Raum2D},
                {"ErfassungZurueck/Button Layer", "ProjektView", SceneMode::RaumGrundriss},
                {"ErfassungWeiter/Button Layer", "StartView", SceneMode::Raum3D},
                {"CloudButton", "StartView", SceneMode::Raum2D},
                {nullptr, "StartView", SceneMode::RaumGrundriss}};
    for (const auto& [button, screen, mode] : WAYS) {
        SCOPED_TRACE(button ? button : "back");
        OpenRooms();
        if (House().Geschosse[0].Raeume.empty()) Draw(1, {0, 4, 0, 3});
        Draw(2, {0, 4, 0, 3});
        SetEtage(*Editor(), 2, true);
        Editor()->Mode = mode;
        m_app.Step(20);
        DbManager::Connection().Execute("UPDATE Projekt SET ProjektBild = NULL");
        DbManager::Connection().Execute("UPDATE Wand SET Json = NULL");
        Leave(button);
        EXPECT_NE(Ask("SELECT count(Json) FROM Wand"), "0");  // the wall lines for the desktop are stored
        EXPECT_EQ(Screen()->Name(), screen);
        EXPECT_EQ(Editor()->Storey, 1);
        EXPECT_EQ(Ask("SELECT count(ProjektBild) FROM Projekt"), "1");
    }
}

TEST_F(Opening, AHouseWithoutRoomsLeavesNoPicture) {
    OpenRooms();
    Leave("CloudButton");
    EXPECT_EQ(Ask("SELECT count(ProjektBild) FROM Projekt"), "0");
}

TEST_F(Opening, ThePreviewShowsTheGroundFloorIfItHasRooms) {
    const auto picture = [&] {
        Leave("CloudButton");
        const std::string jpeg = Ask("SELECT hex(ProjektBild) FROM Projekt");
        OpenRooms(false);
        return jpeg;
    };
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    const std::string ground = picture();
    Draw(0, {0, 8, 0, 5});
    EXPECT_TRUE(picture() == ground);
    Editor()->Do("Delete", Undoable::No, [] { House().getGeschoss(1)->SetPlan({}); });
    const std::string cellar = picture();
    EXPECT_GT(cellar.size(), 1000);
    EXPECT_FALSE(cellar == ground);
}

TEST_F(Opening, AScreenshotBecomesAPhotoWithoutItsButtonAndHints) {
    OpenRooms();
    const glm::ivec2 button(m_app.PointOf("ScreenShotButton/Camera"));
    m_app.Tap(button);  // too short for a screenshot
    m_app.Step(20);
    const glm::ivec2 hint(m_app.PointOf("InfoPanel/Icon") + vec2(0, 22));  // beside the icon
    const glm::ivec2 help(m_app.PointOf("Bild speichern:\ngedrückt halten") + vec2(0, 24));
    const glm::ivec2 mark(m_app.PointOf("RoomHint") + vec2(0, 22));  // beside the picture of the hand
    m_app.Press(0, button);
    m_app.Step(35);
    m_app.Release(0);
    m_app.Step(10);
    EXPECT_TRUE(m_app.Shows("Screenshot wurde gespeichert!"));
    EXPECT_TRUE(m_app.Shows("ScreenShotButton"));
    ASSERT_EQ(DataManager::Current_Projekt->Fotos.size(), 1);
    Picture photo;
    ASSERT_TRUE(photo.Decode(DataManager::Current_Projekt->Fotos[0].Content()));
    for (int x = -10; x <= 10; ++x) EXPECT_GT(photo.At(button.x + x, button.y).R, 0.9f) << x;
    EXPECT_GT(photo.At(hint.x, hint.y).R, 0.2f);  // the colour of the top bar, as the hint has no red
    for (const glm::ivec2& place : {help, mark}) EXPECT_GT(photo.At(place.x, place.y).R, 0.9f);
}

TEST_F(Opening, RoomCaptureNeedsLandscapeFormat) {
    const HandheldGuard device;
    OpenRooms();
    m_app.Resize(800, 1280);
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Bitte das Gerät quer halten"));
    m_app.Resize(1366, 768);
    m_app.Step(2);
    EXPECT_FALSE(m_app.Shows("Bitte das Gerät quer halten"));
    m_app.Resize(800, 1280);
    m_app.Step(2);
    Leave(nullptr);
    EXPECT_EQ(Screen()->Name(), "StartView");
    EXPECT_FALSE(m_app.Shows("Bitte das Gerät quer halten"));
}

TEST_F(Opening, TheDeviceCanBeTurnedWhileTheRoomsClose) {
    const HandheldGuard device;
    for (int frames = 0; frames < 20; frames += 2) {
        SCOPED_TRACE(frames);
        m_app.Resize(1280, 800);
        OpenRooms(false);
        m_app.Back();
        m_app.Step(frames);
        m_app.Resize(800, 1280);
        m_app.Step(60);
        EXPECT_FALSE(m_app.Shows("Bitte das Gerät quer halten"));
        EXPECT_FALSE(MainManager::LockRaycast);
        ASSERT_EQ(Screen()->Name(), "StartView");
        EXPECT_EQ(Screen()->Get<Rect>()->ScreenBox().Low.x, 0);  // the screen is in its place
    }
}

TEST_F(Opening, TheDeviceCanBeTurnedWhileTheRoomsOpen) {
    const HandheldGuard device;
    for (int frames = 0; frames < 40; frames += 2) {
        SCOPED_TRACE(frames);
        m_app.Resize(1280, 800);
        if (DataManager::Projekte.empty()) Open({"Altbau"});
        DataManager::Current_Projekt = DataManager::Projekte[0];
        GUIController::Instance()->ShowRooms(DataManager::Current_Projekt);
        m_app.Step(frames);
        m_app.Resize(800, 1280);
        m_app.Step(2);
        Leave(nullptr);
        EXPECT_EQ(m_app.Shows("RaumCanvas"), m_app.Shows("Bitte das Gerät quer halten"));
        if (m_app.Shows("RaumCanvas")) Leave(nullptr);
        ASSERT_FALSE(m_app.Shows("RaumCanvas"));
        EXPECT_FALSE(MainManager::LockRaycast);
    }
}

TEST_F(Opening, LeavingTheRoomsClosesOpenQuestions) {
    const HandheldGuard device;
    for (const char* button : {"5", "OK", "Next"}) {  // the keypad is open, or the question for a direction after it
        SCOPED_TRACE(button);
        m_app.Resize(1280, 800);
        OpenRooms();
        if (House().Geschosse[0].Raeume.empty()) Draw(1, {0, 4, 0, 3});
        Editor()->Room = &House().Geschosse[0].Raeume[0];
        m_app.Step(5);
        Walk().OpenLengths();
        m_app.Step(3);
        m_app.Type("7");
        m_app.Tap(button);
        m_app.Step(3);
        m_app.Resize(800, 1280);
        m_app.Step(2);
        Leave(nullptr);
        m_app.Resize(1280, 800);
        m_app.Step(5);
        EXPECT_EQ(Screen()->Name(), "StartView");
        EXPECT_FALSE(PopUpManager::ActivePopUp());
        EXPECT_FALSE(MainManager::LockRaycast);
    }
}

TEST_F(Opening, AMessageIsStillShownAfterTheDeviceWasTurned) {
    const HandheldGuard device;
    for (const bool leaves : {true, false}) {
        m_app.Resize(1280, 800);
        OpenRooms();
        m_app.Resize(800, 1280);
        m_app.Step(2);
        Tell({"Der Upload ist gescheitert.", "The upload has failed."}, {"Fehler", "Error"});
        m_app.Step(2);
        EXPECT_FALSE(m_app.Shows("Der Upload ist gescheitert."));
        leaves ? Leave(nullptr) : m_app.Resize(1280, 800);
        m_app.Step(60);
        EXPECT_TRUE(m_app.Shows("Der Upload ist gescheitert.")) << leaves;
        m_app.Tap("OK");
        m_app.Step(2);
        EXPECT_FALSE(MainManager::LockRaycast);
    }
}

// While the app takes the preview picture, it shows the ground floor without controls. The user must not see such a
// frame.
TEST_F(Opening, LeavingDoesNotFlicker) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Draw(2, {4, 12, 0, 3});
    SetEtage(*Editor(), 2);
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Select(House().getGeschoss(2)->Raeume[0]);
    Capture().RevealEdited();
    m_app.Step(20);
    const auto corner = [] { return KameraMovement::Instance()->Cam2D->ToScreen({12, 0, 0}); };
    const vec3 before = corner();
    m_app.Tap("ButtonProjekt/Button Layer");
    int seen = 0;
    for (int frame = 0; frame < 60 && m_app.Shows("RaumCanvas"); ++frame) {
        m_app.Step();
        if (::Draw::Freeze::Any() || !m_app.Shows("RaumCanvas")) continue;
        ++seen;
        EXPECT_EQ(Editor()->Storey, 2) << frame;
        EXPECT_EQ(corner(), before) << frame;
        EXPECT_TRUE(m_app.Shows("ErfassungWeiter")) << frame;
        EXPECT_FALSE(Capture().Properties->IsClosed()) << frame;
        EXPECT_FALSE(m_app.Shows("Lade Projektdaten")) << frame;
    }
    EXPECT_GT(seen, 5);
    EXPECT_FALSE(m_app.Shows("RaumCanvas"));
}

}
