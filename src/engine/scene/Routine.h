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

// Work spread over frames: a coroutine, started on a component and ended with it. Parameters are taken by value.
class Routine {
public:
    struct promise_type {
        RoutineRun* Run = nullptr;
        Component* MemberOf = nullptr;  // whose function it is
        Routine* Waiter = nullptr;      // stands in the frame of the routine that waits for this one
        std::exception_ptr Error;

        promise_type() = default;
        template <class First, class... Rest>
        explicit promise_type(First&& first, Rest&&...) {
            // Of `first`: here GCC 12 takes First for a reference to a reference.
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

    // Waiting for a routine makes it a part of the one that waits.
    bool await_ready() const { return false; }
    void await_suspend(Handle waiting);
    void await_resume();

private:
    friend class RoutineRun;

    Handle m_handle;
    std::exception_ptr m_error;
};

// A routine that was started. Dropping this stops nothing.
class Started {
public:
    Started() = default;
    explicit Started(std::shared_ptr<RoutineRun> run) : m_run(std::move(run)) {}

    void Stop();
    bool Running() const;

    bool await_ready() const { return !Running(); }
    void await_suspend(Routine::Handle waiting);
    void await_resume();

private:
    std::shared_ptr<RoutineRun> m_run;
};

enum class WaitKind { Frame, FixedStep, EndOfFrame };

// Base of everything that a routine can wait for.
struct Wait {
    WaitKind Kind;
    double Seconds = 0;
    std::function<bool()> Condition;
    std::exception_ptr Error;  // of the condition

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
struct Until : Wait {  // looked at now, then once a frame
    explicit Until(std::function<bool()> condition) : Wait(WaitKind::Frame, 0, std::move(condition)) {}
};

template <class T>
constexpr bool IsLambda() {
    return std::string_view(__PRETTY_FUNCTION__).find("<lambda") != std::string_view::npos;
}

// The first parameter of a member function is its object.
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
