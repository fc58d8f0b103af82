#include "core/GlobalKivra.h"

#include "core/bridge/KivraMainThreadDispatcher.h"

void GlobalKivra::AtEndOfFrame(std::function<void()> action) { Start(Wait(std::move(action))); }

Routine GlobalKivra::Wait(std::function<void()> action) {
    co_await EndOfFrame{};
    action();
}

void GlobalKivra::Describe(Kind& kind) { kind.Brings<KivraMainThreadDispatcher>(); }
