#pragma once

#include "engine/draw/Gl.h"
#include "engine/world/Camera.h"
#include "engine/world/Light.h"

// The shadow maps of a light. Usually they cover what a camera sees: one map or, at high quality, a near and a far map
// side by side in one texture. For a light with a ShadowSphere, a single map covers that sphere and is kept.
class WorldShadows {
public:
    WorldShadows();

    // Places the maps for a camera and a light. False if the previous map covers the same sphere: then the map has to
    // be drawn again only if an object in it has changed.
    bool Aim(const Camera& camera, const Light& light);
    // The volume in which objects can cast visible shadows.
    Frustum Casters() const { return Frustum(m_maps[m_count - 1].ToClip); }
    void Draw(const Gl::Geometry& geometry, std::size_t first, std::size_t count) const;

    // Inputs for the shader that draws the 3D world.
    void Bind(int unit) const;
    const mat4& ToTexture(int map) const { return m_maps[std::min(map, m_count - 1)].ToTexture; }
    vec2 Ends() const { return {m_maps[0].End, m_maps[m_count - 1].End}; }  // depths to which both maps reach

private:
    static constexpr int SIZE = 2048;

    struct Map {
        mat4 ToClip{1};     // from world space to the clip space of the map
        mat4 ToTexture{1};  // from world space to texture coordinates
        float End = 0;      // depth to which the map reaches
    };
    void AimAt(int map, const mat4& turn, vec3 middle, float radius);

    Gl::Program m_program;
    GLint m_toClip;
    Gl::Name m_texture{glGenTextures, glDeleteTextures};
    Gl::Name m_target{glGenFramebuffers, glDeleteFramebuffers};
    Map m_maps[2];
    int m_count = 1;
    bool m_stays = false;  // the map covers a ShadowSphere
};
