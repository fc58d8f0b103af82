#pragma once

#include "engine/draw/Gl.h"
#include "engine/world/Camera.h"
#include "engine/world/Light.h"

// The depth of the world as a light sees it, around what a camera sees: one map or, at high quality, a near and a far
// one side by side. A light that has a place for its shadows has one map there, which stays.
class WorldShadows {
public:
    WorldShadows();

    // False: the map is the one of before, and its shadows stand already unless something in it has changed.
    bool Aim(const Camera& camera, const Light& light);
    // What can cast a shadow into the picture.
    Frustum Casters() const { return Frustum(m_maps[m_count - 1].View); }
    void Draw(const Gl::Geometry& geometry, std::size_t first, std::size_t count) const;

    // For a shader that reads them.
    void Bind(int unit) const;
    const mat4& PlaceInMap(int map) const { return m_maps[std::min(map, m_count - 1)].Place; }
    vec2 Ends() const { return {m_maps[0].End, m_maps[m_count - 1].End}; }  // depths to which they reach

private:
    static constexpr int SIZE = 2048;

    struct Map {
        mat4 View{1};
        mat4 Place{1};  // from the world into the texture
        float End = 0;
    };
    void AimAt(int map, const mat4& turn, vec3 middle, float radius);

    Gl::Program m_program;
    GLint m_view;
    Gl::Name m_texture{glGenTextures, glDeleteTextures};
    Gl::Name m_target{glGenFramebuffers, glDeleteFramebuffers};
    Map m_maps[2];
    int m_count = 1;
    bool m_stays = false;
};
