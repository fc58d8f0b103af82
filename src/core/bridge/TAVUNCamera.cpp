#include "core/bridge/TAVUNCamera.h"

#include <memory>

#include "core/GlobalKivra.h"
#include "core/Messages.h"
#include "engine/base/Clock.h"
#include "engine/device/Beside.h"
#include "engine/resources/Picture.h"

namespace {

constexpr double PATIENCE = 60;  // seconds from the user's choice to the pictures
constexpr int LONGEST = 1024;    // pixels of a side, when they are scaled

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

// Not every camera scales them, or holds them upright.
Routine Deliver(std::vector<PictureFile> files, int longest) {
    std::optional<LoadingScreen> loading;
    if (files.size() > 1) loading.emplace(I18n_String("Lade Fotos", "Loading photos"));
    for (PictureFile& file : files) {
        Beside<std::string> jpeg([bytes = file.Bytes, longest] { return Picture::AsJpeg(bytes, longest); });
        co_await Until{[&] { return jpeg.Done(); }};
        if (std::string upright = jpeg.Take(); !upright.empty()) file.Bytes = std::move(upright);
    }
    TAVUNCamera::PictureTaken.Raise(std::move(files));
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
    answers.taken = [answered, scalePicture](std::vector<PictureFile> files) {
        std::erase_if(files, [](const PictureFile& file) { return file.Bytes.empty(); });
        if (files.empty()) return GiveUp(*answered);
        if (std::exchange(*answered, true)) return;
        GlobalKivra::Instance()->Start(Deliver(std::move(files), scalePicture ? LONGEST : 0));
    };
    answers.denied = [answered] {
        *answered = true;
        AccessDenied.Raise();
    };
    answers.missing = [answered, taken = answers.taken] { ChooseFiles ? ChooseFiles(taken) : GiveUp(*answered); };
    const auto missing = answers.missing;
    DeviceCamera::Title = Title.Text();
    const bool opened = DeviceCamera::Device->Open(savePicture, scalePicture, std::move(answers));
    if (opened)
        GlobalKivra::Instance()->Start(Poll());
    else
        missing();
    return opened || ChooseFiles;
}
