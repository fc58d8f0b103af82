#pragma once

#include "editor/RoomManager.h"
#include "model/Raum.h"
#include "screens/GUIController.h"
#include "screens/ProjectScreensApp.h"
#include "screens/room/RaumController.h"

// The rooms of a project, opened as the user does, with the editor at hand.
class RoomCaptureApp : public ProjectScreensApp {
protected:
    void OpenRooms() {
        if (DataManager::Projekte.empty()) Open({"Altbau"});
        DataManager::Current_Projekt = DataManager::Projekte[0];
        GUIController::Instance()->ShowRooms(DataManager::Current_Projekt);
        Running.Step(40);
    }
    static Ref<RoomManager> Editor() { return RoomManager::Instance(); }
    static RaumController& Capture() { return *RaumController::Instance(); }
    static Haus& House() { return *DataManager::Current_Haus; }

    static Raum& Draw(int storey, const PlanRect& cell) {
        Geschoss& floor = House().AddFloorBrimova(storey);
        auto plan = floor.Plan();
        plan.push_back(Cell(cell));
        floor.SetPlan(plan);
        return floor.Raeume[floor.Raeume.size() - 1];
    }
};
