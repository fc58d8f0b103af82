#include "editor/AutoElements.h"
#include "editor/Deletion.h"
#include "editor/KameraMovement.h"
#include "engine/ui/Button.h"
#include "geometry/Raycast3D.h"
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
        m_app.Step(20);  // until the camera shows the whole house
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
    m_app.Step(20);
    EXPECT_FALSE(m_app.Shows("Altbau 2"));
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Select(*DataManager::Current_Projekt);
    m_app.Step(20);
    EXPECT_TRUE(m_app.Shows("Altbau 2"));
    Editor()->Mode = SceneMode::Raum3D;
    m_app.Step(20);
    EXPECT_FALSE(m_app.Shows("Altbau 2"));
}

TEST_F(Selection, TheBoilerOpensItsPropertiesWhileRoomsAreDrawn) {
    Editor()->Mode = SceneMode::RaumGrundriss;
    House().Waermeerzeuger().SetAufstellraum(*Room);
    m_app.Step(30);
    const Vector3d boiler = *House().Waermeerzeuger().Position();
    m_app.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({float(boiler.x), 0, float(boiler.z)})));
    m_app.Step(30);
    EXPECT_FALSE(Capture().Properties->IsClosed());
    EXPECT_TRUE(m_app.Shows("Wärmeerzeuger"));
}

TEST_F(Selection, ADoubleClickOnAnAnswerDoesNotReachThePlan) {
    Editor()->Mode = SceneMode::Raum2D;
    const auto opensProperties = [&](int frames) {
        Capture().Properties->Close();
        m_app.Step(30);
        PopUpManager::ShowMessageBox("Text", "Titel", PopUpStyle::OK, MessageType::Info);
        m_app.Step(30);
        const vec2 answer = m_app.PointOf("OK");
        KameraMovement::Instance()->Drag(vec2(KameraMovement::Instance()->Cam2D->ToScreen({3, 0, 4})), answer);
        m_app.Tap(answer);
        m_app.Step(frames);
        m_app.Tap(answer);
        m_app.Step(2);
        return !Capture().Properties->IsClosed();
    };
    EXPECT_FALSE(opensProperties(5));
    EXPECT_TRUE(opensProperties(30));
}

TEST_F(Selection, EscapeCancelsADragBeforeItClosesTheProperties) {
    AutomatischeElementlogikFuerRaum(*Editor(), *Room);
    Editor()->Mode = SceneMode::Raum2D;
    const Heizung& heater = *Room->Heizkoerper()[0];
    Capture().Select(*Room->Heizkoerper()[0]);
    m_app.Step(60);
    const Decimal before = heater.Along();
    const vec2 place(KameraMovement::Instance()->Cam2D->ToScreen(heater.Position().ToVector3()));
    m_app.Press(0, place);
    m_app.Step();
    m_app.Move(0, place + 60.0f);
    m_app.Step();
    EXPECT_NE(Editor()->Sliding->Along, before);
    EXPECT_TRUE(Raycast3D::isNoGUIclicked()) << "the plan is no control";
    EXPECT_TRUE(Capture().Find("SelectionHint")->Active) << "the mark above the heater moves along";
    m_app.Back();
    m_app.Step();
    m_app.Release(0);
    m_app.Step(30);
    EXPECT_EQ(heater.Along(), before);
    EXPECT_FALSE(Capture().Properties->IsClosed());
}

TEST_F(Selection, TabLeadsFromARoomOnThePlanIntoItsProperties) {
    Editor()->Mode = SceneMode::Raum2D;
    m_app.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({3, 0, 4})));
    m_app.Step(30);
    m_app.Strike(Key::Tab);
    m_app.Type("Bad");
    m_app.Strike(Key::Enter);
    m_app.Step();
    EXPECT_EQ(*Room->Name, "Bad");
}

TEST_F(Selection, TheDrawerClosesWhenItsRecordIsDeleted) {
    Editor()->Mode = SceneMode::Raum2D;
    Raum& room = Draw(1, {12, 14, 0, 5});
    Capture().Select(room);
    m_app.Step(20);
    EXPECT_FALSE(Capture().Properties->IsClosed());
    room.Delete();
    m_app.Step(2);
    EXPECT_TRUE(Capture().Properties->IsClosed());
}

TEST_F(Selection, ATapOnTheChosenElementOpensItsPropertiesAgain) {
    AutomatischeElementlogikFuerRaum(*Editor(), *Room);
    for (const SceneMode mode : {SceneMode::Raum2D, SceneMode::Raum3D}) {
        Editor()->Mode = mode;
        Heizung* const heater = Room->Heizkoerper()[0];
        Capture().Select(*heater);
        m_app.Step(60);
        const auto tap = [&] {
            m_app.Step(60);
            m_app.Tap(vec2(KameraMovement::Instance()->Current()->ToScreen(heater->Position().ToVector3())));
            m_app.Step(30);
            EXPECT_FALSE(Capture().Properties->IsClosed()) << int(mode);
            EXPECT_EQ(*Editor()->Element, heater);
        };
        m_app.Drag({1000, 400}, {1270, 400});  // pulls the drawer shut
        m_app.Step(60);
        ASSERT_TRUE(Capture().Properties->IsClosed());
        tap();
        Capture().Select(House().Heizkreise[0]);  // replaces the heater in the drawer
        tap();
    }
}

TEST_F(Selection, ShowsTheStoreyOfTheRecord) {
    Raum& above = Draw(2, {0, 4, 0, 3});
    Capture().Select(above.RaumWaende[0]);
    EXPECT_EQ(Editor()->Storey, 2);
    EXPECT_EQ(*Editor()->Room, &above);
    EXPECT_EQ(*Editor()->Element, &above.RaumWaende[0]);
    m_app.Step();
    EXPECT_TRUE(m_app.Shows("1.OG"));
}

TEST_F(Selection, TheNextButtonLeadsFromWindowsToHeatersToDoors) {
    AutomatischeElementlogikFuerRaum(*Editor(), *Room);
    Walk().SelectFirstBauteil();
    EXPECT_EQ(Editor()->Mode, SceneMode::Raum2D);
    std::string kinds;
    for (const Record* last = nullptr; last != Selected.Raw(); Walk().SelectNextBauteil(last)) {
        last = Selected.Raw();
        kinds += Kind();
    }
    EXPECT_EQ(kinds, "whd");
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
        m_app.Press(0, vec2(KameraMovement::Instance()->Cam2D->ToScreen({2, 0, 2})));
        m_app.Step(15);
        m_app.Release(0);
        m_app.Step(30);
    };
    AutomatischeElementlogikFuerRaum(*Editor(), *Room);
    open();
    EXPECT_TRUE(m_app.Shows("CircularButtonClose"));
    EXPECT_EQ(live(), "Bemassung ");

    // A long press on another room moves the menu there, clear of buttons and drawers.
    Capture().Below<RoomMenu>()->OpenCircularMenu({1270, 10});
    m_app.Step(60);
    const auto boxOf = [&](const char* tag) {
        return Capture().Below<CircularMenu>()->FindButton(tag)->Get<Rect>()->ScreenBox();
    };
    EXPECT_GT(boxOf("Bemassung").Low.y, m_app.PointOf("ErfassungWeiter").y + 32);
    EXPECT_GT(boxOf("Fenster").High().x, 1200);
    EXPECT_LT(boxOf("Fenster").High().x, 1281);
    m_app.Tap("CircularButtonClose");
    m_app.Step(30);
    EXPECT_FALSE(m_app.Shows("CircularButtonClose"));
    Editor()->Mode = SceneMode::Raum2D;
    m_app.Step(30);
    open();
    EXPECT_EQ(live(), "Fenster Tuer Heizung ");
    m_app.Tap("CircularButtonHeizung");
    EXPECT_EQ(Kind(), "h");
    m_app.Step(30);
    EXPECT_EQ(Capture().Roomlist->CurrentStop(), RoomlistDrawer::Tree);
}

TEST_F(Selection, TheRadialMenuClosesWithItsRoomOnItsRingAndByTheBackKey) {
    const auto open = [&] {
        Capture().Below<RoomMenu>()->OpenCircularMenu(Middle);
        m_app.Step(40);
        return m_app.Shows("CircularButtonClose");
    };
    ASSERT_TRUE(open());
    Editor()->Choose(&House().getGeschoss(1)->Raeume[1]);
    m_app.Step(40);
    EXPECT_FALSE(m_app.Shows("CircularButtonClose"));
    ASSERT_TRUE(open());
    House().getGeschoss(1)->Raeume[1].Delete();
    m_app.Step(40);
    EXPECT_FALSE(m_app.Shows("CircularButtonClose"));
    Editor()->Choose(Room);
    ASSERT_TRUE(open());
    m_app.Tap(m_app.PointOf("InnerCircle") + vec2(0, 160));  // other rooms shine through the ring
    m_app.Step(40);
    EXPECT_FALSE(m_app.Shows("CircularButtonClose"));
    ASSERT_TRUE(open());
    m_app.Back();
    m_app.Step(40);
    EXPECT_FALSE(m_app.Shows("CircularButtonClose"));
    EXPECT_TRUE(Capture().Running());
    ASSERT_TRUE(open());
    KameraMovement::Instance()->Reset2DCam();
    const PlanRect& tile = PlanView::Instance()->Tiles()[0];
    const vec3 place(float(tile.Left + 1), 0, float(tile.Low + 1));
    m_app.Press(0, vec2(KameraMovement::Instance()->Current()->ToScreen(place)));
    m_app.Step(40);
    EXPECT_FALSE(m_app.Shows("CircularButtonClose"));
    m_app.Release(0);
    m_app.Step();
}

TEST_F(Selection, TheRadialMenuClosesWhenThePlanIsDragged) {
    Editor()->Mode = SceneMode::Raum2D;
    m_app.Step(2);
    Capture().Below<RoomMenu>()->OpenCircularMenu({400, 400});
    m_app.Step(40);
    ASSERT_TRUE(m_app.Shows("CircularButtonClose"));
    const vec2 other(KameraMovement::Instance()->Current()->ToScreen({11.5f, 0, 0.5f}));
    m_app.Drag(other, other + vec2(0, 40));
    m_app.Step(40);
    EXPECT_FALSE(m_app.Shows("CircularButtonClose"));
}

TEST_F(Selection, TheRadialMenuFollowsThePlan) {
    m_app.Resize(1920, 1080);
    m_app.Step(60);
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    const auto fromRoom = [&] { return m_app.PointOf("InnerCircle") - vec2(cameras->Cam2D->ToScreen({3, 0, 3})); };
    Capture().Below<RoomMenu>()->OpenCircularMenu({900, 500});
    m_app.Step(40);
    const vec2 before = fromRoom();
    cameras->Drag({900, 500}, {960, 540});
    m_app.Step(2);
    EXPECT_NEAR(glm::distance(fromRoom(), before), 0, 1);
}

// The reason is shown over the title, where neither the arrows for the direction nor the keypad cover it.
TEST_F(Selection, ARefusedLengthSaysWhyWhileItIsTypedAgain) {
    Capture().Roomlist->OpenRoomlistContainer();
    m_app.Step(30);
    Walk().OpenLengths();
    m_app.Step(3);
    m_app.Type("0,1");
    m_app.Step();
    m_app.Tap("Next");
    m_app.Step(3);
    const float room = m_app.PointOf("DirectionPicker").x;
    EXPECT_LT(m_app.PointOf("LeftButton").x, room);
    EXPECT_GT(m_app.PointOf("RightButton").x, room);
    EXPECT_FALSE(m_app.Shows("InfoPanel"));
    m_app.Tap("LeftButton");
    m_app.Step(20);
    EXPECT_TRUE(m_app.Shows("A-Seite"));
    EXPECT_TRUE(m_app.Shows("InfoPanel"));
    EXPECT_EQ(KameraMovement::Instance()->Cam2D->View->Low.x, 0);  // the plan begins at the left edge, below the tree
}

TEST_F(Selection, ArrowsForADirectionStandBesideAHouseThatIsWiderThanTheScreen) {
    const auto cameras = KameraMovement::Instance();
    const auto at = [&](float x, float z) { return vec2(cameras->Cam2D->ToScreen({x, 0, z})); };
    while (at(12, 0).x - at(0, 0).x < 1280) cameras->Pinch({640, 400}, 1.1f);
    cameras->Drag(at(6, 5), {640, 560});
    Walk().AskDirection(Room->RaumWaende[0], true, [](WandAusrichtung) {});
    m_app.Step(2);
    const vec2 low = at(0, 0), high = at(12, 5);
    for (const char* button : {"LeftButton", "RightButton"})
        EXPECT_FALSE((Area{low, high - low}.Contains(m_app.PointOf(button)))) << button;
}

TEST_F(Selection, ArrowKeysChooseADirection) {
    using enum WandAusrichtung;
    const auto answer = [&](bool longer, Key key) {
        std::optional<WandAusrichtung> side;
        Walk().AskDirection(Room->RaumWaende[0], longer, [&](WandAusrichtung chosen) { side = chosen; });
        m_app.Step(2);
        m_app.Strike(Key::Up);  // ignored, as no arrow points up
        m_app.Strike(key);
        m_app.Step(2);
        return side;
    };
    EXPECT_EQ(answer(true, Key::Left), links);
    EXPECT_EQ(answer(false, Key::Left), rechts);
}

TEST_F(Selection, NothingIsLostWhileADirectionIsAskedFor) {
    m_app.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({2, 0, 2})));
    m_app.Step(2);
    ErzeugeElement(*Editor(), Room->RaumWaende[0], Brimova_Bauteil::Fenster, 3);
    Walk().OpenLengths();
    m_app.Step(3);
    m_app.Type("7");
    m_app.Strike(Key::Enter);
    m_app.Step(3);
    ASSERT_TRUE(m_app.Shows("LeftButton"));
    m_app.Strike(Key::Z, false, true);
    m_app.Step(2);
    EXPECT_FALSE(Room->Fenster().empty()) << "a step was undone";
    App::Quit();
    m_app.Step(2);
    EXPECT_FALSE(m_app.Quitting()) << "the typed length was lost";
}

TEST_F(Selection, AWallIsSeenAboveTheKeypadThatAsksForItsLength) {
    const auto height = [] { return KameraMovement::Instance()->Cam2D->ToScreen({3, 0, 0}).y; };
    const float before = height();
    for (const char* button : {"Abbrechen", "OK"}) {
        Walk().OpenLengths();
        m_app.Step(3);
        if (SettingsManager::ZahlenEingabeMode == 1) m_app.Tap("Rechner/Button Layer");  // to the larger keypad
        m_app.Step(3);
        EXPECT_GT(height(), before + 50);
        if (button == std::string("OK")) m_app.Type("7");
        m_app.Step();
        m_app.Tap(button);
        m_app.Step(3);
        EXPECT_FLOAT_EQ(height(), before);
    }
    EXPECT_TRUE(m_app.Shows("DirectionPicker")) << "the question for the direction follows";
    SettingsManager::ZahlenEingabeMode = 1;
}

TEST_F(Selection, TheKeypadsArrowsLeadToWallsOutOfSight) {
    const auto cameras = KameraMovement::Instance();
    cameras->Pinch(Middle, 4);
    Walk().OpenLengths();
    for (int number = 0; number < 4; ++number) {
        m_app.Step(3);
        const PlanWall wall =
            std::ranges::find(Room->RaumWaende, number, [](const Wand& each) { return *each.SortNum; })->Plan();
        const vec3 middle = wall.At(wall.Center(), wall.Line).ToVector3();
        const Area seen{{50, 300}, {1180, 450}};  // below the title and above the keypad
        EXPECT_TRUE(seen.Contains(vec2(cameras->Cam2D->ToScreen({middle.x, 0, middle.z})))) << number;
        m_app.Tap("Next");
    }
}

TEST_F(Selection, ARoomIsMeasuredByKeysAlone) {
    Walk().OpenLengths();
    m_app.Step(3);
    const Decimal closed = Room->RaumWaende[1].Laenge;
    for (const auto& [length, goesOn, direction] :
         {std::tuple("7", Key::Tab, Key::Left), {"9", Key::Tab, Key::Escape}, {"6,5", Key::Enter, Key::Left}}) {
        m_app.Type(length);
        for (const Key key : {goesOn, direction}) {
            m_app.Strike(key);
            m_app.Step(3);
        }
    }
    EXPECT_EQ(Room->RaumWaende[0].Laenge, 6.5_d);
    EXPECT_EQ(Room->RaumWaende[1].Laenge, closed);
    EXPECT_FALSE(m_app.Shows("D-Seite"));
}

TEST_F(Selection, AClickOnAnotherRoomStoresTheTypedLength) {
    Walk().OpenLengths();
    m_app.Step(3);
    m_app.Type("7");
    m_app.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({9, 0, 2})), -1);
    m_app.Step(3);
    m_app.Tap("LeftButton");
    m_app.Step(3);
    EXPECT_EQ(Room->RaumWaende[0].Laenge, 7);
    EXPECT_NE(*Editor()->Room, Room);
    EXPECT_FALSE(m_app.Shows("A-Seite"));
}

TEST_F(Selection, KeysOnThePlanDoNotOpenALength) {
    m_app.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({2, 0, 2})));
    m_app.Step(2);
    ErzeugeElement(*Editor(), Room->RaumWaende[0], Brimova_Bauteil::Fenster, 3);
    m_app.Strike(Key::Z, false, true);
    m_app.Step();
    EXPECT_TRUE(Room->Fenster().empty());
    m_app.Type("5");
    m_app.Step(2);
    EXPECT_FALSE(m_app.Shows("A-Seite"));
}

TEST_F(Selection, AClickOnAnotherRoomStoresTheOpenNumber) {
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Select(*Room);
    m_app.Step(60);
    KameraMovement::Instance()->Drag({900, 400}, {600, 400});  // moves the plan clear of the drawer
    m_app.Tap("Raumhöhe");
    m_app.Type("2,7");
    m_app.Step();
    m_app.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({9, 0, 1})), -1);
    m_app.Step(2);
    EXPECT_EQ(Room->Raumhoehe, 2.7);
    EXPECT_EQ(Editor()->Room->Raw(), &House().getGeschoss(1)->Raeume[1]);
}

TEST_F(Selection, TheAssistantAsksForLengthsAndPlacesElements) {
    Editor()->Tool = KonstruktionsModi::Assistent;
    Walk().StartAssistent();
    m_app.Step(3);
    m_app.Back();
    m_app.Step(3);
    EXPECT_TRUE(Room->Heizkoerper().empty()) << "a cancelled assistant places nothing";
    Walk().StartAssistent();
    m_app.Step(3);
    EXPECT_FALSE(m_app.Shows("Toolbar"));
    m_app.Type("7");
    m_app.Step();
    m_app.Tap("OK");
    m_app.Step(3);
    EXPECT_TRUE(m_app.Shows("In welche Richtung verlängern?"));
    EXPECT_FALSE(m_app.Shows("Toolbar"));
    m_app.Tap("RightButton/Button Layer");
    m_app.Step(5);
    EXPECT_TRUE(m_app.Shows("Toolbar"));
    EXPECT_EQ(Room->RaumWaende[0].Laenge, 7);
    EXPECT_EQ(Editor()->Mode, SceneMode::Raum2D);
    EXPECT_EQ(Room->Heizkoerper().size(), 1);
    m_app.Step(30);
    m_app.Tap("Cancel");
    EXPECT_EQ(Editor()->Mode, SceneMode::Raum2D) << "the button closes the drawer, not the mode";

    m_app.Step(30);
    Raum& other = House().getGeschoss(1)->Raeume[1];
    m_app.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({10, 0, 2})));
    m_app.Step(30);
    EXPECT_EQ(other.Heizkoerper().size(), 1) << "in this mode, a tap on a room places its elements at once";
}

TEST_F(Selection, AMeasuredRoomIsSeenBesideItsPropertiesAndThePlanReturnsForTheNextOne) {
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    const auto rightWall = [&] { return vec2(cameras->Cam2D->ToScreen({15, 0, 2})); };
    const auto measure = [&](int room, const std::string& length) {
        Editor()->Choose(&House().getGeschoss(1)->Raeume[room]);
        Walk().StartAssistent();
        m_app.Step(3);
        m_app.Type(length);
        m_app.Step();
        m_app.Tap("OK");
        m_app.Step(3);
        m_app.Tap("RightButton/Button Layer");
        m_app.Step(30);
    };
    const auto movesForTheNextRoom = [&] {
        const vec2 before = rightWall();
        Editor()->Mode = SceneMode::RaumGrundriss;
        return rightWall() != before;
    };
    const auto showsWholeHouse = [&] {
        const vec2 seen = rightWall();
        cameras->Reset2DCam();
        return seen == rightWall();
    };
    measure(1, "9");
    EXPECT_TRUE(Capture().FreePart().Contains(rightWall()));
    Capture().ResetToGroundFloor();
    EXPECT_TRUE(Capture().FreePart().Contains(rightWall())) << "after a visit to the project";
    EXPECT_TRUE(movesForTheNextRoom());
    EXPECT_TRUE(showsWholeHouse());

    Draw(1, {0, 12, 5, 25});
    Editor()->Mode = SceneMode::Raum2D;
    EXPECT_FALSE(movesForTheNextRoom()) << "the user has only looked at the other mode";
    measure(0, "6,5");
    movesForTheNextRoom();
    EXPECT_TRUE(showsWholeHouse()) << "the house has outgrown the screen";

    cameras->Drag({400, 400}, {430, 400});
    Editor()->Mode = SceneMode::Raum2D;
    EXPECT_FALSE(movesForTheNextRoom()) << "the user has moved the plan";
    const vec2 chosen = rightWall();
    measure(0, "6,4");
    EXPECT_EQ(rightWall(), chosen) << "the user has moved the plan";
}

}
