// Deleting a project removes all its data: captured rooms, heating and energy check.

#include "EnergyTest.h"
#include "data/DeleteProjekt.h"
#include "data/Media.h"
#include "data/ProjectNote.h"
#include "model/HouseTest.h"

namespace {

class DeletionTest : public HouseTest {
protected:
    // Creates a project that has rows in every table.
    std::shared_ptr<Projekt> Add() {
        const auto project = Projekt::Create();
        project->AddNotiz("Keller", "feucht");
        const auto photo = std::make_shared<Media>();
        photo->Owner = project;
        photo->Insert();

        const auto house = Haus::Open(*project);
        Geschoss& storey = house->AddFloorBrimova(1);
        Draw({"aab"}, storey);
        Wand &left = WallOf(storey.Raeume[0], WandAusrichtung::rechts),
             &right = WallOf(storey.Raeume[1], WandAusrichtung::links);
        RaumFenster::Create(left, 0.5_d, &right);
        Tuer::Create(left, 1.5_d, &right);
        for (const bool floorHeating : {false, true}) {
            Heizung::FUSSBODEN_VORLAGE_ACTIVE = floorHeating;
            Heizung::Create(WallOf(storey.Raeume[floorHeating], WandAusrichtung::unten), 2);
        }
        Heizung::FUSSBODEN_VORLAGE_ACTIVE = false;

        const auto check = Energiehaus::Open(*project);
        check->SetWindows('A', FensterTyp::Doppelt_Verglast, {WindowLine()});
        Verbrauch::Create(check->Anlage());
        return project;
    }
    // The number of rows in each table.
    static std::map<std::string, std::string> Rows() {
        std::map<std::string, std::string> rows;
        for (const DataRow& table : DbManager::Connection().Execute(
                 "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite%'")) {
            const std::string name = TextOf(table[0].second);
            if (name != "AppChanges") rows[name] = Ask("SELECT count(*) FROM " + name);  // never written by the app
        }
        return rows;
    }
};

}

TEST_F(DeletionTest, NothingOfAProjectStaysInAnyTable) {
    ASSERT_TRUE(DeleteProjekt(Project));
    const auto kept = Add();
    const auto one = Rows();
    for (const auto& [table, count] : one) EXPECT_NE(count, "0") << "Add() puts nothing into " << table;

    ASSERT_TRUE(DeleteProjekt(Add()));
    EXPECT_EQ(Rows(), one);
    ASSERT_TRUE(DeleteProjekt(kept));
    for (const auto& [table, count] : Rows()) EXPECT_EQ(count, "0") << table;
}
