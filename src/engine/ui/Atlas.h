#pragma once

#include <functional>

#include "engine/resources/Texture.h"

// The texture atlas of the interface. Glyphs, icons and sprites share a few textures, the pages, so that a handful of
// draw calls is enough. Each picture is stored in about the size in pixels in which it is shown. A large picture has a
// texture of its own for as long as it is visible.
namespace Atlas {

// A picture in the atlas.
struct Entry {
    std::shared_ptr<Texture> Page;  // null for an empty picture, such as a blank
    Area Part;                      // texture coordinates from 0 to 1
    glm::ivec2 Size{0};             // pixels
    vec2 Offset{0};                 // pixels from the pen to the lower left corner, for glyphs
};

// Identifies a picture: the address of its resource, and four numbers for the glyph, part or size.
struct Key {
    const void* Of;
    std::array<int, 4> Form;
    bool operator==(const Key&) const = default;
};

struct Image {
    Picture Pixels;
    vec2 Offset{0};
};

// Returns the picture for a key. Calls `draw` if the atlas does not have the picture, or if `owner`, the resource, has
// been deleted since: another resource may then have the same address.
const Entry& Get(const Key& key, const std::shared_ptr<const void>& owner, const std::function<Image()>& draw);

bool IsLarge(glm::ivec2 size);

// Texture coordinates of a white spot, which is the same on every page. For plain colours.
Area White();

// Called before each frame. Drops large pictures that are no longer visible. If there are too many pages, drops all
// pictures and returns true: the whole interface then has to be repainted.
bool ResetIfFull();

}
