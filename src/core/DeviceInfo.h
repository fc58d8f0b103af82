#pragma once

#include "engine/scene/Kind.h"

// Fills the text beside it with facts about the device, for the people who help users.
class DeviceInfo : public Component {
public:
    // To be started on GlobalKivra.
    Routine CollectInfo();
    static void Describe(Kind& kind);
};
