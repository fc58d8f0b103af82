#pragma once

// The engine's time, in seconds. It moves on once a frame. What goes on beside frames reads the system's clock.
namespace Clock {

double Now();        // since the start
float Delta();       // length of the last frame: never 0, at most 0.25
double SceneTime();  // drives fixed steps and waits; inside a fixed step it is that step's time
int Frame();         // number of the running frame

constexpr double FIXED_STEP = 0.02;
inline float Scale = 1;  // 0 stops the scene's time and nothing else

// For the frame loop: a new frame that begins `seconds` after the last one.
void Advance(double seconds);
// For the frame loop: goes on to the next fixed step of this frame; false when none is due any more.
bool NextFixedStep();

}
