// Opening a house: a new one, one that lacks something, one that can't be read.

#include "HouseTest.h"
#include "core/Messages.h"
#include "reference/Typologie.h"

namespace {

using enum WandAusrichtung;

}

TEST_F(HouseTest, NewHouseHasAGroundFloorAndTemplates) {
    EXPECT_EQ(Ask("SELECT Baujahr, Typologie, Typologie_Kategorie FROM Haus"), "2016 none EFH_I");
    EXPECT_EQ(House->Current_Typologie().Baualter, "ab 1995");
    EXPECT_EQ(Ask("SELECT SortNum, Geschosstyp, LichteRaumhoehe, GrundrissErfasst, IsActive FROM Geschoss"),
              "1 1 2.5 0 none");
    EXPECT_EQ(Ask("SELECT Breite, Hoehe, U_Wert, IsVorlage FROM Tuer"), "1 2 2 1");
    EXPECT_EQ(Ask("SELECT Breite, Hoehe, U_Wert, IsVorlage FROM Fenster"), "1 1 1.5 1");

    using enum Typologie_GebaeudeTyp;
    for (const Typologie_Data& row :
         {std::cref(BrimovaDaten::GetTypologieArray(Brimova_Typologie::Hessen, grosses_Mehrfamilienhaus)[1]),
          // The newest two of Hamburg's terraced houses have one category.
          std::cref(BrimovaDaten::GetTypologieArray(Brimova_Typologie::Hamburg, Einfamilienhaus_Reihenhaus)[6]),
          std::cref(BrimovaDaten::GetTypologieArray(Brimova_Typologie::Hamburg, Einfamilienhaus_Reihenhaus)[7])}) {
        House->SetCurrent_Typologie(row);
        EXPECT_EQ(&Haus::Open(*Project)->Current_Typologie(), &row) << row.Baualter;
    }
}

TEST_F(HouseTest, ChangingAHouseEditsItsProjectAndOpeningItDoesNot) {
    Project->Bezeichnung = "its";
    Projekt::Create();
    Draw({"ab"});
    Edited();
    const struct {
        const char* what;
        std::function<void()> change;
        const char* edited;
    } CASES[] = {
        {"a value far below", [&] { WallOf(Room(0), links).UWert = 1.1; }, "its"},
        {"a deletion", [&] { Room(1).Delete(); }, "its"},
        {"opening", [&] { Reopened(); }, ""},
        {"opening what lacks something",
         [&] {
             DbManager::Connection().Execute("DELETE FROM Tuer");
             Reopened();
             EXPECT_EQ(Ask("SELECT count(*) FROM Tuer"), "1");
         },
         ""},
    };
    for (const auto& [what, change, edited] : CASES) {
        SCOPED_TRACE(what);
        change();
        EXPECT_EQ(Edited(), edited);
    }
}

TEST_F(HouseTest, OpeningWritesOnlyWhatIsMissing) {
    Draw({"aab"});
    RaumFenster::Create(WallOf(Room(0), rechts), 1, &WallOf(Room(1), links));
    const std::string whole = Text(*House);
    const struct {
        const char *what, *damage, *check, *after;
    } CASES[] = {
        {"nothing", "SELECT 1", "SELECT 1", "1"},
        {"templates", "DELETE FROM Fenster WHERE IsVorlage = 1", "SELECT count(*) FROM Fenster", "2"},
        {"template of floor heatings", "DELETE FROM Heizung WHERE RadiatorTyp = 5", "SELECT count(*) FROM Heizung",
         "2"},
        {"generator", "DELETE FROM Waermeerzeuger",
         "SELECT count(*) FROM Waermeerzeuger w JOIN Raum r ON r.UUID = w.Aufstellraum_UUID", "1"},
        {"circuit", "DELETE FROM Heizkreis", "SELECT count(*) FROM Heizkreis", "1"},
        {"places in circuits", "DELETE FROM HeizkreisRaum", "SELECT count(*) FROM HeizkreisRaum", "2"},
        {"one of two places in a circuit",
         "INSERT INTO HeizkreisRaum (Heizkreis_UUID, Raum_UUID, StampCreate) SELECT Heizkreis_UUID, Raum_UUID, '' FROM "
         "HeizkreisRaum",
         "SELECT count(*) FROM HeizkreisRaum", "2"},
        {"nothing of what older apps heated in unheated rooms",
         "UPDATE Raum SET Nutzungsart = 6, Temperatur = 10, Beheizt = 1",
         "SELECT group_concat(Nutzungsart || ' ' || Temperatur || ' ' || Beheizt) FROM Raum", "6 10 1,6 10 1"},
        {"boiler room", "UPDATE Raum SET Aufstellraum = 0", "SELECT Name FROM Raum WHERE Aufstellraum = 1", "R1"},
        {"rooms of a storey",
         "INSERT INTO Geschoss (UUID, Haus_UUID, SortNum, StampCreate) SELECT 'f81d4fae-7dec-41d0-a765-00a0c91e6bf6', "
         "UUID, 2, '' FROM Haus",
         "SELECT count(*) FROM Geschoss", "1"},
        {"area", "UPDATE Raum SET Raumflaeche = NULL WHERE RaumId = 2", "SELECT Name, Raumflaeche FROM Raum",
         "R1 8.2\nR2 4"},
        {"walls", "DELETE FROM Wand WHERE Raum_UUID = (SELECT UUID FROM Raum WHERE RaumId = 2)",
         "SELECT group_concat(Name) FROM Raum", "R1"},
        {"room of a place in a circuit",
         "INSERT INTO HeizkreisRaum (Heizkreis_UUID, Raum_UUID, StampCreate) SELECT UUID, "
         "'f81d4fae-7dec-41d0-a765-00a0c91e6bf6', '' FROM Heizkreis",
         "SELECT 1", "1"},
    };
    for (const auto& [what, damage, check, after] : CASES) {
        SCOPED_TRACE(what);
        {
            const Transaction left;
            DbManager::Connection().Execute(damage);
            const std::string once = Reopened();
            EXPECT_EQ(Ask(check), after);
            const std::string changes = Ask("SELECT total_changes()");
            EXPECT_EQ(Reopened(), once);
            EXPECT_EQ(Ask("SELECT total_changes()"), changes);
        }
        EXPECT_EQ(Reopened(), whole);
    }
}

TEST_F(HouseTest, ARoomThatOthersDidNotHeatStaysSoWithItsHeaters) {
    Draw({"aab"});
    Heizung::Create(WallOf(Room(0), oben), 1);
    DbManager::Connection().Execute("UPDATE Raum SET Beheizt = 0");
    Reopened();
    EXPECT_EQ(Ask("SELECT sum(Beheizt) FROM Raum"), "0");
}

TEST_F(HouseTest, OfTwoStoreysWithOneNumberTheLaterOneHasAllRooms) {
    Draw({"ab"});
    House->AddFloorBrimova(2).Kopiere(*Storey);
    DbManager::Connection().Execute("UPDATE Geschoss SET SortNum = 1");
    const auto reopened = Haus::Open(*Project);
    ASSERT_EQ(reopened->Geschosse.size(), 1u);
    EXPECT_EQ(reopened->Geschosse[0].Raeume.size(), 4u);
    EXPECT_EQ(reopened->NextRaumId(), 5);
}

TEST_F(HouseTest, WhatCannotBeIsReplacedAndTold) {
    struct Witness : Messages {
        explicit Witness(int& told) : m_told(told) {}
        void ShowMessageBox(const I18n_String&, const I18n_String&, MessageType) override { ++m_told; }
        int& m_told;
    };
    int told = 0;
    Messages::ToUser = std::make_unique<Witness>(told);
    Draw({"aab", "a b"});
    Heizung::Create(WallOf(Room(0), links), 1);
    Heizung::Create(WallOf(Room(1), rechts), 1);
    Tuer::Create(WallOf(Room(0), unten), 1);
    for (const Decimal& along : {Decimal(1), Decimal(3)}) RaumFenster::Create(WallOf(Room(1), rechts), along);
    const std::string whole = Text(*House);
    const std::string storeys =
        "WITH RECURSIVE n(i) AS (VALUES(2) UNION ALL SELECT i + 1 FROM n WHERE i < 100000) "
        "INSERT INTO Geschoss (UUID, Haus_UUID, SortNum, StampCreate) SELECT 'f81d4fae-7dec-41d0-a765-' || "
        "printf('%012d', i), (SELECT UUID FROM Haus), 2 - i, '' FROM n";
    const struct {
        std::string what, damage;
        bool isRestored, hasShape = true;
    } CASES[] = {
        {"a wall without a place", "UPDATE Wand SET PositionX = NULL, PositionZ = NULL WHERE ID = 2", true},
        {"a wall of 100 km", "UPDATE Wand SET ScaleX = 100000 WHERE Ausrichtung = 4 AND SortNum = 0", true},
        {"walls without a length", "UPDATE Wand SET ScaleX = NULL WHERE Ausrichtung > 2", true},
        {"no number where one must be", "UPDATE Raum SET Raumhoehe = 'hoch', Temperatur = 'warm', GeschossNr = NULL",
         true},
        {"rooms below the ground", "UPDATE Raum SET Raumhoehe = -2.6", true},
        {"each wall twice",
         "INSERT INTO Wand (UUID, Raum_UUID, SortNum, Ausrichtung, PositionX, PositionZ, ScaleX, ScaleZ, StampCreate) "
         "SELECT 'f81d4fae-7dec-41d0-a765-' || printf('%012d', ID), Raum_UUID, SortNum, Ausrichtung, PositionX, "
         "PositionZ, ScaleX, ScaleZ, '' FROM Wand",
         true},
        {"a door up to the moon", "UPDATE Tuer SET Hoehe = 1e300 WHERE Wand_UUID <> ''", true},
        {"no wall has a place", "UPDATE Wand SET PositionX = NULL, PositionZ = NULL", false},
        {"rooms of 100 km", "UPDATE Wand SET PositionX = PositionX * 100000, ScaleX = ScaleX * 100000", false, false},
        {"a wall without an identifier", "UPDATE Wand SET UUID = '' WHERE ID = 2", true},
        {"windows in another town", "UPDATE Fenster SET PositionX = 9000, PositionZ = -9000", false},
        {"a door at the end of the world", "UPDATE Tuer SET PositionZ = 1.9e19 WHERE Wand_UUID <> ''", true},
        {"heaters in another town", "UPDATE Heizung SET PositionX = 9000 WHERE Wand_UUID <> ''", true},
        {"a storey in the clouds", "UPDATE Geschoss SET SortNum = 100000", true},
        {"100,000 cellars", storeys, false},
    };
    for (const auto& [what, damage, isRestored, hasShape] : CASES) {
        SCOPED_TRACE(what);
        const Transaction left;
        DbManager::Connection().Execute(damage);
        told = 0;
        const auto house = Haus::Open(*Project);
        EXPECT_EQ(told, 1);
        if (isRestored) {
            EXPECT_EQ(Text(*house), whole);
        }
        EXPECT_LE(house->Geschosse.size(), 100u);
        const Geschoss& ground = *house->getGeschoss(1);
        ASSERT_EQ(ground.Raeume.size(), 2u);
        EXPECT_EQ(ground.Raeume[0].Raumflaeche == Room(0).Raumflaeche, hasShape);
        for (const Raum& room : ground.Raeume) {
            EXPECT_TRUE(room.Outline().Valid());
            EXPECT_EQ(room.Heizkoerper().size(), 1u);
        }
        const std::vector<RaumFenster*> windows = ground.Raeume[1].Fenster();
        ASSERT_EQ(windows.size(), 2u);
        EXPECT_GE((windows[0]->Along() - windows[1]->Along()).Abs(), 1) << "side by side";
        Reopened();
        EXPECT_EQ(told, 1) << "once";
    }
    for (const std::string table : {"Wand", "Fenster", "Tuer", "Heizung"})
        DbManager::Connection().Execute("UPDATE " + table + " SET PositionX = PositionX + 2000");
    DbManager::Connection().Execute("UPDATE Raum SET Raumhoehe = 8991, Luftwechselrate = 998001, Temperatur = 9801");
    const auto odd = Haus::Open(*Project);
    EXPECT_EQ(odd->Geschosse[0].Raeume[0].Raumflaeche, Room(0).Raumflaeche);
    EXPECT_EQ(odd->Geschosse[0].Raeume[0].Raumhoehe, 8991);
    EXPECT_EQ(told, 1) << "a house may stand anywhere, and have all numbers that the keypad gives";
    DbManager::Connection().Execute("DELETE FROM Wand WHERE Raum_UUID = (SELECT UUID FROM Raum WHERE RaumId = 2)");
    EXPECT_EQ(Haus::Open(*Project)->Geschosse[0].Raeume.size(), 1u);
    EXPECT_EQ(told, 2) << "a room is lost";
    Messages::ToUser = std::make_unique<Messages>();
}

TEST_F(HouseTest, DamagedIdentifiersAreFoundAgain) {
    Draw({"aab"});
    Draw({"a"}, House->AddFloorBrimova(2));
    Tuer::Create(WallOf(Room(1), rechts), 1);
    const std::string whole = Text(*House);
    for (const std::string table : {"Haus", "Geschoss", "Raum", "Wand", "Heizkreis"})
        for (const std::string& id : {std::string("'x'"), "(SELECT min(UUID) FROM " + table + ")"}) {
            SCOPED_TRACE(table + " " + id);
            DbManager::Connection().Execute("UPDATE " + table + " SET UUID = " + id);
            EXPECT_EQ(Reopened(), whole);
        }
}

TEST_F(HouseTest, AHouseThatCannotBeReadIsLeftAlone) {
    Draw({"ab"});
    const std::string before = Text(*House);
    for (const std::string table : {"Haus", "Geschoss", "Wand", "Heizkreis"}) {
        SCOPED_TRACE(table);
        DbManager::Connection().Execute("ALTER TABLE " + table + " RENAME TO Away");
        const std::string changes = Ask("SELECT total_changes()");
        EXPECT_THROW(Haus::Open(*Project), SqliteException);
        EXPECT_EQ(Ask("SELECT total_changes()"), changes);
        DbManager::Connection().Execute("ALTER TABLE Away RENAME TO " + table);
    }
    EXPECT_EQ(Reopened(), before);
}

TEST_F(HouseTest, RemovedStoreysComeBackWithWhatIsTakenBack) {
    Geschoss& cellar = House->AddFloorBrimova(0);
    EXPECT_EQ(cellar.Geschosstyp, Geschosstyp::Keller);
    Transaction transaction;
    Draw({"a"}, cellar);
    const Changes drawn = transaction.Commit();
    cellar.LichteRaumHoehe = 2.1;
    Transaction deletion;
    cellar.SetPlan({});
    const Changes emptied = deletion.Commit();
    cellar.Delete();
    EXPECT_EQ(House->getGeschoss(0), nullptr);

    EXPECT_EQ(&House->AddFloorBrimova(0), &cellar);
    EXPECT_EQ(cellar.LichteRaumHoehe, 2.5);
    emptied.TakeBack();
    EXPECT_EQ(cellar.Raeume.size(), 1u);
    EXPECT_EQ(Reopened(), Text(*House));
    drawn.TakeBack();
    EXPECT_TRUE(cellar.Raeume.empty());
}
