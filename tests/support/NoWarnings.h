#pragma once

#include <gtest/gtest.h>

#include "engine/base/DevLog.h"

// As a member of a fixture, fails the test when the developer log gets a warning or an error. A test that expects some
// sets its own DevLog::Observer.
struct NoWarnings {
    NoWarnings() {
        DevLog::Observer = [](DevLog::Level level, std::string_view text) {
            if (level != DevLog::Level::Info) ADD_FAILURE() << text;
        };
    }
    NoWarnings(const NoWarnings&) = delete;
    ~NoWarnings() { DevLog::Observer = nullptr; }
};
