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

    // The whole storey from above, clear of the controls around it, or the whole house in 3D. Until the user moves it,
    // it also fits what the tree leaves.
    void Reset2DCam();
    void Reset3DCam();
    // Moves the plan as far as it takes to see something of the storey: of an empty one its only tile.
    void KeepInSight();
    // Beside the tree a small screen has only room for the plan itself.
    bool HasRoomForLengths() const;
    // What the controls leave of the plan, in canvas units from its middle.
    Area BetweenControls() const;
    // The storey alone, as large as it fits into this part of the picture, around its middle.
    void FillWithStorey(vec2 part);
    // For a while the user works somewhere else on the plan.
    void Save2DCamValues();
    void RestoreSaved2DCamValues();

    void OnCreate() override;
    void OnLateFrame() override;

private:
    // How the plan is seen: what is in the middle, and metres from there to the upper border.
    struct Pose {
        vec2 Middle{0};
        float HalfHeight = 0;
    };

    void FollowMode();
    Pose PoseNow() const;
    Pose StartPose() const;
    void Take(const Pose& pose);
    vec2 Size() const;  // of the part of the screen that shows the plan, in canvas units

    SceneMode m_mode = SceneMode::Raum3D;
    bool m_isStart = true;  // the user has not moved the view
    vec2 m_size{0};
    int m_storey = 0;
    Pose m_saved;
    bool m_savedIsStart = false;
    vec2 m_savedSize{0};
};
