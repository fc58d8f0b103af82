#pragma once

#include <utility>

#include "engine/base/Listener.h"

// A value that is read like a member: *p is the bare value, p->x reaches into it. What a change does is said by the
// classes derived from it.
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

// A property of a component, which is told of each change:
//     Property<float> FontSize{*this, &Text::Changed, 22};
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
