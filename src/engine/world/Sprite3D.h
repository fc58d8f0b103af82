#pragma once

#include "engine/resources/Sprite.h"
#include "engine/world/Visual.h"

// A picture in the 3D world, centred on its object and visible from both sides. 100 pixels are a metre.
class Sprite3D : public Visual {
public:
    Property<std::shared_ptr<class Sprite>> Sprite{*this, &Sprite3D::UpdateMaterial};
    Property<Colour> Color{*this, &Sprite3D::UpdateMaterial};

    Box WorldBox() const override;
    void OnCreate() override { UpdateMaterial(); }

    Triangles InWorld() const override;

    static void Describe(Kind& kind);

private:
    void UpdateMaterial();
};
