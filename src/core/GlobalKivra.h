#pragma once

#include "core/GenericSingleton.h"

// Runs routines that outlive the screen or belong to no component:
//     GlobalKivra::Instance()->Start(UploadToCloud());
// Its object is always active.
class GlobalKivra : public GenericSingleton<GlobalKivra> {
public:
    static void Describe(Kind& kind);
};
