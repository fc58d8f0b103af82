#pragma once

#include "engine/scene/Kind.h"
#include "engine/world/Shape.h"

class Material;

// Base class of all that cameras show, such as meshes and 3D sprites, with a list of materials.
class Visual : public Component {
public:
    int MaterialCount() const { return int(m_materials.size()); }
    // The material with this index, or none. Other visuals may share the material, and then show its changes too.
    const std::shared_ptr<Material>& MaterialAt(int index = 0) const;
    // A copy of the material that only this visual uses, made at the first call. It keeps the name of the original.
    std::shared_ptr<Material> OwnMaterial(int index = 0);
    void SetMaterial(int index, std::shared_ptr<Material> material);
    void SetMaterials(const std::vector<std::shared_ptr<Material>>& materials);

    // The bounding box in the world; always up to date, even while the visual is hidden.
    virtual Box WorldBox() const = 0;

    void OnActivate() override;
    void OnDeactivate() override;
    void OnMove() override { Changed(); }

    // --- For use by draw/ alone

    struct Vertex {
        vec3 Position{0};
        vec3 Normal{0};
        vec2 TexCoord{0};
    };
    // Vertices in world space, and for each material three vertex indices per triangle.
    struct Triangles {
        std::vector<Vertex> Vertices;
        std::vector<std::vector<unsigned>> Parts;
    };
    virtual Triangles InWorld() const = 0;
    unsigned ChangeCount() const { return m_changeCount; }  // counts changes of position, shape and materials
    static const std::vector<Visual*>& Shown() { return s_shown; }
    std::shared_ptr<void> GpuCopy;  // a WorldStore::Entry: the visual as the graphics card gets it
    bool IsOld = true;              // whether GpuCopy may be out of date

protected:
    struct MaterialSlot {
        std::shared_ptr<Material> Value;
        bool Own = false;  // a copy made by OwnMaterial()
    };
    friend struct FromText<MaterialSlot>;

    void Changed();

    std::vector<MaterialSlot> m_materials;

private:
    static std::vector<Visual*> s_shown;

    std::size_t m_index = 0;  // index in s_shown
    unsigned m_changeCount = 0;
};

template <>
struct FromText<Visual::MaterialSlot> {
    static bool Read(std::string_view text, Visual::MaterialSlot& value, const Object*);
};
