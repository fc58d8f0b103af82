#include "engine/input/Gesture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Ui.h"
#include "support/HandheldGuard.h"
#include "ui/DpCanvasScaler.h"
#include "ui/GalleryApp.h"
#include "ui/controls/ButtonToToggle.h"
#include "ui/controls/HardwareButton.h"
#include "ui/controls/RectSizeWatcher.h"
#include "ui/controls/RepeatedButtonClick.h"

namespace {

class SmallBehavioursTest : public GalleryApp {
protected:
    template <class C>
    Ref<C> Make(const std::string& name) {
        const Ref<C> made = Scene::New(name)->Add<C>();
        made->Host().SetParent(m_canvas->Host(), Keep::Local);
        made->template Get<Rect>()->Size = {100, 100};
        return made;
    }
    const Ref<Canvas> m_canvas = Scene::New("Canvas")->Add<Canvas>();
};

TEST_F(SmallBehavioursTest, ACanvasIsScaledByDensityAndSizeOfTheDisplay) {
    struct Case {
        float dpi;
        int displaySize;
        bool isDesktop;
        float scale;
        float target = 0, fallback = 96;
    };
    const Ref<DpCanvasScaler> scaler = m_canvas->Add<DpCanvasScaler>();
    for (const Case& c : {Case{480, 0, false, 2.0f}, Case{401, 2, false, 2.2f}, Case{401, 3, false, 2.5f},
                          Case{0, 2, false, 0.5f}, Case{360, 7, false, 2.0f}, Case{96, 3, true, 1.0f},
                          Case{0, 3, true, 1.0f}, Case{40, 3, true, 1.0f}, Case{216, 2, true, 2.0f},
                          Case{96, 4, true, 1.3f}, Case{480, 0, false, 3.2f, 150}, Case{0, 3, false, 1.5f, 0, 240}}) {
        scaler->TargetDPI = c.target;
        scaler->FallbackScreenDPI = c.fallback;
        EXPECT_FLOAT_EQ(scaler->ScaleFactor(c.dpi, c.displaySize, c.isDesktop), c.scale) << c.dpi;
    }
    scaler->FallbackScreenDPI = 192;  // the window of a test has no DPI
    scaler->TargetDPI = 160;
    EXPECT_FLOAT_EQ(m_canvas->Scale, 2) << "both take effect at once";
}

TEST_F(SmallBehavioursTest, ACanvasWithALeastSizeIsScaledDownOnSmallScreens) {
    m_canvas->Add<DpCanvasScaler>()->Least = {960, 640};
    m_app.Resize(240, 96);
    m_app.Step();
    EXPECT_FLOAT_EQ(m_canvas->Scale, 0.15f);
    EXPECT_EQ(Input::DragThreshold, 15) << "fingers are as large";

    m_app.Resize(960, 640);
    const Ref<InputField> field = Make<InputField>("Field");
    m_app.Step();
    field->Edit();
    {
        const HandheldGuard device;  // its on-screen keyboard takes a part of the window
        m_app.Resize(960, 320);
        m_app.Step();
        EXPECT_FLOAT_EQ(m_canvas->Scale, 1);
    }
    m_app.Resize(960, 480);
    m_app.Step();
    EXPECT_FLOAT_EQ(m_canvas->Scale, 0.75f);
}

TEST_F(SmallBehavioursTest, AHeldButtonCountsEveryStep) {
    int count = 0;
    const Ref<Button> button = Make<Button>("Plus");
    button->Add<RepeatedButtonClick>()->OnButtonPress.Add(button.Raw(), [&] { ++count; });
    m_app.Step();
    m_app.Press(0, {400, 300});
    m_app.Step(6);  // 0.2 s
    m_app.Release(0);
    m_app.Step(6);
    EXPECT_EQ(count, 10);
}

TEST_F(SmallBehavioursTest, AButtonFlipsItsToggle) {
    const Ref<Button> button = Make<Button>("Button");
    const Ref<Toggle> toggle = Scene::New("Toggle")->Add<Toggle>();
    button->Add<ButtonToToggle>()->Target = toggle;
    m_app.Step();
    m_app.Tap("Button");
    EXPECT_TRUE(toggle->On);
    m_app.Tap("Button");
    EXPECT_TRUE(toggle->On) << "a double click counts as one";
    m_app.Step(20);
    m_app.Tap("Button");
    EXPECT_FALSE(toggle->On);
}

TEST_F(SmallBehavioursTest, AGrowingListReportsItsSize) {
    const Ref<VerticalLayout> list = Make<VerticalLayout>("List");
    list->Get<Rect>()->Size = {100, 0};
    list->Add<ContentFitter>()->Fit = FitTo::Height;
    std::vector<vec2> sizes;
    list->Add<RectSizeWatcher>()->OnRectSizeChanged.Add(list.Raw(), [&](Area box) { sizes.push_back(box.Size); });
    m_app.Step();
    for (int row = 0; row < 2; ++row) {
        const Ref<Rect> added = Scene::New("Row")->Add<Rect>();
        added->Size = {100, 50};
        added->Host().SetParent(list->Host(), Keep::Local);
        m_app.Step(2);
    }
    list->Get<Rect>()->At = {5, 5};  // the size stays
    m_app.Step();
    list->Get<Rect>()->Size = {200, 0};
    m_app.Step();
    EXPECT_EQ(sizes, (std::vector<vec2>{{100, 0}, {100, 50}, {100, 100}, {200, 100}}));
}

TEST_F(SmallBehavioursTest, TheBackKeyReachesTheTopmostButtonUnlessBlocked) {
    std::string told;
    for (const char* name : {"Below", "Above"}) {
        const Ref<HardwareButton> button = Make<Rect>(name)->Add<HardwareButton>();
        button->OnHardwareBackButtonClicked.Add(button.Raw(), [&told, name] { told += std::string(name) + " "; });
    }
    const auto press = [&] {
        m_app.Back();
        m_app.Step(2);
    };
    press();
    m_canvas->Find("Above")->Active = false;
    press();
    HardwareButton::BlockButtonClick = true;
    press();
    HardwareButton::BlockButtonClick = false;
    EXPECT_EQ(told, "Above Below ");
}

}
