#pragma once

#include <chrono>
#include <future>
#include <vector>

#include "engine/device/PendingOperation.h"

// Runs a slow function on a worker thread. The function must use nothing but what it captures by value:
//     BackgroundTask<Picture> picture([file] { return Read(file); });
//     co_await Until{[&] { return picture.Done(); }};
//     Show(picture.Take());
template <class T>
class BackgroundTask {
public:
    template <class Work>
    explicit BackgroundTask(Work work) : m_result(std::async(std::launch::async, std::move(work))) {}
    BackgroundTask(BackgroundTask&&) = default;
    BackgroundTask& operator=(BackgroundTask&&) = default;
    ~BackgroundTask() {
        std::erase_if(s_dropped, IsDone);
        if (m_result.valid() && !Done()) s_dropped.push_back(std::move(m_result));  // its destructor would block
    }

    bool Done() const { return IsDone(m_result); }
    T Take() { return m_result.get(); }  // can be called once; rethrows an exception of the function

private:
    static bool IsDone(const std::future<T>& result) {
        return result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }

    PendingOperation m_awaited;
    std::future<T> m_result;
    static inline std::vector<std::future<T>> s_dropped;  // abandoned work, for which the process waits at exit
};
