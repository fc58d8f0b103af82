#include "screens/check/SideLabels.h"

#include "data/TestDatabase.h"
#include "engine/app/App.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/world/Camera.h"
#include "house3d/HouseCamera.h"
#include "support/NoWarnings.h"
#include "support/TemporaryFolder.h"
#include "ui/controls/CustomInput.h"

namespace {

class SideLabelsTest : public testing::Test {
protected:
    SideLabelsTest() {
        EXPECT_TRUE(DbManager::InitDBConnection());
        m_project = Projekt::Create();
        m_house = Energiehaus::Open(*m_project);
        const Ref<Object> eye = Scene::New("Camera");
        eye->Tag = "MainCamera";
        eye->Add<Camera>();
        eye->Add<HouseCamera>()->Jump(Poses::TOP_DOWN);
        const Ref<Object> canvas = Scene::New("Canvas");
        canvas->Add<Canvas>();
        const Ref<Object> labels = Scene::New("SideLabels");
        labels->SetParent(canvas, Keep::Local);
        m_labels = labels->Add<SideLabels>();
    }

    Ref<CustomInput> Label(char side) { return m_labels->TryFind<CustomInput>(std::string("Seite ") + side); }

    const TemporaryFolder Folder;
    App m_app{{.Name = "Labels", .Headless = true, .Size = {1280, 800}, .Data = Folder, .Assets = "assets"}};
    const NoWarnings m_noWarnings;
    std::shared_ptr<Projekt> m_project;
    std::shared_ptr<Energiehaus> m_house;
    Ref<SideLabels> m_labels;
};

}

// In an L-shaped house, the length of side C is the sum of A and E.
TEST_F(SideLabelsTest, LengthsAreTypedBesideTheHouseAndSumsFollow) {
    m_house->Form = HouseTypes::L_House;
    m_labels->Show(*m_house);
    m_app.Step(2);
    EXPECT_FALSE(Label('G'));
    EXPECT_EQ(Label('C')->Text(), "17,00 m");
    Label('A')->ChangeValue(12.5);
    EXPECT_EQ(Label('C')->Text(), "22,50 m");
    EXPECT_EQ(*m_house->Wandlaenge['C'], 22.5);
    Label('C')->OpenInput();
    EXPECT_FALSE(Label('C')->IsActive()) << "sums are only shown";
    // From above, the street is at the top, so the left side of the house is on the right.
    const auto at = [&](char side) { return *Rect::Of(Label(side)->Host())->At; };
    EXPECT_GT(at('A').y, at('C').y);
    EXPECT_GT(at('D').x, at('B').x);

    m_labels->Hide();
    m_app.Step(2);
    EXPECT_FALSE(Label('A'));
}
