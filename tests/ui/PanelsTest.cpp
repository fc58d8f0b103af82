#include "GalleryApp.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "ui/panels/AutoCellSize.h"
#include "ui/panels/ButtonPanel.h"
#include "ui/panels/CircularMenu.h"
#include "ui/panels/CollapsiblePanel.h"
#include "ui/panels/HorizontalDrag.h"
#include "ui/panels/ScrollPanel.h"
#include "ui/panels/TouchDetection.h"
#include "ui/tree/TreeView.h"

namespace {

class Panels : public GalleryApp {
protected:
    std::string Told() { return std::exchange(Heard, ""); }

    std::string Heard;
};

// --- Tree

class Trees : public Panels {
protected:
    using Node = TreeViewChild::Node;

    Trees() {
        Tree = Show("<TreeView name='Tree' anchor='fill-top'/>")->Find<TreeView>("Tree");
        Tree->OnTreeViewHeightChanged.Add(Tree.Raw(), [this] { Heard += "height "; });
    }
    Node Make(const std::string& name) {
        const auto node = std::make_shared<TreeViewChild>();
        node->Title = name;
        node->OnClicked.Add(Tree.Raw(), [this](const Node& of) { Heard += "tap " + of->Title->de + " "; });
        node->OnOpenedClosed.Add(Tree.Raw(),
                                 [this, name](const Node& of) { Heard += name + " hears " + of->Title->de + " "; });
        node->OnDeleted.Add(Tree.Raw(), [this](const Node& of) { Heard += "delete " + of->Title->de + " "; });
        return node;
    }
    float Height() {
        m_app.Step();
        return Tree->Get<Rect>()->Height();
    }

    Ref<TreeView> Tree;
};

TEST_F(Trees, ArrowsOpenAndCloseNodes) {
    // Built from the bottom up, as nodes may get children before they are in the tree.
    const auto house = Make("House"), storey = Make("Storey"), kitchen = Make("Kitchen"), wall = Make("Wall");
    kitchen->AddChild(wall);
    storey->AddChild(kitchen);
    house->AddChild(storey);
    Tree->AddChild(house);
    EXPECT_EQ(Height(), 200);
    EXPECT_EQ(wall->Level(), 3);
    EXPECT_EQ(BoxOf(Tree->RowOf(3)->Find("Title/CloseButton")), "0 150 130 50");
    const auto tap = [&](int row, const char* part) {
        m_app.Tap(Tree->RowOf(row)->Find<Rect>(part)->ScreenBox().Centre());
    };

    tap(2, "Title/CloseButton");
    EXPECT_EQ(Told(), "Kitchen hears Kitchen Storey hears Kitchen House hears Kitchen height ");
    EXPECT_EQ(Height(), 150);
    tap(2, "Title/Text");
    EXPECT_EQ(Told(), "tap Kitchen ");

    Tree->CloseAll();
    EXPECT_EQ(Height(), 50);
    house->Open(false);
    EXPECT_EQ(Height(), 100);
    EXPECT_EQ(Told(), "height ");
    house->Open(true);
    EXPECT_EQ(Height(), 200);
    EXPECT_EQ(Told(), "");

    // If a row has nothing to open, a tap at the place of its arrow counts for the row.
    m_app.Step(15);  // longer than a double click
    tap(3, "Title/CloseButton");
    EXPECT_EQ(Told(), "tap Wall ");
    wall->Delete();
    EXPECT_EQ(Height(), 150);
    m_app.Step(15);
    tap(2, "Title/CloseButton");
    EXPECT_EQ(Told(), "delete Wall tap Kitchen ");
}

TEST_F(Trees, ChildNodesAreDeletedFirst) {
    const auto house = Make("House"), storey = Make("Storey"), kitchen = Make("Kitchen");
    Tree->AddChild(house);
    Tree->AddChild(Make("Garage"));
    house->AddChild(storey);
    house->AddChild(kitchen);
    storey->AddChild(kitchen);  // moves the kitchen below the storey
    storey->AddChildAtIndex(Make("Bath"), 0);
    storey->AddChild(nullptr);
    EXPECT_EQ(storey->Children().front()->Title->de, "Bath");
    EXPECT_EQ(Height(), 250);
    Tree->Clear();
    EXPECT_EQ(Told(), "delete Garage delete Kitchen delete Bath delete Storey delete House ");
    EXPECT_TRUE(Tree->Children().empty());
    EXPECT_EQ(Height(), 0);
}

TEST_F(Trees, LongNamesInDeepRowsShrinkBeforeTheyAreCut) {
    Tree->Get<Rect>()->Size = {-440, 0};  // as wide as in room capture
    const struct {
        const char* name;
        float size;
    } CASES[] = {{"Küche", 20}, {"Wohnzimmer mit Essplatz und Erker", 16}};
    for (const auto& [name, size] : CASES) {
        auto node = Make("House");
        Tree->AddChild(node);
        for (const char* next : {"Storey", "Room", name}) {
            const auto child = Make(next);
            node->AddChild(child);
            node = child;
        }
        m_app.Step();
        const float height = Tree->RowOf(3)->Find<Text>("Title/Text/Text")->Caret(0).Size.y;
        EXPECT_FLOAT_EQ(height, size * Load<Font>("StandardFont")->LineHeight());
        Tree->Clear();
    }
}

// --- Panels

TEST_F(Panels, DrawersFollowTheFingerAndReportTheirStop) {
    const Ref<Object> canvas = Show(
        "<Image name='Drawer' anchor='fill-left' size='50 0' components='HorizontalDragMulti' "
        "HorizontalDragMulti.stops='0, 100, 300'/>");
    canvas->Get<Canvas>()->Scale = 2;
    const auto drawer = canvas->Find<HorizontalDragMulti>("Drawer");
    const auto tell = [this](const char* what) {
        return [this, what](int stop, DragDirection direction, auto... x) {
            Heard += what + std::to_string(stop) + " " + std::to_string(int(direction));
            ((Heard += " " + std::to_string(int(x))), ...);
            Heard += ", ";
        };
    };
    drawer->OnDragBegan.Add(drawer.Raw(), tell("began "));
    drawer->OnStopReached.Add(drawer.Raw(), tell("reached "));
    drawer->OnDragFinished.Add(drawer.Raw(), tell("finished "));
    m_app.Step(2);

    m_app.Drag({20, 300}, {140, 300});
    EXPECT_EQ(drawer->Get<Rect>()->At, vec2(60, 0));
    EXPECT_EQ(Told(), "began 0 1, finished 1 1 100, ");
    drawer->BlockDrag = true;
    m_app.Drag({140, 300}, {300, 300});
    drawer->SwitchToNextStop();
    drawer->SwitchToNextStop(true);
    EXPECT_EQ(Told(), "");
    drawer->BlockDrag = false;
    drawer->SwitchToNextStop(true);
    drawer->SwitchToNextStop();
    EXPECT_EQ(Told(), "began 1 1, finished 2 1 300, ");
    drawer->SetStops({0, 100});
    drawer->SwitchToPreviousStop();
    drawer->SwitchToPreviousStop();
    EXPECT_EQ(Told(), "finished 0 0 0, ");

    m_app.Drag({140, 300}, {140, 500});  // a vertical drag does not move the drawer
    EXPECT_EQ(Told(), "");

    // If it is blocked during a drag, the drawer still reports the end, unless it has reported its next stop before.
    for (const bool switched : {false, true}) {
        drawer->Get<Rect>()->At = {60, 0};
        m_app.Press(0, {140, 300});
        m_app.Step();
        m_app.Move(0, {180, 300});
        m_app.Step();
        if (switched) drawer->SwitchToNextStop();
        drawer->BlockDrag = true;
        m_app.Release(0);
        m_app.Step();
        drawer->BlockDrag = false;
        EXPECT_EQ(Told(), switched ? "began 0 1, finished 1 1 100, " : "began 0 1, finished 0 2 0, ");
    }

    // The drawer follows when its stops change, at rest and while it slides.
    drawer->SwitchToPreviousStop();
    drawer->SetStops({10, 100});
    EXPECT_EQ(drawer->Get<Rect>()->At->x, 10);
    drawer->SwitchToNextStop();
    drawer->SlideToStop();
    m_app.Step(2);
    drawer->SetStops({10, 200});
    EXPECT_LT(drawer->Get<Rect>()->At->x, 100);
    m_app.Step(10);
    EXPECT_EQ(drawer->Get<Rect>()->At->x, 200);
    EXPECT_FALSE(drawer->BlockDrag);
}

TEST_F(Panels, CollapsiblePanelsMoveTogether) {
    const auto all = Show(
                         "<VerticalLayout name='All' anchor='top-left' size='400 0' fit='height'>"
                         "<CollapsiblePanel name='A' caption='First'/><CollapsiblePanel name='B' caption='Second'/>"
                         "</VerticalLayout>")
                         ->Find("All");
    const auto places = [&] { return BoxOf(all->Find("A")) + ", " + BoxOf(all->Find("B")); };
    EXPECT_EQ(places(), "0 0 400 140, 0 140 400 140");
    m_app.Tap("First");
    const Area first = all->Find<Rect>("A")->ScreenBox(), second = all->Find<Rect>("B")->ScreenBox();
    EXPECT_GT(first.Size.y, 40);
    EXPECT_NEAR(first.Low.y, second.High().y, 0.01f);
    m_app.Step(20);
    EXPECT_EQ(places(), "0 0 400 40, 0 40 400 140");
    m_app.Tap("Second");
    m_app.Tap("First");  // waits until the other panel has come to rest
    m_app.Step(30);
    EXPECT_EQ(places(), "0 0 400 140, 0 140 400 40");
    m_app.Tap("Second");
    m_app.Step(20);

    all->Find("A")->Child(2)->Active = false;
    all->Find("B")->Child(1)->Get<Rect>()->Size = {0, 70};
    m_app.Step();
    EXPECT_EQ(places(), "0 0 400 90, 0 90 400 160") << "as high as its rows";
}

TEST_F(Panels, OneOfTheButtonsIsActive) {
    const auto panel =
        Show(
            "<ButtonPanel name='Roofs' size='400 80' components='HorizontalLayout' HorizontalLayout.expand='true' "
            "picture='../Chosen'/> <Image name='Chosen' anchor='bottom' size='40 40'/>")
            ->Find<ButtonPanel>("Roofs");
    const auto hip = Load<Sprite>("Icons/walmdach");
    panel->Initialize({{"Flat", nullptr, {}, 1}, {"Gable", nullptr, {}, 2}, {"Hip", hip, {}, 3}});
    panel->OnActiveButtonChanged.Add(panel.Raw(),
                                     [this](const FieldValue& value) { Heard += std::to_string(value.As<int>()); });
    panel->SetValue(2);
    m_app.Step(2);
    for (const char* button : {"ButtonGable", "ButtonHip", "ButtonHip"}) m_app.Tap(button);
    EXPECT_EQ(*panel->Picture->Sprite, hip);
    m_app.Tap("ButtonFlat");
    EXPECT_EQ(Told(), "31");
    panel->SetValue(7);  // no button has this value, so none is active
    m_app.Step(15);      // longer than a double click
    m_app.Tap("ButtonFlat");
    EXPECT_EQ(Told(), "1");
}

// --- Touch, scrolling and sizes

TEST_F(Panels, OnlyARestingPressIsAHold) {
    const auto tile = Show("<Image name='Tile' size='400 400' components='TouchHoldDetection TouchDetection'/>")
                          ->Find<TouchHoldDetection>("Tile");
    tile->OnHoldDetected.Add(tile.Raw(), [this](vec2 at) { Heard += std::to_string(int(at.x)) + " "; });
    const struct {
        int pointer;
        float move;
        bool second;  // a second finger is put down
        const char* told;
    } CASES[] = {
        {0, 0, false, "400 "}, {0, 10, false, "410 "},  {0, 20, false, ""},
        {0, 0, true, ""},      {-1, 20, false, "420 "}, {-1, 21, false, ""},
    };
    for (const auto& c : CASES) {
        m_app.Press(c.pointer, {400, 300});
        m_app.Step(10);
        m_app.Move(c.pointer, {400 + c.move, 300});
        if (c.second) m_app.Press(1, {450, 300});
        m_app.Step(18);
        EXPECT_EQ(Told(), "");
        m_app.Step(20);
        EXPECT_EQ(Told(), c.told) << c.pointer << " moved by " << c.move;
        m_app.Release(c.pointer);
        if (c.second) m_app.Release(1);
        m_app.Step(2);
    }
}

TEST_F(Panels, CellsFollowTheWidth) {
    const Ref<Object> canvas = Show(R"(
        <GridLayout name="Grid" size="1000 200" columns="4" padding="10 0" spacing="15 15" components="AutoCellSize" AutoCellSize.width-to-height="1.5"/>)");
    EXPECT_EQ(canvas->Find<GridLayout>("Grid")->Cell, vec2(233, 155));
}

TEST_F(Panels, AnIconShowsTheStateOfItsToggle) {
    const Ref<Object> canvas = Show(R"(
        <Toggle name="Tool" size="60 60" on="true" components="Image">
          <Icon name="Picture" anchor="fill" icon="house" components="ToggleColorSwitcher" ToggleColorSwitcher.toggle=".."
                ToggleColorSwitcher.active-color="go" ToggleColorSwitcher.inactive-color="off"/> </Toggle>)");
    const auto picture = canvas->Find<Icon>("Tool/Picture");
    EXPECT_EQ(picture->Color, Palette<"go">);
    m_app.Tap("Tool");
    EXPECT_EQ(picture->Color, Palette<"off">);
    canvas->Find<Toggle>("Tool")->SetSilently(true);  // as fields show stored values
    m_app.Step();
    EXPECT_EQ(picture->Color, Palette<"go">);
}

TEST_F(Panels, ScrollPanelsAlignTheirContentToTheTop) {
    const Ref<Object> canvas = Show(R"(
        <ScrollPanel name="List" anchor="top" size="300 100" content="Rows"> <Rect name="Rows" size="0 40"/> </ScrollPanel>)");
    const auto list = canvas->Find<ScrollPanel>("List");
    EXPECT_EQ(BoxOf(list->Find("Rows")), "250 0 300 40");
    EXPECT_FALSE(list->Draggable());
    list->SetContentPanel(canvas->Get<Rect>());
    EXPECT_EQ(BoxOf(list->Find("Rows")), "250 0 300 600");
    EXPECT_TRUE(list->Draggable());
}

// --- Radial menu

TEST_F(Panels, RadialMenuOpensAroundItsCentre) {
    const char* const TAGS[] = {"Bemassung", "Fenster", "Tuer", "Heizung", "Close"};
    std::string buttons;
    for (const std::string tag : TAGS)
        buttons += "<CircularButton tag='" + tag + "' on-click='CircularMenu.CloseMenu'/>";
    const auto menu = Show("<CircularMenu name='Menu'> <CircularLayer>" + buttons + "</CircularLayer> </CircularMenu>")
                          ->Find<CircularMenu>("Menu");
    for (const char* tag : TAGS)
        menu->FindButton(tag)->OnButtonClick.Add(menu.Raw(),
                                                 [this](const auto& button) { Heard += button->Host().Tag + " "; });
    EXPECT_FALSE(menu->FindButton("Wand"));
    const auto opens = [&] { return m_app.StepUntil([&] { return !menu->MenuClosed(); }, 1); };

    menu->OpenMenu();
    menu->OpenOrCloseMenu();  // ignored while the menu opens
    EXPECT_TRUE(menu->MenuClosed());
    ASSERT_TRUE(opens());
    std::string places;
    for (const char* tag : TAGS) places += BoxOf(menu->FindButton(tag)->Host()) + ", ";
    EXPECT_EQ(places, "350 500 100 100, 588 327 100 100, 497 48 100 100, 203 48 100 100, 112 327 100 100, ");

    menu->FindButton("Tuer")->SetInteractable(false);
    m_app.Tap("CircularButtonTuer");
    m_app.Tap("CircularButtonFenster");
    m_app.Tap({593, 178});  // the corner of a button, beside its disc
    EXPECT_EQ(Told(), "Fenster ");
    m_app.Step(30);
    EXPECT_TRUE(menu->MenuClosed());
    EXPECT_FALSE(m_app.Shows("CircularButtonFenster"));

    menu->OpenMenu();
    menu->BlockGrowAndShrink = true;
    m_app.Step(30);
    m_app.Tap({400, 300});
    m_app.Tap("CircularButtonClose");
    m_app.Step(30);
    EXPECT_FALSE(menu->MenuClosed());
    menu->BlockGrowAndShrink = false;
    menu->CloseMenu();
    m_app.Step(30);
    EXPECT_TRUE(menu->MenuClosed());

    // A call of CloseMenu() while the menu opens takes effect afterwards.
    menu->OpenMenu();
    menu->CloseMenu();
    ASSERT_TRUE(opens());
    EXPECT_TRUE(m_app.StepUntil([&] { return menu->MenuClosed(); }, 1));

    // Near an edge the menu moves inwards, and in a low window it is smaller.
    m_app.Resize(720, 480);
    m_app.Step();
    menu->Get<Rect>()->At = {340, 0};
    menu->OpenMenu();
    ASSERT_TRUE(opens());
    EXPECT_EQ(BoxOf(menu->FindButton("Bemassung")->Host()), "440 400 80 80");
    m_app.Resize(800, 600);
    m_app.Step(2);
    EXPECT_EQ(BoxOf(menu->FindButton("Bemassung")->Host()).substr(4), "500 100 100");
    menu->CloseMenu();
    m_app.Step(30);

    // A menu that is hidden while it opens counts as open, and can be used again.
    menu->OpenMenu();
    menu->Host().Active = false;
    EXPECT_FALSE(menu->MenuClosed());
    menu->CloseMenu();
    menu->Host().Active = true;
    menu->OpenMenu();
    EXPECT_TRUE(opens());
}

TEST_F(Panels, RadialMenuLooksAsItsTemplateSays) {
    const Ref<Object> canvas = Show(R"(
        <CircularMenu name="Menu" outer-active="300" outer-inactive="80" inner-active="100" inner-inactive="60"
                      activated-on-start="true" rotation="false" icon-fade="false" text-fade="false"
                      animation-speed="0.02" hide-buttons-when-closed="false">
          <CircularLayer title="Bad" subtitle="Erdgeschoss" icon="window">
            <CircularButton tag="Tuer" scale="0.5" color="go" icon="tuer" icon-size="40 40"/>
            <CircularButton tag="Fenster" scale="0.5"/>
          </CircularLayer>
          <CircularLayer name="Other" title="Flur" icon="house"> <CircularButton tag="Wand" scale="0.5"/> </CircularLayer>
        </CircularMenu>)");
    const auto menu = canvas->Find<CircularMenu>("Menu");
    const auto places = [&] {
        std::string all;
        for (const auto& button : canvas->AllBelow<CircularButton>(Shown::Only))
            all += button->Host().Tag + " " + BoxOf(button->Host()) + ", ";
        return all;
    };
    EXPECT_FALSE(menu->MenuClosed());
    EXPECT_EQ(places(), "Tuer 375 425 50 50, Fenster 375 125 50 50, ");
    EXPECT_EQ(BoxOf(menu->FindButton("Tuer")->Find("Icon")), "390 440 20 20");
    EXPECT_TRUE(m_app.Shows("Bad"));
    EXPECT_EQ(BoxOf(menu->Find("Title")), "370 270 60 60");
    EXPECT_EQ(menu->Inside({0, 0}), vec2(175));
    const auto door = menu->FindButton("Tuer");
    const auto disc = door->Find<Graphic>("Background");
    for (const bool interactable : {false, true}) {
        door->SetInteractable(interactable);
        EXPECT_EQ(*disc->Color * *disc->Tint, interactable ? Palette<"go"> : Colour(0.5f, 0.5f, 0.5f));
    }
    m_app.Tap("CircularButtonTuer");
    m_app.Step(35);
    EXPECT_FALSE(menu->MenuClosed());
    Destroy(menu->FindButton("Fenster")->Host());
    Scene::Create(*Load<Template>("Prefabs/GUI/Controls/CircularButton"), menu->Find("CircularLayer"))->Tag = "New";
    EXPECT_EQ(places(), "Tuer 375 425 50 50, New 350 100 100 100, ");

    menu->RegisterLayer(canvas->Find<CircularLayer>("Other"));
    EXPECT_EQ(places(), "Wand 375 425 50 50, ");
    EXPECT_TRUE(m_app.Shows("Flur"));
    menu->CloseMenu();
    m_app.Step(15);  // 25 of 50 fixed steps
    EXPECT_FALSE(menu->MenuClosed());
    for (const char* text : {"Title", "Subtitle"}) EXPECT_EQ(menu->Find<Text>(text)->Color->A, 0);
    EXPECT_EQ(menu->Find("OuterCircle")->LocalAngles(), vec3(0));
    m_app.Step(20);
    EXPECT_TRUE(menu->MenuClosed());
    EXPECT_EQ(places(), "Wand 375 275 50 50, ");
    EXPECT_EQ(BoxOf(menu->Find("InnerCircle/Icon")), "376 276 48 48");
    EXPECT_EQ(menu->Find<Image>("InnerCircle/Icon")->Color->A, 1);
    m_app.Tap({400, 300});  // the disc stays visible, and opens the menu
    EXPECT_TRUE(m_app.StepUntil([&] { return !menu->MenuClosed(); }, 3));
}

}
