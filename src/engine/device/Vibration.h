#pragma once

#include <memory>

// Interface to the device's vibration, for short haptic feedback. The base class itself stands for a device without it.
class Vibration {
public:
    virtual ~Vibration() = default;
    virtual bool Supported() { return false; }
    virtual void Pulse() {}

    // By default a device that cannot vibrate; the app may set another implementation.
    static inline std::unique_ptr<Vibration> Device = std::make_unique<Vibration>();
};
