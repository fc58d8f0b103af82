#include "house3d/HouseShapes.h"

#include <gtest/gtest.h>

#include "engine/resources/Assets.h"
#include "engine/resources/Load.h"
#include "support/NoWarnings.h"

namespace {

constexpr HouseTypes FORMS[] = {HouseTypes::R_House, HouseTypes::T_House, HouseTypes::L_House, HouseTypes::U_House};

class HouseShapesTest : public testing::Test {
protected:
    const NoWarnings m_noWarnings;
    void SetUp() override { Assets::Add("assets"); }

    // The area of all faces with this material.
    static float AreaOf(const Faces& faces, std::string_view material) {
        const Shape& shape = faces.Collected();
        float area = 0;
        for (std::size_t i = 0; i < shape.Parts.size(); ++i) {
            if (shape.Materials[i]->Name != material) continue;
            const auto& part = shape.Parts[i];
            for (std::size_t j = 0; j < part.size(); j += 3) {
                const vec3 a = shape.Vertices[part[j]], b = shape.Vertices[part[j + 1]],
                           c = shape.Vertices[part[j + 2]];
                area += glm::length(glm::cross(b - a, c - a)) / 2;
            }
        }
        return area;
    }
};

}

// Walls and windows must leave no gap, through which one would see, and must not overlap.
TEST_F(HouseShapesTest, WallsAndWindowsCoverTheHouseOnce) {
    for (const HouseTypes form : FORMS)
        for (const auto& [storeys, height] : {std::pair(1, 8.0f), {3, 8.0f}, {2, 10.5f}, {2, 5.0f}}) {
            HouseParts house =
                DrawHouse({.Form = form, .Storeys = storeys, .AgeClass = HausTypologie::b1979, .StoreyHeight = height});
            float covered = AreaOf(house[HousePart::Walls], "bis1983"), around = 0;
            for (const PlanShape::Wall& wall : PlanShape::Of(form).Walls()) {
                covered += AreaOf(house[WindowsOf(wall.Side)], "pane");
                around += wall.Length();
            }
            EXPECT_NEAR(covered, around * height * float(storeys), 0.5f) << int(form) << ' ' << storeys;
        }
}

TEST_F(HouseShapesTest, NothingOnLowStoreysReachesOverTheEaves) {
    for (const HouseTypes form : FORMS)
        for (const PictureMode as : {PictureMode::Whole, PictureMode::CutOpen}) {
            const HouseLook look{.Form = form, .Timbered = true, .Number = "12a", .DrawnAs = as, .StoreyHeight = 5};
            HouseParts house = DrawHouse(look);
            for (int part = int(HousePart::Walls); part < int(HousePart::Gables); ++part)
                for (const vec3 corner : house[HousePart(part)].Collected().Vertices)
                    ASSERT_LE(corner.y, look.EavesHeight() + 0.01f) << int(form) << ' ' << int(as) << ' ' << part;
        }
}

// The page for the windows of the roof leads from slope to slope, and shows the windows of each.
TEST_F(HouseShapesTest, EverySlopeOfTheRoofHasWindows) {
    for (const HouseTypes form : FORMS)
        for (int roof = 0; roof < 5; ++roof) {
            const HouseParts house = DrawHouse({.Form = form, .Roof = Dachtypen(roof)});
            std::string sides;
            for (char side = 'A'; side <= 'H'; ++side)
                if (house.contains(RoofWindowsOf(side))) sides += side;
            EXPECT_EQ(sides, PlanShape::Of(form).Slopes(Dachtypen(roof))) << int(form) << ' ' << roof;
        }
}

// A window beside a hip, or over a roof that is open, would float. One below solar modules would stick through them.
TEST_F(HouseShapesTest, RoofWindowsLieInTheRoof) {
    const auto heightAt = [](const Faces& faces, vec3 place) {
        const Shape& shape = faces.Collected();
        float height = -INFINITY;
        for (const auto& part : shape.Parts)
            for (std::size_t i = 0; i < part.size(); i += 3) {
                const vec3 a = shape.Vertices[part[i]], b = shape.Vertices[part[i + 1]] - a,
                           c = shape.Vertices[part[i + 2]] - a;
                const vec2 share = glm::inverse(glm::mat2(b.x, b.z, c.x, c.z)) * vec2(place.x - a.x, place.z - a.z);
                if (share.x >= 0 && share.y >= 0 && share.x + share.y <= 1)
                    height = std::max(height, a.y + share.x * b.y + share.y * c.y);
            }
        return height;
    };
    for (const HouseTypes form : FORMS)
        for (int roof = 0; roof < 5; ++roof)
            for (const Heat attic : {Heat::AsBuilt, Heat::Warm}) {
                HouseParts house = DrawHouse({.Form = form, .Roof = Dachtypen(roof), .Attic = attic});
                for (char side = 'A'; side <= 'H'; ++side)
                    for (const vec3 corner : house[RoofWindowsOf(side)].Collected().Vertices) {
                        ASSERT_NEAR(heightAt(house[HousePart::Roof], corner), corner.y, 0.3f)
                            << int(form) << ' ' << roof << ' ' << int(attic) << ' ' << side;
                        ASSERT_EQ(heightAt(house[HousePart::Solar], corner), -INFINITY) << int(form) << ' ' << roof;
                    }
            }
}

// Floor and ground would flicker at the same height, as neither hides the other.
TEST_F(HouseShapesTest, FloorsLieAboveTheGround) {
    const auto heights = [](const Faces& faces, std::string_view material) {
        const Shape& shape = faces.Collected();
        std::vector<float> found;
        for (std::size_t i = 0; i < shape.Parts.size(); ++i)
            for (const unsigned corner : shape.Parts[i])
                if (shape.Normals[corner].y > 0.99f && (material.empty() || shape.Materials[i]->Name == material))
                    found.push_back(shape.Vertices[corner].y);
        return found;
    };
    for (const HouseTypes form : FORMS)
        for (const double ground : {0.0, 0.9, 1.0})
            for (const auto& [as, part, floor] : {std::tuple(PictureMode::FromAbove, HousePart::Inside, "floor"),
                                                  std::tuple(PictureMode::CutOpen, HousePart::Walls, "oak")}) {
                HouseParts house = DrawHouse({.Form = form, .CellarBelowGround = ground, .DrawnAs = as});
                EXPECT_GT(std::ranges::min(heights(house[part], floor)),
                          std::ranges::max(heights(house[HousePart::Garden], "")))
                    << int(form) << ' ' << ground << ' ' << floor;
            }
}

// A face without an area has no normal, and would be drawn black.
TEST_F(HouseShapesTest, EveryLookHasSoundFaces) {
    for (const HouseTypes form : FORMS)
        for (int roof = 0; roof < 5; ++roof)
            for (const PictureMode as :
                 {PictureMode::Whole, PictureMode::FromAbove, PictureMode::CutOpen, PictureMode::Plant})
                for (const Heat attic : {Heat::AsBuilt, Heat::Warm}) {
                    HouseLook look{.Form = form, .Storeys = 2, .Roof = Dachtypen(roof), .Attic = attic, .DrawnAs = as};
                    look.Neighbours.fill({Neighbour::There, 0.00001f});
                    for (const auto& [part, faces] : DrawHouse(look)) {
                        const Shape& shape = faces.Collected();
                        ASSERT_EQ(shape.Normals.size(), shape.Vertices.size());
                        ASSERT_EQ(shape.TexCoords.size(), shape.Vertices.size());
                        for (const vec3 normal : shape.Normals)
                            ASSERT_NEAR(glm::length(normal), 1, 0.001f)
                                << int(form) << ' ' << roof << ' ' << int(as) << ' ' << int(part);
                    }
                }
}

TEST_F(HouseShapesTest, PartsFollowTheLook) {
    const struct {
        const char* what;
        HouseLook look;
        HousePart part;
        const char* material;  // the part has this material only with this look
    } CASES[] = {
        {"heated storeys", {.Walls = Heat::Warm}, HousePart::Walls, "warmColor"},
        {"gables of heated storeys", {.Walls = Heat::Warm}, HousePart::Gables, "warmColor"},
        {"an unheated cellar", {.Cellar = Heat::Cold}, HousePart::Cellar, "coldColor"},
        {"no cellar", {.Cellar = Heat::Glass}, HousePart::Cellar, "glass_keller"},
        {"half-timbering", {.Timbered = true}, HousePart::Walls, "timber"},
        {"a year of construction", {.AgeClass = HausTypologie::b1900}, HousePart::Walls, "bis1900"},
        {"a side of its own", {.Facades = {Load<Material>("House/bricks")}}, HousePart::Walls, "bricks"},
        {"a heated attic", {.Attic = Heat::Warm, .Top = Heat::Cold}, HousePart::Attic, "warmColor"},
        {"an unheated top storey", {.Attic = Heat::Warm, .Top = Heat::Cold}, HousePart::Attic, "coldColor"},
        {"solar hot water", {.Solar = true}, HousePart::Solar, "solar_on"},
        {"chosen windows", {.Windows = {WindowLook::Selected}}, HousePart::WindowsA, "window_selected"},
        {"chosen windows in the roof",
         {.RoofWindows = {WindowLook::Selected}},
         HousePart::RoofWindowsA,
         "window_selected"},
        {"a house number", {.Number = "12a"}, HousePart::Entrance, "number"},
        {"a neighbour", {.Neighbours = {NeighbourLook{Neighbour::There}}}, HousePart::NeighbourLeft, "neighbour"},
    };
    HouseParts plain = DrawHouse({});
    for (const auto& [what, look, part, material] : CASES) {
        EXPECT_GT(AreaOf(DrawHouse(look)[part], material), 0) << what;
        EXPECT_EQ(AreaOf(plain[part], material), 0) << what;
    }
    const HouseLook heated{.Walls = Heat::Warm, .Facades = {Load<Material>("House/bricks")}};
    EXPECT_EQ(AreaOf(DrawHouse(heated)[HousePart::Walls], "bricks"), 0) << "a side does not show that it is heated";
    for (const vec3 corner : plain[HousePart::Signs].Collected().Vertices)
        ASSERT_GT(corner.y + 0.01f, HouseLook{}.GroundHeight()) << "the lawn hides the cellar's sign";
    const auto signs = [](const HouseLook& look) { return AreaOf(DrawHouse(look)[HousePart::Signs], "sign"); };
    EXPECT_NEAR(signs({}), 2 * signs({.Cellar = Heat::Glass}), 0.01f) << "no cellar";
    EXPECT_TRUE(DrawHouse({.Storeys = 9}).contains(HousePart::Signs));
    EXPECT_FALSE(DrawHouse({.Storeys = 10}).contains(HousePart::Signs));
}
