#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/EnumNames.h"
#include "engine/input/Feed.h"

namespace {

namespace Feed = Input::Feed;

std::string Show(const std::vector<Pointer>& pointers) {
    std::string text;
    for (const Pointer& pointer : pointers)
        text += (text.empty() ? "" : ", ") + std::to_string(pointer.id) + " " +
                std::string(EnumNames::Name(pointer.phase)) + " " + std::to_string(int(pointer.position.x));
    return text;
}

class InputTest : public testing::Test {
protected:
    void SetUp() override {
        Feed::Cancel();
        Frame();
        do Feed::BeginStep();
        while (!Input::Pointers().empty());
        Frame(10);
    }
    static void Frame(double seconds = 1.0 / 30) {
        Feed::EndSteps();
        Clock::Advance(seconds);
        Feed::BeginFrame();
    }
    static std::string Step() {
        Feed::BeginStep();
        return Show(Input::Pointers());
    }
};

TEST_F(InputTest, FingersComeInTheOrderOfTouchingAndBeforeTheMouse) {
    Feed::Press(-1, {5, 5});
    EXPECT_EQ(Show(Input::Pointers()), "-1 Began 5");
    Feed::Press(7001, {10, 0});  // numbered by the window
    Feed::Press(7002, {20, 0});
    EXPECT_EQ(Show(Input::Pointers()), "0 Began 10, 1 Began 20");
    Frame();
    Feed::Release(7001, {10, 0});
    Feed::Move(7002, {24, 0});
    Feed::Move(7002, {25, 0});
    EXPECT_EQ(Show(Input::Pointers()), "0 Ended 10, 1 Moved 25");
    EXPECT_EQ(Input::Touches()[1].movement, vec2(5, 0));
    EXPECT_EQ(Input::Touches()[1].pressedAt, vec2(20, 0));
    Frame();
    Feed::Press(7003, {30, 0});
    EXPECT_EQ(Show(Input::Pointers()), "1 Stationary 25, 0 Began 30");
    Feed::Cancel();
    EXPECT_EQ(Show(Input::Pointers()), "1 Cancelled 25, 0 Cancelled 30");
    EXPECT_FALSE(Input::AnyHeld());
}

TEST_F(InputTest, ATapWithinOneFrameIsShownInTwo) {
    for (int tap = 0; tap < 2; ++tap) {
        Feed::Press(-1, {5, 5});
        Feed::Release(-1, {6, 5});
    }
    std::string seen;
    for (int i = 0; i < 5; ++i, Frame()) {
        const Mouse& mouse = Input::Mouse();
        seen += mouse.wentDown ? "d" : mouse.wentUp ? "u" : mouse.held ? "h" : "-";
    }
    EXPECT_EQ(seen, "dudu-");
}

TEST_F(InputTest, EverythingKeepsItsOrder) {
    std::string happened;
    const auto click = [] {
        Feed::Press(-1, {5, 5});
        Feed::Release(-1, {5, 5});
    };
    Feed::Text("a");
    click();
    Feed::KeyDown(Key::Delete);
    Feed::KeyUp(Key::Delete);
    Feed::Text("b");
    Feed::Wheel(1);
    click();
    Feed::InTurn([&] { happened += "leaves "; });
    Feed::Text("c");
    EXPECT_TRUE(Input::AnyHeld());  // the app does not rest yet
    for (int i = 0; i < 8; ++i, Frame()) {
        for (const Stroke& stroke : Input::Strokes()) happened += stroke.text.empty() ? "Delete " : stroke.text + " ";
        if (Input::Mouse().wentDown) happened += "press ";
        if (Input::Mouse().wentUp) happened += "release ";
        if (Input::Mouse().wheel > 0) happened += "wheel ";
    }
    EXPECT_EQ(happened, "a press release Delete b wheel press release leaves c ");
    EXPECT_FALSE(Input::AnyHeld());
}

TEST_F(InputTest, APressIsSeenWhereItWasHoweverFastThePointerGoesOn) {
    Feed::Press(-1, {5, 5});
    Feed::Move(-1, {40, 5});
    Feed::Move(-1, {60, 5});
    EXPECT_EQ(Show(Input::Pointers()), "-1 Began 5");
    Frame();
    EXPECT_EQ(Show(Input::Pointers()), "-1 Moved 60");
    EXPECT_EQ(Input::Pointers()[0].movement, vec2(55, 0));
}

TEST_F(InputTest, FixedStepsMissNothing) {
    Feed::Press(0, {1, 0});  // a frame without a step
    Frame();
    Feed::Move(0, {2, 0});
    EXPECT_EQ(Step(), "0 Began 1");
    EXPECT_EQ(Step(), "0 Moved 2");
    Feed::EndSteps();
    EXPECT_EQ(Show(Input::Pointers()), "0 Moved 2");
    Frame();
    Feed::Release(0, {3, 0});
    Frame();
    Feed::Press(0, {4, 0});
    Frame();
    EXPECT_EQ(Step(), "0 Ended 3");
    Frame();
    EXPECT_EQ(Step(), "0 Began 4");
    EXPECT_EQ(Step(), "0 Stationary 4");
    Frame();
    Feed::Release(0, {4, 0});
    EXPECT_EQ(Step(), "0 Ended 4");
    Frame();
    EXPECT_EQ(Step(), "");
}

TEST_F(InputTest, CountsTapsThatAreQuickAndClose) {
    struct Case {
        double pause;
        vec2 releasedAt, next;
        int taps;
    };
    for (const auto& [pause, releasedAt, next, taps] : std::initializer_list<Case>{{0.2, {0, 0}, {9, 0}, 2},
                                                                                   {0.6, {0, 0}, {10, 0}, 1},
                                                                                   {0.2, {0, 0}, {200, 0}, 1},
                                                                                   {0.2, {200, 0}, {0, 0}, 1}}) {
        Frame(5);
        Feed::Press(0, {0, 0});
        Frame();
        Feed::Release(0, releasedAt);
        Frame(pause);
        Feed::Press(0, next);
        EXPECT_EQ(Input::Pointers()[0].taps, taps) << pause << " " << releasedAt.x << " " << next.x;
        Frame();
        Feed::Release(0, next);
    }
}

TEST_F(InputTest, SlowTapsStaySlowHoweverLateTheyAreRead) {
    const double begin = Clock::Now();
    std::string taps;
    for (const double time : {0.0, 1.0, 1.2}) {
        Feed::Happened(begin + time);
        Feed::Press(-1, {5, 5});
        Feed::Release(-1, {5, 5});
    }
    for (int i = 0; i < 6; ++i, Frame(0.5))
        if (Input::Mouse().wentDown) taps += std::to_string(Input::Pointers()[0].taps);
    EXPECT_EQ(taps, "112");
}

TEST_F(InputTest, AHoldIsSeenBeforeItsEndHoweverLateItIsRead) {
    const double end = Clock::Now() + 1;
    Feed::Press(-1, {5, 5});
    Feed::Happened(end);
    Feed::Release(-1, {5, 5});
    Frame();
    EXPECT_EQ(Show(Input::Pointers()), "-1 Stationary 5");
    EXPECT_EQ(Feed::ShownUntil(), end);
    Frame(end - Clock::Now());
    EXPECT_EQ(Show(Input::Pointers()), "-1 Ended 5");
}

TEST_F(InputTest, KeysAndTextKeepTheirOrderAndEscapeIsReportedOnce) {
    Feed::Text("Kü");
    Feed::KeyDown(Key(SDLK_KP_ENTER));
    Feed::KeyDown(Key::A, false, true);
    Feed::Text("b");
    const auto& strokes = Input::Strokes();
    ASSERT_EQ(strokes.size(), 4u);
    EXPECT_EQ(strokes[0].text + strokes[3].text, "Küb");
    EXPECT_TRUE(strokes[1].Is(Key::Enter));
    EXPECT_TRUE(strokes[2].IsControl(Key::A));

    Feed::KeyDown(Key(SDLK_AC_BACK));
    EXPECT_TRUE(Input::Back());
    Frame();
    Feed::KeyDown(Key(SDLK_AC_BACK));  // repeated, as it is held
    EXPECT_FALSE(Input::Back());
    EXPECT_TRUE(Input::Strokes()[0].repeated);
    EXPECT_TRUE(Input::AnyHeld());
}

}
