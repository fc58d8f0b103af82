#include "screens/shared/ProjectTile.h"

#include "data/Projekt.h"
#include "engine/draw/Draw.h"

namespace {

constexpr int WIDTH = Projekt::ProjectIconWidth, HEIGHT = Projekt::ProjectIconHeight;
constexpr vec2 SHAPE(WIDTH, HEIGHT);

}

vec2 ProjectTile::Size(vec2 part) { return SHAPE * std::min(part.x / SHAPE.x, part.y / SHAPE.y); }

Picture ProjectTile::Take(vec2 part) {
    const vec2 size = Size(part), low = (part - size) / 2.0f;
    const Picture middle = Draw::Read(int(low.x), int(low.y), int(size.x), int(size.y));
    Picture tile(WIDTH, HEIGHT);
    for (int y = 0; y < HEIGHT; ++y)
        for (int x = 0; x < WIDTH; ++x) tile.Set(x, y, middle.Sample(vec2(x, y) / SHAPE));
    return tile;
}
