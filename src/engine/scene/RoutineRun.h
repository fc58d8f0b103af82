#pragma once

#include <vector>

#include "engine/scene/Component.h"

// A started routine with the routines that are parts of it. A loop resumes the parts: resuming one from within another
// would grow the stack.
class RoutineRun : public std::enable_shared_from_this<RoutineRun> {
public:
    static std::shared_ptr<RoutineRun> Begin(Component& host, Routine routine);
    // Resumes what waits for this and is due, in the order in which it began to wait.
    static void ResumeAll(WaitKind kind);
    static double UntilNext();  // seconds until one is due that waits for no condition
    // Ends everything that runs on a component and, when it is destroyed, in its functions.
    static void EndOn(const Component& component, bool destroyed);

    void Call(Routine::Handle part);
    void WaitFor(Wait& wait);
    void WaitFor(RoutineRun& other);
    void End();
    bool Running() const { return !m_parts.empty() && !m_ending; }
    std::exception_ptr TakeError() { return std::exchange(m_error, nullptr); }

private:
    void Resume();
    void Finish();
    bool IsDue();
    bool RunsIn(const Component& component) const;

    Component* m_host = nullptr;
    std::vector<Routine::Handle> m_parts;  // each called by the one before it
    Wait* m_wait = nullptr;                // stands in the frame of the last part
    int m_waitsSince = 0;                  // the frame in which that wait began
    double m_due = 0;
    std::vector<std::shared_ptr<RoutineRun>> m_waiting;
    std::exception_ptr m_error;
    bool m_resuming = false;
    bool m_waits = false;
    bool m_ending = false;
    bool m_begun = false;
};
