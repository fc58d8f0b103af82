#pragma once

#include "engine/scene/Kind.h"

// Writes the frame rate into the Text on the same object: green from 30 frames per second, red below 10, else yellow.
class FPS : public Component {
public:
    float updateInterval = 0.5f;  // seconds between two changes of the text

    void OnFrame() override;
    static void Describe(Kind& kind);

private:
    double m_sum = 0;  // sum of the frame rates since the last change of the text
    int m_frames = 0;
    double m_elapsed = 0;  // seconds since the last change of the text
};
