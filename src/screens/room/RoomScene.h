#pragma once

#include "screens/GUIScene.h"

// Room by room, with RaumController.
class RoomScene : public GUIScene {
public:
    Routine Show(std::shared_ptr<Projekt> project) override;
    void Hide() override;  // the house stays open, with all that can be taken back
};
