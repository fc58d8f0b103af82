#pragma once

#include <chrono>
#include <functional>
#include <thread>

// Waits for the result of another thread or process. Returns false if `condition` does not hold within `seconds`. With
// a running App use App::StepUntil, which also runs its frames.
inline bool Wait(const std::function<bool()>& condition, int seconds = 10) {
    for (int i = 0; i < seconds * 1000 && !condition(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return condition();
}
