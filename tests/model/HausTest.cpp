// Opening a house that is new, incomplete or unreadable.

#include <set>

#include "HouseTest.h"
#include "core/Messages.h"
#include "reference/Typologie.h"

namespace {

using HausTest = HouseTest;
using enum WandAusrichtung;

}

TEST_F(HausTest, NewHouseHasAGroundFloorAndPresets) {
    EXPECT_EQ(Ask("SELECT Baujahr, Typologie, Typologie_Kategorie FROM Haus"), "2016 none EFH_I");
    EXPECT_EQ(House->Current_Typologie().Baualter, "ab 1995");
    EXPECT_EQ(Ask("SELECT SortNum, Geschosstyp, LichteRaumhoehe, GrundrissErfasst, IsActive FROM Geschoss"),
              "1 1 2.5 0 none");
    EXPECT_EQ(Ask("SELECT Breite, Hoehe, U_Wert, IsVorlage FROM Tuer"), "1 2 2 1");
    EXPECT_EQ(Ask("SELECT Breite, Hoehe, U_Wert, IsVorlage FROM Fenster"), "1 1 1.5 1");

    using enum Typologie_GebaeudeTyp;
    for (const Typologie_Data& row :
         {std::cref(BrimovaDaten::GetTypologieArray(Brimova_Typologie::Hessen, grosses_Mehrfamilienhaus)[1]),
          // The two newest types of Hamburg's terraced houses share a category.
          std::cref(BrimovaDaten::GetTypologieArray(Brimova_Typologie::Hamburg, Einfamilienhaus_Reihenhaus)[6]),
          std::cref(BrimovaDaten::GetTypologieArray(Brimova_Typologie::Hamburg, Einfamilienhaus_Reihenhaus)[7])}) {
        House->SetCurrent_Typologie(row);
        EXPECT_EQ(&Haus::Open(*Project)->Current_Typologie(), &row) << row.Baualter;
    }
}

TEST_F(HausTest, ABuildingIsLoadedWithoutItsHeating) {
    Draw({"ab"});
    Tuer::Create(WallOf(Room(0), rechts), 1, &WallOf(Room(1), links));
    const auto building = Record::First<Haus>("Projekt_UUID", ToDb(Project->UUID));
    DbManager::Connection().Execute("DELETE FROM Fenster");
    building->LoadChildsDorvane();
    const Geschoss& storey = building->Geschosse.front();
    EXPECT_EQ(storey.Plan(), Storey->Plan());
    EXPECT_EQ(storey.Raeume[1].Tueren().size(), 1u);
    EXPECT_TRUE(building->Heizkreise.empty());
    EXPECT_TRUE(building->AlleWaermeerzeuger.empty());

    Draw({"a"}, building->AddFloorBrimova(2));
    RaumFenster::Create(WallOf(building->getGeschoss(2)->Raeume[0], oben), 1);
    EXPECT_EQ(Ask("SELECT IsVorlage, Breite FROM Fenster"), "1 1\nnone 1");

    building->LoadChildsDorvane();  // again, to see later changes
    EXPECT_EQ(building->TuerVorlagen.size(), 1u);
    EXPECT_EQ(Ask("SELECT SortNum FROM Geschoss"), "1\n2");
}

TEST_F(HausTest, ChangingAHouseEditsItsProjectAndOpeningItDoesNot) {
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
        {"loading the building alone, from an older file",
         [&] {
             DbManager::Connection().Execute("UPDATE Raum SET Raumflaeche = NULL");
             Record::First<Haus>("Projekt_UUID", ToDb(Project->UUID))->LoadChildsDorvane();
         },
         ""},
    };
    for (const auto& [what, change, edited] : CASES) {
        SCOPED_TRACE(what);
        change();
        EXPECT_EQ(Edited(), edited);
    }
}

TEST_F(HausTest, OpeningWritesOnlyWhatIsMissing) {
    Draw({"aab"});
    RaumFenster::Create(WallOf(Room(0), rechts), 1, &WallOf(Room(1), links));
    const std::string whole = Text(*House);
    const struct {
        const char *what, *damage, *check, *after;
    } CASES[] = {
        {"nothing", "SELECT 1", "SELECT 1", "1"},
        {"presets", "DELETE FROM Fenster WHERE IsVorlage = 1", "SELECT count(*) FROM Fenster", "2"},
        {"preset of floor heatings", "DELETE FROM Heizung WHERE RadiatorTyp = 5", "SELECT count(*) FROM Heizung", "2"},
        {"generator", "DELETE FROM Waermeerzeuger",
         "SELECT count(*) FROM Waermeerzeuger w JOIN Raum r ON r.UUID = w.Aufstellraum_UUID", "1"},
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
        {"no room without walls and area",
         "INSERT INTO Raum (UUID, Geschoss_UUID, RaumId, StampCreate) SELECT 'f81d4fae-7dec-41d0-a765-00a0c91e6bf6', "
         "UUID, 3, '' FROM Geschoss",
         "SELECT count(*) FROM Raum", "3"},
        {"no room that was lost", "DELETE FROM Raum WHERE RaumId = 2", "SELECT group_concat(Name) FROM Raum", "R1"},
        {"no wall that was lost", "DELETE FROM Wand WHERE ID = 3", "SELECT count(*) FROM Wand", "7"},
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

TEST_F(HausTest, AnUnheatedRoomWithHeatersStaysUnheatedOnOpening) {
    Draw({"aab"});
    Heizung::Create(WallOf(Room(0), oben), 1);
    DbManager::Connection().Execute("UPDATE Raum SET Beheizt = 0");
    Reopened();
    EXPECT_EQ(Ask("SELECT sum(Beheizt) FROM Raum"), "0");
}

TEST_F(HausTest, StoreysWithTheSameNumberAreMerged) {
    Draw({"ab"});
    House->AddFloorBrimova(2).Kopiere(*Storey);
    DbManager::Connection().Execute("UPDATE Geschoss SET SortNum = 1");
    const auto reopened = Haus::Open(*Project);
    ASSERT_EQ(reopened->Geschosse.size(), 1u);
    EXPECT_EQ(reopened->Geschosse[0].Raeume.size(), 4u);
    EXPECT_EQ(reopened->NextRaumId(), 5);
}

TEST_F(HausTest, AHouseThatCannotBeReadIsNotChanged) {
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

TEST_F(HausTest, AHouseOpensWithoutItsDamagedPartsWhichStayInTheFile) {
    Draw({"aab", "a b"});
    Draw({"a"}, House->AddFloorBrimova(0));
    Draw({"a"}, House->AddFloorBrimova(2));
    RaumFenster::Create(WallOf(Room(0), rechts), 3);
    Heizung::Create(WallOf(Room(0), links), 1);
    const std::string before = Text(*House);
    // Columns that are corrected on opening, because their values follow from others.
    const std::set<std::string> FOLLOW{"GeschossNr", "Raumflaeche", "SortNum",        "PositionX",
                                       "PositionY",  "Flaeche",     "Heizkreis_UUID", "Aufstellraum_UUID"};
    for (const std::string table : {"Haus", "Geschoss", "Raum", "Wand", "Fenster", "Tuer", "Heizung", "Heizkreis",
                                    "HeizkreisRaum", "Waermeerzeuger", "Heizkreispumpe"}) {
        const auto count = [&](const std::string& condition) {
            return std::stoi(Ask("SELECT count(*) FROM " + table + " WHERE " + condition));
        };
        const int rows = count("1");
        for (const DataRow& each : DbManager::Connection().Execute("PRAGMA table_info(" + table + ")")) {
            const std::string column = TextOf(each["name"]);
            if (column == "ID" || (table == "Haus" && column.ends_with("UUID"))) continue;
            SCOPED_TRACE(table + "." + column);
            const Transaction left;
            DbManager::Connection().Execute("UPDATE " + table + " SET " + column +
                                            " = 'abc' WHERE ID = (SELECT max(ID) FROM " + table + ")");
            EXPECT_NO_THROW(Haus::Open(*Project));
            EXPECT_TRUE(count(column + " = 'abc'") == 1 || FOLLOW.contains(column));
            EXPECT_GE(count("1"), rows);
        }
        if (table == "HeizkreisRaum") continue;
        SCOPED_TRACE(table + " with one identifier");
        const Transaction left;
        DbManager::Connection().Execute("UPDATE " + table + " SET UUID = (SELECT max(UUID) FROM " + table + ")");
        EXPECT_NO_THROW(Haus::Open(*Project));
        EXPECT_GE(count("1"), rows);
    }
    EXPECT_EQ(Reopened(), before);
}

TEST_F(HausTest, AStoreyWithUnreadableRoomsIsKept) {
    Draw({"a"});
    Draw({"a"}, House->AddFloorBrimova(2));
    for (const char* damage :
         {"UPDATE Raum SET UUID = 'abc' WHERE ID = 2", "UPDATE Wand SET PositionX = 100000 WHERE ID > 4"}) {
        SCOPED_TRACE(damage);
        const Transaction left;
        DbManager::Connection().Execute(damage);
        const auto house = Haus::Open(*Project);
        ASSERT_EQ(house->Geschosse.size(), 2u);
        EXPECT_TRUE(house->Geschosse[1].Raeume.empty());
        EXPECT_TRUE(house->Geschosse[1].IsNeeded());
    }
}

TEST_F(HausTest, AHouseWithoutReadableRoomsIsNotOpened) {
    Draw({"aab", "a b"});
    const std::string before = Text(*House);
    for (const char* damage : {"UPDATE Haus SET UUID = 'x'", "UPDATE Geschoss SET Haus_UUID = UUID",
                               "UPDATE Wand SET Raum_UUID = UUID", "UPDATE Wand SET PositionX = PositionX + 100000"}) {
        SCOPED_TRACE(damage);
        const Transaction left;
        DbManager::Connection().Execute(damage);
        const std::string changes = Ask("SELECT total_changes()");
        EXPECT_THROW(Haus::Open(*Project), std::exception);
        EXPECT_EQ(Ask("SELECT total_changes()"), changes);
    }
    EXPECT_EQ(Reopened(), before);
}

TEST_F(HausTest, UndoRestoresRemovedStoreys) {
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
    emptied.Revert();
    EXPECT_EQ(cellar.Raeume.size(), 1u);
    EXPECT_EQ(Reopened(), Text(*House));
    drawn.Revert();
    EXPECT_TRUE(cellar.Raeume.empty());
}

TEST_F(HausTest, ADamagedHouseCanBeEmptiedAndDrawnAnew) {
    Draw({"ab"});
    DbManager::Connection().Execute("UPDATE Wand SET PositionX = 100000 WHERE ID <= 4");
    House = DataManager::Current_Haus = Haus::Open(*Project);
    Storey = House->getGeschoss(1);
    ASSERT_EQ(Storey->Raeume.size(), 1u);
    Room(0).Delete();
    Storey->GrundrissErfasst = false;
    EXPECT_NO_THROW(Haus::Open(*Project));
    EXPECT_EQ(Ask("SELECT Name FROM Raum"), "R1");
}
