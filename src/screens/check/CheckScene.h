#pragma once

#include "screens/GUIScene.h"

// The scene of the energy check, with EnergyCheck as its screen. Its objects exist only while a house is open.
class CheckScene : public GUIScene {
public:
    Routine Show(std::shared_ptr<Projekt> project) override;
    void Hide() override;
};
