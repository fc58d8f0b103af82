#include <ranges>

#include "EditorTest.h"
#include "editor/AutoElements.h"
#include "editor/Deletion.h"
#include "editor/Shapes.h"
#include "editor/Storeys.h"
#include "model/WallSpace.h"
#include "model/heating/Heizung.h"

namespace {

class OperationsTest : public EditorTest {
protected:
    std::string Rooms() const { return Ask("SELECT GeschossNr, Name, Raumflaeche FROM Raum ORDER BY GeschossNr, ID"); }
};

}

TEST_F(OperationsTest, AGestureMakesLengthensAndJoinsRooms) {
    const PlanRect first[] = {At(0, 0), At(1, 0)}, next[] = {At(2, 0)}, bridge[] = {At(1, 1)};
    const PlanRect ring[] = {At(0, 1), At(0, 2), At(1, 2), At(2, 2), At(2, 1)};
    EXPECT_TRUE(Raumunterteilung(*Editor, first, {}));
    EXPECT_TRUE(Raumunterteilung(*Editor, next, {}));
    EXPECT_EQ(TakeSaid(), "shows R1\nRaum R1 wurde erstellt\nshows R2\nRaum R2 wurde erstellt\n");
    EXPECT_EQ(Rooms(), "1 R1 8.2\n1 R2 4");
    EXPECT_EQ(Editor->Room->Raw(), &Room(1));

    EXPECT_TRUE(Raumunterteilung(*Editor, bridge, {&Room(0)}));
    EXPECT_EQ(TakeSaid(), "shows R1\n");
    EXPECT_EQ(Rooms(), "1 R1 12.4\n1 R2 4");
    EXPECT_TRUE(Raumunterteilung(*Editor, {}, {&Room(1), &Room(0)}));
    EXPECT_EQ(TakeSaid(), "shows R1\nRäume R2, R1 wurden verbunden\n");
    EXPECT_EQ(Rooms(), "1 R1 16.6");

    const std::string before = Text(*House);
    EXPECT_FALSE(Raumunterteilung(*Editor, std::span(ring).first(0), {&Room(0)}));
    EXPECT_TRUE(LoescheRaeume(*Editor, {&Room(0)}));
    EXPECT_FALSE(Raumunterteilung(*Editor, std::vector<PlanRect>{At(0, 0), At(1, 1)}, {}));  // touch only at a corner
    EXPECT_EQ(TakeSaid(), "Ein Raum darf keinen Ring bilden!\n");
    EXPECT_EQ(Rooms(), "");
    Editor->Undo();
    EXPECT_EQ(Text(*House), before);
    EXPECT_TRUE(Raumunterteilung(*Editor, std::vector{At(9, 9)}, {}));
    EXPECT_EQ(Room(1).Name, "R4") << "the part that enlarged R1 has not used up a room number";
}

TEST_F(OperationsTest, AChangeThatCannotBeStoredIsReported) {
    Draw({"a"});
    DbManager::Connection().Execute(
        "CREATE TRIGGER Full BEFORE INSERT ON Raum BEGIN SELECT RAISE(ABORT, 'disk full'); END");
    EXPECT_FALSE(Raumunterteilung(*Editor, std::vector{At(1, 0)}, {}));
    EXPECT_EQ(TakeSaid(), "Die Änderung konnte nicht gespeichert werden. Technischer Grund: disk full\n");
    EXPECT_FALSE(KopiereRaumHelper(*Editor));
    EXPECT_EQ(Editor->Storey, 1) << "the storey above has no rooms";
}

TEST_F(OperationsTest, AFailedUndoCanBeRepeated) {
    Raumunterteilung(*Editor, std::vector{At(0, 0)}, {});
    DbManager::Connection().Execute(
        "CREATE TRIGGER Full BEFORE DELETE ON Raum BEGIN SELECT RAISE(ABORT, 'disk full'); END");
    Editor->Undo();
    EXPECT_EQ(Rooms(), "1 R1 4");
    DbManager::Connection().Execute("DROP TRIGGER Full");
    Editor->Undo();
    EXPECT_EQ(Rooms(), "");
}

TEST_F(OperationsTest, UndoRevertsEachStepOfTheStorey) {
    using enum WandAusrichtung;
    const struct {
        std::function<bool()> act;
        const char* after;
        const char* undone;  // how the message of Undo() ends
    } STEPS[] = {
        {[&] { return Raumunterteilung(*Editor, std::vector{At(0, 0)}, {}); }, "1 R1 4", "Wieder entfernt: R1\n"},
        {[&] { return Raumunterteilung(*Editor, std::vector{At(1, 0)}, {}); }, "1 R1 4\n1 R2 4",
         "Wieder entfernt: R2\n"},
        {[&] { return RaumVerlaengernVerkuerzen(*Editor, WallOf(Room(0), unten), 3, links); }, "1 R1 6\n1 R2 4",
         "Wieder wie vorher: R1\n"},
        {[&] { return RaumVerlaengernVerkuerzen(*Editor, WallOf(Room(1), unten), 3, links); }, "1 R1 6\n1 R2 6",
         "Wieder wie vorher: R2\n"},  // R1 has only moved aside
        {[&] {
             return LoescheRaeume(*Editor, {&Room(0), &Room(1)});
         },
         "", "Wieder da: R1, R2\n"},
    };
    for (const auto& step : STEPS) {
        EXPECT_TRUE(step.act());
        EXPECT_EQ(Rooms(), step.after);
    }
    for (const auto& step : STEPS | std::views::reverse) {
        EXPECT_EQ(Rooms(), step.after);
        EXPECT_TRUE(Editor->Steps.HasUndoAktion(1));
        TakeSaid();
        Editor->Undo();
        EXPECT_TRUE(TakeSaid().ends_with(step.undone)) << step.undone;
        EXPECT_EQ(bool(*Editor->Room), Rooms() != "") << "no room is chosen, or a deleted one";
    }
    EXPECT_EQ(Rooms(), "");
    EXPECT_FALSE(Editor->Steps.HasUndoAktion(1));
    EXPECT_EQ(Editor->Mode, SceneMode::RaumGrundriss);
}

TEST_F(OperationsTest, UndoLeavesOnlyOneBoilerRoom) {
    Draw({"ab"});
    Draw({"a"}, House->AddFloorBrimova(2));
    House->Waermeerzeuger().SetAufstellraum(Room(1));
    EXPECT_TRUE(Raumunterteilung(*Editor, {}, {&Room(1), &Room(0)}));
    House->Waermeerzeuger().SetAufstellraum(House->getGeschoss(2)->Raeume[0]);
    Editor->Undo();
    EXPECT_EQ(Ask("SELECT Name FROM Raum WHERE Aufstellraum = 1"), "R2");
    EXPECT_EQ(House->Waermeerzeuger().Aufstellraum, &Room(1));
}

TEST_F(OperationsTest, UndoLeavesARoomInTheCircuitsThatItNeeds) {
    Draw({"ab"});
    Heizkreis& first = House->Heizkreise[0];
    const std::shared_ptr<Heizkreis> second = Heizkreis::Create(*House);
    Heizung& heater = *Heizung::Create(WallOf(Room(0), WandAusrichtung::oben), 1);
    EXPECT_TRUE(Editor->Do("SetHeizkreise", Undoable::Yes, [&] { Room(0).SetHeizkreise({&first, second.get()}); }));
    heater.Heizkreis = second;
    Editor->Undo();
    EXPECT_TRUE(second->HasRaum(Room(0)));

    Room(1).SetHeizkreise({second.get()});
    EXPECT_TRUE(LoescheRaeume(*Editor, {&Room(1)}));
    second->Delete(false);
    Editor->Undo();
    EXPECT_TRUE(first.HasRaum(Room(1)));
}

TEST_F(OperationsTest, AnAutomaticWindowBesideARadiatorLeadsOutdoors) {
    Draw({"b ", "aa"});
    Heizung::Create(WallOf(Room(0), WandAusrichtung::oben), 2.1_d);
    AutomatischeElementlogikFuerRaum(*Editor, Room(0));
    ASSERT_EQ(Room(0).Fenster().size(), 1);
    EXPECT_FALSE(Room(0).Fenster().front()->ZweiteWand());
}

TEST_F(OperationsTest, AFloorHeatingWithoutAreaGetsThatOfADeletedOne) {
    Draw({"a"});
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = true;
    Heizung& first = *Heizung::Create(WallOf(Room(0), WandAusrichtung::oben), 1);
    const Heizung& second = *Heizung::Create(WallOf(Room(0), WandAusrichtung::unten), 1);
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = false;
    ASSERT_EQ(second.Flaeche, 0);
    first.Heizkreis = Heizkreis::Create(*House, true);
    first.Heizkreis->Delete(true);
    EXPECT_EQ(second.Flaeche, 4);
}

TEST_F(OperationsTest, UndoGivesAFloorHeatingAnExistingManifold) {
    Draw({"ab"});
    Heizkreis& circuit = *Heizkreis::Create(*House, true);
    Verteiler &first = circuit.CreateVerteiler(), &second = circuit.CreateVerteiler();
    circuit.AddRaum(Room(1));
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = true;
    Heizung& floor = *Heizung::Create(WallOf(Room(1), WandAusrichtung::oben), 3);
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = false;
    floor.Verteiler = second;
    EXPECT_TRUE(LoescheRaeume(*Editor, {&Room(1)}));
    second.Delete();
    Editor->Undo();
    EXPECT_EQ(floor.Verteiler, &first);
    EXPECT_EQ(Reopened(), Text(*House));
}

TEST_F(OperationsTest, AnImpossibleTypedLengthChangesNothing) {
    Draw({"bbb", "ba ", "bbb"});
    const std::string before = Text(*House);
    EXPECT_FALSE(RaumVerlaengernVerkuerzen(*Editor, WallOf(Room(0), WandAusrichtung::links), 3, WandAusrichtung::oben));
    EXPECT_NE(TakeSaid(), "");
    EXPECT_EQ(Text(*House), before);
    EXPECT_FALSE(Editor->Steps.HasUndoAktion(1));
}

TEST_F(OperationsTest, ATypedLengthDeletesNoElements) {
    using enum Brimova_Bauteil;
    Draw({"aaab"});
    Wand& wall = WallOf(Room(0), WandAusrichtung::oben);  // 6.2 m long
    ErzeugeElement(*Editor, wall, Heizung, 1);
    ErzeugeElement(*Editor, wall, Tuer, 5);
    TakeSaid();
    const std::string before = Text(*House);
    const struct {
        Decimal length;
        const char* told;
        bool done = false;
    } CASES[] = {
        {0.9_d, "Länge nicht geändert: Die Tür liegt nicht vollständig auf der Wand\n"},
        {1.8_d, "Gerückt: 1 Tür\n", true},  // the radiator stays, as the real one may be shorter
    };
    for (const auto& [length, told, done] : CASES) {
        EXPECT_EQ(RaumVerlaengernVerkuerzen(*Editor, wall, length, WandAusrichtung::rechts), done);
        EXPECT_EQ(TakeSaid(), told);
        EXPECT_EQ(Text(*House) != before, done);
    }
    EXPECT_EQ(Room(0).Tueren()[0]->Along(), 1.35_d);  // moved back onto the shorter wall
    Editor->Undo();
    EXPECT_EQ(Text(*House), before);
}

TEST_F(OperationsTest, ARadiatorStaysOnAWallThatIsTooShort) {
    Draw({"aa", "aa"});
    Wand& wall = WallOf(Room(0), WandAusrichtung::oben);
    const Heizung& heater = *Heizung::Create(wall, 1);
    for (const Decimal length : {0.75_d, 7.5_d}) {
        EXPECT_TRUE(RaumVerlaengernVerkuerzen(*Editor, wall, length, WandAusrichtung::rechts));
        EXPECT_EQ(heater.Wand, &wall);
    }
}

TEST_F(OperationsTest, ARadiatorStaysInItsRoomWhenItsWallDisappears) {
    const struct { Decimal line, length; } CASES[] = {{0, 2}, {4.2_d, 4.1_d}};  // both turn the L into a rectangle
    for (const auto& [line, length] : CASES) {
        Storey->SetPlan({});
        Draw({"a ", "aa"});
        const auto wallAt = [&](const Decimal& place) -> Wand& {
            return *std::ranges::find_if(Room(0).RaumWaende, [&](const Wand& wall) {
                return AlongX(wall.Ausrichtung) && wall.Plan().Line == place;
            });
        };
        const auto heater = Heizung::Create(wallAt(2.1_d), 3.1_d);
        EXPECT_TRUE(RaumVerlaengernVerkuerzen(*Editor, wallAt(line), length, WandAusrichtung::rechts)) << TakeSaid();
        EXPECT_EQ(Room(0).RaumWaende.size(), 4u);
        EXPECT_TRUE(heater->HasRow());
    }
}

TEST_F(OperationsTest, AWindowMovesAsideFromAWallThatEndsBehindIt) {
    Draw({"b  ", "aaa"});
    Element& window = *ErzeugeElement(*Editor, WallOf(Room(0), WandAusrichtung::oben), Brimova_Bauteil::Fenster, 3.5_d);
    Wand& above = WallOf(Room(1), WandAusrichtung::oben);
    const struct {
        Decimal length, along;
        bool behind;
    } CASES[] = {{3.1_d, 3.75_d, false}, {3.9_d, 3.5_d, true}, {5.5_d, 3.5_d, true}};
    for (const auto& [length, along, behind] : CASES) {
        EXPECT_TRUE(RaumVerlaengernVerkuerzen(*Editor, above, length, WandAusrichtung::rechts));
        EXPECT_EQ(window.Along(), along) << length;
        EXPECT_EQ(bool(window.ZweiteWand()), behind) << length;
    }
}

TEST_F(OperationsTest, AWindowLeadsOutdoorsAgainWhenTheRoomBehindItShrinks) {
    Draw({"  b", "aaa"});
    const Element& window =
        *ErzeugeElement(*Editor, WallOf(Room(0), WandAusrichtung::oben), Brimova_Bauteil::Fenster, 0.6_d);
    for (const Decimal length : {6.2_d, Decimal(2)}) {
        EXPECT_TRUE(
            RaumVerlaengernVerkuerzen(*Editor, WallOf(Room(1), WandAusrichtung::oben), length, WandAusrichtung::links));
        EXPECT_EQ(bool(window.ZweiteWand()), length > 2);
        EXPECT_EQ(window.Along(), 0.6_d);
    }
}

TEST_F(OperationsTest, ADoorReturnsWhenBothRoomsHaveTheirLength) {
    Draw({"cd", "ab"});
    const Element& door =
        *ErzeugeElement(*Editor, WallOf(Room(1), WandAusrichtung::oben), Brimova_Bauteil::Tuer, 3.1_d);
    for (const auto& [room, told] : {std::pair(2, "Noch zu wenig Platz: 1 Tür. Woandershin führt jetzt: 1 Tür\n"),
                                     {0, "Gerückt: 1 Tür. Woandershin führt jetzt: 1 Tür\n"}}) {
        EXPECT_TRUE(RaumVerlaengernVerkuerzen(*Editor, WallOf(Room(room), WandAusrichtung::unten), 3.08_d,
                                              WandAusrichtung::rechts));
        EXPECT_EQ(TakeSaid(), told);
    }
    EXPECT_EQ(door.ErsteWand(), &WallOf(Room(1), WandAusrichtung::oben));
    EXPECT_EQ(door.ZweiteWand(), &WallOf(Room(3), WandAusrichtung::unten));
}

TEST_F(OperationsTest, ADoorThatLosesItsSecondRoomIsReported) {
    Draw({"aa", "bc"});
    const Element& door =
        *ErzeugeElement(*Editor, WallOf(Room(2), WandAusrichtung::oben), Brimova_Bauteil::Tuer, 3.1_d);
    ASSERT_TRUE(door.ZweiteWand());
    EXPECT_TRUE(
        RaumVerlaengernVerkuerzen(*Editor, WallOf(Room(1), WandAusrichtung::unten), 5, WandAusrichtung::rechts));
    EXPECT_FALSE(door.ZweiteWand());
    EXPECT_EQ(TakeSaid(), "Woandershin führt jetzt: 1 Tür\n");
}

TEST_F(OperationsTest, JoiningRoomsDeletesTheDoorBetweenThem) {
    using enum Brimova_Bauteil;
    for (const int from : {0, 1}) {
        Storey->SetPlan({});
        Draw({" b ", "aaa"});
        Wand& wall = WallOf(Room(std::size_t(from)), from == 0 ? WandAusrichtung::oben : WandAusrichtung::unten);
        const Element* const between = ErzeugeElement(*Editor, wall, Tuer, 3.1_d);
        const Element* const outer = ErzeugeElement(*Editor, WallOf(Room(0), WandAusrichtung::oben), Tuer, 1);
        ASSERT_TRUE(between && between->ZweiteWand() && outer);
        EXPECT_TRUE(Raumunterteilung(*Editor, {}, {&Room(0), &Room(1)}));
        EXPECT_FALSE(between->HasRow());
        EXPECT_EQ(outer->Along(), 1);
    }
}

TEST_F(OperationsTest, DoorsToOthersStayWhenRoomsAreJoined) {
    using enum WandAusrichtung;
    Draw({" c", "ab", " d"});
    std::vector<const Element*> doors;
    for (const WandAusrichtung side : {oben, unten})
        doors.push_back(ErzeugeElement(*Editor, WallOf(Room(1), side), Brimova_Bauteil::Tuer, 3.1_d));
    EXPECT_TRUE(Raumunterteilung(*Editor, {}, {&Room(0), &Room(1)}));
    for (const Element* door : doors) EXPECT_TRUE(door->HasRow() && door->ZweiteWand());
}

TEST_F(OperationsTest, DrawingReportsChangesOfWindowsAndDoors) {
    using enum Brimova_Bauteil;
    Draw({"aaa"});
    Wand& wall = WallOf(Room(0), WandAusrichtung::oben);
    const Element& window = *ErzeugeElement(*Editor, wall, Fenster, 4);
    TakeSaid();
    const struct {
        std::vector<PlanRect> cells;
        bool enlarges;
        const char* told;
        Decimal along;
        bool behind;
    } CASES[] = {
        {{At(0, 1)}, false, "Raum R2 wurde erstellt\n", 4, false},
        {{At(0, 1), At(1, 1)}, false, "Raum R3 wurde erstellt. Gerückt: 1 Fenster\n", 3.7_d, true},
        {{At(0, 1), {2.1_d, 5.6_d, 2.1_d, 4}}, false, "Raum R4 wurde erstellt\n", 4, true},
        {{At(2, 1)}, false, "Raum R5 wurde erstellt. Gerückt: 1 Fenster\n", 3.65_d, false},
        {{{3.4_d, 4.3_d, 2.1_d, 4}}, false, "Raum R6 wurde erstellt. Gerückt: 1 Fenster\n", 4.85_d, false},
        {{At(2, 1)}, true, "Gerückt: 1 Fenster\n", 3.75_d, false},
        {{At(1, 1)}, true, "Gerückt: 1 Fenster\n", 4.65_d, false},
        {{At(0, 1), At(1, 1), At(2, 1)}, true, "Ohne Platz an der Wand gelöscht: 1 Fenster\n", 0, false},
    };
    for (const auto& [cells, enlarges, told, along, behind] : CASES) {
        EXPECT_TRUE(Raumunterteilung(*Editor, cells, enlarges ? std::vector{&Room(0)} : std::vector<Raum*>()));
        const std::string said = TakeSaid();
        EXPECT_EQ(said.substr(said.find('\n') + 1), told);
        EXPECT_EQ(window.HasRow(), along > 0);
        if (along > 0) {
            EXPECT_EQ(window.Along(), along) << told;
            EXPECT_EQ(bool(window.ZweiteWand()), behind) << told;
        }
        Editor->Undo();
        TakeSaid();
        EXPECT_TRUE(window.HasRow() && window.Along() == 4 && !window.ZweiteWand()) << told;
    }
}

TEST_F(OperationsTest, StoreysAreCreatedCopiedAndDeleted) {
    Draw({"ab"});
    const auto storeys = [&] { return Ask("SELECT SortNum FROM Geschoss ORDER BY SortNum"); };
    House->Owner->StampEdit = DateTime();
    SetEtage(*Editor, 2);
    EXPECT_EQ(storeys(), "1\n2");
    EXPECT_FALSE(*Editor->Room);
    SetEtage(*Editor, 1);
    EXPECT_EQ(storeys(), "1");
    EXPECT_EQ(House->Owner->StampEdit, DateTime()) << "switching storeys has marked the project as edited";
    EXPECT_EQ(Editor->Room->Raw(), &Room(0));

    // Copying a storey onto storey 2 must drop this earlier step of it.
    SetEtage(*Editor, 2);
    Editor->Do("", Undoable::Yes, [&] { Editor->CurrentStorey().LichteRaumHoehe = 3; });
    bool replaces = false;
    for (const char* rooms : {"1 R1 4\n1 R2 4\n2 R3 4\n2 R4 4", "1 R1 4\n1 R2 4\n2 R5 4\n2 R6 4"}) {
        SetEtage(*Editor, 1);
        const Geschoss* above = House->getGeschoss(2);
        if (above) House->Waermeerzeuger().SetAufstellraum(above->Raeume.front());
        EXPECT_TRUE(KopiereRaumHelper(*Editor));
        EXPECT_EQ(Rooms(), rooms);
        EXPECT_EQ(bool(House->Aufstellraum()), !above) << "the copy has become the boiler room";
        EXPECT_EQ(Editor->Storey, 2);
        EXPECT_EQ(Editor->Steps.HasUndoAktion(2), std::exchange(replaces, true))
            << "only a copy that has replaced rooms can be undone";
    }
    Editor->Undo();
    EXPECT_EQ(Rooms(), "1 R1 4\n1 R2 4\n2 R3 4\n2 R4 4") << "undo does not restore the replaced rooms";

    SetEtage(*Editor, 1);
    EXPECT_FALSE(MayLoeschen(*Editor, 2));
    EXPECT_TRUE(MayLoeschen(*Editor, 1));
    EXPECT_TRUE(HasRoomsBeyond(*Editor)) << "the rooms on storey 2 are not found";
    Editor->Do("", Undoable::Yes, [&] { Editor->CurrentStorey().LichteRaumHoehe = 3; });
    EXPECT_TRUE(DeleteFloor(*Editor));
    EXPECT_FALSE(Editor->Steps.HasUndoAktion(1)) << "undo is offered after deleting a storey";
    EXPECT_FALSE(KopiereRaumHelper(*Editor));
    EXPECT_EQ(Rooms(), "2 R3 4\n2 R4 4") << "an empty storey has been copied";
    SetEtage(*Editor, 2);
    EXPECT_EQ(storeys(), "1\n2");
    EXPECT_TRUE(KopiereRaumHelper(*Editor));
    for (const int storey : {2, 3}) {
        SetEtage(*Editor, storey);
        EXPECT_TRUE(DeleteFloor(*Editor));
    }
    SetEtage(*Editor, 1);
    EXPECT_EQ(storeys(), "1") << "a storey stays though no storey above it has rooms";
    SetEtage(*Editor, HIGHEST_STOREY);
    EXPECT_FALSE(KopiereRaumHelper(*Editor));

    SetEtage(*Editor, 0);
    Draw({"a"}, Editor->CurrentStorey());
    EXPECT_FALSE(HasRoomsBeyond(*Editor));
    SetEtage(*Editor, 1);
    EXPECT_TRUE(HasRoomsBeyond(*Editor)) << "the rooms in the cellar are not found";
}

TEST_F(OperationsTest, ElementsStandWhereTheyFit) {
    using enum Brimova_Bauteil;
    Draw({"ab", "ab"});
    Wand& wall = WallOf(Room(0), WandAusrichtung::links);  // 4.1 m long
    Wand& between = WallOf(Room(0), WandAusrichtung::rechts);
    const struct {
        Brimova_Bauteil kind;
        Decimal touched, stands;
        const char* refused = "";
    } CASES[] = {
        {None, 1, 0},
        {Fenster, 0.4_d, 0, "Das Fenster liegt nicht vollständig auf der Wand\n"},
        {Fenster, 0.45_d, 0.55_d},  // the window moves out of the corner
        {Heizung, 1, 1},
        {Fenster, 1.55_d, 0, "Das Fenster steht in Konflikt mit einem anderen Fenster oder einer Tür\n"},
        {Fenster, 1.56_d, 1.56_d},
        {Tuer, 2.2_d, 0, "Die Tür steht in Konflikt mit einer anderen Tür, einem Heizkörper oder einem Fenster\n"},
        {Tuer, 2.57_d, 2.57_d},
        {Heizung, 3.5_d, 0, "Der Heizkörper steht in Konflikt mit einem anderen Heizkörper oder einer Tür\n"},
        {Heizung, 4.1_d, 3.65_d},
    };
    for (const auto& [kind, touched, stands, refused] : CASES) {
        const Element* const made = ErzeugeElement(*Editor, wall, kind, touched);
        EXPECT_EQ(made ? made->Along() : 0, stands) << touched;
        EXPECT_EQ(TakeSaid(), refused);
    }
    for (const Brimova_Bauteil kind : {Fenster, Tuer})
        EXPECT_EQ(ErzeugeElement(*Editor, between, kind, kind == Tuer ? 1 : 3)->ZweiteWand(),
                  &WallOf(Room(1), WandAusrichtung::links));
}

TEST_F(OperationsTest, ADoorOfOneMetreFitsOnAWallOfOneMetre) {
    const struct {
        PlanRect behind;
        bool fits;
    } CASES[] = {
        {{0.03_d, 1.13_d, 2.1_d, 4.2_d}, true},  // measured rooms do not lie exactly back to back
        {{0.03_d, 1.03_d, 2.1_d, 4.2_d}, false},
    };
    for (const auto& [behind, fits] : CASES) {
        Storey->SetPlan({Cell({0, 1.1_d, 0, 2.1_d}), Cell(behind)});
        Wand& wall = WallOf(Room(0), WandAusrichtung::oben);
        EXPECT_EQ(bool(ErzeugeElement(*Editor, wall, Brimova_Bauteil::Tuer, 0.5_d)), fits) << behind.Left;
    }

    PlanRoom corner = Cell({0, 4, 0, 2});  // an L-shaped room; the tested wall begins at its inward corner
    Join(corner, Cell({0, 3, 2, 4}));
    Storey->SetPlan({corner});
    const auto& walls = Room(0).RaumWaende;
    const auto end = std::ranges::find(walls, Decimal(1), [](const Wand& wall) { return wall.Inside().Length(); });
    EXPECT_TRUE(ErzeugeElement(*Editor, *end, Brimova_Bauteil::Tuer, end->Plan().Center()));
}

TEST_F(OperationsTest, ElementsKeepClearOfWhatIsBehindTheirWall) {
    using enum Brimova_Bauteil;
    Draw({"abb", "acc"});
    Wand& wall = WallOf(Room(0), WandAusrichtung::rechts);  // 4.1 m long; behind it, two rooms meet at 2.1 m
    ErzeugeElement(*Editor, WallOf(Room(1), WandAusrichtung::links), Heizung, 3);
    const struct {
        Brimova_Bauteil kind;
        Decimal touched, stands;
    } CASES[] = {
        {Tuer, 3, 0},  // the radiator in the next room is in the way
        {Heizung, 3, 3},
        {Fenster, 2, 0},  // the wall between the two rooms behind is in the way
        {Fenster, 1.6_d, 1.55_d},
        {Tuer, 1, 0},
    };
    for (const auto& [kind, touched, stands] : CASES) {
        const Element* const made = ErzeugeElement(*Editor, wall, kind, touched);
        EXPECT_EQ(made ? made->Along() : 0, stands) << touched;
    }
}

TEST_F(OperationsTest, HeatersDoNotOverlapInCorners) {
    using enum Brimova_Bauteil;
    Draw({"aab", "aab"});
    Wand &below = WallOf(Room(0), WandAusrichtung::unten), &left = WallOf(Room(0), WandAusrichtung::links);
    Wand &right = WallOf(Room(0), WandAusrichtung::rechts), &behind = WallOf(Room(1), WandAusrichtung::links);
    const struct {
        Brimova_Bauteil first;  // on the lower wall, which reaches from 0.05 to 4.15 m
        Decimal at;
        Wand& wall;
        Brimova_Bauteil second;
        Decimal along;
        bool fits;
    } CASES[] = {
        {Heizung, 0.55_d, left, Heizung, 0.55_d, false}, {Heizung, 0.55_d, left, Heizung, 0.65_d, true},
        {Heizung, 0.65_d, left, Heizung, 0.55_d, true},  {Heizung, 0.55_d, left, Tuer, 0.55_d, false},
        {Heizung, 0.55_d, left, Fenster, 0.55_d, true},  {Heizung, 3.65_d, right, Tuer, 0.55_d, false},
        {Heizung, 3.65_d, behind, Tuer, 0.55_d, false},  {Heizung, 3.65_d, behind, Heizung, 0.55_d, true},
        {Tuer, 0.55_d, left, Heizung, 0.55_d, false},    {Tuer, 0.65_d, left, Heizung, 0.55_d, true},
        {Tuer, 0.55_d, left, Tuer, 0.55_d, true},
    };
    for (const auto& [first, at, wall, second, along, fits] : CASES) {
        ASSERT_TRUE(ErzeugeElement(*Editor, below, first, at));
        const Element* const made = ErzeugeElement(*Editor, wall, second, along);
        EXPECT_EQ(made && made->Along() == along, fits)
            << ToName(first) << " at " << at << ", " << ToName(second) << " at " << along;
        for (int i = made ? 0 : 1; i < 2; ++i) Editor->Undo();
    }
}

TEST_F(OperationsTest, WindowsCanUseTheInnerLengthOfAWall) {
    Draw({"a ", "aa"});
    for (Wand& wall : Room(0).RaumWaende) {
        if (wall.Plan() != PlanWall{wall.UUID, WandAusrichtung::oben, 2.1_d, 2.05_d, 4.25_d}) continue;
        const Element* const window = ErzeugeElement(*Editor, wall, Brimova_Bauteil::Fenster, 2.5_d);
        ASSERT_TRUE(window);
        EXPECT_EQ(window->Along(), 2.55_d);
        EXPECT_EQ(WallSpace(wall, Brimova_Bauteil::Fenster, window).Widest(2.7_d), 1.3_d);
        EXPECT_EQ(ErzeugeElement(*Editor, wall, Brimova_Bauteil::Heizung, 2)->Along(), 2.55_d);
    }
    EXPECT_EQ(Room(0).Heizkoerper().size(), 1);
}

TEST_F(OperationsTest, ARadiatorOnAShortWallDoesNotBlockADoorBesideIt) {
    PlanRoom room = Cell({0, 2.1_d, 0, 2.1_d});
    Join(room, Cell({0, 1.4_d, 2.1_d, 4.2_d}));
    Storey->SetPlan({room, Cell({1.4_d, 5, 2.1_d, 4.2_d})});
    ASSERT_TRUE(ErzeugeElement(*Editor, WallOf(Room(1), WandAusrichtung::unten), Brimova_Bauteil::Tuer, 2.7_d));
    for (Wand& wall : Room(0).RaumWaende) {
        if (wall.Ausrichtung != WandAusrichtung::oben || wall.Plan().Line != 2.1_d) continue;
        EXPECT_TRUE(ErzeugeElement(*Editor, wall, Brimova_Bauteil::Heizung, 1.8_d));
    }
    ASSERT_EQ(Room(0).Heizkoerper().size(), 1) << TakeSaid();
    const Element& door = *Room(1).Tueren()[0];
    EXPECT_FALSE(WallSpace(*door.ErsteWand(), door.Bauteil(), &door).Refusal(door.Along(), door.PlanBreite()));
}

TEST_F(OperationsTest, RadiatorsGoToWallsThatAreLongEnough) {
    PlanRoom room = Cell({0, 4, 0, 4});  // with a shaft cut out of its upper right corner
    Join(room, Cell({0, 3.5_d, 4, 4.5_d}));
    Storey->SetPlan({room, Cell({4, 8, 0, 4})});
    AutomatischeElementlogikFuerRaum(*Editor, Room(0));
    ASSERT_EQ(Room(0).Heizkoerper().size(), 1);
    EXPECT_EQ(Room(0).Heizkoerper()[0]->Along(), 1.75_d);
    EXPECT_EQ(Room(0).Fenster().size(), 1);

    const struct {
        Decimal left, right;  // of a gap between two rooms behind the upper wall
        double window;
    } CASES[] = {{1.9_d, 2.1_d, 1}, {1.2_d, 2.2_d, 1}, {1.3_d, 2.7_d, 1.5}};
    for (const auto& [left, right, window] : CASES) {
        House->FensterVorlage().Breite = window;
        Storey->SetPlan({});
        Storey->SetPlan({Cell({0, 4, 0, 3}), Cell({0, left, 3, 6}), Cell({right, 4, 3, 6})});
        AutomatischeElementlogikFuerRaum(*Editor, Room(0));
        ASSERT_EQ(Room(0).Heizkoerper().size(), 1);
        EXPECT_EQ(Room(0).Heizkoerper()[0]->Wand, &WallOf(Room(0), WandAusrichtung::unten)) << "gap at " << left;
    }
}

TEST_F(OperationsTest, FloorHeatingsDoNotLimitTypedLengths) {
    Draw({"aa"});
    Wand& wall = WallOf(Room(0), WandAusrichtung::oben);
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = true;
    for (const int along : {1, 3}) ErzeugeElement(*Editor, wall, Brimova_Bauteil::Heizung, along);
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = false;
    EXPECT_TRUE(RaumVerlaengernVerkuerzen(*Editor, wall, 1.8_d, WandAusrichtung::rechts)) << TakeSaid();
    EXPECT_EQ(wall.Heizkoerper.size(), 2);
}

TEST_F(OperationsTest, EachElementIsOneUndoStep) {
    Draw({"ab"});
    Element* const window =
        ErzeugeElement(*Editor, WallOf(Room(0), WandAusrichtung::links), Brimova_Bauteil::Fenster, 1);
    const std::string placed = Text(*House);
    EXPECT_TRUE(LoescheElement(*Editor, *window));
    Editor->Undo();
    EXPECT_EQ(Text(*House), placed);
    Editor->Undo();
    EXPECT_EQ(Room(0).Fenster().size(), 0);
    EXPECT_EQ(Storey->Raeume.size(), 2);
}

TEST_F(OperationsTest, TheAssistantLooksForAFreePlace) {
    Draw({"aab"});
    Wand& wall = WallOf(Room(0), WandAusrichtung::oben);  // from 0.05 to 4.15 m, so its middle is at 2.1 m
    ErzeugeElement(*Editor, wall, Brimova_Bauteil::Tuer, 1.8_d);
    AutomatischeElementlogikFuerRaum(*Editor, Room(0));
    EXPECT_EQ(TakeSaid(), "");
    ASSERT_EQ(Room(0).Heizkoerper().size(), 1);
    EXPECT_EQ(Room(0).Heizkoerper()[0]->Wand, &wall);
    EXPECT_EQ(Room(0).Heizkoerper()[0]->Along(), 2.81_d);
    ASSERT_EQ(Room(0).Fenster().size(), 1);
    EXPECT_EQ(Room(0).Fenster()[0]->Along(), 2.81_d);
}

TEST_F(OperationsTest, AnAutomaticWindowLeadsOutdoorsInARoomWithFloorHeating) {
    Draw({"c ", "ab"});
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = true;
    ErzeugeElement(*Editor, WallOf(Room(0), WandAusrichtung::rechts), Brimova_Bauteil::Heizung, 1);
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = false;
    AutomatischeElementlogikFuerRaum(*Editor, Room(0));
    ASSERT_EQ(Room(0).Fenster().size(), 1);
    EXPECT_FALSE(Room(0).Fenster()[0]->ZweiteWand());
}

TEST_F(OperationsTest, AnAutomaticDoorLeadsToTheOtherRoom) {
    Storey->SetPlan({Cell({0, 4, 0, 6}), Cell({4, 6, 0, 0.9_d})});  // the other room is narrower than a door
    AutomatischeElementlogikFuerRaum(*Editor, Room(0));
    EXPECT_TRUE(Room(0).Tueren().empty());
    Storey->SetPlan({Cell({0, 4, 0, 6}), Cell({4, 6, 0, 3})});
    ErzeugeElement(*Editor, WallOf(Room(1), WandAusrichtung::links), Brimova_Bauteil::Heizung, 1.75_d);
    AutomatischeElementlogikFuerRaum(*Editor, Room(0));  // outdoors is nearer than the free place beside the radiator
    EXPECT_EQ(Room(1).Tueren().size(), 1);
    Storey->SetPlan({DrawWallEnd(), Cell(At(3, 0))});
    AutomatischeElementlogikFuerRaum(*Editor, Room(0));
    EXPECT_EQ(Room(1).Tueren().size(), 1) << "the door is in the end of a wall";
}

TEST_F(OperationsTest, EachRoomGetsAWindowOfItsOwn) {
    Draw({"a"});
    AutomatischeElementlogikFuerRaum(*Editor, Room(0));
    ASSERT_EQ(Room(0).Fenster()[0]->Wand1, &WallOf(Room(0), WandAusrichtung::oben));
    Draw({"b", " "});
    AutomatischeElementlogikFuerRaum(*Editor, Room(1));
    EXPECT_EQ(Room(1).Fenster().size(), 2);
    EXPECT_EQ(Room(0).Fenster().size(), 1);
}

TEST_F(OperationsTest, DeletingEitherRoomDeletesTheDoorBetweenThem) {
    using enum Brimova_Bauteil;
    Draw({"aab"});
    Wand& wall = WallOf(Room(0), WandAusrichtung::rechts);
    for (Wand* one : {&wall, &WallOf(Room(0), WandAusrichtung::links)}) ErzeugeElement(*Editor, *one, Tuer, 1);
    const std::string before = Text(*House);
    EXPECT_TRUE(LoescheRaeume(*Editor, {&Room(1)}));
    EXPECT_EQ(wall.Tueren.size(), 0);
    EXPECT_EQ(Room(0).Tueren().size(), 1);
    Editor->Undo();
    EXPECT_EQ(Text(*House), before);
}

TEST_F(OperationsTest, AWindowStaysWhenTheRoomBehindItIsDeleted) {
    Draw({"a "});
    const Element& window =
        *ErzeugeElement(*Editor, WallOf(Room(0), WandAusrichtung::rechts), Brimova_Bauteil::Fenster, 1);
    Draw({" b"});
    EXPECT_TRUE(window.ZweiteWand());
    EXPECT_TRUE(LoescheRaeume(*Editor, {&Room(1)}));
    EXPECT_TRUE(window.HasRow() && !window.ZweiteWand());
}

TEST_F(OperationsTest, TheAssistantFurnishesARoomOnce) {
    Draw({"aab", "aab"});  // each wall has space for more than one element
    for (int i = 0; i < 2; ++i) AutomatischeElementlogikFuerRaum(*Editor, Room(0));
    EXPECT_EQ(Room(0).Heizkoerper().size(), 1);
    EXPECT_EQ(Room(0).Fenster().size(), 1);
    EXPECT_EQ(Room(0).Fenster()[0]->Along(), Room(0).Heizkoerper()[0]->Along());
    EXPECT_EQ(Room(0).Tueren(), Room(1).Tueren());
    EXPECT_EQ(Room(0).Tueren().size(), 1);
}

TEST_F(OperationsTest, RoomsWithHeatersAreHeatedAndNoOthers) {
    using enum RaumNutzungsArt;
    Draw({"aab"});
    Raum &store = Room(0), &bath = Room(1);
    bath.Nutzungsart = Bad_Dusche_Umkleide;
    store.Nutzungsart = unbeheizter_Vorratsraum;
    AutomatischeElementlogikFuerRaum(*Editor, store);
    EXPECT_TRUE(store.Heizkoerper().empty() && !store.Beheizt);
    EXPECT_EQ(store.Tueren().size(), 1);

    ErzeugeElement(*Editor, WallOf(store, WandAusrichtung::links), Brimova_Bauteil::Heizung, 1);
    EXPECT_TRUE(store.Beheizt && store.Nutzungsart == unbeheizter_Vorratsraum && store.Temperatur == 10);
    Editor->Undo();
    EXPECT_TRUE(!store.Beheizt && store.Nutzungsart == unbeheizter_Vorratsraum);
    LoescheElement(*Editor,
                   *ErzeugeElement(*Editor, WallOf(store, WandAusrichtung::links), Brimova_Bauteil::Heizung, 1));
    EXPECT_FALSE(store.Beheizt);

    ErzeugeElement(*Editor, WallOf(bath, WandAusrichtung::rechts), Brimova_Bauteil::Heizung, 1);
    Raumunterteilung(*Editor, {}, {&store, &bath});
    EXPECT_TRUE(store.Beheizt && store.Nutzungsart == unbeheizter_Vorratsraum);
}

TEST_F(OperationsTest, UndoKeepsAdjacenciesThatTheUserHasChosen) {
    using enum Bauteil_Angrenztyp;
    using enum Bauteil_Angrenzart;
    Draw({"aab", "aa ", "c  "});
    Raum &room = Room(0), &next = Room(1), &below = Room(2);
    Wand &wall = WallOf(room, WandAusrichtung::rechts), &end = WallOf(below, WandAusrichtung::rechts);
    Tuer& door = *Tuer::Create(wall, 5, &WallOf(next, WandAusrichtung::links));
    ASSERT_EQ(door.Angrenztyp, Innen);
    end.Angrenztyp = Innen;
    for (Wand* one : {&wall, &end}) one->Angrenztyp = Aussen;  // half of the first wall really is outdoors
    end.Angrenzart = Erdreich;
    end.UWert = 0.3;
    door.Angrenztyp = Aussen;
    const std::string before = Text(*House);

    const struct {
        const char* what;
        std::function<bool()> step;
    } CASES[] = {
        {"deleted", [&] { return LoescheRaeume(*Editor, {&next}); }},
        {"deleted with its wall", [&] { return LoescheRaeume(*Editor, {&room}); }},
        {"joined",
         [&] {
             return Raumunterteilung(*Editor, {}, {&room, &next});
         }},
        {"shorter",
         [&] {
             return RaumVerlaengernVerkuerzen(*Editor, WallOf(next, WandAusrichtung::oben), 1, WandAusrichtung::links);
         }},
        {"without the door", [&] { return LoescheElement(*Editor, door); }},
    };
    for (const auto& [what, step] : CASES) {
        EXPECT_TRUE(step()) << what;
        Editor->Undo();
        EXPECT_EQ(Text(*House), before) << what;
    }
}
