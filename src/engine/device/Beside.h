#pragma once

#include <chrono>
#include <future>
#include <vector>

#include "engine/device/Awaited.h"

// Work beside the main thread, for what takes long and needs nothing but what it is given:
//     Beside<Picture> picture([file] { return Read(file); });
//     co_await Until{[&] { return picture.Done(); }};
//     Show(picture.Take());
template <class T>
class Beside {
public:
    template <class Work>
    explicit Beside(Work work) : m_result(std::async(std::launch::async, std::move(work))) {}
    Beside(Beside&&) = default;
    Beside& operator=(Beside&&) = default;
    ~Beside() {
        std::erase_if(s_dropped, IsDone);
        if (m_result.valid() && !Done()) s_dropped.push_back(std::move(m_result));  // its end would wait
    }

    bool Done() const { return IsDone(m_result); }
    T Take() { return m_result.get(); }  // once; throws what the work has thrown

private:
    static bool IsDone(const std::future<T>& result) {
        return result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }

    Awaited m_awaited;
    std::future<T> m_result;
    static inline std::vector<std::future<T>> s_dropped;  // the process waits for these when it ends
};
