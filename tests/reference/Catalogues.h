#pragma once

#include <gtest/gtest.h>

#include "engine/resources/Assets.h"
#include "support/NoWarnings.h"

// Fixture with the app's catalogues. An entry that cannot be read fails the test.
class Catalogues : public testing::Test {
protected:
    const NoWarnings m_noWarnings;
    void SetUp() override { Assets::Open("assets"); }
};
