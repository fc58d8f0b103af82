#define GLM_ENABLE_EXPERIMENTAL
#include <glm/gtx/string_cast.hpp>

#include "engine/ui/Image.h"
#include "ui/GalleryApp.h"
#include "ui/animation/Animations.h"
#include "ui/animation/DescriptionMove.h"
#include "ui/animation/Slide.h"

namespace {

class AnimationTest : public GalleryApp {
protected:
    const Ref<Object> m_panel = Scene::New("Panel");
    const Ref<Rect> m_rect = m_panel->Add<Rect>();
    int m_ends = 0;

    template <class Animation>
    Ref<Animation> Add() {
        const auto animation = m_panel->Add<Animation>();
        m_subscriptions.push_back(animation->OnFinished.Add([this] { ++m_ends; }));
        return animation;
    }
    // Runs fixed steps until the animation has ended, and returns their number.
    template <class Animation>
    static int StepsOf(const Ref<Animation>& animation, int most = 200) {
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

TEST_F(AnimationTest, EachAnimationReachesItsTargetInTime) {
    m_rect->Size = {300, 40};
    m_panel->Add<Image>();
    const struct {
        const char* what;
        std::function<int()> run;
        int steps;
        std::function<std::string()> result;
        const char* expected;
    } cases[] = {
        {"drawer",
         [&] {
             auto a = Add<ControlFadeIn>();
             a->Initialize(FadeDirection::right, 200, 0.12f);
             return StepsOf(a);
         },
         9, [&] { return glm::to_string(*m_rect->At); }, "vec2(200.000000, 0.000000)"},
        {"at once",
         [&] {
             auto a = Add<ControlFadeIn>();
             a->Initialize(FadeDirection::down, 50, 5);
             return StepsOf(a);
         },
         1, [&] { return glm::to_string(*m_rect->At); }, "vec2(200.000000, -50.000000)"},
        {"colour",
         [&] {
             auto a = Add<ColorTransition>();
             a->Initialize({1, 1, 1, 0});
             return StepsOf(a);
         },
         10, [&] { return glm::to_string(vec4(*m_panel->Get<Image>()->Color)); },
         "vec4(1.000000, 1.000000, 1.000000, 0.000000)"},
    };
    int ends = 0;
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        EXPECT_EQ(one.run(), one.steps);
        EXPECT_EQ(one.result(), one.expected);
        EXPECT_EQ(m_ends, ++ends);
    }
}

TEST_F(AnimationTest, AnInterruptedAnimationReportsItsEnd) {
    const auto removed = Add<ControlFadeIn>();
    removed->Initialize(FadeDirection::up, 100, 0.1f);
    SceneFrame::StartPending();
    SceneFrame::FixedStep();
    Destroy(Ref<Component>(removed));
    EXPECT_EQ(m_ends, 1);
    EXPECT_EQ(*m_rect->At, vec2(0, 10));  // the panel stays where the animation has left it

    Add<ControlFadeIn>()->Initialize(FadeDirection::up, 100, 0.1f);
    m_panel->Active = false;
    EXPECT_EQ(m_ends, 2);
    EXPECT_EQ(*m_rect->At, vec2(0, 110));

    Add<ControlFadeIn>()->Initialize(FadeDirection::down, 110, 0.1f);
    EXPECT_EQ(m_ends, 3);
    EXPECT_EQ(*m_rect->At, vec2(0));

    Add<ColorTransition>()->Initialize({});  // ends at once, as the panel has no image
    EXPECT_EQ(m_ends, 4);

    m_panel->Active = true;  // the next two animations pull against each other
    Add<ControlFadeIn>()->Initialize(FadeDirection::right, 100, 0.1f);
    const auto back = Add<ControlFadeIn>();
    back->Initialize(FadeDirection::left, 100, 0.1f);
    EXPECT_EQ(StepsOf(back), 10);
    EXPECT_EQ(m_ends, 6);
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
