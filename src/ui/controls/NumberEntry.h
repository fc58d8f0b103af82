#pragma once

#include "data/Limits.h"
#include "engine/base/Event.h"
#include "engine/ui/Rect.h"

enum class InputType { Integer, Float, Percent, Degree };

// The highest number that the user can enter for a type.
inline Limit UpperLimitOf(InputType type) {
    switch (type) {
        case InputType::Percent:
            return {100,
                    {"Der Prozentwert muss zwischen 0 und 100 liegen!", "The percentage must be between 0 and 100!"}};
        case InputType::Degree:
            return {360,
                    {"Die Gradzahl muss zwischen 0 und 360 liegen!", "The angle must be between 0 and 360 degrees!"}};
        default: return Limits().Maximum;
    }
}

inline I18n_String TooManyDigits(int most) {
    const std::string digits = std::to_string(most);
    return {"Maximale Anzahl an Ziffern (" + digits + ") erreicht!",
            "Maximum number of digits (" + digits + ") reached!"};
}

// Base of the number entry that opens for a number field. The field creates it from the template
// "Prefabs/GUI/ViewElements/Zahleneingabe" each time, and destroys it afterwards.
class NumberEntry : public Component {
public:
    Event<double> OnValueChanged;  // raised by OK, with the typed value
    Event<> OnCanceled;
    Ref<Rect> Field;  // the edited field, which the keypad must not cover

    virtual void ShowEingabePanel(double value, InputType type, int maxDigits) = 0;
};
