#pragma once

#include <unordered_map>
#include <unordered_set>

#include "engine/draw/Gl.h"
#include "engine/world/Visual.h"

// A single vertex buffer for the triangles of all visuals, in world space and with their colours. So a whole storey
// takes few draw calls, however many walls and materials it has. Only changed vertices are uploaded again.
class WorldStore {
public:
    struct Vertex {
        vec3 Position;
        vec3 Normal;
        std::uint32_t Colour;
    };
    // Consecutive triangles that face the same direction. A camera behind the rearmost triangle sees none of them.
    struct Side {
        vec3 Front;
        float Distance;          // position of the rearmost triangle along Front
        std::size_t First, End;  // range in Surface::Indices

        // `eye` is the position of the camera with w = 1, or the direction towards an orthographic one with w = 0.
        bool IsSeenFrom(const vec4& eye) const { return glm::dot(Front, vec3(eye)) >= Distance * eye.w; }
    };
    // The part of a visual that has one material: the properties of the material when it was uploaded, and the
    // triangles as vertex indices.
    struct Surface {
        Colour Color;
        vec2 Tiling{1}, Offset{0};
        Finish Look = Finish::Diffuse;
        std::vector<std::uint32_t> Indices;
        std::vector<Side> Sides;
    };
    // What is stored for one visual. Visual::GpuCopy owns it.
    struct Entry {
        explicit Entry(WorldStore& store) : Store(store) { store.m_entries.insert(this); }
        Entry(const Entry&) = delete;
        ~Entry() {
            Store.Free(*this);
            Store.m_entries.erase(this);
        }

        WorldStore& Store;
        std::uint64_t ChangeCount = 0;
        unsigned State = 0;                // changes to a new, unique number with each upload
        std::size_t First = 0, Count = 0;  // range of vertices in the buffer
        Box Bounds;
        bool CastsShadow = false, ReceivesShadow = false, Flows = false;
        std::vector<Surface> Surfaces;
    };

    // Uploads all visible objects that are new or have changed.
    void Update();
    static const Entry& Of(const Visual& visual) { return *static_cast<const Entry*>(visual.GpuCopy.get()); }
    Gl::Geometry& Geometry() { return m_geometry; }

private:
    static bool IsUpToDate(const Entry& entry, const Visual& visual);
    void Send(Entry& entry, const Visual& visual);
    void Allocate(Entry& entry, std::size_t count);
    void Resize(std::size_t count);
    void Free(const Entry& entry);
    void CloseGaps();

    // Texture coordinates have a buffer of their own: most surfaces need none, and are drawn faster without them.
    Gl::Geometry m_geometry{{sizeof(Vertex),
                             {{0, 3, GL_FLOAT, offsetof(Vertex, Position)},
                              {1, 3, GL_FLOAT, offsetof(Vertex, Normal)},
                              {3, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, Colour)}}},
                            {sizeof(vec2), {{2, 2, GL_FLOAT, 0}}}};
    std::vector<Vertex> m_vertices;                                    // copy of the vertex buffer
    std::vector<vec2> m_texCoords;                                     // texture coordinates of each vertex
    std::unordered_map<std::size_t, std::vector<std::size_t>> m_free;  // starts of free ranges, by length
    std::size_t m_end = 0;                                             // end of the last range in use
    std::size_t m_gaps = 0;                                            // number of vertices in free ranges
    std::unordered_set<Entry*> m_entries;
    std::vector<std::pair<std::size_t, std::size_t>> m_changed;  // ranges to upload: first vertex and count
    unsigned m_lastChange = 0;                                   // Material::LastChange() at the last update
    unsigned m_lastState = 0;
    std::size_t m_capacity = 0;  // capacity of the buffer on the graphics card, in vertices
};
