#pragma once

#include <memory>

// Short vibrations for feedback. This base class is the answer of a device that cannot vibrate.
class Vibration {
public:
    virtual ~Vibration() = default;
    virtual bool Supported() { return false; }
    virtual void Pulse() {}

    // The app may plug in something better.
    static inline std::unique_ptr<Vibration> Device = std::make_unique<Vibration>();
};
