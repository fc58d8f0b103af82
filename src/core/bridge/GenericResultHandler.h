#pragma once

#include <condition_variable>
#include <exception>
#include <memory>
#include <mutex>
#include <optional>
#include <stdexcept>
#include <thread>

// The thread that runs main() and the frame loop.
inline const std::thread::id MAIN_THREAD = std::this_thread::get_id();
inline bool OnMainThread() { return std::this_thread::get_id() == MAIN_THREAD; }

// The result of an asynchronous operation, which any thread may set. Copies share the same result. Coroutines wait with
//     co_await Until{[&] { return answer.Done(); }};
template <class T>
class GenericResultHandler {
public:
    // Only the first call of SetResult or SetError has an effect.
    void SetResult(T result) const {
        Finish([&] { m_state->Result = std::move(result); });
    }
    void SetError(std::exception_ptr error) const {
        Finish([&] { m_state->Error = std::move(error); });
    }

    bool Done() const {
        const std::lock_guard lock(m_state->Mutex);
        return m_state->Done();
    }
    // Blocks until the result is set, and rethrows an error that was set instead. On the main thread, throws instead of
    // blocking: most operations need the main thread to finish.
    T Result() const {
        std::unique_lock lock(m_state->Mutex);
        if (!m_state->Done() && OnMainThread())
            throw std::logic_error("the main thread must not wait for an answer that is not there");
        m_state->Delivered.wait(lock, [&] { return m_state->Done(); });
        if (m_state->Error) std::rethrow_exception(m_state->Error);
        return *m_state->Result;
    }

private:
    struct State {
        std::mutex Mutex;
        std::condition_variable Delivered;
        std::optional<T> Result;
        std::exception_ptr Error;
        bool Done() const { return Result || Error; }
    };

    template <class Deliver>
    void Finish(Deliver deliver) const {
        const std::lock_guard lock(m_state->Mutex);
        if (!m_state->Done()) deliver();
        m_state->Delivered.notify_all();
    }

    std::shared_ptr<State> m_state = std::make_shared<State>();
};
