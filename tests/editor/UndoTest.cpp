// Taking steps back after the user has changed what is no step: rooms, heaters, circuits and boiler agree all the same.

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

    Heizung* Place(const Raum& room, bool floorHeating = false) {
        Heizung::FUSSBODEN_VORLAGE_ACTIVE = floorHeating;
        Wand& wall = WallOf(room, oben);
        return dynamic_cast<Heizung*>(ErzeugeElement(*Editor, wall, Brimova_Bauteil::Heizung, wall.Plan().Center()));
    }
    // As the property screens do it.
    void SetHeizkreise(Raum& room, const std::vector<Heizkreis*>& circuits) {
        Editor->Do("SetHeizkreise", room.HeizkoerperAusserhalb(circuits).empty() ? Undoable::No : Undoable::Yes,
                   [&] { room.SetHeizkreise(circuits); });
    }
    void SetNutzungsart(Raum& room, RaumNutzungsArt usage) {
        const bool unheats = Raum::IstUnbeheizt(usage) && !room.Heizkoerper().empty();
        Editor->Do("LoescheHeizkoerper", unheats ? Undoable::Yes : Undoable::No, [&] {
            if (unheats)
                for (Heizung* heater : room.Heizkoerper()) heater->Delete();
            room.Nutzungsart = usage;
        });
    }
    void SetAufstellraum(Raum& room) {
        Editor->Do("AufstellraumSetzen", Undoable::Yes, [&] { House->Waermeerzeuger().SetAufstellraum(room); });
    }
    // Rooms with their circuits and heaters, and their usage if the user has changed it: "R1 in 1, 2 with HK 1 on 2".
    std::string Plant() const {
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

    // What does not hold in the house, though it does whatever the user enters.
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
            expect(!House->Waermeerzeuger().HasTheOnePump() || !circuit.Pumpe(),
                   *circuit.Bezeichnung + " has a pump beside the one of the boiler");
        return wrong;
    }
};

}

TEST_F(UndoTest, WhatHasBeenEnteredSinceFitsToWhatComesBack) {
    Draw({"aabc"});
    Heizkreis& first = House->Heizkreise[0];
    const struct {
        const char* what;
        std::function<void()> act;
        const char* after;
    } CASES[] = {
        {"a circuit that others use",
         [&] {
             Place(Room(0), true);
             Heizkreis& made = House->Heizkreise.back();
             SetHeizkreise(Room(1), {&made});
             made.Pumpe()->Austauschbar = true;
         },
         "R1 in 1; R2 in 2; R3 in 1"},
        {"a circuit that has gone",
         [&] {
             Heizkreis& second = *Heizkreis::Create(*House);
             SetHeizkreise(Room(1), {&second});
             Place(Room(1));
             LoescheRaeume(*Editor, {&Room(1)});
             second.Delete(false);
         },
         "R1 in 1; R2 in 1 with HK 1 on 1; R3 in 1"},
        {"joined rooms and a circuit that has gone",
         [&] {
             Heizkreis& second = *Heizkreis::Create(*House);
             SetHeizkreise(Room(1), {&second});
             Place(Room(1));
             Raumunterteilung(*Editor, {}, {&Room(0), &Room(1)});
             second.Delete(false);
         },
         "R1 in 1; R2 in 1 with HK 1 on 1; R3 in 1"},
        {"the only circuit that is left",
         [&] {
             LoescheRaeume(*Editor, {&Room(1), &Room(2)});
             Place(Room(0), true);
             first.Delete(true);
         },
         "R1 in 1"},
        {"another circuit",
         [&] {
             LoescheElement(*Editor, *Place(Room(0)));
             SetHeizkreise(Room(0), {Heizkreis::Create(*House).get()});
         },
         "R1 in 2, 1 with HK 1 on 1; R2 in 1; R3 in 1"},
        {"the same circuit again",
         [&] {
             Heizkreis& second = *Heizkreis::Create(*House);
             Place(Room(0));
             SetHeizkreise(Room(0), {&second});
             SetHeizkreise(Room(0), {&first, &second});
         },
         "R1 in 1, 2 with HK 1 on 1; R2 in 1; R3 in 1"},
        {"an unheated room",
         [&] {
             LoescheElement(*Editor, *Place(Room(0)));
             SetNutzungsart(Room(0), RaumNutzungsArt::unbeheizter_Nebenraum);
         },
         "R1 unbeheizter_Nebenraum in 1 with HK 1 on 1; R2 in 1; R3 in 1"},
        {"another unheated room",
         [&] {
             Place(Room(0));
             SetNutzungsart(Room(0), RaumNutzungsArt::unbeheizter_Nebenraum);
             SetNutzungsart(Room(0), RaumNutzungsArt::unbeheizter_Vorratsraum);
         },
         "R1 unbeheizter_Vorratsraum in 1 with HK 1 on 1; R2 in 1; R3 in 1"},
        {"another heated room",
         [&] {
             Place(Room(0));
             SetNutzungsart(Room(0), RaumNutzungsArt::unbeheizter_Nebenraum);
             SetNutzungsart(Room(0), RaumNutzungsArt::beheizter_Nebenraum);
         },
         "R1 beheizter_Nebenraum in 1 with HK 1 on 1; R2 in 1; R3 in 1"},
        {"a circuit of the other kind",
         [&] {
             Place(Room(1));
             LoescheElement(*Editor, *Place(Room(0)));
             Room(1).Heizkoerper()[0]->ChangeArt(Radiatortyp::Fussbodenheizung);
         },
         "R1 in 1, 2 with HK 1 on 2; R2 in 1 with FBH 1 on 1; R3 in 1"},
        {"a circuit that had a pump of its own",
         [&] {
             Heizkreis& second = *Heizkreis::Create(*House);
             Editor->Do("DeleteHeizkreis", Undoable::Yes, [&] { second.Delete(false); });
             House->Waermeerzeuger().ChangeAnlagentyp(Gebaeude_Anlagentyp::Differenzdruckregler_pro_Strang);
         },
         "R1 in 1; R2 in 1; R3 in 1"},
        {"a boiler room that has gone",
         [&] {
             Geschoss& above = House->AddFloorBrimova(2);
             Draw({"a"}, above);
             SetAufstellraum(above.Raeume[0]);
             Room(0).Delete();
         },
         "R2 in 1; R3 in 1; R4 in 1"},
        {"a floor heating in a room that has grown",
         [&] {
             Heizung& heater = *Place(Room(2));
             RaumVerlaengernVerkuerzen(*Editor, WallOf(Room(2), unten), 4, rechts);
             heater.ChangeArt(Radiatortyp::Fussbodenheizung);
         },
         "R1 in 1; R2 in 1; R3 in 1 with FBH 1 on 1"},
    };
    for (const auto& [what, act, after] : CASES) {
        SCOPED_TRACE(what);
        const Transaction left;
        act();
        EXPECT_EQ(Wrong(), "");
        Editor->Undo();
        EXPECT_EQ(Wrong(), "");
        EXPECT_EQ(Plant(), after);
        EXPECT_EQ(Reopened(), Text(*House));
        Editor->Steps.ClearStack();
    }
}

TEST_F(UndoTest, WhatOlderFilesHaveStaysAsItIs) {
    Draw({"aab"});
    Place(Room(0));
    House->Heizkreise[0].Fussbodenheizkreis = true;
    Room(1).Nutzungsart = RaumNutzungsArt::unbeheizter_Nebenraum;
    Room(1).Beheizt = true;
    const std::string before = Plant();
    Raumunterteilung(*Editor, std::vector{At(0, -1)}, {});
    ErzeugeElement(*Editor, WallOf(Room(1), unten), Brimova_Bauteil::Fenster, WallOf(Room(1), unten).Plan().Center());
    Editor->Undo();
    Editor->Undo();
    EXPECT_EQ(Plant(), before);
    EXPECT_TRUE(Room(1).Beheizt);

    Room(0).Beheizt = false;
    Wand& wall = WallOf(Room(0), unten);
    ASSERT_TRUE(ErzeugeElement(*Editor, wall, Brimova_Bauteil::Heizung, wall.Plan().Center()));
    Editor->Undo();
    EXPECT_FALSE(Room(0).Beheizt);
}

TEST_F(UndoTest, HeatersReturnToTheCircuitOfTheOtherKindWhereTheUserHasPutThem) {
    Draw({"ab"});
    Place(Room(0), true);
    Place(Room(0))->Heizkreis_im_Raum = *House->Heizkreise[1].UUID;
    House->AddFloorBrimova(2).Kopiere(*Storey);
    for (const bool isReopened : {false, true}) {
        if (isReopened) House = DataManager::Current_Haus = Haus::Open(*Project);
        const std::string before = Plant();
        for (const int storey : {2, 1}) {
            SetEtage(*Editor, storey);
            Editor->Do("Delete", Undoable::Yes, [&] { Editor->CurrentStorey().Raeume[0].Delete(); });
            Editor->Undo();
            EXPECT_EQ(Plant(), before) << storey << isReopened;
        }
    }
}

TEST_F(UndoTest, HeatersOfADeletedCircuitReturnToTheirRoomWhereNoneHasTakenTheirPlace) {
    Draw({"ab"});
    Geschoss& above = House->AddFloorBrimova(2);
    Draw({"ab"}, above);
    const auto room = [&]() -> Raum& { return above.Raeume[1]; };
    for (const bool floorHeating : {false, true})
        for (const bool isReplaced : {false, true}) {
            SCOPED_TRACE((floorHeating ? "a floor heating" : "a radiator") +
                         std::string(isReplaced ? ", replaced" : ""));
            const Transaction left;
            Place(Room(0), !floorHeating);
            SetEtage(*Editor, 2);
            const Heizung *const first = Place(room(), floorHeating), *heater = first;
            Heizkreis* const circuit = first->Heizkreis.Raw();
            Raumunterteilung(*Editor, {}, {&above.Raeume[0], &room()});

            SetEtage(*Editor, 1);
            Editor->Do("DeleteHeizkreis", Undoable::Yes, [&] { circuit->Delete(true); });
            SetEtage(*Editor, 2);
            Editor->Undo();  // two rooms again
            if (isReplaced) heater = Place(room(), floorHeating);
            SetEtage(*Editor, 1);
            Editor->Undo();
            EXPECT_EQ(Wrong(), "");
            ASSERT_EQ(room().Heizkoerper().size(), 1);
            EXPECT_EQ(room().Heizkoerper()[0], heater);
            EXPECT_EQ(Reopened(), Text(*House));
            if (isReplaced) {  // the first one returns when its successor goes
                SetEtage(*Editor, 2);
                Editor->Undo();
                ASSERT_EQ(room().Heizkoerper().size(), 1);
                EXPECT_EQ(room().Heizkoerper()[0], first);
            }
            Editor->Steps.ClearStack();
        }
}

TEST_F(UndoTest, HeatersOfADeletedCircuitReturnWithTheirRoomWhereThatWasDeletedSince) {
    Draw({"ab"});
    Geschoss& above = House->AddFloorBrimova(2);
    Draw({"ab"}, above);
    SetEtage(*Editor, 2);
    Place(above.Raeume[1]);
    const std::string before = Plant();
    SetEtage(*Editor, 1);
    Editor->Do("DeleteHeizkreis", Undoable::Yes, [&] { House->Heizkreise.front().Delete(true); });
    SetEtage(*Editor, 2);
    LoescheRaeume(*Editor, {&above.Raeume[1]});
    for (const int storey : {1, 2}) {
        SetEtage(*Editor, storey);
        Editor->Undo();
    }
    EXPECT_EQ(Plant(), before);
    EXPECT_EQ(Reopened(), Text(*House));
}

TEST_F(UndoTest, RoomsAreInNoCircuitMoreThanBeforeWhenOneThatWasDeletedReturns) {
    Draw({"ab"});
    Geschoss& above = House->AddFloorBrimova(2);
    Draw({"ab"}, above);
    Heizkreis::Create(*House);
    SetEtage(*Editor, 2);
    Place(above.Raeume[1]);
    const std::string before = Plant();
    SetEtage(*Editor, 1);
    Editor->Do("DeleteHeizkreis", Undoable::Yes, [&] { House->Heizkreise.front().Delete(false); });
    SetEtage(*Editor, 2);
    Place(above.Raeume[0]);
    LoescheRaeume(*Editor, {&above.Raeume[1]});
    SetEtage(*Editor, 1);
    Editor->Undo();
    SetEtage(*Editor, 2);
    Editor->Undo();
    Editor->Undo();
    EXPECT_EQ(Plant(), before);
    EXPECT_EQ(Reopened(), Text(*House));
}

TEST_F(UndoTest, HeatersThatReturnWhileTheirCircuitIsDeletedGoBackToItWhenItReturns) {
    Draw({"ab"});
    Geschoss& above = House->AddFloorBrimova(2);
    Draw({"ab"}, above);
    Heizkreis::Create(*House);
    SetEtage(*Editor, 2);
    Heizung& heater = *Place(above.Raeume[1]);
    const std::string before = Plant();
    LoescheElement(*Editor, heater);
    SetEtage(*Editor, 1);
    Editor->Do("DeleteHeizkreis", Undoable::Yes, [&] { House->Heizkreise.front().Delete(false); });
    SetEtage(*Editor, 2);
    Editor->Undo();
    EXPECT_EQ(Plant(), "R1 in 2; R2 in 2; R3 in 2; R4 in 2 with HK 1 on 2");
    SetEtage(*Editor, 1);
    Editor->Undo();
    EXPECT_EQ(Plant(), before);
    EXPECT_EQ(Reopened(), Text(*House));
}

TEST_F(UndoTest, HeatersThatGetTheirKindBackWhileTheirCircuitIsDeletedGoBackToItWhenItReturns) {
    Draw({"ab"});
    Geschoss& above = House->AddFloorBrimova(2);
    Draw({"ab"}, above);
    SetEtage(*Editor, 2);
    Place(above.Raeume[0]);
    Heizung& heater = *Place(above.Raeume[1]);
    const std::string before = Plant();
    Editor->Do("ChangeArt", Undoable::Yes, [&] { heater.ChangeArt(Radiatortyp::Fussbodenheizung); });
    SetEtage(*Editor, 1);
    Editor->Do("DeleteHeizkreis", Undoable::Yes, [&] { House->Heizkreise.front().Delete(true); });
    SetEtage(*Editor, 2);
    Editor->Undo();
    SetEtage(*Editor, 1);
    Editor->Undo();
    EXPECT_EQ(Plant(), before);
    EXPECT_EQ(House->Heizkreise.size(), 1u);
    EXPECT_EQ(Reopened(), Text(*House));
}

TEST_F(UndoTest, AFloorHeatingGoesBackToItsOwnCircuitBesideAnother) {
    Draw({"ab"});
    Geschoss& above = House->AddFloorBrimova(2);
    Draw({"ab"}, above);
    Place(Room(0));
    for (Raum& room : above.Raeume) {
        Heizkreis& circuit = *Heizkreis::Create(*House, true);
        circuit.AddRaum(room);
        Heizung& heater = *Place(room);
        heater.ChangeArt(Radiatortyp::Fussbodenheizung);
        heater.Heizkreis = circuit;
        heater.FollowHeizkreis();
    }
    Heizung& heater = *above.Raeume[1].Heizkoerper()[0];
    Heizkreis& own = *heater.Heizkreis;
    const std::string before = Plant();
    SetEtage(*Editor, 2);
    Editor->Do("ChangeArt", Undoable::Yes, [&] { heater.ChangeArt(Radiatortyp::Platte); });
    SetEtage(*Editor, 1);
    Editor->Do("DeleteHeizkreis", Undoable::Yes, [&] { own.Delete(false); });
    SetEtage(*Editor, 2);
    Editor->Undo();
    SetEtage(*Editor, 1);
    Editor->Undo();
    EXPECT_EQ(Plant(), before);
}

TEST_F(UndoTest, ACircuitThatReturnsWhileThereIsOnePumpForAllGetsItsOwnWithTheOthers) {
    Draw({"ab"});
    Draw({"ab"}, House->AddFloorBrimova(2));
    Heizkreis& circuit = *Heizkreis::Create(*House);
    SetEtage(*Editor, 2);
    Editor->Do("DeleteHeizkreis", Undoable::Yes, [&] { circuit.Delete(false); });
    SetEtage(*Editor, 1);
    Editor->Do("ChangeAnlagentyp", Undoable::Yes,
               [&] { House->Waermeerzeuger().ChangeAnlagentyp(Gebaeude_Anlagentyp::Differenzdruckregler_pro_Strang); });
    for (const int storey : {2, 1}) {
        SetEtage(*Editor, storey);
        Editor->Undo();
    }
    ASSERT_EQ(House->Heizkreise.size(), 2);
    for (const Heizkreis& one : House->Heizkreise) EXPECT_TRUE(one.Pumpe());
}

TEST_F(UndoTest, APumpThatWasChosenSinceStays) {
    Draw({"ab"});
    Draw({"ab"}, House->AddFloorBrimova(2));
    Heizkreis& circuit = House->Heizkreise.front();
    const auto setPump = [&](int storey, bool there) {
        SetEtage(*Editor, storey);
        Editor->Do("SetPumpe", Undoable::Yes, [&] { circuit.Pumpe_Vorhanden = there; });
    };
    circuit.Pumpe()->Name = "first";
    setPump(1, false);
    setPump(2, true);
    circuit.Pumpe()->Name = "second";
    for (const auto& [storey, left] : {std::pair(1, "second"), {2, "first"}}) {
        SetEtage(*Editor, storey);
        Editor->Undo();
        ASSERT_EQ(circuit.Pumpen.size(), 1) << storey;
        EXPECT_EQ(*circuit.Pumpe()->Name, left);
    }
}

TEST_F(UndoTest, AValueOfTheBoilerGoesBackAlsoWhenTheStoreyIsGoneThatWasShown) {
    Draw({"a"});
    Draw({"a"}, House->AddFloorBrimova(2));
    Waermeerzeuger& boiler = House->Waermeerzeuger();
    const int before = boiler.MaxKesseltemperatur;
    SetEtage(*Editor, 2);
    Editor->Do("Boiler", Undoable::Yes, [&] { boiler.MaxKesseltemperatur = before - 5; });
    EXPECT_TRUE(DeleteFloor(*Editor));
    SetEtage(*Editor, 1);
    Editor->Undo();
    EXPECT_EQ(boiler.MaxKesseltemperatur, before);
}

TEST_F(UndoTest, HeatersOfADeletedCircuitReturnAlsoWhenTheStoreyIsGoneWhereThatWasDeleted) {
    Draw({"ab"});
    Place(Room(0));
    const std::string before = Plant();
    Geschoss& above = House->AddFloorBrimova(2);
    Draw({"ab"}, above);
    Place(above.Raeume[0]);
    SetEtage(*Editor, 2);
    Editor->Do("DeleteHeizkreis", Undoable::Yes, [&] { House->Heizkreise.front().Delete(true); });
    ASSERT_TRUE(DeleteFloor(*Editor));
    SetEtage(*Editor, 1);
    Editor->Undo();
    EXPECT_EQ(Plant(), before);
    EXPECT_EQ(Reopened(), Text(*House));
}

TEST_F(UndoTest, ALastRoomStaysWhereTheStoreyBeyondHasSome) {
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

TEST_F(UndoTest, ABoilerRoomThatWasChosenSinceOnAnotherStoreyStays) {
    Draw({"ab"});
    KopiereRaumHelper(*Editor);
    SetAufstellraum(Editor->CurrentStorey().Raeume[0]);
    SetEtage(*Editor, 1);
    SetAufstellraum(Room(1));
    SetEtage(*Editor, 2);
    Editor->Undo();
    EXPECT_EQ(House->Aufstellraum(), &Room(1));
    EXPECT_EQ(Wrong(), "");
}

TEST_F(UndoTest, WithoutABoilerRoomBeforeThereIsNoneAgain) {
    Draw({"ab"});
    KopiereRaumHelper(*Editor);
    SetAufstellraum(Editor->CurrentStorey().Raeume[0]);
    SetEtage(*Editor, 1);
    KopiereRaumHelper(*Editor);
    ASSERT_FALSE(House->Aufstellraum());
    SetAufstellraum(Editor->CurrentStorey().Raeume[1]);
    Editor->Undo();
    EXPECT_FALSE(House->Aufstellraum());
}

TEST_F(UndoTest, WhatAnotherStoreyUsesByNowStaysAndNothingOlderGoesInItsPlace) {
    Raumunterteilung(*Editor, std::vector{At(0, 0)}, {});
    KopiereRaumHelper(*Editor);
    SetEtage(*Editor, 1);
    Place(Room(0));
    Editor->Do("AddHeizkreis", Undoable::Yes, [&] { Heizkreis::Create(*House); });
    SetHeizkreise(House->getGeschoss(2)->Raeume.front(), {&House->Heizkreise[1]});
    const std::string before = Plant();
    TakeSaid();
    Editor->Undo();
    EXPECT_EQ(Plant(), before);
    EXPECT_TRUE(TakeSaid().starts_with("Die letzte Aktion bleibt"));
    Editor->Undo();
    EXPECT_TRUE(Room(0).Heizkoerper().empty());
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
        if (&room != &other && Touch(room.Plan(), other.Plan())) Raumunterteilung(*Editor, {}, {&room, &other});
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
                 heater.ChangeArt(Any(2) ? Radiatortyp::Fussbodenheizung : Radiatortyp::Platte);
             });
         }},
        {"circuit of heater",
         [&](Raum&) {
             ChangeHeater(
                 [&](Heizung& heater) { heater.Heizkreis = heater.Heizkreise()[Any(heater.Heizkreise().size())]; });
         }},
        {"circuits of room", [&](Raum& room) { ChooseHeizkreise(room); }},
        {"usage", [&](Raum& room) { SetNutzungsart(room, RaumNutzungsArt(Any(9))); }},
        {"boiler room", [&](Raum& room) { SetAufstellraum(room); }},
        {"new circuit", [&](Raum&) { Heizkreis::Create(*House); }},
        {"delete circuit", [&](Raum&) { DeleteHeizkreis(); }},
        {"storey", [&](Raum&) { SetEtage(*Editor, int(Any(4))); }},
        {"copy storey", [&](Raum&) { Any(3) || KopiereRaumHelper(*Editor); }},
        {"delete storey", [&](Raum&) { Any(6) || DeleteFloor(*Editor); }},
    };

    std::mt19937 m_random;
};

}

TEST_F(AnySession, LeavesRoomsHeatersCircuitsAndBoilerInAgreement) {
    for (const unsigned session : {0, 1, 2, 166}) {
        const Transaction left;
        Editor->ResetVars();
        m_random.seed(session);
        UndoTest::Draw({"aabb", "cdde"});
        std::string done, wrong;
        for (int step = 0; step < 60 && wrong.empty(); ++step) {
            const Many<Raum>& rooms = Editor->CurrentStorey().Raeume;
            const Action& action = Actions[Any(Actions.size())];
            if (step % 20 > 12 && Any(3)) {
                done += "undo, ";
                Editor->Undo();
            } else if (rooms.empty()) {
                Draw();
            } else {
                done += action.Name + std::string(", ");
                action.Act(One(rooms));
            }
            wrong = Wrong();
        }
        EXPECT_EQ(wrong, "") << "session " << session << ": " << done;
    }
}

// The steps of each storey are taken back by themselves, so those of two storeys in any order.
TEST_F(AnySession, LeavesTheHouseAsItWasWhenAllIsUndoneInAnyOrder) {
    const std::vector<Action> steps{
        {"place", [&](Raum& room) { Place(room, Any(3) == 0); }},
        {"delete heater", [&](Raum&) { ChangeHeater([&](Heizung& heater) { LoescheElement(*Editor, heater); }); }},
        {"kind",
         [&](Raum&) {
             Editor->Do("ChangeArt", Undoable::Yes, [&] {
                 ChangeHeater([&](Heizung& heater) {
                     heater.ChangeArt(Any(2) ? Radiatortyp::Fussbodenheizung : Radiatortyp::Platte);
                 });
             });
         }},
        {"delete circuit", [&](Raum&) { Editor->Do("Delete", Undoable::Yes, [&] { DeleteHeizkreis(); }); }},
        {"feed temperature",
         [&](Raum&) {
             Editor->Do("Enter", Undoable::Yes, [&] { One(House->Heizkreise).Vorlauftemperatur = int(Any(90)); });
         }},
        {"boiler room", [&](Raum& room) { SetAufstellraum(room); }},
        {"delete room",
         [&](Raum& room) {
             if (!room.Aufstellraum && MayLoeschen(*Editor, 1)) LoescheRaeume(*Editor, {&room});
         }},
        {"join", [&](Raum& room) { JoinRooms(room); }},
    };
    const auto state = [&] {
        std::string text = Plant() + "; boiler in " + *House->Aufstellraum()->Name;
        for (const Heizkreis& circuit : House->Heizkreise) text += ", " + std::to_string(*circuit.Vorlauftemperatur);
        return text;
    };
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
        const std::string before = state();
        std::string done;
        const auto change = [&](const std::string& what, const std::function<void()>& act) {
            SetEtage(*Editor, 1 + int(Any(2)));
            act();
            done += "\n" + std::to_string(*Editor->Storey) + " " + what + ": " + state();
        };
        for (int step = 0; step < 5; ++step) {
            const Action& action = steps[Any(steps.size())];
            change(action.Name, [&] {
                if (const auto& rooms = Editor->CurrentStorey().Raeume; !rooms.empty()) action.Act(One(rooms));
            });
        }
        while (Editor->Steps.HasUndoAktion({})) change("undo", [&] { Editor->Undo(); });
        EXPECT_EQ(state(), before) << "session " << session << done;
    }
}
