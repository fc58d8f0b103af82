#include "screens/heating/HeizungSelection.h"

#include "engine/resources/Load.h"
#include "engine/ui/Text.h"
#include "screens/shared/Offers.h"

REGISTER_COMPONENT(HeizungSelection)

namespace {

const I18n_String TYPES[] = {
    {"Brennwert", "Condensing"}, {"Niedertemperatur", "Low temperature"}, "Standard",
    {"Wärmepumpe", "Heat pump"}, {"Fernwärme", "District heating"},       {"Biomasse", "Biomass"},
    {"Elektro", "Electric"}};
constexpr const char* PICTURES[] = {"kessel", "kessel", "kessel", "waermepumpe", "fernwaerme", "biomasse", "elektro"};
const I18n_String AGES[] = {"EnEV", {"alt", "old"}, {"ganz alt", "very old"}, "Museum"};
constexpr Colour AGE_COLOURS[] = {Colour::Of(0x00FF00), Colour::Of(0xFF0000), Colour::Of(0x735A32),
                                  Colour::Of(0x000000)};
constexpr float FONT_SIZE = 18;

}

void HeizungSelection::Initialize(eWaermeerzeuger waermeerzeuger) {
    const WaermeErzeuger& known = BrimovaDaten::GetWaermeerzeugerByErzeuger(waermeerzeuger);
    m_typ = known.Typ;
    m_alter = known.Alter;

    std::vector<PanelButtonProperties> types, ages;
    for (const ErzeugerTyp typ : All<ErzeugerTyp>())
        types.push_back({TYPES[int(typ)].Text(), Load<Sprite>(PICTURES[int(typ)]), Colour(), typ});
    for (const ErzeugerAlter alter : All<ErzeugerAlter>())
        ages.push_back({AGES[int(alter)].Text(), Load<Sprite>("circle"), AGE_COLOURS[int(alter)], alter});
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
    Find<Text>("TextTyp")->Text = TYPES[int(m_typ)].Text();
    Find<Text>("TextAlter")->Text = AGES[int(m_alter)].Text();
    const auto generators = BrimovaDaten::ZentraleErzeuger(m_typ, m_alter);
    m_selector->RefillPanel(Entries(generators, Described), FONT_SIZE);
    m_selected = generators.empty() ? std::nullopt : std::optional(generators.front());
}
