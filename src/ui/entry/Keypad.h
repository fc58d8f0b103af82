#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/entry/Calculation.h"

// What the two keypads have in common: keys, a display with the key that changes to the other keypad, a bar that names
// a wall, and a line for warnings. KeypadPopUp shows them and does what their keys say.
class Keypad : public Component {
public:
    Event<std::string> OnKey;
    Event<> OnSwitchClicked;
    Event<int> OnNextClicked;  // 1 next wall, -1 previous

    virtual void Fit(InputType type, vec2 canvas) = 0;  // before it is shown
    void ShowWall(int number);                          // 0 is wall A
    virtual void Show(const Calculation& calculation) = 0;
    void Warn(const std::string& text);  // for a moment; a second warning is dropped meanwhile

    bool OnStroke(const Stroke& stroke) override;  // a real keyboard types on it too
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

// With the four operations.
class Taschenrechner : public Keypad {
public:
    void Fit(InputType type, vec2 canvas) override;
    void Show(const Calculation& calculation) override;
    void OnCreate() override;
};

// Digits only, in one row or, on a narrow screen, in two.
class Zahlenleiste : public Keypad {
public:
    void Fit(InputType type, vec2 canvas) override;
    void Show(const Calculation& calculation) override;
    void OnCreate() override;
};
