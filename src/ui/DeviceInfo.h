#pragma once

#include "base/I18n.h"
#include "engine/scene/Kind.h"

// Writes facts about the device into the Text on the same object: what support needs to know.
class DeviceInfo : public Component {
public:
    // Start it on an object that is always active, such as that of GlobalKivra.
    Routine CollectInfo();
    static std::vector<std::pair<I18n_String, std::string>> Facts();  // label and value
    static void Describe(Kind& kind);
};
