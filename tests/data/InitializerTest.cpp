#include "data/Initializer.h"

#include "TestProjects.h"
#include "core/GameLoop.h"
#include "core/GlobalKivra.h"
#include "data/Adresse.h"
#include "support/WriteProtected.h"

namespace {

class Start : public TestDatabase {
protected:
    ~Start() override { SceneFrame::Quit(); }
    static void Run() { Scene::New("Initializer")->Add<Initializer>(); }
};

TEST_F(Start, CreatesTheUsersAddressOnce) {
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

    // ResetDB() deletes the file with all projects, but keeps the user's own address.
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

TEST_F(TestProjects, ClosingTheAppWarnsOfLosses) {
    Scene::New("Initializer")->Add<Initializer>();
    const auto change = [](const char* sql) { DbManager::Connection().Execute(sql); };
    const auto closes = [this] {
        Told.clear();
        App::Quit();
        m_app.Step(2);
        const bool quits = m_app.Quitting();
        App::CancelQuit();
        return quits;
    };
    EXPECT_TRUE(closes());
    EXPECT_EQ(Told, "");

    const char* full = "CREATE TRIGGER full BEFORE UPDATE ON Adresse BEGIN SELECT RAISE(ABORT, 'disk full'); END";
    change(full);
    DataManager::UserAdresse->Ort = "Bonn";
    EXPECT_FALSE(closes());
    EXPECT_EQ(Told, "(closed) Not saved. ");
    EXPECT_FALSE(closes());  // the second click of a double click
    EXPECT_EQ(Told, "");
    m_app.Step(60);
    EXPECT_TRUE(closes());

    change("DROP TRIGGER full");
    DataManager::UserAdresse->Plz = "53111";
    change(full);
    DataManager::UserAdresse->Ort = "Köln";
    const LoadingScreen loading({"Lade", "Loading"});  // the message can be read only after the loading screen has gone
    EXPECT_FALSE(closes());
    m_app.Step(60);
    EXPECT_FALSE(closes());
    change("DROP TRIGGER full");
    EXPECT_TRUE(closes());
    EXPECT_EQ(Ask("SELECT Ort FROM Adresse"), "Köln");
}

TEST_F(TestProjects, ClosingTheAppShowsThatTheOpenTextCannotBeStored) {
    Scene::New("Initializer")->Add<Initializer>();
    {
        const WriteProtected file;
        ASSERT_TRUE(DbManager::InitDBConnection());
    }
    const Subscription text =
        App::OnClose.Add([] { DataManager::UserAdresse->Ort = "Bonn"; });  // as if a text were open
    App::Quit();
    m_app.Step(2);
    EXPECT_FALSE(m_app.Quitting());
    EXPECT_EQ(Told, "Not saved. ");
}

}
