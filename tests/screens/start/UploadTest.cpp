#include "data/Cloud.h"
#include "data/DBUpload.h"
#include "data/InternetChecker.h"
#include "engine/device/Network.h"
#include "screens/room/RoomCaptureApp.h"
#include "support/HttpsServer.h"
#include "ui/popups/Statusbar.h"

namespace {

using Uploading = RoomCaptureApp;

// The wall lines for the desktop are computed when the user leaves the rooms. If the app ended before, for example with
// an empty battery, the upload computes them.
TEST_F(Uploading, AllHousesArriveAsTheUserLeftThemHoweverTheAppEnded) {
    HttpsServer server;
    Cloud::Host = server.Url().substr(std::string("https://").size());
    InternetChecker::PingAddress = "127.0.0.1";
    InternetChecker::Port = server.Port();
    Network::MeteredOverride = false;
    SettingsManager::Username = "berger";
    SettingsManager::Password = "issued by the service";

    const struct {
        const char *name, *damage;  // SQL that damages the house; null: the loop below skips the project
        const char* arrives;        // counts of houses, walls, walls with Json and boilers
    } HOUSES[] = {
        {"open", nullptr, "1 4 4 1"},
        {"partly damaged", "UPDATE Wand SET PositionX = 100000 WHERE ID = (SELECT max(ID) FROM Wand)", "1 8 0 1"},
        {"damaged", "UPDATE Wand SET PositionX = 100000 WHERE ID > (SELECT max(ID) - 8 FROM Wand)", "1 8 0 1"},
        {"sound", "", "1 8 8 1"},
        {"of the energy check", "DELETE FROM Waermeerzeuger WHERE ID = (SELECT max(ID) FROM Waermeerzeuger)",
         "1 0 0 0"},
        {"without a house", nullptr, "0 0 0 0"},
    };
    std::vector<std::string> names;
    std::string expected;
    for (const auto& [name, damage, arrives] : HOUSES) {
        names.push_back(name);
        expected += std::string(name) + " " + arrives + " old ";
    }
    Open(names);
    OpenRooms();
    m_app.Tap(Middle);
    m_app.Step(20);
    const Haus* open = &House();
    const Raum* chosen = Editor()->Room->Raw();
    Leave("CloudButton");
    for (std::size_t i = 0; i < std::size(HOUSES); ++i) {
        if (!HOUSES[i].damage) continue;
        const auto house = Haus::Open(*DataManager::Projekte[i]);
        if (names[i] != "of the energy check") house->getGeschoss(1)->SetPlan({Cell({0, 4, 0, 3}), Cell({4, 8, 0, 3})});
        if (*HOUSES[i].damage) DbManager::Connection().Execute(HOUSES[i].damage);
    }
    DbManager::Connection().Execute("UPDATE Wand SET Json = NULL");
    DbManager::Connection().Execute("UPDATE Projekt SET StampEdit = 'old'");

    const auto upload = [&](const char* told) {
        m_app.Drag({640, 700}, {640, 200});  // pulls the list of projects
        EXPECT_TRUE(m_app.StepUntil([] { return DBUpload::ActiveUpload(); }, 5));
        EXPECT_TRUE(m_app.StepUntil([] { return !DBUpload::ActiveUpload(); }, 60));
        Slide();
        EXPECT_TRUE(m_app.Shows(told)) << told;
        Tap("OK");
        EXPECT_FALSE(m_app.Shows("OK")) << "nothing else is told";
    };
    {
        const auto patience = std::exchange(SqliteDatabase::BusyTimeout, 10);
        DbManager::Connection().WaitAgain();
        SqliteDatabase backup(Folder / DbManager::DBNAME_BRIMOVA);  // locks the file, which can still be read
        backup.Begin();
        upload("Upload abgebrochen");
        backup.Rollback();
        SqliteDatabase::BusyTimeout = patience;
    }
    DBUpload::InitializeUpload();
    EXPECT_TRUE(m_app.StepUntil([] { return Ask("SELECT count(Json) FROM Wand") == "4"; }, 60));
    Tap("LeaveButton");  // the user gives up, as there may be hundreds of houses
    EXPECT_FALSE(DBUpload::ActiveUpload());
    EXPECT_LT(std::stoi(Ask("SELECT count(Json) FROM Wand")), 12) << "it has gone on to the last one";
    EXPECT_TRUE(server.Requests().empty());
    std::string status;
    const auto ear = Statusbar::OnLog.Add([&](const std::string& text, StatusType) { status += text + "\n"; });
    upload("Cloud-Import erfolgreich");
    EXPECT_EQ(status, "") << "of houses that he has not opened";
    std::ofstream(Folder / "arrived.sdb", std::ios::binary) << server.Requests().at(0).Body;
    SqliteDatabase file(Folder / "arrived.sdb");
    EXPECT_EQ(TextOf(file.Execute("SELECT count(sql) FROM sqlite_master WHERE type = 'index'").at(0)[0].second), "14");
    std::string arrived;
    for (const DataRow& row :
         file.Execute("SELECT Bezeichnung, count(DISTINCT Haus.ID), count(DISTINCT Wand.ID), "
                      "count(DISTINCT CASE WHEN Json IS NOT NULL THEN Wand.ID END), count(DISTINCT Waermeerzeuger.ID), "
                      "Projekt.StampEdit FROM Projekt LEFT JOIN Haus ON Projekt_UUID = Projekt.UUID "
                      "LEFT JOIN Waermeerzeuger ON Waermeerzeuger.Haus_UUID = Haus.UUID "
                      "LEFT JOIN Geschoss ON Geschoss.Haus_UUID = Haus.UUID LEFT JOIN Raum ON "
                      "Raum.Geschoss_UUID = Geschoss.UUID LEFT JOIN Wand ON Raum_UUID = Raum.UUID GROUP BY Projekt.ID"))
        for (const auto& [name, value] : row) arrived += TextOf(value) + " ";
    EXPECT_EQ(arrived, expected);

    EXPECT_EQ(&House(), open);
    EXPECT_EQ(Editor()->Room->Raw(), chosen);
    OpenRooms();
    m_app.Tap("Undo");
    EXPECT_TRUE(House().Geschosse[0].Raeume.empty());
}

}
