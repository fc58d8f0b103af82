#pragma once

#include "engine/ui/Button.h"

// A key of a keypad.
class ZahleneingabeButton : public Component {
public:
    Event<std::string> OnButtonClicked;  // its value

    std::string Value;  // as Calculation takes it

    void OnCreate() override;
    static void Describe(Kind& kind);
};
