#pragma once

#include "engine/base/Lock.h"

// Global state of the app.
namespace MainManager {

constexpr const char* Version = "2.2.2";

inline bool TutorialActive = false;

// Held while the app loads a house or corrects records by itself. Number fields then raise no events, and changes do
// not mark the project as edited.
inline Lock InitPhase;
inline Lock LockRaycast;   // while held, touches on the plan are ignored
inline Lock LockRotation;  // while held, dragging does not turn the house of the energy check

void Vibrate();  // one short pulse, if vibration is on in the settings

}
