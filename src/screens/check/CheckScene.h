#pragma once

#include "screens/CaptureScene.h"

// The house as a whole, with EnergyCheck. All of it is made when it opens, and gone when it has closed.
class CheckScene : public CaptureScene {
public:
    Routine Show(std::shared_ptr<Projekt> project) override;
    void Hide() override;
};
