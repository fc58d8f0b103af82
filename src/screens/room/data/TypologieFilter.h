#pragma once

#include "model/Haus.h"
#include "reference/Typologie.h"
#include "ui/controls/SelectionField.h"

// Content of the pop-up in which the user chooses an entry of the building typology by region, building type and age
// class. The caller reads the choice when OK is clicked. A change of region or type selects the newest age class.
// A template may have a RadioPicker for each building element, such as `DachRows`, which shows the constructions that
// are typical there, with their U-values. That of the app has none.
class TypologieFilter : public Component {
public:
    // Opens the pop-up for a house, which gets the selected entry when OK is clicked.
    static void Open(Listener& asker, Haus& house);

    void Initialize(const Typologie_Data& selected);
    const Typologie_Data& SelectedTypologie() const { return *m_selected; }

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    void ShowBaualter(Brimova_Typologie region, Typologie_GebaeudeTyp type);
    void Select(const Typologie_Data& row);
    void ShowRows();

    Ref<SelectionField> m_typologie, m_typ, m_baualter;
    const Typologie_Data* m_selected = nullptr;
};
