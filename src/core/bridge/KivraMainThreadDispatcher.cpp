#include "core/bridge/KivraMainThreadDispatcher.h"

#include <deque>

namespace {

std::mutex s_mutex;
std::deque<std::function<void()>> s_waiting;

}

void KivraMainThreadDispatcher::Enqueue(std::function<void()> action) {
    const std::lock_guard lock(s_mutex);
    s_waiting.push_back(std::move(action));
}

void KivraMainThreadDispatcher::Dispatch(std::function<void()> action) {
    if (OnMainThread())
        action();
    else
        Enqueue(std::move(action));
}

// Runs only the actions that were queued before this frame. The mutex is unlocked while an action runs and is
// destroyed, as it may enqueue others.
void KivraMainThreadDispatcher::OnFrame() {
    std::unique_lock lock(s_mutex);
    for (std::size_t count = s_waiting.size(); count > 0; --count) {
        auto action = std::move(s_waiting.front());
        s_waiting.pop_front();
        lock.unlock();
        action();
        action = nullptr;
        lock.lock();
    }
}
