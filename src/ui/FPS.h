#pragma once

#include "engine/scene/Kind.h"

// Shows the frame rate in the text beside it: green from 30 frames a second, red below 10.
class FPS : public Component {
public:
    float updateInterval = 0.5f;  // seconds

    void OnFrame() override;
    static void Describe(Kind& kind);

private:
    double m_sum = 0;  // of the rates since the last update
    int m_frames = 0;
    double m_since = 0;
};
