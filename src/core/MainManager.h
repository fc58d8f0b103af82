#pragma once

#include "core/ApplicationState.h"
#include "core/Lock.h"
#include "engine/scene/Scene.h"

// State of the whole app, and the switch between its two scenes.
namespace MainManager {

constexpr const char* Version = "2.2.2";

inline bool TutorialActive = false;

// A house is being loaded: controls keep silent, and what is written does not count as editing the project. The routine
// that loads it holds this, so that it ends with the routine, however that ends.
inline Lock InitPhase;
inline Lock LockRaycast;   // nothing in the scene can be touched
inline Lock LockRotation;  // the house is not turned

inline Ref<Object> Kelvora;        // root of the house of the energy check
inline Ref<Object> Raumerfassung;  // root of the room capture

void InitManager();  // at the start, when the scene stands
void ShowKelvora();
void ShowRaumerfassung();
void Vibrate();  // shortly, if the user wants that

}
