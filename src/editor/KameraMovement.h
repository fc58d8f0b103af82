#pragma once

#include "base/EnumClasses.h"
#include "core/GenericSingleton.h"
#include "engine/world/Camera.h"
#include "plan/Plan.h"

class Raum;

// The two cameras of room capture: an orthographic one above the plan, and a perspective one for the house in 3D. The
// mode of the editor decides which one is enabled, its filters decide what the 3D camera leaves out.
class KameraMovement : public GenericSingleton<KameraMovement> {
public:
    Ref<Camera> Cam2D, Cam3D;
    Ref<Camera> Current() const { return *Cam2D->Enabled ? Cam2D : Cam3D; }

    // The point of the ground, or of the level at this height, under a pixel; empty above the horizon.
    std::optional<vec3> Ground(vec2 pixel, float height = 0) const;
    // Pans the current camera, so that the ground follows the finger.
    void Drag(vec2 from, vec2 to);
    // Zooms in by a factor, with the point under the pixel fixed.
    void Pinch(vec2 pixel, float times);
    void Turn(float degrees);  // orbits the 3D camera around the house, clockwise as seen from above

    // Brings a place on the current storey into this part of the screen, with `around` pixels on all sides, or fewer if
    // there is no room. A place that is too large fills the part; in 3D, its middle is shown there.
    void Reveal(const PlanRect& place, const Area& part, float around);
    void FitAgain();    // fits the view to the house, unless the user has moved it
    void UndoReveal();  // the same, but only after Reveal() has moved it

    // Fit the view to the whole house; the plan also clear of the controls. Until the view is moved, it is fitted again
    // whenever its size changes, as when the tree opens.
    void Reset2DCam();
    void Reset3DCam();
    // Limits panning, so that a part of the storey stays visible; of an empty storey, its only tile.
    void KeepInSight();
    // The area of the plan that controls leave free, in canvas units from the centre of the view.
    Area BetweenControls() const;
    // Fits the storey, or only one of its rooms, into the centre of the picture. `part` is the fraction of width and
    // height that it may fill.
    void FillWithStorey(vec2 part, const Raum* only = nullptr);
    void cam2DfocusSelectedRoom();  // fits the chosen room into a quarter of the plan's width and height
    // Save the view of the plan before it is moved for a while, as by the keypad, and restore it afterwards.
    void Save2DCamValues();
    void RestoreSaved2DCamValues();

    void OnCreate() override;
    void OnLateFrame() override;

private:
    // A view of the plan: the point at its centre, and the metres from there to its upper edge.
    struct Pose {
        vec2 Middle{0};
        float HalfHeight = 0;
    };
    enum class Moved { No, ToReveal, ByUser };

    void FollowMode();
    Pose PoseNow() const;
    Pose StartPose() const;
    void SetPose(const Pose& pose);
    vec2 Size() const;  // size of the viewport in canvas units

    SceneMode m_mode = SceneMode::Raum3D;
    Moved m_moved = Moved::No;  // since the view was fitted to the house
    vec2 m_size{0};
    int m_storey = 0;
    Pose m_saved;
    Moved m_savedMoved = Moved::No;
    vec2 m_savedSize{0};
};
