#pragma once

#include "reference/WaermeErzeuger.h"
#include "ui/controls/ItemSelector.h"
#include "ui/panels/ButtonPanel.h"

// Content of the pop-up in which the user chooses a central heat generator by type and age class. The caller reads the
// choice when OK is clicked.
class HeizungSelection : public Component {
public:
    void Initialize(eWaermeerzeuger waermeerzeuger);

    std::optional<eWaermeerzeuger> SelectedWaermeerzeuger();  // none if no generator has this type and age

    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    void UpdateErzeuger();

    Ref<ItemSelector> m_selector;
    ErzeugerTyp m_typ{};
    ErzeugerAlter m_alter{};
    std::optional<eWaermeerzeuger> m_selected;
};
