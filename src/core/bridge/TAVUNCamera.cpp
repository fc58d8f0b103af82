#include "core/bridge/TAVUNCamera.h"

#include <memory>

#include "core/GlobalKivra.h"
#include "core/Messages.h"
#include "engine/base/Clock.h"
#include "engine/device/DeviceCamera.h"
#include "engine/resources/Picture.h"

namespace {

constexpr double PATIENCE = 60;  // seconds from the user's choice to the pictures
constexpr int LONGEST = 1024;    // pixels of a side, when they are scaled
constexpr int QUALITY = 90;

std::shared_ptr<bool> s_latest;  // of the camera opened last: whether it has delivered

void Deliver(bool& delivered, TAVUNCamera::Pictures pictures) {
    if (std::exchange(delivered, true)) return;
    TAVUNCamera::PictureTaken.Raise(pictures);
}

// Who has opened the camera again waits for the new pictures, and must not be told that the old ones never came.
Routine EndWait(std::shared_ptr<bool> delivered) {
    const double end = Clock::Now() + PATIENCE;
    co_await Until{[&] { return *delivered || Clock::Now() >= end; }};
    if (delivered == s_latest) Deliver(*delivered, std::nullopt);
}

// Not every camera does this by itself. One a frame, as it takes a while.
Routine DeliverScaled(std::shared_ptr<bool> delivered, std::vector<std::string> files) {
    std::optional<Messages::Loading> loading;
    if (files.size() > 1) loading.emplace(I18n_String("Lade Fotos", "Loading pictures"));
    for (std::string& file : files) {
        Picture picture;
        if (!picture.Decode(file, LONGEST) || picture.OriginalSize() == picture.Size()) continue;
        file = picture.EncodeJpeg(QUALITY);
        co_await EndOfFrame{};
    }
    Deliver(*delivered, std::move(files));
}

void TellThatThereIsNone() {
    Messages::ToUser->ShowMessageBox(
        {"Auf diesem Gerät gibt es weder eine Kamera noch einen Dialog, in dem Sie Bilddateien auswählen können. "
         "Einen solchen Dialog hat zum Beispiel das Programm \"zenity\".",
         "This device has neither a camera nor a dialog in which you can choose picture files. The program \"zenity\", "
         "for example, has such a dialog."},
        {"Keine Kamera", "No camera"}, PopUpStyle::OK, MessageType::Warning);
}

Routine Poll() {
    while (DeviceCamera::Device->Poll()) co_await NextFrame{};
}

}

bool TAVUNCamera::OpenCamera(bool savePicture, bool scalePicture) {
    const auto delivered = s_latest = std::make_shared<bool>(false);
    const bool opened = DeviceCamera::Device->Open(
        savePicture, scalePicture,
        {.picked =
             [delivered] {
                 PicturesPicked.Raise();
                 GlobalKivra::Instance()->Start(EndWait(delivered));
             },
         .taken =
             [delivered, scalePicture](std::vector<std::string> files) {
                 std::erase(files, "");
                 if (files.empty())
                     Deliver(*delivered, std::nullopt);
                 else if (scalePicture)
                     GlobalKivra::Instance()->Start(DeliverScaled(delivered, std::move(files)));
                 else
                     Deliver(*delivered, std::move(files));
             },
         .denied =
             [delivered] {
                 *delivered = true;
                 AccessDenied.Raise();
             },
         .missing =
             [delivered] {
                 Deliver(*delivered, std::nullopt);
                 TellThatThereIsNone();
             }});
    if (opened)
        GlobalKivra::Instance()->Start(Poll());
    else
        TellThatThereIsNone();
    return opened;
}
