#pragma once

#include "engine/base/Event.h"
#include "engine/ui/Rect.h"

enum class InputType { Integer, Float };

// The keypad in which a number is typed, as number fields see it. It stands at the root of
// "Prefabs/GUI/ViewElements/Zahleneingabe"; the field makes that object for one entry and destroys it.
class NumberEntry : public Component {
public:
    Event<double> OnValueChanged;  // OK, with the typed value
    Event<> OnCanceled;
    Ref<Rect> Field;  // stays in sight meanwhile

    virtual void ShowEingabePanel(double value, InputType type) = 0;
};
