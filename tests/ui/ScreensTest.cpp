#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "gallery/ExampleScreen.h"
#include "ui/GalleryApp.h"

namespace {

// The example screen, used as a user would.
class ExampleScreenTest : public GalleryApp {
protected:
    ExampleScreenTest() : GalleryApp("screens") {}

    const Ref<NavigationController> m_navigation = Scene::Get<NavigationController>();
};

TEST_F(ExampleScreenTest, SlidesInGoesBackAndKeepsWhatWasTyped) {
    Running.Tap("Field");
    Running.Strike(Key::End);
    Running.Type(" 2");
    Running.Strike(Key::Enter);
    Running.Step();
    EXPECT_TRUE(Running.Shows("txtTitle"));
    EXPECT_TRUE(Running.Shows("Wohnzimmer 2"));

    Running.Tap("NextButton");
    EXPECT_TRUE(m_navigation->BlockNavigation());
    EXPECT_EQ(m_navigation->CurrentViewController()->LeftCaption, "Wohnzimmer 2");
    EXPECT_TRUE(Running.Shows("Küche"));  // the bar is the new screen's from the start
    Running.Tap("Delete");                // nothing happens during the slide
    Running.Step(12);
    EXPECT_FALSE(m_navigation->BlockNavigation());
    EXPECT_EQ(BoxOf(m_navigation->CurrentViewController()->Object()), "0 50 800 550");

    Running.Back();
    Running.Step(15);
    EXPECT_FALSE(m_navigation->BlockNavigation());
    EXPECT_EQ(m_navigation->CurrentViewController()->Find<InputField>("Content/Name/Field")->Text, "Wohnzimmer 2");
    Running.Back();  // the first screen stays
    Running.Step(15);
    EXPECT_TRUE(Running.Shows("NextButton"));
}

TEST_F(ExampleScreenTest, ACoveredScreenIsLaidOutWhenItIsSeenAgain) {
    const Ref<Object> first = m_navigation->CurrentViewController()->Object();
    EXPECT_EQ(BoxOf(first->Find("Content/Name")), "160 70 480 50");
    Running.Tap("NextButton");
    Running.Step(15);
    Running.Resize(500, 800);
    Running.Step(2);
    EXPECT_EQ(BoxOf(m_navigation->CurrentViewController()->Find("Content/Name")), "10 70 480 50");
    m_navigation->PopViewController(false);
    Running.Step();
    EXPECT_EQ(BoxOf(first->Find("Content/Name")), "10 70 480 50");
}

}
