#pragma once

#include <utility>

#include "engine/base/Listener.h"

// Base class of values that are read like a plain member: *p is the value, p->x a member of the value. Derived classes
// define what an assignment does.
template <class T>
class Value {
public:
    using Type = T;

    const T& operator*() const { return m_value; }
    const T* operator->() const { return &m_value; }
    operator const T&() const { return m_value; }

protected:
    Value() : m_value() {}
    explicit Value(T value) : m_value(std::move(value)) {}
    Value(const Value&) = delete;

    T m_value;
};

template <class T>
concept IsValue = requires(const T& value) {
    []<class U>(const Value<U>&) {}(value);
};
template <class T, class U>
requires(!IsValue<U>) && requires(const T& a, const U& b) { a == b; }
bool operator==(const Value<T>& value, const U& other) { return *value == other; }
template <class T, class U>
bool operator==(const Value<T>& value, const Value<U>& other) {
    return *value == *other;
}

// A member of a component that calls a function of the component after each change of its value:
//     Property<float> FontSize{*this, &Text::SizeChanged, 22};
template <class T>
class Property : public Value<T> {
public:
    template <class Owner, class Class>
    requires std::is_base_of_v<Class, Owner> Property(Owner& owner, void (Class::*changed)(), T value = T())
        : Value<T>(std::move(value)), m_owner(owner),
          m_changed(static_cast<void (Listener::*)()>(static_cast<void (Owner::*)()>(changed))) {}

    Property& operator=(T value) {
        if (this->m_value == value) return *this;
        this->m_value = std::move(value);
        (m_owner.*m_changed)();
        return *this;
    }
    Property& operator=(const Property& other) { return *this = *other; }
    template <class U>
    Property& operator+=(const U& more) {
        return *this = T(this->m_value + more);
    }

private:
    Listener& m_owner;
    void (Listener::*m_changed)();
};
