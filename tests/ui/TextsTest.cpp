#include "base/Numbers.h"
#include "core/GlobalKivra.h"
#include "core/SettingsManager.h"
#include "engine/base/Clock.h"
#include "engine/device/Machine.h"
#include "engine/ui/Canvas.h"
#include "support/TestApp.h"
#include "ui/DeviceInfo.h"
#include "ui/FPS.h"
#include "ui/I18nText.h"

namespace {

class Texts : public TestApp {
protected:
    ~Texts() override { SettingsManager::Language = 0; }
};

TEST_F(Texts, FollowTheLanguage) {
    const auto room = Scene::New("Title")->Add<I18nText>();
    room->i18n_text = {"Raum", "Room"};
    const auto number = Scene::New("Number")->Add<I18nText>();
    number->Text = "3,5";
    const auto gone = Scene::New("Gone")->Add<I18nText>();
    gone->i18n_text = {"weg", "gone"};
    Destroy(gone->Host());
    EXPECT_EQ(room->Text, "Raum");
    SettingsManager::Language = 1;
    EXPECT_EQ((std::vector<std::string>{room->Text, number->Text, gone->Text}),
              (std::vector<std::string>{"Room", "3,5", "weg"}));
    room->i18n_text = {"Wand", ""};
    EXPECT_EQ(room->Text, "");
    SettingsManager::Language = 0;
    EXPECT_EQ(room->Text, "Wand");
}

TEST_F(Texts, DescribeTheDevice) {
    SettingsManager::Language = 1;
    const auto canvas = Scene::New("Canvas")->Add<Canvas>();
    canvas->Scale = 1.5f;
    const auto info = Scene::New("DeviceInfo")->Add<DeviceInfo>();
    info->Host().SetParent(canvas->Host(), Keep::Local);
    GlobalKivra::Instance()->Start(info->CollectInfo());
    EXPECT_EQ(Told, std::vector<std::string>{"Sammle Geräteinformationen..."});
    m_app.Step(2);
    EXPECT_EQ(Told.back(), "ready");
    const std::string text = info->Get<Text>()->Text;
    EXPECT_TRUE(text.starts_with("Model: " + Machine::This().Model + "\nName: ")) << text;
    EXPECT_NE(text.find("\nResolution: 320x200\nDPI: "), std::string::npos) << text;
    EXPECT_TRUE(text.ends_with("\nScale: " + Numbers::WithSystemSeparator("1.5"))) << text;

    // The component is destroyed before it has collected its text.
    GlobalKivra::Instance()->Start(info->CollectInfo());
    Destroy(info->Host());
    EXPECT_EQ(Told.back(), "ready");
}

TEST_F(Texts, ShowTheFrameRate) {
    const auto rate = Scene::New("FPSText")->Add<FPS>();
    const auto text = rate->Get<Text>();
    m_app.Step(20);
    EXPECT_EQ(text->Text, "30,00 FPS");
    EXPECT_EQ(text->Color, Colour::Of(0x00FF00));
    Clock::Scale = 0;
    m_app.Step(40);
    Clock::Scale = 1;
    EXPECT_EQ(text->Text, "0,00 FPS");
    EXPECT_EQ(text->Color, Colour::Of(0xFF0000));
}

}
