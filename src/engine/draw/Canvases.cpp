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

constexpr std::string_view GROUND = R"(
in vec4 tint;
out vec4 seen;
void main() {
    seen = tint;
})";

struct Sheet {
    Gl::Geometry geometry{{sizeof(UiVertex),
                           {{0, 2, GL_FLOAT, offsetof(UiVertex, position)},
                            {1, 2, GL_FLOAT, offsetof(UiVertex, uv)},
                            {2, 4, GL_UNSIGNED_BYTE, offsetof(UiVertex, colour)}}}};
    int version = 0;
};

struct Shader2D {
    explicit Shader2D(std::string_view fragment) : program("of the interface", VERTEX, fragment) {}

    void Use(const Gl::Target& target) const {
        program.Use();
        Gl::Set(perPixel, 2.0f / vec2(target.Size()));
    }

    Gl::Program program;
    GLint perPixel = program.Uniform("perPixel");
};

struct Painter2D {
    Shader2D pictures{FRAGMENT}, grounds{GROUND};
    std::vector<Sheet> sheets;  // one a batch, in their order
};

// The sheets in the order of the batches. What was sent once is not sent again, also when batches come in between.
void Match(std::vector<Sheet>& sheets, const std::vector<UiBatch>& batches) {
    std::unordered_map<int, Sheet> sent;
    for (Sheet& sheet : sheets) sent.emplace(sheet.version, std::move(sheet));
    sheets.clear();
    for (const UiBatch& batch : batches) {
        const auto known = sent.extract(batch.version);
        Sheet& sheet = sheets.emplace_back(known ? std::move(known.mapped()) : Sheet());
        if (sheet.version == batch.version) continue;
        sheet.geometry.SetVertices(batch.vertices);
        sheet.geometry.SetIndices(batch.indices);
        sheet.version = batch.version;
    }
}

}

void DrawCanvases(const Gl::Target& target) {
    const std::vector<UiBatch>& batches = Ui::Batches();
    if (batches.empty()) return;
    static Painter2D& painter = *new Painter2D;
    Match(painter.sheets, batches);

    target.DrawHere();
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_SCISSOR_TEST);
    for (std::size_t i = 0; i < batches.size(); ++i) {
        const UiBatch& batch = batches[i];
        const vec2 low = glm::max(glm::round(batch.clip.Low), vec2(0));
        const vec2 high = glm::min(glm::round(batch.clip.High()), vec2(target.Size()));
        const vec2 size = high - low;
        if (size.x <= 0 || size.y <= 0) continue;
        glScissor(int(low.x), int(low.y), int(size.x), int(size.y));
        (batch.isGround ? painter.grounds : painter.pictures).Use(target);
        (batch.isGround ? glDisable : glEnable)(GL_BLEND);
        if (!batch.isGround) Gl::Bind(0, batch.texture.get(), Gl::Sampling::Once);
        painter.sheets[i].geometry.Draw(0, batch.indices.size());
    }
    glDisable(GL_SCISSOR_TEST);
}
