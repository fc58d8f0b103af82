#pragma once

#include <chrono>
#include <future>
#include <vector>

#include "engine/device/Awaited.h"

// Runs a slow function on a worker thread. The function must use nothing but what it captures by value:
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
        if (m_result.valid() && !Done()) s_dropped.push_back(std::move(m_result));  // its destructor would block
    }

    bool Done() const { return IsDone(m_result); }
    T Take() { return m_result.get(); }  // can be called once; rethrows an exception of the function

private:
    static bool IsDone(const std::future<T>& result) {
        return result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }

    Awaited m_awaited;
    std::future<T> m_result;
    static inline std::vector<std::future<T>> s_dropped;  // abandoned work, for which the process waits at exit
};
