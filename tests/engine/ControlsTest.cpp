#include "UiApp.h"
#include "engine/input/Gesture.h"
#include "engine/ui/Batch.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Ui.h"

namespace {

class ControlsTest : public UiApp {
protected:
    void SetUp() override {
        UiApp::SetUp();
        Input::DragThreshold = 10;
    }
};

TEST_F(ControlsTest, AButtonShowsItsStateAndActsOnlyWhenItMay) {
    const auto button =
        Show("<Button size='100 50' press='tint #FFFFFF #FFFFFF #808080 #FFFFFF #FFFFFF40'/>")->Below<Button>();
    const auto image = button->Get<Image>();
    int clicks = 0;
    button->OnClick.Add(button.Raw(), [&] { ++clicks; });
    Press(At(100, 50));
    EXPECT_EQ(*image->Tint, Colour::Of(0x808080));
    Release();
    EXPECT_EQ(*image->Tint, Colour());
    EXPECT_EQ(clicks, 1);
    button->Interactable = false;
    EXPECT_EQ(image->Tint->A, 64 / 255.0f);
    m_app.Step(15);  // longer than a double click
    m_app.Tap(At(100, 50));
    EXPECT_EQ(clicks, 1);
    button->Press = PressLook::None();
    EXPECT_EQ(*image->Tint, Colour());
}

TEST_F(ControlsTest, ARippleEndsWhenItsScreenIsLeft) {
    const auto canvas = Show("<Button size='100 50' components='Ripple'/>");
    const auto painted = [] {
        std::size_t count = 0;
        for (const UiBatch& batch : Ui::Batches()) count += batch.Vertices.size();
        return count;
    };
    const std::size_t before = painted();
    Press(At(100, 50));
    EXPECT_GT(painted(), before);
    canvas->Active = false;
    Release();
    canvas->Active = true;
    m_app.Step();
    EXPECT_EQ(painted(), before);
}

TEST_F(ControlsTest, AGroupHasAtMostOneToggleOn) {
    const auto canvas = Show(R"(<ToggleGroup anchor="fill">
        <Toggle name="A" anchor="left" size="50 50" group=".." on="true" mark="Mark"><Image name="Mark"/></Toggle>
        <Toggle name="B" anchor="right" size="50 50" group=".." mark="Mark"><Image name="Mark"/></Toggle>
    </ToggleGroup>)");
    const auto group = canvas->Below<ToggleGroup>();
    const auto a = group->Find<Toggle>("A"), b = group->Find<Toggle>("B");
    std::string log;
    for (const auto& toggle : {a, b})
        toggle->OnChange.Add(toggle.Raw(), [&log, toggle](bool on) { log += toggle->Name() + (on ? "+ " : "- "); });
    const auto marks = [&] { return std::pair(a->Find("Mark")->ActiveInScene(), b->Find("Mark")->ActiveInScene()); };
    EXPECT_EQ(marks(), std::pair(true, false));

    m_app.Tap(At(190, 50));
    EXPECT_EQ(std::exchange(log, ""), "A- B+ ");
    EXPECT_EQ(marks(), std::pair(false, true));
    m_app.Step(20);          // longer than a double click
    m_app.Tap(At(190, 50));  // the last toggle of a group stays on
    EXPECT_EQ(std::exchange(log, ""), "");
    b->On = false;  // code may switch off the last toggle
    EXPECT_EQ(std::exchange(log, ""), "B- ");
    a->SetSilently(true);
    b->SetSilently(true);
    EXPECT_EQ(log, "");
    EXPECT_EQ(group->Active(), b);
    group->AllowNone = true;
    m_app.Step(20);
    m_app.Tap(At(190, 50));
    EXPECT_EQ(log, "B- ");
    b->Interactable = false;
    m_app.Step(20);
    m_app.Tap(At(190, 50));
    EXPECT_EQ(log, "B- ") << "a locked one was switched on";
}

TEST_F(ControlsTest, ASliderFollowsTheFinger) {
    const auto slider =
        Show(R"(<Slider anchor="fill" direction="up" value="30" min="0" max="100" whole="true" handle="Track/Handle">
        <Rect name="Track" anchor="fill" margin="0 10"><Image name="Handle" size="40 20"/></Rect>
    </Slider>)")
            ->Below<Slider>();
    std::vector<float> told;
    slider->OnChange.Add(slider.Raw(), [&](float value) { told.push_back(value); });
    const auto handle = slider->Find("Track/Handle");
    EXPECT_EQ(slider->Value, 30);
    EXPECT_FLOAT_EQ(handle->Position().y, 10 + 80 * 0.3f);
    Press({100, 40});  // on the handle, which does not jump to the finger
    EXPECT_EQ(slider->Value, 30);
    Move({100, 48});
    Move({100, 56});  // 16 of the 80 pixels of the track
    EXPECT_EQ(slider->Value, 50);
    Move({100, 300});
    Release();
    EXPECT_EQ(slider->Value, 100);
    m_app.Tap({100, 14.2f});
    EXPECT_EQ(told, (std::vector<float>{50, 100, 5}));
    slider->SetSilently(20.4f);
    EXPECT_EQ(slider->Value, 20);
    EXPECT_EQ(told.size(), 3);
}

class ScrollTest : public ControlsTest {
protected:
    // Opens a view that is 100 units high. Its content is 300 units high.
    Ref<ScrollView> Open(const std::string& attributes, const std::string& content = "anchor='fill-top' size='0 300'") {
        m_view = Show("<ScrollView anchor='fill' content='Content' " + attributes + "><Image name='Content' " +
                      content + "/></ScrollView>")
                     ->Below<ScrollView>();
        m_app.Step();
        return m_view;
    }
    float Up() const { return m_view->Content->At->y; }
    Ref<ScrollView> m_view;
};

TEST_F(ScrollTest, ElasticContentFollowsAtHalfTheDistanceAndComesBackExactly) {
    struct Case {
        const char* content;
        float pull, past, rest;  // movement of the finger, position while it is down, position in the end
    };
    const Case cases[] = {
        {"anchor='fill-top' size='0 300'", -60, -30, 0},
        {"anchor='fill-top' size='0 300' at='0 200'", 60, 230, 200},
        {"anchor='fill-top' size='0 33.3'", 60, 30, 0},  // small content rests at the top
    };
    for (const Case& c : cases) {
        Open("pulls='true'", c.content);
        Press({100, 50});
        Move({100, 50 + c.pull});
        EXPECT_FLOAT_EQ(Up(), c.past) << c.content;
        m_app.Step(5);  // the finger still holds the content
        Release();
        m_app.Step(60);
        EXPECT_EQ(Up(), c.rest) << c.content;
        EXPECT_EQ(m_view->Velocity, vec2(0));
        Destroy(m_view->Host().Parent());
    }
    Open("");
    m_view->Content->At = {0, 223.456f};  // code may scroll to any position
    m_app.Step(60);
    EXPECT_EQ(Up(), 223.456f);
    m_app.Drag({100, 50}, {100, 60});
    m_app.Step(60);
    EXPECT_EQ(Up(), 200);
}

TEST_F(ScrollTest, ContentGlidesEvenlyAtHalvingSpeed) {
    Open("", "anchor='fill-top' size='0 9000'");
    int scrolled = 0;
    m_view->OnScroll.Add(m_view.Raw(), [&] { ++scrolled; });
    Press({100, 10});
    for (float y = 20; y <= 80; y += 10) Move({100, y});
    Release();
    EXPECT_GT(Up(), 70);
    const float speed = m_view->Velocity.y;
    EXPECT_GT(speed, 150);
    EXPECT_LT(speed, 350);
    m_view->Velocity.y = 2000;
    std::vector<float> movements;
    for (int frame = 0; frame < 21; ++frame) {  // 0.7 s
        const float before = Up();
        m_app.Step();
        movements.push_back(Up() - before);
    }
    EXPECT_TRUE(std::ranges::is_sorted(movements, std::greater())) << "judders";
    EXPECT_NEAR(m_view->Velocity.y, 500, 50);
    EXPECT_GT(scrolled, 25);
    m_view->Enabled = false;
    const float stands = Up();
    m_app.Step(5);
    EXPECT_EQ(Up(), stands);
    m_view->Enabled = true;
    Press({100, 10});
    for (float y = 20; y <= 80; y += 10) Move({100, y});
    m_app.Step(10);  // the finger rests before it leaves
    m_view->Wheel(-1);
    Release();
    EXPECT_EQ(m_view->Velocity.y, 0);
}

TEST_F(ScrollTest, APressStopsAGlidingListAndIsNoTap) {
    const auto canvas = Show(R"(<ScrollView anchor="fill" content="Row">
        <Button name="Row" anchor="fill-top" size="0 9000"/></ScrollView>)");
    int taps = 0;
    canvas->Below<Button>()->OnClick.Add(canvas->Below<Button>().Raw(), [&] { ++taps; });
    const auto view = canvas->Below<ScrollView>();
    view->Velocity = {0, 2000};
    m_app.Step(5);
    for (int tap = 0; tap < 2; ++tap) m_app.Tap({100, 50});  // a double tap presses no row either
    EXPECT_EQ(view->Velocity, vec2(0));
    EXPECT_EQ(taps, 0);
    m_app.Step(20);
    m_app.Tap({100, 50});
    EXPECT_EQ(taps, 1);
}

TEST_F(ScrollTest, TwoQuickSwipesBothScroll) {
    const auto rows =
        Show(R"(<ScrollView anchor="fill" content="Rows"><Rect name="Rows" anchor="fill-top" size="0 9000">
        <Button name="First" anchor="fill-top" size="0 60"/>
        <Button name="Second" anchor="fill-top" at="0 -60" size="0 8940"/></Rect></ScrollView>)")
            ->Find<Rect>("Rows");
    for (int swipe = 0; swipe < 2; ++swipe) {
        Press(At(100, 50));
        const float before = rows->At->y;
        Move(At(100, 30));
        EXPECT_NEAR(rows->At->y, before + 20, 0.1f) << swipe;
        Release();
    }
}

TEST_F(ScrollTest, ADragScrollsTheListThatCanMoveThatWay) {
    const auto canvas = Show(R"(<ScrollView name="Page" anchor="fill" content="All">
        <Rect name="All" anchor="fill-top" size="0 900">
          <ScrollView name="Short" anchor="fill-top" size="0 50" content="Row"><Image name="Row" size="20 20"/></ScrollView>
          <ScrollView name="Wide" anchor="fill-top" at="0 -50" size="0 50" vertical="false" horizontal="true" content="Row">
            <Image name="Row" anchor="fill-left" size="900 0"/>
          </ScrollView>
        </Rect></ScrollView>)");
    const Ref<Rect> all = canvas->Find<Rect>("Page/All"), wide = all->Find<Rect>("Wide/Row");
    const struct {
        vec2 from, movement;
        bool scrollsPage, scrollsWide;
    } CASES[] = {
        {{100, 75}, {0, 20}, true, false}, {{100, 25}, {5, 20}, true, false}, {{100, 25}, {-20, 5}, false, true}};
    for (const auto& c : CASES) {
        m_app.Drag(c.from, c.from + c.movement);
        EXPECT_EQ(all->At->y > 0, c.scrollsPage);
        EXPECT_EQ(wide->At->x < 0, c.scrollsWide);
        canvas->Find<ScrollView>("Page")->SetPosition({0, 1});
        all->Find<ScrollView>("Wide")->SetPosition({0, 1});
    }
}

TEST_F(ScrollTest, PositionIsOneAtTheTop) {
    Open("movement='clamped'");
    EXPECT_EQ(m_view->Position().y, 1);
    m_app.Move(-1, {100, 50});
    m_app.Wheel(-1);
    m_app.Step();
    EXPECT_EQ(Up(), 50);
    EXPECT_EQ(m_view->Position().y, 0.75f);
    m_app.Wheel(-100);
    m_app.Step();
    EXPECT_EQ(Up(), 200);
    m_view->SetPosition({0, 0.5f});
    EXPECT_EQ(Up(), 100);
    m_app.Drag({100, 90}, {100, 10});
    m_app.Drag({100, 90}, {100, 10});
    m_app.Step(30);
    EXPECT_EQ(Up(), 0);
}

TEST_F(ScrollTest, PageKeysLeaveAPartOfThePageInView) {
    Open("");
    for (const auto& [key, up] :
         {std::pair(Key::PageDown, 85), {Key::PageDown, 170}, {Key::PageDown, 200}, {Key::PageUp, 115}}) {
        m_app.Strike(key);
        m_app.Step(60);
        EXPECT_EQ(Up(), up);
    }
}

TEST_F(ScrollTest, AScrollBarShowsAndMovesItsView) {
    const auto canvas = Show(R"(
        <ScrollView name="View" anchor="fill" content="Content"><Image name="Content" anchor="fill-top" size="0 400"/></ScrollView>
        <ScrollBar name="Bar" anchor="fill-right" size="20 0" view="../View" handle="Handle"><Image name="Handle" anchor="fill"/></ScrollBar>)");
    const auto view = canvas->Find<ScrollView>("View");
    const auto handle = canvas->Find<Rect>("Bar/Handle");
    m_app.Step();
    EXPECT_EQ(handle->ScreenBox(), (Area{{180, 75}, {20, 25}}));
    Press({190, 80});
    Move({190, 5});  // to the lower end of the bar
    Release();
    m_app.Step();
    EXPECT_EQ(view->Position().y, 0);
    EXPECT_EQ(handle->ScreenBox(), (Area{{180, 0}, {20, 25}}));
}

// Fixture with two lists side by side, which scroll together.
class ListsSideBySide : public ControlsTest {
protected:
    std::pair<Ref<ScrollView>, Ref<ScrollView>> ShowSideBySide(const std::string& height) {
        m_app.Resize(800, 600);
        const Ref<Object> canvas = Show(R"(
            <ScrollView name="Tree" anchor="fill-left" size="200 0" content="Rows" twin="../Grid">
              <Image name="Rows" anchor="fill-top" size="0 )" +
                                        height + R"("/> </ScrollView>
            <ScrollView name="Grid" anchor="fill-right" size="200 0" content="Rows" twin="../Tree">
              <Image name="Rows" anchor="fill-top" size="0 )" +
                                        height + R"("/> </ScrollView>)");
        m_app.Step(2);
        return {canvas->Find<ScrollView>("Tree"), canvas->Find<ScrollView>("Grid")};
    }
};

TEST_F(ListsSideBySide, TheOneTouchedLastScrollsTheOther) {
    const auto [tree, grid] = ShowSideBySide("2000");
    const auto together = [&](float most) {
        for (int frame = 0; frame < 150; ++frame) {
            m_app.Step();
            ASSERT_NEAR(tree->Position().y, grid->Position().y, most) << frame;
        }
    };
    m_app.Drag({100, 200}, {100, 400}, 0.1);
    const float released = tree->Position().y;
    together(1e-4f);
    EXPECT_LT(tree->Position().y, released);  // the list has glided on after the release
    m_app.Drag({700, 400}, {700, 300});
    EXPECT_GT(grid->Position().y, tree->Position().y - 1e-4f);
    together(1e-4f);
    m_app.Move(-1, {100, 300});
    m_app.Wheel(-3);
    m_app.Step(2);
    together(1e-4f);

    for (const auto& [one, other] : {std::pair(tree, grid), {grid, tree}}) {  // by code, as keys and buttons scroll
        one->SetPosition({0, 0.5f});
        together(1e-4f);
        EXPECT_NEAR(other->Position().y, 0.5f, 1e-4f);
        m_app.Drag({100, 300}, {100, 400}, 0.1);  // the tree still glides
    }

    // A finger on either list stops both.
    for (const vec2 pixel : {vec2(700, 300), {100, 300}}) {
        tree->SetPosition({0, 0.5f});
        m_app.Step(60);
        m_app.Drag({100, 300}, {100, 400}, 0.1);
        m_app.Press(0, pixel);
        m_app.Step();
        const vec2 stopped = tree->Position();
        m_app.Step(10);
        EXPECT_EQ(tree->Position(), stopped);
        m_app.Release(0);
        m_app.Step();
    }

    // Dragged past the edge, both lists come back.
    m_app.Drag({100, 100}, {100, 590});
    for (int drag = 0; drag < 5; ++drag) m_app.Drag({700, 590}, {700, 50});
    together(1e-4f);
    EXPECT_EQ(tree->Position().y, 1);
}

TEST_F(ListsSideBySide, GoWhereTheLastOfTwoFingersHasMovedThem) {
    const auto [tree, grid] = ShowSideBySide("3000");
    grid->SetScrollOffset(1, 1000);
    const auto move = [this](int finger, vec2 to) {
        m_app.Move(finger, to);
        m_app.Step();
    };
    m_app.Press(0, {100, 300});
    move(0, {100, 320});
    m_app.Press(1, {700, 500});
    move(1, {700, 400});
    move(1, {700, 200});
    m_app.Release(1);
    m_app.Step();
    move(0, {100, 400});
    const float place = tree->ScrollOffset(1);
    EXPECT_LT(place, 1000);
    m_app.Release(0);
    m_app.Step(20);
    EXPECT_GE(tree->ScrollOffset(1), place);  // the other finger's speed would take them back
    EXPECT_EQ(tree->ScrollOffset(1), grid->ScrollOffset(1));
}

TEST_F(ListsSideBySide, StayInLineEvenIfAllRowsFit) {
    const auto [tree, grid] = ShowSideBySide("300");
    grid->SetScrollOffset(1, 100);  // as a keypad pushes rows up
    m_app.Step(20);
    EXPECT_EQ(grid->Content->At->y, 100);
    EXPECT_EQ(tree->Content->At->y, 100);
    m_app.Drag({700, 500}, {700, 480});
    m_app.Step(60);
    EXPECT_EQ(grid->Content->At->y, 0);
    EXPECT_EQ(tree->Content->At->y, 0);
}

}
