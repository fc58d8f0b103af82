#pragma once

#include "engine/device/Machine.h"

// While it lives the app runs on a device that can be turned.
class HeldDevice {
public:
    HeldDevice() { Machine::This().Kind = Machine::Type::Handheld; }
    HeldDevice(const HeldDevice&) = delete;
    ~HeldDevice() { Machine::This().Kind = m_before; }

private:
    const Machine::Type m_before = Machine::This().Kind;
};
