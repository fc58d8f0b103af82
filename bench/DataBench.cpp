// Measures the database: start, single changes, many rows.

#include <chrono>
#include <cstdio>
#include <functional>

#include "data/DataManager.h"
#include "data/Projekt.h"
#include "data/Transaction.h"
#include "engine/device/Paths.h"
#include "support/TemporaryFolder.h"

namespace {

class Wand : public Record {
public:
    Wand() : Record("Wand") {}
    Column<Guid> Geschoss_UUID{*this, "Geschoss_UUID"}, Raum_UUID{*this, "Raum_UUID"};
    Column<int> SortNum{*this, "SortNum"};
    Column<SerializableDecimal> Wandlaenge{*this, "Wandlaenge"}, PositionX{*this, "PositionX"},
        PositionY{*this, "PositionY"}, PositionZ{*this, "PositionZ"}, ScaleX{*this, "ScaleX"}, ScaleY{*this, "ScaleY"},
        ScaleZ{*this, "ScaleZ"};
    Column<bool> IsBeheizt{*this, "IsBeheizt"}, IsActive{*this, "IsActive"};
    Column<double> U_Wert{*this, "U_Wert"};
    Column<std::string> Name{*this, "Name"};
};

void Measure(const char* what, int times, const std::function<void()>& action) {
    const auto begin = std::chrono::steady_clock::now();
    for (int i = 0; i < times; ++i) action();
    const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - begin;
    std::printf("%-48s %10.3f ms\n", what, time.count() / times);
}

void AddProjects(int count) {
    Transaction transaction;
    for (int i = 0; i < count; ++i) {
        DataManager::Current_Projekt = Projekt::Create();
        DbManager::UpdateObject("Projekt", DataManager::Current_Projekt->UUID,
                                {{"ProjektBild", ToDb(Blob{std::string(100'000, 'x')})}});
    }
    transaction.Commit();
}

void AddPhotos(int count) {
    Transaction transaction;
    for (int i = 0; i < count; ++i)
        DbManager::InsertObject("Media", {{"UUID", ToDb(Guid::New())},
                                          {"Owner_UUID", ToDb(DataManager::Projekte[i % 300]->UUID)},
                                          {"MimeType", ToDb(MimeType::Image)},
                                          {"Content", ToDb(Blob{std::string(250'000, 'x')})}});
    transaction.Commit();
}

}

int main() {
    const TemporaryFolder folder;
    Paths::Open("brimova", folder);
    Measure("first start", 1, DbManager::InitDBConnection);
    AddProjects(1);
    Measure("start with 1 project", 10, DbManager::InitDBConnection);
    AddProjects(499);
    Measure("start with 500 projects", 10, DbManager::InitDBConnection);
    Measure("load the list of 500 projects", 10, [] { DataManager::Projekte = Projekt::LoadAll(); });
    AddPhotos(1800);
    Measure("start with 450 MB of photos", 10, DbManager::InitDBConnection);
    Measure("load the same list", 10, [] { DataManager::Projekte = Projekt::LoadAll(); });

    const Guid storey = Guid::New();
    std::vector<std::shared_ptr<Wand>> walls;
    Measure("insert 10,000 walls in one transaction", 1, [&] {
        Transaction transaction;
        for (int i = 0; i < 10'000; ++i) {
            auto wall = std::make_shared<Wand>();
            wall->Geschoss_UUID = storey;
            wall->SortNum = i;
            for (auto* number : {&wall->Wandlaenge, &wall->PositionX, &wall->PositionY, &wall->PositionZ, &wall->ScaleX,
                                 &wall->ScaleY, &wall->ScaleZ})
                *number = Decimal(i * 0.01);
            wall->Name = "Wand";
            wall->Insert();
            walls.push_back(wall);
        }
        transaction.Commit();
    });
    Measure("load them", 1, [&] { walls = Record::All<Wand>("Geschoss_UUID", ToDb(storey)); });
    int next = 0;
    // Each change is written to disk before the next one begins: the time is mostly spent waiting for the disk.
    Measure("change one property, up to the disk", 200, [&] { walls[next++ * 17]->SortNum = -1; });
    Transaction transaction;
    next = 0;
    Measure("change one property within a transaction", 10'000, [&] { walls[next++]->U_Wert = 0.24; });
    Measure("commit the 10,000 changes", 1, [&] { transaction.Commit(); });
}
