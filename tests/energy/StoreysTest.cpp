// Room capture and energy check of a project leave each other's storeys alone, though both are in one table.

#include "EnergyTest.h"
#include "model/HouseTest.h"
#include "support/WriteProtected.h"

TEST_F(HouseTest, TheEnergyCheckLeavesCapturedRoomsAlone) {
    Draw({"aab"});
    Draw({"a"}, House->AddFloorBrimova(0));
    RaumFenster::Create(WallOf(Room(0), WandAusrichtung::rechts), 1, &WallOf(Room(1), WandAusrichtung::links));
    const std::string captured = Text(*House);

    const auto check = Energiehaus::Open(*Project);
    EXPECT_EQ(check->Etagenzahl, 1);
    EXPECT_EQ(check->WallArea('A'), 25);
    check->Etagenzahl = 3;
    check->KorpusLichteRaumHoehe = 2.8;
    check->Form = HouseTypes::L_House;
    EXPECT_EQ(Reopened(), captured);

    House->AddFloorBrimova(2).Kopiere(*Storey);
    House->getGeschoss(0)->Delete();
    const std::string changes = Ask("SELECT total_changes()");
    EXPECT_EQ(Energiehaus::Open(*Project)->Etagenzahl, 3);
    EXPECT_EQ(Ask("SELECT total_changes()"), changes);
}

TEST_F(EnergyTest, RoomCaptureLeavesTheHouseOfTheEnergyCheckAlone) {
    House->Etagenzahl = 3;
    const std::string checked = Text(*Energiehaus::Open(*Project));
    const auto captured = Haus::Open(*Project);
    EXPECT_EQ(captured->Geschosse.size(), 1u);
    EXPECT_EQ(Ask("SELECT Typologie_Kategorie, Baujahr FROM Haus"), "EFH_I 2016");
    EXPECT_EQ(Text(*Energiehaus::Open(*Project)), checked);
}

TEST_F(EnergyTest, AnUnusualHouseIsNotReportedAsDamaged) {
    for (const char side : {'C', 'E', 'G'}) House->Wandlaenge[side] = 400;  // side A is then 1,200 m long
    Energiehaus::Open(*Project);
    EXPECT_EQ(Told, "");

    const char* const ODD = "SELECT Wandlaenge_D, Dachneigung, DachH1, KellerLichteRaumHoehe FROM Haus";
    DbManager::Connection().Execute(
        "UPDATE Haus SET Wandlaenge_D = 0, Dachneigung = 0, DachH1 = 5000, KellerLichteRaumHoehe = 0.4");
    Energiehaus::Open(*Project);
    EXPECT_EQ(Ask(ODD), "0 0 5000 0.4");
    EXPECT_EQ(Told, "");
}

TEST_F(EnergyTest, AnImpossibleHouseIsNeitherOpenedNorChanged) {
    for (const char* damage :
         {"UPDATE Haus SET Wandlaenge_A = 100000", "UPDATE Geschoss SET Haus_UUID = UUID WHERE Geschosstyp = 1",
          "UPDATE Wand SET Geschoss_UUID = UUID WHERE ID = 2"}) {
        SCOPED_TRACE(damage);
        const Transaction left;
        DbManager::Connection().Execute(damage);
        const auto rows = [] {
            return Ask("SELECT * FROM Haus") + Ask("SELECT * FROM Geschoss") + Ask("SELECT * FROM Wand");
        };
        const std::string damaged = rows();
        EXPECT_THROW(Energiehaus::Open(*Project), std::exception);
        EXPECT_EQ(rows(), damaged);
    }
}

TEST_F(HouseTest, AWriteProtectedFileShowsItsHouses) {
    Draw({"aab"});
    Energiehaus::Open(*Project)->Etagenzahl = 2;
    const auto records = [&] { return std::ranges::count(Reopened(), '\n'); };
    const auto bytes = [&] {
        std::ifstream file(File(), std::ios::binary);
        return std::string(std::istreambuf_iterator<char>(file), {});
    };
    const auto whole = records();
    for (const char* missing : {"Projekt WHERE 0", "Fenster", "Waermeerzeuger", "HeizkreisRaum", "Bauteil", "Dach"}) {
        SCOPED_TRACE(missing);
        ASSERT_TRUE(DbManager::InitDBConnection());
        DbManager::Connection().Execute(std::string("DELETE FROM ") + missing);
        const std::string before = bytes();
        {
            const WriteProtected file;
            ASSERT_TRUE(DbManager::InitDBConnection());
        }
        EXPECT_EQ(records(), whole);
        EXPECT_EQ(Energiehaus::Open(*Project)->Etagenzahl, 2);
        EXPECT_EQ(bytes(), before);
    }
}
