// Undo works storey by storey, and leaves rooms, heaters, circuits and boiler as they were.

#include <random>

#include "EditorTest.h"
#include "editor/AutoElements.h"
#include "editor/Deletion.h"
#include "editor/Shapes.h"
#include "editor/Storeys.h"
#include "plan/Bauflaechen.h"

namespace {

using enum WandAusrichtung;

class UndoTest : public EditorTest {
protected:
    ~UndoTest() override { Heizung::FUSSBODEN_VORLAGE_ACTIVE = false; }

    // Runs a change as an undo step of its own, like a value that the user enters.
    void Enter(const std::function<void()>& change) { Editor->Do("Enter", Undoable::Yes, change); }

    Heizung* Place(const Raum& room, bool floorHeating = false) {
        Heizung::FUSSBODEN_VORLAGE_ACTIVE = floorHeating;
        Wand& wall = WallOf(room, oben);
        return dynamic_cast<Heizung*>(ErzeugeElement(*Editor, wall, Brimova_Bauteil::Heizung, wall.Plan().Center()));
    }
    void SetHeizkreise(Raum& room, const std::vector<Heizkreis*>& circuits) {
        Enter([&] { room.SetHeizkreise(circuits); });
    }
    void SetNutzungsart(Raum& room, RaumNutzungsArt usage) {
        Enter([&] {
            if (Raum::IstUnbeheizt(usage))
                for (Heizung* heater : room.Heizkoerper()) heater->Delete();
            room.Nutzungsart = usage;
        });
    }
    void SetAufstellraum(Raum& room) {
        Enter([&] { House->Waermeerzeuger().SetAufstellraum(room); });
    }
    // Lists the rooms with their circuits and heaters, and with their usage if it has changed. "R1 in 1, 2 with HK 1 on
    // 2": R1 is in circuits 1 and 2, and its heater HK 1 is on circuit 2.
    std::string HeatingSystem() const {
        const auto number = [](const Heizkreis& circuit) {
            return circuit.Bezeichnung->substr(circuit.Bezeichnung->size() - 1);
        };
        std::string text;
        for (const Geschoss& storey : House->Geschosse)
            for (const Raum& room : storey.Raeume) {
                text += (text.empty() ? "" : "; ") + *room.Name;
                if (room.Nutzungsart != RaumNutzungsArt::Wohnraum) text += " " + ToName(*room.Nutzungsart);
                const char* separator = " in ";
                for (const HeizkreisRaum& place : room.Heizkreise)
                    text += std::exchange(separator, ", ") + number(*place.Heizkreis);
                for (const Heizung* heater : room.Heizkoerper())
                    text += " with " + *heater->Kurzbezeichnung + " on " + number(*heater->Heizkreis);
            }
        return text;
    }

    // Checks the rules that hold in every house, whatever the user enters. Returns what breaks them, one line each.
    std::string Wrong() const {
        std::string wrong;
        const auto expect = [&](bool holds, const std::string& otherwise) {
            if (!holds) wrong += otherwise + "\n";
        };
        int boilerRooms = 0;
        for (const Geschoss& storey : House->Geschosse)
            for (const Raum& room : storey.Raeume) {
                const std::string name = *room.Name;
                std::vector<const Heizkreis*> circuits;
                for (const HeizkreisRaum& place : room.Heizkreise) circuits.push_back(place.Heizkreis.Raw());
                expect(!circuits.empty(), name + " is in no circuit");
                for (const Heizkreis* circuit : circuits)
                    expect(std::ranges::count(circuits, circuit) == 1, name + " is in a circuit twice");
                const std::vector<Heizung*> heaters = room.Heizkoerper();
                for (const Heizung* heater : heaters) {
                    const bool floor = heater->IstFussbodenheizung();
                    expect(std::ranges::count(circuits, heater->Heizkreis.Raw()),
                           name + " is not in its heater's circuit");
                    if (!heater->Heizkreis) continue;
                    expect(heater->Heizkreis->Fussbodenheizkreis == floor, name + " has a heater on a wrong circuit");
                    expect(floor == (heater->Verteiler && heater->Verteiler->Heizkreis == heater->Heizkreis.Raw()),
                           name + " has a heater without its manifold");
                }
                expect(heaters.empty() || room.Beheizt, name + " has heaters and is not heated");
                Raum alike;
                alike.Beheizt = room.Beheizt;
                alike.Nutzungsart = room.Nutzungsart;
                alike.SetRaumValues();
                const bool own = room.Nutzungsart == RaumNutzungsArt::benutzerdefiniert;
                expect(own || (room.Temperatur == alike.Temperatur && (room.Beheizt || !alike.Beheizt) &&
                               room.Luftwechselrate == alike.Luftwechselrate),
                       name + " is not as its usage has it");
                boilerRooms += room.Aufstellraum;
                expect(room.Aufstellraum == (House->Waermeerzeuger().Aufstellraum == &room),
                       name + " and the boiler do not agree");
            }
        expect(boilerRooms < 2, "there are several boiler rooms");
        for (const Heizkreis& circuit : House->Heizkreise)
            expect(!House->Waermeerzeuger().HasCentralPump() || !circuit.Pumpe(),
                   *circuit.Bezeichnung + " has a pump beside the one of the boiler");
        return wrong;
    }
};

}

TEST_F(UndoTest, UndoKeepsUnusualValuesOfOlderFiles) {
    Draw({"aab"});
    Place(Room(0));
    House->Heizkreise[0].Fussbodenheizkreis = true;
    Room(1).Nutzungsart = RaumNutzungsArt::unbeheizter_Nebenraum;
    Room(1).Beheizt = true;
    const std::string before = HeatingSystem();
    Raumunterteilung(*Editor, std::vector{At(0, -1)}, {});
    ErzeugeElement(*Editor, WallOf(Room(1), unten), Brimova_Bauteil::Fenster, WallOf(Room(1), unten).Plan().Center());
    Editor->Undo();
    Editor->Undo();
    EXPECT_EQ(HeatingSystem(), before);
    EXPECT_TRUE(Room(1).Beheizt);

    Room(0).Beheizt = false;
    Wand& wall = WallOf(Room(0), unten);
    ASSERT_TRUE(ErzeugeElement(*Editor, wall, Brimova_Bauteil::Heizung, wall.Plan().Center()));
    Editor->Undo();
    EXPECT_FALSE(Room(0).Beheizt);
}

TEST_F(UndoTest, UndoReturnsHeatersToACircuitOfTheOtherKind) {
    Draw({"ab"});
    Place(Room(0), true);
    Place(Room(0))->Heizkreis = House->Heizkreise[1];
    House->AddFloorBrimova(2).Kopiere(*Storey);
    for (const bool isReopened : {false, true}) {
        if (isReopened) House = DataManager::Current_Haus = Haus::Open(*Project);
        const std::string before = HeatingSystem();
        for (const int storey : {2, 1}) {
            SetEtage(*Editor, storey);
            Editor->Do("Delete", Undoable::Yes, [&] { Editor->CurrentStorey().Raeume[0].Delete(); });
            Editor->Undo();
            EXPECT_EQ(HeatingSystem(), before) << storey << isReopened;
        }
    }
}

TEST_F(UndoTest, UndoKeepsTheLastRoomBelowAStoreyWithRooms) {
    Raumunterteilung(*Editor, std::vector{At(0, 0)}, {});
    KopiereRaumHelper(*Editor);
    SetEtage(*Editor, 1);
    TakeSaid();
    Editor->Undo();
    EXPECT_EQ(TakeSaid(), "Hier muss ein Raum stehen bleiben, solange die darüberliegende Etage Räume hat!\n");
    EXPECT_EQ(Storey->Raeume.size(), 1);
    SetEtage(*Editor, 2);
    DeleteFloor(*Editor);
    SetEtage(*Editor, 1);
    Editor->Undo();
    EXPECT_TRUE(Storey->Raeume.empty());
}

TEST_F(UndoTest, ALaterStepOnAnotherStoreyIsUndoneFirst) {
    Draw({"ab"});
    Draw({"ab"}, House->AddFloorBrimova(2));
    SetAufstellraum(Room(0));
    SetEtage(*Editor, 2);
    SetAufstellraum(Editor->CurrentStorey().Raeume[0]);
    SetEtage(*Editor, 1);
    SetAufstellraum(Room(1));
    SetEtage(*Editor, 2);
    TakeSaid();
    Editor->Undo();
    EXPECT_TRUE(TakeSaid().starts_with("Zuerst auf der Etage EG zurücknehmen"));
    EXPECT_EQ(House->Aufstellraum(), &Room(1));
    for (const int storey : {1, 2}) {
        SetEtage(*Editor, storey);
        Editor->Undo();
    }
    EXPECT_EQ(House->Aufstellraum(), &Room(0));
}

TEST_F(UndoTest, AHeaterReturnsToACircuitOfItsKind) {
    Draw({"a"});
    Draw({"a"}, House->AddFloorBrimova(2));
    Heizung& below = *Place(Room(0));
    SetEtage(*Editor, 2);
    Heizung& above = *Place(Editor->CurrentStorey().Raeume[0]);
    LoescheElement(*Editor, above);
    SetEtage(*Editor, 1);
    Enter([&] { below.ChangeArt(Radiatortyp::Fussbodenheizung); });
    for (const int storey : {2, 1, 2}) {
        SetEtage(*Editor, storey);
        Editor->Undo();
        EXPECT_EQ(Wrong(), "") << storey;
    }
    EXPECT_TRUE(above.HasRow() && !below.IstFussbodenheizung());
}

TEST_F(UndoTest, ANewRoomOnAnotherStoreyDoesNotPreventUndo) {
    Draw({"a"});
    Heizung& heater = *Place(Room(0));
    Enter([&] { heater.ChangeArt(Radiatortyp::Fussbodenheizung); });
    SetEtage(*Editor, 2);
    Raumunterteilung(*Editor, std::vector{At(0, 0)}, {});
    SetEtage(*Editor, 1);
    Editor->Undo();
    EXPECT_FALSE(heater.IstFussbodenheizung());
}

TEST_F(UndoTest, ABuildingNeedsNoHeating) {
    Draw({"ab"});
    DataManager::Current_Haus = Record::First<Haus>("Projekt_UUID", ToDb(Project->UUID));
    DataManager::Current_Haus->LoadChildsDorvane();
    EXPECT_TRUE(Raumunterteilung(*Editor, std::vector{At(2, 0)}, {}));
    Editor->Undo();
    EXPECT_EQ(Ask("SELECT group_concat(Name) FROM Raum"), "R1,R2");
}

TEST_F(UndoTest, UndoRestoresTheCircuitsOfARoomInAnyOrderOfStoreys) {
    Draw({"a"});
    Draw({"a"}, House->AddFloorBrimova(2));
    Heizkreis &first = House->Heizkreise[0], &second = *Heizkreis::Create(*House);
    const std::string before = Text(*House);
    SetEtage(*Editor, 2);
    SetHeizkreise(Editor->CurrentStorey().Raeume[0], {&first, &second});
    SetEtage(*Editor, 1);
    Enter([&] { first.Delete(false); });
    for (const int storey : {2, 1}) {
        SetEtage(*Editor, storey);
        Editor->Undo();
    }
    EXPECT_EQ(Text(*House), before);
}

TEST_F(UndoTest, EachTypedLengthIsAStep) {
    Draw({"ab"});
    std::vector<std::string> before;
    for (const Decimal length : {3.5_d, 0.9_d, 5_d}) {
        before.push_back(Text(*House));
        EXPECT_TRUE(RaumVerlaengernVerkuerzen(*Editor, WallOf(Room(0), unten), length, rechts));
    }
    for (; !before.empty(); before.pop_back()) {
        Editor->Undo();
        EXPECT_EQ(Text(*House), before.back());
    }
}

namespace {

class AnySession : public UndoTest {
protected:
    std::size_t Any(std::size_t count) { return m_random() % count; }
    template <class T>
    T& One(const Many<T>& all) {
        return all[Any(all.size())];
    }
    std::vector<Heizung*> Heaters() const {
        std::vector<Heizung*> all;
        for (const Raum& room : Editor->CurrentStorey().Raeume)
            for (Heizung* heater : room.Heizkoerper()) all.push_back(heater);
        return all;
    }

    void Draw() {
        const std::vector<PlanRect> tiles = Bauflaechen(Editor->CurrentStorey().Plan(), Editor->Grid());
        Raumunterteilung(*Editor, std::vector{tiles[Any(tiles.size())]}, {});
    }
    void JoinRooms(Raum& room) {
        Raum& other = One(Editor->CurrentStorey().Raeume);
        if (&room != &other && AreAdjacent(room.Plan(), other.Plan())) Raumunterteilung(*Editor, {}, {&room, &other});
    }
    void ChooseHeizkreise(Raum& room) {
        std::vector<Heizkreis*> circuits{&One(House->Heizkreise)};
        if (Heizkreis& more = One(House->Heizkreise); &more != circuits[0]) circuits.push_back(&more);
        SetHeizkreise(room, circuits);
    }
    void DeleteHeizkreis() {
        Heizkreis& circuit = One(House->Heizkreise);
        const auto isAlike = [&](const Heizkreis& one) {
            return &one != &circuit && one.Fussbodenheizkreis == circuit.Fussbodenheizkreis;
        };
        if (House->Heizkreise.size() > 1) circuit.Delete(std::ranges::none_of(House->Heizkreise, isAlike));
    }
    void ChangeHeater(const std::function<void(Heizung&)>& change) {
        const std::vector<Heizung*> heaters = Heaters();
        if (!heaters.empty()) change(*heaters[Any(heaters.size())]);
    }

    struct Action {
        const char* Name;
        std::function<void(Raum&)> Act;
    };
    const std::vector<Action> Actions{
        {"draw", [&](Raum&) { Draw(); }},
        {"join", [&](Raum& room) { JoinRooms(room); }},
        {"resize",
         [&](Raum& room) { RaumVerlaengernVerkuerzen(*Editor, WallOf(room, unten), Decimal(2 + Any(5)), rechts); }},
        {"delete room",
         [&](Raum& room) {
             if (!room.Aufstellraum && MayLoeschen(*Editor, 1)) LoescheRaeume(*Editor, {&room});
         }},
        {"assistant", [&](Raum& room) { AutomatischeElementlogikFuerRaum(*Editor, room); }},
        {"place", [&](Raum& room) { Place(room, Any(2)); }},
        {"delete heater", [&](Raum&) { ChangeHeater([&](Heizung& heater) { LoescheElement(*Editor, heater); }); }},
        {"kind of heater",
         [&](Raum&) {
             ChangeHeater([&](Heizung& heater) {
                 Enter([&] { heater.ChangeArt(Any(2) ? Radiatortyp::Fussbodenheizung : Radiatortyp::Platte); });
             });
         }},
        {"circuit of heater",
         [&](Raum&) {
             ChangeHeater([&](Heizung& heater) {
                 Enter([&] { heater.Heizkreis = heater.Heizkreise()[Any(heater.Heizkreise().size())]; });
             });
         }},
        {"circuits of room", [&](Raum& room) { ChooseHeizkreise(room); }},
        {"usage", [&](Raum& room) { SetNutzungsart(room, RaumNutzungsArt(Any(9))); }},
        {"boiler room", [&](Raum& room) { SetAufstellraum(room); }},
        {"supply temperature", [&](Raum&) { Enter([&] { One(House->Heizkreise).Vorlauftemperatur = int(Any(90)); }); }},
        {"new circuit", [&](Raum&) { Enter([&] { Heizkreis::Create(*House); }); }},
        {"delete circuit", [&](Raum&) { Enter([&] { DeleteHeizkreis(); }); }},
    };
    const std::vector<Action> ActionsOnWalls{
        {"length",
         [&](Raum& room) {
             Wand& wall = One(room.RaumWaende);
             const bool alongX = wall.Ausrichtung == oben || wall.Ausrichtung == unten;
             for (std::size_t times = 1 + Any(2); times; --times)
                 RaumVerlaengernVerkuerzen(*Editor, wall, Decimal(int(5 + Any(500))) / 100, alongX ? rechts : oben);
         }},
        {"part",
         [&](Raum& room) {
             Wand& wall = One(room.RaumWaende);
             const PlanWall plan = wall.Plan();
             ErzeugeElement(*Editor, wall, Brimova_Bauteil(1 + Any(3)),
                            plan.Low + plan.Length() * Decimal(int(Any(100))) / 100);
         }},
    };
    const std::vector<Action> ActionsForGood{
        {"copy storey", [&](Raum&) { KopiereRaumHelper(*Editor); }},
        {"delete storey", [&](Raum&) { DeleteFloor(*Editor); }},
    };

    std::string Act(const Action& action) {
        const Many<Raum>& rooms = Editor->CurrentStorey().Raeume;
        const std::string text = "\n" + std::to_string(*Editor->Storey) + " " + (rooms.empty() ? "draw" : action.Name);
        if (rooms.empty())
            Draw();
        else
            action.Act(One(rooms));
        return text;
    }

    std::mt19937 m_random;
};

}

TEST_F(AnySession, KeepsTheRulesBetweenRoomsHeatersCircuitsAndBoiler) {
    for (unsigned session = 0; session < 6; ++session) {
        const Transaction left;
        Editor->ResetVars();
        m_random.seed(session);
        UndoTest::Draw({"aabb", "cdde"});
        std::string done, wrong;
        for (int step = 0; step < 60 && wrong.empty(); ++step) {
            if (Any(8) == 0) SetEtage(*Editor, int(Any(4)));
            if (step % 20 > 12 && Any(3)) {
                done += "\nundo";
                Editor->Undo();
            } else {
                done += Act(Any(20) ? Actions[Any(Actions.size())] : ActionsForGood[Any(2)]);
            }
            wrong = Wrong();
        }
        EXPECT_EQ(wrong, "") << "session " << session << ": " << done;
    }
}

// Undo() undoes the newest step of the current storey. The test switches between two storeys at random.
TEST_F(AnySession, CanBeUndoneCompletely) {
    for (unsigned session = 0; session < 40; ++session) {
        const Transaction left;
        Editor->ResetVars();
        m_random.seed(session);
        UndoTest::Draw({"ab"});
        UndoTest::Draw({"ab"}, House->AddFloorBrimova(2));
        SetAufstellraum(Room(0));
        for (const int storey : {1, 2}) {
            SetEtage(*Editor, storey);
            for (Raum& room : Editor->CurrentStorey().Raeume) Place(room, Any(3) == 0);
        }
        Editor->Steps.ClearStack();
        const std::string before = Text(*House);
        std::string done;
        for (int step = 0; step < 40; ++step) {
            SetEtage(*Editor, 1 + int(Any(2)));
            done += Act(Any(2) ? Actions[Any(Actions.size())] : ActionsOnWalls[Any(2)]);
        }
        for (int step = 0; Editor->Steps.HasUndoAktion({}) && step < 1000; ++step) {
            SetEtage(*Editor, 1 + int(Any(2)));
            Editor->Undo();
        }
        EXPECT_EQ(Text(*House), before) << "session " << session << done;
    }
}
