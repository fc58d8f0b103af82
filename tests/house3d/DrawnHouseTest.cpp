#include "house3d/DrawnHouse.h"

#include <gtest/gtest.h>

#include "core/MainManager.h"
#include "engine/app/App.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/world/Camera.h"
#include "engine/world/Mesh.h"
#include "house3d/HouseCamera.h"
#include "house3d/NeighbourHandle.h"
#include "support/NoWarnings.h"
#include "support/TemporaryFolder.h"

namespace {

class DrawnHouseTest : public testing::Test {
protected:
    void SetUp() override {
        const Ref<Object> eye = Scene::New("Camera");
        eye->Tag = "MainCamera";
        eye->Add<Camera>();
        m_camera = eye->Add<HouseCamera>();
        m_camera->Jump(Poses::Of(PlanShape::View::FrontLeft));
        m_house = Scene::Create(*Load<Template>("Prefabs/Houses/House"))->Get<DrawnHouse>();
        m_look.Windows.fill(WindowLook::Double);
        m_house->Show(m_look);
        m_app.Step(2);
    }
    Ref<Mesh> MeshOf(const char* part) { return m_house->Find<Mesh>(part); }
    vec3 Eye() { return m_camera->Host().Position(); }

    const TemporaryFolder m_data;
    App m_app{{.Name = "HouseTest", .Headless = true, .Size = {1280, 800}, .Data = m_data, .Assets = "assets"}};
    const NoWarnings m_noWarnings;
    HouseLook m_look{.Form = HouseTypes::L_House, .Storeys = 2, .CellarBelowGround = 0.5};
    Ref<HouseCamera> m_camera;
    Ref<DrawnHouse> m_house;
};

}

TEST_F(DrawnHouseTest, TouchesHitWhatTheUserSees) {
    const struct {
        vec2 pixel;  // from the upper left corner, as in a screenshot
        std::optional<HousePart> part;
    } CASES[] = {{{640, 60}, std::nullopt},         {{560, 250}, HousePart::Roof},   {{540, 290}, HousePart::WindowsE},
                 {{800, 340}, HousePart::WindowsF}, {{330, 330}, HousePart::Walls},  {{330, 160}, HousePart::Gables},
                 {{400, 580}, HousePart::Cellar},   {{200, 700}, HousePart::Garden}, {{1200, 700}, HousePart::Garden}};
    for (const auto& [pixel, part] : CASES)
        EXPECT_EQ(m_house->PickPart({pixel.x, 800 - pixel.y}), part) << pixel.x << ' ' << pixel.y;
}

TEST_F(DrawnHouseTest, GablesHideTheAtticAndTheWingBehindThem) {
    using enum Dachtypen;
    m_camera->Jump(Poses::Of(PlanShape::View::Right));
    for (const auto& [form, roof] : {std::pair(HouseTypes::L_House, Satteldach),
                                     {HouseTypes::U_House, Satteldach},
                                     {HouseTypes::R_House, Walmdach}}) {
        m_house->Show({.Form = form, .Storeys = 2, .Roof = roof});
        m_app.Step(2);
        const vec3 overTheWall(6, m_house->Look().EavesHeight() + 0.1f, -20);
        EXPECT_EQ(m_house->PickPart(vec2(Camera::Main()->ToScreen(overTheWall))), HousePart::Gables) << int(form);
    }
}

TEST_F(DrawnHouseTest, TheCameraFliesDownToTheHouse) {
    m_camera->Intro(Poses::START);
    EXPECT_EQ(Eye(), Poses::SKY.Position);
    m_app.Step(40);
    EXPECT_EQ(Eye(), Poses::START.Position);
}

TEST_F(DrawnHouseTest, IsRedrawnOnlyWhenItLooksDifferent) {
    const auto shape = *MeshOf("Walls")->Shape;
    m_house->Show(m_look);
    EXPECT_EQ(*MeshOf("Walls")->Shape, shape);
    m_look.Storeys = 3;
    m_house->Show(m_look);
    EXPECT_NE(*MeshOf("Walls")->Shape, shape);
    m_look.DrawnAs = PictureMode::Plant;
    m_house->Show(m_look);
    EXPECT_FALSE(MeshOf("Walls")->Running());
    EXPECT_TRUE(MeshOf("Heating")->Running());
}

TEST_F(DrawnHouseTest, AGlowingPartReturnsToItsCurrentColour) {
    const auto material = MeshOf("Cellar")->MaterialAt();
    const Colour built = material->Color;
    m_house->Glow(HousePart::Cellar, 1);
    EXPECT_EQ(MeshOf("Cellar")->MaterialAt()->Color, Colour(1, 1, 0.47f));
    EXPECT_EQ(material->Color, built) << "the material that other houses share glows too";
    m_app.Step(15);
    m_look.Cellar = Heat::Warm;
    m_house->Show(m_look);
    m_house->Glow(HousePart::Cellar, 1);  // a second glow outlasts the first one
    m_app.Step(15);
    EXPECT_NE(MeshOf("Cellar")->MaterialAt()->Color, Load<Material>("Materials/warmColor")->Color);
    m_app.Step(20);
    EXPECT_EQ(MeshOf("Cellar")->MaterialAt(), Load<Material>("Materials/warmColor"));
}

TEST_F(DrawnHouseTest, ACameraRideReplacesTheOneBefore) {
    m_camera->Present(Poses::START);
    m_app.Step(60);
    const vec3 before = Eye();
    m_app.Step(30);
    EXPECT_NEAR(glm::length(Eye()), glm::length(before), 0.01f);  // circles the house at a constant distance
    EXPECT_GT(glm::distance(Eye(), before), 5);
    m_camera->Ride(Poses::FRONT);
    m_app.Step(20);
    EXPECT_GT(glm::distance(Eye(), Poses::FRONT.Position), 0.001f);
    m_app.Step(10);
    EXPECT_EQ(Eye(), Poses::FRONT.Position);
    m_app.Step(30);
    EXPECT_EQ(Eye(), Poses::FRONT.Position);
}

TEST_F(DrawnHouseTest, OnlyDragsThatBeginOnTheLawnTurnTheView) {
    const auto turned = [&](vec2 from) {
        const vec3 before = Eye();
        m_app.Press(0, from);
        m_app.Step(2);
        for (int i = 1; i <= 10; ++i) {
            m_app.Move(0, from + vec2(10 * i, 0));
            m_app.Step();
        }
        m_app.Release(0);
        m_app.Step(2);
        return glm::distance(Eye(), before);
    };
    constexpr vec2 LAWN(200, 100), HOUSE(560, 550), SKY(640, 740);
    EXPECT_EQ(turned(LAWN), 0);
    m_camera->TurnsByDrag = true;
    const float usual = turned(LAWN);
    EXPECT_GT(usual, 0.1f);
    EXPECT_EQ(turned(HOUSE), 0);
    EXPECT_EQ(turned(SKY), 0);
    m_app.Press(1, SKY);
    EXPECT_NEAR(turned(LAWN), usual, 0.01f) << "while another finger rests";
    m_app.Release(1);
    m_app.Tap(LAWN);
    EXPECT_EQ(turned(LAWN), 0) << "the second press of a double tap";
    m_app.Step(30);
    const Ref<Object> panel = Scene::New("Panel");
    panel->Add<Canvas>();
    panel->Add<Image>();
    m_app.Step();
    EXPECT_EQ(turned(LAWN), 0) << "a drag on a panel turns the view behind it";
    Destroy(panel);
    const Lock::Holder tour = MainManager::LockRotation.Hold();
    EXPECT_EQ(turned(LAWN), 0);
}

// Seen from above, the right neighbour touches side B, which runs down the screen from the street.
TEST_F(DrawnHouseTest, TheEndOfANeighbourIsPulledAlongItsSide) {
    struct : Listener {
        void Held() { Log += "held "; }
        void LetGo(NebengebaeudeTyp side, float share) {
            Log += (side == NebengebaeudeTyp::Right ? "right " : "left ") + std::to_string(std::lround(share * 100));
        }
        std::string Log;
    } heard;
    const auto handle = m_house->Get<NeighbourHandle>();
    handle->OnDragBegan.Add(&heard, &decltype(heard)::Held);
    handle->OnDragFinished.Add(&heard, &decltype(heard)::LetGo);
    m_look.DrawnAs = PictureMode::FromAbove;
    m_look.Handles = true;
    m_look.Neighbours[std::size_t(NebengebaeudeTyp::Right)] = {Neighbour::There, 0.5f};
    m_camera->Jump(Poses::TOP_DOWN);
    const struct {
        float to;  // x to which the handle is dragged; side B reaches from -11.5 to 16.7
        const char* log;
        bool pageCloses = false;  // during the drag
    } CASES[] = {{2.6f, "held right 50"},
                 {9.65f, "held right 75"},
                 {30, "held right 100"},
                 {-30, "held right 0"},
                 {30, "held right 50", true}};
    for (const auto& [to, log, pageCloses] : CASES) {
        heard.Log = "";
        m_house->Show(m_look);
        const auto pixel = [](float x) { return vec2(Camera::Main()->ToScreen({x, 11.5f, -27})); };
        m_app.Press(0, pixel(2.6f));
        m_app.Step();
        HouseLook look = m_look;
        look.Handles = !pageCloses;
        m_house->Show(look);
        m_app.Move(0, pixel(to));
        m_app.Step();
        m_app.Release(0);
        m_app.Step();
        EXPECT_EQ(heard.Log, log);
        EXPECT_GT(m_house->Look().Neighbours[std::size_t(NebengebaeudeTyp::Right)].Share, 0)
            << "a neighbour that has vanished cannot be dragged back";
    }
}

TEST(PosesTest, TheOverviewFollowsTheStoreys) {
    const struct {
        int storeys, before;
        bool landscape;
        std::optional<float> x;  // of the new camera pose; none if the camera stays
    } CASES[] = {{2, 1, true, -52.4f}, {3, 2, true, -66}, {3, 4, true, -52.4f},   {2, 3, true, {}},
                 {1, 2, true, -43.5f}, {4, 3, true, {}},  {11, 10, true, -84.5f}, {5, 4, false, -119.46f},
                 {4, 5, false, -103},  {3, 2, false, {}}};
    for (const auto& [storeys, before, landscape, x] : CASES) {
        const auto pose = Poses::Overview(storeys, before, landscape);
        EXPECT_EQ(pose ? std::optional(pose->Position.x) : std::nullopt, x) << before << " to " << storeys;
    }
    EXPECT_EQ(Poses::Roof(1).Position.y, 38);
    EXPECT_EQ(Poses::Roof(3).Position.y, 56);
}
