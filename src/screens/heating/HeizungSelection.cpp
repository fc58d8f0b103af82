#include "screens/heating/HeizungSelection.h"

#include "engine/base/EnumTable.h"
#include "engine/resources/Load.h"
#include "engine/ui/Text.h"

REGISTER_COMPONENT(HeizungSelection)

namespace {

struct TypeLook {
    I18n_String Text;
    const char* Picture;
};
const EnumTable<ErzeugerTyp, TypeLook> TYPES({{{"Brennwert", "Condensing"}, "kessel"},
                                              {{"Niedertemperatur", "Low temperature"}, "kessel"},
                                              {"Standard", "kessel"},
                                              {{"Wärmepumpe", "Heat pump"}, "waermepumpe"},
                                              {{"Fernwärme", "District heating"}, "fernwaerme"},
                                              {{"Biomasse", "Biomass"}, "biomasse"},
                                              {{"Elektro", "Electric"}, "elektro"}});

struct AgeLook {
    I18n_String Text;
    PaletteColour Spot;
};
const EnumTable<ErzeugerAlter, AgeLook> AGES({{"EnEV", Palette<"age-new">},
                                              {{"alt", "old"}, Palette<"age-old">},
                                              {{"ganz alt", "very old"}, Palette<"age-older">},
                                              {"Museum", Palette<"age-oldest">}});

constexpr float FONT_SIZE = 18;

}

void HeizungSelection::Initialize(eWaermeerzeuger waermeerzeuger) {
    const WaermeErzeuger& known = BrimovaDaten::GetWaermeerzeugerByErzeuger(waermeerzeuger);
    m_typ = known.Typ;
    m_alter = known.Alter;

    std::vector<PanelButtonProperties> types, ages;
    for (const ErzeugerTyp typ : EnumNames::All<ErzeugerTyp>())
        types.push_back({TYPES[typ].Text.Text(), Load<Sprite>(TYPES[typ].Picture), Colour(), typ});
    for (const ErzeugerAlter alter : EnumNames::All<ErzeugerAlter>())
        ages.push_back({AGES[alter].Text.Text(), Load<Sprite>("circle"), AGES[alter].Spot, alter});
    const auto typePanel = Find<ButtonPanel>("ButtonPanelTyp"), agePanel = Find<ButtonPanel>("ButtonPanelAlter");
    typePanel->Initialize(types);
    typePanel->SetValue(m_typ);
    typePanel->OnActiveButtonChanged.Add(this, [this](const FieldValue& typ) {
        m_typ = typ.As<ErzeugerTyp>();
        UpdateErzeuger();
    });
    agePanel->Initialize(ages);
    agePanel->SetValue(m_alter);
    agePanel->OnActiveButtonChanged.Add(this, [this](const FieldValue& alter) {
        m_alter = alter.As<ErzeugerAlter>();
        UpdateErzeuger();
    });

    m_selector = ItemSelector::Make(Find<Rect>("PanelSelection"), {}, "SelectorErzeuger", FONT_SIZE);
    m_selector->OnPropertyChanged.Add(this, [this](const std::shared_ptr<FieldProperty>& chosen) {
        m_selected = chosen->value.As<eWaermeerzeuger>();
    });
    UpdateErzeuger();
    const int index = IndexOfValue(m_selector->Properties(), waermeerzeuger);
    if (index < 0) return;
    m_selector->SetPropertyWithoutEvent(m_selector->Properties()[index]);
    m_selected = waermeerzeuger;
}

std::optional<eWaermeerzeuger> HeizungSelection::SelectedWaermeerzeuger() {
    m_selector->Settle();
    return m_selected;
}

void HeizungSelection::UpdateErzeuger() {
    Find<Text>("TextTyp")->Text = TYPES[m_typ].Text.Text();
    Find<Text>("TextAlter")->Text = AGES[m_alter].Text.Text();
    const auto generators = BrimovaDaten::ZentraleErzeuger(m_typ, m_alter);
    m_selector->RefillPanel(Entries(generators), FONT_SIZE);
    m_selected = generators.empty() ? std::nullopt : std::optional(generators.front());
}
