#include <glm/gtx/string_cast.hpp>

#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "ui/GalleryApp.h"
#include "ui/animation/Animations.h"
#include "ui/animation/DescriptionMove.h"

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
    // Fixed steps until it has ended.
    template <class Animation>
    static int StepsOf(const Ref<Animation>& animation, int most = 200) {
        SceneFrame::StartPending();
        int steps = 0;
        while (animation->LifeOf()->Hears && steps < most) {
            SceneFrame::FixedStep();
            ++steps;
        }
        return steps;
    }

private:
    std::vector<Subscription> m_subscriptions;
};

TEST_F(AnimationTest, EachReachesItsTargetInTheStepsThatItsShareGives) {
    m_rect->Size = {300, 40};
    m_panel->Add<Image>();
    m_panel->Add<GridLayout>()->Spacing = {3, 0};
    const struct {
        const char* what;
        std::function<int()> run;
        int steps;
        std::function<std::string()> result;
        const char* expected;
    } cases[] = {
        {"height",
         [&] {
             auto a = Add<HeightChange>();
             a->Initialize(160, 0.05f);
             return StepsOf(a);
         },
         20, [&] { return glm::to_string(*m_rect->Size); }, "vec2(300.000000, 160.000000)"},
        {"width",
         [&] {
             auto a = Add<WidthChange>();
             a->Initialize(0, 0.1f);
             return StepsOf(a);
         },
         10, [&] { return glm::to_string(*m_rect->Size); }, "vec2(0.000000, 160.000000)"},
        {"drawer",
         [&] {
             auto a = Add<ControlFadeIn>();
             a->Initialize(FadeDirection::right, 200, 0.12f);
             return StepsOf(a);
         },
         9, [&] { return glm::to_string(*m_rect->At); }, "vec2(200.000000, 0.000000)"},
        {"at once",
         [&] {
             auto a = Add<ControlFadeOut>();
             a->Initialize(FadeDirection::down, 50, 5);
             return StepsOf(a);
         },
         1, [&] { return glm::to_string(*m_rect->At); }, "vec2(200.000000, -50.000000)"},
        {"both axes",
         [&] {
             auto a = Add<ControlMove>();
             a->Initialize({10, 20});
             return StepsOf(a);
         },
         20, [&] { return glm::to_string(*m_rect->At); }, "vec2(10.000000, 20.000000)"},
        {"by units",
         [&] {
             auto a = Add<PanelMove>();
             a->Initialize(0);
             return StepsOf(a);
         },
         3, [&] { return glm::to_string(*m_rect->At); }, "vec2(10.000000, 0.000000)"},
        {"colour",
         [&] {
             auto a = Add<ColorTransition>();
             a->Initialize({1, 1, 1, 0});
             return StepsOf(a);
         },
         10, [&] { return glm::to_string(vec4(*m_panel->Get<Image>()->Color)); },
         "vec4(1.000000, 1.000000, 1.000000, 0.000000)"},
        {"rows",
         [&] {
             auto a = Add<GridSpacingChange>();
             a->Initialize(15, 0.1f);
             return StepsOf(a);
         },
         10, [&] { return glm::to_string(*m_panel->Get<GridLayout>()->Spacing); }, "vec2(3.000000, 15.000000)"},
    };
    int ends = 0;
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        EXPECT_EQ(one.run(), one.steps);
        EXPECT_EQ(one.result(), one.expected);
        EXPECT_EQ(m_ends, ++ends);
    }
}

// Whoever holds the input until the end has to hear of it.
TEST_F(AnimationTest, OneThatIsHiddenRemovedOrImpossibleTellsOfItsEnd) {
    const auto removed = Add<ControlFadeIn>();
    removed->Initialize(FadeDirection::up, 100, 0.1f);
    SceneFrame::StartPending();
    SceneFrame::FixedStep();
    Destroy(Ref<Component>(removed));
    EXPECT_EQ(m_ends, 1);
    EXPECT_EQ(*m_rect->At, vec2(0, 10));  // it stays where it is

    Add<ControlFadeIn>()->Initialize(FadeDirection::up, 100, 0.1f);
    m_panel->Active = false;
    EXPECT_EQ(m_ends, 2);
    EXPECT_EQ(*m_rect->At, vec2(0, 110));

    Add<ControlFadeIn>()->Initialize(FadeDirection::down, 110, 0.1f);
    EXPECT_EQ(m_ends, 3);
    EXPECT_EQ(*m_rect->At, vec2(0));

    Add<ColorTransition>()->Initialize({});  // without an image
    EXPECT_EQ(m_ends, 4);

    m_panel->Active = true;  // two that pull against each other
    Add<ControlFadeIn>()->Initialize(FadeDirection::right, 100, 0.1f);
    const auto back = Add<ControlFadeOut>();
    back->Initialize(FadeDirection::left, 100, 0.1f);
    EXPECT_EQ(StepsOf(back), 10);
    EXPECT_EQ(m_ends, 6);
}

class DescriptionMoveTest : public AnimationTest {
protected:
    Ref<DescriptionMove> m_move;

    void SetUp() override {
        m_rect->At = {5, 7};
        m_move = m_panel->Add<DescriptionMove>();
        m_move->Direction = Towards::Left;
        m_move->MoveDistance = 100;
        Running.Step();
    }
    float Out() const { return 5 - m_rect->At->x; }
};

TEST_F(DescriptionMoveTest, IsShownForAMomentOrToStay) {
    m_move->OpenAndCloseWithAnimation(0.8);
    m_move->OpenAndCloseWithAnimation(5);  // it is shown already
    EXPECT_GT(Out(), 0);
    Running.Step(8);
    EXPECT_EQ(Out(), 100);
    Running.Step(30);
    EXPECT_EQ(Out(), 0);
    EXPECT_FALSE(m_move->MoveActive());

    m_move->ForceOpen();
    Running.Step(40);
    EXPECT_EQ(Out(), 100);
    EXPECT_TRUE(m_move->MoveActive());
    m_move->OpenAndCloseWithAnimation(0);  // it stays open
    m_move->ForceClose();
    Running.Step(3);
    m_move->ForceOpen();  // from where it is
    Running.Step(10);
    EXPECT_EQ(Out(), 100);
    m_move->Lengthen(50);
    Running.Step(10);
    EXPECT_EQ(Out(), 150);
    m_move->CloseWithoutAnimation();
    EXPECT_EQ(*m_rect->At, vec2(5, 7));
}

TEST_F(DescriptionMoveTest, CanBeShownAgainAfterItWasHiddenMeanwhile) {
    m_move->OpenAndCloseWithAnimation(0.8);
    Running.Step(2);
    m_panel->Active = false;
    EXPECT_EQ(Out(), 0);
    m_panel->Active = true;
    m_move->OpenAndCloseWithAnimation(0.8);
    Running.Step(10);
    EXPECT_EQ(Out(), 100);
}

}
