#pragma once

#include <functional>

#include "engine/resources/Texture.h"

// Small pictures that the interface shares in a few textures, so that it is drawn in a handful of calls: letters, icons
// and sprites, each at the size in pixels at which it is shown. Large ones have a texture of their own, as long as it
// is seen.
namespace Atlas {

struct Entry {
    std::shared_ptr<Texture> Page;  // none when there is nothing to see
    Area Part;                      // 0 to 1 of the page
    glm::ivec2 Size{0};             // pixels
    vec2 Offset{0};                 // for letters: from the pen
};

// What is shown: of which resource, and in which size or form.
struct Key {
    const void* Of;
    std::array<int, 4> Form;
    bool operator==(const Key&) const = default;
};

struct Image {
    Picture Pixels;
    vec2 Offset{0};
};

// The owner tells when the resource is gone and its address may be another one's.
const Entry& Get(const Key& key, const std::shared_ptr<const void>& owner, const std::function<Image()>& draw);

bool IsLarge(glm::ivec2 size);

// A white spot, at the same place on every page.
Area White();

// Before a frame is painted: true when too much has come together and all entries have been dropped, so that everything
// has to be painted anew.
bool StartAnew();

}
