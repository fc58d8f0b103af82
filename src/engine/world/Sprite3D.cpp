#include "engine/world/Sprite3D.h"

#include "engine/resources/ResourceText.h"

REGISTER_COMPONENT(Sprite3D)

namespace {

constexpr float PIXELS_PER_METRE = 100;

// Vector pictures have more pixels than they count for.
vec2 SizeOf(const Sprite& sprite) { return sprite.Part.Size * (sprite.PixelsPerUnit / 100 / PIXELS_PER_METRE); }

}

void Sprite3D::Dress() {
    if (!HasHost()) return;
    const auto material = OwnMaterial();
    material->Look = Finish::Unlit;
    material->Texture = *Sprite ? Sprite->get()->Whole : nullptr;
    material->Color = Color;
    Changed();
}

Box Sprite3D::WorldBox() const {
    if (!*Sprite) return {};
    return Box{vec3(0), vec3(SizeOf(**Sprite) * 0.5f, 0)}.Placed(Host().ToWorld());
}

Visual::Triangles Sprite3D::InWorld() const {
    if (!*Sprite) return {};
    const auto& sprite = **Sprite;
    const vec2 size = SizeOf(sprite), whole(sprite.Whole->Size());
    return Standing({{{-size * 0.5f, size}, {sprite.Part.Low / whole, sprite.Part.Size / whole}}});
}

void Sprite3D::Describe(Kind& kind) {
    kind.Property("sprite", &Sprite3D::Sprite);
    kind.Property("color", &Sprite3D::Color);
}
