#pragma once

#include <chrono>
#include <functional>
#include <thread>

// Waits for what other threads or processes do. False when it has not come to that by then. Where an App runs, its
// StepUntil does this.
inline bool Wait(const std::function<bool()>& condition, int seconds = 10) {
    for (int i = 0; i < seconds * 1000 && !condition(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return condition();
}
