#include "screens/room/ProjectImage.h"

#include "core/Messages.h"
#include "data/Media.h"
#include "editor/RoomManager.h"
#include "engine/device/Screen.h"
#include "engine/draw/Draw.h"

Routine ProjectImage::TakeScreenshot(Ref<Object> button, Ref<Projekt> project) {
    button->Active = false;
    co_await EndOfFrame{};
    const Picture picture = Draw::Read(0, 0, Screen::Size().x, Screen::Size().y);
    button->Active = true;
    {
        const LoadingScreen loading({"Screenshot wird gespeichert", "Saving screenshot"});
        co_await EndOfFrame{};
        if (!project || !project->AddFoto(picture.EncodeJpeg(70))) co_return;  // the log has told why
    }
    RoomManager::Instance()->Tell({"Screenshot wurde gespeichert!", "Screenshot saved!"});
}
