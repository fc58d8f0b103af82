#pragma once

#include "core/GenericSingleton.h"

// Runs coroutines that must outlive the screen which starts them, or that belong to no component:
//     GlobalKivra::Instance()->Start(UploadToCloud());
// The object of this component is always active, so the coroutines never pause.
class GlobalKivra : public GenericSingleton<GlobalKivra> {
public:
    static void Describe(Kind& kind);
};
