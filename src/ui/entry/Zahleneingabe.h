#pragma once

#include "ui/controls/NumberEntry.h"

// The number entry of ordinary fields, with a keypad.
class Zahleneingabe : public NumberEntry {
public:
    void ShowEingabePanel(double value, InputType type, int maxDigits) override;

    void OnCreate() override;
    static void Describe(Kind& kind);
};
