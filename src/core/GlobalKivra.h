#pragma once

#include "core/GenericSingleton.h"

// Runs routines that outlive the screen or belong to no component:
//     GlobalKivra::Instance()->Start(UploadToCloud());
// Its object is always active.
class GlobalKivra : public GenericSingleton<GlobalKivra> {
public:
    // Calls it once the running frame has been drawn: what rebuilds the building waits until all have seen the tap.
    void AtEndOfFrame(std::function<void()> action);

    static void Describe(Kind& kind);

private:
    Routine Wait(std::function<void()> action);
};
