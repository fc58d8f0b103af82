#include "screens/room/RoomScene.h"

#include "screens/room/RaumController.h"

Routine RoomScene::Show(std::shared_ptr<Projekt> project) {
    co_await RaumController::Instance()->ShowView(std::move(project));
}

void RoomScene::Hide() { RaumController::Instance()->ResetToGroundFloor(); }
