#include "editor/CalcManager.h"
#include "editor/DeleteTool.h"
#include "editor/KameraMovement.h"
#include "engine/app/OnScreen.h"
#include "engine/device/Screen.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Ui.h"
#include "screens/room/RoomCaptureApp.h"
#include "screens/room/RoomMenu.h"
#include "support/HandheldGuard.h"
#include "ui/animation/DescriptionMove.h"
#include "ui/screens/MainView.h"
#include "view/Pick.h"

namespace {

using Modes = RoomCaptureApp;
using enum KonstruktionsModi;

TEST_F(Modes, OtherModesNeedARoom) {
    OpenRooms();
    const auto next = Capture().Find<Button>("ErfassungWeiter/Button Layer");
    EXPECT_FALSE(next->Interactable);
    m_app.Tap("Button3D/Button Layer");
    m_app.Step(20);
    EXPECT_TRUE(m_app.Shows("Erstellen Sie den Grundriss, bevor Sie mit der Erfassung fortfahren"));
    m_app.Tap("Eraser");
    m_app.Step();
    EXPECT_EQ(Editor()->Tool, Bauen);
    EXPECT_TRUE(Capture().Find<Toggle>("Construction")->On);
    EXPECT_TRUE(m_app.Shows("RoomHint"));
    EXPECT_EQ(Editor()->Mode, SceneMode::RaumGrundriss);

    m_app.Tap(Middle);
    m_app.Step();
    EXPECT_TRUE(next->Interactable);
    EXPECT_FALSE(m_app.Shows("RoomHint"));
    for (const char* caption : {"Bearbeiten", "Übersicht"}) {
        m_app.Tap("ErfassungWeiter/Button Layer");
        m_app.Step(20);
        EXPECT_TRUE(m_app.Shows(caption));
    }
    for (const char* caption : {"Bearbeiten", "Konstruieren"}) {
        m_app.Tap("ErfassungZurueck/Button Layer");
        m_app.Step(20);
        EXPECT_TRUE(m_app.Shows(caption));
    }
}

TEST_F(Modes, ThePlanStaysUprightWhileAFingerStillTurnsTheHouse) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    const Object& plan = KameraMovement::Instance()->Cam2D->Host();
    const quat upright = plan.Rotation();
    Editor()->Mode = SceneMode::Raum3D;
    m_app.Step(20);
    m_app.Press(1, m_app.PointOf("RotateLeft"));
    m_app.Step(5);
    Leave("ErfassungWeiter/Button Layer");  // takes the preview picture from the plan
    EXPECT_EQ(plan.Rotation(), upright);
}

TEST_F(Modes, TheHouseStaysInTheMiddleBesideTheTreeWhenZoomed) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum3D;
    Capture().Roomlist->OpenRoomlistContainer();
    m_app.Step(60);
    const Ref<Camera> camera = KameraMovement::Instance()->Cam3D;
    const vec3 before = camera->Host().Position();
    const float field = camera->FieldOfView;
    m_app.Press(1, m_app.PointOf("ZoomIn"));
    m_app.Step(5);
    m_app.Release(1);
    EXPECT_LT(*camera->FieldOfView, field);
    EXPECT_EQ(camera->Host().Position(), before);
}

TEST_F(Modes, ThePlanKeepsStoreysInTheirPlaces) {
    OpenRooms();
    Draw(1, {0, 30, 0, 4});
    Draw(-1, {0, 2, 0, 2});
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    const auto place = [&](int storey) {
        Editor()->Storey = storey;
        cameras->Reset2DCam();
        return vec2(cameras->Cam2D->ToScreen({1, 0, 1}));
    };
    EXPECT_EQ(place(-1), place(1));
}

TEST_F(Modes, EachFilterIn3DShowsOrHidesItsKind) {
    OpenRooms();
    Editor()->Mode = SceneMode::Raum3D;
    m_app.Step(20);
    m_app.Tap("FilterButton");
    m_app.Step(60);
    for (const auto& [caption, layer] : {std::pair("Wände", Seen::Wand),
                                         {"Decken", Seen::Decke},
                                         {"Türen", Seen::Tuer},
                                         {"Fenster", Seen::Fenster},
                                         {"Heizflächen", Seen::Heizung},
                                         {"Leitungen", Seen::Leitung},
                                         {"Beschriftung", Seen::Beschriftung}}) {
        const Layers before = KameraMovement::Instance()->Cam3D->Layers;
        m_app.Tap(caption);
        m_app.Step(2);
        const Layers now = KameraMovement::Instance()->Cam3D->Layers;
        EXPECT_NE(now.Has(layer), before.Has(layer)) << caption;
    }
}

TEST_F(Modes, EachModeShowsTheHeatingLoads) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3}).RaumHeizlast = 1234;
    CalcManager::Instance()->ShowRoomStamps(true);
    for (const SceneMode mode : {SceneMode::Raum3D, SceneMode::RaumGrundriss, SceneMode::Raum2D}) {
        Editor()->Mode = mode;
        m_app.Step(20);
        EXPECT_TRUE(m_app.Shows("1234 W")) << int(mode);
        EXPECT_EQ(m_app.Shows("85 °C"), mode == SceneMode::Raum3D) << "the label of the boiler";
    }
}

TEST_F(Modes, NothingIsRedrawnWhileNothingHappens) {
    OpenRooms();
    const auto expectRest = [&](const char* where) {
        m_app.Step(200);  // until all messages have gone
        const unsigned changes = Scene::Changes();
        m_app.Step(10);
        EXPECT_EQ(Scene::Changes(), changes) << where;
    };
    Capture().Roomlist->ShowStartMode();
    expectRest("the table, over the mark for the first room");
    Capture().Roomlist->CloseFullscreenGrid();
    m_app.Step(60);
    Draw(1, {0, 4, 0, 3});
    for (const char* mode : {"ButtonGrundriss", "Button2D", "Button3D"}) {
        m_app.Tap(mode + std::string("/Button Layer"));
        expectRest(mode);
    }
}

TEST_F(Modes, PropertiesStayOpenInTheNextMode) {
    OpenRooms();
    Editor()->SelectRaum(Draw(1, {0, 4, 0, 3}));
    Capture().Properties->Open();
    m_app.Step(30);
    m_app.Tap("ErfassungWeiter/Button Layer");
    m_app.Step(60);
    EXPECT_FALSE(Capture().Properties->IsClosed());
}

TEST_F(Modes, TheNextButtonClosesThePropertiesAfterTheLastElement) {
    OpenRooms();
    Raum& room = Draw(1, {0, 4, 0, 3});
    RaumFenster::Create(room.RaumWaende.front(), 2);
    for (const char* button : {"Button3D", "ErfassungZurueck"}) {
        m_app.Tap(button + std::string("/Button Layer"));
        m_app.Step(20);
    }
    Capture().Select(room);
    m_app.Step(30);
    for (int i = 0; i < 2; ++i) {  // to the window, then to the end
        m_app.Tap("NextButton/Button Layer");
        m_app.Step(30);
    }
    EXPECT_TRUE(Capture().Properties->IsClosed());
    EXPECT_EQ(Editor()->Mode, SceneMode::Raum2D);
}

TEST_F(Modes, ATapOnItsHandleOpensAndClosesTheTree) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    m_app.Step(30);  // until the help has gone
    for (const auto stop : {RoomlistDrawer::Tree, RoomlistDrawer::Closed}) {
        m_app.Tap("Puller");
        m_app.Step(30);
        EXPECT_EQ(Capture().Roomlist->CurrentStop(), stop);
    }
}

TEST_F(Modes, ThePropertiesLieOverThePlan) {
    m_app.Resize(720, 480);
    OpenRooms();
    Raum& room = Draw(1, {0, 8, 0, 6});
    Editor()->Mode = SceneMode::Raum2D;
    m_app.Step(30);
    m_app.Tap("Puller");
    m_app.Step(30);
    const auto corners = [] {
        const Ref<Camera> camera = KameraMovement::Instance()->Cam2D;
        return std::pair(camera->ToScreen({0, 0, 0}), camera->ToScreen({8, 0, 6}));
    };
    const auto before = corners();
    Capture().Select(room);
    m_app.Step(60);
    EXPECT_FALSE(Capture().Properties->IsClosed());
    EXPECT_EQ(corners(), before);

    Editor()->Mode = SceneMode::RaumGrundriss;  // the mode with the longest toolbar
    Capture().ShowProperties(room);
    m_app.Step(60);
    const auto box = [](const char* name) { return Capture().Find<Rect>(name)->ScreenBox(); };
    EXPECT_GE(box("Toolbar").Low.y, box("PanelEtage").High().y);
}

TEST_F(Modes, OnlyTheDrawersMakeRoomForTheOnScreenKeyboard) {
    OpenRooms();
    Raum& room = Draw(1, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Select(room);
    m_app.Step(60);
    const auto fromAbove = [](float y) { return float(Screen::Size().y) - y; };
    const auto places = [&] {
        const vec2 house(KameraMovement::Instance()->Cam2D->ToScreen({2, 0, 1}));
        return vec3(house.x, fromAbove(house.y), fromAbove(Capture().Find<Rect>("PanelEtage")->ScreenBox().Low.y));
    };
    const vec3 before = places();
    const Ref<ViewController> screen = Capture().Properties->Screens->CurrentViewController();
    Ui::Select(screen->Below<InputField>()->Host());
    auto device = std::make_optional<HandheldGuard>();
    m_app.Resize(1280, 400);
    m_app.Step(30);
    EXPECT_NEAR(glm::distance(places(), before), 0, 1);
    EXPECT_NEAR(screen->Above<MainView>()->Get<Rect>()->ScreenBox().Low.y, 0, 1)
        << "the screen in the drawer ends above the keyboard";
    Ui::Select(nullptr);
    device.reset();
    m_app.Resize(1280, 800);
    m_app.Step(30);
    EXPECT_NEAR(glm::distance(places(), before), 0, 1);
}

TEST_F(Modes, HelpLabelsNeverCoverEachOtherNorHideBelowOtherControls) {
    const auto check = [&](std::size_t least) {
        m_app.Step(60);
        std::vector<OnScreen::VisibleObject> labels = OnScreen::All();
        std::erase_if(labels, [](const auto& thing) {
            const std::string& name = thing.Object->Name;
            return !thing.Object->template Get<DescriptionMove>() && name != "ScreenShotButton" && name != "Legende";
        });
        EXPECT_GT(labels.size(), least);
        const auto name = [](const auto& label) { return label.Object->Parent()->Name + "/" + label.Object->Name; };
        for (const auto& one : labels)
            for (const auto& other : labels) {
                const vec2 apart = glm::abs(one.Box.Centre() - other.Box.Centre());
                const vec2 sizes = (one.Box.Size + other.Box.Size) / 2.0f;
                EXPECT_TRUE(one.Object == other.Object || apart.x >= sizes.x || apart.y >= sizes.y)
                    << Screen::Size().x << ": " << name(one) << ", " << name(other);
            }
    };
    for (const auto& [width, height] : {std::pair(1280, 800), {720, 480}}) {
        m_app.Resize(width, height);
        OpenRooms();
        check(10);
        Capture().Roomlist->OpenRoomlistContainer();
        check(5);
        Capture().Roomlist->CloseRoomlistContainer();
        check(10);
        Leave("ButtonProjekt/Button Layer");
    }
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum3D;
    m_app.Step(30);
    m_app.Tap("InfoButton");
    check(7);
    m_app.Resize(1280, 800);
    check(7);
}

TEST_F(Modes, HelpAndPropertiesMakeRoomForEachOther) {
    OpenRooms();
    Raum& room = Draw(1, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum2D;
    m_app.Step(30);
    const auto help = Capture().Find<DescriptionMove>("HelpInfo");
    for (int i = 0; i < 2; ++i) {
        Capture().Select(room);
        m_app.Step(30);
        EXPECT_FALSE(help->IsOut());
        Capture().Below<RoomMenu>()->OpenCircularMenu({600, 400});
        m_app.Step(30);
        m_app.Tap("InfoButton");
        m_app.Step(30);
        EXPECT_TRUE(help->IsOut());
        EXPECT_TRUE(Capture().Properties->IsClosed());
        EXPECT_TRUE(Capture().Below<CircularMenu>()->MenuClosed());
    }
    m_app.Back();
    m_app.Step(30);
    EXPECT_FALSE(help->IsOut());
    for (int i = 0; i < 2; ++i) {
        Capture().Roomlist->OpenRoomlistContainer();
        m_app.Step(30);
    }
    m_app.Tap("InfoButton");
    m_app.Step(60);
    EXPECT_TRUE(help->IsOut()) << "the table closes, as it would cover the help";
    EXPECT_EQ(Capture().Roomlist->CurrentStop(), RoomlistDrawer::Tree);

    Capture().Roomlist->OpenRoomlistContainer();
    m_app.Step(60);
    EXPECT_FALSE(help->IsOut());
    Capture().Roomlist->CloseRoomlistContainer();
    m_app.Step(60);
    EXPECT_TRUE(help->IsOut()) << "the help returns when the table has closed";
    m_app.Tap("Hilfe schließen");
    m_app.Step(60);
    EXPECT_FALSE(help->IsOut());
}

TEST_F(Modes, TheHelpClosesTheTableOfAnEmptyHouse) {
    OpenRooms();
    Capture().Roomlist->ShowStartMode();
    m_app.Step(60);
    m_app.Tap("InfoButton");
    m_app.Step(90);
    EXPECT_FALSE(Capture().Roomlist->StartMode());
    EXPECT_EQ(Capture().Roomlist->CurrentStop(), RoomlistDrawer::Closed);
    EXPECT_TRUE(Capture().Find<DescriptionMove>("HelpInfo")->IsOut());
}

TEST_F(Modes, TheToolStaysIfTheNextModeHasIt) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    const struct {
        SceneMode from;
        KonstruktionsModi tool;
        SceneMode to;
        KonstruktionsModi then;
    } CASES[] = {
        {SceneMode::RaumGrundriss, Bauen, SceneMode::Raum2D, Kamera},
        {SceneMode::RaumGrundriss, Assistent, SceneMode::Raum2D, Assistent},
        {SceneMode::Raum2D, Loeschen, SceneMode::RaumGrundriss, Loeschen},
        {SceneMode::Raum2D, Bauteile, SceneMode::RaumGrundriss, Bauen},
    };
    for (const auto& [from, tool, to, then] : CASES)
        for (const bool looksAtHouse : {false, true}) {
            Editor()->Mode = from;
            Editor()->Tool = tool;
            if (looksAtHouse) {
                Editor()->Mode = SceneMode::Raum3D;
                EXPECT_EQ(Editor()->Tool, Kamera);
            }
            Editor()->Mode = to;
            EXPECT_EQ(Editor()->Tool, then) << int(tool) << " to " << int(to);
        }
}

TEST_F(Modes, ThePlacingToolCoversNoWallAndReopensItsPreset) {
    m_app.Resize(720, 480);
    OpenRooms();
    Draw(1, {0, 12, 0, 8});
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Roomlist->OpenRoomlistContainer();  // closes again, as the preset needs its space
    m_app.Step(60);
    Editor()->Tool = Bauteile;
    m_app.Step(60);
    EXPECT_FALSE(Capture().Properties->IsClosed());
    const Ref<Icon> placed = Capture().Find<Icon>("SelectionPanel/Bauteile/Icon");
    const auto heater = *placed->Icon;
    m_app.Tap("SubPanel/Tuer");
    EXPECT_NE(*placed->Icon, heater) << "the tool shows the kind of element that it places";
    const float kinds = Capture().Find<Rect>("Toolbar/SubPanel")->ScreenBox().High().x;
    EXPECT_GT(KameraMovement::Instance()->Cam2D->ToScreen({0, 0, 0}).x, kinds);
    Capture().Properties->Close();
    m_app.Step(30);
    m_app.Tap("SelectionPanel/Bauteile");
    EXPECT_FALSE(Capture().Properties->IsClosed());
}

TEST_F(Modes, ElementsArePlacedAsTheirPresetSays) {
    OpenRooms();
    const Raum& room = Draw(1, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum2D;
    Editor()->Tool = Bauteile;
    m_app.Step(60);
    for (const auto& [kind, width, along] : {std::tuple("Fenster", "1,2", 1.0f), {"Tuer", "0,8", 3.0f}}) {
        m_app.Tap(std::string("SubPanel/") + kind);
        m_app.Step(30);
        m_app.Tap("Breite");
        m_app.Type(width);
        m_app.Strike(Key::Enter);
        m_app.Step(2);
        m_app.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({along, 0, 0})));
        m_app.Step(15);  // longer than a double click
    }
    ASSERT_EQ(room.Fenster().size(), 1);
    EXPECT_EQ(room.Fenster()[0]->Breite, 1.2);
    ASSERT_EQ(room.Tueren().size(), 1);
    EXPECT_EQ(room.Tueren()[0]->Breite, 0.8);
}

TEST_F(Modes, AChosenToolShowsItsNameForAMoment) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum2D;
    m_app.Step(60);
    for (const auto& [tool, name] : {std::pair("Eraser", "Löschen"), {"Bauteile", "Bauteile setzen"}}) {
        m_app.Tap(std::string("SelectionPanel/") + tool);
        m_app.Step(15);
        EXPECT_TRUE(m_app.Shows(name));
        const Area kinds = Capture().Find<Rect>("Toolbar/SubPanel")->ScreenBox();
        EXPECT_GT(m_app.PointOf(name).x, kinds.High().x);
        m_app.Step(40);
        EXPECT_FALSE(m_app.Shows(name));
    }
}

TEST_F(Modes, ThePresetStaysOpenOnAnotherStorey) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Draw(2, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum2D;
    const auto screens = Capture().Properties->Screens;
    const auto step = [&](const char* button) {
        m_app.Tap(Capture().Find("PanelEtage")->Find<Rect>(button)->ScreenBox().Centre());
        m_app.Step(30);
    };
    Editor()->Tool = Bauteile;
    m_app.Step(30);
    const Ref<ViewController> shown = screens->CurrentViewController();
    step("ButtonAdd");
    EXPECT_EQ(Editor()->Storey, 2);
    EXPECT_EQ(screens->CurrentViewController(), shown);
    Editor()->Tool = Kamera;
    Capture().Select(**Editor()->Room);
    m_app.Step(30);
    step("ButtonRemove");
    EXPECT_TRUE(m_app.Shows("R1"));
}

TEST_F(Modes, TheBackKeyLeavesANewHouseAtOnce) {
    OpenRooms(false);  // the table of a new house covers the help
    Leave(nullptr);
    EXPECT_FALSE(Capture().Running());
}

TEST_F(Modes, TabSelectsOnlyVisibleControls) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    m_app.Step(60);
    const Area screen{vec2(0), vec2(1280, 800)};
    Ref<Object> first;
    for (int stops = 0; stops < 60; ++stops) {
        m_app.Strike(Key::Tab);
        m_app.Step();
        const Ref<Object> control = Ui::Selected();
        ASSERT_TRUE(control) << "Tab selects nothing";
        if (control == first) return;
        if (!first) first = control;
        EXPECT_TRUE(screen.Contains(control->Get<Rect>()->ScreenBox().Centre())) << control->Name;
    }
    FAIL() << "Tab never returns to the first control";
}

TEST_F(Modes, TabSkipsLockedValues) {
    OpenRooms();
    Raum& room = Draw(1, {0, 4, 0, 3});
    m_app.Tap("Button2D/Button Layer");
    Capture().Select(room);
    m_app.Step(60);
    m_app.Tap("Bezeichnung");
    for (const char* row : {"Nutzung", "Raumhöhe", "Heizkreis-Zuordnung"}) {
        m_app.Strike(Key::Tab);
        m_app.Step();
        EXPECT_TRUE(Ui::Selected()->Get<Rect>()->ScreenBox().Contains(m_app.PointOf(row))) << row;
    }
}

TEST_F(Modes, ARoomChosenIn3DIsShownOnThePlan) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Raum& above = Draw(2, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum3D;
    Capture().Select(above);
    Editor()->Mode = SceneMode::Raum2D;
    EXPECT_EQ(Editor()->Storey, 2);
    EXPECT_EQ(*Editor()->Room, &above);
}

TEST_F(Modes, ARoomDeletedIn3DIsAnUndoStepOfItsStorey) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Raum& above = Draw(2, {0, 4, 0, 3});
    Draw(2, {4, 8, 0, 3});
    Editor()->Mode = SceneMode::Raum3D;
    Capture().Select(above);
    m_app.Step();
    DeleteTool::AskAndDelete(*Editor(), {above});
    m_app.Step(5);
    m_app.Tap("Ja");
    m_app.Step(5);
    EXPECT_EQ(Ask("SELECT count(*) FROM Raum"), "2");
    EXPECT_TRUE(Editor()->Steps.HasUndoAktion(2));
}

TEST_F(Modes, AStoreyBeginsNextToOneWithRooms) {
    OpenRooms();
    const auto step = [&](const char* button) {
        m_app.Step(15);  // longer than a double click
        m_app.Tap(button);
        m_app.Step(2);
    };
    for (const char* button : {"ButtonAdd", "ButtonRemove"}) {
        step(button);
        EXPECT_TRUE(m_app.Shows("Etagenwechsel nicht möglich!"));
        step("OK");
        EXPECT_TRUE(m_app.Shows("EG"));
    }
    Draw(1, {0, 4, 0, 3});
    Ask("CREATE TRIGGER Full BEFORE INSERT ON Geschoss BEGIN SELECT RAISE(ABORT, 'disk full'); END");
    step("ButtonAdd");
    EXPECT_TRUE(m_app.Shows("EG")) << "the storey stays if a new one cannot be stored";
    Ask("DROP TRIGGER Full");
    Editor()->Mode = SceneMode::Raum2D;
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    cameras->Pinch(Middle, 0.8f);
    cameras->Drag(vec2(0), {900, 0});
    const float zoom = cameras->Cam2D->HalfHeight;
    Editor()->Tool = Loeschen;
    step("ButtonAdd");
    EXPECT_TRUE(m_app.Shows("1.OG"));
    const auto tile = [&] { return vec2(cameras->Cam2D->ToScreen(vec3(0))); };
    EXPECT_TRUE(cameras->BetweenControls().Contains(tile() - Middle)) << "the only tile of the empty storey is in view";
    EXPECT_EQ(*cameras->Cam2D->HalfHeight, zoom);
    const vec2 before = tile();
    cameras->Drag(vec2(0), {-50, 0});
    EXPECT_LT(glm::distance(tile(), before - vec2(50, 0)), 1) << "it can be moved like any other";
    EXPECT_EQ(Editor()->Mode, SceneMode::RaumGrundriss);  // an empty storey has nothing to edit
    EXPECT_EQ(Editor()->Tool, Bauen);                     // an empty storey has nothing to delete
    step("ButtonAdd");
    EXPECT_TRUE(m_app.Shows("Etagenwechsel nicht möglich!"));
    step("OK");
    step("ButtonRemove");
    step("ButtonRemove");
    EXPECT_TRUE(m_app.Shows("1.KG"));
    EXPECT_EQ(House().Geschosse.size(), 2);  // the empty storey above has been removed
}

TEST_F(Modes, WholeStoreysAreCopiedAndDeletedAfterAQuestion) {
    OpenRooms();
    const auto answer = [&](const char* action, const char* button) {
        m_app.Tap(action);
        m_app.Step(5);
        m_app.Tap(button);
        m_app.Step(5);
    };
    const auto rooms = [&] { return Ask("SELECT count(*) FROM Raum"); };
    Draw(1, {0, 4, 0, 3});
    Draw(1, {4, 8, 0, 3});
    for (int i = 0; i < 2; ++i) {  // a double click must copy once
        m_app.Tap("Copy");
        m_app.Step(3);
    }
    m_app.Step(15);
    EXPECT_EQ(rooms(), "4");
    EXPECT_TRUE(m_app.Shows("1.OG"));
    SetEtage(*Editor(), 1);
    const std::string above = Ask("SELECT UUID FROM Raum WHERE GeschossNr = 2");
    answer("Copy", "Nein");
    EXPECT_EQ(Ask("SELECT UUID FROM Raum WHERE GeschossNr = 2"), above);
    answer("Copy", "Ja");
    EXPECT_NE(Ask("SELECT UUID FROM Raum WHERE GeschossNr = 2"), above);
    EXPECT_EQ(rooms(), "4");
    answer("Delete", "Ja");
    EXPECT_EQ(rooms(), "2");
    SetEtage(*Editor(), 1);
    m_app.Tap("Delete");
    m_app.Step(5);
    EXPECT_NE(m_app.Tree().find("Auch der Aufstellraum wird gelöscht."), std::string::npos)
        << "the question mentions the boiler room";
    m_app.Tap("Nein");
    m_app.Step(5);
    Editor()->Mode = SceneMode::Raum2D;
    answer("Reset", "Ja");
    EXPECT_EQ(rooms(), "2");
    EXPECT_EQ(Editor()->Mode, SceneMode::Raum2D);
    EXPECT_TRUE(m_app.Shows("EG"));
}

}
