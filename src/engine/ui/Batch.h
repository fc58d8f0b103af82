#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/resources/Texture.h"

struct UiVertex {
    vec2 Position;         // pixels from the lower left corner of the window
    vec2 Uv;               // texture coordinates, y up
    std::uint32_t Colour;  // bytes in memory: red, green, blue, alpha; not premultiplied
};

// Triangles of the interface that are drawn with one draw call.
struct UiBatch {
    std::shared_ptr<class Texture> Texture;
    Area Clip;  // clip rectangle, in pixels
    std::vector<UiVertex> Vertices;
    std::vector<std::uint32_t> Indices;
    bool IsOpaqueFill = false;  // large, opaque and of a plain colour: needs neither texture nor blending
    int Version = 0;            // unique; a new one whenever vertices or indices have changed
};

namespace Ui {

// Returns the batches of all visible canvases, in drawing order. They do not change until the next call.
const std::vector<UiBatch>& Batches();

}
