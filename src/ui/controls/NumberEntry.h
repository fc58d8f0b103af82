#pragma once

#include "data/Limits.h"
#include "engine/base/Event.h"
#include "engine/ui/Rect.h"

enum class InputType { Integer, Float, Percent, Degree };

inline Limit MostOf(InputType type) {
    switch (type) {
        case InputType::Percent:
            return {100,
                    {"Der Prozentwert muss zwischen 0 und 100 liegen!", "The percentage must be between 0 and 100!"}};
        case InputType::Degree:
            return {360,
                    {"Die Gradzahl muss zwischen 0 und 360 liegen!", "The angle must be between 0 and 360 degrees!"}};
        default: return Limits().Most;
    }
}

inline I18n_String TooManyDigits(int most) {
    const std::string digits = std::to_string(most);
    return {"Maximale Anzahl an Ziffern (" + digits + ") erreicht!",
            "Maximum number of digits (" + digits + ") reached!"};
}

// The keypad in which a number is typed, as number fields see it. It stands at the root of
// "Prefabs/GUI/ViewElements/Zahleneingabe"; the field makes that object for one entry and destroys it.
class NumberEntry : public Component {
public:
    Event<double> OnValueChanged;  // OK, with the typed value
    Event<> OnCanceled;
    Ref<Rect> Field;  // stays in sight meanwhile

    virtual void ShowEingabePanel(double value, InputType type, int maxDigits) = 0;
};
