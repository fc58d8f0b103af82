#pragma once

#include "engine/scene/Kind.h"
#include "engine/world/Shape.h"

class Material;

// What cameras see: base of meshes and sprites, with the materials that they wear.
class Visual : public Component {
public:
    int MaterialCount() const { return int(m_worn.size()); }
    // Shared: a change shows on every user. None if it has no such.
    const std::shared_ptr<Material>& MaterialAt(int index = 0) const;
    // This one's alone: a copy, made on first use. It keeps the name.
    std::shared_ptr<Material> OwnMaterial(int index = 0);
    void SetMaterial(int index, std::shared_ptr<Material> material);
    void SetMaterials(const std::vector<std::shared_ptr<Material>>& materials);

    // Right at once after every change, also while it is hidden.
    virtual Box WorldBox() const = 0;

    void OnActivate() override;
    void OnDeactivate() override;
    void OnMove() override { Changed(); }

    // --- For draw/

    struct Vertex {
        vec3 Position{0};
        vec3 Normal{0};
        vec2 TexCoord{0};
    };
    // Its triangles in the world, a list for each material.
    struct Triangles {
        std::vector<Vertex> Vertices;
        std::vector<std::vector<unsigned>> Parts;
    };
    virtual Triangles InWorld() const = 0;
    unsigned ChangedAt() const { return m_changedAt; }  // differs after every change of place or shape
    static const std::vector<Visual*>& Shown() { return s_shown; }
    std::shared_ptr<void> OnCard;
    bool IsOld = true;  // on the card

protected:
    struct Worn {
        std::shared_ptr<Material> Piece;
        bool Own = false;
    };
    friend struct FromText<Worn>;

    void Changed();

    std::vector<Worn> m_worn;

private:
    static std::vector<Visual*> s_shown;

    std::size_t m_place = 0;  // in s_shown
    unsigned m_changedAt = 0;
};

template <>
struct FromText<Visual::Worn> {
    static bool Read(std::string_view text, Visual::Worn& value, const Object*);
};
