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

std::shared_ptr<bool> s_latest;  // of the camera opened last: whether it has answered

void GiveUp(bool& answered) {
    if (!std::exchange(answered, true)) TAVUNCamera::PictureTaken.Raise(std::nullopt);
}

// Who has opened the camera again waits for the new pictures, and must not be told that the old ones never came.
Routine EndWait(std::shared_ptr<bool> answered) {
    const double end = Clock::Now() + PATIENCE;
    co_await Until{[&] { return *answered || Clock::Now() >= end; }};
    if (answered == s_latest) GiveUp(*answered);
}

// Not every camera does this by itself. One a frame, as it takes a while.
Routine DeliverScaled(std::vector<std::string> files) {
    std::optional<LoadingScreen> loading;
    if (files.size() > 1) loading.emplace(I18n_String("Lade Fotos", "Loading pictures"));
    for (std::string& file : files) {
        Picture picture;
        if (!picture.Decode(file, LONGEST) || picture.OriginalSize() == picture.Size()) continue;
        file = picture.EncodeJpeg(QUALITY);
        co_await EndOfFrame{};
    }
    TAVUNCamera::PictureTaken.Raise(std::move(files));
}

void TellThatThereIsNone() {
    Tell(
        {"Auf diesem Gerät gibt es weder eine Kamera noch einen Dialog, in dem Sie Bilddateien auswählen können. "
         "Einen solchen Dialog hat zum Beispiel das Programm \"zenity\".",
         "This device has neither a camera nor a dialog in which you can choose picture files. The program \"zenity\", "
         "for example, has such a dialog."},
        {"Keine Kamera", "No camera"}, MessageType::Warning);
}

Routine Poll() {
    while (DeviceCamera::Device->Poll()) co_await NextFrame{};
}

}

bool TAVUNCamera::OpenCamera(bool savePicture, bool scalePicture) {
    const auto answered = s_latest = std::make_shared<bool>(false);
    DeviceCamera::Answers answers;
    answers.picked = [answered] {
        PicturesPicked.Raise();
        GlobalKivra::Instance()->Start(EndWait(answered));
    };
    answers.taken = [answered, scalePicture](std::vector<std::string> files) {
        std::erase(files, "");
        if (files.empty()) return GiveUp(*answered);
        if (std::exchange(*answered, true)) return;
        if (scalePicture)
            GlobalKivra::Instance()->Start(DeliverScaled(std::move(files)));
        else
            PictureTaken.Raise(std::move(files));
    };
    answers.denied = [answered] {
        *answered = true;
        AccessDenied.Raise();
    };
    answers.missing = [answered] {
        GiveUp(*answered);
        TellThatThereIsNone();
    };
    const bool opened = DeviceCamera::Device->Open(savePicture, scalePicture, std::move(answers));
    if (opened)
        GlobalKivra::Instance()->Start(Poll());
    else
        TellThatThereIsNone();
    return opened;
}
