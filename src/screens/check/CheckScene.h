#pragma once

#include "screens/GUIScene.h"

// The house as a whole, with EnergyCheck. All of it is made when it opens, and gone when it has closed.
class CheckScene : public GUIScene {
public:
    Routine Show(std::shared_ptr<Projekt> project) override;
    void Hide() override;
};
