// The rules that keep the values of a house in the energy check consistent.

#include "EnergyTest.h"

TEST_F(EnergyTest, SidesFollowTheirShape) {
    const struct {
        HouseTypes form;
        char side;
        double length;
        const char* all;
        double floor;
    } CASES[] = {
        {HouseTypes::R_House, 'A', 12.5, "A 12.5 B 7 C 12.5 D 7", 87.5},
        {HouseTypes::L_House, 'A', 8, "A 8 B 17 C 18 D 7 E 10 F 10", 206},
        {HouseTypes::T_House, 'C', 12, "A 32 B 10 C 12 D 20 E 10 F 20 G 10 H 10", 520},
        {HouseTypes::U_House, 'J', 12, "A 30 B 32 C 10 D 20 E 10 F 20 G 10 H 32 J 12", 760},
    };
    for (const auto& [form, side, length, all, floor] : CASES) {
        House->Form = form;
        House->Wandlaenge[side] = length;
        EXPECT_EQ(Sides(*House), all);
        EXPECT_EQ(House->GetGrundflaeche(), floor);
        EXPECT_EQ(Text(*Reopened()), Text(*House));
    }
}

TEST_F(EnergyTest, ANewHouseIsStoredWhole) {
    EXPECT_EQ(Ask("SELECT Geschosstyp, SortNum, IsActive, IsBeheizt, LichteRaumhoehe FROM Geschoss ORDER BY SortNum"),
              "0 0 1 0 2.299999952316284\n1 1 1 1 2.5\n2 2 1 1 none\n2 3 1 1 none");
    EXPECT_EQ(Ask("SELECT Dachtyp, Active FROM Dach ORDER BY Dachtyp"), "0 0\n1 0\n2 0\n3 0\n4 1");
    EXPECT_EQ(Ask("SELECT group_concat(WandTyp || ':' || Wandlaenge, ' ') FROM Wand JOIN Geschoss ON Geschoss.UUID = "
                  "Geschoss_UUID WHERE Wandlaenge > 0"),
              "1:30.0 2:30.0 3:10.0 4:20.0 5:10.0 6:20.0 7:10.0 8:30.0");
    EXPECT_EQ(Text(*Reopened()), Text(*House));
}

TEST_F(EnergyTest, AllSettingsReturnToTheirDefaults) {
    const std::string before = Text(*House);
    for (const auto& [name, value] : {std::pair("HausAusrichtung", "West"),
                                      {"HausNutzung", "Mehrfamilien"},
                                      {"HausLage", "Reihenhaus"},
                                      {"Fachwerk", "true"},
                                      {"DachForm", "Flachdach"},
                                      {"Dachneigung", "30"},
                                      {"DachDrempelHoehe", "1"},
                                      {"DachGiebel", "3"},
                                      {"DachH1", "2"},
                                      {"DachH2", "3"},
                                      {"DachS1", "4"},
                                      {"KorpusLichteRaumHoehe", "3"},
                                      {"KorpusBeheizt", "false"},
                                      {"KellerLichteRaumHoehe", "2"},
                                      {"KellerBeheizt", "true"},
                                      {"KellerAktiv", "false"},
                                      {"KellerImErdreich", "50"},
                                      {"Beruehrungsflaeche_E_Checked", "true"},
                                      {"Wandlaenge_C", "12"},
                                      {"Wandlaenge_J", "12"}})
        House->FindValue(name).Enter(value);
    House->SetDefaults();
    EXPECT_EQ(Text(*House), before);
    EXPECT_EQ(Text(*Reopened()), before);

    House->KorpusLichteRaumHoehe = 5;
    House->Wandlaenge['C'] = 5;
    EXPECT_TRUE(House->SetWindows('C', FensterTyp::Doppelt_Verglast, {{1, 5, 4}}));
    House->SetDefaults();
    EXPECT_EQ(Told, "") << "the usual wall, 10 m x 2.5 m, has room for these windows";
}

TEST_F(EnergyTest, TheDepthOfAYardIsAWallInOlderFiles) {
    DbManager::Connection().Execute(
        "INSERT INTO Wand (UUID, Geschoss_UUID, WandTyp, Wandlaenge, StampCreate) SELECT "
        "'f81d4fae-7dec-41d0-a765-00a0c91e6bf6', Geschoss_UUID, 9, 10, '' FROM Wand WHERE WandTyp = 10");
    Energiehaus::Open(*Project)->Wandlaenge['J'] = 12;
    EXPECT_EQ(Ask("SELECT Wandlaenge FROM Wand WHERE WandTyp = 9"), "12");
}

// `steps` assigns values to the house by their names. `answer` is the result of the SQL query `question` afterwards.
TEST_F(EnergyTest, RulesFollowEachChange) {
    const char* const CONTACTS =
        "SELECT HausLage, group_concat(side, ' ') FROM (SELECT HausLage, 'B' || Beruehrungsflaeche_B AS side FROM Haus "
        "WHERE Beruehrungsflaeche_B_Checked UNION SELECT HausLage, 'D' || Beruehrungsflaeche_D FROM Haus WHERE "
        "Beruehrungsflaeche_D_Checked UNION SELECT HausLage, 'H' || Beruehrungsflaeche_H FROM Haus WHERE "
        "Beruehrungsflaeche_H_Checked)";
    const char* const ATTICS =
        "SELECT SortNum, IsActive, IsBeheizt FROM Geschoss WHERE Geschosstyp = 2 ORDER BY SortNum";
    const struct {
        std::vector<std::pair<const char*, const char*>> steps;
        const char *question, *answer;
    } CASES[] = {
        {{{"HausLage", "Eckhaus"}}, CONTACTS, "1 H30.0"},
        {{{"Beruehrungsflaeche_H", "12"}, {"HausLage", "Reihenhaus"}}, CONTACTS, "2 B30.0 H12.0"},
        {{{"Beruehrungsflaeche_H_Checked", "false"}}, CONTACTS, "1 B30.0"},
        {{{"Beruehrungsflaeche_B", "12"}}, CONTACTS, "1 B12.0"},
        {{{"Beruehrungsflaeche_D_Checked", "true"}}, CONTACTS, "1 B12.0 D20.0"},
        {{{"Wandlaenge_D", "15"}}, CONTACTS, "1 B12.0 D20.0"},  // contacts do not follow lengths of walls
        {{{"Form", "L_House"}}, CONTACTS, "1 D7.0"},            // only the left neighbour stays
        {{{"HausLage", "Freistehend"}}, CONTACTS, "none none"},

        {{{"Etagenzahl", "3"}}, ATTICS, "4 1 1\n5 1 1"},
        {{{"Etagenzahl", "0"}}, "SELECT count(*) FROM Geschoss WHERE Geschosstyp = 1", "1"},
        {{{"DachForm", "Flachdach"}}, ATTICS, "2 0 1\n3 0 1"},
        {{{"DachForm", "Walmdach"}}, ATTICS, "2 1 1\n3 1 1"},
        {{}, "SELECT DachGiebel FROM Haus", "60"},  // no roof form changes DachGiebel
        {{{"KorpusLichteRaumHoehe", "2.8"}, {"Etagenzahl", "2"}},
         "SELECT LichteRaumhoehe FROM Geschoss WHERE Geschosstyp = 1",
         "2.8\n2.8"},
        {{{"KellerAktiv", "false"}, {"KellerBeheizt", "true"}, {"KellerLichteRaumHoehe", "2"}},
         "SELECT IsActive, IsBeheizt, LichteRaumhoehe FROM Geschoss WHERE SortNum = 0",
         "0 1 2"},
    };
    for (const auto& [steps, question, answer] : CASES) {
        for (const auto& [name, value] : steps) House->FindValue(name).Enter(value);
        EXPECT_EQ(Ask(question), answer) << (steps.empty() ? "" : steps.back().second);
        EXPECT_EQ(Text(*Reopened()), Text(*House));
    }
    House->Dach().Teilbeheizt = true;
    EXPECT_EQ(Ask(ATTICS), "3 1 1\n4 1 0");
    EXPECT_EQ(Ask("SELECT DISTINCT Beheizt, Teilbeheizt FROM Dach"), "1 1") << "all roofs are heated alike";
    House->Dach().Beheizt = false;
    EXPECT_EQ(Ask(ATTICS), "3 1 0\n4 1 0");
}

TEST_F(EnergyTest, WindowsNeedWall) {
    House->Form = HouseTypes::R_House;
    House->Etagenzahl = 2;
    using enum FensterTyp;
    EXPECT_EQ(House->Free('A'), 50);
    EXPECT_TRUE(House->SetWindows('A', Einfach_Verglast, {{2, 1.5, 2}}));
    EXPECT_EQ(House->Free('A'), 44);
    EXPECT_TRUE(House->SetWindows('A', Doppelt_Verglast, {{1, 1, 44}}));
    const std::string full = Text(*House);
    EXPECT_FALSE(House->SetWindows('A', Einfach_Verglast, {{2, 1.5, 2}, {1, 1, 0.01}}));
    EXPECT_EQ(Text(*House), full);
    EXPECT_EQ(Ask("SELECT Fenster_Bearbeitet FROM ProjektState"), "1");

    // If a change leaves less wall than windows, it is stored, and the user is told each time.
    House->SetWindows('B', Einfach_Verglast, {{1, 5, 7}});
    const auto told = [&](const std::string& sides) {
        return std::exchange(Told, "") == "Mehr Fensterfläche auf der " + sides + "Seite eingetragen als vorhanden!";
    };
    House->Etagenzahl = 1;
    EXPECT_TRUE(told("A-, B-"));
    House->KorpusLichteRaumHoehe = 2.4;
    EXPECT_TRUE(told("A-, B-"));
    House->Wandlaenge['A'] = 9;
    EXPECT_TRUE(told("A-"));
    House->KorpusBeheizt = false;
    EXPECT_EQ(Told, "");
    House->Wandlaenge['A'] = 10;
    House->KorpusLichteRaumHoehe = 2.5;
    EXPECT_EQ(Ask("SELECT Fenster_Bearbeitet FROM ProjektState"), "2");
    EXPECT_TRUE(House->SetWindows('B', Einfach_Verglast, {}));
    EXPECT_TRUE(House->SetWindows('A', Doppelt_Verglast, {{1, 1, 1}, {3, 1, 1}}));
    EXPECT_EQ(House->Free('A'), 15);
    EXPECT_EQ(Ask("SELECT FensterTyp, SortNum, Anzahl FROM Fenster ORDER BY FensterTyp, SortNum"),
              "0 0 2\n1 0 1\n1 1 3");
    EXPECT_EQ(Text(*Reopened()), Text(*House));

    // A side where another building stands has as much space for windows as any other.
    House->HausLage = HouseSituation::Eckhaus;
    EXPECT_TRUE(House->IsBlocked('D'));
    EXPECT_FALSE(House->IsBlocked({'D', true})) << "the other house is as high as the roof";
    EXPECT_TRUE(House->SetWindows('D', Einfach_Verglast, {{1, 7, 2.5}}));
    EXPECT_FALSE(House->SetWindows('D', Doppelt_Verglast, {{}}));
    DbManager::Connection().Execute("UPDATE Fenster SET FensterTyp = 7 WHERE Breite = 7");
    EXPECT_EQ(Energiehaus::Open(*Project)->Wall('D').Windows(Doppelt_Verglast).size(), 1u) << "unknown glazing";

    House->Form = HouseTypes::T_House;
    EXPECT_EQ(Ask("SELECT count(*) FROM Fenster"), "0");
    EXPECT_EQ(Ask("SELECT Fenster_Bearbeitet FROM ProjektState"), "0");
}

TEST_F(EnergyTest, TheRoofHasWindowsOfItsOwn) {
    House->Dachneigung = 60;  // a slope is as long as its wing is deep
    const auto slope = [](char side) { return HouseSide(side, true); };
    const struct {
        HouseTypes form;
        char side;
        double width, length;
        Dachtypen roof = Dachtypen::Satteldach;
    } CASES[] = {{HouseTypes::U_House, 'A', 30, 10},
                 {HouseTypes::U_House, 'B', 20, 10},  // the rest of this side is a gable
                 {HouseTypes::L_House, 'B', 10, 7},   // here, too
                 {HouseTypes::L_House, 'E', 10, 14, Dachtypen::Schraegdach},
                 {HouseTypes::L_House, 'E', 10, 7}};
    for (const auto& [form, side, width, length, roof] : CASES) {
        House->Form = form;
        House->DachForm = roof;
        EXPECT_NEAR(House->WallArea(slope(side)), width * length, 0.001) << int(form) << side;
    }
    House->SetWindows(slope('B'), FensterTyp::Doppelt_Verglast, {{}});
    House->Form = HouseTypes::U_House;
    EXPECT_EQ(House->WindowArea(slope('B')), 0) << "the window of another form";
    House->Form = HouseTypes::L_House;
    EXPECT_TRUE(House->SetWindows(slope('E'), FensterTyp::Doppelt_Verglast, {{2, 1, 1.4}}));
    EXPECT_FALSE(House->SetWindows(slope('E'), FensterTyp::Einfach_Verglast, {{1, 10, 7}}));
    EXPECT_EQ(House->WindowArea('E'), 0);
    House->Etagenzahl = 3;
    House->DachForm = Dachtypen::Walmdach;
    EXPECT_EQ(Text(*Reopened()), Text(*House));
    EXPECT_EQ(Reopened()->WindowArea(slope('E')), 2.8);
    House->Dachneigung = 90;
    EXPECT_LT(House->WallHeight(slope('E')), 50) << "the ridge is infinitely far away";

    DbManager::Connection().Execute(
        "DELETE FROM Wand WHERE Geschoss_UUID IN (SELECT UUID FROM Geschoss WHERE Geschosstyp = 2)");
    EXPECT_EQ(Energiehaus::Open(*Project)->WindowArea(slope('E')), 0) << "a file from before there were any";
}

TEST_F(EnergyTest, AChangeThatFailsHalfWayHasNotHappened) {
    House->SetWindows('A', FensterTyp::Doppelt_Verglast, {{2, 1, 1}});
    const std::string before = Text(*House);
    for (const char* event : {"INSERT ON Wand", "DELETE ON Fenster", "UPDATE ON Haus", "UPDATE ON Projekt"}) {
        DbManager::Connection().Execute(std::string("CREATE TRIGGER full BEFORE ") + event +
                                        " BEGIN SELECT RAISE(ABORT, 'database or disk is full'); END");
        EXPECT_THROW(House->Form = HouseTypes::L_House, SqliteException) << event;
        DbManager::Connection().Execute("DROP TRIGGER full");
        EXPECT_EQ(Text(*House), before) << event;
        EXPECT_EQ(Text(*Reopened()), before) << event;
    }
}

// Which values can be entered depends on roof and shape: x is editable, o is only shown, - is hidden or locked.
TEST_F(EnergyTest, OnlyRelevantValuesCanBeEntered) {
    const auto modes = [&](const Record& record, std::initializer_list<const char*> names) {
        std::string all;
        for (const char* name : names) {
            const FieldMode mode = record.FieldModeOf(record.FindValue(name));
            all += mode == FieldMode::Editable ? 'x' : mode == FieldMode::Shown ? 'o' : '-';
        }
        return all;
    };
    const auto roof = [&](Dachtypen form) {
        House->DachForm = form;
        return modes(*House, {"Dachneigung", "DachDrempelHoehe", "DachGiebel", "DachH1"}) + " " +
               modes(House->Dach(), {"Beheizt", "Teilbeheizt"});
    };
    EXPECT_EQ(roof(Dachtypen::Satteldach), "xx-- xx");
    EXPECT_EQ(roof(Dachtypen::Walmdach), "xxx- xx");
    EXPECT_EQ(roof(Dachtypen::Krueppelwalmdach), "-x-x xx");
    EXPECT_EQ(roof(Dachtypen::Flachdach), "---- --");
    House->Form = HouseTypes::L_House;
    EXPECT_EQ(modes(*House, {"Wandlaenge_A", "Wandlaenge_B", "Wandlaenge_G", "Beruehrungsflaeche_G_Checked",
                             "Beruehrungsflaeche_A"}),
              "xo---");
}

TEST_F(EnergyTest, NeighboursOfOlderFilesGetTheirContacts) {
    const struct {
        const char *stored, *contacts;
    } CASES[] = {{"HausLage = 1", "0 1"},
                 {"HausLage = 1, Beruehrungsflaeche_B_Checked = 1", "1 0"},
                 {"HausLage = 2", "1 1"},
                 {"HausLage = 0", "0 0"}};
    for (const auto& [stored, contacts] : CASES) {
        DbManager::Connection().Execute(
            "UPDATE Haus SET Beruehrungsflaeche_B_Checked = 0, Beruehrungsflaeche_H_Checked = 0");
        DbManager::Connection().Execute(std::string("UPDATE Haus SET ") + stored);
        Energiehaus::Open(*Project);
        EXPECT_EQ(Ask("SELECT Beruehrungsflaeche_B_Checked, Beruehrungsflaeche_H_Checked FROM Haus"), contacts);
    }
}
