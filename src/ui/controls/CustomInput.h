#pragma once

#include <functional>

#include "data/Limits.h"
#include "ui/controls/FieldLook.h"
#include "ui/controls/NumberEntry.h"

// Shows a number with its unit; a tap opens the number entry. Screens load values in silence with SetValue.
class CustomInput : public Component {
public:
    Event<double> OnValueChanged;  // silent while a house is being loaded

    InputType Type = InputType::Float;
    int MaxDigits = 3;                                          // before the comma, of what is typed
    std::string Format;                                         // such as 0.##, where not that of its type
    std::function<Limits()> Allowed = [] { return Limits(); };  // of what is typed

    void SetValue(double value);
    void ChangeValue(double value);  // as if the user had typed it
    std::optional<Limit> BrokenBy(double value) const;
    double Value() const { return m_value; }
    bool IsActive() const { return m_isActive; }  // the user is typing, until OnValueChanged has been told

    void SetEinheit(std::string unit);
    void SetInteractable(bool interactable);
    void ShowText();
    void HideText() { SetText(""); }
    std::string Text() const;  // with the unit
    void SetText(const std::string& text) { Show(text, ""); }
    void OpenInput();  // as if it had been tapped

    void OnCreate() override;
    void OnDestroy() override { EndEntry(); }
    bool OnStroke(const Stroke& stroke) override;  // a digit opens it
    static void Describe(Kind& kind);

protected:
    virtual bool OpenEntry();  // false if there is none
    void EndEntry();

private:
    void Show(const std::string& text, const std::string& unit);

    double m_value = 0;
    std::string m_einheit;
    bool m_interactable = true;
    bool m_isActive = false;
    Ref<class Text> m_text, m_unit;
    Ref<Object> m_eingabe;  // while it is open
    FieldLook m_look;
};
