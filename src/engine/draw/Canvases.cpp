#include "engine/draw/Canvases.h"

#include <cstddef>
#include <unordered_map>

#include "engine/ui/Batch.h"

namespace {

constexpr std::string_view VERTEX = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 colour;
uniform vec2 perPixel;
out vec2 at;
out vec4 tint;
void main() {
    gl_Position = vec4(position * perPixel - 1.0, 0.0, 1.0);
    at = uv;
    tint = vec4(colour.rgb * colour.a, colour.a);
})";

constexpr std::string_view FRAGMENT = R"(
uniform sampler2D picture;
in vec2 at;
in vec4 tint;
out vec4 seen;
void main() {
    seen = texture(picture, at) * tint;
})";

constexpr std::string_view FILL = R"(
in vec4 tint;
out vec4 seen;
void main() {
    seen = tint;
})";

// The geometry of a UiBatch on the graphics card, and the version of the batch.
struct GpuBatch {
    Gl::Geometry Geometry{{sizeof(UiVertex),
                           {{0, 2, GL_FLOAT, offsetof(UiVertex, Position)},
                            {1, 2, GL_FLOAT, offsetof(UiVertex, Uv)},
                            {2, 4, GL_UNSIGNED_BYTE, offsetof(UiVertex, Colour)}}}};
    int Version = 0;
};

struct Shader2D {
    explicit Shader2D(std::string_view fragment) : Program("of the interface", VERTEX, fragment) {}

    void Use(const Gl::Target& target) const {
        Program.Use();
        Gl::Set(PerPixel, 2.0f / vec2(target.Size()));
    }

    Gl::Program Program;
    GLint PerPixel = Program.Uniform("perPixel");
};

struct Painter2D {
    Shader2D Images{FRAGMENT}, Fills{FILL};
    std::vector<GpuBatch> Batches;  // one per batch, in the same order
};

// Updates the copies on the graphics card, so that each belongs to the batch with the same index. Only new and changed
// batches are uploaded, even if their indices have shifted.
void Match(std::vector<GpuBatch>& uploaded, const std::vector<UiBatch>& batches) {
    std::unordered_map<int, GpuBatch> sent;
    for (GpuBatch& copy : uploaded) sent.emplace(copy.Version, std::move(copy));
    uploaded.clear();
    for (const UiBatch& batch : batches) {
        const auto known = sent.extract(batch.Version);
        GpuBatch& copy = uploaded.emplace_back(known ? std::move(known.mapped()) : GpuBatch());
        if (copy.Version == batch.Version) continue;
        copy.Geometry.SetVertices(batch.Vertices);
        copy.Geometry.SetIndices(batch.Indices);
        copy.Version = batch.Version;
    }
}

}

void DrawCanvases(const Gl::Target& target) {
    const std::vector<UiBatch>& batches = Ui::Batches();
    if (batches.empty()) return;
    static Painter2D& painter = *new Painter2D;
    Match(painter.Batches, batches);

    target.BindForDrawing();
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_SCISSOR_TEST);
    for (std::size_t i = 0; i < batches.size(); ++i) {
        const UiBatch& batch = batches[i];
        const vec2 low = glm::max(glm::round(batch.Clip.Low), vec2(0));
        const vec2 high = glm::min(glm::round(batch.Clip.High()), vec2(target.Size()));
        const vec2 size = high - low;
        if (size.x <= 0 || size.y <= 0) continue;
        glScissor(int(low.x), int(low.y), int(size.x), int(size.y));
        (batch.IsOpaqueFill ? painter.Fills : painter.Images).Use(target);
        (batch.IsOpaqueFill ? glDisable : glEnable)(GL_BLEND);
        if (!batch.IsOpaqueFill) Gl::Bind(0, batch.Texture.get(), Gl::Sampling::Once);
        painter.Batches[i].Geometry.Draw(0, batch.Indices.size());
    }
    glDisable(GL_SCISSOR_TEST);
}
