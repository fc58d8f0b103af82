#pragma once

#include "editor/RoomManager.h"

class HouseView;
class PlanView;

// Shows the open house as the mode of the editor requires: one storey as a plan, or the house in 3D.
class HouseScene : public Component {
public:
    void OnCreate() override;
    void Show();

private:
    Ref<PlanView> m_plan;
    Ref<HouseView> m_house;
};
