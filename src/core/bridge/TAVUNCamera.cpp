#include "core/bridge/TAVUNCamera.h"

#include "core/GlobalKivra.h"

namespace {

void Deliver(TAVUNCamera::Pictures pictures) {
    std::erase_if(pictures, [](const PictureFile& file) { return file.Bytes.empty() && file.Path.empty(); });
    TAVUNCamera::PictureTaken.Raise(pictures);
}

void LetChoose() { TAVUNCamera::ChooseFiles ? TAVUNCamera::ChooseFiles(Deliver) : Deliver({}); }

Routine Poll() {
    while (DeviceCamera::Device->Poll()) co_await NextFrame{};
}

}

bool TAVUNCamera::OpenCamera(bool savePicture, bool scalePicture) {
    DeviceCamera::Title = Title.Text();
    const bool opened = DeviceCamera::Device->Open(savePicture, scalePicture,
                                                   {.Picked = [] { PicturesPicked.Raise(); },
                                                    .Taken = Deliver,
                                                    .Denied = [] { AccessDenied.Raise(); },
                                                    .Missing = LetChoose});
    if (opened)
        GlobalKivra::Instance()->Start(Poll());
    else
        LetChoose();
    return opened || ChooseFiles;
}
