#pragma once

#include "engine/ui/Outline.h"
#include "ui/entry/Keypad.h"
#include "ui/popups/PopUp.h"

// Shows the keypad that the user likes best at the lower edge, with OK and Cancel. Works for the component beside it
// that wants a number, and closes with it.
class KeypadPopUp : public Component {
public:
    Event<> OnOkButtonClicked, OnCancelButtonClicked;  // it has closed
    // The user goes on
    Event<int> OnWallClicked;           // to the next wall, 1, or the previous one, -1
    Event<Ref<Object>> OnLabelClicked;  // to the length of another one
    Event<vec2> OnPlanClicked;          // to this pixel of the plan
    Event<> OnShown;                    // also in another size, or the other keypad
    Ref<Rect> Field;                    // or none: for which it works, and which it must not cover

    // With the number of a wall, a bar leads to its neighbours. False if there is no keypad.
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
    void TakeAnd(const std::function<void()>& next);
    void KeyPressed(const std::string& key);
    void SwitchKeypad();

    Calculation m_calculation;
    InputType m_type = InputType::Float;
    std::optional<int> m_wall;
    Ref<PopUp> m_popUp, m_below;  // its own, and the one that was open before
    Ref<Keypad> m_keypad;
    vec2 m_canvas{0};  // for which it was built
    Ref<Outline> m_mark;
    Ref<Rect> m_pushed;
    float m_way = 0;
};
