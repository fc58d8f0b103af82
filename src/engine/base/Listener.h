#pragma once

#include <memory>
#include <stdexcept>
#include <type_traits>

// Liveness of a Listener. Event handlers and refs share it, as they may outlive the listener.
struct Life {
    bool IsAlive = true;   // events still call the listener's handlers
    bool Readable = true;  // refs still return the listener
};

// Base class of everything that can own event handlers and be the target of a Ref: objects, components, and other
// classes of the app.
class Listener {
public:
    Listener() : m_life(std::make_shared<Life>()) {}
    Listener(const Listener&) : Listener() {}  // event handlers and refs stay with the original
    Listener& operator=(const Listener&) { return *this; }
    virtual ~Listener() { m_life->IsAlive = m_life->Readable = false; }

    const std::shared_ptr<Life>& LifeOf() const { return m_life; }

private:
    std::shared_ptr<Life> m_life;
};

// A weak reference: null while the target is deleted, and valid again if the target is restored, as by undo.
// Dereferencing a null Ref throws.
template <class T>
class Ref {
public:
    Ref(std::nullptr_t = nullptr) {}  // compiles for an incomplete T, too
    Ref(T* target) : m_target(target), m_life(target ? target->LifeOf() : nullptr) {}
    Ref(T& target) : Ref(&target) {}
    template <class D>
    requires(std::is_convertible_v<D*, T*> && !std::is_same_v<D, T>) Ref(const Ref<D>& other)
        : m_target(other.Raw()), m_life(other.LifeOf()) {}

    T* Raw() const { return m_life && m_life->Readable ? m_target : nullptr; }
    explicit operator bool() const { return Raw(); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* target = Raw()) return *target;
        throw std::logic_error("a reference to nothing was used");
    }
    const std::shared_ptr<Life>& LifeOf() const { return m_life; }

    template <class D>
    bool operator==(const Ref<D>& other) const {
        return Raw() == other.Raw();
    }
    bool operator==(const T* other) const { return Raw() == other; }

private:
    T* m_target = nullptr;
    std::shared_ptr<Life> m_life;
};

template <class T>
struct std::hash<Ref<T>> {
    std::size_t operator()(const Ref<T>& ref) const { return std::hash<T*>()(ref.Raw()); }
};
