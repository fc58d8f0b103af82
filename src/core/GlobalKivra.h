#pragma once

#include "core/GenericSingleton.h"

// Runs coroutines that must outlive the screen which starts them, or that belong to no component:
//     GlobalKivra::Instance()->Start(UploadToCloud());
// The object of this component always stays active: an inactive object ends its coroutines.
class GlobalKivra : public GenericSingleton<GlobalKivra> {
public:
    static void Describe(Kind& kind);
};
