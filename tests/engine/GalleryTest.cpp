// Opens scenes of the gallery with the app's own assets. No resource may be missing, and the controls must react.
#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/draw/Draw.h"
#include "engine/resources/Assets.h"
#include "support/NoWarnings.h"
#include "support/TemporaryFolder.h"

class GalleryTest : public testing::Test {
protected:
    const TemporaryFolder m_data;
    App m_app{{.Name = "Gallery", .Headless = true, .Data = m_data, .Assets = "assets"}};
    const NoWarnings m_noWarnings;

    void Open(const std::string& scene) {
        Assets::Add("tests/gallery");
        m_app.Open(scene);
        m_app.Step(2);
    }
};

TEST_F(GalleryTest, Controls) {
    Open("controls");
    m_app.Tap("Wohnzimmer");
    m_app.Strike(Key::A, false, true);
    m_app.Type("Küche");
    m_app.Step();
    EXPECT_TRUE(m_app.Shows("Küche"));

    EXPECT_FALSE(m_app.Shows("Zeile 8"));
    m_app.Drag(m_app.PointOf("Zeile 4"), m_app.PointOf("Zeile 1"));
    EXPECT_TRUE(m_app.StepUntil([&] { return m_app.Shows("Zeile 8"); }, 2));
}

TEST_F(GalleryTest, World) {
    Open("world");
    const vec2 house = m_app.PointOf("House");
    const Colour seen = Draw::Read(int(house.x), int(house.y), 1, 1).At(0, 0), sky = Draw::Read(0, 799, 1, 1).At(0, 0);
    EXPECT_EQ(sky, Colour());
    EXPECT_LT(seen.R, 0.8f);
}
