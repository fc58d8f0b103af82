#pragma once

#include <vector>

#include "engine/scene/Component.h"

// A running routine with the routines that it awaits, as a call stack of coroutines. A loop resumes the innermost one:
// resuming coroutines from within each other would grow the thread's stack.
class RoutineRun : public std::enable_shared_from_this<RoutineRun> {
public:
    static std::shared_ptr<RoutineRun> Begin(Component& host, Routine routine);
    // Resumes the routines that wait for this point of the frame and are due, in the order in which they began to wait.
    static void ResumeAll(WaitKind kind);
    static double UntilNext();  // seconds until the next routine is due; ignores those that wait for a condition
    // Ends the routines that were started on a component and, if it is being destroyed, those that are in one of its
    // member functions.
    static void EndOn(const Component& component, bool destroyed);

    void Call(Routine::Handle part);
    void WaitFor(Wait& wait);
    void WaitFor(RoutineRun& other);
    void End();
    bool Running() const { return !m_callStack.empty() && !m_ending; }
    std::exception_ptr TakeError() { return std::exchange(m_error, nullptr); }

private:
    void Resume();
    void Finish();
    bool IsDue();
    bool RunsIn(const Component& component) const;

    Component* m_host = nullptr;
    std::vector<Routine::Handle> m_callStack;            // each is awaited by the one before it
    Wait* m_wait = nullptr;                              // a local object of the innermost coroutine
    int m_waitsSince = 0;                                // the frame in which m_wait began
    double m_due = 0;                                    // Clock::SceneTime() at which m_wait ends
    std::vector<std::shared_ptr<RoutineRun>> m_waiters;  // runs that await this one
    std::exception_ptr m_error;
    bool m_resuming = false;
    bool m_isSuspended = false;
    bool m_ending = false;
    bool m_begun = false;  // false during Begin(), which throws errors to its caller
};
