#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/LongList.h"
#include "engine/ui/Toggle.h"
#include "model/heating/Heizkreispumpe.h"

// A row of the pump catalogue; blue while its pump is selected.
class PumpenFilterRow : public Component {
public:
    Event<const Pump_Data*> OnRowSelected;

    void Show(const Pump_Data& pump, bool selected);

    void OnCreate() override;
    static void Describe(Kind& kind) {
        kind.Requires<Image>();
        kind.Requires<Toggle>();
    }

private:
    const Pump_Data* m_data = nullptr;
};

// The pump catalogue, as content of a pop-up. It lists the pumps that match all filters, and none while no filter is
// set. The selected pump stays selected when a filter hides it.
class PumpenFilter : public Component {
public:
    Pump_Data SelectedPump;

    // Opens the catalogue for a pump, which gets the selected data when OK is clicked.
    static void Open(Listener& asker, Heizkreispumpe& pump);

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    template <class T>
    void Filter(const char* field, std::optional<T> PumpenWahl::*asked, const std::vector<T>& values);
    void RefreshPumpList();
    void Fill(Ref<Object> row, int index);
    void PumpeSelected(const Pump_Data* pump);

    PumpenWahl m_wahl;
    std::vector<const Pump_Data*> m_pumps;  // the pumps in the list
    Ref<LongList> m_list;
};
