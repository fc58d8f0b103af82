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
        Finish([&] { m_state->result = std::move(result); });
    }
    void SetError(std::exception_ptr error) const {
        Finish([&] { m_state->error = std::move(error); });
    }

    bool Done() const {
        const std::lock_guard lock(m_state->mutex);
        return m_state->Done();
    }
    // Waits for it. Throws on the main thread when it is not there yet: most deliveries need that thread. Throws the
    // error, too, if there was one.
    T Result() const {
        std::unique_lock lock(m_state->mutex);
        if (!m_state->Done() && OnMainThread())
            throw std::logic_error("the main thread must not wait for an answer that is not there");
        m_state->delivered.wait(lock, [&] { return m_state->Done(); });
        if (m_state->error) std::rethrow_exception(m_state->error);
        return *m_state->result;
    }

private:
    struct State {
        std::mutex mutex;
        std::condition_variable delivered;
        std::optional<T> result;
        std::exception_ptr error;
        bool Done() const { return result || error; }
    };

    template <class Deliver>
    void Finish(Deliver deliver) const {
        const std::lock_guard lock(m_state->mutex);
        if (!m_state->Done()) deliver();
        m_state->delivered.notify_all();
    }

    std::shared_ptr<State> m_state = std::make_shared<State>();
};
