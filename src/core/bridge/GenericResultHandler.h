#pragma once

#include <condition_variable>
#include <exception>
#include <memory>
#include <mutex>
#include <optional>
#include <stdexcept>
#include <thread>

// The thread that runs the frame loop, and every program's start.
inline const std::thread::id MAIN_THREAD = std::this_thread::get_id();
inline bool OnMainThread() { return std::this_thread::get_id() == MAIN_THREAD; }

// A value that somebody delivers later, perhaps from another thread. Copies wait for the same one. Routines wait with
//     co_await Until{[&] { return answer.Done(); }};
template <class T>
class GenericResultHandler {
public:
    // The first delivery counts.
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
    // Waits for it. Throws on the main thread when it is not there yet: most deliveries need that thread. Throws the
    // error, too, if there was one.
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
