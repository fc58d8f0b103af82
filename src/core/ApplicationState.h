#pragma once

#include "base/EnumClasses.h"

// The group of screens that the user is in.
enum class AppState {
    BeforeStart,
    SettingsGUI,
    StartGUI,
    ProjectGUI,
    Geometrie3D,
    Bauteile3D,
    Anlagen3D,
    Kamera3D,
    Raumerfassung3D
};

// The side panel that is open beside the house of the energy check.
enum class GUIState3D {
    None,
    Geo_Situation,
    Geo_Base,
    Geo_Roof,
    Geo_Floor,
    Geo_Windows,
    Geo_Compass,
    Comp_Components,
    Heat_Heating,
    Heat_HotWater,
    Heat_Usage,
    Heat_Pump,
    Cam_Summary,
    Cam_FreeRide,
    Cam_Presentation
};

// What is on the screen; set by the screens as they open and close.
namespace ApplicationState {

inline enum AppState AppState = ::AppState::BeforeStart;
inline enum GUIState3D GUIState3D = ::GUIState3D::None;
constexpr enum AppVersion AppVersion = ::AppVersion::BrimovaApp;  // the edition

}
