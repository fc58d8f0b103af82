// Measures the CPU time of the main thread, with the graphics driver, for tree and table of a house with 1,000 rooms.
#include "Brimova.h"
#include "CpuTime.h"
#include "SampleHouse.h"
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "engine/draw/Draw.h"
#include "engine/scene/Scene.h"
#include "engine/ui/ScrollView.h"
#include "screens/GUIController.h"
#include "screens/room/RaumController.h"
#include "screens/room/tree/RoomListViewController.h"
#include "support/TemporaryFolder.h"

namespace {

void Run(const std::filesystem::path& folder) {
    App app({.Name = "Bench", .Headless = true, .Size = {1280, 800}, .Data = folder});
    DbManager::InitDBConnection();
    const auto project = Projekt::Create();
    Build(*Haus::Open(*project), 1000);
    Brimova::Open(app);
    app.Step(3);
    Draw::OnlyWhenRead = false;
    DataManager::Current_Projekt = project;
    GUIController::Instance()->ShowRooms(project);
    app.Step(40);

    const auto drawer = RaumController::Instance()->Roomlist;
    const auto open = [&](int) {
        drawer->OpenRoomlistContainer();
        app.Step();
    };
    const auto scroll = [&](const char* view) {
        const auto rows = Scene::Find(view)->Below<LongList>()->Above<ScrollView>();
        return [&app, rows](int i) {
            rows->SetPosition({0, 1 - float(i) / 100});
            app.Step();
        };
    };
    Raum& room = DataManager::Current_Haus->getGeschoss(1)->Raeume.front();
    const auto change = [&](int i) {
        room.Raumhoehe = 2.5 + i / 100.0;
        app.Step();
    };
    const auto tap = [&](const char* item) {
        return [&app, item](int) {
            Scene::Get<RoomListViewController>()->OnCustomNavButtonClicked(item);
            app.Step();
        };
    };
    Measure("open the tree", "100 ms", 1, open);
    app.Step(60);
    Measure("scroll it", "16 ms", 100, scroll("RoomListView"));
    Measure("open the table", "100 ms", 1, open);
    app.Step(60);
    Measure("open or close all rooms", "100 ms", 4, tap("Collapse"));
    Measure("scroll the table", "16 ms", 100, scroll("RoomGridView"));
    Measure("change a value, up to the picture", "16 ms", 20, change);
    Measure("list storeys or circuits", "100 ms", 4, tap("ListMode"));
    DataManager::Current_Projekt = nullptr;
    DataManager::Projekte.clear();
    SceneFrame::Quit();
}

}

int main() { Run(TemporaryFolder()); }
