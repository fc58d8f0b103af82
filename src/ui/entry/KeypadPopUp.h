#pragma once

#include "engine/ui/Outline.h"
#include "ui/entry/Keypad.h"
#include "ui/popups/PopUp.h"

// Shows the keypad that the user likes best at the lower edge, with OK and Cancel. Works for the component beside it
// that wants a number, and closes with it.
class KeypadPopUp : public Component {
public:
    Event<> OnOkButtonClicked, OnCancelButtonClicked;  // it has closed
    // The user goes on to another wall. Like OK only with a value that is fit.
    Event<int> OnWallClicked;           // 1 next, -1 previous
    Event<Ref<Object>> OnLabelClicked;  // the length of another one
    Event<vec2> OnPlanClicked;          // the pixel
    Event<> OnShown;                    // also in another size, or the other keypad
    Ref<Rect> Field;                    // or none: for which it works, and which it must not cover

    // With the number of a wall, a bar leads to its neighbours. False if there is no keypad.
    bool Show(double value, InputType type, int maxDigits, std::optional<int> wall = std::nullopt);
    void Close();
    double Value() const;  // unchanged, or what has been typed

    void OnFixedStep() override;
    void OnDestroy() override;

private:
    void BeginWith(double value, InputType type, int maxDigits);
    bool Build();
    Routine BuildOnceLaidOut();
    void Uncover();
    void Mark();
    bool Finish();
    void TapBeside(const Pointer& pointer);
    void TakeAnd(const std::function<void()>& next);
    void KeyPressed(const std::string& key);
    void MarkTyped();
    void SwitchKeypad();

    Calculation m_calculation;
    std::optional<double> m_opened;  // or clicked again: in full, until a key is pressed
    std::optional<int> m_wall;
    Ref<PopUp> m_popUp, m_below;  // its own, and the one that was open before
    Ref<Keypad> m_keypad;
    vec2 m_canvas{0};  // for which it was built
    Ref<Outline> m_mark;
    Ref<Rect> m_pushed;
    float m_way = 0;
};
