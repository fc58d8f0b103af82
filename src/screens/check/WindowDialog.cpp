#include "screens/check/WindowDialog.h"

#include "base/Numbers.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "ui/controls/CustomInput.h"
#include "ui/controls/SelectionField.h"
#include "ui/popups/PopUpManager.h"

REGISTER_COMPONENT(WindowDialog)

namespace {

constexpr std::size_t MOST_LINES = 6;
constexpr int MOST_EQUAL = 20;

}

void WindowDialog::OnCreate() {
    for (std::size_t i = 0; i < MOST_LINES; ++i) AddRow();
}

void WindowDialog::AddRow() {
    const Ref<Object> rows = Find("Rows");
    const Ref<Object> row = Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/AdvancedWindowSettingsRow"), rows);
    const auto line = std::size_t(row->Index());
    row->Find<Button>("ButtonEdit")->OnClick.Add(this, [this, line] { AddOrRemove(line); });
    PropertyList numbers;
    for (int number = 1; number <= MOST_EQUAL; ++number) numbers.push_back(std::make_shared<FieldProperty>(number));
    const Ref<SelectionField> number = row->Find<SelectionField>("InputAnzahl");
    number->SetList(std::move(numbers));
    number->OnPropertyChanged.Add(this, [this, line](const std::shared_ptr<FieldProperty>& chosen) {
        m_lines.at(line).Anzahl = chosen->value.As<int>();
        Refresh();
    });
    for (const auto& [name, size] :
         {std::pair("InputBreite", &WindowLine::Breite), std::pair("InputLaenge", &WindowLine::Laenge)})
        row->Find<CustomInput>(name)->OnValueChanged.Add(
            this, [this, line, size = size](double entered) { EnterSize(line, size, entered); });
}

void WindowDialog::Show(const Energiehaus& house, HouseSide side, std::vector<WindowLine> lines) {
    m_widest = house.WallWidth(side);
    m_longest = house.WallHeight(side);
    m_lines = std::move(lines);
    Refresh();
    Get<Rect>()->Size = {Get<Rect>()->Size->x, Height()};
}

// Shows all lines, and below them an empty row whose button adds a line.
void WindowDialog::Refresh() {
    const Ref<Object> rows = Find("Rows");
    for (std::size_t i = 0; i < MOST_LINES; ++i) {
        const Ref<Object> row = rows->Child(int(i));
        const bool filled = i < m_lines.size();
        row->Active = i <= m_lines.size();
        const WindowLine line = filled ? m_lines[i] : WindowLine();
        row->Find("ButtonEdit/Add")->Active = !filled;
        row->Find("ButtonEdit/Remove")->Active = filled && i > 0;
        row->Find<Button>("ButtonEdit")->Interactable = !filled || i > 0;
        const Ref<SelectionField> number = row->Find<SelectionField>("InputAnzahl");
        number->ShowProperty(std::make_shared<FieldProperty>(line.Anzahl));
        number->SetInteractable(filled);
        filled ? number->ShowContent() : number->HideContent();
        for (const auto& [name, value] : {std::pair("InputBreite", line.Breite), std::pair("InputLaenge", line.Laenge),
                                          std::pair("InputFlaeche", line.Area())}) {
            const Ref<CustomInput> input = row->Find<CustomInput>(name);
            input->SetValue(value);
            input->SetInteractable(filled && name != std::string("InputFlaeche"));
            filled ? input->ShowText() : input->HideText();
        }
    }
    Find<Text>("Total")->Text = Numbers::DoubleToString(AreaOf(m_lines), "0.00") + " m²";
    OnHeightChanged.Raise(Height());
}

float WindowDialog::Height() const {
    constexpr float AROUND_ROWS = 90, ROW = 50;
    return AROUND_ROWS + ROW * float(std::min(m_lines.size() + 1, MOST_LINES));
}

void WindowDialog::AddOrRemove(std::size_t line) {
    if (line == m_lines.size())
        m_lines.emplace_back();
    else
        m_lines.erase(m_lines.begin() + std::ptrdiff_t(line));
    Refresh();
}

void WindowDialog::EnterSize(std::size_t line, double WindowLine::*size, double entered) {
    const bool isWidth = size == &WindowLine::Breite;
    const double most = isWidth ? m_widest : m_longest;
    if (entered <= most + Energiehaus::ROUNDING) {
        m_lines.at(line).*size = entered;
    } else {
        const std::string excess = Numbers::DoubleToString(entered - most, "0.## m");
        PopUpManager::ShowMessageBox(
            isWidth ? I18n_String("Die Fensterbreite ist um " + excess + " größer als die Wandbreite!",
                                  "The window is " + excess + " wider than the wall!")
                    : I18n_String("Die Fensterhöhe ist um " + excess + " größer als die Wandhöhe!",
                                  "The window is " + excess + " higher than the wall!"),
            {"Fehlerhafte Eingabe", "Invalid entry"}, PopUpStyle::OK, MessageType::Error);
    }
    Refresh();
}
