#include "screens/room/ProjectImage.h"

#include "core/Messages.h"
#include "data/Media.h"
#include "editor/RoomManager.h"
#include "engine/device/Screen.h"
#include "engine/draw/Draw.h"

Picture ProjectImage::Tile() {
    constexpr int WIDTH = Projekt::ProjectIconWidth, HEIGHT = Projekt::ProjectIconHeight;
    const vec2 screen(Screen::Size()), shape(WIDTH, HEIGHT);
    const vec2 size = shape * std::min(screen.x / shape.x, screen.y / shape.y), low = (screen - size) / 2.0f;
    const Picture middle = Draw::Read(int(low.x), int(low.y), int(size.x), int(size.y));
    Picture tile(WIDTH, HEIGHT);
    for (int y = 0; y < HEIGHT; ++y)
        for (int x = 0; x < WIDTH; ++x) tile.Set(x, y, middle.Sample(vec2(x, y) / shape));
    return tile;
}

Routine ProjectImage::TakeScreenshot(Ref<Object> button, Ref<Projekt> project) {
    button->Active = false;
    co_await EndOfFrame{};
    const Picture picture = Draw::Read(0, 0, Screen::Size().x, Screen::Size().y);
    button->Active = true;
    {
        const LoadingScreen loading("Screenshot wird gespeichert");
        co_await EndOfFrame{};
        if (!project || !project->AddFoto(picture.EncodeJpeg(70))) co_return;  // the log has told why
    }
    RoomManager::Instance()->Tell("Screenshot wurde gespeichert!");
}
