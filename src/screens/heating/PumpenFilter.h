#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/LongList.h"
#include "engine/ui/Toggle.h"
#include "model/heating/Heizkreispumpe.h"

// A pump of the catalogue; blue while it is the chosen one.
class PumpenFilterRow : public Component {
public:
    Event<const Pump_Data*> OnRowSelected;

    void Show(const Pump_Data& pump, bool selected);

    void OnCreate() override;
    static void Describe(Kind& kind) {
        kind.Brings<Image>();
        kind.Brings<Toggle>();
    }

private:
    const Pump_Data* m_data = nullptr;
};

// The pump catalogue in a pop-up. It lists what fits all that is asked of a pump, and nothing before. What is chosen
// stays so while other pumps are listed.
class PumpenFilter : public Component {
public:
    Pump_Data SelectedPump;

    // For a pump, which takes the choice with OK.
    static void Open(Listener& asker, Heizkreispumpe& pump);

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    template <class T>
    void Filter(const char* field, std::optional<T> PumpenWahl::*asked, const std::vector<T>& values);
    void RefreshPumpList();
    void Fill(Ref<Object> row, int index);
    void PumpeSelected(const Pump_Data* pump);

    PumpenWahl m_wahl;
    std::vector<const Pump_Data*> m_pumps;  // that are listed
    Ref<LongList> m_list;
};
