#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/resources/Texture.h"

struct UiVertex {
    vec2 Position;         // pixels from the lower left
    vec2 Uv;               // 0 to 1 in the texture, y up
    std::uint32_t Colour;  // bytes in memory: red, green, blue, alpha; not multiplied by alpha
};

// Triangles of the interface that are drawn in one call.
struct UiBatch {
    std::shared_ptr<class Texture> Texture;
    Area Clip;  // nothing is seen outside; pixels
    std::vector<UiVertex> Vertices;
    std::vector<std::uint32_t> Indices;
    bool IsGround = false;  // large, plain, and hides all behind it: that needs neither texture nor blending
    int Version = 0;        // another number when vertices or indices have changed; never used twice
};

namespace Ui {

// All canvases that are shown, in drawing order. They stay as they are until the next call.
const std::vector<UiBatch>& Batches();

}
