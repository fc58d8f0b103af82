#include "house3d/HouseCamera.h"

#include "core/MainManager.h"
#include "core/Messages.h"
#include "engine/base/Clock.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/ui/HitTest.h"
#include "engine/world/Camera.h"
#include "engine/world/World.h"
#include "house3d/DrawnHouse.h"

REGISTER_COMPONENT(HouseCamera)

namespace {

bool BeginsOnLawn(vec2 pixel) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera || HitTest(pixel)) return false;
    const World::Hit hit = World::Cast(camera->Ray(pixel));
    return hit && hit.Collider->Host().Tag == DrawnHouse::LAWN;
}

}

RoutineHandle HouseCamera::Ride(Pose to) {
    Stop();
    return m_ride = Start(Riding(to));
}

RoutineHandle HouseCamera::Intro(Pose to) {
    Jump(Poses::SKY);
    return m_ride = Start(Arriving(to));
}

void HouseCamera::Present(Pose from) {
    Stop();
    m_ride = Start(Presenting(from));
}

void HouseCamera::Jump(const Pose& to) {
    Stop();
    Host().SetPosition(to.Position);
    Host().SetRotation(RotationOf(to.EulerAngles));
}

void HouseCamera::Stop() { m_ride.Stop(); }

Routine HouseCamera::Riding(Pose to) { return Get<Camera>()->RideTo(to.Position, RotationOf(to.EulerAngles)); }

Routine HouseCamera::Arriving(Pose to) {
    co_await Until([] { return !LoadingScreen::IsActive(); });
    co_await Riding(to);
}

Routine HouseCamera::Presenting(Pose from) {
    co_await Riding(from);
    co_await Get<Camera>()->RotateAroundTarget(vec3(0), {0, 1, 0}, INFINITY, 10);
}

void HouseCamera::Turn(float degrees) { Host().RotateAbout(vec3(0), {0, 1, 0}, degrees); }

void HouseCamera::Fly(vec3 offset, vec3 degrees) {
    Host().SetPosition(Host().Position() + Host().Rotation() * offset);
    Host().SetRotation(Host().Rotation() * RotationOf(degrees));
}

void HouseCamera::OnFrame() {
    constexpr float SPEED = 0.5f;  // degrees per second and pixel
    const auto& pointers = Input::Pointers();
    if (!TurnsByDrag || MainManager::LockRotation || pointers.empty()) {
        m_dragFrom.reset();
        return;
    }
    for (const Pointer& pointer : pointers) {
        if (pointer.Phase == Phase::Began && pointer.Taps == 1 && BeginsOnLawn(pointer.Position)) {
            m_dragFrom = pointer.Position;
            m_finger = pointer.Id;
        }
        if (pointer.Id != m_finger) continue;  // other fingers may rest on controls
        switch (pointer.Phase) {
            case Phase::Began: break;
            case Phase::Stationary:
                if (m_dragFrom) m_dragFrom = pointer.Position;
                break;
            case Phase::Moved:
                if (m_dragFrom) Turn((pointer.Position.x - m_dragFrom->x) * SPEED * Clock::Delta());
                break;
            case Phase::Ended:
            case Phase::Cancelled: m_dragFrom.reset(); break;
        }
    }
}

// Widens the field of view if the viewport is narrow, as beside an open panel on a 4:3 screen: the ends of the house
// would be cut off.
void HouseCamera::OnLateFrame() {
    constexpr float HEIGHT = 60;  // vertical field of view in degrees; in landscape, the horizontal one is no smaller
    const Ref<Camera> camera = Get<Camera>();
    const vec2 size = camera->Pixels().Size;
    const float narrow = Screen::Landscape() ? std::max(1.0f, size.y / size.x) : 1;
    camera->FieldOfView = 2 * glm::degrees(std::atan(narrow * std::tan(glm::radians(HEIGHT / 2))));
}

void HouseCamera::Describe(Kind& kind) { kind.Property("turns-by-drag", &HouseCamera::TurnsByDrag); }
