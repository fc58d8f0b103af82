#include "core/Messages.h"
#include "data/Adresse.h"
#include "engine/device/Location.h"
#include "screens/ProjectScreensApp.h"
#include "screens/project/Localization.h"
#include "support/HttpsServer.h"
#include "support/WriteProtected.h"
#include "ui/popups/PopUpManager.h"

namespace {

// A fake of the device's location service, with answers that the test sets.
struct KnownPlace : Location {
    static inline Status Found = Status::Running;
    static inline bool On = true, Searching = false;

    bool Enabled() override { return On; }
    void Start() override { Searching = true; }
    void Stop() override { Searching = false; }
    Status State() override { return Found; }
    float Latitude() override { return 48.0275f; }
    float Longitude() override { return 11.25f; }
};

constexpr const char* ANSWER = R"({"status": "OK", "results": [
    {"address_components": [{"long_name": "Bayern", "types": ["administrative_area_level_1", "political"]},
                            {"long_name": "Irgendwo", "types": ["locality", "political"]}]},
    {"address_components": [{"long_name": "7a", "types": ["street_number"]},
                            {"long_name": "Am Mühlbach", "types": ["route"]},
                            {"long_name": "Holzhausen", "types": ["political", "sublocality", "sublocality_level_1"]},
                            {"long_name": "Utting", "types": ["locality", "political"]},
                            {"long_name": "86919", "types": ["postal_code"]}]},
    {"address_components": [{"long_name": "Deutschland", "types": ["country", "political"]},
                            {"long_name": "80331", "types": ["postal_code"]}]}]})";

class LocationButton : public ProjectScreensApp {
protected:
    LocationButton() {
        Location::Device = std::make_unique<KnownPlace>();
        Localization::Service = m_server.Url("/maps/api/geocode/json?key=1&");
        KnownPlace::Found = Location::Status::Running;
        KnownPlace::On = true;
        Open({"Altbau Hofmann"});
        DataManager::Projekte[0]->Projektadresse->Nachname = "Berger";
        DataManager::Projekte[0]->Projektadresse->Land = "Österreich";
        m_app.Tap("Altbau Hofmann");
        m_app.StepUntil([&] { return m_app.Shows("Projektadresse"); }, 3);
        m_app.Step(20);
    }
    ~LocationButton() override { Location::Device = std::make_unique<Location>(); }

    HttpsServer m_server;
};

TEST_F(LocationButton, TakesOverTheAddressOfOneResultWhenTheUserAgrees) {
    m_server.Answer({.Body = ANSWER});
    const Adresse& address = *DataManager::Current_Projekt->Projektadresse;
    for (const char* answer : {"Abbrechen", "OK"}) {
        EXPECT_EQ(address.Ort, "");
        m_app.Tap("ButtonLocation");
        EXPECT_TRUE(LoadingScreen::IsActive());
        m_app.Resize(800, 1280);  // the portrait layout has a button of its own
        ASSERT_TRUE(m_app.StepUntil([&] { return m_app.Shows("Adresse übernehmen?"); }, 10));
        EXPECT_FALSE(KnownPlace::Searching);
        m_app.Tap(answer);
        m_app.Step(2);
    }
    EXPECT_EQ(m_server.Requests().at(0).Path,
              "/maps/api/geocode/json?key=1&latlng=48.0275,11.25&sensor=true&language=de");
    EXPECT_EQ(*address.Strasse + "," + *address.Hausnr + "," + *address.Plz + "," + *address.Ort + "," +
                  *address.Ortsteil + "," + *address.Land + "," + *address.Nachname,
              "Am Mühlbach,7a,86919,Utting,Holzhausen,,Berger");
    EXPECT_TRUE(m_app.Shows("Am Mühlbach"));
}

TEST(LocalizationTest, KnowsTheOfficialCodesOfStates) {
    for (const auto& [state, code] : {std::pair("Berlin", "BE"), {"NDS", "NI"}, {"NRW", "NW"}, {"BY", "BY"}, {"", ""}})
        EXPECT_EQ(Localization::MapState(state), code);
}

TEST_F(LocationButton, TellsOnceThatAnAddressCannotBeStored) {
    m_server.Answer({.Body = ANSWER});
    const WriteProtected file;
    ASSERT_TRUE(DbManager::InitDBConnection());
    m_app.Tap("ButtonLocation");
    ASSERT_TRUE(m_app.StepUntil([&] { return m_app.Shows("Adresse übernehmen?"); }, 10));
    m_app.Tap("OK");
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Nicht gespeichert"));
    m_app.Tap("OK");
    m_app.Step(20);
    EXPECT_FALSE(PopUpManager::ActivePopUp());
    EXPECT_EQ(DataManager::Current_Projekt->Projektadresse->Strasse, "");
}

TEST_F(LocationButton, TheUserCanEndTheSearch) {
    KnownPlace::Found = Location::Status::Initialising;
    m_app.Tap("ButtonLocation");
    m_app.Step(5);
    EXPECT_TRUE(KnownPlace::Searching);
    m_app.Back();
    m_app.Step(5);
    EXPECT_FALSE(KnownPlace::Searching) << "costs the battery";
    EXPECT_FALSE(LoadingScreen::IsActive());
    EXPECT_FALSE(PopUpManager::ActivePopUp());
}

TEST_F(LocationButton, TellsWhyThereIsNoAddress) {
    using enum Location::Status;
    const struct {
        bool on;
        Location::Status found;
        HttpsServer::Reply reply;
        const char* title;
    } CASES[] = {
        {false, Running, {}, "Standortdienst deaktiviert"},
        {true, Initialising, {}, "Zeitüberschreitung"},
        {true, Failed, {}, "Standortermittlung fehlgeschlagen"},
        {true, Running, {.Status = "500 Internal Server Error"}, "Verbindungsfehler"},
        {true, Running, {.Body = R"({"status": "ZERO_RESULTS", "results": []})"}, "Standortanalyse fehlgeschlagen"},
        {true, Running, {.Body = R"({"status": "OK", "results": []})"}, "Standortanalyse fehlgeschlagen"},
        {true, Running, {.Body = "<html>"}, "Standortanalyse fehlgeschlagen"},
        {true, Running, {.Body = "[1]"}, "Standortanalyse fehlgeschlagen"},
        {true,
         Running,
         {.Body = R"({"results": [{"address_components": [{"types": ["route"]}]}]})"},
         "Standortanalyse fehlgeschlagen"},
    };
    for (const auto& [on, found, reply, title] : CASES) {
        KnownPlace::On = on;
        KnownPlace::Found = found;
        if (on && found == Location::Status::Running) m_server.Answer(reply);
        this->m_app.Tap("ButtonLocation");
        EXPECT_TRUE(this->m_app.StepUntil([&] { return this->m_app.Shows(title); }, 25)) << title;
        EXPECT_FALSE(this->m_app.Shows("LoadingScreen"));
        EXPECT_FALSE(KnownPlace::Searching);
        this->m_app.Tap("OK");
        this->m_app.Step(2);
    }
}

}
