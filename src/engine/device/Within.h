#pragma once

#include <chrono>
#include <future>
#include <optional>
#include <thread>

// Runs a call that may hang on a thread of its own, and waits for its answer no longer than this. The call has to own
// all that it uses, as it may outlive the caller.
template <class Call>
auto Within(double seconds, Call call) -> std::optional<decltype(call())> {
    std::packaged_task<decltype(call())()> task(std::move(call));
    auto answer = task.get_future();
    std::thread(std::move(task)).detach();
    if (answer.wait_for(std::chrono::duration<double>(seconds)) != std::future_status::ready) return std::nullopt;
    return answer.get();
}
