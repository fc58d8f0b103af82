#include "data/Initializer.h"

#include "TestDatabase.h"
#include "core/GameLoop.h"
#include "core/GlobalKivra.h"
#include "core/Messages.h"
#include "data/Adresse.h"
#include "data/Transaction.h"
#include "engine/app/App.h"

namespace {

class Start : public TestDatabase {
protected:
    ~Start() override { SceneFrame::Quit(); }
    static void Run() { Scene::New("Initializer")->Add<Initializer>(); }
};

TEST_F(Start, MakesTheUsersAddressOnce) {
    Run();
    ASSERT_TRUE(DataManager::UserAdresse);
    EXPECT_EQ(DataManager::UserAdresse->AdressTyp, AdressTyp::User);
    EXPECT_TRUE(GlobalKivra::Existing() && GameLoop::Existing());
    const Guid first = DataManager::UserAdresse->UUID;
    DataManager::UserAdresse->Ort = "Köln";

    Run();
    EXPECT_EQ(DataManager::UserAdresse->UUID, first);
    EXPECT_EQ(DataManager::UserAdresse->Ort, "Köln");
    EXPECT_EQ(Ask("SELECT count(*) FROM Adresse WHERE AdressTyp = 4"), "1");

    // Deleting all projects takes the file, not what the user has told about himself.
    ASSERT_TRUE(DbManager::ResetDB());
    DataManager::InitManager();
    DataManager::UserAdresse->Plz = "50667";
    EXPECT_EQ(Ask("SELECT Ort, Plz, AdressTyp FROM Adresse"), "Köln 50667 4");
}

TEST_F(Start, GoesOnWithoutADatabase) {
    std::ofstream(File()) << "This is no database, and it stays what it is.";
    Run();
    EXPECT_FALSE(DbManager::IsOpen());
    EXPECT_FALSE(DataManager::UserAdresse);
    EXPECT_NE(Log().find("Fehler in OpenDB: "), std::string::npos);
}

TEST_F(Start, WhoClosesTheAppIsToldOnceOfWhatWouldBeLost) {
    struct Witness : Messages {
        std::string Told;
        void ShowMessageBox(const I18n_String& text, const I18n_String&, MessageType) override { Told = text.de; }
    };
    Messages::ToUser = std::make_unique<Witness>();
    std::string& told = static_cast<Witness&>(*Messages::ToUser).Told;
    Run();
    App::OnClose.Raise();
    EXPECT_EQ(told, "");
    for (const char* town : {"Bonn", "Ulm"}) {  // the first one could be stored in the end
        DbManager::Connection().Execute(
            "CREATE TRIGGER full BEFORE UPDATE ON Adresse BEGIN SELECT RAISE(ABORT, 'disk full'); END");
        DataManager::UserAdresse->Ort = town;
        App::OnClose.Raise();
        EXPECT_TRUE(told.ends_with("gehen diese Eingaben verloren.")) << town;
        told.clear();
        App::OnClose.Raise();
        EXPECT_EQ(told, "");
        DbManager::Connection().Execute("DROP TRIGGER full");
        EXPECT_TRUE(Transaction::StorePostponed());
    }
    Messages::ToUser = std::make_unique<Messages>();
}

}
