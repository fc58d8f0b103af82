#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/GalleryApp.h"
#include "ui/screens/TabBarController.h"
#include "ui/screens/ToggleBarController.h"

namespace {

class BarsTest : public GalleryApp {
protected:
    BarsTest() : GalleryApp("bars") {}

    std::string m_told;
};

TEST_F(BarsTest, ATappedSegmentIsReportedAtOnceAndTheMarkSlidesThere) {
    const auto bar = Scene::Get<ToggleBarController>();
    const Ref<Object> mark = bar->Find("SelectionBar");
    const Subscription told = bar->ActiveToggleChanged.Add([&](const std::string& id) { m_told += id + " "; });
    EXPECT_EQ(BoxOf(mark), "0 45 200 5");

    m_app.Tap("Planer");
    EXPECT_EQ(m_told, "planner ");
    EXPECT_NE(BoxOf(mark), "400 45 200 5");
    m_app.Step(12);
    EXPECT_EQ(BoxOf(mark), "400 45 200 5");
    m_app.Tap("Bauherr");
    m_app.Tap("Sachbearbeiter");
    m_app.Resize(600, 600);
    m_app.Step(20);
    EXPECT_EQ(m_told, "planner owner clerk ");
    EXPECT_EQ(BoxOf(mark), "450 45 150 5");

    bar->SetIdentifier("owner", false);
    m_app.Step(2);
    EXPECT_EQ(BoxOf(mark), "150 45 150 5");
    m_app.Resize(400, 600);  // a quarter of the width is too narrow for the longest caption
    m_app.Step(2);
    const auto segments = bar->Find("Toggles")->Children();
    EXPECT_GT(segments[3]->Get<Rect>()->Width(), 120);
    EXPECT_EQ(mark->Get<Rect>()->Width(), segments[1]->Get<Rect>()->Width());
    EXPECT_EQ(bar->SelectedIdentifier(), "owner");
    EXPECT_EQ(m_told, "planner owner clerk ");
    bar->SetIdentifier("nobody", true);
    bar->SetIdentifier("site", true);
    bar->Host().Active = false;  // hides the bar while the mark slides
    EXPECT_EQ(m_told, "planner owner clerk site ");
}

TEST_F(BarsTest, ABarLooksAsItsTemplateSays) {
    const Ref<Object> bar = Scene::Find("Column"), mark = bar->Find("SelectionBar");
    EXPECT_EQ(BoxOf(mark), "24 90 8 40");
    m_app.Tap("Lesen");
    EXPECT_EQ(BoxOf(mark), "24 150 8 40");  // without animation
    EXPECT_TRUE(m_app.Shows("Column/Shadow"));
    const Ref<Object> segment = bar->Find("Toggles")->Child(0);
    EXPECT_EQ(segment->Get<Image>()->Color, Palette<"sheet">);
    EXPECT_EQ(segment->Find<Text>("Text")->Color, Palette<"ink">);
    EXPECT_EQ(segment->Find<Rect>("Icon")->Width(), 24);
}

TEST_F(BarsTest, OneTabIsCurrent) {
    const auto bar = Scene::Get<TabBarController>();
    const Subscription told =
        bar->OnCurrentButtonChanged.Add([&](const TabButtonProperties& tab) { m_told += tab.name + " "; });
    const auto active = [&] {
        std::string all;
        for (const auto& tab : bar->Find("TabButtons")->Children())
            if (tab->Find("Active")->Active) all += tab->Name + " ";
        return all;
    };
    EXPECT_EQ(active(), "TabButtonGeometrie ");
    m_app.Tap("TabButtonAnlagen");
    m_app.Step(15);  // longer than a double click
    m_app.Tap("TabButtonAnlagen");
    EXPECT_EQ(m_told, "Anlagen ");
    EXPECT_EQ(active(), "TabButtonAnlagen ");
    bar->ActivateNextButton();
    bar->SetValue(20);
    bar->SetValue(99);
    bar->BlockClick = true;
    bar->ActivateNextButton();
    m_app.Step(15);
    m_app.Tap("TabButtonAnlagen");
    EXPECT_EQ(m_told, "Anlagen Geometrie Bauteile ");
    EXPECT_EQ(active(), "TabButtonBauteile ");
}

}
