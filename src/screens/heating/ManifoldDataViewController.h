#pragma once

#include "model/heating/Verteiler.h"
#include "screens/shared/PropertyViewController.h"

// The data of a manifold.
class ManifoldDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/ManifoldDataView";
    void Initialize(Verteiler& manifold);

protected:
    void Update() override;

private:
    Ref<Verteiler> m_verteiler;
};
