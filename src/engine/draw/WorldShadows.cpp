#include "engine/draw/WorldShadows.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/Draw.h"
#include "engine/draw/WorldShaders.h"

WorldShadows::WorldShadows()
    : m_program("shadows", WorldShaders::SHADOW_VERTEX, WorldShaders::SHADOW_FRAGMENT),
      m_toClip(m_program.Uniform("u_toClip")) {
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, m_texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, 2 * SIZE, SIZE);
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glBindFramebuffer(GL_FRAMEBUFFER, m_target);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, m_texture, 0);
}

bool WorldShadows::Aim(const Camera& camera, const Light& light) {
    const mat4 turn = mat4_cast(glm::inverse(RotationTowards(light.Host().Forward())));
    if (*light.ShadowSphere) {
        const vec4 sphere = **light.ShadowSphere;
        const mat4 before = m_maps[0].ToClip;
        m_count = 1;
        m_maps[0].End = INFINITY;
        AimAt(0, turn, sphere, sphere.w);
        return !std::exchange(m_stays, true) || m_maps[0].ToClip != before;
    }
    m_stays = false;
    m_count = Draw::Quality >= 5 ? 2 : 1;
    m_maps[0].End = Draw::Quality >= 5 ? 20 : Draw::Quality >= 3 ? 40 : 15;
    m_maps[1].End = 70;
    const Area pixels = camera.Pixels();
    for (int i = 0; i < m_count; ++i) {
        // The map covers a sphere around the visible part: as its size does not change when the camera turns, the edges
        // of shadows do not flicker.
        const float end = m_maps[i].End;
        const vec3 near = camera.ToWorld(pixels.Low, camera.Near), far = camera.ToWorld(pixels.Low, end);
        const vec3 farOther = camera.ToWorld(pixels.High(), end);
        const vec3 middle = (camera.ToWorld(pixels.Centre(), camera.Near) + (far + farOther) * 0.5f) * 0.5f;
        AimAt(i, turn, middle, std::ceil(std::max(glm::distance(middle, near), glm::distance(middle, far))));
    }
    return true;
}

void WorldShadows::AimAt(int map, const mat4& turn, vec3 middle, float radius) {
    constexpr float CASTERS = 300;  // metres towards the light in which objects can cast shadows into the map
    const float pixel = 2 * radius / SIZE;
    vec3 centre = turn * vec4(middle, 1);
    centre = vec3(glm::floor(vec2(centre) / pixel) * pixel, centre.z);
    m_maps[map].ToClip = glm::orthoLH_NO(centre.x - radius, centre.x + radius, centre.y - radius, centre.y + radius,
                                         centre.z - radius - CASTERS, centre.z + radius) *
                         turn;
    m_maps[map].ToTexture = glm::translate(mat4(1), vec3(0.25f + 0.5f * float(map), 0.5f, 0.5f)) *
                            glm::scale(mat4(1), vec3(0.25f, 0.5f, 0.5f)) * m_maps[map].ToClip;
}

void WorldShadows::Draw(const Gl::Geometry& geometry, std::size_t first, std::size_t count) const {
    glBindFramebuffer(GL_FRAMEBUFFER, m_target);
    glViewport(0, 0, 2 * SIZE, SIZE);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_CULL_FACE);
    glDisable(GL_BLEND);
    glEnable(GL_DEPTH_TEST);
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(2, 4);
    m_program.Use();
    for (int i = 0; i < m_count; ++i) {
        glViewport(i * SIZE, 0, SIZE, SIZE);
        Gl::Set(m_toClip, m_maps[i].ToClip);
        geometry.Draw(first, count);
    }
    glDisable(GL_POLYGON_OFFSET_FILL);
}

void WorldShadows::Bind(int unit) const {
    glActiveTexture(GLenum(GL_TEXTURE0 + unit));
    glBindTexture(GL_TEXTURE_2D, m_texture);
    glBindSampler(GLuint(unit), 0);
}
