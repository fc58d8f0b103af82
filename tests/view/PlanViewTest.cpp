#include "view/PlanView.h"

#include "engine/app/App.h"
#include "engine/world/Camera.h"
#include "model/HouseTest.h"
#include "model/heating/Waermeerzeuger.h"
#include "view/PixelAt.h"

namespace {

using enum WandAusrichtung;

// Fixture with the plan of a large room on the left and a small one on the right, with a door between them and a heater
// at the left wall.
class PlanViewTest : public HouseTest {
protected:
    PlanViewTest() {
        Draw({"aab", "aab"});
        Door = Tuer::Create(WallOf(Room(0), rechts), 2, &WallOf(Room(1), links));
        Heater = Heizung::Create(WallOf(Room(0), links), 2);
        House->Waermeerzeuger().SetAufstellraum(Room(0));
        Room(0).GeschossNr = 0;  // files of other programs may lack this number
        Chosen = &Room(1);

        const Ref<Object> eye = Scene::New("Camera");
        eye->Tag = "MainCamera";
        eye->SetPosition({3, 20, 2});
        eye->SetAngles({90, 0, 0});
        Eye = eye->Add<Camera>();
        Eye->Orthographic = true;
        View = PlanView::Instance();
        Show();
    }
    void Show(bool symbols = true, Record* element = nullptr, bool furnishes = false) {
        const auto look = [&](const Raum& room) {
            return &room == Chosen ? RoomHighlight::Chosen : RoomHighlight::Plain;
        };
        View->Show({*House, 1, symbols, element, look, {}, furnishes});
        m_app.Step();
    }
    // The colour on the screen at this point of the plan.
    unsigned ColourAt(float x, float z) { return PixelAt(Eye->ToScreen({x, 0, z})); }
    Record* RecordAt(float x, float z, Layers kinds) { return Pick({{x, 20, z}, {0, -1, 0}}, kinds).HitRecord; }

    static constexpr unsigned WHITE = 0xFFFFFF, GREEN = 0xD2FAC8, ORANGE = 0xE8501E, BLUE = 0x0A64A0, RED = 0xFF0000;

    App m_app{{.Name = "PlanViewTest", .Headless = true, .Size = {1280, 800}, .Data = Folder, .Assets = "assets"}};
    std::shared_ptr<Tuer> Door;
    std::shared_ptr<Heizung> Heater;
    const Raum* Chosen;
    Ref<Camera> Eye;
    Ref<PlanView> View;
};

}

TEST_F(PlanViewTest, EachChangeIsInThePictureOfItsFrame) {
    EXPECT_EQ(ColourAt(3, 1), WHITE);
    EXPECT_EQ(ColourAt(5, 1), GREEN);
    EXPECT_EQ(ColourAt(0.2f, 1.6f), ORANGE);
    const float halfOpen = std::sqrt(0.5f);  // distance of the half-open leaf's end from the wall and from the hinge
    EXPECT_NE(ColourAt(4.2f - halfOpen, 1.5f + halfOpen), WHITE) << "the arc in which the door swings is missing";

    Transaction transaction;
    Room(1).Delete();
    Heater->SetAlong(3);
    const Changes changes = transaction.Commit();
    m_app.Step();
    EXPECT_EQ(ColourAt(5, 1), WHITE);
    EXPECT_EQ(ColourAt(0.2f, 1.6f), WHITE);
    EXPECT_EQ(ColourAt(0.2f, 3.4f), ORANGE);

    changes.Revert();
    Chosen = &Room(0);
    m_app.Step();
    EXPECT_EQ(ColourAt(3, 1), GREEN);
    EXPECT_EQ(ColourAt(0.2f, 1.6f), ORANGE);

    View->Show({.House = *House, .Symbols = true, .Sliding = {*Heater, 3}});
    m_app.Step();
    EXPECT_EQ(ColourAt(0.2f, 3.4f), ORANGE);
    Show();
    EXPECT_EQ(ColourAt(0.2f, 1.6f), ORANGE) << "the heater does not return when its drag is cancelled";

    Show(false);
    EXPECT_EQ(ColourAt(0.2f, 1.6f), GREEN) << "symbols are shown where rooms are drawn";
    Show(true, Heater.get());
    EXPECT_EQ(ColourAt(0.42f, 2), BLUE) << "the chosen element has no frame";
    EXPECT_NEAR(View->Hint()->z, 2.6f, 1e-5);
    Show(true, nullptr, true);
    EXPECT_EQ(ColourAt(3, 0), RED) << "the walls on which elements can be placed are not red";
    EXPECT_NE(ColourAt(5, 0), RED);

    const unsigned wall = ColourAt(6.3f, 1);
    RaumFenster::Create(WallOf(Room(1), rechts), 1);
    m_app.Step();
    EXPECT_NE(ColourAt(6.3f, 1), wall) << "the window is not seen";

    EXPECT_EQ(ColourAt(8.4f, 1), WHITE);
    Draw({"   a"}, House->AddFloorBrimova(0));
    m_app.Step();
    EXPECT_NE(ColourAt(8.4f, 1), WHITE) << "the walls of the storey below do not shine through";
}

TEST_F(PlanViewTest, TouchesHitTheNearestRecordOfTheGivenKinds) {
    constexpr Layers THINGS = Only(Seen::Raum, Seen::Tuer, Seen::Heizung, Seen::Waermeerzeuger);
    Wand &right = WallOf(Room(0), rechts), &left = WallOf(Room(1), links);
    const auto boiler = House->Waermeerzeuger().Position()->ToVector3();
    const struct {
        float x, z;
        Layers kinds;
        Record* record;
    } CASES[] = {
        {3, 1, THINGS, &Room(0)},
        {5, 1, THINGS, &Room(1)},
        {7, 1, THINGS, nullptr},
        {0.45f, 2, THINGS, Heater.get()},  // beside the heater, but within a finger's width
        {0.6f, 2, THINGS, &Room(0)},
        {0.45f, 2, Only(Seen::Raum), &Room(0)},
        {4, 2.3f, THINGS, Door.get()},
        {3.2f, 1.5f, THINGS, Door.get()},  // on the leaf of the door
        {3.2f, 2.2f, THINGS, &Room(0)},
        {boiler.x, boiler.z, THINGS, &House->Waermeerzeuger()},
        {4.1f, 2, Only(Seen::Wand), &left},  // the side of the chosen room
        {3.9f, 2, Only(Seen::Wand, Seen::Raum), &Room(0)},
        {0.2f, 2, Only(Seen::Wand), &WallOf(Room(0), WandAusrichtung::links)},
    };
    for (const auto& [x, z, kinds, record] : CASES) EXPECT_EQ(RecordAt(x, z, kinds), record) << x << ' ' << z;
    Chosen = nullptr;
    EXPECT_EQ(RecordAt(4.1f, 2, Only(Seen::Wand)), &right) << "the wall of the other room is picked";
    Show(false);
    EXPECT_EQ(RecordAt(0.2f, 2, THINGS), &Room(0)) << "hidden symbols are picked";
    View->Show({*House, 2});
    m_app.Step();
    EXPECT_EQ(RecordAt(boiler.x, boiler.z, THINGS), nullptr) << "the boiler of the storey below is picked";
}

TEST_F(PlanViewTest, ANarrowRoomCanBeTouchedBetweenItsElements) {
    std::vector<PlanRoom> plan = Storey->Plan();
    const Decimal left = WallOf(Room(1), rechts).Plan().Line;
    plan.push_back(Cell({left, left + 1, 0, 4}));
    Storey->SetPlan(plan);
    Raum& narrow = Room(2);
    const auto door = Tuer::Create(WallOf(Room(1), rechts), 2, &WallOf(narrow, links));
    const auto heater = Heizung::Create(WallOf(narrow, rechts), 2);
    Eye->HalfHeight = 15;  // so far away that a finger is wider than the room
    m_app.Step();
    constexpr Layers THINGS = Only(Seen::Raum, Seen::Tuer, Seen::Heizung);
    EXPECT_EQ(RecordAt(float(left) + 0.1f, 2, THINGS), door.get());
    EXPECT_EQ(RecordAt(float(left) + 0.4f, 2, THINGS), &narrow);
    EXPECT_EQ(RecordAt(float(left) + 0.7f, 2, THINGS), heater.get());
    EXPECT_EQ(RecordAt(-0.6f, 2, Only(Seen::Wand)), &WallOf(Room(0), links)) << "a wall cannot be picked from outside";
    EXPECT_EQ(RecordAt(3.5f, -0.02f, Only(Seen::Wand)), &WallOf(Room(0), unten))
        << "a wall of the chosen room, though near, is not picked";
}

TEST_F(PlanViewTest, ARadiatorIsTouchedBeforeAFloorHeating) {
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = true;
    const auto floor = Heizung::Create(WallOf(Room(0), links), 2);
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = false;
    const auto isPlain = [&] {  // whether half a metre of the floor shows no pipes
        for (float z = 1; z < 1.5f; z += 0.02f)
            if (ColourAt(2.5f, z) != WHITE) return false;
        return true;
    };
    EXPECT_TRUE(isPlain());
    m_app.Step();
    EXPECT_FALSE(isPlain()) << "the pipes in the floor are missing";
    EXPECT_EQ(RecordAt(0.2f, 2, Only(Seen::Heizung)), Heater.get());
    EXPECT_EQ(RecordAt(0.45f, 2, Only(Seen::Heizung)), floor.get());
}

TEST_F(PlanViewTest, AHeaterIsDrawnNoLongerThanItsWall) {
    Storey->SetPlan({Cell({0, 0.6_d, 0, 4})});
    Heizung::Create(WallOf(Room(0), oben), 0.3_d);
    const SeenElement heater = SeenRoom(Room(0)).Elements.front();
    EXPECT_FLOAT_EQ(heater.Low, 0.05f);
    EXPECT_FLOAT_EQ(heater.High, 0.55f);
}
