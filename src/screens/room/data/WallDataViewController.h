#pragma once

#include "model/Wand.h"
#include "screens/shared/PropertyViewController.h"

// The data of a wall. Its length is changed on the plan.
class WallDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/WallDataView";
    void Initialize(Wand& wall);

protected:
    void Update() override;

private:
    Ref<Wand> m_wand;
};
