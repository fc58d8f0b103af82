#pragma once

#include "screens/GUIScene.h"

// The scene in which a house is captured room by room, with RaumController as its screen.
class RoomScene : public GUIScene {
public:
    Routine Show(std::shared_ptr<Projekt> project) override;
    void Hide() override;  // keeps the house open, with its undo steps
};
