#include "screens/check/AnimatedPanel.h"

#include <fstream>

#include "engine/resources/Load.h"
#include "engine/ui/Image.h"
#include "screens/check/CheckApp.h"
#include "screens/check/StatusColour.h"

namespace {

// Three panels over the house. Opened, they are 150, 200 and 110 units high.
class AnimatedPanelTest : public CheckApp {
protected:
    void SetUp() override {
        CheckApp::SetUp();
        std::ofstream(Folder / "Column.xml") << R"(
            <VerticalLayout anchor="fill-right" margin="0 100 0 0" size="300 0" spacing="10" align="top-right" stretch="false">
              <AnimatedPanel name="First" icon="satteldach" de="Das Dach" en="Roof" context="Dach" done="Status.Dach_Bearbeitet" size="250 150">
                <PageMedia/>
              </AnimatedPanel>
              <AnimatedPanel name="Second" icon="satteldach" size="300 200"/>
              <AnimatedPanel name="Third" icon="satteldach" size="100 110"/>
            </VerticalLayout>)";
        Assets::Add(Folder);
        Column = Scene::Create(*Load<Template>("Column"), Check().Find("Content"));
        m_app.Step(2);
    }
    // Left and top of each panel, from the upper right corner of the column.
    std::string Places() const {
        const Area all = Column->Get<Rect>()->ScreenBox();
        std::string places;
        for (const Ref<AnimatedPanel>& panel : Column->AllBelow<AnimatedPanel>()) {
            const Area box = panel->Find<Rect>("Box")->ScreenBox();
            places += std::to_string(int(std::round(all.High().x - box.Low.x))) + " " +
                      std::to_string(int(std::round(all.High().y - box.High().y))) + ", ";
        }
        return places;
    }

    Ref<Object> Column;
};

}

TEST_F(AnimatedPanelTest, OneIsOpenAndThoseBelowMoveDown) {
    std::string heard;
    for (const Ref<AnimatedPanel>& panel : Column->AllBelow<AnimatedPanel>())
        panel->OnPanelActivated.Add(panel.Raw(), [&heard, panel](bool opens) {
            heard += panel->Host().Name + (opens ? " opens, " : " closes, ");
        });
    EXPECT_EQ(Places(), "50 0, 50 60, 50 120, ");
    Tap("Second/Box/ButtonSelected");
    EXPECT_EQ(Places(), "50 0, 300 60, 50 270, ");
    Tap("First/Box/ButtonSelected");
    EXPECT_EQ(Places(), "250 0, 50 160, 50 220, ");
    Column->Find<AnimatedPanel>("First")->SetPanelHeight(170);
    m_app.Step();
    EXPECT_EQ(Places(), "250 0, 50 180, 50 240, ");
    EXPECT_EQ(heard, "Second opens, Second closes, First opens, ");
    Check().HideGUIObjects(true);
    Slide();
    EXPECT_EQ(Places(), "-10 0, -10 60, -10 120, ") << "the strips are out of sight, too";
    EXPECT_LE(Check().Find<Rect>("PanelEtage")->ScreenBox().High().x, 0);
    Column->Find<AnimatedPanel>("First")->ShowPanel();
    Slide();
    EXPECT_EQ(Places(), "250 0, -10 180, -10 240, ");
    Check().HideGUIObjects(false);
    Slide();
    EXPECT_EQ(Places(), "250 0, 50 180, 50 240, ");
    EXPECT_EQ(Check().Find<Rect>("PanelEtage")->ScreenBox().Low.x, 0);
    m_app.Resize(800, 1280);
    m_app.Step(2);
    EXPECT_EQ(Places(), "50 0, 50 60, 50 120, ") << "turning the device closes it";
}

TEST_F(AnimatedPanelTest, ItHasTheStatusAndTheNoteOfItsPage) {
    const Ref<Image> strip = Column->Find<Image>("First/Box/Strip"), free = Column->Find<Image>("Second/Box/Strip");
    EXPECT_EQ(*strip->Color, ColourOf(Status::Teilweise));
    free->Color = ColourOf(Status::Kritisch);
    Column->Find<Page>("First")->SetDone();
    EXPECT_EQ(*strip->Color, ColourOf(Status::Vollstaendig));
    EXPECT_EQ(*free->Color, ColourOf(Status::Kritisch)) << "the page of the second panel stores no status";
    Tap("First/Box/ButtonSelected");
    m_app.Tap(Column->Find<Rect>("First/Box/Items/Title/PageMedia/ButtonNotiz")->ScreenBox().Centre());
    Slide();
    EXPECT_EQ(Ask("SELECT Header, OwnerType FROM Notiz"), "Das Dach 3");
    Back();
    EXPECT_TRUE(m_app.Shows("Das Dach")) << "the back key closes the note only";
    EXPECT_TRUE(EnergyCheck::Existing());
}
