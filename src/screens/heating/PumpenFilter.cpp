#include "screens/heating/PumpenFilter.h"

#include "editor/RoomManager.h"
#include "engine/ui/Text.h"
#include "screens/shared/Chooser.h"
#include "ui/controls/SelectionField.h"

REGISTER_COMPONENT(PumpenFilter)
REGISTER_COMPONENT(PumpenFilterRow)

// --- PumpenFilterRow

void PumpenFilterRow::OnCreate() {
    Get<Toggle>()->OnChange.Add(this, [this] { OnRowSelected.Raise(m_data); });
}

void PumpenFilterRow::Show(const Pump_Data& pump, bool selected) {
    m_data = &pump;
    Get<Toggle>()->SetSilently(selected);
    Find<Text>("Name/Text")->Text = pump.Name;
    Find<Text>("Typ/Text")->Text = GetDescription(pump.Typ);
    Find<Text>("Nennweite/Text")->Text = GetDescription(pump.Nennweite);
    Find<Text>("Energielabel/Text")->Text = GetDescription(pump.Energielabel);
}

// --- PumpenFilter

void PumpenFilter::Open(Listener& asker, Heizkreispumpe& pump) {
    const auto filter = MakeChooser<PumpenFilter>("PumpenFilter");
    filter->SelectedPump = pump.PumpData();
    ShowChooser(*filter, {"Pumpenkatalog", "Pump catalogue"})->OnOkButtonClicked.Add(&asker, [&pump, filter] {
        RoomManager::Instance()->Do("SetPumpe", Undoable::Yes, [&] { pump.SetData(filter->SelectedPump); });
    });
}

void PumpenFilter::OnCreate() {
    using enum Brimova_PumpenTyp;
    using Size = Brimova_Nennweite;
    using Label = ::Energielabel;
    m_list = Find<LongList>("ContentPanel");
    m_list->OnFill.Add(this, &PumpenFilter::Fill);
    Filter<std::string>(
        "Hersteller", &PumpenWahl::Hersteller,
        {"Biral", "Brötje", "Buderus", "Grundfos", "Junkers", "KSB", "Laing", "Vaillant", "Weishaupt", "Wilo"});
    Filter<Brimova_PumpenTyp>("Typ", &PumpenWahl::Typ, {einstellbar, geregelt, geregelt_einstellbar});
    std::vector<Size> sizes = EnumNames::All<Size>();
    std::erase(sizes, Size::DN20);
    Filter<Size>("Nennweite", &PumpenWahl::Nennweite, sizes);
    Filter<Label>("Energielabel", &PumpenWahl::Energielabel,
                  {Label::A_PP, Label::A_P, Label::A, Label::B, Label::C, Label::D, Label::E, Label::F});
}

template <class T>
void PumpenFilter::Filter(const char* field, std::optional<T> PumpenWahl::*asked, const std::vector<T>& values) {
    std::vector<std::optional<T>> entries{std::nullopt};
    entries.insert(entries.end(), values.begin(), values.end());
    const auto selection = Find<SelectionField>(field);
    selection->SetList(Entries(entries, [](const std::optional<T>& value) -> I18n_String {
        if (!value) return {"(Alle)", "(All)"};
        if constexpr (std::is_same_v<T, std::string>)
            return *value;
        else if constexpr (std::is_same_v<T, Brimova_Nennweite>)
            return *value == T::None ? I18n_String("ohne", "none") : GetDescription(*value);
        else
            return GetDescription(*value);
    }));
    selection->OnPropertyChanged.Add(this, [this, asked](const std::shared_ptr<FieldProperty>& chosen) {
        m_wahl.*asked = chosen->value.As<std::optional<T>>();
        RefreshPumpList();
    });
}

void PumpenFilter::RefreshPumpList() {
    m_pumps.clear();
    for (const Pump_Data& pump : BrimovaDaten::PumpList())
        if (m_wahl.Offers(pump)) m_pumps.push_back(&pump);
    Find("FilterText")->Active = m_wahl.AllFilterInactive();
    m_list->Get<Rect>()->At = vec2(0);
    m_list->Show(int(m_pumps.size()));
}

void PumpenFilter::Fill(Ref<Object> row, int index) {
    const auto shown = row->Get<PumpenFilterRow>();
    shown->OnRowSelected.Remove(this);
    shown->OnRowSelected.Add(this, &PumpenFilter::PumpeSelected);
    shown->Show(*m_pumps[index], *m_pumps[index] == SelectedPump);
}

void PumpenFilter::PumpeSelected(const Pump_Data* pump) {
    SelectedPump = *pump;
    m_list->Show(int(m_pumps.size()));
}
