#pragma once

// The engine's clock, in seconds. It advances once per frame. Code that runs independently of frames, such as network
// requests, reads the system clock instead.
namespace Clock {

double Now();        // since the start of the app
float Delta();       // duration of the last frame, limited to 0.0001 to 0.25
double SceneTime();  // time for fixed steps and routines; during a fixed step, the time of that step
int Frame();         // number of the current frame

constexpr double FIXED_STEP = 0.02;
inline float Scale = 1;  // speed of SceneTime(); 0 pauses it, while Now() and Delta() go on

// For the frame loop: begins a new frame, `seconds` after the start of the last one.
void Advance(double seconds);
// For the frame loop: begins the next fixed step of the current frame; false if no further step is due.
bool NextFixedStep();

}
