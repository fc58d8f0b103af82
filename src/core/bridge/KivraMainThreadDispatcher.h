#pragma once

#include <functional>
#include <variant>

#include "core/bridge/GenericResultHandler.h"
#include "engine/scene/Kind.h"

// Runs functions for other threads on the main thread, the only one that may access the scene. Queued functions run in
// the next frame, in order. Meant for device plug-ins that call back on threads of their own.
class KivraMainThreadDispatcher : public Component {
public:
    static void Enqueue(std::function<void()> action);
    // Like Enqueue, but when called on the main thread, runs the function at once.
    static void Dispatch(std::function<void()> action);
    // Like Enqueue and Dispatch, but also hand over the return value of the function or its exception. The result of a
    // void function is a std::monostate.
    template <class Function>
    static auto EnqueueAsync(Function function) {
        return Answered(Enqueue, std::move(function));
    }
    template <class Function>
    static auto DispatchAsync(Function function) {
        return Answered(Dispatch, std::move(function));
    }

    // Runs the queued functions. If one throws, the remaining ones run in the next frame.
    void OnFrame() override;

private:
    template <class Function>
    static auto Answered(void (*run)(std::function<void()>), Function function) {
        using T = std::invoke_result_t<Function>;
        constexpr bool silent = std::is_void_v<T>;
        GenericResultHandler<std::conditional_t<silent, std::monostate, T>> answer;
        run([answer, function = std::move(function)]() mutable {
            try {
                if constexpr (silent) {
                    function();
                    answer.SetResult({});
                } else {
                    answer.SetResult(function());
                }
            } catch (...) {
                answer.SetError(std::current_exception());
            }
        });
        return answer;
    }
};
