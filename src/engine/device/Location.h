#pragma once

#include <memory>

// Interface to the device's location service. The base class itself stands for a device without one.
class Location {
public:
    enum class Status { Stopped, Initialising, Running, Failed };

    virtual ~Location() = default;
    virtual bool Enabled() { return false; }  // whether the user has switched the location service on
    virtual void Start() {}
    virtual void Stop() {}
    virtual Status State() { return Status::Failed; }
    virtual float Latitude() { return 0; }   // last position, in degrees
    virtual float Longitude() { return 0; }  // last position, in degrees

    // By default the desktop's location service; the app may set another implementation.
    static std::unique_ptr<Location> Device;
};
