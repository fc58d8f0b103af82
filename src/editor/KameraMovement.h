#pragma once

#include "base/EnumClasses.h"
#include "core/GenericSingleton.h"
#include "engine/world/Camera.h"

// The two cameras of room capture: one looks down on the plan, one at the house in 3D. The mode of the editor says
// which of them sees, and its filters what the second one leaves out.
class KameraMovement : public GenericSingleton<KameraMovement> {
public:
    Ref<Camera> Cam2D, Cam3D;
    Ref<Camera> Current() const { return *Cam2D->Enabled ? Cam2D : Cam3D; }

    // The point of the ground under a pixel; none above the horizon.
    std::optional<vec3> Ground(vec2 pixel) const;
    // The ground goes along with the finger.
    void Drag(vec2 from, vec2 to);
    // Makes all so many times as large, and leaves what is under the pixel where it is.
    void Pinch(vec2 pixel, float times);
    void Turn(float degrees);  // round the house, seen from above clockwise

    // The whole storey from above, or the whole house in 3D.
    void Reset2DCam();
    void Reset3DCam();
    // The storey alone, as large as it fits into this part of the picture, around its middle.
    void FillWithStorey(vec2 part);
    // For a while the user works somewhere else on the plan.
    void Save2DCamValues();
    void RestoreSaved2DCamValues();

    void OnCreate() override;

private:
    void FollowMode();

    SceneMode m_mode = SceneMode::Raum3D;
    bool m_places = false;  // elements, with the view that the user has chosen for that
    vec3 m_savedPosition{0};
    float m_savedHalfHeight = 0;
};
