#pragma once

#include "engine/ui/Outline.h"
#include "ui/entry/Keypad.h"
#include "ui/popups/PopUp.h"

// Shows the keypad that the user prefers, with OK and Cancel, at the lower edge of the screen. Serves the number entry
// on the same object, and closes with it.
class KeypadPopUp : public Component {
public:
    // Raised just before the pop-up closes.
    Event<> OnOkButtonClicked, OnCancelButtonClicked;
    Event<int> OnWallClicked;           // the user goes on to the next wall (1) or the previous one (-1)
    Event<Ref<Object>> OnLabelClicked;  // the user has clicked the length of another wall
    Event<vec2> OnPlanClicked;          // the user has clicked this pixel of the plan
    Event<> OnShown;                    // the keypad was built, perhaps again for another window size
    Ref<Rect> Field;                    // the edited field, which gets a border and stays visible; optional

    // `wall` is the number of a wall in its room; a bar then leads to the next and the previous wall. Returns false if
    // the template of the keypad is missing.
    bool Show(double value, InputType type, int maxDigits, std::optional<int> wall = std::nullopt);
    void Close();
    double Value() const { return m_calculation.Value(); }

    void OnCreate() override;
    void OnFixedStep() override;
    void OnDestroy() override;

private:
    bool Build();
    Routine BuildOnceLaidOut();
    void Uncover();
    void Mark();
    void ClickBeside(const Pointer& pointer);
    void AcceptThen(const std::function<void()>& next);
    void KeyPressed(const std::string& key);
    void SwitchKeypad();

    Calculation m_calculation;
    InputType m_type = InputType::Float;
    std::optional<int> m_wall;
    Ref<PopUp> m_popUp, m_below;  // the pop-up with the keypad, and the one that was open before
    Ref<Keypad> m_keypad;
    vec2 m_canvas{0};  // canvas size for which the keypad was built
    Ref<Outline> m_mark;
    Ref<Rect> m_pushed;  // moved up by m_offset while the keypad is open
    float m_offset = 0;
    bool m_usesKeyboard = false;  // whether something was typed on a hardware keyboard
};
