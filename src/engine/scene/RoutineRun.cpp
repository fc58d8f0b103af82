#include "engine/scene/RoutineRun.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/scene/Scene.h"

namespace {

std::vector<std::shared_ptr<RoutineRun>> g_running;
std::vector<std::shared_ptr<RoutineRun>> g_waiting;  // suspended in a Wait, the longest waiting first

}

void Routine::promise_type::SetMemberOf(const Component& component) {
    MemberOf = const_cast<Component*>(&component);
    MemberOf->m_inRoutines = true;
}

void Routine::await_suspend(Handle waiting) {
    m_handle.promise().Waiter = this;
    waiting.promise().Run->Call(std::exchange(m_handle, nullptr));
}

void Routine::await_resume() {
    if (m_error) std::rethrow_exception(m_error);
}

void Wait::await_suspend(Routine::Handle waiting) { waiting.promise().Run->WaitFor(*this); }

void RoutineHandle::Stop() {
    if (m_run) m_run->End();
}

bool RoutineHandle::Running() const { return m_run && m_run->Running(); }

void RoutineHandle::await_suspend(Routine::Handle waiting) { waiting.promise().Run->WaitFor(*m_run); }

void RoutineHandle::await_resume() {
    if (!m_run) return;
    if (const std::exception_ptr error = m_run->TakeError()) std::rethrow_exception(error);
}

RoutineHandle Component::Start(Routine routine) {
    if (!m_object->ActiveInScene() || !Enabled || !LifeOf()->IsAlive) return {};
    m_inRoutines = true;
    return RoutineHandle(RoutineRun::Begin(*this, std::move(routine)));
}

std::shared_ptr<RoutineRun> RoutineRun::Begin(Component& host, Routine routine) {
    auto run = std::make_shared<RoutineRun>();
    run->m_host = &host;
    run->Call(std::exchange(routine.m_handle, nullptr));
    g_running.push_back(run);
    run->Resume();
    run->m_begun = true;
    if (const std::exception_ptr error = run->TakeError()) std::rethrow_exception(error);
    return run;
}

void RoutineRun::ResumeAll(WaitKind kind) {
    const auto waiting = g_waiting;
    for (const auto& run : waiting) {
        if (!run->Running() || !run->m_wait || run->m_wait->Kind != kind || !run->IsDue()) continue;
        std::erase(g_waiting, run);
        run->Resume();
    }
}

double RoutineRun::UntilNext() {
    double next = INFINITY;
    for (const auto& run : g_waiting)
        if (run->m_wait && !run->m_wait->Condition) next = std::min(next, run->m_due - Clock::SceneTime());
    return next;
}

bool RoutineRun::IsDue() {
    if (m_wait->Kind == WaitKind::Frame && m_waitsSince == Clock::Frame()) return false;
    if (!m_wait->Condition) return m_due <= Clock::SceneTime() + 1e-9;
    bool isDue = true;
    m_resuming = true;  // delays Finish() if the condition ends its own routine, whose variables it uses
    try {
        isDue = m_wait->Condition();
    } catch (...) {
        m_wait->Error = std::current_exception();
    }
    m_resuming = false;
    if (m_ending) Finish();
    return isDue && !m_ending;
}

void RoutineRun::Call(Routine::Handle part) {
    part.promise().Run = this;
    m_callStack.push_back(part);
}

void RoutineRun::WaitFor(Wait& wait) {
    m_isSuspended = true;
    m_wait = &wait;
    m_waitsSince = Clock::Frame();
    m_due = wait.Seconds > 0 ? Clock::SceneTime() + wait.Seconds : 0;
    g_waiting.push_back(shared_from_this());
}

void RoutineRun::WaitFor(RoutineRun& other) {
    m_isSuspended = true;
    other.m_waiters.push_back(shared_from_this());
}

void RoutineRun::Resume() {
    const auto self = shared_from_this();
    m_isSuspended = false;
    m_wait = nullptr;
    m_resuming = true;
    while (!m_callStack.empty() && !m_isSuspended && !m_ending) {
        const Routine::Handle part = m_callStack.back();
        part.resume();
        if (!part.done()) continue;
        m_callStack.pop_back();
        Routine* waiter = part.promise().Waiter;
        (waiter ? waiter->m_error : m_error) = part.promise().Error;
        part.destroy();
    }
    m_resuming = false;
    if (m_ending || m_callStack.empty()) Finish();
}

void RoutineRun::End() {
    if (!Running()) return;
    m_ending = true;
    if (!m_resuming) Finish();
}

void RoutineRun::Finish() {
    const auto self = shared_from_this();
    m_ending = true;
    while (!m_callStack.empty()) {
        const Routine::Handle part = m_callStack.back();
        m_callStack.pop_back();
        part.destroy();
    }
    std::erase(g_waiting, self);
    std::erase(g_running, self);
    const auto waiting = std::exchange(m_waiters, {});
    for (const auto& run : waiting)
        if (run->Running()) run->Resume();
    if (m_error && m_begun)  // no awaiting routine has taken the error
        Scene::Report("a routine of " + m_host->KindOfThis().Name, std::exchange(m_error, nullptr));
}

bool RoutineRun::RunsIn(const Component& component) const {
    return std::any_of(m_callStack.begin(), m_callStack.end(),
                       [&](Routine::Handle part) { return part.promise().MemberOf == &component; });
}

void RoutineRun::EndOn(const Component& component, bool destroyed) {
    if (!component.m_inRoutines) return;
    const auto running = g_running;
    for (const auto& run : running)
        if (run->m_host == &component || (destroyed && run->RunsIn(component))) run->End();
}
