#pragma once

#include "engine/ui/Button.h"

// A key of a keypad. It types when it goes down: two thumbs press one before they let go of the last.
class ZahleneingabeButton : public Component {
public:
    Event<std::string> OnButtonClicked;  // its value

    std::string Value;  // as Calculation takes it

    void OnPress(const Pointer&) override;
    static void Describe(Kind& kind);
};
