#include "engine/world/Sprite3D.h"

#include "engine/resources/ResourceText.h"

REGISTER_COMPONENT(Sprite3D)

namespace {

constexpr float PIXELS_PER_METRE = 100;

// Size in metres. Vector pictures are rasterised with extra pixels, for which UnitsPer100Pixels makes up.
vec2 SizeOf(const Sprite& sprite) { return sprite.Part.Size * (sprite.UnitsPer100Pixels / 100 / PIXELS_PER_METRE); }

}

void Sprite3D::UpdateMaterial() {
    if (!HasHost()) return;
    const auto material = OwnMaterial();
    material->Look = Finish::Unlit;
    material->Texture = *Sprite ? Sprite->get()->Whole : nullptr;
    material->Color = Color;
    Changed();
}

Box Sprite3D::WorldBox() const {
    if (!*Sprite) return {};
    return Box{vec3(0), vec3(SizeOf(**Sprite) * 0.5f, 0)}.Transformed(Host().ToWorld());
}

Visual::Triangles Sprite3D::InWorld() const {
    if (!*Sprite) return {};
    const auto& sprite = **Sprite;
    const ShapeTransform place(Host().ToWorld());
    Triangles both{{}, {{0, 1, 2, 0, 2, 3, 2, 1, 0, 3, 2, 0}}};  // both sides; mirrored unless viewed along +z
    for (const vec2 corner : {vec2(0, 0), vec2(0, 1), vec2(1, 1), vec2(1, 0)})
        both.Vertices.push_back({place.Point(vec3((corner - 0.5f) * SizeOf(sprite), 0)), place.Normal({0, 0, -1}),
                                 (sprite.Part.Low + corner * sprite.Part.Size) / vec2(sprite.Whole->Size())});
    return both;
}

void Sprite3D::Describe(Kind& kind) {
    kind.Property("sprite", &Sprite3D::Sprite);
    kind.Property("color", &Sprite3D::Color);
}
