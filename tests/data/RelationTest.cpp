#include "TestDatabase.h"
#include "data/Record.h"
#include "data/Transaction.h"

namespace {

// The smallest house that has all relations between records: Parent, Link, Many and OrderColumn.
struct Flat : Record {
    Flat() : Record("Haus") {}
    Many<struct Room> Rooms{*this};
};
struct Room : Record {
    Room() : Record("Raum") {}
    Parent<&Flat::Rooms> In{*this, "Geschoss_UUID"};
    OrderColumn Number{*this, "RaumId"};
    Column<std::string> Name{*this, "Name", &Room::Renamed};
    Many<struct Side> Sides{*this};
    Many<struct Door> Doors{*this};
    Many<struct Boiler> Boilers{*this};
    std::function<void()> OnRename = [] {};

private:
    void Renamed() { OnRename(); }
};
struct Side : Record {
    Side() : Record("Wand") {}
    Parent<&Room::Sides> Of{*this, "Raum_UUID"};
    Column<int> Length{*this, "Wandlaenge"};
};
struct Door : Record {
    Door() : Record("Tuer") {}
    Parent<&Room::Doors> Room1{*this, "Wand_UUID"}, Room2{*this, "Wand2_UUID"};
};
struct Boiler : Record {
    Boiler() : Record("Waermeerzeuger") {}
    Link<&Room::Boilers> Place{*this, "Aufstellraum_UUID"};
};

class RelationTest : public TestDatabase {
protected:
    RelationTest() {
        EXPECT_TRUE(DbManager::InitDBConnection());
        Home->Insert();
        Second = Add(2);
        First = Add(1);
        const auto door = std::make_shared<Door>();
        door->Room1 = First;
        door->Room2 = Second;
        door->Insert();
        const auto boiler = std::make_shared<Boiler>();
        boiler->Place = First;
        boiler->Insert();
        Plant = boiler;
    }
    Ref<Room> Add(int number) {
        const auto room = std::make_shared<Room>();
        room->In = Home;
        room->Number = number;
        room->Name = "R" + std::to_string(number);
        room->Insert();
        for (int length : {3, 4}) {
            const auto side = std::make_shared<Side>();
            side->Of = room;
            side->Length = length;
            side->Insert();
        }
        return room.get();
    }
    static std::string Text(const Flat& flat) {
        std::string text;
        for (Room& room : flat.Rooms) {
            text += *room.Name + (room.Doors.empty() ? ":" : "|") + (room.Boilers.empty() ? "" : "*");
            for (Side& side : room.Sides) text += std::to_string(*side.Length);
            text += " ";
        }
        return text;
    }
    std::string Reopened() const {
        const auto flat = Record::First<Flat>("UUID", ToDb(Home->UUID));
        for (auto& room : Record::LoadBelow<Room>(*flat)) EXPECT_EQ(room->In, flat.get());
        Record::LoadBelow<Side>(*flat);
        Record::LoadBelow<Door>(*flat);
        const auto boilers = Record::All<Boiler>();
        return Text(*flat);
    }

    std::shared_ptr<Flat> Home = std::make_shared<Flat>();
    Ref<Room> First, Second;
    std::shared_ptr<Boiler> Plant;
};

}

TEST_F(RelationTest, RecordsAreInTheListsOfTheirParents) {
    EXPECT_EQ(Text(*Home), "R1|*34 R2|34 ");
    EXPECT_EQ(Reopened(), Text(*Home));
    First->Number = 3;
    First->Sides[0].Of = Second;
    EXPECT_EQ(Text(*Home), "R2|343 R1|*4 ");
    EXPECT_EQ(Reopened(), Text(*Home));
    EXPECT_EQ(Record::Find<Room>(First->UUID), First);
    EXPECT_FALSE(Record::Find<Side>(First->UUID));
    // A loop visits the records that the list had when the loop began, except those that the loop deletes.
    std::string visited;
    for (Side& side : Second->Sides) {
        visited += std::to_string(*side.Length);
        if (visited == "3") Second->Sides[1].Delete();
        const auto another = std::make_shared<Side>();
        another->Of = Second;
        another->Insert();
    }
    EXPECT_EQ(visited, "33");
    EXPECT_EQ(Second->Sides.size(), 4u);
}

TEST_F(RelationTest, PartsAreDeletedAndRestoredWithTheirRecord) {
    const std::string before = Text(*Home);
    const Guid id = First->UUID;
    Transaction transaction;
    First->Delete();
    Second->Name = "Küche";
    const Changes changes = transaction.Commit();
    EXPECT_EQ(Text(*Home), "Küche:34 ");
    EXPECT_EQ(Reopened(), Text(*Home));
    EXPECT_FALSE(First);
    EXPECT_FALSE(Plant->Place);
    EXPECT_EQ(Ask("SELECT Aufstellraum_UUID FROM Waermeerzeuger"), Guid().ToString());
    // Older files store an empty text for "no room".
    DbManager::Connection().Execute("UPDATE Waermeerzeuger SET Aufstellraum_UUID = ''");
    EXPECT_EQ(Reopened(), Text(*Home));

    Second->Name = "Bad";  // a later change, which Revert() must keep
    changes.Revert();
    ASSERT_TRUE(First);
    EXPECT_EQ(First->UUID, id);
    EXPECT_EQ(Plant->Place, First.Raw());
    EXPECT_EQ(Text(*Home), "R1|*34 Bad|34 ");
    EXPECT_EQ(Reopened(), Text(*Home));
    EXPECT_NE(before, Text(*Home));
}

TEST_F(RelationTest, ATransactionWithoutCommitChangesNothing) {
    const std::string before = Text(*Home);
    const auto rows = [] { return Ask("SELECT ID, Name FROM Raum UNION ALL SELECT ID, Wandlaenge FROM Wand"); };
    const std::string stored = rows();
    int heard = 0;
    const Subscription hearing = Transaction::OnCommit.Add([&] { ++heard; });
    const auto change = [&] {
        First->Name = "Flur";
        Add(5);
        First->Delete();
        Second->Sides[0].Delete();
    };
    {
        Transaction transaction;
        change();
    }
    EXPECT_EQ(Text(*Home), before);
    EXPECT_EQ(rows(), stored);
    EXPECT_EQ(heard, 0);

    // A failed inner transaction rolls back its own changes only.
    Transaction outer;
    Second->Name = "Bad";
    try {
        Transaction inner;
        change();
        throw std::runtime_error("refused");
    } catch (const std::runtime_error&) {
    }
    outer.Commit();
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(Text(*Home), "R1|*34 Bad|34 ");
    EXPECT_EQ(Reopened(), Text(*Home));

    // If the callback for a change throws, the change is rolled back.
    First->OnRename = [&] {
        Second->Name = "Gang";
        throw std::runtime_error("refused");
    };
    EXPECT_THROW(First->Name = "Flur", std::runtime_error);
    EXPECT_EQ(Text(*Home), "R1|*34 Bad|34 ");
}

TEST_F(RelationTest, ReportsAffectedRecords) {
    std::string touched;
    const Subscription hearing = Transaction::OnCommit.Add([&](const Changes& changes) {
        for (Room* room : changes.AffectedRecords<Room>()) touched += *room->Name + (room->HasRow() ? " " : "- ");
    });
    First->Sides[0].Length = 7;
    EXPECT_EQ(touched, "R1 ");
    First->Sides[0].Of = Second;
    EXPECT_EQ(touched, "R1 R2 R1 ");
    First->Delete();
    EXPECT_EQ(touched, "R1 R2 R1 R1- R2 ");
}
