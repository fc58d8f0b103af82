#pragma once

#include "base/I18n.h"
#include "engine/scene/Kind.h"

// Shows what support needs to know about the device, in the Text on the same object.
class DeviceInfo : public Component {
public:
    // Start this routine on an object that is always active, such as that of GlobalKivra.
    Routine CollectInfo();
    static std::vector<std::pair<I18n_String, std::string>> Facts();  // label and value
    static void Describe(Kind& kind);
};
