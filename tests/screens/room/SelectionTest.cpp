#include "editor/AutoElements.h"
#include "editor/Deletion.h"
#include "editor/KameraMovement.h"
#include "model/Element.h"
#include "model/heating/Waermeerzeuger.h"
#include "screens/room/PropertyScreens.h"
#include "screens/room/RoomCaptureApp.h"
#include "screens/room/RoomMenu.h"
#include "ui/popups/PopUpManager.h"
#include "view/PlanView.h"

namespace {

// A property screen for projects, which have none in the app.
class TestView : public ViewController {
public:
    static constexpr const char* View = "EmptyView";
    void Initialize(Projekt& project) {
        Title = *project.Bezeichnung + " 2";
        VisibleItems = Items::Title;
    }
};
REGISTER_COMPONENT(TestView)
const PropertyScreen<TestView, Projekt> ENTRY;

class Selection : public RoomCaptureApp {
protected:
    Selection() {
        OpenRooms();
        Room = &Draw(1, {0, 6, 0, 5});
        Draw(1, {6, 12, 0, 5});
        Editor()->Choose(Room);
        Running.Step(20);  // until the camera shows the whole house
        Capture().OnSelect.Add(&m_listener, [this](const Ref<Record>& record) { Selected = record; });
    }
    // The kind of the selected element: w is a window, h a heater, d a door.
    std::string Kind() const {
        return dynamic_cast<const Heizung*>(Selected.Raw()) ? "h"
               : dynamic_cast<const Tuer*>(Selected.Raw())  ? "d"
                                                            : "w";
    }
    Raum* Room;
    Ref<Record> Selected;

private:
    Listener m_listener;
};

TEST_F(Selection, PropertiesAreShownInTheDrawerUnlessRoomsAreDrawn) {
    Capture().Select(*DataManager::Current_Projekt);
    Running.Step(20);
    EXPECT_FALSE(Running.Shows("Altbau 2"));
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Select(*DataManager::Current_Projekt);
    Running.Step(20);
    EXPECT_TRUE(Running.Shows("Altbau 2"));
    Editor()->Mode = SceneMode::Raum3D;
    Running.Step(20);
    EXPECT_FALSE(Running.Shows("Altbau 2"));
}

TEST_F(Selection, TheBoilerOpensItsPropertiesWhileRoomsAreDrawn) {
    Editor()->Mode = SceneMode::RaumGrundriss;
    House().Waermeerzeuger().SetAufstellraum(*Room);
    Running.Step(30);
    const Vector3d boiler = *House().Waermeerzeuger().Position();
    Running.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({float(boiler.x), 0, float(boiler.z)})));
    Running.Step(30);
    EXPECT_FALSE(Capture().Properties->IsClosed());
    EXPECT_TRUE(Running.Shows("Wärmeerzeuger"));
}

TEST_F(Selection, ADoubleClickOnAnAnswerDoesNotReachThePlan) {
    Editor()->Mode = SceneMode::Raum2D;
    const auto opensProperties = [&](int frames) {
        Capture().Properties->Close();
        Running.Step(30);
        PopUpManager::ShowMessageBox("Text", "Titel", PopUpStyle::OK, MessageType::Info);
        Running.Step(30);
        const vec2 answer = Running.PointOf("OK");
        KameraMovement::Instance()->Drag(vec2(KameraMovement::Instance()->Cam2D->ToScreen({3, 0, 4})), answer);
        Running.Tap(answer);
        Running.Step(frames);
        Running.Tap(answer);
        Running.Step(2);
        return !Capture().Properties->IsClosed();
    };
    EXPECT_FALSE(opensProperties(5));
    EXPECT_TRUE(opensProperties(30));
}

TEST_F(Selection, TabLeadsFromARoomOnThePlanIntoItsProperties) {
    Editor()->Mode = SceneMode::Raum2D;
    Running.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({3, 0, 4})));
    Running.Step(30);
    Running.Strike(Key::Tab);
    Running.Type("Bad");
    Running.Strike(Key::Enter);
    Running.Step();
    EXPECT_EQ(*Room->Name, "Bad");
}

TEST_F(Selection, TheDrawerClosesWhenItsRecordHasGone) {
    Editor()->Mode = SceneMode::Raum2D;
    Raum& room = Draw(1, {12, 14, 0, 5});
    Capture().Select(room);
    Running.Step(20);
    EXPECT_FALSE(Capture().Properties->IsClosed());
    room.Delete();
    Running.Step(2);
    EXPECT_TRUE(Capture().Properties->IsClosed());
}

TEST_F(Selection, ATapOnTheChosenElementOpensItsPropertiesAgain) {
    AutomatischeElementlogikFuerRaum(*Editor(), *Room);
    for (const SceneMode mode : {SceneMode::Raum2D, SceneMode::Raum3D}) {
        Editor()->Mode = mode;
        Heizung* const heater = Room->Heizkoerper()[0];
        Capture().Select(*heater);
        Running.Step(60);
        const auto tap = [&] {
            Running.Step(60);
            Running.Tap(vec2(KameraMovement::Instance()->Current()->ToScreen(heater->Position().ToVector3())));
            Running.Step(30);
            EXPECT_FALSE(Capture().Properties->IsClosed()) << int(mode);
            EXPECT_EQ(*Editor()->Element, heater);
        };
        Running.Drag({1000, 400}, {1270, 400});  // pulls the drawer shut
        Running.Step(60);
        ASSERT_TRUE(Capture().Properties->IsClosed());
        tap();
        Capture().Select(House().Heizkreise[0]);  // replaces the heater in the drawer
        tap();
    }
}

TEST_F(Selection, LeadsToTheStoreyOfTheRecord) {
    Raum& above = Draw(2, {0, 4, 0, 3});
    Capture().Select(above.RaumWaende[0]);
    EXPECT_EQ(Editor()->Storey, 2);
    EXPECT_EQ(*Editor()->Room, &above);
    EXPECT_EQ(*Editor()->Element, &above.RaumWaende[0]);
    Running.Step();
    EXPECT_TRUE(Running.Shows("1.OG"));
}

TEST_F(Selection, TheWayThroughARoomGoesFromWindowsToHeatersToDoors) {
    AutomatischeElementlogikFuerRaum(*Editor(), *Room);
    Walk().SelectFirstBauteil();
    EXPECT_EQ(Editor()->Mode, SceneMode::Raum2D);
    std::string way;
    for (const Record* last = nullptr; last != Selected.Raw(); Walk().SelectNextBauteil(last)) {
        last = Selected.Raw();
        way += Kind();
    }
    EXPECT_EQ(way, "whd");
}

TEST_F(Selection, TheRadialMenuOffersWhatTheRoomHas) {
    const auto live = [&] {
        std::string tags;
        for (const char* tag : {"Bemassung", "Fenster", "Tuer", "Heizung"})
            if (Capture().Below<CircularMenu>()->FindButton(tag)->Get<Button>()->Interactable)
                tags += std::string(tag) + " ";
        return tags;
    };
    const auto open = [&] {
        Running.Press(0, vec2(KameraMovement::Instance()->Cam2D->ToScreen({2, 0, 2})));
        Running.Step(15);
        Running.Release(0);
        Running.Step(30);
    };
    open();
    EXPECT_TRUE(Running.Shows("CircularButtonClose"));
    EXPECT_EQ(live(), "Bemassung ");

    // A long press on another room moves the menu there, clear of buttons and drawers.
    Capture().Below<RoomMenu>()->OpenCircularMenu({1270, 10});
    Running.Step(60);
    const auto boxOf = [&](const char* tag) {
        return Capture().Below<CircularMenu>()->FindButton(tag)->Get<Rect>()->ScreenBox();
    };
    EXPECT_GT(boxOf("Bemassung").Low.y, Running.PointOf("ErfassungWeiter").y + 32);
    EXPECT_GT(boxOf("Fenster").High().x, 1200);
    EXPECT_LT(boxOf("Fenster").High().x, 1281);
    Running.Tap("CircularButtonClose");
    Running.Step(30);
    AutomatischeElementlogikFuerRaum(*Editor(), *Room);
    Editor()->Mode = SceneMode::Raum2D;
    Running.Step(30);
    open();
    EXPECT_EQ(live(), "Fenster Tuer Heizung ");
    Running.Tap("CircularButtonHeizung");
    EXPECT_EQ(Kind(), "h");
    Running.Step(30);
    EXPECT_EQ(Capture().Roomlist->CurrentStop(), RoomlistDrawer::Tree);
}

TEST_F(Selection, TheRadialMenuClosesWithItsRoomAndOnItsRing) {
    const auto open = [&] {
        Capture().Below<RoomMenu>()->OpenCircularMenu(Middle);
        Running.Step(40);
        return Running.Shows("CircularButtonClose");
    };
    ASSERT_TRUE(open());
    Editor()->Choose(&House().getGeschoss(1)->Raeume[1]);
    Running.Step(40);
    EXPECT_FALSE(Running.Shows("CircularButtonClose"));
    ASSERT_TRUE(open());
    House().getGeschoss(1)->Raeume[1].Delete();
    Running.Step(40);
    EXPECT_FALSE(Running.Shows("CircularButtonClose"));
    Editor()->Choose(Room);
    ASSERT_TRUE(open());
    Running.Tap(Running.PointOf("InnerCircle") + vec2(0, 160));  // other rooms shine through the ring
    Running.Step(40);
    EXPECT_FALSE(Running.Shows("CircularButtonClose"));
    ASSERT_TRUE(open());
    KameraMovement::Instance()->Reset2DCam();
    const PlanRect& tile = PlanView::Instance()->Tiles()[0];
    const vec3 place(float(tile.Left + 1), 0, float(tile.Low + 1));
    Running.Press(0, vec2(KameraMovement::Instance()->Current()->ToScreen(place)));
    Running.Step(40);
    EXPECT_FALSE(Running.Shows("CircularButtonClose"));
    Running.Release(0);
    Running.Step();
}

TEST_F(Selection, TheRadialMenuClosesWhenThePlanIsTakenByAnotherRoom) {
    Editor()->Mode = SceneMode::Raum2D;
    Running.Step(2);
    Capture().Below<RoomMenu>()->OpenCircularMenu({400, 400});
    Running.Step(40);
    ASSERT_TRUE(Running.Shows("CircularButtonClose"));
    const vec2 other(KameraMovement::Instance()->Current()->ToScreen({11.5f, 0, 0.5f}));
    Running.Drag(other, other + vec2(0, 40));
    Running.Step(40);
    EXPECT_FALSE(Running.Shows("CircularButtonClose"));
}

TEST_F(Selection, TheRadialMenuGoesAlongWithThePlan) {
    Running.Resize(1920, 1080);
    Running.Step(60);
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    const auto fromRoom = [&] { return Running.PointOf("InnerCircle") - vec2(cameras->Cam2D->ToScreen({3, 0, 3})); };
    Capture().Below<RoomMenu>()->OpenCircularMenu({900, 500});
    Running.Step(40);
    const vec2 before = fromRoom();
    cameras->Drag({900, 500}, {960, 540});
    Running.Step(2);
    EXPECT_NEAR(glm::distance(fromRoom(), before), 0, 1);
}

// The reason is shown over the title, where neither the arrows for the direction nor the keypad cover it.
TEST_F(Selection, ARefusedLengthSaysWhyWhileItIsTypedAgain) {
    Capture().Roomlist->OpenRoomlistContainer();
    Running.Step(30);
    Walk().OpenLengths();
    Running.Step(3);
    Running.Type("0,1");
    Running.Step();
    Running.Tap("Next");
    Running.Step(3);
    const float room = Running.PointOf("DirectionPicker").x;
    EXPECT_LT(Running.PointOf("LeftButton").x, room);
    EXPECT_GT(Running.PointOf("RightButton").x, room);
    EXPECT_FALSE(Running.Shows("InfoPanel"));
    Running.Tap("LeftButton");
    Running.Step(20);
    EXPECT_TRUE(Running.Shows("A-Seite"));
    EXPECT_TRUE(Running.Shows("InfoPanel"));
    EXPECT_EQ(KameraMovement::Instance()->Cam2D->View->Low.x, 0);  // the plan begins at the left edge, below the tree
}

TEST_F(Selection, ArrowsForADirectionStandBesideAHouseThatIsWiderThanTheScreen) {
    const auto cameras = KameraMovement::Instance();
    const auto at = [&](float x, float z) { return vec2(cameras->Cam2D->ToScreen({x, 0, z})); };
    while (at(12, 0).x - at(0, 0).x < 1280) cameras->Pinch({640, 400}, 1.1f);
    cameras->Drag(at(6, 5), {640, 560});
    Walk().AskDirection(Room->RaumWaende[0], true, [](WandAusrichtung) {});
    Running.Step(2);
    const vec2 low = at(0, 0), high = at(12, 5);
    for (const char* button : {"LeftButton", "RightButton"})
        EXPECT_FALSE((Area{low, high - low}.Contains(Running.PointOf(button)))) << button;
}

TEST_F(Selection, ArrowKeysAnswerForTheArrowsThatPointTheSameWay) {
    using enum WandAusrichtung;
    const auto answer = [&](bool longer, Key key) {
        std::optional<WandAusrichtung> side;
        Walk().AskDirection(Room->RaumWaende[0], longer, [&](WandAusrichtung chosen) { side = chosen; });
        Running.Step(2);
        Running.Strike(Key::Up);  // ignored, as no arrow points up
        Running.Strike(key);
        Running.Step(2);
        return side;
    };
    EXPECT_EQ(answer(true, Key::Left), links);
    EXPECT_EQ(answer(false, Key::Left), rechts);
}

TEST_F(Selection, ThePlanTakesNoStepBackWhileADirectionIsAskedFor) {
    Running.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({2, 0, 2})));
    Running.Step(2);
    ErzeugeElement(*Editor(), Room->RaumWaende[0], Brimova_Bauteil::Fenster, 3);
    Walk().OpenLengths();
    Running.Step(3);
    Running.Type("7");
    Running.Strike(Key::Enter);
    Running.Step(3);
    ASSERT_TRUE(Running.Shows("LeftButton"));
    Running.Strike(Key::Z, false, true);
    Running.Step(2);
    EXPECT_FALSE(Room->Fenster().empty());
}

TEST_F(Selection, AWallIsSeenAboveTheKeypadThatAsksForItsLength) {
    const auto height = [] { return KameraMovement::Instance()->Cam2D->ToScreen({3, 0, 0}).y; };
    const float before = height();
    for (const char* button : {"Abbrechen", "OK"}) {
        Walk().OpenLengths();
        Running.Step(3);
        if (SettingsManager::ZahlenEingabeMode == 1) Running.Tap("Rechner/Button Layer");  // to the larger keypad
        Running.Step(3);
        EXPECT_GT(height(), before + 50);
        if (button == std::string("OK")) Running.Type("7");
        Running.Step();
        Running.Tap(button);
        Running.Step(3);
        EXPECT_FLOAT_EQ(height(), before);
    }
    EXPECT_TRUE(Running.Shows("DirectionPicker")) << "which stands on the plan";
    SettingsManager::ZahlenEingabeMode = 1;
}

TEST_F(Selection, TheKeypadsArrowsLeadToWallsOutOfSight) {
    const auto cameras = KameraMovement::Instance();
    cameras->Pinch(Middle, 4);
    Walk().OpenLengths();
    for (int number = 0; number < 4; ++number) {
        Running.Step(3);
        const PlanWall wall =
            std::ranges::find(Room->RaumWaende, number, [](const Wand& each) { return *each.SortNum; })->Plan();
        const vec3 middle = wall.At(wall.Center(), wall.Line).ToVector3();
        const Area seen{{50, 300}, {1180, 450}};  // below the title and above the keypad
        EXPECT_TRUE(seen.Contains(vec2(cameras->Cam2D->ToScreen({middle.x, 0, middle.z})))) << number;
        Running.Tap("Next");
    }
}

TEST_F(Selection, ARoomIsMeasuredByKeysAlone) {
    Walk().OpenLengths();
    Running.Step(3);
    const Decimal closed = Room->RaumWaende[1].Laenge;
    for (const auto& [length, goesOn, direction] :
         {std::tuple("7", Key::Tab, Key::Left), {"9", Key::Tab, Key::Escape}, {"6,5", Key::Enter, Key::Left}}) {
        Running.Type(length);
        for (const Key key : {goesOn, direction}) {
            Running.Strike(key);
            Running.Step(3);
        }
    }
    EXPECT_EQ(Room->RaumWaende[0].Laenge, 6.5_d);
    EXPECT_EQ(Room->RaumWaende[1].Laenge, closed);
    EXPECT_FALSE(Running.Shows("D-Seite"));
}

TEST_F(Selection, AClickOnAnotherRoomTakesTheLengthAndGoesOnThere) {
    Walk().OpenLengths();
    Running.Step(3);
    Running.Type("7");
    Running.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({9, 0, 2})), -1);
    Running.Step(3);
    Running.Tap("LeftButton");
    Running.Step(3);
    EXPECT_EQ(Room->RaumWaende[0].Laenge, 7);
    EXPECT_NE(*Editor()->Room, Room);
    EXPECT_FALSE(Running.Shows("A-Seite"));
}

TEST_F(Selection, KeysForThePlanAreNotForItsLengths) {
    Running.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({2, 0, 2})));
    Running.Step(2);
    ErzeugeElement(*Editor(), Room->RaumWaende[0], Brimova_Bauteil::Fenster, 3);
    Running.Strike(Key::Z, false, true);
    Running.Step();
    EXPECT_TRUE(Room->Fenster().empty());
    Running.Type("5");
    Running.Step(2);
    EXPECT_FALSE(Running.Shows("A-Seite"));
}

TEST_F(Selection, AClickOnAnotherRoomTakesTheNumberThatIsBeingTyped) {
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Select(*Room);
    Running.Step(60);
    KameraMovement::Instance()->Drag({900, 400}, {600, 400});  // moves the plan clear of the drawer
    Running.Tap("Raumhöhe");
    Running.Type("2,7");
    Running.Step();
    Running.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({9, 0, 1})), -1);
    Running.Step(2);
    EXPECT_EQ(Room->Raumhoehe, 2.7);
    EXPECT_EQ(Editor()->Room->Raw(), &House().getGeschoss(1)->Raeume[1]);
}

TEST_F(Selection, TheAssistantAsksForLengthsAndSetsWhatStandsOnTheWalls) {
    Editor()->Tool = KonstruktionsModi::Assistent;
    Walk().StartAssistent();
    Running.Step(3);
    Running.Back();
    Running.Step(3);
    EXPECT_TRUE(Room->Heizkoerper().empty()) << "it goes on although it was called off";
    Walk().StartAssistent();
    Running.Step(3);
    EXPECT_FALSE(Running.Shows("Toolbar"));
    Running.Type("7");
    Running.Step();
    Running.Tap("OK");
    Running.Step(3);
    EXPECT_TRUE(Running.Shows("In welche Richtung verlängern?"));
    EXPECT_FALSE(Running.Shows("Toolbar"));
    Running.Tap("RightButton/Button Layer");
    Running.Step(5);
    EXPECT_TRUE(Running.Shows("Toolbar"));
    EXPECT_EQ(Room->RaumWaende[0].Laenge, 7);
    EXPECT_EQ(Editor()->Mode, SceneMode::Raum2D);
    EXPECT_EQ(Room->Heizkoerper().size(), 1);
    Running.Step(30);
    Running.Tap("Cancel");
    EXPECT_EQ(Editor()->Mode, SceneMode::Raum2D) << "as the user closes a drawer, and no mode";
}

}
