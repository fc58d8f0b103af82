#include "core/bridge/TAVUNCamera.h"

#include <memory>

#include "core/GlobalKivra.h"
#include "engine/base/Clock.h"
#include "engine/device/DeviceCamera.h"

namespace {

constexpr double PATIENCE = 60;  // seconds from the user's choice to the pictures

void Deliver(bool& delivered, TAVUNCamera::Pictures pictures) {
    if (std::exchange(delivered, true)) return;
    TAVUNCamera::PictureTaken.Raise(pictures);
}

Routine EndWait(std::shared_ptr<bool> delivered) {
    const double end = Clock::Now() + PATIENCE;
    co_await Until{[&] { return *delivered || Clock::Now() >= end; }};
    Deliver(*delivered, std::nullopt);
}

}

bool TAVUNCamera::OpenCamera(bool savePicture, bool scalePicture) {
    const auto delivered = std::make_shared<bool>(false);
    return DeviceCamera::Device->Open(savePicture, scalePicture,
                                      {.picked =
                                           [delivered] {
                                               PicturesPicked.Raise();
                                               GlobalKivra::Instance()->Start(EndWait(delivered));
                                           },
                                       .taken =
                                           [delivered](std::vector<std::string> files) {
                                               std::erase(files, "");
                                               Deliver(*delivered,
                                                       files.empty() ? Pictures() : Pictures(std::move(files)));
                                           },
                                       .denied =
                                           [delivered] {
                                               *delivered = true;
                                               AccessDenied.Raise();
                                           }});
}
