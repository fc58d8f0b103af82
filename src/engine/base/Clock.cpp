#include "engine/base/Clock.h"

#include <algorithm>

namespace Clock {
namespace {

double g_now = 0;
double g_delta = 1.0 / 30;
double g_sceneTime = 0;
double g_stepTime = 0;
bool g_inStep = false;
int g_frame = 0;

}

double Now() { return g_now; }
float Delta() { return float(g_delta); }
double SceneTime() { return g_inStep ? g_stepTime : g_sceneTime; }
int Frame() { return g_frame; }

void Advance(double seconds) {
    g_delta = std::clamp(seconds, 0.0001, 0.25);
    g_now += seconds;
    g_sceneTime += g_delta * Scale;
    g_inStep = false;
    ++g_frame;
}

bool NextFixedStep() {
    // Without the tolerance, rounding errors could leave only one step to a frame that lasts exactly two.
    g_inStep = g_stepTime + FIXED_STEP <= g_sceneTime + 1e-9;
    if (g_inStep) g_stepTime += FIXED_STEP;
    return g_inStep;
}

}
