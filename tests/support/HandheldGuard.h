#pragma once

#include "engine/device/Machine.h"

// Guard object: while it lives, the app takes the machine for a handheld device, whose screen can be turned.
class HandheldGuard {
public:
    HandheldGuard() { Machine::This().Kind = Machine::Type::Handheld; }
    HandheldGuard(const HandheldGuard&) = delete;
    ~HandheldGuard() { Machine::This().Kind = m_before; }

private:
    const Machine::Type m_before = Machine::This().Kind;
};
