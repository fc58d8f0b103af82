#pragma once

#include <functional>
#include <variant>

#include "core/bridge/GenericResultHandler.h"
#include "engine/scene/Kind.h"

// Lets other threads have something done on the main thread, where alone the scene may be touched. It happens in the
// next frame, in the order of asking. Plug-ins of a device that call back on threads of their own need it.
class KivraMainThreadDispatcher : public Component {
public:
    static void Enqueue(std::function<void()> action);
    // On the main thread at once.
    static void Dispatch(std::function<void()> action);
    // The same, with an answer: the value of the function, or its error. Without a value it is a std::monostate.
    template <class Function>
    static auto DispatchAsync(Function function) {
        using T = std::invoke_result_t<Function>;
        constexpr bool silent = std::is_void_v<T>;
        GenericResultHandler<std::conditional_t<silent, std::monostate, T>> answer;
        Dispatch([answer, function = std::move(function)]() mutable {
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

    // After an error the rest is done in the next frame.
    void OnFrame() override;
};
