#include <SDL.h>

#include "EditorTest.h"
#include "editor/AutoElements.h"
#include "editor/CalcManager.h"
#include "editor/KameraMovement.h"
#include "editor/Shapes.h"
#include "editor/Storeys.h"
#include "engine/app/App.h"
#include "engine/app/OnScreen.h"
#include "engine/base/DevLog.h"
#include "engine/input/Feed.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "view/HouseView.h"
#include "view/Pick.h"
#include "view/PlanView.h"

namespace {

class TouchTest : public EditorTest {
protected:
    TouchTest() {
        DevLog::Observer = [](DevLog::Level level, std::string_view text) {
            if (level != DevLog::Level::Info) ADD_FAILURE() << text;
        };
        Assets::Add("tests/gallery");
        m_app.Open("plan");
        m_app.Step(2);
    }
    void TearDown() override { DevLog::Observer = nullptr; }

    // The pixel at which a point of the plan is shown. The point is in metres.
    vec2 At(float x, float z) const { return vec2(KameraMovement::Instance()->Current()->ToScreen({x, 0, z})); }
    std::string Rooms() const { return Ask("SELECT Name, Raumflaeche FROM Raum ORDER BY ID"); }
    void TapLater(vec2 pixel) {  // waits first: two quick taps would be a double click
        m_app.Step(15);
        m_app.Tap(pixel);
    }
    void Use(KonstruktionsModi tool, SceneMode mode = SceneMode::RaumGrundriss) {
        Editor->Mode = mode;
        Editor->Tool = tool;
        m_app.Step();
    }

    App m_app{{.Name = "editor-test", .Headless = true, .Size = {1280, 800}, .Data = Folder, .Assets = "assets"}};
};

}

TEST_F(TouchTest, RoomsAreDrawnByTapsAndDrags) {
    m_app.Tap(At(0, 0));
    EXPECT_EQ(Rooms(), "R1 4");
    m_app.Step(2);
    // A drag that begins on the length of a wall draws nothing.
    m_app.Drag(OnScreen::Named("Reach").at(0).Seen.Centre(), At(2.1f, 2.1f));
    EXPECT_EQ(Rooms(), "R1 4");
    EXPECT_FALSE(m_app.Shows("OK"));
    m_app.Drag(At(2.1f, 0), At(2.1f, 2.1f));
    EXPECT_EQ(Rooms(), "R1 4\nR2 8.2");
    m_app.Drag(At(0, 0), At(2.1f, 0));  // from R1 into R2, which joins them
    EXPECT_EQ(Rooms(), "R1 12.4");
    m_app.Press(0, At(-2.1f, 0));
    m_app.Step();
    m_app.Move(0, At(-2.1f, 2.1f));
    m_app.Step();
    EXPECT_TRUE(m_app.Shows("4,1 m"));
    m_app.Back();
    m_app.Step();
    EXPECT_FALSE(m_app.Shows("4,1 m"));
    m_app.Release(0);
    m_app.Step();
    EXPECT_EQ(Rooms(), "R1 12.4");
    m_app.Tap(At(-2.1f, 0));
    EXPECT_EQ(Rooms(), "R1 12.4\nR3 4") << "nothing can be drawn where a gesture was cancelled";
    Editor->Undo();
    m_app.Strike(Key('z'), false, true);
    m_app.Step();
    EXPECT_EQ(Rooms(), "R1 4\nR2 8.2");
}

TEST_F(TouchTest, RoomsShowTheirHeatingLoads) {
    Draw({"ab"});
    Draw({"a"}, House->AddFloorBrimova(2));
    const auto building = Record::First<Haus>("Projekt_UUID", ToDb(Project->UUID));
    building->LoadChildsDorvane();
    DataManager::Current_Haus = building;
    Editor->ResetVars();
    building->getGeschoss(1)->Raeume[0].RaumHeizlast = 1234.6;
    building->getGeschoss(2)->Raeume[0].RaumHeizlast = 800;
    const Ref<Object> canvas = Scene::New("Canvas");
    canvas->Add<Canvas>();
    HouseView::Instance()->Labels = canvas;
    const auto shown = [&](const char* load) {
        m_app.Step();
        return m_app.Shows(load);
    };
    EXPECT_FALSE(shown("1235 W"));
    CalcManager::Instance()->ShowRoomStamps(true);
    EXPECT_TRUE(shown("1235 W"));
    EXPECT_FALSE(shown("800 W")) << "the load of a room on another storey is shown on the plan";
    Editor->Storey = 2;
    EXPECT_TRUE(shown("800 W"));
    Editor->Mode = SceneMode::Raum3D;
    WallOf(building->getGeschoss(2)->Raeume[0], WandAusrichtung::links).Delete();  // as in a damaged file
    EXPECT_TRUE(shown("1235 W"));
    Editor->WholeHouse = false;
    EXPECT_FALSE(shown("1235 W")) << "the load of a hidden room is shown over a visible one";
    Editor->WholeHouse = true;
    CalcManager::Instance()->ShowRoomStamps(false);
    EXPECT_FALSE(shown("1235 W"));
}

TEST_F(TouchTest, TheLengthShownWhileDrawingIsThatOfTheRoom) {
    Storey->SetPlan({Cell({0, 3.17_d, 0, 2})});
    m_app.Step(60);
    m_app.Press(0, At(1, -1));
    m_app.Step();
    m_app.Move(0, At(2.9f, -1));
    m_app.Step();
    EXPECT_TRUE(m_app.Shows("3,07 m"));
    m_app.Release(0);
    m_app.Step();
    EXPECT_EQ(Room(1).RaumWaende.front().Inside().Length(), 3.07_d);
}

TEST_F(TouchTest, TheLengthShownWhileDrawingIsNotCoveredByControls) {
    m_app.Tap(At(0, 0));
    for (const auto& [corner, tile] : {std::pair(vec2(70, 630), vec2(-2.1f, 0)),
                                       {vec2(1250, 630), vec2(2.1f, 0)},
                                       {vec2(640, 30), vec2(0, -2.1f)}}) {
        KameraMovement::Instance()->Drag(At(tile.x, tile.y), corner);
        m_app.Step(2);
        m_app.Press(0, corner);
        m_app.Step(2);
        const Area live = OnScreen::Named("Live").at(0).Box, free = KameraMovement::Instance()->BetweenControls();
        const vec2 middle(640, 400);
        EXPECT_TRUE(glm::all(glm::greaterThanEqual(live.Low, middle + free.Low - 1.0f))) << corner.x;
        EXPECT_TRUE(glm::all(glm::lessThanEqual(live.High(), middle + free.High() + 1.0f))) << corner.x;
        EXPECT_FALSE(live.Contains(corner));
        m_app.Back();
        m_app.Release(0);
        m_app.Step();
    }
}

TEST_F(TouchTest, AGapBetweenRoomsBecomesARoomOrAPartOfOne) {
    Storey->SetPlan({Cell({0, 2, 0, 2}), Cell({2.6_d, 4.6_d, 0, 2})});
    m_app.Step(60);
    m_app.Tap(At(2.3f, 1));
    ASSERT_EQ(Storey->Raeume.size(), 3);
    EXPECT_EQ(Room(2).RaumWaende.front().Laenge, 0.5_d);
    Editor->Undo();
    m_app.Step(60);
    m_app.Drag(At(1, 1), At(2.3f, 1));
    EXPECT_EQ(Storey->Raeume.size(), 2);
    EXPECT_EQ(Room(0).RaumWaende.front().Laenge, 2.5_d);
}

TEST_F(TouchTest, AGestureEndsWhenStoreyWindowOrFocusChanges) {
    const std::function<void()> INTERRUPTIONS[] = {[&] { SetEtage(*Editor, 2); }, [&] { m_app.Resize(800, 1280); },
                                                   [] {
                                                       SDL_Event leaves{.type = SDL_WINDOWEVENT};
                                                       leaves.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
                                                       SDL_PushEvent(&leaves);
                                                   }};
    for (const auto& interrupt : INTERRUPTIONS) {
        m_app.Press(0, At(0, 0));
        m_app.Step();
        m_app.Move(0, At(0.5f, 0));
        m_app.Step();
        interrupt();
        m_app.Step();
        m_app.Release(0);
        m_app.Step();
        EXPECT_EQ(Rooms(), "") << &interrupt - INTERRUPTIONS;
    }
}

TEST_F(TouchTest, APressThatSlipsOntoAControlDrawsNothing) {
    m_app.Tap(At(0, 0));
    m_app.Tap(At(2.1f, 0));
    m_app.Step(2);
    const Area length = OnScreen::Named("Reach").at(1).Box;  // the label with the length of the wall between both rooms
    const vec2 edge(length.Low.x, length.Centre().y);
    m_app.Press(0, edge - vec2(4, 0));
    m_app.Step();
    m_app.Move(0, edge + vec2(4, 0));
    m_app.Release(0);
    m_app.Step(2);
    m_app.Strike(Key('z'), false, true);
    m_app.Step();
    EXPECT_EQ(Rooms(), "R1 4");
}

TEST_F(TouchTest, NothingIsDrawnBeneathADrawer) {
    m_app.Tap(At(0, 0));
    KameraMovement::Instance()->Cam2D->View = Area{{0.5f, 0}, {0.5f, 1}};
    std::vector<std::string> drawn;
    for (const float end : {641, 10}) {
        m_app.Step(60);
        const vec2 beside = At(-2.1f, 0);
        m_app.Drag(beside, {end, beside.y});
        drawn.push_back(Ask("SELECT sum(Raumflaeche) FROM Raum"));
        Editor->Undo();
    }
    EXPECT_EQ(drawn[0], drawn[1]);
}

TEST_F(TouchTest, ChoosingAToolDoesNotMoveThePlan) {
    Draw({"ab"});
    Use(KonstruktionsModi::Bauteile, SceneMode::Raum2D);
    KameraMovement::Instance()->Drag(At(0, 0), At(1, 1));
    const vec2 before = At(0, 0);
    Use(KonstruktionsModi::Loeschen, SceneMode::Raum2D);
    EXPECT_EQ(At(0, 0), before) << "the next tap would delete something else";
}

TEST_F(TouchTest, ThePlanCanShowTheChosenRoomInItsMiddle) {
    Draw({"abb"});
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    const vec2 before = At(0, 0);
    cameras->cam2DfocusSelectedRoom();
    EXPECT_EQ(At(0, 0), before) << "no room is chosen";
    Editor->Choose(&Room(1));
    cameras->Save2DCamValues();
    cameras->cam2DfocusSelectedRoom();
    const Area view = cameras->Cam2D->Pixels();
    EXPECT_NEAR(glm::distance(At(4.2f, 1.05f), view.Centre()), 0, 1);
    const float width = At(6.3f, 0).x - At(2.1f, 0).x;
    EXPECT_GT(width, view.Size.x / 8);
    EXPECT_LT(width, view.Size.x / 4);
    const vec2 focused = At(0, 0);
    House->AddFloorBrimova(2);
    for (const int storey : {2, 1}) {
        Editor->Storey = storey;
        cameras->cam2DfocusSelectedRoom();
        EXPECT_EQ(At(0, 0), focused) << storey;
    }

    cameras->RestoreSaved2DCamValues();
    m_app.Resize(800, 1280);
    m_app.Step(2);
    const vec2 turned = At(0, 0);
    cameras->Reset2DCam();
    EXPECT_EQ(At(0, 0), turned) << "the plan no longer fits itself into the window";
}

TEST_F(TouchTest, ThePlanFollowsTheFingerAndTheWheel) {
    m_app.Tap(At(0, 0));
    const vec2 beside = At(6, 3);
    m_app.Drag(beside, beside + vec2(100, 50));
    EXPECT_NEAR(glm::distance(At(6, 3), beside + vec2(100, 50)), 0, 1);

    const vec2 corner = At(1, 1);
    const float before = glm::distance(At(2, 1), corner);
    m_app.Move(-1, corner);
    m_app.Wheel(3);
    m_app.Step();
    EXPECT_NEAR(glm::distance(At(1, 1), corner), 0, 1);
    const float metre = glm::distance(At(2, 1), corner);
    EXPECT_GT(metre, before * 1.2f);
    m_app.Move(-1, OnScreen::Named("WalllengthInput")[0].Box.Centre());
    m_app.Wheel(1);
    m_app.Step();
    EXPECT_GT(glm::distance(At(2, 1), At(1, 1)), metre * 1.05f);

    const vec2 left = At(0, 0), right = At(0.7f, 0);
    m_app.Press(0, left);
    m_app.Press(1, right);
    m_app.Step();
    m_app.Move(0, left - vec2(40, 0));
    m_app.Move(1, right + vec2(40, 0));
    m_app.Step();
    EXPECT_NEAR(glm::distance(At(0, 0), left - vec2(40, 0)), 0, 2);
    EXPECT_NEAR(glm::distance(At(0.7f, 0), right + vec2(40, 0)), 0, 2);
    m_app.Release(0);
    m_app.Release(1);
    m_app.Step();
    EXPECT_EQ(Rooms(), "R1 4");
}

TEST_F(TouchTest, NoSwipeMovesAllRoomsOutOfSight) {
    m_app.Tap(At(0, 0));
    for (int swipe = 0; swipe < 3; ++swipe) m_app.Drag({1000, 600}, {200, 200});
    EXPECT_TRUE(KameraMovement::Instance()->Cam2D->Pixels().Contains(At(0, 0)));

    House->AddFloorBrimova(2).SetPlan({Cell({-22, -20, 0, 2})});
    SetEtage(*Editor, 2);
    m_app.Step();
    EXPECT_TRUE(KameraMovement::Instance()->Cam2D->Pixels().Contains(At(-21, 1))) << "the other storey is out of sight";
}

TEST_F(TouchTest, TwoFingersZoomWhereverTheyBegin) {
    Draw({"ab"});
    Editor->Choose(&Room(0));
    const std::string before = Rooms();
    enum Place { OnLength, OnTile, InRoom };
    for (const auto& [first, second] :
         {std::pair(OnLength, OnLength), {OnLength, OnTile}, {OnTile, OnLength}, {OnLength, InRoom}}) {
        SCOPED_TRACE(std::to_string(first) + " " + std::to_string(second));
        m_app.Step(60);
        const auto lengths = OnScreen::Named("WalllengthInput");
        const auto place = [&](Place what, int finger) {
            return what == OnLength ? lengths.at(finger).Seen.Centre() : what == OnTile ? At(1, -1) : At(3, 1);
        };
        const vec2 from[] = {place(first, 0), place(second, 1)};
        const float metre = glm::distance(At(1, 0), At(0, 0));
        for (const int finger : {0, 1}) {
            m_app.Press(finger, from[finger]);
            m_app.Step(finger);
        }
        for (int step = 1; step <= 8; ++step) {
            for (const int finger : {0, 1})
                m_app.Move(finger, from[finger] + (from[finger] - from[1 - finger]) * (0.05f * float(step)));
            m_app.Step();
        }
        EXPECT_GT(glm::distance(At(1, 0), At(0, 0)), metre * 1.1f);
        m_app.Release(0);
        m_app.Step();
        m_app.Move(1, At(1, 1));  // the second finger moves on alone
        m_app.Step();
        m_app.Release(1);
        m_app.Step();
        EXPECT_EQ(Rooms(), before);
        EXPECT_FALSE(m_app.Shows("OK")) << "a length is asked for";
        KameraMovement::Instance()->Reset2DCam();
    }
}

TEST_F(TouchTest, ASecondFingerDrawsNothingWhileOneIsOnAControl) {
    Draw({"a.b"});
    const std::string before = Rooms();
    const auto control = Scene::New("Control")->Add<Button>();
    control->Host().SetParent(Scene::Find("Plan"), Keep::Local);
    control->Get<Rect>()->Size = {60, 60};
    control->Get<Rect>()->At = {-500, 200};
    m_app.Step(2);
    for (const bool controlFirst : {true, false}) {
        const int onControl = controlFirst ? 0 : 1, onPlan = 1 - onControl;
        for (const int finger : {0, 1}) {
            m_app.Press(finger, finger == onPlan ? At(1, 1) : control->Get<Rect>()->ScreenBox().Centre());
            m_app.Step();
        }
        m_app.Move(onPlan, At(5, 1));
        m_app.Step();
        for (const int finger : {onControl, onPlan}) {
            m_app.Release(finger);
            m_app.Step();
        }
        EXPECT_EQ(Rooms(), before) << controlFirst;
    }
}

TEST_F(TouchTest, ThePlanCanBeMovedWithEveryTool) {
    Draw({"ab"});
    const auto follows = [&](const auto& gesture) {
        const vec2 movement(60, 40), before = At(1, 1);
        gesture(At(1, 1), movement);
        const bool moved = glm::distance(At(1, 1), before + movement) < 2;
        KameraMovement::Instance()->Reset2DCam();
        return moved;
    };
    const auto oneFinger = [&](vec2 from, vec2 movement) { m_app.Drag(from, from + movement); };
    const auto twoFingers = [&](vec2 from, vec2 movement) {
        for (const int finger : {0, 1}) m_app.Press(finger, from + vec2(80 * finger, 0));
        m_app.Step();
        for (const int finger : {0, 1}) m_app.Move(finger, from + movement + vec2(80 * finger, 0));
        m_app.Step();
        for (const int finger : {0, 1}) m_app.Release(finger);
        m_app.Step(2);  // a frame handles only one release
    };
    const auto rightButton = [&](vec2 from, vec2 movement) {
        m_app.Move(-1, from);  // moves and presses within one frame, as a quick hand does
        Input::Feed::OtherButton(true);
        m_app.Step();
        m_app.Move(-1, from + movement);
        m_app.Step();
        Input::Feed::OtherButton(false);
        m_app.Step();
    };
    using enum KonstruktionsModi;
    for (const auto& [tool, mode] : {std::pair(Bauen, SceneMode::RaumGrundriss),
                                     {Loeschen, SceneMode::RaumGrundriss},
                                     {Kamera, SceneMode::Raum2D},
                                     {Bauteile, SceneMode::Raum2D}}) {
        SCOPED_TRACE(int(tool));
        Use(tool, mode);
        EXPECT_TRUE(follows(twoFingers));
        EXPECT_TRUE(follows(rightButton));
        EXPECT_TRUE(mode == SceneMode::RaumGrundriss || follows(oneFinger));
    }
    EXPECT_EQ(Rooms(), "R1 4\nR2 4");
}

TEST_F(TouchTest, ASwipeJoinsAllRoomsThatItCrosses) {
    Draw({"abc"});
    m_app.Step(2);
    m_app.Press(0, At(1, 1));
    m_app.Step();
    m_app.Move(0, At(5, 1));
    m_app.Step();
    EXPECT_EQ(Editor->HighlightOf(Room(1)), RoomHighlight::ToJoin);
    m_app.Release(0);
    m_app.Step();
    EXPECT_EQ(Rooms(), "R1 12.4");
}

TEST_F(TouchTest, ADragMakesARoomOfTheTilesThatItCrosses) {
    m_app.Drag(At(0, 0), At(4.2f, -4.2f));
    EXPECT_EQ(Rooms(), "R1 4") << "tiles that touch only at a corner have been joined";
    Editor->Undo();
    m_app.Step(60);

    m_app.Press(-1, At(0, 0));
    m_app.Step();
    for (const vec2 pixel : {At(2.1f, 0), At(2.1f, 2.1f)}) m_app.Move(-1, pixel);  // both in one long frame
    m_app.Release(-1);
    m_app.Step(2);
    ASSERT_EQ(Storey->Raeume.size(), 1);
    EXPECT_EQ(Room(0).Raumflaeche, 12.4_d);
    EXPECT_TRUE(Contains(Room(0).Plan(), {2.1_d, 0, 0}));
}

TEST_F(TouchTest, DrawingDoesNotMoveThePlan) {
    const vec2 before = At(0, 0);
    Draw({"aaaaaaaaaa", "aaaaaaaaaa"});
    m_app.Tap(At(1, -1));
    m_app.Step(60);
    EXPECT_EQ(Storey->Raeume.size(), 2);
    EXPECT_EQ(At(0, 0), before);
}

TEST_F(TouchTest, NoRoomIsDrawnOverAnother) {
    m_app.Press(0, At(0, 0));
    m_app.Step();
    m_app.Release(0);
    m_app.Press(1, At(0.7f, 0.7f));  // a second finger comes before the new room is on the screen
    m_app.Step();
    m_app.Release(1);
    m_app.Step();
    EXPECT_EQ(Rooms(), "R1 4");

    m_app.Press(0, At(-2.1f, 0));
    m_app.Step();
    m_app.Move(0, At(-2.1f, 1));
    m_app.Step();
    Storey->SetPlan({Room(0).Plan(), Cell({-3.1_d, -1, -1, 1})});  // the plan changes while the finger draws
    m_app.Release(0);
    m_app.Step();
    EXPECT_EQ(Rooms(), "R1 4\nR2 3.8");

    SetEtage(*Editor, 2);
    m_app.Step();
    m_app.Press(0, At(0, 0));
    m_app.Step();
    SetEtage(*Editor, 1);
    m_app.Release(0);
    m_app.Step();
    EXPECT_EQ(Rooms(), "R1 4\nR2 3.8");
}

TEST_F(TouchTest, AFastSwipeSkipsNoRoom) {
    Draw({"abcde"});
    Use(KonstruktionsModi::Loeschen);
    m_app.Press(0, At(1, 1));
    m_app.Step();
    m_app.Move(0, At(9, 1));
    m_app.Release(0);
    m_app.Step();
    EXPECT_EQ(Editor->HighlightOf(Room(0)), RoomHighlight::Plain) << "the boiler room stays";
    for (int room = 1; room < 5; ++room) EXPECT_EQ(Editor->HighlightOf(Room(room)), RoomHighlight::ToDelete) << room;
}

TEST_F(TouchTest, ADiagonalDragSaysThatItsPartsMustBeConnected) {
    m_app.Tap(At(0, 0));
    TakeSaid();
    m_app.Press(0, At(0, 2.1f));
    m_app.Step();
    m_app.Move(0, At(2.1f, 0));
    m_app.Release(0);
    m_app.Step();
    EXPECT_EQ(Rooms(), "R1 4\nR2 4");
    EXPECT_EQ(TakeSaid(), "shows R2\nRaum R2 wurde erstellt. Neue Teilstücke müssen untereinander verbunden sein!\n");
}

TEST_F(TouchTest, ATapOnTheBoilerChoosesItWithEachTool) {
    Draw({"ab"});
    House->Waermeerzeuger().SetAufstellraum(Room(0));
    const Vector3d boiler = *House->Waermeerzeuger().Position();
    const std::pair<KonstruktionsModi, SceneMode> tools[] = {{KonstruktionsModi::Bauen, SceneMode::RaumGrundriss},
                                                             {KonstruktionsModi::Kamera, SceneMode::Raum2D},
                                                             {KonstruktionsModi::Bauteile, SceneMode::Raum2D}};
    for (const auto& [tool, mode] : tools) {
        Use(tool, mode);
        Editor->Choose(&Room(1));
        TakeSaid();
        TapLater(At(float(boiler.x), float(boiler.z)));
        EXPECT_EQ(TakeSaid(), "shows an element or the boiler\n") << int(tool);
    }
}

TEST_F(TouchTest, EachToolDoesItsWork) {
    Draw({"ab"});
    Use(KonstruktionsModi::Bauteile, SceneMode::Raum2D);
    Editor->AssetModus = Brimova_Bauteil::Tuer;
    m_app.Tap(At(2.1f, 1));
    EXPECT_EQ(TakeSaid(), "Tür zum Raum R1 hinzugefügt\n") << "the properties of the room replace those of the preset";
    ASSERT_EQ(Room(1).Tueren().size(), 1);
    m_app.Tap(At(3.1f, 1));
    EXPECT_EQ(TakeSaid(), "Zum Setzen eine Wand antippen\n");

    Use(KonstruktionsModi::Kamera, SceneMode::Raum2D);
    m_app.Tap(At(3.5f, 1.5f));
    EXPECT_EQ(Editor->Room->Raw(), &Room(1));

    Use(KonstruktionsModi::Loeschen, SceneMode::Raum2D);
    m_app.Tap(At(2.1f, 1));
    EXPECT_EQ(Room(1).Tueren().size(), 0);
    m_app.Tap(At(3.5f, 1));
    EXPECT_EQ(Editor->HighlightOf(Room(1)), RoomHighlight::ToDelete);
    m_app.Tap("Ja");
    EXPECT_EQ(Rooms(), "R1 4");
}

TEST_F(TouchTest, ADragRightAfterATapDraws) {
    m_app.Tap(At(0, 0));
    m_app.Drag(At(0, 0), At(2.1f, 0));
    EXPECT_EQ(Rooms(), "R1 8.2");
}

TEST_F(TouchTest, ADoubleClickDeletesAHeaterButNotTheRoomBelow) {
    Draw({"ab"});
    ErzeugeElement(*Editor, WallOf(Room(1), WandAusrichtung::rechts), Brimova_Bauteil::Heizung, 1);
    Use(KonstruktionsModi::Loeschen, SceneMode::Raum2D);
    for (int i = 0; i < 2; ++i) m_app.Tap(At(4, 1));
    EXPECT_EQ(Room(1).Heizkoerper().size(), 0);
    EXPECT_FALSE(m_app.Shows("Raum löschen?"));
    EXPECT_EQ(Editor->HighlightOf(Room(1)), RoomHighlight::Plain);
}

TEST_F(TouchTest, ATapThatSlipsActsOnWhatWasPressed) {
    Draw({"ab"});
    ErzeugeElement(*Editor, WallOf(Room(1), WandAusrichtung::rechts), Brimova_Bauteil::Heizung, 1);
    const auto slip = [&](vec2 from, vec2 to) {
        m_app.Step(60);
        m_app.Press(0, from);
        m_app.Step();
        m_app.Move(0, to);
        m_app.Release(0);
        m_app.Step(2);
    };
    Use(KonstruktionsModi::Loeschen, SceneMode::Raum2D);
    const vec2 heater = At(3.88f, 1);
    float reach = 0;
    while (Pick(KameraMovement::Instance()->Current()->Ray(heater - vec2(reach, 0)), Only(Seen::Heizung))) ++reach;
    slip(heater - vec2(reach + 1, 0), heater - vec2(reach - 3, 0));
    EXPECT_TRUE(m_app.Shows("Raum löschen?"));
    EXPECT_EQ(Room(1).Heizkoerper().size(), 1);
    m_app.Tap("Nein");
    EXPECT_EQ(Editor->HighlightOf(Room(1)), RoomHighlight::Plain) << "it still looks as if it were deleted";
    slip(heater, At(3, 1));
    EXPECT_FALSE(m_app.Shows("Raum löschen?"));
    EXPECT_EQ(Room(1).Heizkoerper().size(), 1);
    slip(heater, heater + vec2(0, 10));
    EXPECT_EQ(Room(1).Heizkoerper().size(), 0);

    Use(KonstruktionsModi::Bauen);
    Editor->Choose(nullptr);
    slip(At(1, 0) - vec2(0, 3), At(1, 0) + vec2(0, 3));
    EXPECT_EQ(Rooms(), "R1 4\nR2 4\nR3 4");
}

TEST_F(TouchTest, TheBoilerRoomCannotBeDeleted) {
    Draw({"abc"});
    Use(KonstruktionsModi::Loeschen);
    m_app.Tap(At(1, 1));
    EXPECT_EQ(TakeSaid(), "Der Aufstellraum kann nicht gelöscht werden\n");
    const auto deleteAll = [&](int language) {
        I18n_String::Language = language;
        m_app.Drag(At(1, 1), At(5, 1));
        m_app.Tap(language ? "Yes" : "Ja");
        I18n_String::Language = 0;
        EXPECT_EQ(Rooms(), "R1 4");
        return TakeSaid();
    };
    EXPECT_EQ(deleteAll(1), "shows R1\nDeleted rooms R2, R3. Boiler room can't be deleted\n");
    Editor->Undo();
    TakeSaid();
    EXPECT_EQ(deleteAll(0), "Räume R2, R3 wurden gelöscht. Der Aufstellraum kann nicht gelöscht werden\n");

    Editor->Undo();
    for (const auto& [storey, where] : {std::pair(2, "darüberliegende"), {0, "darunterliegende"}}) {
        Draw({"a"}, House->AddFloorBrimova(storey));
        TakeSaid();
        m_app.Drag(At(1, 1), At(5, 1));
        EXPECT_NE(TakeSaid().find(where), std::string::npos) << where;
        EXPECT_FALSE(m_app.Shows("Räume löschen?"));
    }
}

TEST_F(TouchTest, ASecondTapDeselectsAnElementOnlyOnThePlan) {
    Draw({"aa"});
    Element& window = *ErzeugeElement(*Editor, WallOf(Room(0), WandAusrichtung::rechts), Brimova_Bauteil::Fenster, 1);
    const auto tapTwice = [&](SceneMode mode) {
        Use(KonstruktionsModi::Kamera, mode);
        Editor->Element = nullptr;
        for (float x = 0; x < 1280; x += 4)
            for (float y = 0; y < 800; y += 4)
                if (Pick(KameraMovement::Instance()->Current()->Ray({x, y}), Only(Seen::Fenster))) {
                    TakeSaid();
                    m_app.Tap(vec2(x, y));
                    TapLater(vec2(x, y));
                    return TakeSaid();
                }
        return std::string("it is not seen");
    };
    const std::string shown = "shows an element or the boiler\n";
    EXPECT_EQ(tapTwice(SceneMode::Raum2D), shown);
    EXPECT_EQ(*Editor->Element, nullptr);
    EXPECT_EQ(tapTwice(SceneMode::Raum3D), shown + shown);
    EXPECT_EQ(*Editor->Element, &window);
}

TEST_F(TouchTest, AChosenDoorSlidesAlongItsWall) {
    Draw({"aa", "bb"});
    Element& door = *ErzeugeElement(*Editor, WallOf(Room(0), WandAusrichtung::unten), Brimova_Bauteil::Tuer, 1);
    ErzeugeElement(*Editor, WallOf(Room(1), WandAusrichtung::oben), Brimova_Bauteil::Heizung, 3);
    Use(KonstruktionsModi::Kamera, SceneMode::Raum2D);
    const auto drag = [&](float from, float to) {
        m_app.Drag(At(from, 2.1f), At(to, 2.1f));
        return door.Along();
    };
    EXPECT_EQ(drag(1, 1.5f), 1);  // a door must be chosen before it slides
    Editor->Element = &door;
    m_app.Step();
    EXPECT_EQ(drag(1, -3), 0.55_d);    // stops at the end of the wall
    EXPECT_EQ(drag(0.7f, 4), 1.99_d);  // stops before the radiator on the other side
    EXPECT_EQ(drag(1.7f, 0.7f), 0.99_d) << "the centre of the door has jumped to the finger";
    EXPECT_EQ(Reopened(), Text(*House));
    for (int drags = 0; drags < 3; ++drags) Editor->Undo();
    EXPECT_EQ(door.Along(), 1);
}

TEST_F(TouchTest, ADragKeepsItsElementWhenAnotherIsChosen) {
    Draw({"aa"});
    Element& window = *ErzeugeElement(*Editor, WallOf(Room(0), WandAusrichtung::unten), Brimova_Bauteil::Fenster, 1);
    Element& heater = *ErzeugeElement(*Editor, WallOf(Room(0), WandAusrichtung::oben), Brimova_Bauteil::Heizung, 1);
    const Decimal before = heater.Along();
    Use(KonstruktionsModi::Kamera, SceneMode::Raum2D);
    Editor->Element = &window;
    m_app.Step();
    m_app.Press(0, At(1, -0.05f));
    m_app.Step();
    m_app.Move(0, At(2, -0.05f));
    m_app.Step();
    Editor->Element = &heater;
    m_app.Step();
    m_app.Release(0);
    m_app.Step();
    EXPECT_EQ(window.Along(), 2);
    EXPECT_EQ(heater.Along(), before);

    Editor->Element = &window;
    m_app.Step();
    m_app.Press(0, At(2, -0.05f));
    m_app.Step();
    m_app.Move(0, At(3, -0.05f));
    m_app.Step();
    RaumVerlaengernVerkuerzen(*Editor, WallOf(Room(0), WandAusrichtung::unten), 2.9_d, WandAusrichtung::rechts);
    m_app.Release(0);
    m_app.Step();
    EXPECT_EQ(window.Along(), 2);
}

TEST_F(TouchTest, AWindowThatIsMovedInFrontOfAnotherRoomLeadsThere) {
    Draw({"aa", "b "});
    Element& window =
        *ErzeugeElement(*Editor, WallOf(Room(0), WandAusrichtung::unten), Brimova_Bauteil::Fenster, 3.3_d);
    Use(KonstruktionsModi::Kamera, SceneMode::Raum2D);
    Editor->Element = &window;
    m_app.Step();
    EXPECT_FALSE(window.ZweiteWand()) << "the window must lead outdoors first";
    m_app.Drag(At(3.3f, 2.1f), At(1, 2.1f));
    EXPECT_EQ(window.ZweiteWand(), &WallOf(Room(1), WandAusrichtung::oben));
}

TEST_F(TouchTest, ADoorStaysBetweenItsRooms) {
    Draw({"aa", "bc"});
    Element& door = *ErzeugeElement(*Editor, WallOf(Room(0), WandAusrichtung::unten), Brimova_Bauteil::Tuer, 1);
    Use(KonstruktionsModi::Kamera, SceneMode::Raum2D);
    Editor->Element = &door;
    m_app.Step();
    m_app.Drag(At(1, 2.1f), At(3.5f, 2.1f));
    EXPECT_EQ(door.Along(), 1.55_d);
}

TEST_F(TouchTest, HeatersArePlacedOnWalls) {
    Draw({"aabb", "aabb"});
    Use(KonstruktionsModi::Bauteile, SceneMode::Raum2D);
    m_app.Step(60);  // until the camera stands still
    Editor->AssetModus = Brimova_Bauteil::Heizung;
    for (const bool floorHeating : {false, true}) {
        Heizung::FUSSBODEN_VORLAGE_ACTIVE = floorHeating;
        Editor->Choose(&Room(0));
        TapLater(At(6.1f, 2));
        EXPECT_EQ(*Editor->Room, &Room(1));
        EXPECT_EQ(Room(1).Heizkoerper().size(), floorHeating);
        TapLater(At(6.1f, 4.1f));
        EXPECT_EQ(Room(1).Heizkoerper().size(), 1 + floorHeating);
    }
    TapLater(At(6.1f, 4.1f));
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = false;
    EXPECT_TRUE(TakeSaid().ends_with("Hier liegt bereits eine Fußbodenheizung\n"));
}

TEST_F(TouchTest, LengthLabelsDoNotOverlapInCorners) {
    Draw({"aa", " a"});
    Editor->Choose(&Room(0));
    m_app.Step(2);
    const auto labels = OnScreen::Named("WalllengthInput");
    ASSERT_EQ(labels.size(), 6);
    for (const auto& one : labels)
        for (const auto& other : labels) {
            const vec2 apart = glm::abs(one.Box.Centre() - other.Box.Centre());
            const vec2 sizes = (one.Box.Size + other.Box.Size) / 2.0f;
            EXPECT_TRUE(one.Object == other.Object || apart.x > sizes.x || apart.y > sizes.y);
        }
}

TEST_F(TouchTest, TilesAndRoomsBelowLengthLabelsCanBeTapped) {
    m_app.Tap(At(0, 0));
    for (const vec2 beside : {vec2(0, 2.1f), vec2(0, -2.1f), vec2(2.1f, 0), vec2(-2.1f, 0)}) {
        m_app.Tap(At(0, 0));
        m_app.Step(2);
        m_app.Tap(At(beside.x, beside.y));  // the free tile beside the label with the wall's length
        m_app.Step(2);
    }
    EXPECT_EQ(Rooms(), "R1 4\nR2 4\nR3 4\nR4 4\nR5 4");

    // Lengths can be edited only in the mode RaumGrundriss. In other modes, a tap on one chooses the room beneath it.
    Editor->Choose(&Room(0));
    Use(KonstruktionsModi::Kamera, SceneMode::Raum2D);
    m_app.Step(2);
    m_app.Tap(OnScreen::Named("WalllengthInput")[0].Box.Centre());
    EXPECT_NE(Editor->Room->Raw(), &Room(0));
}

TEST_F(TouchTest, LengthLabelsDoNotCoverTilesAtAnyZoom) {
    Draw({"aaaa", "aaaa", "aaaa"});
    Editor->Choose(&Room(0));
    for (int notches = 0; notches < 12; ++notches) {
        m_app.Move(-1, At(4, 3));
        m_app.Wheel(-1);
        m_app.Step(2);
        for (const PlanRect& tile : PlanView::Instance()->Tiles()) {
            const vec2 middle =
                (At(float(tile.Left), float(tile.Low)) + At(float(tile.Right), float(tile.High))) / 2.0f;
            for (const auto& label : OnScreen::Named("WalllengthInput"))
                EXPECT_FALSE(label.Box.Contains(middle)) << notches;
        }
    }
}

TEST_F(TouchTest, AllLengthsOfAFlatRoomAreShownInALongHouse) {
    Draw({"cc", "cc", "cc", "cc", "bb", "aa"});
    Editor->Choose(&Room(0));
    m_app.Step(60);  // until the camera stands still
    EXPECT_EQ(OnScreen::Named("WalllengthInput").size(), 4);
    EXPECT_GT(m_app.PointOf("12,7 m").x, m_app.PointOf("4,3 m").x) << "the length of the house is not beside it";
}

TEST_F(TouchTest, AllLengthsOfAHallAreShownOnASmallScreen) {
    m_app.Resize(800, 500);
    Draw({"lhwbb", "lhwbb", "lhhhh", "kkkkk", "kkkkk"});
    for (Raum& room : Editor->CurrentStorey().Raeume)
        if (room.RaumWaende.size() == 6) Editor->Choose(&room);
    for (const SceneMode mode : {SceneMode::RaumGrundriss, SceneMode::Raum2D}) {
        Use(KonstruktionsModi::Kamera, mode);
        m_app.Step(60);  // until the camera stands still
        EXPECT_EQ(OnScreen::Named("WalllengthInput").size(), 6) << int(mode);
    }
}

TEST_F(TouchTest, LengthLabelsDoNotCoverDoors) {
    Draw({"bb", "aa"});
    m_app.Step(20);
    Editor->AssetModus = Brimova_Bauteil::Tuer;
    Use(KonstruktionsModi::Bauteile, SceneMode::Raum2D);
    m_app.Tap(At(3, 2.1f));
    ASSERT_EQ(Room(0).Tueren().size(), 1);
    Editor->Choose(&Room(0));
    Use(KonstruktionsModi::Kamera, SceneMode::Raum2D);
    m_app.Step();
    const vec2 leaf = At(2.7f, 2.1f) + vec2(0, 20);
    for (const auto& label : OnScreen::Named("WalllengthInput")) EXPECT_FALSE(label.Box.Contains(leaf));
}

TEST_F(TouchTest, LengthLabelsDoNotCoverTheBoiler) {
    Draw({"aab", "ccd"});
    House->Waermeerzeuger().SetAufstellraum(Room(0));
    Editor->Choose(&Room(0));
    for (const SceneMode mode : {SceneMode::RaumGrundriss, SceneMode::Raum2D}) {
        Use(KonstruktionsModi::Kamera, mode);
        m_app.Step(2);
        const Vector3d boiler = *House->Waermeerzeuger().Position();
        for (const auto& label : OnScreen::Named("WalllengthInput"))
            EXPECT_FALSE(label.Box.Contains(At(float(boiler.x), float(boiler.z))));
    }
}

TEST_F(TouchTest, ADistantHouseFollowsTheFinger) {
    Draw({"aa"});
    Use(KonstruktionsModi::Kamera, SceneMode::Raum3D);
    const vec2 before = At(2, 1), horizon(640, 690);
    KameraMovement::Instance()->Pinch(horizon, 0.01f);
    const vec2 far = At(2, 1);
    EXPECT_LT(glm::distance(far, horizon), glm::distance(before, horizon));
    m_app.Drag(horizon, horizon - vec2(100, 50));
    EXPECT_NEAR(glm::distance(At(2, 1), far - vec2(100, 50)), 0, 60);
}

TEST_F(TouchTest, AStoreyIsSeenAloneOrInItsHouse) {
    Draw({"a"});
    KopiereRaumHelper(*Editor);  // copies the storey upwards and shows the copy
    Use(KonstruktionsModi::Kamera, SceneMode::Raum3D);
    const auto seesGroundFloor = [&](bool wholeHouse) {
        Editor->WholeHouse = wholeHouse;
        m_app.Step();
        const Ref<Camera> camera = KameraMovement::Instance()->Current();
        return Pick(camera->Ray(vec2(camera->ToScreen({1, 1, 0}))), Only(Seen::Raum)).HitRecord == &Room(0);
    };
    EXPECT_TRUE(seesGroundFloor(true));
    EXPECT_FALSE(seesGroundFloor(false));
}

TEST_F(TouchTest, AHighHouseIsSeenBelowTheButtons) {
    Draw({"aa"});
    for (int storey = 1; storey < 4; ++storey) KopiereRaumHelper(*Editor);
    Use(KonstruktionsModi::Kamera, SceneMode::Raum3D);
    const Ref<Camera> camera = KameraMovement::Instance()->Current();
    const float roof = 4 * float(STOREY_HEIGHT), buttons = 130;
    for (const vec2 corner : {vec2(0, 0), vec2(4, 0), vec2(0, 2), vec2(4, 2)})
        EXPECT_LT(camera->ToScreen({corner.x, roof, corner.y}).y, 800 - buttons);
    camera->View = {{0.7f, 0}, {0.3f, 1}};  // the viewport beside an open drawer
    m_app.Step();
    for (const vec2 corner : {vec2(0, 0), vec2(4, 0), vec2(0, 2), vec2(4, 2)})
        for (const float height : {0.0f, roof})
            EXPECT_TRUE(camera->Pixels().Contains(vec2(camera->ToScreen({corner.x, height, corner.y}))));
}
