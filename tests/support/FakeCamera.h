#pragma once

#include "engine/device/DeviceCamera.h"

// Open() hands its callbacks to the test, which delivers photos by calling them.
struct FakeCamera : DeviceCamera {
    explicit FakeCamera(Answers& answers) : m_answers(answers) {}
    bool Open(bool, bool, Answers answers) override {
        m_answers = std::move(answers);
        return true;
    }

private:
    Answers& m_answers;
};
