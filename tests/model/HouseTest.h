#pragma once

#include "data/RecordText.h"
#include "data/TestDatabase.h"
#include "data/Transaction.h"
#include "engine/resources/Assets.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/HeizkreisRaum.h"
#include "model/heating/Heizkreispumpe.h"
#include "model/heating/Heizung.h"
#include "plan/Drawing.h"

// Fixture with a new house in a real database file.
class HouseTest : public TestDatabase {
protected:
    HouseTest() {
        Assets::Open("assets");
        EXPECT_TRUE(DbManager::InitDBConnection());
        DataManager::Current_Projekt = Project;
        Project->Insert();
        House = DataManager::Current_Haus = Haus::Open(*Project);
        Storey = House->getGeschoss(1);
    }
    ~HouseTest() override { DataManager::Current_Haus = nullptr; }

    // Draws a room for each letter in a text plan such as {"aab", "a b"}, in alphabetical order. A letter is a cell of
    // 2 x 2 m.
    void Draw(const std::vector<std::string>& rows, Geschoss& storey) {
        std::string letters;
        for (const std::string& row : rows) letters += row;
        std::ranges::sort(letters);
        const auto twice = std::ranges::unique(letters);
        letters.erase(twice.begin(), twice.end());
        std::vector<PlanRoom> plan = storey.Plan();
        for (const char letter : letters)
            if (letter != ' ') plan.push_back(::Draw(rows, letter));
        storey.SetPlan(plan);
    }
    void Draw(const std::vector<std::string>& rows) { Draw(rows, *Storey); }

    Raum& Room(std::size_t number) const { return Storey->Raeume[number]; }
    static Wand& WallOf(const Raum& room, WandAusrichtung side) {
        for (Wand& wall : room.RaumWaende)
            if (wall.Ausrichtung == side) return wall;
        throw std::logic_error("the room has no such wall");
    }

    // The content of all records of a house, one a line, in the order of their lists.
    static std::string Text(const Haus& house) {
        std::string text;
        Write(text, 0, house);
        Write(text, 1, house.FensterVorlagen);
        Write(text, 1, house.TuerVorlagen);
        Write(text, 1, house.HeizungVorlagen);
        for (const Waermeerzeuger& generator : house.AlleWaermeerzeuger) {
            Write(text, 1, generator);
            Write(text, 2, generator.Pumpen);
        }
        for (const Heizkreis& circuit : house.Heizkreise) {
            Write(text, 1, circuit);
            Write(text, 2, circuit.Pumpen);
            Write(text, 2, circuit.Verteiler);
            Write(text, 2, circuit.Raeume);
        }
        for (const Geschoss& storey : house.Geschosse) {
            Write(text, 1, storey);
            for (const Raum& room : storey.Raeume) {
                Write(text, 2, room);
                for (const Wand& wall : room.RaumWaende) {
                    Write(text, 3, wall);
                    Write(text, 4, wall.Fenster);
                    Write(text, 4, wall.Tueren);
                    Write(text, 4, wall.Heizkoerper);
                }
            }
        }
        return text;
    }
    // Reads the house from the file again, and returns its Text().
    std::string Reopened() const { return Text(*Haus::Open(*Project)); }

    const std::shared_ptr<Projekt> Project = std::make_shared<Projekt>();
    std::shared_ptr<Haus> House;
    Geschoss* Storey;  // the ground floor
};
