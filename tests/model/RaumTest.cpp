// The rules that apply when a value of a room, wall, window or door changes.

#include "HouseTest.h"

namespace {

using RaumTest = HouseTest;
using enum WandAusrichtung;

}

TEST_F(RaumTest, RoomsHaveTheValuesOfTheirUsage) {
    Draw({"a"});
    EXPECT_EQ(
        Ask("SELECT Name, RaumId, Temperatur, Luftwechselrate, Nutzungsart, Raumhoehe, Raumflaeche, Aufstellraum, "
            "Beheizt FROM Raum"),
        "R1 1 20 0.5 0 2.6 4 1 1");
    EXPECT_TRUE(Storey->GrundrissErfasst);
    const struct {
        RaumNutzungsArt usage;
        const char* values;
    } CASES[] = {
        {RaumNutzungsArt::Kueche, "20 1 1"},
        {RaumNutzungsArt::Bad_Dusche_Umkleide, "24 0.5 1"},
        {RaumNutzungsArt::beheizter_Nebenraum, "15 0 1"},
        {RaumNutzungsArt::unbeheizter_Nebenraum, "10 0 0"},
        {RaumNutzungsArt::benutzerdefiniert, "20 0.5 0"},  // leaves open whether the room is heated
        {RaumNutzungsArt::WC, "20 0.5 1"},
    };
    for (const auto& [usage, values] : CASES) {
        Room(0).Nutzungsart = usage;
        EXPECT_EQ(Ask("SELECT Temperatur, Luftwechselrate, Beheizt FROM Raum"), values) << int(usage);
    }
    Room(0).Temperatur = 22;
    Room(0).Nutzungsart = RaumNutzungsArt::WC;
    EXPECT_EQ(Room(0).Temperatur, 22);
}

TEST_F(RaumTest, WallsOfOlderFilesAreNumberedInOrder) {
    Draw({"aab", "a b"});
    const std::string before = Text(*House);
    DbManager::Connection().Execute(
        "UPDATE Wand SET SortNum = NULL, ID = ID + CASE Ausrichtung WHEN 3 THEN 100 WHEN 4 THEN 200 WHEN 1 THEN 300 "
        "ELSE 400 END");  // in the order above, below, left, right
    EXPECT_EQ(Reopened(), before);
    EXPECT_EQ(Ask("SELECT group_concat(SortNum) FROM (SELECT * FROM Wand ORDER BY Raum_UUID, SortNum) "
                  "GROUP BY Raum_UUID ORDER BY count(*)"),
              "0,1,2,3\n0,1,2,3,4,5");
}

TEST_F(RaumTest, RoomsKnowWhatLiesAboveAndBelow) {
    using enum Bauteil_Angrenzart;
    Draw({"abc"});
    Geschoss& above = House->AddFloorBrimova(2);
    Draw({"aab"}, above);
    above.Raeume[1].Beheizt = false;
    Room(0).Beheizt = false;
    const auto all = [](const Geschoss& storey, auto ask) {
        std::vector<Bauteil_Angrenzart> found;
        for (const Raum& room : storey.Raeume) found.push_back((room.*ask)());
        return found;
    };
    using Found = std::vector<Bauteil_Angrenzart>;
    EXPECT_EQ(all(*Storey, &Raum::GetAngrenzartDecke), (Found{beheizt, beheizt, unbeheizt}));
    EXPECT_EQ(all(*Storey, &Raum::GetAngrenzartBoden), (Found{Erdreich, Erdreich, Erdreich}));
    EXPECT_EQ(all(above, &Raum::GetAngrenzartDecke), (Found{Aussenluft, Aussenluft}));
    EXPECT_EQ(all(above, &Raum::GetAngrenzartBoden), (Found{beheizt, beheizt}));  // the last room below decides
}

TEST_F(RaumTest, FurnitureGivesWayToDoorsAndWindows) {
    Draw({"a"});
    const auto category = [&] { return Room(0).analyseTeilraumtyp(At(0, 0)); };
    EXPECT_EQ(category(), TeilraumKategorie::Hauptraum);
    RaumFenster::Create(WallOf(Room(0), unten), 1);
    EXPECT_EQ(category(), TeilraumKategorie::HatFenster);
    Tuer::Create(WallOf(Room(0), oben), 1);
    EXPECT_EQ(category(), TeilraumKategorie::HatTuer);
}

TEST_F(RaumTest, WallsAreStoredAsTheDesktopReadsThem) {
    Draw({"aa"});
    EXPECT_EQ(Ask("SELECT SortNum, Ausrichtung, Wandlaenge, PositionX, PositionY, PositionZ, ScaleX, ScaleY, ScaleZ, "
                  "U_Wert, Angrenztyp, Angrenzart FROM Wand ORDER BY SortNum"),
              "0 4 4.1 2.1 1.7 0 4.3 2.6 0.1 0.4000000059604645 none none\n"
              "1 2 2 4.2 1.7 1.05 0.1 2.6 2.2 0.4000000059604645 none none\n"
              "2 3 4.1 2.1 1.7 2.1 4.3 2.6 0.1 0.4000000059604645 none none\n"
              "3 1 2 0 1.7 1.05 0.1 2.6 2.2 0.4000000059604645 none none");
    Wand& wall = WallOf(Room(0), oben);
    EXPECT_EQ(wall.Name, "Wand_oben_" + wall.UUID->ToString());
    wall.Angrenztyp = Bauteil_Angrenztyp::Innen;
    EXPECT_EQ(wall.UWert, 2);
    wall.UWert = 1.2;
    EXPECT_EQ(Haus::Open(*Project)->Geschosse[0].Raeume[0].RaumWaende[2].UWert, 1.2);
    wall.Angrenztyp = Bauteil_Angrenztyp::Aussen;
    EXPECT_EQ(wall.UWert, double(0.4f));
}

TEST_F(RaumTest, WallsBesideInwardCornersAreStoredShorterThanShown) {
    Draw({"a ", "aa"});
    EXPECT_EQ(Ask("SELECT Wandlaenge FROM Wand ORDER BY SortNum"), "4.1\n2\n2\n2\n2\n4.1");
    EXPECT_EQ(WallOf(Room(0), rechts).LichteLaenge, 2);
    EXPECT_EQ(Room(0).RaumWaende[2].LichteLaenge, 2.1);
}

TEST_F(RaumTest, WindowsAndDoorsStandInTheirWalls) {
    Draw({"ab"});
    House->TuerVorlage().Hoehe = 2.2;
    House->FensterVorlage().Breite = 0.8;
    Wand &wall = WallOf(Room(0), rechts), &behind = WallOf(Room(1), links);
    wall.Angrenztyp = Bauteil_Angrenztyp::Innen;
    wall.Angrenzart = Bauteil_Angrenzart::beheizt;
    const auto door = Tuer::Create(wall, 1.236_d, &behind);
    const auto window = RaumFenster::Create(WallOf(Room(1), unten), 3);
    const char* const STORED = "SELECT Breite, Hoehe, U_Wert, Angrenztyp, Angrenzart, PositionX, PositionY, PositionZ";
    EXPECT_EQ(Ask(std::string(STORED) + " FROM Tuer WHERE IsVorlage IS NULL"), "1 2.2 2 1 3 2.1 1.5 1.24");
    EXPECT_EQ(Ask(std::string(STORED) + " FROM Fenster WHERE IsVorlage IS NULL"), "0.8 1 1.5 0 0 3 1.7 0");
    wall.Angrenztyp = Bauteil_Angrenztyp::Aussen;  // outdated: behind the wall lies a heated room
    const auto early = RaumFenster::Create(wall, 0.5_d, &behind);
    EXPECT_EQ(early->Angrenztyp, Bauteil_Angrenztyp::Innen);
    EXPECT_EQ(early->Angrenzart, Bauteil_Angrenzart::beheizt);

    // Doors of any height stand on the floor, windows half-way up.
    door->Hoehe = 1.8;
    window->Hoehe = 2;
    EXPECT_EQ(door->Position(), Vector3d(2.1_d, 1.3_d, 1.24_d));
    EXPECT_EQ(window->Position(), Vector3d(3, 1.7_d, 0));
    EXPECT_EQ(Reopened(), Text(*House));
    DbManager::Connection().Execute("UPDATE Tuer SET PositionY = 1.4");  // a position from an older file
    EXPECT_EQ(Haus::Open(*Project)->Geschosse[0].Raeume[0].Tueren()[0]->Position(), door->Position());
    for (const std::size_t room : {0, 1}) EXPECT_EQ(Room(room).Tueren(), std::vector{door.get()});
    Room(1).Delete();
    EXPECT_TRUE(Room(0).Tueren().empty());
}
