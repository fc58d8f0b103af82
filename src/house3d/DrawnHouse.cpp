#include "house3d/DrawnHouse.h"

#include "engine/base/Clock.h"
#include "engine/base/EnumNames.h"
#include "engine/resources/Load.h"
#include "engine/world/Camera.h"
#include "engine/world/Light.h"
#include "engine/world/Mesh.h"
#include "engine/world/World.h"
#include "house3d/Surroundings.h"

REGISTER_COMPONENT(DrawnHouse)

namespace {

// The layer to which a part belongs in the exploded view, from the ground up.
int LayerOf(HousePart part) {
    using enum HousePart;
    if (part == Roof || part == Solar || (part >= RoofWindowsA && part <= RoofWindowsH)) return 3;
    if (part == Gables || part == Attic) return 2;
    return part >= Walls && part <= WindowsH ? 1 : 0;
}

void ResetMaterials(Mesh& mesh) { mesh.SetMaterials(mesh.Shape->get()->Materials); }

// Gives a part its own materials back, however its glow ends.
struct GlowGuard {
    Ref<class Mesh> Mesh;
    ~GlowGuard() {
        if (Mesh) ResetMaterials(*Mesh);
    }
};

}

void DrawnHouse::OnCreate() {
    m_sun = Find<Light>("Sun");
    Landscape landscape;
    m_landscape = Scene::New("Landscape");
    m_landscape->SetParent(&Host(), Keep::Local);
    const auto add = [&](const char* name, Faces& faces) {
        const Ref<Mesh> mesh = AddMesh(name, std::move(faces));
        mesh->Host().SetParent(m_landscape, Keep::Local);
        mesh->CastsShadow = mesh->ReceivesShadow = false;
        return mesh;
    };
    const auto lawn = add("Lawn", landscape.Near);
    lawn->ReceivesShadow = true;
    lawn->Host().Tag = LAWN;
    add("Far", landscape.Far);
    add("Sky", landscape.Sky);
    m_haze = add("Haze", landscape.Haze)->Host();
    const auto ground = lawn->Add<BoxCollider>();  // for the whole lawn, beyond this mesh too
    ground->Centre = vec3(0, -0.5f, 0);
    ground->Size = vec3(1000, 1, 1000);
}

Ref<Mesh> DrawnHouse::AddMesh(const std::string& name, Faces faces) {
    const Ref<Object> object = Scene::New(name);
    object->SetParent(&Host(), Keep::Local);
    const Ref<Mesh> mesh = object->Add<Mesh>();
    mesh->Shape = faces.Take();
    ResetMaterials(*mesh);
    return mesh;
}

void DrawnHouse::Show(const HouseLook& look) {
    if (std::exchange(m_isDrawn, true) && look == m_look) return;
    m_look = look;
    HouseParts drawn = DrawHouse(look);
    for (auto& [part, mesh] : m_parts)
        if (!drawn.contains(part)) mesh->Host().Active = false;
    for (auto& [part, faces] : drawn) {
        Ref<Mesh>& mesh = m_parts[part];
        if (!mesh) {
            mesh = AddMesh(std::string(EnumNames::Name(part)), std::move(faces));
            mesh->Add<MeshCollider>();
            if (part == HousePart::Garden) mesh->Host().Tag = LAWN;
        } else {
            mesh->Shape = faces.Take();
            ResetMaterials(*mesh);
            mesh->Host().Active = true;
        }
        mesh->Host().SetLocalPosition({0, look.ExplosionFactor * float(LayerOf(part)), 0});
        // Seen from above, the floor plan would be hard to read in the shadows of the walls.
        mesh->CastsShadow = look.DrawnAs != PictureMode::FromAbove || part == HousePart::Garden;
    }

    m_landscape->Active = look.DrawnAs != PictureMode::Plant;
    m_landscape->SetLocalPosition({0, look.GroundHeight() - LAWN_BELOW, 0});
    const float further = std::max(1.0f, look.EavesHeight() / 40);  // the camera shows tall houses from far away
    m_haze->SetLocalScale({further, 1, further});
    PlaceShadows();
}

// Sets the sphere of the shadow map, which contains the house with all storeys and the ground in its shadow.
void DrawnHouse::PlaceShadows() {
    if (!m_sun) return;
    const float half = m_look.EavesHeight() / 2;
    m_sun->ShadowSphere = m_look.DrawnAs == PictureMode::Plant ? vec4(6, 6, -8, 20) : vec4(4, half, 0, 36 + half);
}

std::optional<HousePart> DrawnHouse::PickPart(vec2 pixel) const {
    const Ref<Camera> camera = Camera::Main();
    const World::Hit hit = camera ? World::Cast(camera->Ray(pixel)) : World::Hit();
    if (!hit) return std::nullopt;
    const Ref<Object> object = &hit.Collider->Host();
    for (const auto& [part, mesh] : m_parts)
        if (&mesh->Host() == object) return part;
    return object->IsBelow(*m_landscape) ? std::optional(HousePart::Garden) : std::nullopt;
}

void DrawnHouse::Glow(HousePart part, float seconds) {
    StopGlow(part);
    const auto mesh = m_parts.find(part);
    if (mesh != m_parts.end() && mesh->second->Host().Active) m_glows[part] = Start(Glowing(mesh->second, seconds));
}

void DrawnHouse::StopGlow(HousePart part) { m_glows[part].Stop(); }

Routine DrawnHouse::Glowing(Ref<Mesh> mesh, float seconds) {
    constexpr float STEP = float(Clock::FIXED_STEP);
    const GlowGuard guard{mesh};
    for (float time = 0; time < seconds; time += STEP) {
        const auto materials = mesh->Shape->get()->Materials;  // read in each step, as Show() may have changed them
        for (int i = 0; i < int(materials.size()); ++i) {
            const vec4 colour = glm::mix(vec4(GlowColor), vec4(*materials[std::size_t(i)]->Color), time / seconds);
            mesh->OwnMaterial(i)->Color = Colour(colour.r, colour.g, colour.b, colour.a);
        }
        co_await FixedStep{};
    }
}
