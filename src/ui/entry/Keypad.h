#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/entry/Calculation.h"

// Base of the keypads Taschenrechner and Zahlenleiste: keys, a display with a key that switches to the other keypad, a
// bar for the current wall, and a line for warnings. KeypadPopUp shows them and handles their events.
class Keypad : public Component {
public:
    Event<std::string> OnKey;
    Event<> OnSwitchClicked;
    Event<int> OnNextClicked;  // 1 for the next wall, -1 for the previous one

    virtual void Fit(InputType type, vec2 canvas) = 0;  // sizes the keypad; locks the comma for integers
    void ShowWall(int number);                          // 0 is wall A
    virtual void Show(const Calculation& calculation) = 0;
    void Warn(const std::string& text);  // shows `text` for a moment; ignored while another warning is shown

    bool OnStroke(const Stroke& stroke) override;  // a hardware keyboard types on the keypad too
    static void Describe(Kind& kind);

protected:
    void Bind(const std::string& display, const std::string& warning, const std::string& switchKey);

    Ref<Text> m_value;
    Ref<Button> m_comma;

private:
    Routine ShowWarning();

    Ref<Text> m_warning;
    Ref<Object> m_wall, m_warningPanel;
};

// The keypad with the four arithmetic operations.
class Taschenrechner : public Keypad {
public:
    void Fit(InputType type, vec2 canvas) override;
    void Show(const Calculation& calculation) override;
    void OnCreate() override;
};

// The keypad with digits and a comma only, in one row or, on a narrow screen, in two.
class Zahlenleiste : public Keypad {
public:
    void Fit(InputType type, vec2 canvas) override;
    void Show(const Calculation& calculation) override;
    void OnCreate() override;
};
