#include "core/GlobalKivra.h"

#include "core/bridge/KivraMainThreadDispatcher.h"

void GlobalKivra::Describe(Kind& kind) { kind.Requires<KivraMainThreadDispatcher>(); }
