#include "core/SettingsManager.h"

#include <fstream>

#include "base/I18n.h"
#include "engine/device/Paths.h"
#include "engine/device/Screen.h"
#include "engine/device/Secret.h"
#include "engine/device/Vibration.h"
#include "engine/draw/Draw.h"
#include "support/TestApp.h"

namespace {

class Settings : public TestApp {
protected:
    Settings() { Secret::ForThisRunOnly(); }
    ~Settings() override {
        SettingsManager::Language = 0;
        Screen::Set({320, 200}, 0);
    }
    void StartAgain() {
        // Preferences reads its file again only after it has read another one.
        Paths::Open("core-test", Folder / "other", Folder);
        Preferences::Has("");
        Paths::Open("core-test", Folder, Folder);
        SettingsManager::InitManager();
    }
};

TEST_F(Settings, FollowTheScreenAtTheFirstStartAndStayAfterwards) {
    Screen::Set({320, 200}, 420);
    SettingsManager::InitManager();
    EXPECT_EQ(SettingsManager::DisplaySize, 1);
    EXPECT_EQ(SettingsManager::ProjektanzeigeMode, Projektanzeige::Kacheln);
    EXPECT_FALSE(*SettingsManager::LastSyncDate);

    const DateTime sync(2024, 3, 13, 7, 5, 9);
    SettingsManager::DisplaySize = 4;
    SettingsManager::LastSyncDate = sync;
    SettingsManager::Username = "Jürgen \"Heizer\"";
    Preferences::Set("Erfassung3D", 2);  // not a valid bool
    Preferences::Flush();
    StartAgain();
    EXPECT_EQ(SettingsManager::DisplaySize, 4);
    EXPECT_EQ(SettingsManager::LastSyncDate, std::optional(sync));
    EXPECT_EQ(SettingsManager::Username, "Jürgen \"Heizer\"");
    EXPECT_FALSE(SettingsManager::Erfassung3D);

    SettingsManager::LastSyncDate = std::nullopt;
    StartAgain();
    EXPECT_FALSE(*SettingsManager::LastSyncDate);
}

TEST_F(Settings, ActAtOnce) {
    SettingsManager::InitManager();
    SettingsManager::Quality = 2;
    EXPECT_EQ(Draw::Quality, 5);
    SettingsManager::Erfassung3D = false;
    EXPECT_EQ(Draw::Quality, 0);
    SettingsManager::Erfassung3D = true;
    EXPECT_EQ(Draw::Quality, 5);

    const I18n_String room("Raum", "Room");
    int changes = 0;
    const Subscription counts = SettingsManager::OnLanguageChanged.Add([&] { ++changes; });
    SettingsManager::Language = 1;
    EXPECT_EQ(room.Text(), "Room");
    SettingsManager::Language = 1;
    EXPECT_EQ(changes, 2);

    SettingsManager::Vibration = true;  // the test machine cannot vibrate
    EXPECT_FALSE(SettingsManager::Vibration);
}

TEST_F(Settings, KeepTheCredentialOutOfTheFile) {
    SettingsManager::InitManager();
    SettingsManager::Password = "s3cret";
    SettingsManager::Username = "heizer";
    std::ostringstream file;
    file << std::ifstream(Folder / "settings.json").rdbuf();
    EXPECT_NE(file.str().find("heizer"), std::string::npos);
    EXPECT_EQ(file.str().find("s3cret"), std::string::npos);
    EXPECT_EQ(std::string(SettingsManager::Password), "s3cret");
    SettingsManager::Password = "";
}

TEST_F(Settings, ThatCannotBeStoredLastUntilTheAppCloses) {
    SettingsManager::InitManager();
    std::filesystem::create_directory(Folder / "settings.json.new");
    for (const int quality : {1, 2}) {
        SettingsManager::Quality = quality;
        EXPECT_EQ(SettingsManager::Quality, quality);
    }
    const std::string told = "Not saved: Your settings could not be saved. They last until you close the app.";
    EXPECT_EQ(std::ranges::count(Told, told), 1);
    std::filesystem::remove(Folder / "settings.json.new");
    SettingsManager::Quality = 1;
    StartAgain();
    EXPECT_EQ(SettingsManager::Quality, 1);
}

}
