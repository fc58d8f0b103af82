#pragma once

#include "editor/Storeys.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizung.h"
#include "screens/GUIController.h"
#include "screens/ProjectScreensApp.h"
#include "screens/room/RaumController.h"
#include "screens/room/RoomWalk.h"

// Fixture with the rooms of a project, opened in the real app.
class RoomCaptureApp : public ProjectScreensApp {
protected:
    static constexpr vec2 Middle{640, 400};  // the centre of the plan

    void OpenRooms(bool endStartMode = true) {
        if (DataManager::Projekte.empty()) Open({"Altbau"});
        DataManager::Current_Projekt = DataManager::Projekte[0];
        GUIController::Instance()->ShowRooms(DataManager::Current_Projekt);
        m_app.Step(40);
        if (endStartMode && Capture().Roomlist->StartMode()) {  // a house without rooms begins with the table
            Capture().Roomlist->CloseFullscreenGrid();
            m_app.Step(80);
        }
    }
    // Leaves the rooms by this button, or by the back key if it is null.
    void Leave(const char* button) {
        if (button)
            m_app.Tap(button);
        else
            m_app.Back();
        m_app.Step(60);
    }
    static Ref<RoomManager> Editor() { return RoomManager::Instance(); }
    static RaumController& Capture() { return *RaumController::Instance(); }
    static RoomWalk& Walk() { return *RoomWalk::Instance(); }
    static Haus& House() { return *DataManager::Current_Haus; }

    static Raum& Draw(int storey, const PlanRect& cell) {
        Editor()->Do("Draw", Undoable::No, [&] {
            Geschoss& floor = House().AddFloorBrimova(storey);
            auto plan = floor.Plan();
            plan.push_back(Cell(cell));
            floor.SetPlan(plan);
        });
        return House().getGeschoss(storey)->Raeume.back();
    }
};
