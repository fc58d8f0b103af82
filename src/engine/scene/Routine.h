#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <string_view>
#include <type_traits>
#include <utility>

class Component;
class RoutineRun;

// A coroutine for work that takes several frames. Component::Start runs it; it ends at the latest when that component
// is hidden, disabled or destroyed. Parameters must be taken by value.
class Routine {
public:
    struct promise_type {
        RoutineRun* Run = nullptr;
        Component* MemberOf = nullptr;  // the component whose member function this coroutine is
        Routine* Waiter = nullptr;      // the object that the caller awaits; receives Error
        std::exception_ptr Error;

        promise_type() = default;
        template <class First, class... Rest>
        explicit promise_type(First&& first, Rest&&...) {
            // decltype(first) rather than First, which GCC 12 takes for a reference to a reference here.
            if constexpr (std::is_base_of_v<Component, std::remove_cvref_t<decltype(first)>>) SetMemberOf(first);
        }
        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { Error = std::current_exception(); }

    private:
        void SetMemberOf(const Component& component);
    };
    using Handle = std::coroutine_handle<promise_type>;

    explicit Routine(Handle handle) : m_handle(handle) {}
    Routine(Routine&& other) noexcept : m_handle(std::exchange(other.m_handle, nullptr)) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine() {
        if (m_handle) m_handle.destroy();
    }

    // Awaiting a routine runs it as a part of the caller.
    bool await_ready() const { return false; }
    void await_suspend(Handle waiting);
    void await_resume();

private:
    friend class RoutineRun;

    Handle m_handle;
    std::exception_ptr m_error;
};

// Handle to a running routine, for stopping or awaiting it. Destroying the handle does not stop the routine.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<RoutineRun> run) : m_run(std::move(run)) {}

    void Stop();
    bool Running() const;

    bool await_ready() const { return !Running(); }
    void await_suspend(Routine::Handle waiting);
    void await_resume();

private:
    std::shared_ptr<RoutineRun> m_run;
};

// The point in a frame at which a waiting routine is resumed.
enum class WaitKind { Frame, FixedStep, EndOfFrame };

// Base class of the objects that a routine can await, apart from other routines.
struct Wait {
    WaitKind Kind;
    double Seconds = 0;
    std::function<bool()> Condition;
    std::exception_ptr Error;  // thrown by Condition

    explicit Wait(WaitKind kind, double seconds = 0, std::function<bool()> condition = nullptr)
        : Kind(kind), Seconds(seconds), Condition(std::move(condition)) {}

    bool await_ready() const { return Condition && Condition(); }
    void await_suspend(Routine::Handle waiting);
    void await_resume() {
        if (Error) std::rethrow_exception(Error);
    }
};

struct NextFrame : Wait {
    NextFrame() : Wait(WaitKind::Frame) {}
};
struct FixedStep : Wait {
    FixedStep() : Wait(WaitKind::FixedStep) {}
};
struct EndOfFrame : Wait {
    EndOfFrame() : Wait(WaitKind::EndOfFrame) {}
};
struct Seconds : Wait {
    explicit Seconds(double seconds) : Wait(WaitKind::Frame, seconds) {}
};
struct Until : Wait {  // checks the condition at once, then once per frame
    explicit Until(std::function<bool()> condition) : Wait(WaitKind::Frame, 0, std::move(condition)) {}
};

template <class T>
constexpr bool IsLambda() {
    return std::string_view(__PRETTY_FUNCTION__).find("<lambda") != std::string_view::npos;
}

// Checks the parameters of each routine at compile time. First may be a reference: for a member function, it is the
// object.
template <class... Parameters>
struct std::coroutine_traits<Routine, Parameters...> {
    using promise_type = Routine::promise_type;
};
template <class First, class... Rest>
struct std::coroutine_traits<Routine, First, Rest...> {
    static_assert(!IsLambda<First>(), "a lambda can't be a routine: its captures are gone after the start call");
    static_assert((!std::is_reference_v<Rest> && ...), "a routine takes its parameters by value");
    using promise_type = Routine::promise_type;
};
