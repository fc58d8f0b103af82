#pragma once

#include "reference/WaermeErzeuger.h"
#include "ui/controls/ItemSelector.h"
#include "ui/panels/ButtonPanel.h"

// Lets the user choose a central heat generator by type and age class. It stands in a pop-up; whoever shows it takes
// the choice.
class HeizungSelection : public Component {
public:
    void Initialize(eWaermeerzeuger waermeerzeuger);

    std::optional<eWaermeerzeuger> SelectedWaermeerzeuger();  // none where there is none

    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    void UpdateErzeuger();

    Ref<ItemSelector> m_selector;
    ErzeugerTyp m_typ{};
    ErzeugerAlter m_alter{};
    std::optional<eWaermeerzeuger> m_selected;
};
