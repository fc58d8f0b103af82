#pragma once

#include "engine/base/Event.h"
#include "engine/base/Property.h"

// A value with any number of listeners, such as the fields that show it on several screens. A Property calls only its
// owner.
//     BindableProperty<std::string> Ort;
//     address.Ort.OnValueChanged.Add(this, &AddressPanel::ShowOrt);
//     address.Ort = "Utting";
template <class T>
class BindableProperty : public Value<T> {
public:
    Event<T> OnValueChanged;  // with the new value; not raised if an equal value is assigned

    BindableProperty& operator=(T value) {
        if (this->m_value == value) return *this;
        this->m_value = std::move(value);
        OnValueChanged.Raise(T(this->m_value));  // a copy, because a listener may assign the next value
        return *this;
    }
};
