#include "driver/HiddenScreens.h"

#include <algorithm>
#include <stdexcept>

#include "data/DataManager.h"
#include "editor/RoomManager.h"
#include "model/Raum.h"
#include "screens/GUIController.h"
#include "screens/heating/HeatingCollectionViewController.h"
#include "screens/notes/NotizenLeseViewController.h"
#include "screens/project/AdressViewController.h"
#include "screens/room/RaumController.h"
#include "screens/room/ToolboxViewController.h"

namespace {

void Require(bool there, const char* otherwise) {
    if (!there) throw std::runtime_error(otherwise);
}

template <class Screen, class... Args>
void Push(NavigationController& stack, Args&&... args) {
    Require(bool(stack.PushViewController<Screen>(true, std::forward<Args>(args)...)), "another screen is coming");
}

void OpenCheck() {
    Require(bool(DataManager::Current_Projekt), "no project is open");
    GUIController::Instance()->ShowHouse(DataManager::Current_Projekt);
}

NavigationController& Projects() {
    const Ref<NavigationController> projects = GUIController::Instance()->Below<NavigationController>();
    Require(projects->Host().ActiveInScene(), "a house is shown, not the projects");
    return *projects;
}

void OpenNotes() {
    NavigationController& projects = Projects();
    Require(bool(DataManager::Current_Projekt), "no project is open");
    Push<NotizenLeseViewController>(projects, *DataManager::Current_Projekt);
}

void OpenAddress() { Push<AdressViewController>(Projects()); }

NavigationController& OpenedDrawer() {
    const Ref<RaumController> rooms = RaumController::Existing();
    Require(rooms && rooms->Host().ActiveInScene(), "no rooms are shown");
    if (rooms->Properties->IsClosed()) rooms->Properties->Open();
    return *rooms->Properties->Screens;
}

void OpenHeaters() {
    const Ref<Raum> room = RoomManager::Instance()->Room;
    Require(bool(room), "no room is chosen");
    Push<HeatingCollectionViewController>(OpenedDrawer(), *room);
}

void OpenToolbox() { Push<ToolboxViewController>(OpenedDrawer()); }

constexpr struct {
    std::string_view Name;
    void (*Open)();
} SCREENS[] = {{"check", OpenCheck},
               {"notes", OpenNotes},
               {"address", OpenAddress},
               {"heaters", OpenHeaters},
               {"toolbox", OpenToolbox}};

}

void OpenHiddenScreen(std::string_view name) {
    const auto* const screen = std::ranges::find(SCREENS, name, [](const auto& known) { return known.Name; });
    Require(screen != std::end(SCREENS),
            "the screens that can be opened are check, notes, address, heaters and toolbox");
    screen->Open();
}
