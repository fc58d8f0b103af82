#pragma once

#include "engine/base/Colour.h"
#include "engine/base/Property.h"
#include "engine/resources/Texture.h"
#include "engine/scene/Scene.h"

// How the shader treats a surface.
enum class Finish {
    Diffuse,
    DiffuseTransparent,
    Unlit,
    OutlineBody,  // fills the area inside an outline
    OutlineEdge,  // draws the outline: back faces, enlarged along their normals
};

// The look of a surface, read from one line of assets/materials.xml. Meshes share materials, so a change shows on all
// of them. A copy can be changed on its own.
class Material : public Listener {
public:
    static constexpr std::string_view FOLDERS[] = {""};
    static std::shared_ptr<Material> Read(const std::string& path);

    Material() = default;
    Material(const Material& other);

    std::string Name;  // by which code recognises a material; copies keep it
    Property<Colour> Color{*this, &Material::Changed};
    Property<std::shared_ptr<class Texture>> Texture{*this, &Material::Changed};  // repeats beyond coordinates 0 to 1
    // Factor for texture coordinates. In assets/materials.xml, `covers` sets the inverse: the size of the texture in
    // metres, for shapes whose texture coordinates are metres.
    Property<vec2> Tiling{*this, &Material::Changed, vec2(1)};
    Property<vec2> Offset{*this, &Material::Changed, vec2(0)};
    Property<Finish> Look{*this, &Material::Changed};
    Property<int> Order{*this, &Material::Changed};  // materials with lower values are drawn first

    static unsigned LastChange() { return s_lastChange; }  // counts the changes of all materials

private:
    void Changed() {
        ++s_lastChange;
        Scene::Redraw();
    }

    static inline unsigned s_lastChange = 0;
};
