#include "ui/controls/CustomInput.h"

#include <cmath>

#include "base/Numbers.h"
#include "core/Logger.h"
#include "core/MainManager.h"
#include "engine/input/Input.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Ui.h"
#include "ui/entry/Keypad.h"

REGISTER_COMPONENT(CustomInput)

void CustomInput::Describe(Kind& kind) {
    kind.Requires<Button>();
    kind.Property("value", &CustomInput::m_value);
    kind.Property("unit", &CustomInput::m_einheit);
    kind.Property("input-type", &CustomInput::Type);
    kind.Property("max-digits", &CustomInput::MaxDigits);
    kind.Property("format", &CustomInput::Format);
    kind.Property("interactable", &CustomInput::m_interactable);
    kind.Property("allow-negative", &CustomInput::AllowNegative);
    kind.Property("disabled-color", &CustomInput::SetDisabledColor);
}

void CustomInput::OnCreate() {
    if (Type == InputType::Integer) m_value = std::trunc(m_value);
    if (Type == InputType::Percent) MaxDigits = 3;  // for 100
    const Ref<Button> button = Get<Button>();
    button->OnClick.Add(this, &CustomInput::OpenInput);
    m_text = TryFind<class Text>("Value");
    if (!m_text) m_text = Below<class Text>();
    m_unit = TryFind<class Text>("Unit");
    m_look.Attach(button, {m_text, m_unit});
    m_look.Show(m_interactable);
    ShowText();
}

void CustomInput::SetInteractable(bool interactable) {
    m_interactable = interactable;
    m_look.Show(interactable);
}

// --- The value

void CustomInput::SetValue(double value) {
    if (value == m_value || !m_text) return;
    m_value = value;
    ShowText();
}

std::optional<Limit> CustomInput::ViolatedLimit(double value) const {
    // Typing stops at MaxDigits, but the result of a calculation may be longer.
    if (!(value < std::pow(10, MaxDigits))) return Limit{m_value, TooManyDigits(MaxDigits), true};
    if (const Limit most = UpperLimitOf(Type); value > most.Value) return most;
    Limits allowed = Allowed();
    if (AllowNegative) allowed.Minimum.Value = -std::numeric_limits<double>::infinity();
    const Limit* const broken = allowed.BrokenBy(value);
    return broken ? std::optional(*broken) : std::nullopt;
}

void CustomInput::ChangeValue(double value) {
    if (value != m_value && m_text) {
        if (Type == InputType::Integer) value = std::trunc(value);
        const std::optional<Limit> broken = ViolatedLimit(value);
        const bool isRefused = broken && broken->KeepsOld;
        if (broken) value = isRefused ? m_value : broken->Value;
        m_value = value;
        ShowText();
        try {
            if (!isRefused && !MainManager::InitPhase) OnValueChanged.Raise(value);
        } catch (...) {
            EndEntry();  // otherwise m_isActive would keep the keypad from opening again
            throw;
        }
        if (broken) Logger::LogUI(broken->Why.Text(), StatusType::Warning);
    }
    EndEntry();
}

// --- The displayed text

void CustomInput::SetEinheit(std::string unit) {
    m_einheit = std::move(unit);
    ShowText();
}

void CustomInput::ShowText() {
    const std::string format = !Format.empty() ? Format : Type == InputType::Integer ? "0" : "0.00";
    Show(Numbers::DoubleToString(m_value, format), m_einheit);
}

std::string CustomInput::Text() const {
    if (!m_text) return "";
    return m_unit && m_unit->Host().Active ? *m_text->Text + " " + *m_unit->Text : *m_text->Text;
}

void CustomInput::Show(const std::string& text, const std::string& unit) {
    if (m_text) m_text->Text = text;
    if (!m_unit) return;
    m_unit->Text = unit;
    m_unit->Host().Active = !unit.empty();
}

// --- Typing

void CustomInput::OpenInput() {
    if (!m_interactable || m_isActive) return;
    m_isActive = true;
    if (!OpenEntry()) EndEntry();
}

bool CustomInput::OnStroke(const Stroke& stroke) {
    if (stroke.Text.find_first_of("0123456789,.") != 0 || !Ui::HasRing(Host())) return false;
    OpenInput();
    if (const Ref<Keypad> keypad = Scene::Get<Keypad>()) keypad->OnStroke(stroke);
    return true;
}

bool CustomInput::OpenEntry() {
    const auto original = Load<Template>("Prefabs/GUI/ViewElements/Zahleneingabe");
    if (!original) return false;
    m_eingabe = Scene::Create(*original);
    const Ref<NumberEntry> entry = m_eingabe->Get<NumberEntry>();
    if (!entry) return false;
    entry->OnValueChanged.Add(this, &CustomInput::ChangeValue);
    entry->OnCanceled.Add(this, &CustomInput::EndEntry);
    entry->Field = Get<Rect>();
    entry->ShowEingabePanel(m_value, Type, MaxDigits);
    return true;
}

void CustomInput::EndEntry() {
    m_isActive = false;
    Destroy(m_eingabe);
    m_eingabe = nullptr;
}
