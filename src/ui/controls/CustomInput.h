#pragma once

#include <functional>

#include "data/Limits.h"
#include "ui/controls/FieldLook.h"
#include "ui/controls/NumberEntry.h"

// A field for a number with its unit; a tap opens the keypad.
class CustomInput : public Component {
public:
    Event<double> OnValueChanged;  // not raised while a house is being loaded

    InputType Type = InputType::Float;
    int MaxDigits = 3;                                          // in front of the decimal comma, when the user types
    std::string Format;                                         // such as "0.##"; empty: "0" for integers, else "0.00"
    std::function<Limits()> Allowed = [] { return Limits(); };  // range for what the user types; by default, from 0
    bool AllowNegative = false;                                 // true: the minimum of `Allowed` does not count

    void SetValue(double value);     // shows a loaded value without raising OnValueChanged
    void ChangeValue(double value);  // acts as if the user had typed `value`
    // The upper or lower limit that `value` violates, if any.
    std::optional<Limit> ViolatedLimit(double value) const;
    double Value() const { return m_value; }
    bool IsActive() const { return m_isActive; }  // while the keypad is open, and until OnValueChanged has returned

    void SetEinheit(std::string unit);
    void SetInteractable(bool interactable);
    void ShowText();
    void HideText() { SetText(""); }
    std::string Text() const;  // including the unit
    void SetText(const std::string& text) { Show(text, ""); }
    void OpenInput();  // opens the keypad, as a tap does

    void OnCreate() override;
    void OnDestroy() override { EndEntry(); }
    bool OnStroke(const Stroke& stroke) override;  // a digit opens the keypad
    static void Describe(Kind& kind);

protected:
    virtual bool OpenEntry();  // returns false if it has opened no keypad
    void EndEntry();

private:
    void SetDisabledColor(Colour color) { m_look.Locked = color; }
    void Show(const std::string& text, const std::string& unit);

    double m_value = 0;
    std::string m_einheit;
    bool m_interactable = true;
    bool m_isActive = false;
    Ref<class Text> m_text, m_unit;
    Ref<Object> m_eingabe;  // the open keypad, or null
    FieldLook m_look;
};
