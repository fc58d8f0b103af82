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
    // The ground goes along with the finger, as long as some of the house stays in sight.
    void Drag(vec2 from, vec2 to);
    void Move(vec2 from, vec2 to);  // for what has to be seen, whatever becomes of the rest
    // What was chosen comes into sight, and stays there until the user takes the plan.
    void SeekChosen() { m_seeks = true; }
    // Makes all so many times as large, and leaves what is under the pixel where it is.
    void Pinch(vec2 pixel, float times);
    // While a finger is on the plan, it does not slide away from under it.
    void Hold(bool held);
    // A drawer or keypad has made or taken room, and the plan gone along: a hand still aims at where all of it was.
    bool HasJustSlid() const;
    bool HasJustZoomed() const;  // by itself
    void Turn(float degrees);    // round the house, seen from above clockwise

    // The whole storey from above, clear of the controls around it, or the whole house in 3D. It stays so while the
    // house grows or a drawer takes some of the room, until the user moves it.
    void Reset2DCam();
    void Reset3DCam();
    // Between two open drawers there is only room for the plan itself.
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
    class Ride;

    void FollowMode();
    void KeepInSight();       // of a house so much that a finger can take hold of it, of an empty storey its tile
    void KeepHouseInSight();  // in 3D
    void BringChosen();
    Pose PoseNow() const;
    Pose StartPose() const;
    void Take(const Pose& pose);
    void LeaveStart();
    vec2 Size() const;  // of the part of the screen that shows the plan, in canvas units

    SceneMode m_mode = SceneMode::Raum3D;
    bool m_places = false;  // elements, with the view that the user has chosen for that
    bool m_isStart = true;  // the user has not moved the view
    bool m_isOld = false;   // there may be more to be seen
    bool m_isHeld = false;
    bool m_seeks = false;   // what is chosen
    double m_touched = -1;  // when the last finger came
    double m_slid = -1;     // when a drawer or keypad last moved the plan
    double m_zoomed = -1;
    int m_storey = 1;  // that was seen last
    vec2 m_size{0};
    Ref<Ride> m_ride;
    Pose m_saved;
    bool m_savedIsStart = false;
};
