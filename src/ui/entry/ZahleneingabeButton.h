#pragma once

#include "engine/ui/Button.h"

// A key of a keypad. It types when pressed, not when released, because fast typists press the next key before they
// release the last one.
class ZahleneingabeButton : public Component {
public:
    Event<std::string> OnButtonClicked;  // carries Value

    std::string Value;  // as Calculation::Press expects it

    void OnPress(const Pointer&) override;
    static void Describe(Kind& kind);
};
