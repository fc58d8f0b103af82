#include "engine/draw/World.h"

#include <algorithm>
#include <optional>
#include <tuple>

#include "engine/base/EnumTable.h"
#include "engine/draw/Draw.h"
#include "engine/draw/WorldShaders.h"
#include "engine/draw/WorldShadows.h"
#include "engine/draw/WorldStore.h"
#include "engine/world/Light.h"
#include "engine/world/Mesh.h"

namespace {

constexpr float EDGE_PIXELS = 3;  // width of outlines

enum class Shading { Plain, Lit, Shadowed };

struct Shader {
    Shader(Shading shading, bool isTextured, bool isShaded)
        : Shader(std::string(isTextured ? "#define TEXTURED\n" : "") +
                 (shading != Shading::Plain ? "#define LIT\n" : "") +
                 (shading == Shading::Shadowed ? "#define SHADOWED\n" : "") + (isShaded ? "#define SHADED\n" : "")) {}
    explicit Shader(const std::string& defined)
        : Program("world", defined + WorldShaders::VERTEX, defined + WorldShaders::FRAGMENT) {}

    Gl::Program Program;
    const GLint ToClip = Program.Uniform("u_toClip"), Depth = Program.Uniform("u_depth");
    const GLint Edge = Program.Uniform("u_edge"), Flown = Program.Uniform("u_flow");
    const GLint Texture = Program.Uniform("u_texture"), Light = Program.Uniform("u_light");
    const GLint ShadowLight = Program.Uniform("u_shadowLight"), Shadows = Program.Uniform("u_shadows");
    const GLint NearShadow = Program.Uniform("u_nearShadow"), FarShadow = Program.Uniform("u_farShadow");
    const GLint ShadowEnds = Program.Uniform("u_shadowEnds"), Shade = Program.Uniform("u_shade");
    int Picture = 0;  // value of WorldPainter::m_pictures when the uniforms were last set
};

// All lights combined: xyz is the mean direction towards them, w the total intensity.
vec4 LightOfAll() {
    vec3 towards(0);
    float strength = 0;
    for (const Light* light : Light::Shining()) {
        towards -= light->Host().Forward() * *light->Intensity;
        strength += light->Intensity;
    }
    // Without lights, the world is lit from above.
    return strength > 0 ? vec4(towards / strength, strength) : vec4(0, 1, 0, 1);
}

// The drawing order of surfaces whose materials have the same Order.
enum class Stage {
    Solid,
    CutOut,      // textures with transparent parts, such as texts and dashed lines
    SeeThrough,  // translucent surfaces
    Edge,        // outlines
};

Stage StageOf(Finish look, const Colour& colour, const Texture* texture) {
    if (look == Finish::OutlineEdge) return Stage::Edge;
    if (look == Finish::OutlineBody || (look != Finish::Diffuse && colour.A < 1)) return Stage::SeeThrough;
    return look == Finish::Diffuse || !texture ? Stage::Solid : Stage::CutOut;
}

// A surface to draw. Consecutive items with equal BatchKey() share a draw call.
struct Item {
    Item(const Visual& visual, const WorldStore::Entry& entry, std::size_t index)
        : Surface(&entry.Surfaces[index]), Bounds(entry.Bounds), Layer(visual.Host().Layer), Flows(entry.Flows) {
        const auto& material = visual.MaterialAt(int(index));
        if (material) {
            Order = material->Order;
            Texture = material->Texture->get();
        }
        Look = Surface->Look;
        Stage = StageOf(Look, Surface->Color, Texture);
        const bool isLit = Look == Finish::Diffuse || Look == Finish::DiffuseTransparent;
        const bool isShadowed = isLit && entry.ReceivesShadow && !Light::Shining().empty();
        Shading = isShadowed ? Shading::Shadowed : isLit ? Shading::Lit : Shading::Plain;
    }

    const WorldStore::Surface* Surface;
    Box Bounds;
    int Layer;
    bool Flows;
    int Order = 0;
    const class Texture* Texture = nullptr;
    Finish Look;
    enum Stage Stage;
    enum Shading Shading;

    auto DrawOrder() const { return std::pair(Order, Stage); }
    // The bodies of outlines differ from other translucent surfaces in that they write depth.
    auto BatchKey() const { return std::tuple(Stage, Look == Finish::OutlineBody, Shading, Texture, Flows); }
};

class WorldPainter {
public:
    void Draw(const Gl::Target& target) {
        if (std::exchange(m_changes, Scene::WorldChanges()) != Scene::WorldChanges()) Gather();
        target.BindForDrawing();
        glDisable(GL_SCISSOR_TEST);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        std::vector<const Camera*> cameras(Camera::All().begin(), Camera::All().end());
        std::ranges::stable_sort(cameras, {}, [](const Camera* camera) { return *camera->Depth; });
        for (const Camera* camera : cameras) Draw(target, *camera);
        glDisable(GL_SCISSOR_TEST);
        glDisable(GL_CULL_FACE);
        glDisable(GL_DEPTH_TEST);
        glDepthMask(GL_TRUE);
    }

private:
    struct Seen {
        const struct Item* Item;
        float Distance;
    };

    // Collects all visible surfaces in drawing order. The result is reused while only cameras move, as there may be
    // thousands of objects.
    void Gather() {
        m_store.Update();
        m_shown.clear();
        for (const Visual* visual : Visual::Shown()) {
            const WorldStore::Entry& entry = WorldStore::Of(*visual);
            for (std::size_t i = 0; i < entry.Surfaces.size(); ++i) m_shown.emplace_back(*visual, entry, i);
        }
        std::ranges::stable_sort(m_shown, {},
                                 [](const Item& item) { return std::pair(item.DrawOrder(), item.BatchKey()); });
    }

    void Draw(const Gl::Target& target, const Camera& camera) {
        m_indices.clear();
        Collect(camera);
        const bool takesShadows =
            std::ranges::any_of(m_seen, [](const Seen& seen) { return seen.Item->Shading == Shading::Shadowed; });

        std::size_t casters = 0;
        bool drawsShadows = false;
        if (takesShadows) {
            if (!m_shadows) m_shadows.emplace();
            drawsShadows = m_shadows->Aim(camera, *Light::Shining()[0]);
            drawsShadows |= FindCasters(camera, m_shadows->Casters());
            if (drawsShadows) CollectCasters();
            casters = m_indices.size();
        }
        for (const Seen& seen : m_seen) AddIndices(*seen.Item->Surface);
        m_store.Geometry().SetIndices(m_indices);
        if (takesShadows) {
            if (drawsShadows) m_shadows->Draw(m_store.Geometry(), 0, casters);
            m_shadows->Bind(1);
        }

        target.BindForDrawing();
        Begin(camera);
        std::size_t first = casters;
        for (std::size_t i = 0; i < m_seen.size();) {
            const Item& item = *m_seen[i].Item;
            std::size_t count = 0;
            for (; i < m_seen.size() && m_seen[i].Item->BatchKey() == item.BatchKey(); ++i)
                count += m_seen[i].Item->Surface->Indices.size();
            Use(camera, item);
            m_store.Geometry().Draw(first, count);
            first += count;
        }
    }

    // Finds the surfaces in the camera's view. All but solid ones are drawn from the farthest to the nearest.
    void Collect(const Camera& camera) {
        m_seen.clear();
        const Frustum frustum(camera.Projection() * camera.ViewMatrix());
        const vec3 eye = camera.Host().Position(), forward = camera.Host().Forward();
        for (const Item& item : m_shown) {
            if (!camera.Layers->Has(item.Layer) || !frustum.Touches(item.Bounds)) continue;
            const vec3 offset = item.Bounds.Centre - eye;
            m_seen.push_back({&item, camera.Orthographic ? glm::dot(offset, forward) : glm::length(offset)});
        }
        for (auto first = m_seen.begin(); first != m_seen.end();) {
            const auto end = std::find_if(first, m_seen.end(), [&](const Seen& seen) {
                return seen.Item->DrawOrder() != first->Item->DrawOrder();
            });
            if (first->Item->Stage != Stage::Solid)
                std::ranges::stable_sort(first, end, std::greater(), &Seen::Distance);
            first = end;
        }
    }

    void AddIndices(const WorldStore::Surface& surface) {
        for (const std::uint32_t corner : surface.Indices) m_indices.push_back(surface.First + corner);
    }

    // Finds the objects that cast visible shadows. True if they differ from those in the present shadow map.
    bool FindCasters(const Camera& camera, const Frustum& casters) {
        std::vector<std::pair<const WorldStore::Entry*, unsigned>> found;
        for (const Visual* visual : Visual::Shown()) {
            const WorldStore::Entry& entry = WorldStore::Of(*visual);
            if (!entry.CastsShadow || !camera.Layers->Has(visual->Host().Layer) || !casters.Touches(entry.Bounds))
                continue;
            found.emplace_back(&entry, entry.State);
        }
        return std::exchange(m_casters, found) != found;
    }

    void CollectCasters() {
        for (const auto& [entry, state] : m_casters)
            for (const WorldStore::Surface& surface : entry->Surfaces)
                if (surface.Look == Finish::Diffuse) AddIndices(surface);
    }

    void Begin(const Camera& camera) {
        const Area pixels = camera.Pixels();
        const glm::ivec2 low(glm::round(pixels.Low)), size = glm::ivec2(glm::round(pixels.High())) - low;
        glViewport(low.x, low.y, size.x, size.y);
        glScissor(low.x, low.y, size.x, size.y);
        glEnable(GL_SCISSOR_TEST);
        glEnable(GL_DEPTH_TEST);
        glDepthFunc(GL_LEQUAL);
        glDepthMask(GL_TRUE);
        glFrontFace(GL_CW);
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        const Colour clear = camera.ClearColor;
        glClearColor(clear.R, clear.G, clear.B, 1);
        glClear(GL_DEPTH_BUFFER_BIT | (clear.A > 0 ? GL_COLOR_BUFFER_BIT : 0));

        ++m_pictures;
    }

    const Shader& ShaderFor(const Camera& camera, Shading shading, bool isTextured) {
        const Light* const sun = Light::Shining().empty() ? nullptr : Light::Shining()[0];
        const bool isShaded = sun && *sun->Shade && shading != Shading::Plain;
        std::optional<Shader>& shader = m_shaders[isTextured][isShaded][shading];
        if (!shader) shader.emplace(shading, isTextured, isShaded);
        shader->Program.Use();
        if (std::exchange(shader->Picture, m_pictures) == m_pictures) return *shader;

        const vec3 eye = camera.Host().Position(), forward = camera.Host().Forward();
        Gl::Set(shader->ToClip, camera.Projection() * camera.ViewMatrix());
        Gl::Set(shader->Texture, 0);
        Gl::Set(shader->Light, LightOfAll());
        if (isShaded) Gl::Set(shader->Shade, vec3(vec4(**sun->Shade)));
        if (isShaded || shading == Shading::Shadowed) Gl::Set(shader->ShadowLight, -sun->Host().Forward());
        if (shading == Shading::Shadowed) {
            Gl::Set(shader->Depth, vec4(forward, -glm::dot(forward, eye)));
            Gl::Set(shader->Shadows, 1);
            Gl::Set(shader->NearShadow, m_shadows->ToTexture(0));
            Gl::Set(shader->FarShadow, m_shadows->ToTexture(1));
            Gl::Set(shader->ShadowEnds, m_shadows->Ends());
        }
        return *shader;
    }

    void Use(const Camera& camera, const Item& item) {
        const Shader& shader = ShaderFor(camera, item.Shading, item.Texture);
        const bool isEdge = item.Stage == Stage::Edge;
        Gl::Set(shader.Edge, isEdge ? EDGE_PIXELS * camera.PixelSize() : 0.0f);
        Gl::Set(shader.Flown, item.Flows ? Mesh::Flown() : 0.0f);
        if (item.Texture) Gl::Bind(0, const_cast<Texture*>(item.Texture), Gl::Sampling::Repeated);
        // Translucent surfaces write no depth, or they would hide what is drawn later behind them.
        glDepthMask(item.Stage != Stage::SeeThrough || item.Look == Finish::OutlineBody);
        (item.Stage == Stage::Solid ? glDisable : glEnable)(GL_BLEND);
        glEnable(GL_CULL_FACE);
        glCullFace(isEdge ? GL_FRONT : GL_BACK);
    }

    WorldStore m_store;
    // Shadow maps and shaders are created when first needed, so that screens without a 3D world open sooner.
    std::optional<WorldShadows> m_shadows;
    EnumTable<Shading, std::optional<Shader>> m_shaders[2][2];  // first index: has a texture; second index: SHADED
    int m_pictures = 0;                                         // number of views rendered so far, by all cameras
    unsigned m_changes = 0;                                     // Scene::WorldChanges() at the last Gather()
    std::vector<Item> m_shown;                                  // the result of Gather()
    // Surfaces in the view of the current camera, and the vertex indices to draw.
    std::vector<Seen> m_seen;
    std::vector<std::uint32_t> m_indices;
    std::vector<std::pair<const WorldStore::Entry*, unsigned>> m_casters;  // objects in the shadow map, with State
};

// Keeps the rendered picture of the 3D world until the world changes, as the interface over it changes more often.
class WorldPicture {
public:
    void ShowOn(const Gl::Target& target) {
        State now;
        if (!m_smooth || m_smooth->Size() != target.Size()) {
            m_smooth.reset();  // frees the old framebuffers first, as graphics memory may not suffice for more
            m_plain.reset();
            m_smooth.emplace(target.Size(), SAMPLES);
            m_plain.emplace(target.Size());
        } else if (now == m_state) {
            return m_plain->CopyTo(target);
        }
        m_painter.Draw(*m_smooth);
        m_smooth->CopyTo(*m_plain);
        m_plain->CopyTo(target);
        m_state = std::move(now);
    }
    // Draws an empty world directly into the target, as nothing in it needs anti-aliasing.
    void ShowEmptyOn(const Gl::Target& target) { m_painter.Draw(target); }

private:
    static constexpr int SAMPLES = 4;

    struct State {
        State() {
            const auto add = [this](const Component& component) {
                Places.emplace_back(component.Host().Position(), component.Host().Rotation());
            };
            for (const Camera* camera : Camera::All()) add(*camera);
            for (const Light* light : Light::Shining()) add(*light);
        }
        bool operator==(const State&) const = default;

        unsigned Changes = Scene::WorldChanges();
        int Quality = Draw::Quality;
        float Flown = Mesh::Flown();
        std::vector<std::pair<vec3, quat>> Places;  // of cameras and lights, whose moves raise no event
    };

    WorldPainter m_painter;
    std::optional<Gl::OffscreenTarget> m_smooth, m_plain;
    State m_state;
};

}

void DrawWorld(const Gl::Target& target) {
    if (Camera::All().empty()) {  // without shaders and shadow maps, the first frame comes sooner
        target.BindForDrawing();
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        return;
    }
    static WorldPicture& picture = *new WorldPicture;  // never destroyed, as the OpenGL context is gone first
    Visual::Shown().empty() ? picture.ShowEmptyOn(target) : picture.ShowOn(target);
}
