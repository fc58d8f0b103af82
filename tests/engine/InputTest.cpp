#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/EnumNames.h"
#include "engine/input/Feed.h"
#include "engine/input/Gesture.h"

namespace {

namespace Feed = Input::Feed;

std::string Show(const std::vector<Pointer>& pointers) {
    std::string text;
    for (const Pointer& pointer : pointers)
        text += (text.empty() ? "" : ", ") + std::to_string(pointer.Id) + " " +
                std::string(EnumNames::Name(pointer.Phase)) + " " + std::to_string(int(pointer.Position.x));
    return text;
}

class InputTest : public testing::Test {
protected:
    void SetUp() override {
        Feed::Cancel();
        Frame(10);
    }
    void TearDown() override { Feed::Cancel(); }
    static void Frame(double seconds = 1.0 / 30) {
        Clock::Advance(seconds);
        Feed::BeginFrame();
    }
    static void Click(vec2 place = {5, 5}) {
        Feed::Press(-1, place);
        Feed::Release(-1, place);
    }
};

TEST_F(InputTest, FingersComeInTheOrderOfTouchingAndBeforeTheMouse) {
    Feed::Press(-1, {5, 5});
    Frame();
    EXPECT_EQ(Show(Input::Pointers()), "-1 Began 5");
    Feed::Press(7001, {10, 0});  // ids as the window system gives them
    Feed::Press(7002, {20, 0});
    Frame();
    EXPECT_EQ(Show(Input::Pointers()), "0 Began 10, 1 Began 20");
    Feed::Move(7002, {24, 0});
    Feed::Move(7002, {25, 0});
    Feed::Release(7001, {10, 0});
    Frame();
    EXPECT_EQ(Show(Input::Pointers()), "0 Ended 10, 1 Moved 25");
    EXPECT_EQ(Input::Touches()[1].Movement, vec2(5, 0));
    EXPECT_EQ(Input::Touches()[1].PressedAt, vec2(20, 0));
    EXPECT_EQ(Input::Path(1), (std::vector<vec2>{{24, 0}, {25, 0}}));
    Feed::Press(7003, {30, 0});
    Frame();
    EXPECT_EQ(Show(Input::Pointers()), "1 Stationary 25, 0 Began 30");
    Feed::Cancel();
    EXPECT_EQ(Show(Input::Pointers()), "1 Cancelled 25, 0 Cancelled 30");
    EXPECT_FALSE(Input::AnyHeld());
}

TEST_F(InputTest, InputIsProcessedInOrderHoweverLate) {
    std::string happened;
    Feed::Text("a");
    Click();
    Feed::KeyDown(Key::Delete);
    Feed::KeyUp(Key::Delete);
    Feed::Text("b");
    Feed::CallInOrder([&] {
        Feed::Cancel();  // as when another window takes the focus
        happened += "leaves ";
    });
    Feed::Text("c");
    Feed::Press(-1, {5, 5});
    Feed::Move(-1, {60, 5});
    EXPECT_TRUE(Input::AnyHeld());  // queued input keeps the app from idling
    for (int i = 0; i < 8; ++i) {
        Frame();
        for (const Stroke& stroke : Input::Strokes()) happened += stroke.Text.empty() ? "Delete " : stroke.Text + " ";
        for (const Pointer& pointer : Input::Pointers())
            if (pointer.Phase != Phase::Stationary) happened += Show({pointer}) + " ";
    }
    EXPECT_EQ(happened, "a -1 Began 5 -1 Ended 5 Delete b leaves c -1 Began 5 -1 Moved 60 ");
    EXPECT_TRUE(Input::Mouse().Held);
}

TEST_F(InputTest, InputWaitsWhileSomethingSlides) {
    Lock::Holder slide = Input::Paused.Hold();
    Feed::Wheel(5);
    Feed::KeyDown(Key::Escape);
    Click();
    Frame();
    EXPECT_FALSE(Input::Back());
    slide.Release();
    Frame();
    EXPECT_EQ(Input::Mouse().Wheel, 0) << "would zoom the house that has opened";
    EXPECT_TRUE(Input::Back());
    EXPECT_FALSE(Input::Mouse().WentDown);  // not yet, as Escape may begin another slide
    Frame();
    EXPECT_TRUE(Input::Mouse().WentDown);
    Frame();
    EXPECT_TRUE(Input::Mouse().WentUp);
}

TEST_F(InputTest, CountsTapsThatAreQuickAndClose) {
    const struct {
        int frames;  // from the release to the next press
        double seconds;
        vec2 releasedAt, next;
        int taps;
    } CASES[] = {{1, 0.2, {0, 0}, {9, 0}, 2},
                 {3, 0.2, {0, 0}, {9, 0}, 1},
                 {1, 0.2, {0, 0}, {200, 0}, 1},
                 {1, 0.2, {200, 0}, {0, 0}, 1},
                 {1, 5, {0, 0}, {9, 0}, 2}};  // the app was busy for 5 s with the first tap
    for (const auto& [frames, seconds, releasedAt, next, taps] : CASES) {
        for (int i = 0; i < 4; ++i) Frame(0.2);
        Feed::Press(0, {0, 0});
        Frame();
        Feed::Release(0, releasedAt);
        for (int i = 0; i < frames; ++i) Frame(seconds);
        Feed::Press(0, next);
        Frame();
        EXPECT_EQ(Input::Pointers()[0].Taps, taps) << frames << " " << releasedAt.x << " " << next.x;
        Feed::Release(0, next);
    }
}

TEST_F(InputTest, KeysAndTextKeepTheirOrderAndEscapeIsReportedOnce) {
    Feed::Text("Kü");
    Feed::KeyDown(Key(SDLK_KP_ENTER));
    Feed::KeyDown(Key::A, false, true);
    Feed::Text("b");
    Frame();
    const auto& strokes = Input::Strokes();
    ASSERT_EQ(strokes.size(), 4u);
    EXPECT_EQ(strokes[0].Text + strokes[3].Text, "Küb");
    EXPECT_TRUE(strokes[1].Is(Key::Enter));
    EXPECT_TRUE(strokes[2].IsControl(Key::A));

    Feed::KeyDown(Key(SDLK_AC_BACK));
    Frame();
    EXPECT_TRUE(Input::Back());
    Feed::KeyDown(Key(SDLK_AC_BACK));  // a key repeat
    Frame();
    EXPECT_FALSE(Input::Back());
    EXPECT_TRUE(Input::Strokes()[0].Repeated);
    EXPECT_TRUE(Input::AnyHeld());
}

}
