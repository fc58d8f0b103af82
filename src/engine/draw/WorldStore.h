#pragma once

#include <optional>

#include "engine/draw/Gl.h"
#include "engine/world/Visual.h"

// A single vertex buffer for the triangles of all visuals, in world space and with their colours. So a whole storey
// takes few draw calls, however many walls and materials it has.
class WorldStore {
public:
    struct Vertex {
        vec3 Position;
        vec3 Normal;
        std::uint32_t Colour;
    };
    // The part of a visual that has one material: the properties of the material when it was uploaded, and the
    // triangles as indices of the visual's vertices.
    struct Surface {
        Colour Color;
        vec2 Tiling{1}, Offset{0};
        Finish Look = Finish::Diffuse;
        std::uint32_t First = 0;  // place of the visual's vertices in the buffer
        std::vector<std::uint32_t> Indices;
    };
    // What is stored for one visual. Visual::GpuCopy owns it.
    struct Entry {
        std::optional<unsigned> ChangeCount;  // that of the visual when it was uploaded
        unsigned State = 0;                   // a new, unique number after each change
        Box Bounds;
        bool CastsShadow = false, ReceivesShadow = false, Flows = false;
        std::vector<Surface> Surfaces;
        std::vector<Vertex> Vertices;
        std::vector<vec2> TexCoords;
    };

    // Uploads the visible objects, unless they are the same as before.
    void Update();
    static const Entry& Of(const Visual& visual) { return EntryOf(visual); }
    Gl::Geometry& Geometry() { return m_geometry; }

private:
    static Entry& EntryOf(const Visual& visual) { return *static_cast<Entry*>(visual.GpuCopy.get()); }
    static bool IsUpToDate(const Entry& entry, const Visual& visual);
    void Renew(Entry& entry, const Visual& visual);

    // Texture coordinates have a buffer of their own: most surfaces need none, and are drawn faster without them.
    Gl::Geometry m_geometry{{sizeof(Vertex),
                             {{0, 3, GL_FLOAT, offsetof(Vertex, Position)},
                              {1, 3, GL_FLOAT, offsetof(Vertex, Normal)},
                              {3, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, Colour)}}},
                            {sizeof(vec2), {{2, 2, GL_FLOAT, 0}}}};
    std::vector<unsigned> m_states;  // Entry::State of all visuals in the buffer
    unsigned m_lastChange = 0;       // Material::LastChange() at the last update
    unsigned m_lastState = 0;
};
