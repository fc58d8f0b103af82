#pragma once

#include "screens/CaptureScene.h"

// Room by room, with RaumController.
class RoomScene : public CaptureScene {
public:
    Routine Show(std::shared_ptr<Projekt> project) override;
    void Hide() override;  // the house stays open, with all that can be taken back
};
