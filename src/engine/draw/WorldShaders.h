#pragma once

// The shaders of the 3D world. TEXTURED, LIT and SHADOWED are defined for surfaces that have a texture, lighting and
// shadows; SHADED is defined if the light has a colour for its shade (Light::Shade).
namespace WorldShaders {

constexpr char VERTEX[] = R"(
layout(location = 0) in vec3 a_position;
layout(location = 1) in vec3 a_normal;
layout(location = 2) in vec2 a_texture;
layout(location = 3) in vec4 a_colour;  // premultiplied by alpha

uniform mat4 u_toClip;  // projection and view matrix
uniform vec4 u_depth;   // plane through the camera from which depth is measured
uniform float u_edge;   // width of outlines, in metres per metre of depth
uniform float u_flow;   // how far the texture has scrolled, in texture widths

out vec3 v_position;
out vec3 v_normal;
out vec2 v_texture;
flat out vec4 v_colour;
out float v_depth;

void main() {
    vec3 position = a_position;
#ifndef LIT  // outlines are drawn without lighting
    position += a_normal * (u_edge * (u_toClip * vec4(position, 1)).w);
#endif
    gl_Position = u_toClip * vec4(position, 1);
    v_position = position;
    v_normal = a_normal;
    v_texture = a_texture - vec2(u_flow, 0);
    v_colour = a_colour;
    v_depth = dot(u_depth, vec4(position, 1));
}
)";

constexpr char FRAGMENT[] = R"(
in vec3 v_position;
in vec3 v_normal;
in vec2 v_texture;
flat in vec4 v_colour;
in float v_depth;
out vec4 o_colour;

uniform sampler2D u_texture;
uniform vec4 u_light;         // mean direction towards all lights; w is their total intensity
uniform vec3 u_shadowLight;   // direction towards the light that casts shadows
uniform sampler2DShadow u_shadows;  // near and far shadow map side by side
uniform mat4 u_nearShadow;
uniform mat4 u_farShadow;
uniform vec2 u_shadowEnds;    // depths to which the near and the far shadow map reach
uniform vec3 u_shade;         // colour by which surfaces in the shade are multiplied

// How much of the sun reaches a surface, from 0 to 1, by its direction and the near shadow map.
float Sun(vec3 normal) {
    float sun = clamp(dot(normal, u_shadowLight) * 1.35, 0.0, 1.0);
#ifdef SHADOWED
    vec3 place = (u_nearShadow * vec4(v_position + normal * 0.12, 1)).xyz;
    if (sun > 0.0 && all(lessThan(abs(place.xy * vec2(4, 2) - 1.0), vec2(0.99)))) {
        vec2 pixel = 0.8 / vec2(textureSize(u_shadows, 0));
        sun *= 0.25 * (texture(u_shadows, place + vec3(pixel, 0)) + texture(u_shadows, place - vec3(pixel, 0)) +
                       texture(u_shadows, place + vec3(pixel.x, -pixel.y, 0)) +
                       texture(u_shadows, place + vec3(-pixel.x, pixel.y, 0)));
    }
#endif
    return sun;
}

void main() {
    o_colour = v_colour;
#ifdef TEXTURED
    o_colour *= texture(u_texture, v_texture);
    if (o_colour.a < 0.004) discard;  // transparent pixels must not write depth
#endif
#ifdef LIT
    vec3 normal = normalize(v_normal);
#ifdef SHADED
    // Surfaces that face down are a little darker.
    o_colour.rgb *= mix(u_shade, vec3(1), Sun(normal)) * (1.0 - 0.14 * max(-normal.y, 0.0));
#else
    float towards = dot(normal, u_light.xyz);
    // Brightness varies on the side away from the light too, so that edges remain visible. They also do in a strong
    // light, as it only makes shades milder.
    float light = 1.0 - (0.44 - (towards > 0.0 ? 0.58 : 0.1) * towards) / max(u_light.w, 1.0);
#ifdef SHADOWED
    // Surfaces that face away from the light are dark already, and get no shadows.
    float facing = clamp(dot(normal, u_shadowLight) * 4.0, 0.0, 1.0);
    bool isNear = v_depth < u_shadowEnds.x;
    vec3 place = ((isNear ? u_nearShadow : u_farShadow) * vec4(v_position + normal * (isNear ? 0.02 : 0.08), 1)).xyz;
    float lit = texture(u_shadows, place);
    light *= 1.0 - 0.25 * facing * (1.0 - lit) * clamp((u_shadowEnds.y - v_depth) * 0.5, 0.0, 1.0);
#endif
    o_colour.rgb *= min(light, 1.0) * min(u_light.w, 1.0);
#endif
#endif
}
)";

constexpr char SHADOW_VERTEX[] = R"(
layout(location = 0) in vec3 a_position;
uniform mat4 u_toClip;
void main() { gl_Position = u_toClip * vec4(a_position, 1); }
)";

constexpr char SHADOW_FRAGMENT[] = "void main() {}";

}
