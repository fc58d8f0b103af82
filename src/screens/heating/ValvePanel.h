#pragma once

#include "engine/ui/Rect.h"
#include "model/heating/Heizung.h"

// The valves of a heater: a tab for that of the supply and one for that of the return, and below them the fields of the
// chosen one.
class ValvePanel : public Component {
public:
    void Edit(Heizung& heater);
    void Update();  // after changes

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    void ShowValve();
    bool IsRuecklauf() const;

    Ref<Heizung> m_heizung;
};
