#pragma once

#include "engine/device/Machine.h"

// Guard object: while it lives, the app takes the machine for a handheld device, whose screen can be turned.
class HeldDevice {
public:
    HeldDevice() { Machine::This().Kind = Machine::Type::Handheld; }
    HeldDevice(const HeldDevice&) = delete;
    ~HeldDevice() { Machine::This().Kind = m_before; }

private:
    const Machine::Type m_before = Machine::This().Kind;
};
