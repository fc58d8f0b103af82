#pragma once

#include <gtest/gtest.h>

#include "engine/base/DevLog.h"

// Member of a fixture: a warning or an error for developers fails the test. A test that expects some has an observer of
// its own.
struct NoWarnings {
    NoWarnings() {
        DevLog::Observer = [](DevLog::Level level, std::string_view text) {
            if (level != DevLog::Level::Info) ADD_FAILURE() << text;
        };
    }
    NoWarnings(const NoWarnings&) = delete;
    ~NoWarnings() { DevLog::Observer = nullptr; }
};
