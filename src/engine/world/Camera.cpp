#include "engine/world/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Clock.h"
#include "engine/device/Screen.h"
#include "engine/scene/Scene.h"

REGISTER_COMPONENT(Camera)

// Templates write an area as left, bottom, width and height.
template <>
struct FromText<Area> {
    static bool Read(std::string_view text, Area& value, const Object* object) {
        vec4 numbers(0);
        if (!FromText<vec4>::Read(text, numbers, object)) return false;
        value = {{numbers.x, numbers.y}, {numbers.z, numbers.w}};
        return true;
    }
};

constexpr float STEP = float(Clock::FIXED_STEP);

std::vector<Camera*> Camera::s_all;

void Camera::OnActivate() {
    s_all.push_back(this);
    Changed();
}
void Camera::OnDeactivate() {
    std::erase(s_all, this);
    Changed();
}
void Camera::Changed() { Scene::Redraw(); }

Ref<Camera> Camera::Main() {
    for (Camera* camera : s_all)
        if (camera->Host().Tag == "MainCamera") return camera;
    return nullptr;
}

Area Camera::Pixels() const {
    const vec2 size(glm::max(Screen::Size(), glm::ivec2(1)));
    return {View->Low * size, View->Size * size};
}

vec2 Camera::HalfSizeAt(float depth) const {
    const vec2 pixels = Pixels().Size;
    const float up = Orthographic ? *HalfHeight : depth * std::tan(glm::radians(*FieldOfView) / 2);
    return {up * pixels.x / pixels.y, up};
}

Ray Camera::Ray(vec2 pixel) const {
    const vec3 start = ToWorld(pixel, Near), further = ToWorld(pixel, Near + 1);
    return {start, glm::normalize(further - start)};
}

vec3 Camera::ToWorld(vec2 pixel, float depth) const {
    const Area pixels = Pixels();
    const vec2 side = (pixel - pixels.Centre()) / (pixels.Size * 0.5f) * HalfSizeAt(depth);
    return Host().Position() + Host().Rotation() * vec3(side, depth);
}

vec3 Camera::ToScreen(vec3 point) const {
    const vec3 seen = glm::inverse(Host().Rotation()) * (point - Host().Position());
    const Area pixels = Pixels();
    // A point right beside the camera has depth 0. Dividing by a tiny depth instead puts the point far off the screen.
    const float depth = std::abs(seen.z) < 1e-6f ? 1e-6f : seen.z;
    return {pixels.Centre() + vec2(seen) / HalfSizeAt(depth) * pixels.Size * 0.5f, seen.z};
}

Area Camera::ToScreenSpace(const Box& box) const {
    vec2 low(INFINITY), high(-INFINITY);
    for (int corner = 0; corner < 8; ++corner) {
        const vec3 direction(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
        const vec3 pixel = ToScreen(box.Centre + box.Half * direction);
        if (pixel.z <= 0) return Pixels();
        low = glm::min(low, vec2(pixel));
        high = glm::max(high, vec2(pixel));
    }
    return {low, high - low};
}

mat4 Camera::ViewMatrix() const {
    return mat4_cast(glm::inverse(Host().Rotation())) * glm::translate(mat4(1), -Host().Position());
}

mat4 Camera::Projection() const {
    const vec2 half = HalfSizeAt(1);
    if (Orthographic) return glm::orthoLH_NO(-half.x, half.x, -half.y, half.y, *Near, *Far);
    return glm::perspectiveLH_NO(glm::radians(*FieldOfView), half.x / half.y, *Near, *Far);
}

float Camera::PixelSize() const { return 2 * HalfSizeAt(1).y / Pixels().Size.y; }

// Each step covers a growing share of the distance that is left.
Routine Camera::RideTo(vec3 position, quat rotation) {
    constexpr float SECONDS = 0.88f, SLOWNESS = 2.2f;
    for (float time = 0; time < SECONDS; time += STEP) {
        Host().SetPosition(Blend(Host().Position(), position, time / SLOWNESS));
        Host().SetRotation(Blend(Host().Rotation(), rotation, time / SLOWNESS));
        co_await FixedStep{};
    }
    Host().SetPosition(position);
    Host().SetRotation(rotation);
}

Routine Camera::RotateAroundTarget(vec3 target, vec3 axis, float degrees, float perSecond) {
    for (float left = degrees; left > 0; left -= perSecond * STEP) {
        Host().RotateAbout(target, axis, std::min(left, perSecond * STEP));
        co_await FixedStep{};
    }
}

bool Camera::Sees(const Box& box) const { return Frustum(Projection() * ViewMatrix()).Touches(box); }

Frustum::Frustum(const mat4& projectionAndView) {
    const mat4 rows = glm::transpose(projectionAndView);
    for (int i = 0; i < 6; ++i) m_sides[i] = rows[3] + (i % 2 ? 1.0f : -1.0f) * rows[i / 2];
}

bool Frustum::Touches(const Box& box) const {
    if (box.Empty()) return false;
    for (const vec4& side : m_sides)  // a box that lies entirely behind one plane is outside
        if (glm::dot(vec3(side), box.Centre) + glm::dot(glm::abs(vec3(side)), box.Half) + side.w < 0) return false;
    return true;
}

void Camera::Describe(Kind& kind) {
    kind.Property("orthographic", &Camera::Orthographic);
    kind.Property("field-of-view", &Camera::FieldOfView);
    kind.Property("half-height", &Camera::HalfHeight);
    kind.Property("near", &Camera::Near);
    kind.Property("far", &Camera::Far);
    kind.Property("clear-color", &Camera::ClearColor);
    kind.Property("layers", &Camera::Layers);
    kind.Property("view", &Camera::View);
    kind.Property("depth", &Camera::Depth);
}
