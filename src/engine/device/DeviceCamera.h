#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <vector>

// A photo just taken, with its bytes, or a file that the user has chosen, with its path. Files are read only when they
// are needed, as a hundred of them would not fit into memory.
struct PictureFile {
    std::string Bytes = {};
    std::filesystem::path Path = {};

    std::string Read() const;  // normally JPEG or PNG; empty if unreadable. May be slow, as from a network drive
    bool operator==(const PictureFile&) const = default;
};

// Interface to the device's camera. The base class itself stands for a device without one.
class DeviceCamera {
public:
    // Callbacks for the result of Open(), called by Poll(). Another Open() drops those that are still pending.
    struct Answers {
        std::function<void()> Picked;                               // the user has finished; Taken follows
        std::function<void(std::vector<PictureFile> files)> Taken;  // no files if the user has cancelled
        std::function<void()> Denied;                               // the user has refused access to the camera
        std::function<void()> Missing;                              // the camera is not available after all
    };

    virtual ~DeviceCamera() = default;
    // False if there is no camera; then no callback is called.
    virtual bool Open([[maybe_unused]] bool saveToGallery, [[maybe_unused]] bool scaleDown, Answers) { return false; }
    // Calls the callbacks that are due. After Open(), call this once a frame until it returns false.
    virtual bool Poll() { return false; }

    // By default a substitute: the desktop's dialog for choosing picture files. The app may set a real camera.
    static std::unique_ptr<DeviceCamera> Device;
    static inline std::string Title;   // title of the dialog for picture files
    static inline std::string Window;  // identifier of the dialog's parent window, such as "x11:1a"; may be empty
};
