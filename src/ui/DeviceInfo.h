#pragma once

#include "base/I18n.h"
#include "engine/scene/Kind.h"

// Fills the text beside it with facts about the device, for the people who help users.
class DeviceInfo : public Component {
public:
    // To be started on GlobalKivra.
    Routine CollectInfo();
    static std::vector<std::pair<I18n_String, std::string>> Facts();  // label and value
    static void Describe(Kind& kind);
};
