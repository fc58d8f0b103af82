#pragma once

#include "engine/base/Colour.h"
#include "engine/base/Property.h"
#include "engine/resources/Texture.h"
#include "engine/scene/Scene.h"

enum class Finish {
    Diffuse,
    DiffuseTransparent,
    Unlit,
    OutlineBody,
    OutlineEdge,  // back faces pushed outwards
};

// How a surface looks: one line of assets/materials.xml. All meshes that wear it share it, so a change shows on every
// one; a copy is a look of its own.
class Material : public Listener {
public:
    static constexpr std::string_view HOMES[] = {""};
    static std::shared_ptr<Material> Read(const std::string& path);

    Material() = default;
    Material(const Material& other);

    std::string Name;  // code recognises looks by it, also those of copies
    Property<Colour> Color{*this, &Material::Changed};
    Property<std::shared_ptr<class Texture>> Texture{*this, &Material::Changed};  // repeats
    Property<vec2> Tiling{*this, &Material::Changed, vec2(1)};  // templates may say how many metres it covers instead
    Property<vec2> Offset{*this, &Material::Changed, vec2(0)};
    Property<Finish> Look{*this, &Material::Changed};
    Property<int> Order{*this, &Material::Changed};  // lower ones are drawn first

    static unsigned LastChange() { return s_lastChange; }  // grows with every change of any

private:
    void Changed() {
        ++s_lastChange;
        Scene::Redraw();
    }

    static inline unsigned s_lastChange = 0;
};
