#pragma once

#include <functional>
#include <vector>

#include "engine/base/Listener.h"

// Owns an event handler that belongs to no Listener. Destroying the subscription disconnects the handler.
class [[nodiscard]] Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<Life> life) : m_life(std::move(life)) {}
    Subscription(Subscription&&) = default;
    Subscription& operator=(Subscription&& other) {
        End();
        m_life = std::move(other.m_life);
        return *this;
    }
    ~Subscription() { End(); }

    void End() {
        if (m_life) m_life->IsAlive = false;
        m_life.reset();
    }

private:
    std::shared_ptr<Life> m_life;
};

// An event with any number of handlers, called in the order in which they were added. Raise iterates over a snapshot of
// the list, so a handler may add or remove handlers, raise the event again, or destroy the event.
template <class... Args>
class Event {
public:
    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    template <class Owner, class Class, class... Taken>
    void Add(Owner* owner, void (Class::*method)(Taken...)) {
        Add({owner->LifeOf(), owner, Callback([owner, method](const Args&... args) {
                 if constexpr (sizeof...(Taken) == 0)
                     (owner->*method)();
                 else
                     (owner->*method)(args...);
             })});
    }
    template <class Owner, class Function>
    requires std::is_class_v<std::decay_t<Function>>
    void Add(Owner* owner, Function function) { Add({owner->LifeOf(), owner, Wrap(std::move(function))}); }
    template <class Function>
    Subscription Add(Function function) {
        auto life = std::make_shared<Life>();
        Add({life, nullptr, Wrap(std::move(function))});
        return Subscription(std::move(life));
    }
    // Removes all handlers of an owner. A Raise that is already running still calls them.
    void Remove(const void* owner) {
        std::erase_if(WritableHandlers(), [&](const Handler& handler) { return handler.Owner == owner; });
    }
    // Adds a handler that a template declares. Clear() keeps such handlers.
    void Bind(const Listener& owner, std::function<void(const Args&...)> call) {
        Add({owner.LifeOf(), &owner, std::move(call), true});
    }

    void Raise(const Args&... args) const {
        const auto handlers = m_handlers;
        if (!handlers) return;
        for (const Handler& handler : *handlers)
            if (handler.Life->IsAlive) handler.Call(args...);
    }

    bool Empty() const {
        if (m_handlers)
            for (const Handler& handler : *m_handlers)
                if (handler.Life->IsAlive) return false;
        return true;
    }
    void Clear() {
        std::erase_if(WritableHandlers(), [](const Handler& handler) { return !handler.Bound; });
    }

private:
    using Callback = std::function<void(const Args&...)>;
    struct Handler {
        std::shared_ptr<struct Life> Life;
        const void* Owner;
        Callback Call;
        bool Bound = false;
    };

    template <class Function>
    static Callback Wrap(Function function) {
        if constexpr (std::is_invocable_v<Function&, const Args&...>)
            return function;
        else
            return [function](const Args&...) mutable { function(); };
    }
    void Add(Handler handler) {
        auto& handlers = WritableHandlers();
        if (handlers.size() == handlers.capacity()) {  // removes dead handlers only when full: adding stays cheap
            std::erase_if(handlers, [](const Handler& old) { return !old.Life->IsAlive; });
            handlers.reserve(handlers.size() * 2 + 1);
        }
        handlers.push_back(std::move(handler));
    }
    // Returns the list for changes (copy on write): a running Raise keeps the old one.
    std::vector<Handler>& WritableHandlers() {
        if (!m_handlers)
            m_handlers = std::make_shared<std::vector<Handler>>();
        else if (m_handlers.use_count() > 1)
            m_handlers = std::make_shared<std::vector<Handler>>(*m_handlers);
        return *m_handlers;
    }

    std::shared_ptr<std::vector<Handler>> m_handlers;
};
