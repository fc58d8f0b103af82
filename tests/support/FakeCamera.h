#pragma once

#include "engine/device/DeviceCamera.h"

// A camera that delivers when the test says so, through the answers that it was opened with.
struct FakeCamera : DeviceCamera {
    explicit FakeCamera(Answers& answers) : m_answers(answers) {}
    bool Open(bool, bool, Answers answers) override {
        m_answers = std::move(answers);
        return true;
    }

private:
    Answers& m_answers;
};
