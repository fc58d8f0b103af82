#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <vector>

// One that was taken has its bytes, one that was chosen is still to be read: a hundred have no room in memory.
struct PictureFile {
    std::string Bytes = {};
    std::filesystem::path Path = {};

    std::string Read() const;  // JPEG or PNG, if all is well; empty if it cannot be read. It may be far away.
    bool operator==(const PictureFile&) const = default;
};

// Takes photos. This base class is the answer of a device without a camera.
class DeviceCamera {
public:
    // All are called on the main thread, later or never.
    struct Answers {
        std::function<void()> Picked;                               // the user has finished
        std::function<void(std::vector<PictureFile> files)> Taken;  // none when given up
        std::function<void()> Denied;                               // the user does not allow it
        std::function<void()> Missing;                              // there turned out to be none
    };

    virtual ~DeviceCamera() = default;
    // False without a camera: no answer will come.
    virtual bool Open([[maybe_unused]] bool saveToGallery, [[maybe_unused]] bool scaleDown, Answers) { return false; }
    // Gives the answers that have come. Who has opened it calls this in every frame, until it is false.
    virtual bool Poll() { return false; }

    // At first the desktop's dialog in which the user chooses picture files; the app may plug in something better.
    static std::unique_ptr<DeviceCamera> Device;
    static inline std::string Title;   // of such a dialog
    static inline std::string Window;  // to which it belongs, as the desktop names it; empty: to none
};
