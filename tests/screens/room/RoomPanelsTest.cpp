#include "engine/resources/Load.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Toggle.h"
#include "screens/room/RoomCaptureApp.h"
#include "ui/Field.h"
#include "ui/I18nText.h"
#include "ui/controls/CustomInput.h"

namespace {

class RoomPanelsTest : public RoomCaptureApp {
protected:
    void SetUp() override { OpenRooms(); }
    Ref<Object> Make(const std::string& name) {
        const auto panel =
            Scene::Create(*Load<Template>("Prefabs/GUI/Views/RaumViews/" + name), Capture().Above<Canvas>()->Host());
        m_app.Step();
        return panel;
    }
};

}

TEST_F(RoomPanelsTest, TheColourOfHeatedRoomsIsSwitched) {
    const Ref<Toggle> heated = Make("RaumSettings")->Find<Toggle>("chkHeizung");
    EXPECT_EQ(heated->On, Editor()->Shows(Filter::BeheiztStatus));
    heated->On = !heated->On;
    EXPECT_EQ(heated->On, Editor()->Shows(Filter::BeheiztStatus));
    Editor()->Show(Filter::BeheiztStatus, !heated->On);
    EXPECT_EQ(heated->On, Editor()->Shows(Filter::BeheiztStatus));
}

TEST_F(RoomPanelsTest, TheChosenRoomTypeIsTheTitle) {
    const Ref<Object> panel = Make("RaumtypSettings");
    const auto title = [&] { return panel->Find<I18nText>("Head/Title")->i18n_text->de; };
    EXPECT_EQ(title(), "Wohn-/Schlafzimmer");
    panel->Find<Toggle>("Bad")->On = true;
    panel->Find<Toggle>("Bad")->On = false;
    EXPECT_EQ(title(), "Bad/Dusche/Umkleideraum");
}

TEST_F(RoomPanelsTest, TheEditorPlacesTheChosenElement) {
    Editor()->AssetModus = Brimova_Bauteil::Tuer;
    const Ref<Object> panel = Make("BauteilSettings");
    const auto shown = [&] {
        std::string parts = panel->Find<I18nText>("Head/Title")->i18n_text->de;
        for (const char* part : {"TuerSettings", "FensterSettings", "HeizungSettings"})
            if (panel->Find(part)->Active) parts += std::string(" ") + part;
        return parts;
    };
    EXPECT_EQ(shown(), "Tür TuerSettings");
    panel->Find<Toggle>("Fenster")->On = true;
    EXPECT_EQ(shown(), "Fenster FensterSettings");
    EXPECT_EQ(*Editor()->AssetModus, Brimova_Bauteil::Fenster);
    panel->Find("FensterSettings")->Below<Field>()->Enter("1.75");
    EXPECT_EQ(*House().FensterVorlage().Breite, 1.75);
    panel->Find<Toggle>("Heizung")->On = true;
    EXPECT_TRUE(m_app.Shows("Länge")) << "shown for all kinds of heaters";
}

TEST_F(RoomPanelsTest, ThePanelOfElementsFollowsTheToolbarAndTheOpenHouse) {
    const Ref<Object> panel = Make("BauteilSettings");
    const auto shown = [&] {
        return panel->Find<I18nText>("Head/Title")->i18n_text->de + " " + ToName(panel->Below<CustomInput>()->Value());
    };
    Editor()->AssetModus = Brimova_Bauteil::Tuer;
    House().TuerVorlage().Breite = 1.25;
    EXPECT_EQ(shown(), "Tür 1.25");
    DataManager::Current_Projekt = Projekt::Create();
    GUIController::Instance()->ShowRooms(DataManager::Current_Projekt);
    m_app.Step(40);
    EXPECT_TRUE(panel->Find<Toggle>("Heizung")->On);
    Editor()->AssetModus = Brimova_Bauteil::Tuer;
    EXPECT_EQ(shown(), "Tür 1");
}
