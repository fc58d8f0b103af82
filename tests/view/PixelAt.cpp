#include "view/PixelAt.h"

#include "engine/draw/Draw.h"

unsigned PixelAt(vec2 point) {
    const Picture pixel = Draw::Read(int(point.x), int(point.y), 1, 1);
    return unsigned(pixel.Data()[0]) << 16 | unsigned(pixel.Data()[1]) << 8 | pixel.Data()[2];
}
