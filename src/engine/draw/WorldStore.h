#pragma once

#include <unordered_map>
#include <unordered_set>

#include "engine/draw/Gl.h"
#include "engine/world/Visual.h"

// The triangles of all that was ever shown in the world, in one buffer on the card and with their colours in them. So a
// storey is a handful of draw calls, however many walls and materials it has. Only what has changed is sent again.
class WorldStore {
public:
    struct Vertex {
        vec3 Position;
        vec3 Normal;
        std::uint32_t Colour;
    };
    // Triangles in succession that face one way: nobody behind the hindmost of them sees any.
    struct Side {
        vec3 Front;
        float Place;             // how far the hindmost is along it
        std::size_t First, End;  // in the corners

        // From the eye or, with 0 at the end, from that direction.
        bool IsSeenFrom(const vec4& eye) const { return glm::dot(Front, vec3(eye)) >= Place * eye.w; }
    };
    // One surface of a visual: as its material looked when it was sent, and its corners in the buffer.
    struct Surface {
        Colour Color;
        vec2 Tiling{1}, Offset{0};
        Finish Look = Finish::Diffuse;
        std::vector<std::uint32_t> Corners;
        std::vector<Side> Sides;
    };
    struct Entry {
        explicit Entry(WorldStore& store) : Store(store) { store.m_entries.insert(this); }
        Entry(const Entry&) = delete;
        ~Entry() {
            Store.Free(*this);
            Store.m_entries.erase(this);
        }

        WorldStore& Store;
        std::uint64_t ChangedAt = 0;
        unsigned State = 0;                // another one, for all entries, whenever it is sent
        std::size_t First = 0, Count = 0;  // its vertices
        Box Bounds;
        bool CastsShadow = false, TakesShadow = false, Flows = false;
        std::vector<Surface> Surfaces;
    };

    // Brings the card up to date with everything that is shown.
    void Update();
    static const Entry& Of(const Visual& visual) { return *static_cast<const Entry*>(visual.OnCard.get()); }
    Gl::Geometry& Geometry() { return m_geometry; }

private:
    static bool IsPresent(const Entry& entry, const Visual& visual);
    void Send(Entry& entry, const Visual& visual);
    void Place(Entry& entry, std::size_t count);
    void Resize(std::size_t count);
    void Free(const Entry& entry);
    void CloseGaps();

    // Most of a house has no texture. Its vertices are read faster without their place in one.
    Gl::Geometry m_geometry{{sizeof(Vertex),
                             {{0, 3, GL_FLOAT, offsetof(Vertex, Position)},
                              {1, 3, GL_FLOAT, offsetof(Vertex, Normal)},
                              {3, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, Colour)}}},
                            {sizeof(vec2), {{2, 2, GL_FLOAT, 0}}}};
    std::vector<Vertex> m_vertices;                                    // as on the card
    std::vector<vec2> m_texCoords;                                     // of each
    std::unordered_map<std::size_t, std::vector<std::size_t>> m_free;  // by count: most things are boxes
    std::size_t m_end = 0;                                             // of what is in use
    std::size_t m_gaps = 0;
    std::unordered_set<Entry*> m_entries;
    std::vector<std::pair<std::size_t, std::size_t>> m_changed;  // first and count
    unsigned m_lastChange = 0;                                   // of the materials on the card
    unsigned m_lastState = 0;
    std::size_t m_sent = 0;  // how many have room on the card
};
