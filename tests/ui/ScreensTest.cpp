#include "engine/ui/InputField.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"
#include "gallery/ExampleScreen.h"
#include "support/HandheldGuard.h"
#include "ui/GalleryApp.h"
#include "ui/I18nText.h"
#include "ui/popups/PopUpManager.h"

namespace {

// Fixture with the gallery's example screen.
class ExampleScreenTest : public GalleryApp {
protected:
    ExampleScreenTest() : GalleryApp("screens") {}

    const Ref<NavigationController> m_navigation = Scene::Get<NavigationController>();
};

TEST_F(ExampleScreenTest, SlidesInGoesBackAndKeepsWhatWasTyped) {
    m_app.Tap("TextRow");
    m_app.Strike(Key::End);
    m_app.Type(" 2");
    m_app.Strike(Key::Enter);
    m_app.Step();
    EXPECT_TRUE(m_app.Shows("txtTitle"));
    EXPECT_TRUE(m_app.Shows("Wohnzimmer 2"));
    EXPECT_EQ(Record::First<ExampleRoom>("Name", std::string("Wohnzimmer 2"))->Beheizt, false);

    m_app.Tap("NextButton");
    EXPECT_TRUE(m_navigation->BlockNavigation());
    EXPECT_EQ(m_navigation->CurrentViewController()->LeftCaption, "Wohnzimmer 2");
    EXPECT_TRUE(m_app.Shows("Küche"));  // the bar belongs to the new screen from the start
    m_app.Step(12);
    EXPECT_FALSE(m_navigation->BlockNavigation());
    EXPECT_EQ(BoxOf(m_navigation->CurrentViewController()->Host()), "0 50 800 550");

    m_app.Back();
    m_app.Step(15);
    EXPECT_FALSE(m_navigation->BlockNavigation());
    EXPECT_EQ(m_navigation->CurrentViewController()->Below<InputField>()->Text, "Wohnzimmer 2");
    m_app.Back();  // the first screen cannot be left
    m_app.Step(15);
    EXPECT_TRUE(m_app.Shows("NextButton"));

    // Input during the slide waits until the new screen is in its place.
    m_app.Tap("NextButton");
    m_app.Strike(Key::Tab);
    m_app.Type("Bad");
    m_app.Strike(Key::Enter);
    m_app.Step(20);
    EXPECT_EQ(m_navigation->CurrentViewController()->Title, "Bad");
    m_app.Back();
    m_app.Step(15);
    m_app.Tap("NextButton");
    m_app.Tap("Delete");
    m_app.Step(40);
    EXPECT_FALSE(m_navigation->BlockNavigation());
    EXPECT_EQ(m_navigation->CurrentViewController()->Title, "Wohnzimmer 2");
}

TEST_F(ExampleScreenTest, ARowThatIsAddedLaterFollowsTheRecord) {
    Write("Row.xml", "<PickRow of='Name' de='Raum'/>");
    Assets::Add(Folder);
    const auto row = Scene::Create(*Load<Template>("Row"), m_navigation->CurrentViewController()->Find("Content"));
    m_app.Step();
    EXPECT_EQ(row->Find<I18nText>("Value")->i18n_text->de, "Wohnzimmer");
    m_app.Tap("Delete");  // the first screen stays open
    m_app.Step(15);
    m_app.Tap("Raum");
    m_app.Step();
    EXPECT_FALSE(PopUpManager::ActivePopUp()) << "a picker of a deleted record";
}

TEST_F(ExampleScreenTest, ACoveredScreenIsLaidOutWhenItIsSeenAgain) {
    const Ref<Object> first = m_navigation->CurrentViewController()->Host();
    EXPECT_EQ(BoxOf(first->Find("Content/TextRow")), "160 70 480 50");
    m_app.Tap("NextButton");
    m_app.Step(15);
    m_app.Resize(500, 800);
    m_app.Step(2);
    EXPECT_EQ(BoxOf(m_navigation->CurrentViewController()->Find("Content/TextRow")), "10 70 480 50");
    m_navigation->PopViewController(false);
    m_app.Step();
    EXPECT_EQ(BoxOf(first->Find("Content/TextRow")), "10 70 480 50");
}

TEST_F(ExampleScreenTest, TheOnScreenKeyboardPushesAScreenUp) {
    const Ref<Object> screen = m_navigation->CurrentViewController()->Host(), name = screen->Find("Content/TextRow");
    m_app.Resize(500, 900);
    m_app.Step(2);
    m_app.Tap("TextRow");
    auto device = std::make_optional<HandheldGuard>();
    m_app.Resize(500, 110);
    m_app.Step(3);
    EXPECT_TRUE(screen->Below<InputField>()->Editing());
    EXPECT_EQ(BoxOf(name), "10 60 480 50");  // still in the portrait layout
    m_app.Drag({250, 50}, {250, 5});
    m_app.Step(20);
    EXPECT_EQ(BoxOf(name), "10 70 480 50");
    m_app.Back();
    device.reset();
    m_app.Resize(500, 900);
    m_app.Step(2);
    EXPECT_EQ(BoxOf(screen), "0 50 500 850");
}

// An empty screen with properties that the test sets.
class PlainViewController : public ViewController {
public:
    static constexpr const char* View = "EmptyView";
    std::string Heard;

    void Initialize(std::function<void(PlainViewController&)> describe) { describe(*this); }
    void OnCustomNavButtonClicked(const std::string& data) override { Heard += data + " "; }
};

class StackTest : public ExampleScreenTest {
protected:
    Ref<PlainViewController> Push(std::function<void(PlainViewController&)> describe) {
        const auto screen = m_navigation->PushViewController<PlainViewController>(false, std::move(describe));
        m_app.Step();
        return screen;
    }
};

TEST_F(StackTest, AScreenGetsTheHeightThatItAsksFor) {
    const struct {
        const char* what;
        std::function<void(PlainViewController&)> describe;
        const char* box;
    } cases[] = {
        {"low",
         [](auto& screen) {
             screen.ChangeSize({0, 300});
         },
         "0 50 800 550"},
        {"high",
         [](auto& screen) {
             screen.ChangeSize({0, 900});
         },
         "0 50 800 900"},
        {"high, though it fits its content",
         [](PlainViewController& screen) {
             const auto fitter = screen.Add<ContentFitter>();
             fitter->Fit = FitTo::Height;
             fitter->Least = {0, 900};
         },
         "0 50 800 900"},
        {"keeps its height",
         [](auto& screen) {
             screen.ViewIsFullscreen = true;
             screen.ChangeSize({0, 300});
         },
         "0 50 800 300"},
        {"without a bar",
         [](auto& screen) {
             screen.ViewIsFullscreen = true;
             screen.ViewHasNavigationBar = false;
             screen.ChangeSize({0, 600});
         },
         "0 0 800 600"},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        EXPECT_EQ(BoxOf(Push(one.describe)->Host()), one.box);
        EXPECT_EQ(m_app.Shows("NavigationBar/Background"), one.box != std::string("0 0 800 600"));
        m_navigation->PopViewController(false);
    }
}

TEST_F(StackTest, AContainerCanHaveAHigherBar) {
    Show("<ContainerController name='Rooms' anchor='fill' navigation-bar-height='70'/>");
    const auto stack = Scene::Find("Rooms")->Get<NavigationController>();
    const auto screen = stack->PushViewController<PlainViewController>(false, [](auto&) {});
    m_app.Step();
    EXPECT_EQ(BoxOf(stack->Find("NavigationBar")), "0 0 800 70");
    EXPECT_EQ(BoxOf(screen->Host()), "0 70 800 530");
}

class TabsViewController : public ViewController {
public:
    static constexpr const char* View = "TabsView";
    void Initialize() {}
};

TEST_F(StackTest, TabsBelongToTheirScreen) {
    m_navigation->PushViewController<TabsViewController>(false);
    m_app.Step();
    EXPECT_EQ(BoxOf(Scene::Find("TabBarController")), "0 550 800 50");
    Push([](auto&) {});
    EXPECT_FALSE(m_app.Shows("TabBarController"));
    m_navigation->PopViewController(false);
    EXPECT_TRUE(m_app.Shows("TabBarController"));
    m_navigation->PopViewController(false);
    EXPECT_FALSE(m_app.Shows("TabBarController"));
}

TEST_F(StackTest, ANewScreenDoesNotGlideOnWithTheOldOne) {
    const auto high = [](auto& screen) { screen.ChangeSize({0, 2000}); };
    Push(high);
    m_app.Drag({400, 500}, {400, 300}, 0.1);
    const Ref<Rect> next = Push(high)->template Get<Rect>();
    m_app.Step(5);
    EXPECT_EQ(*next->At, vec2(0));
}

TEST_F(StackTest, CustomItemsAreInTheBarAndReactToTaps) {
    using enum NavigationItem_Data::ItemPosition;
    const auto screen = Push([](auto& screen) {
        screen.VisibleItems = ViewController::Items::Custom;
        screen.CustomItems = {{Left, "Settings", "ic_settings_white_48px", {28, 28}, "settings"},
                              {Left, "Close", I18n_String("Fertig", "Done"), "close"},
                              {Center, "Logo", "Navbar_Brimova", {36, 36}, "logo"},
                              {Center, "Text", I18n_String("Projekte", "Projects")}};
    });
    EXPECT_EQ(BoxOf(m_navigation->Find("Content/NavigationBar/LeftPanel/Settings")), "0 0 60 50");
    EXPECT_EQ(BoxOf(m_navigation->Find("Content/NavigationBar/LeftPanel/Close")), "60 0 130 50");
    EXPECT_FALSE(m_app.Shows("btnBack"));
    m_app.Tap("Fertig");
    m_app.Tap("Settings");
    m_app.Tap("Projekte");  // a text without an action
    EXPECT_EQ(screen->Heard, "close settings ");
    m_navigation->PopViewController(false);
    m_app.Step();
    EXPECT_FALSE(m_app.Shows("Settings"));
}

TEST_F(StackTest, TitlesKeepClearOfTheButtons) {
    const auto screen = Push([](auto& screen) {
        screen.VisibleItems = ViewController::Items::BackButton | ViewController::Items::Title;
        screen.Title = "Bad";
    });
    const Ref<Object> title = m_navigation->Find("Content/NavigationBar/txtTitle");
    EXPECT_EQ(BoxOf(title), "140 0 520 50");
    m_navigation->SetNavigationTitle(*screen, "Heizkörper Typ 22 im Schlafzimmer der Einliegerwohnung");
    m_app.Step();
    EXPECT_EQ(BoxOf(title), "140 0 650 50");
    m_app.Resize(1000, 600);
    m_app.Step();
    EXPECT_EQ(BoxOf(title), "140 0 720 50");
}

TEST_F(StackTest, ACoveredScreenShowsItsNewTitleWhenItIsSeenAgain) {
    const Ref<ViewController> covered = m_navigation->CurrentViewController();
    Push([](auto& screen) {
        screen.VisibleItems = ViewController::Items::Title;
        screen.Title = "Bad";
    });
    m_navigation->SetNavigationTitle(*covered, "Flur");
    EXPECT_TRUE(m_app.Shows("Bad"));
    m_navigation->PopViewController(false);
    EXPECT_TRUE(m_app.Shows("Flur"));
}

TEST_F(StackTest, AScreenThatCannotBeBuiltLeavesNothingBehind) {
    EXPECT_THROW(Push([](auto&) { throw std::runtime_error("no such room"); }), std::runtime_error);
    EXPECT_FALSE(m_navigation->BlockNavigation());
    EXPECT_EQ(m_navigation->Find("Content/MainView/ContentPanel")->ChildCount(), 1);
}

TEST_F(StackTest, TheBackKeyBelongsToAnOpenPopUpFirst) {
    const auto screen = Push([](auto&) {});
    PopUpManager::ShowMessageBox("Text", "Titel", PopUpStyle::OK, MessageType::Info);
    m_app.Step(10);  // the user reads the message
    m_app.Back();
    m_app.Step(2);
    EXPECT_FALSE(PopUpManager::ActivePopUp());
    EXPECT_EQ(m_navigation->CurrentViewController(), screen);
    m_app.Back();
    m_app.Step(15);
    EXPECT_NE(m_navigation->CurrentViewController(), screen);
}

TEST_F(StackTest, TwoQuickTapsGoBackTwoScreens) {
    const auto push = [this] {
        return Push([](auto& screen) { screen.VisibleItems = ViewController::Items::BackButton; });
    };
    for (const bool byKey : {true, false}) {
        const Ref<ViewController> second = push();
        for (int i = 0; i < 2; ++i) push();
        const vec2 back = m_app.PointOf("btnBack");
        for (int i = 0; i < 2; ++i) {
            byKey ? m_app.Back() : m_app.Tap(back);
            m_app.Step(4);  // the screen is still sliding
        }
        m_app.Step(40);
        EXPECT_EQ(m_navigation->CurrentViewController(), second);
        m_navigation->ReturnToRoot();
    }
}

// A slide locks the navigation. If the lock outlasted the slide, no screen could be opened any more.
TEST_F(StackTest, ASlideThatIsCutShortDoesNotBlockTheStack) {
    const Ref<ViewController> first = m_navigation->CurrentViewController();
    const auto push = [&] {
        return m_navigation->PushViewController<PlainViewController>(true, [](PlainViewController&) {});
    };
    const auto hidden = push();
    m_navigation->Host().Active = false;  // as when the drawer closes
    EXPECT_FALSE(m_navigation->BlockNavigation());
    EXPECT_FALSE(first->Host().Active);
    EXPECT_EQ(*hidden->Get<Rect>()->At, vec2(0));
    m_navigation->Host().Active = true;
    push();
    m_navigation->ReturnToRoot();
    EXPECT_FALSE(m_navigation->BlockNavigation());
    EXPECT_EQ(m_navigation->CurrentViewController(), first);
    EXPECT_TRUE(first->Host().Active);
    push();  // the app ends during this slide
}

}
