#pragma once

#include "engine/base/Event.h"
#include "engine/base/Property.h"

// A value that tells of each change, for screens that show and edit the same thing in several places:
//     BindableProperty<std::string> Ort;
//     address.Ort.OnValueChanged.Add(this, &AddressPanel::ShowOrt);
//     address.Ort = "Utting";
template <class T>
class BindableProperty : public Value<T> {
public:
    Event<T> OnValueChanged;  // with the new value

    BindableProperty& operator=(T value) {
        if (this->m_value == value) return *this;
        this->m_value = std::move(value);
        OnValueChanged.Raise(T(this->m_value));  // a copy: who hears of it may set the next value
        return *this;
    }
};
