#pragma once

#include <gtest/gtest.h>

#include "engine/base/DevLog.h"
#include "engine/resources/Assets.h"

// The app's catalogues. A line that can't be read fails the test.
class Catalogues : public testing::Test {
protected:
    void SetUp() override {
        Assets::Open("assets");
        DevLog::Observer = [](DevLog::Level, std::string_view text) { ADD_FAILURE() << text; };
    }
    void TearDown() override { DevLog::Observer = nullptr; }
};
