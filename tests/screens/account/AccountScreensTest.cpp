#include "core/Logger.h"
#include "data/Adresse.h"
#include "data/Cloud.h"
#include "data/InternetChecker.h"
#include "engine/device/Network.h"
#include "engine/device/OpenLink.h"
#include "engine/device/Vibration.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "screens/ProjectScreensApp.h"
#include "screens/account/SupportMail.h"
#include "support/HttpsServer.h"

namespace {

// Fixture for the screens that open from the project list: settings, help, info and login.
class AccountScreens : public ProjectScreensApp {
protected:
    ~AccountScreens() override {
        LinkInterceptor = nullptr;
        Network::MeteredOverride.reset();
        Vibration::Device = std::make_unique<Vibration>();
    }

    void Go(const std::vector<const char*>& taps) {
        for (const char* tap : taps) {
            m_app.Tap(tap);
            m_app.Step(20);
        }
    }
};

TEST_F(AccountScreens, AllOpenInBothFormatsAndLeadBack) {
    Open();
    const struct {
        std::vector<const char*> taps;
        const char *shown, *back;
    } CASES[] = {
        {{"Settings", "HilfeButton"}, "030 23125 100", "Hilfe"},
        {{"InfoButton"}, "Brimova App 2.2.2", "Über die App"},
        {{"InfoButton", "WasIstNeuButton"}, "Version 2.2.2 - 13.03.2024", "Brimova App 2.2.2"},
        {{}, "Brimova App 2.2.2", "Über die App"},
        {{"ImpressumButton"}, "Anbieter", "Impressum"},
        {{"LoginButton"}, "Benutzername", "Cloud-Konto"},
    };
    for (const auto& [taps, shown, back] : CASES) {
        Go(taps);
        for (const vec2 size : {vec2(800, 1280), vec2(1280, 800)}) {
            m_app.Resize(int(size.x), int(size.y));
            m_app.Step(2);
            EXPECT_TRUE(m_app.Shows(shown)) << shown;
        }
        m_app.Back();
        m_app.Step(20);
        EXPECT_TRUE(m_app.Shows(back)) << back;
    }
}

TEST_F(AccountScreens, ShowOnAPhoneThatThereIsMoreBelow) {
    Open();
    m_app.Resize(740, 360);
    m_app.Step(2);
    Go({"Settings", "ScrollIndicatorDown/Arrow"});  // the arrow scrolls down, and its tap reaches no row
    m_app.Step(60);
    EXPECT_FALSE(m_app.Shows("Mittel"));
    EXPECT_TRUE(m_app.Shows("ScrollIndicatorUp/Arrow"));
}

TEST_F(AccountScreens, SettingsAreStoredOnlyWhenTheUserChangesThem) {
    struct Buzzer : Vibration {
        int& Pulses;
        explicit Buzzer(int& count) : Pulses(count) {}
        bool Supported() override { return true; }
        void Pulse() override { ++Pulses; }
    };
    int pulses = 0;
    Vibration::Device = std::make_unique<Buzzer>(pulses);
    Open();
    SettingsManager::Quality = 1;
    SettingsManager::Language = 1;
    Go({"Settings"});
    EXPECT_TRUE(m_app.Shows("Medium"));
    EXPECT_EQ(SettingsManager::Language, 1);

    Go({"Display size", "Very large", "Medium", "High", "Use mobile data", "Vibration"});
    EXPECT_EQ(SettingsManager::DisplaySize, 4);
    EXPECT_EQ(SettingsManager::Quality, 2);
    EXPECT_TRUE(SettingsManager::AllowMobileData);
    EXPECT_EQ(pulses, 1);
    Go({"Vibration"});
    EXPECT_FALSE(SettingsManager::Vibration);
    EXPECT_EQ(pulses, 1);
    Go({"English", "Deutsch"});
    EXPECT_TRUE(m_app.Shows("Anzeigegröße"));
    Go({"Deutsch", "English"});
    EXPECT_TRUE(m_app.Shows("Display size"));
}

TEST_F(AccountScreens, LogsInAndOut) {
    HttpsServer server;
    Cloud::Host = server.Url().substr(std::string("https://").size());
    InternetChecker::PingAddress = "127.0.0.1";
    InternetChecker::Port = std::stoi(Cloud::Host.substr(Cloud::Host.find(':') + 1));
    Network::MeteredOverride = false;
    server.Answer({.Fault = HttpsServer::Fault::HangUp});
    server.Answer({.Body = R"({"encoded": "issued"})"});
    Open();
    Go({"Login"});
    const auto write = [&](const char* field, const char* text) {
        m_app.Tap(field);
        m_app.Strike(Key::A, false, true);
        m_app.Type(text);
        m_app.Step();
    };
    const auto log = [&](const char* told) {
        Go({"LoginButton/Button Layer"});
        EXPECT_TRUE(m_app.Shows(told)) << told;
        Go({"OK"});
    };
    write("InputPasswort", "secret");
    log("Bitte geben Sie einen Benutzernamen ein");
    write("InputBenutzer", "Ida");
    write("InputPasswort", "se****");
    log("Geben Sie das Passwort bitte erneut ein.");
    EXPECT_TRUE(server.Requests().empty());

    write("InputPasswort", "secret");
    EXPECT_FALSE(m_app.Shows("secret"));
    Go({"Passwort anzeigen"});
    EXPECT_TRUE(m_app.Shows("secret"));
    m_app.Tap("LoginButton/Button Layer");
    ASSERT_TRUE(m_app.StepUntil([&] { return m_app.Shows("OK"); }, 300));
    Go({"OK"});
    EXPECT_TRUE(m_app.Shows("Ida"));
    EXPECT_TRUE(m_app.Shows("secret"));  // kept for another attempt
    m_app.Tap("InputPasswort");
    m_app.Strike(Key::Enter);
    ASSERT_TRUE(m_app.StepUntil([&] { return m_app.Shows("Login erfolgreich"); }, 300));
    EXPECT_NE(m_app.Tree().find("Die Anmeldung gilt, bis Sie die App beenden"), std::string::npos);
    Go({"OK"});
    EXPECT_TRUE(m_app.Shows("TextLoggedIn"));
    EXPECT_FALSE(m_app.Shows("LoginButton"));
    write("InputBenutzer", "Otto");  // ignored while the user is logged in
    SettingsManager::LastSyncDate = DateTime::Now();

    Go({"Abmelden", "OK"});
    EXPECT_TRUE(m_app.Shows("Ida"));
    EXPECT_TRUE(m_app.Shows("LoginButton"));
    EXPECT_TRUE(SettingsManager::Password.empty());
    EXPECT_FALSE(*SettingsManager::LastSyncDate);
    log("Bitte geben Sie ein Passwort ein");
}

TEST_F(AccountScreens, DeletingAllProjectsSucceedsOrChangesNothing) {
    Open({"Altbau Hofmann"});
    const std::filesystem::path inTheWay = Folder / (std::string(DbManager::DBNAME_BRIMOVA) + ".new");
    std::filesystem::create_directory(inTheWay);
    Go({"Settings", "HilfeButton", "ResetButton", "Ja"});
    EXPECT_TRUE(m_app.Shows("Löschen fehlgeschlagen"));
    EXPECT_EQ(DataManager::Projekte.size(), 1u);

    std::filesystem::remove(inTheWay);
    Go({"OK", "ResetButton", "Nein"});
    EXPECT_EQ(DbManager::SelectTable("Projekt").size(), 1u);
    Go({"ResetButton", "Ja"});
    EXPECT_TRUE(m_app.Shows("Löschen erfolgreich"));
    EXPECT_EQ(DbManager::SelectTable("Projekt").size(), 0u);
    DataManager::UserAdresse->Ort = "Ulm";
    EXPECT_EQ(DbManager::SelectTable("Adresse", {{"Ort", std::string("Ulm")}}).size(), 1u);
    Go({"OK"});
    m_app.Back();
    m_app.Step(20);
    m_app.Back();
    m_app.Step(20);
    EXPECT_TRUE(m_app.Shows("Noch keine Projekte"));
}

TEST_F(AccountScreens, AnUnreadableDatabaseCanBeReplaced) {
    std::ofstream(Folder / DbManager::DBNAME_BRIMOVA) << "This is no database.";
    Open();
    EXPECT_TRUE(m_app.Shows("Fehler"));
    Go({"OK", "Settings", "HilfeButton", "ResetButton"});
    EXPECT_TRUE(m_app.Shows("Neu beginnen"));
    Go({"Ja"});
    EXPECT_TRUE(m_app.Shows("Neue Projektdaten"));
    EXPECT_TRUE(Projekt::Create());
}

TEST_F(AccountScreens, TheStartTellsThatADamagedDatabaseWasRepaired) {
    ASSERT_TRUE(DbManager::InitDBConnection());
    const int page = std::stoi(Ask("SELECT rootpage FROM sqlite_master WHERE name = 'Notiz'"));
    std::fstream(Folder / DbManager::DBNAME_BRIMOVA).seekp((page - 1) * 4096) << std::string(4096, '\x7F');
    Brimova::Open(m_app);
    m_app.Step(3);
    EXPECT_TRUE(m_app.Shows("Daten repariert"));
}

TEST_F(AccountScreens, ADoubleClickCallsOnce) {
    int calls = 0;
    LinkInterceptor = [&](const std::string&) { ++calls; };
    Open();
    Go({"Settings", "HilfeButton"});
    const vec2 number = m_app.PointOf("030 23125 100");
    m_app.Tap(number);
    m_app.Tap(number);
    EXPECT_EQ(calls, 1);
}

TEST_F(AccountScreens, TheHelpLeadsToTheVideos) {
    std::string link;
    LinkInterceptor = [&](const std::string& opened) { link = opened; };
    Open();
    Go({"Settings", "HilfeButton", "Anleitungsvideos", "Ja"});
    EXPECT_TRUE(link.starts_with("https://")) << link;
}

std::string Decoded(const std::string& link) {
    std::string text;
    for (std::size_t i = 0; i < link.size(); ++i)
        if (link[i] == '%') {
            text += char(std::stoi(link.substr(i + 1, 2), nullptr, 16));
            i += 2;
        } else {
            text += link[i];
        }
    return text;
}

TEST_F(AccountScreens, TheSupportMailContainsTheEndOfTheLog) {
    std::string link;
    LinkInterceptor = [&](const std::string& opened) { link = opened; };
    Open();
    SettingsManager::Username = "ida+büro@haus.example&cc=otto";
    Go({"Settings", "HilfeButton", "MailButton"});
    m_app.Back();
    m_app.Step();
    EXPECT_EQ(link, "");  // the back key opens no mail
    Go({"MailButton", "Nein"});
    EXPECT_TRUE(
        link.starts_with("mailto:support@brimova.example?subject=Support%20Brimova%20App%3A%20ida%2Bb%C3%BCro%40"
                         "haus.example%26cc%3Dotto&body=Ihre%20Frage%3A%0D%0A"));
    EXPECT_EQ(link.find("Logfiles"), std::string::npos);

    Logger::Log("Der Anfang");
    Go({"MailButton", "Ja"});
    EXPECT_TRUE(Decoded(link).ends_with("]: Der Anfang\r\n"));

    for (int i = 0; i < 3000; ++i) Logger::Log("Fehler in Größe " + std::to_string(i));
    Go({"MailButton", "Ja"});
    EXPECT_GT(link.size(), 90'000u);
    EXPECT_LT(link.size(), 110'000u);
    const std::string text = Decoded(link);
    EXPECT_TRUE(text.ends_with("]: Fehler in Größe 2999\r\n"));
    EXPECT_EQ(text.find("Der Anfang"), std::string::npos);
    EXPECT_NE(text.find("[Ältere Einträge passen nicht in diese E-Mail.]\r\n["), std::string::npos);
}

}
