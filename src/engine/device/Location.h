#pragma once

#include <memory>

// Where the device is. This base class is the answer of a device that cannot tell.
class Location {
public:
    enum class Status { Stopped, Initialising, Running, Failed };

    virtual ~Location() = default;
    virtual bool Enabled() { return false; }  // the user has switched the location service on
    virtual void Start() {}
    virtual void Stop() {}
    virtual Status State() { return Status::Failed; }
    virtual float Latitude() { return 0; }  // of the last position, degrees
    virtual float Longitude() { return 0; }

    // At first the desktop's location service; the app may plug in something better.
    static std::unique_ptr<Location> Device;
};
