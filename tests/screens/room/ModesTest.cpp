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
#include "support/HeldDevice.h"
#include "ui/animation/DescriptionMove.h"
#include "ui/screens/MainView.h"
#include "view/Pick.h"

namespace {

using Modes = RoomCaptureApp;
using enum KonstruktionsModi;

TEST_F(Modes, TheFirstRoomLeadsOn) {
    OpenRooms();
    const auto next = Capture().Find<Button>("ErfassungWeiter/Button Layer");
    EXPECT_FALSE(next->Interactable);
    Running.Tap("Button3D/Button Layer");
    Running.Step(20);
    EXPECT_TRUE(Running.Shows("Erstellen Sie den Grundriss, bevor Sie mit der Erfassung fortfahren"));
    Running.Tap("Eraser");
    Running.Step();
    EXPECT_EQ(Editor()->Tool, Bauen);
    EXPECT_TRUE(Capture().Find<Toggle>("Construction")->On);
    EXPECT_TRUE(Running.Shows("RoomHint"));
    EXPECT_EQ(Editor()->Mode, SceneMode::RaumGrundriss);

    Running.Tap(Middle);
    Running.Step();
    EXPECT_TRUE(next->Interactable);
    EXPECT_FALSE(Running.Shows("RoomHint"));
    for (const char* caption : {"Bearbeiten", "Übersicht"}) {
        Running.Tap("ErfassungWeiter/Button Layer");
        Running.Step(20);
        EXPECT_TRUE(Running.Shows(caption));
    }
    for (const char* caption : {"Bearbeiten", "Konstruieren"}) {
        Running.Tap("ErfassungZurueck/Button Layer");
        Running.Step(20);
        EXPECT_TRUE(Running.Shows(caption));
    }
}

TEST_F(Modes, ThePlanStaysUprightWhileAFingerStillTurnsTheHouse) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    const Object& plan = KameraMovement::Instance()->Cam2D->Host();
    const quat upright = plan.Turn();
    Editor()->Mode = SceneMode::Raum3D;
    Running.Step(20);
    Running.Press(1, Running.PointOf("RotateLeft"));
    Running.Step(5);
    Leave("ErfassungWeiter/Button Layer");  // takes the preview picture from the plan
    EXPECT_EQ(plan.Turn(), upright);
}

TEST_F(Modes, EachTickIn3DShowsOrHidesWhatItNames) {
    OpenRooms();
    Editor()->Mode = SceneMode::Raum3D;
    Running.Step(20);
    Running.Tap("FilterButton");
    Running.Step(60);
    for (const auto& [caption, layer] : {std::pair("Wände", Seen::Wand),
                                         {"Decken", Seen::Decke},
                                         {"Türen", Seen::Tuer},
                                         {"Fenster", Seen::Fenster},
                                         {"Heizflächen", Seen::Heizung},
                                         {"Leitungen", Seen::Leitung},
                                         {"Beschriftung", Seen::Beschriftung}}) {
        const Layers before = KameraMovement::Instance()->Cam3D->Layers;
        Running.Tap(caption);
        Running.Step(2);
        const Layers now = KameraMovement::Instance()->Cam3D->Layers;
        EXPECT_NE(now.Has(layer), before.Has(layer)) << caption;
    }
}

TEST_F(Modes, NothingIsDrawnAnewWhileNothingHappens) {
    OpenRooms();
    const auto expectRest = [&](const char* where) {
        Running.Step(200);  // until all messages have gone
        const unsigned changes = Scene::Changes();
        Running.Step(10);
        EXPECT_EQ(Scene::Changes(), changes) << where;
    };
    Capture().Roomlist->ShowStartMode();
    expectRest("the table, over the mark for the first room");
    Capture().Roomlist->CloseFullscreenGrid();
    Running.Step(60);
    Draw(1, {0, 4, 0, 3});
    for (const char* mode : {"ButtonGrundriss", "Button2D", "Button3D"}) {
        Running.Tap(mode + std::string("/Button Layer"));
        expectRest(mode);
    }
}

TEST_F(Modes, PropertiesAreOpenAfterTheWayToTheNextMode) {
    OpenRooms();
    Editor()->SelectRaum(Draw(1, {0, 4, 0, 3}));
    Capture().Properties->Open();
    Running.Step(30);
    Running.Tap("ErfassungWeiter/Button Layer");
    Running.Step(60);
    EXPECT_FALSE(Capture().Properties->IsClosed());
}

TEST_F(Modes, TheWayThroughARoomEndsWhereItBegan) {
    OpenRooms();
    Raum& room = Draw(1, {0, 4, 0, 3});
    RaumFenster::Create(room.RaumWaende.front(), 2);
    for (const char* button : {"Button3D", "ErfassungZurueck"}) {
        Running.Tap(button + std::string("/Button Layer"));
        Running.Step(20);
    }
    Capture().Select(room);
    Running.Step(30);
    for (int i = 0; i < 2; ++i) {  // to the window, then to the end
        Running.Tap("NextButton/Button Layer");
        Running.Step(30);
    }
    EXPECT_TRUE(Capture().Properties->IsClosed());
    EXPECT_EQ(Editor()->Mode, SceneMode::Raum2D);
}

TEST_F(Modes, ATapOnItsHandleOpensAndClosesTheTree) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Running.Step(30);  // until the help has gone
    for (const auto stop : {RoomlistDrawer::Tree, RoomlistDrawer::Closed}) {
        Running.Tap("Puller");
        Running.Step(30);
        EXPECT_EQ(Capture().Roomlist->CurrentStop(), stop);
    }
}

TEST_F(Modes, ThePropertiesLieOverThePlan) {
    Running.Resize(720, 480);
    OpenRooms();
    Raum& room = Draw(1, {0, 8, 0, 6});
    Editor()->Mode = SceneMode::Raum2D;
    Running.Step(30);
    Running.Tap("Puller");
    Running.Step(30);
    const auto corners = [] {
        const Ref<Camera> camera = KameraMovement::Instance()->Cam2D;
        return std::pair(camera->ToScreen({0, 0, 0}), camera->ToScreen({8, 0, 6}));
    };
    const auto before = corners();
    Capture().Select(room);
    Running.Step(60);
    EXPECT_FALSE(Capture().Properties->IsClosed());
    EXPECT_EQ(corners(), before);

    Editor()->Mode = SceneMode::RaumGrundriss;  // the mode with the longest tool bar
    Capture().ShowProperties(room);
    Running.Step(60);
    const auto box = [](const char* name) { return Capture().Find<Rect>(name)->ScreenBox(); };
    EXPECT_GE(box("Toolbar").Low.y, box("PanelEtage").High().y);
}

TEST_F(Modes, OnlyTheDrawersMakeRoomForTheKeyboardOfTheScreen) {
    OpenRooms();
    Raum& room = Draw(1, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Select(room);
    Running.Step(60);
    const auto fromAbove = [](float y) { return float(Screen::Size().y) - y; };
    const auto places = [&] {
        const vec2 house(KameraMovement::Instance()->Cam2D->ToScreen({2, 0, 1}));
        return vec3(house.x, fromAbove(house.y), fromAbove(Capture().Find<Rect>("PanelEtage")->ScreenBox().Low.y));
    };
    const vec3 before = places();
    const Ref<ViewController> screen = Capture().Properties->Screens->CurrentViewController();
    Ui::Select(screen->Below<InputField>()->Host());
    auto device = std::make_optional<HeldDevice>();
    Running.Resize(1280, 400);
    Running.Step(30);
    EXPECT_NEAR(glm::distance(places(), before), 0, 1);
    EXPECT_NEAR(screen->Above<MainView>()->Get<Rect>()->ScreenBox().Low.y, 0, 1) << "all of it can be scrolled there";
    Ui::Select(nullptr);
    device.reset();
    Running.Resize(1280, 800);
    Running.Step(30);
    EXPECT_NEAR(glm::distance(places(), before), 0, 1);
}

TEST_F(Modes, HelpLabelsNeverCoverEachOtherNorHideBelowOtherControls) {
    const auto check = [&](std::size_t least) {
        Running.Step(60);
        std::vector<OnScreen::Thing> labels = OnScreen::All();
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
        Running.Resize(width, height);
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
    Running.Step(30);
    Running.Tap("InfoButton");
    check(7);
    Running.Resize(1280, 800);
    check(7);
}

TEST_F(Modes, HelpAndPropertiesMakeRoomForEachOther) {
    OpenRooms();
    Raum& room = Draw(1, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum2D;
    Running.Step(30);
    const auto help = Capture().Find<DescriptionMove>("HelpInfo");
    for (int i = 0; i < 2; ++i) {
        Capture().Select(room);
        Running.Step(30);
        EXPECT_FALSE(help->IsOut());
        Capture().Below<RoomMenu>()->OpenCircularMenu({600, 400});
        Running.Step(30);
        Running.Tap("InfoButton");
        Running.Step(30);
        EXPECT_TRUE(help->IsOut());
        EXPECT_TRUE(Capture().Properties->IsClosed());
        EXPECT_TRUE(Capture().Below<CircularMenu>()->MenuClosed());
    }
    Running.Back();
    Running.Step(30);
    EXPECT_FALSE(help->IsOut());
    for (int i = 0; i < 2; ++i) {
        Capture().Roomlist->OpenRoomlistContainer();
        Running.Step(30);
    }
    Running.Tap("InfoButton");
    Running.Step(60);
    EXPECT_TRUE(help->IsOut()) << "the table covered it";
    EXPECT_EQ(Capture().Roomlist->CurrentStop(), RoomlistDrawer::Tree);

    Capture().Roomlist->OpenRoomlistContainer();
    Running.Step(60);
    EXPECT_FALSE(help->IsOut());
    Capture().Roomlist->CloseRoomlistContainer();
    Running.Step(60);
    EXPECT_TRUE(help->IsOut()) << "the table has closed to the tree";
    Running.Tap("Hilfe schließen");
    Running.Step(60);
    EXPECT_FALSE(help->IsOut());
}

TEST_F(Modes, TheHelpOfAnEmptyHouseLeavesTheTableWithinReach) {
    OpenRooms();
    Capture().Roomlist->ShowStartMode();
    Running.Step(60);
    Running.Tap("InfoButton");
    Running.Step(90);
    EXPECT_FALSE(Capture().Roomlist->StartMode());
    EXPECT_EQ(Capture().Roomlist->CurrentStop(), RoomlistDrawer::Closed);
    EXPECT_TRUE(Capture().Find<DescriptionMove>("HelpInfo")->IsOut());
}

TEST_F(Modes, EachKeepsTheToolIfItHasIt) {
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

TEST_F(Modes, TheToolThatPlacesCoversNoWallAndShowsItsTemplateAgain) {
    Running.Resize(720, 480);
    OpenRooms();
    Draw(1, {0, 12, 0, 8});
    Editor()->Mode = SceneMode::Raum2D;
    Editor()->Tool = Bauteile;
    Running.Step(60);
    EXPECT_FALSE(Capture().Properties->IsClosed());
    const Ref<Icon> placed = Capture().Find<Icon>("SelectionPanel/Bauteile/Icon");
    const auto heater = *placed->Icon;
    Running.Tap("SubPanel/Tuer");
    EXPECT_NE(*placed->Icon, heater) << "the tool looks as if it still placed heaters";
    const float kinds = Capture().Find<Rect>("Toolbar/SubPanel")->ScreenBox().High().x;
    EXPECT_GT(KameraMovement::Instance()->Cam2D->ToScreen({0, 0, 0}).x, kinds);
    Capture().Properties->Close();
    Running.Step(30);
    Running.Tap("SelectionPanel/Bauteile");
    EXPECT_FALSE(Capture().Properties->IsClosed());
}

TEST_F(Modes, AChosenToolSaysItsNameForAMomentBesideTheKindsThatItHas) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum2D;
    Running.Step(60);
    for (const auto& [tool, name] : {std::pair("Eraser", "Löschen"), {"Bauteile", "Bauteile setzen"}}) {
        Running.Tap(std::string("SelectionPanel/") + tool);
        Running.Step(15);
        EXPECT_TRUE(Running.Shows(name));
        const Area kinds = Capture().Find<Rect>("Toolbar/SubPanel")->ScreenBox();
        EXPECT_GT(Running.PointOf(name).x, kinds.High().x);
        Running.Step(40);
        EXPECT_FALSE(Running.Shows(name));
    }
}

TEST_F(Modes, TheTemplateStaysAtHandOnAnotherStorey) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Draw(2, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum2D;
    const auto screens = Capture().Properties->Screens;
    const auto step = [&](const char* button) {
        Running.Tap(Capture().Find("PanelEtage")->Find<Rect>(button)->ScreenBox().Centre());
        Running.Step(30);
    };
    Editor()->Tool = Bauteile;
    Running.Step(30);
    const Ref<ViewController> shown = screens->CurrentViewController();
    step("ButtonAdd");
    EXPECT_EQ(Editor()->Storey, 2);
    EXPECT_EQ(screens->CurrentViewController(), shown);
    Editor()->Tool = Kamera;
    Capture().Select(**Editor()->Room);
    Running.Step(30);
    step("ButtonRemove");
    EXPECT_TRUE(Running.Shows("R1"));
}

TEST_F(Modes, TheBackKeyLeavesANewHouseAtOnce) {
    OpenRooms(false);  // the table of a new house covers the help
    Leave(nullptr);
    EXPECT_FALSE(Capture().Running());
}

TEST_F(Modes, TabLeadsOnlyToWhatIsSeen) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Running.Step(60);
    const Area screen{vec2(0), vec2(1280, 800)};
    Ref<Object> first;
    for (int stops = 0; stops < 60; ++stops) {
        Running.Strike(Key::Tab);
        Running.Step();
        const Ref<Object> control = Ui::Selected();
        if (control == first) return;
        if (!first) first = control;
        EXPECT_TRUE(screen.Contains(control->Get<Rect>()->ScreenBox().Centre())) << control->Name;
    }
    FAIL() << "it never comes round";
}

TEST_F(Modes, TabPassesWhatCannotBeChanged) {
    OpenRooms();
    Raum& room = Draw(1, {0, 4, 0, 3});
    Running.Tap("Button2D/Button Layer");
    Capture().Select(room);
    Running.Step(60);
    Running.Tap("Bezeichnung");
    for (const char* row : {"Nutzung", "Raumhöhe", "Heizkreis-Zuordnung"}) {
        Running.Strike(Key::Tab);
        Running.Step();
        EXPECT_TRUE(Ui::Selected()->Get<Rect>()->ScreenBox().Contains(Running.PointOf(row))) << row;
    }
}

TEST_F(Modes, WhatWasChosenIn3DIsThereOnThePlan) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Raum& above = Draw(2, {0, 4, 0, 3});
    Editor()->Mode = SceneMode::Raum3D;
    Capture().Select(above);
    Editor()->Mode = SceneMode::Raum2D;
    EXPECT_EQ(Editor()->Storey, 2);
    EXPECT_EQ(*Editor()->Room, &above);
}

TEST_F(Modes, ARoomDeletedIn3DIsTakenBackOnItsStorey) {
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Raum& above = Draw(2, {0, 4, 0, 3});
    Draw(2, {4, 8, 0, 3});
    Editor()->Mode = SceneMode::Raum3D;
    Capture().Select(above);
    Running.Step();
    DeleteTool::AskAndDelete(*Editor(), {above});
    Running.Step(5);
    Running.Tap("Ja");
    Running.Step(5);
    EXPECT_EQ(Ask("SELECT count(*) FROM Raum"), "2");
    EXPECT_TRUE(Editor()->Steps.HasUndoAktion(2));
}

TEST_F(Modes, AStoreyBeginsNextToOneWithRooms) {
    OpenRooms();
    const auto step = [&](const char* button) {
        Running.Step(15);  // longer than a double click
        Running.Tap(button);
        Running.Step(2);
    };
    for (const char* button : {"ButtonAdd", "ButtonRemove"}) {
        step(button);
        EXPECT_TRUE(Running.Shows("Etagenwechsel nicht möglich!"));
        step("OK");
        EXPECT_TRUE(Running.Shows("EG"));
    }
    Draw(1, {0, 4, 0, 3});
    Ask("CREATE TRIGGER Full BEFORE INSERT ON Geschoss BEGIN SELECT RAISE(ABORT, 'disk full'); END");
    step("ButtonAdd");
    EXPECT_TRUE(Running.Shows("EG")) << "where the next room will stand";
    Ask("DROP TRIGGER Full");
    Editor()->Mode = SceneMode::Raum2D;
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    cameras->Pinch(Middle, 0.8f);
    cameras->Drag(vec2(0), {900, 0});
    const float zoom = cameras->Cam2D->HalfHeight;
    Editor()->Tool = Loeschen;
    step("ButtonAdd");
    EXPECT_TRUE(Running.Shows("1.OG"));
    const auto tile = [&] { return vec2(cameras->Cam2D->ToScreen(vec3(0))); };
    EXPECT_TRUE(cameras->BetweenControls().Contains(tile() - Middle)) << "its only tile can be seen";
    EXPECT_EQ(*cameras->Cam2D->HalfHeight, zoom);
    const vec2 before = tile();
    cameras->Drag(vec2(0), {-50, 0});
    EXPECT_LT(glm::distance(tile(), before - vec2(50, 0)), 1) << "it can be moved like any other";
    EXPECT_EQ(Editor()->Mode, SceneMode::RaumGrundriss);  // an empty storey has nothing to edit
    EXPECT_EQ(Editor()->Tool, Bauen);                     // an empty storey has nothing to delete
    step("ButtonAdd");
    EXPECT_TRUE(Running.Shows("Etagenwechsel nicht möglich!"));
    step("OK");
    step("ButtonRemove");
    step("ButtonRemove");
    EXPECT_TRUE(Running.Shows("1.KG"));
    EXPECT_EQ(House().Geschosse.size(), 2);  // the empty storey above has been removed
}

TEST_F(Modes, WholeStoreysAreCopiedAndDeletedAfterAQuestion) {
    OpenRooms();
    const auto answer = [&](const char* action, const char* button) {
        Running.Tap(action);
        Running.Step(5);
        Running.Tap(button);
        Running.Step(5);
    };
    const auto rooms = [&] { return Ask("SELECT count(*) FROM Raum"); };
    Draw(1, {0, 4, 0, 3});
    Draw(1, {4, 8, 0, 3});
    for (int i = 0; i < 2; ++i) {  // a double click must copy once
        Running.Tap("Copy");
        Running.Step(3);
    }
    Running.Step(15);
    EXPECT_EQ(rooms(), "4");
    EXPECT_TRUE(Running.Shows("1.OG"));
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
    Running.Tap("Delete");
    Running.Step(5);
    EXPECT_NE(Running.Tree().find("Auch der Aufstellraum wird gelöscht."), std::string::npos)
        << "the boiler goes without a word";
    Running.Tap("Nein");
    Running.Step(5);
    Editor()->Mode = SceneMode::Raum2D;
    answer("Reset", "Ja");
    EXPECT_EQ(rooms(), "2");
    EXPECT_EQ(Editor()->Mode, SceneMode::Raum2D);
    EXPECT_TRUE(Running.Shows("EG"));
}

}
