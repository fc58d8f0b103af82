#include "screens/room/ProjectImage.h"

#include "core/Messages.h"
#include "data/Media.h"
#include "editor/RoomManager.h"
#include "engine/device/Screen.h"
#include "engine/draw/Draw.h"

namespace {

constexpr int WIDTH = Projekt::ProjectIconWidth, HEIGHT = Projekt::ProjectIconHeight;
constexpr vec2 SHAPE(WIDTH, HEIGHT);

}

vec2 ProjectImage::TileSize() {
    const vec2 screen(Screen::Size());
    return SHAPE * std::min(screen.x / SHAPE.x, screen.y / SHAPE.y);
}

Picture ProjectImage::Tile() {
    const vec2 size = TileSize(), low = (vec2(Screen::Size()) - size) / 2.0f;
    const Picture middle = Draw::Read(int(low.x), int(low.y), int(size.x), int(size.y));
    Picture tile(WIDTH, HEIGHT);
    for (int y = 0; y < HEIGHT; ++y)
        for (int x = 0; x < WIDTH; ++x) tile.Set(x, y, middle.Sample(vec2(x, y) / SHAPE));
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
