#pragma once

#include "core/GenericSingleton.h"
#include "view/WorldLabels.h"

// Shows the heating load in each room that has one: on the plan on the current storey, in 3D on all visible ones.
class CalcManager : public GenericSingleton<CalcManager> {
public:
    void ShowRoomStamps(bool visible);  // to be called again when a `RaumHeizlast` has changed

    void OnCreate() override;
    void OnLateFrame() override;

private:
    std::vector<WorldLabels::Label> Stamps() const;

    WorldLabels m_labels;
    bool m_visible = false, m_isOld = false;
};
