#include "engine/ui/Image.h"

#include <bit>

#include "engine/resources/ResourceText.h"

REGISTER_COMPONENT(Image)
REGISTER_COMPONENT(RawImage)
REGISTER_COMPONENT(Icon)

namespace {

constexpr int LARGEST_IN_ATLAS = 512;  // pixels

// Returns the largest box within `box` that has the aspect ratio of `shape`.
Area WithShape(Area box, vec2 shape) {
    if (shape.x <= 0 || shape.y <= 0) return box;
    const vec2 size = shape * std::min(box.Size.x / shape.x, box.Size.y / shape.y);
    return {box.Centre() - size * 0.5f, size};
}

// Returns the size in which an icon is drawn. An icon that grows would need a new picture in each frame. So large icons
// are drawn in few sizes and scaled down: four sizes per doubling, or only one for icons with a texture and mip maps of
// their own.
glm::ivec2 DrawnFor(glm::ivec2 size) {
    constexpr int EXACT = 128, LARGEST = 1024;
    const int longest = std::max(size.x, size.y);
    if (longest <= EXACT) return size;
    const int doubled = int(std::bit_ceil(unsigned(longest))), step = doubled / 8;
    const int drawn = Atlas::IsLarge(size) ? std::min(doubled, LARGEST) : (longest + step - 1) / step * step;
    return glm::round(vec2(size) * (float(drawn) / float(longest)));
}

Atlas::Entry EntryOf(const std::shared_ptr<Svg>& icon, glm::ivec2 shown) {
    const glm::ivec2 size = DrawnFor(shown);
    return Atlas::Get({icon.get(), {size.x, size.y}}, icon, [&]() -> Atlas::Image { return {icon->Draw(size)}; });
}

// Returns the picture of a sprite: from the atlas, in its size on the screen, or from its own texture if it is large.
Atlas::Entry EntryOf(const Sprite& sprite, vec2 pixels) {
    const auto& texture = sprite.Whole;
    if (sprite.Vector) {
        const vec2 shape = sprite.Vector->Size(), share = pixels / shape;
        return EntryOf(sprite.Vector, glm::round(shape * std::max(share.x, share.y)));
    }
    const vec2 whole(texture->Size());
    if (texture->Pixels().Empty() || sprite.Part.Size.x > LARGEST_IN_ATLAS || sprite.Part.Size.y > LARGEST_IN_ATLAS)
        return {texture, {sprite.Part.Low / whole, sprite.Part.Size / whole}, glm::ivec2(sprite.Part.Size)};
    const glm::ivec2 low(sprite.Part.Low), full(sprite.Part.Size);
    const glm::ivec2 size = glm::clamp(glm::ivec2(glm::round(pixels)), glm::ivec2(1), full);
    const Atlas::Key key{texture.get(), {low.x << 16 | low.y, full.x << 16 | full.y, size.x, size.y}};
    return Atlas::Get(key, texture, [&]() -> Atlas::Image {
        Picture part = texture->Pixels().Part(low, full);
        return {size == full ? std::move(part) : part.Shrunk(size)};
    });
}

// Fills the sector of a box that covers `share` of a full turn, clockwise from the top, as a triangle fan.
void FillTurn(Painter& painter, Area box, float share, Colour colour, const Atlas::Entry& entry) {
    std::vector<vec2> points{vec2(0.5f)};
    const auto edge = [](float angle) {
        const vec2 direction(std::sin(angle), std::cos(angle));
        return vec2(0.5f) + direction * 0.5f / std::max(std::abs(direction.x), std::abs(direction.y));
    };
    const float whole = glm::radians(360.0f), end = share * whole;
    points.push_back(edge(0));
    for (int corner = 0; corner < 4; ++corner)
        if (const float angle = whole * float(corner * 2 + 1) / 8; angle < end) points.push_back(edge(angle));
    points.push_back(edge(end));
    std::vector<std::uint32_t> triangles;
    for (std::uint32_t i = 1; i + 1 < points.size(); ++i) triangles.insert(triangles.end(), {0, i, i + 1});
    painter.Fill(box, points, triangles, colour, entry);
}

}

void Image::Describe(Kind& kind) {
    Graphic::Describe(kind);
    kind.Property("sprite", &Image::Sprite);
    kind.Property("keep-aspect", &Image::KeepAspect);
    kind.Property("fill", &Image::Fill);
}

void Image::Paint(Painter& painter) {
    Area box = HostRect().Box();
    if (*Fill <= 0) return;
    if (!*Sprite) {
        if (*Fill >= 1) return painter.Fill(box, TintedColor());
        return FillTurn(painter, box, Fill, TintedColor(), {nullptr, Atlas::White()});
    }
    const auto& sprite = **Sprite;
    if (sprite.Border == vec4(0) || *Fill < 1) {
        if (KeepAspect) box = WithShape(box, sprite.Part.Size);
        const Atlas::Entry entry = EntryOf(sprite, box.Size * painter.Scale());
        if (*Fill >= 1) return painter.Show(box, TintedColor(), entry);
        return FillTurn(painter, box, Fill, TintedColor(), entry);
    }

    const float unitsPerPixel = sprite.UnitsPer100Pixels / 100;
    const Atlas::Entry entry = EntryOf(sprite, sprite.Part.Size * unitsPerPixel * painter.Scale());
    const vec2 low = vec2(sprite.Border[0], sprite.Border[3]), high = vec2(sprite.Border[2], sprite.Border[1]);
    // If the box is too small for the borders, all of them shrink by the same factor, so that round corners stay round.
    const vec2 taken = (low + high) * unitsPerPixel;
    float shrink = 1;
    for (int axis = 0; axis < 2; ++axis)
        if (taken[axis] > box.Size[axis]) shrink = std::min(shrink, box.Size[axis] / taken[axis]);
    const vec2 lowUnits = low * unitsPerPixel * shrink, highUnits = high * unitsPerPixel * shrink;
    const vec2 unitEdges[] = {box.Low, box.Low + lowUnits, box.High() - highUnits, box.High()};
    const vec2 part = entry.Part.Size / sprite.Part.Size;
    const vec2 partEdges[] = {entry.Part.Low, entry.Part.Low + low * part, entry.Part.High() - high * part,
                              entry.Part.High()};
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x) {
            const Area cell{{unitEdges[x].x, unitEdges[y].y},
                            {unitEdges[x + 1].x - unitEdges[x].x, unitEdges[y + 1].y - unitEdges[y].y}};
            if (cell.Size.x <= 0 || cell.Size.y <= 0) continue;
            painter.Fill(cell, TintedColor(), entry.Page,
                         {{partEdges[x].x, partEdges[y].y},
                          {partEdges[x + 1].x - partEdges[x].x, partEdges[y + 1].y - partEdges[y].y}});
        }
}

void RawImage::Describe(Kind& kind) {
    Graphic::Describe(kind);
    kind.Property("texture", &RawImage::Texture);
}

void RawImage::Paint(Painter& painter) {
    if (*Texture)
        painter.Fill(HostRect().Box(), TintedColor(), Texture);
    else
        painter.Fill(HostRect().Box(), TintedColor());
}

void Icon::Describe(Kind& kind) {
    Graphic::Describe(kind);
    kind.Property("icon", &Icon::Icon);
}

void Icon::Paint(Painter& painter) {
    if (!*Icon) return;
    const Area box = WithShape(HostRect().Box(), (*Icon)->Size());
    const glm::ivec2 size(glm::round(box.Size * painter.Scale()));
    if (size.x <= 0 || size.y <= 0) return;
    painter.Show(box, TintedColor(), EntryOf(*Icon, size));
}
