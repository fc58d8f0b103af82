#pragma once

#include "model/Haus.h"
#include "reference/Typologie.h"
#include "ui/controls/SelectionField.h"

// Lets the user choose a typical building by region, building type and age class. It stands in a pop-up; whoever shows
// it takes the choice. A change of region or type leads to the newest age class.
class TypologieFilter : public Component {
public:
    // For a house, which takes it with OK.
    static void Open(Listener& asker, Haus& house);

    static I18n_String Baualter(const Typologie_Data& row);  // "ab 1995", "from 1995"

    void Initialize(const Typologie_Data& selected);
    const Typologie_Data& SelectedTypologie() const { return *m_selected; }

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    void ShowBaualter(Brimova_Typologie region, Typologie_GebaeudeTyp type);
    void Select(const Typologie_Data& row);

    Ref<SelectionField> m_typologie, m_typ, m_baualter;
    const Typologie_Data* m_selected = nullptr;
};
