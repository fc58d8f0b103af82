#include "screens/check/CompassRotation.h"

#include <gtest/gtest.h>

#include "engine/app/App.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "support/NoWarnings.h"
#include "support/TemporaryFolder.h"

class CompassRotationTest : public testing::Test {
protected:
    void SetUp() override {
        const auto canvas = Scene::New("Canvas");
        canvas->Add<Canvas>();
        m_compass =
            Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/CompassSettings"), canvas)->Get<CompassRotation>();
        m_app.Step(2);
    }

    const TemporaryFolder m_data;
    App m_app{{.Name = "CompassTest", .Headless = true, .Data = m_data, .Assets = "assets"}};
    const NoWarnings m_noWarnings;
    Ref<CompassRotation> m_compass;
};

TEST_F(CompassRotationTest, ATappedLetterGoesToSideA) {
    const struct {
        const char *letter, *shown;
        Ausrichtung direction;
    } CASES[] = {{"O", "Seite A: Ost", Ausrichtung::Ost},
                 {"S", "Seite A: Süd", Ausrichtung::Sued},
                 {"N", "Seite A: Nord", Ausrichtung::Nord},
                 {"W", "Seite A: West", Ausrichtung::West},
                 {"W", "Seite A: West", Ausrichtung::West}};
    for (const auto& [letter, shown, direction] : CASES) {
        m_app.Step(15);  // longer than a double click
        m_app.Tap(letter);
        EXPECT_EQ(m_compass->CurrentAusrichtung(), direction) << letter;
        EXPECT_TRUE(m_app.Shows(shown)) << letter;
        EXPECT_LT(m_app.PointOf(letter).y, m_app.PointOf("Rose").y - 50) << letter << " is below the rose";
    }
}

TEST_F(CompassRotationTest, DragsTurnIt) {
    const vec2 middle = m_app.PointOf("Rose");
    const struct {
        float movement;
        Ausrichtung direction;
    } CASES[] = {
        {59, Ausrichtung::Nord}, {100, Ausrichtung::Nordwest}, {-100, Ausrichtung::Nord}, {-100, Ausrichtung::Nordost}};
    for (const auto& [movement, direction] : CASES) {
        m_app.Drag(middle, middle + vec2(movement, 0));
        EXPECT_EQ(m_compass->CurrentAusrichtung(), direction) << movement;
    }
}
