#include "engine/ui/Layout.h"
#include "ui/GalleryApp.h"
#include "ui/animation/DescriptionMove.h"
#include "ui/animation/Slide.h"
#include "ui/animation/TouchSimulation.h"

namespace {

class AnimationTest : public GalleryApp {
protected:
    const Ref<Object> m_panel = Scene::New("Panel");
    const Ref<Rect> m_rect = m_panel->Add<Rect>();
    int m_ends = 0;

    Ref<StepAnimation> MoveTo(vec2 place, float share) {
        const auto animation = m_panel->Add<StepAnimation>();
        m_subscriptions.push_back(animation->OnFinished.Add([this] { ++m_ends; }));
        animation->To(place, share);
        return animation;
    }
    // Runs fixed steps until the animation has ended, and returns their number.
    static int StepsOf(const Ref<StepAnimation>& animation, int most = 200) {
        SceneFrame::StartPending();
        int steps = 0;
        while (animation->LifeOf()->IsAlive && steps < most) {
            SceneFrame::FixedStep();
            ++steps;
        }
        return steps;
    }

private:
    std::vector<Subscription> m_subscriptions;
};

TEST_F(AnimationTest, AnAnimationReachesItsTargetInTime) {
    int ends = 0;
    for (const auto& [share, steps] : {std::pair(0.12f, 9), {5, 1}, {0.1f, 10}, {0.02f, 50}, {0.01f, 100}, {0, 100}}) {
        SCOPED_TRACE(share);
        m_rect->At = vec2(0);
        EXPECT_EQ(StepsOf(MoveTo({200, -50}, share)), steps);
        EXPECT_EQ(*m_rect->At, vec2(200, -50));
        EXPECT_EQ(m_ends, ++ends);
    }
}

TEST_F(AnimationTest, AnAnimationWaitsForItsStart) {
    const auto animation = m_panel->Add<StepAnimation>();
    EXPECT_EQ(StepsOf(animation, 5), 5);
    m_panel->Active = false;
    m_panel->Active = true;
    animation->To({200, 0}, 0.1f);
    EXPECT_EQ(StepsOf(animation), 10);
}

TEST_F(AnimationTest, AnInterruptedAnimationReportsItsEnd) {
    const auto removed = MoveTo({0, 100}, 0.1f);
    SceneFrame::StartPending();
    SceneFrame::FixedStep();
    Destroy(Ref<Component>(removed));
    EXPECT_EQ(m_ends, 1);
    EXPECT_EQ(*m_rect->At, vec2(0, 10));  // the panel stays where the animation has left it

    MoveTo({0, 110}, 0.1f);
    m_panel->Active = false;
    EXPECT_EQ(m_ends, 2);
    EXPECT_EQ(*m_rect->At, vec2(0, 110));

    MoveTo(vec2(0), 0.1f);
    EXPECT_EQ(m_ends, 3);
    EXPECT_EQ(*m_rect->At, vec2(0));

    m_panel->Active = true;  // the next two animations pull against each other
    MoveTo({100, 0}, 0.1f);
    EXPECT_EQ(StepsOf(MoveTo({-100, 0}, 0.1f)), 10);
    EXPECT_EQ(m_ends, 5);

    const auto turned = MoveTo({100, 0}, 0.1f);
    SceneFrame::StartPending();
    SceneFrame::FixedStep();
    turned->To(vec2(0), 0.1f);
    EXPECT_EQ(StepsOf(turned), 10) << "the second call does not begin anew";
}

TEST_F(AnimationTest, ATouchCanBeShownAnywhere) {
    m_panel->Add<HorizontalLayout>();  // must not place the ring
    int presses = 0;
    const auto touch = [&](float delay) {
        return m_rect->Start(TouchSimulation::Simulate(m_rect, {20, -10}, delay, [&] { ++presses; }));
    };
    touch(1);
    m_app.Step(28);
    EXPECT_EQ(m_panel->ChildCount(), 0);
    m_app.Step(20);
    EXPECT_EQ(m_panel->Find<Rect>("TouchSimulation")->ScreenBox().Centre(), vec2(20, -10));
    EXPECT_EQ(presses, 0);
    m_app.Step(10);
    EXPECT_EQ(presses, 1);
    m_app.Step(10);
    EXPECT_EQ(m_panel->ChildCount(), 0);

    RoutineHandle stopped = touch(0);
    m_app.Step(2);
    EXPECT_EQ(m_panel->ChildCount(), 1);
    stopped.Stop();
    EXPECT_EQ(m_panel->ChildCount(), 0);

    const Ref<Object> closed = Scene::New("Closed");
    m_rect->Start(TouchSimulation::Simulate(closed->Add<Rect>(), vec2(0), 1));
    Destroy(closed);
    m_app.Step(40);  // logs no error
}

TEST_F(AnimationTest, TapsWaitUntilASlideHasEnded) {
    m_rect->Size = {300, 40};
    const struct {
        const char* how;
        std::function<void(const Ref<Slide>&)> end;
        float x;
    } CASES[] = {
        {"arrived", [&](const Ref<Slide>&) { m_app.Step(4); }, 100},
        {"hidden", [&](const Ref<Slide>&) { m_panel->Active = false; }, 100},
        {"removed", [&](const Ref<Slide>& slide) { Destroy(slide); }, 40},
        {"sent elsewhere",
         [&](const Ref<Slide>& slide) {
             slide->To({-50, 0}, 0.5f);
             m_app.Step(2);  // one frame has one fixed step or two
         },
         -50},
        {"its screen is closed", [&](const Ref<Slide>&) { Destroy(m_panel); }, 40},
    };
    for (const auto& [how, end, x] : CASES) {
        SCOPED_TRACE(how);
        m_panel->Active = true;
        m_rect->At = vec2(0);
        const auto slide = m_panel->Add<Slide>();
        slide->To({100, 0}, 0.1f);
        SceneFrame::StartPending();
        for (int i = 0; i < 4; ++i) SceneFrame::FixedStep();
        EXPECT_TRUE(Input::Paused);
        end(slide);
        EXPECT_TRUE(!m_rect || m_rect->At->x == x);
        m_app.Step();
        EXPECT_FALSE(Input::Paused);
    }
}

TEST_F(AnimationTest, AScreenThatSlidesFollowsTheWidthOfTheWindow) {
    m_rect->Size = {300, 40};
    m_panel->Add<Slide>()->Sideways(1, 0);
    EXPECT_EQ(*m_rect->At, vec2(300, 0));
    m_app.Step(6);  // 10 fixed steps
    m_rect->Size = {500, 40};
    SceneFrame::FixedStep();
    EXPECT_LT(std::abs(m_rect->At->x / 500 - 0.45f), 0.06f);
}

class DescriptionMoveTest : public AnimationTest {
protected:
    Ref<DescriptionMove> m_move;

    void SetUp() override {
        m_rect->At = {5, 7};
        m_move = m_panel->Add<DescriptionMove>();
        m_move->Direction = Towards::Left;
        m_move->MoveDistance = 100;
        m_app.Step();
    }
    float Out() const { return 5 - m_rect->At->x; }
};

TEST_F(DescriptionMoveTest, IsShownForAMomentOrPermanently) {
    m_move->OpenAndCloseWithAnimation(0.8);
    m_move->OpenAndCloseWithAnimation(5);  // ignored, as the panel is shown already
    EXPECT_GT(Out(), 0);
    m_app.Step(8);
    EXPECT_EQ(Out(), 100);
    m_app.Step(30);
    EXPECT_EQ(Out(), 0);
    EXPECT_FALSE(m_move->MoveActive());

    m_move->ForceOpen();
    m_app.Step(40);
    EXPECT_EQ(Out(), 100);
    EXPECT_TRUE(m_move->MoveActive());
    m_move->OpenAndCloseWithAnimation(0);  // ignored, as the panel stays open
    m_move->ForceClose();
    m_app.Step(3);
    m_move->ForceOpen();  // opens again from where it is
    m_app.Step(10);
    EXPECT_EQ(Out(), 100);
    m_move->Lengthen(50);
    m_app.Step(10);
    EXPECT_EQ(Out(), 150);
    m_move->CloseWithoutAnimation();
    EXPECT_EQ(*m_rect->At, vec2(5, 7));
}

TEST_F(DescriptionMoveTest, CanBeShownAgainAfterItWasHidden) {
    m_move->OpenAndCloseWithAnimation(0.8);
    m_app.Step(2);
    m_panel->Active = false;
    EXPECT_EQ(Out(), 0);
    m_panel->Active = true;
    m_move->OpenAndCloseWithAnimation(0.8);
    m_app.Step(10);
    EXPECT_EQ(Out(), 100);
}

}
