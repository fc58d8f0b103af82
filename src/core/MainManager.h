#pragma once

#include "engine/base/Lock.h"

// State of the whole app.
namespace MainManager {

constexpr const char* Version = "2.2.2";

inline bool TutorialActive = false;

// A house is being read: controls keep silent, and what is put right does not count as editing its project. Whoever
// reads it holds this, so that it ends with the work, however that ends.
inline Lock InitPhase;
inline Lock LockRaycast;   // nothing in the scene can be touched
inline Lock LockRotation;  // the house is not turned

void Vibrate();  // shortly, if the user wants that

}
