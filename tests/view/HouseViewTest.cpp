#include "view/HouseView.h"

#include "core/SettingsManager.h"
#include "engine/app/App.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/world/Camera.h"
#include "model/HouseTest.h"
#include "model/heating/Waermeerzeuger.h"
#include "plan/Move.h"
#include "view/PixelAt.h"

namespace {

using enum WandAusrichtung;
using Letters = class ::Text;

// Fixture with a house in 3D: two rooms side by side, with a door between them and a heater in each, and a third room
// above the left one.
class HouseViewTest : public HouseTest {
protected:
    HouseViewTest() {
        Draw({"ab"});
        Draw({"a"}, House->AddFloorBrimova(2));
        Upper = &House->getGeschoss(2)->Raeume.front();
        Door = Tuer::Create(WallOf(Room(0), rechts), 1, &WallOf(Room(1), links));
        Near = Heizung::Create(WallOf(Room(0), unten), 0.6_d);
        Far = Heizung::Create(WallOf(Room(1), rechts), 1);
        House->Waermeerzeuger().SetAufstellraum(Room(0));

        const Ref<Object> eye = Scene::New("Camera");
        eye->Tag = "MainCamera";
        eye->SetPosition({2, 12, -18});
        eye->SetRotation(RotationTowards({0, -10, 19}));
        Eye = eye->Add<Camera>();
        Eye->FieldOfView = 30;
        const Ref<Object> canvas = Scene::New("Canvas");
        canvas->Add<Canvas>();
        View = HouseView::Instance();
        View->Labels = canvas;
        Show({*House, 1, false});
    }
    void Show(const HouseView::Shown& shown) {
        View->Show(shown);
        m_app.Step();
    }
    unsigned ColourAt(vec3 point) { return PixelAt(Eye->ToScreen(point)); }
    Record* RecordAt(vec3 point, Layers kinds) { return Pick(Eye->Ray(Eye->ToScreen(point)), kinds).HitRecord; }

    App m_app{{.Name = "HouseViewTest", .Headless = true, .Size = {1280, 800}, .Data = Folder, .Assets = "assets"}};
    Raum* Upper;
    std::shared_ptr<Tuer> Door;
    std::shared_ptr<Heizung> Near, Far;
    Ref<Camera> Eye;
    Ref<HouseView> View;
};

bool Reddish(unsigned colour) { return (colour >> 16) > (colour & 255) + 40; }

constexpr Layers ALL = Only(Seen::Raum, Seen::Fenster, Seen::Tuer, Seen::Heizung, Seen::Waermeerzeuger);

}

TEST_F(HouseViewTest, EachChangeIsInThePictureOfItsFrame) {
    const vec3 left(1.8f, 2.5f, -0.05f), right(2.6f, 2.5f, -0.05f), upper(1.8f, 5, -0.05f);
    EXPECT_TRUE(Reddish(ColourAt(left)));
    EXPECT_TRUE(Reddish(ColourAt(right)));
    Transaction transaction;
    Room(1).Beheizt = false;
    const Changes changes = transaction.Commit();
    m_app.Step();
    EXPECT_TRUE(Reddish(ColourAt(left)));
    EXPECT_FALSE(Reddish(ColourAt(right)));
    changes.Revert();
    m_app.Step();
    EXPECT_TRUE(Reddish(ColourAt(right)));

    Show({*House, 1, false, false});
    EXPECT_FALSE(Reddish(ColourAt(left))) << "heated rooms are coloured though `Heat` is off";

    const vec3 ceiling(1, 3, 1);
    const unsigned plainWall = ColourAt(left), plainRoom = ColourAt(ceiling);
    Show({*House, 1, false, false, WallOf(Room(0), unten), [](const Raum&) { return RoomHighlight::Chosen; }});
    EXPECT_NE(ColourAt(left), plainWall) << "the chosen wall looks like any other";
    EXPECT_NE(ColourAt(ceiling), plainRoom) << "the chosen room looks like any other";

    EXPECT_FALSE(Reddish(ColourAt(upper)));
    Show({*House, {}, false});
    EXPECT_TRUE(Reddish(ColourAt(upper)));
    for (const int storey : {1, 2}) {
        Upper->ParentGeschoss = House->getGeschoss(storey);
        m_app.Step();
        EXPECT_EQ(Reddish(ColourAt(upper)), storey == 2);
    }
    Upper->Delete();
    m_app.Step();
    EXPECT_FALSE(Reddish(ColourAt(upper)));
    Eye->Layers = AllBut(Seen::Decke);
    Door->Delete();
    std::vector<PlanRoom> plan = Storey->Plan();
    Shift(plan[1], BACK_TO_BACK, 0);
    Storey->SetPlan(plan);
    m_app.Step();
    const vec3 half(2.13f, 3, 1), gap(2.18f, 3, 1);
    EXPECT_TRUE(Reddish(ColourAt(gap))) << "a slit between two rooms";
    Room(1).Delete();
    m_app.Step();
    EXPECT_TRUE(Reddish(ColourAt(half))) << "half of the wall that they had in common is missing";
    EXPECT_FALSE(Reddish(ColourAt(gap))) << "the wall still reaches to the deleted room";
}

TEST_F(HouseViewTest, TheLightIsBrighterWithABetterQuality) {
    const auto wall = [&](int quality) {
        SettingsManager::Quality = quality;
        Show({*House, 1, false});
        return ColourAt({1.8f, 2.5f, -0.05f});
    };
    const unsigned low = wall(0), medium = wall(1), high = wall(2);
    EXPECT_GT(medium & 255, low & 255);
    EXPECT_TRUE(Reddish(medium)) << "the colour of heated rooms is burnt out";
    EXPECT_EQ(high, medium);
    SettingsManager::Quality = 0;
}

TEST_F(HouseViewTest, LabelsTellHowFarHeatersAreAndHowHotTheWaterIs) {
    const auto texts = [&](Layers seen) {
        Eye->Layers = seen;
        m_app.Step();
        std::vector<std::string> all;
        for (const Ref<Letters>& text : View->Labels->AllBelow<Letters>(Shown::Only)) all.push_back(*text->Text);
        std::ranges::sort(all);
        return all;
    };
    using All = std::vector<std::string>;
    const Layers whole = AllBut(Seen::Decke);
    EXPECT_EQ(texts(whole), (All{"2,45 m", "7,7 m", "85 °C"}));
    Far->SetAlong(1.4_d);
    const All moved{"2,45 m", "8,1 m", "85 °C"};
    EXPECT_EQ(texts(whole), moved);
    const auto beside = Heizung::Create(WallOf(Room(0), unten), 1.2_d);
    EXPECT_EQ(texts(whole), moved) << "one text is written over another";
    beside->Delete();
    m_app.Step();
    House->Waermeerzeuger().SetAufstellraum(Room(1));
    EXPECT_NE(texts(whole), moved) << "distances are still those from the old boiler room";
    House->Waermeerzeuger().Waermequelle = Waermequelle::Nah_Fernwaerme;
    House->Waermeerzeuger().MaxRuecklauftemperatur = 60;
    EXPECT_EQ(texts(whole).back(), "85/60 °C");
    const vec2 place = m_app.PointOf("85/60 °C");
    Eye->Host().SetPosition({4, 12, -18});
    m_app.Step();
    EXPECT_LT(m_app.PointOf("85/60 °C").x, place.x) << "the text stays where the boiler was seen";
    EXPECT_TRUE(texts(AllBut(Seen::Heizung)).empty());
    EXPECT_TRUE(texts(AllBut(Seen::Beschriftung)).empty());
}

TEST_F(HouseViewTest, ARoomWithoutFloorLeavesTheOthersAsTheyAre) {
    for (const WandAusrichtung side : {links, rechts}) WallOf(*Upper, side).Delete();  // as in a damaged file
    House->Waermeerzeuger().MaxKesseltemperatur = 70;
    Show({*House});
    EXPECT_TRUE(m_app.Shows("70 °C"));
}

TEST_F(HouseViewTest, WaterFlowsInThePipesWhileTheUserIsThere) {
    Eye->Layers = Only(Seen::Leitung);
    const auto flows = [&] {
        const auto seen = [&] {
            std::vector<unsigned> pixels;  // along a line that crosses the house
            for (float x = 0; x < 4; x += 0.05f) pixels.push_back(ColourAt({x, 0.47f, 0.1f}));
            return pixels;
        };
        const auto before = seen();
        m_app.Step(5);
        return seen() != before;
    };
    EXPECT_TRUE(flows());
    m_app.Step(180);
    EXPECT_FALSE(flows());
    m_app.Tap(vec2(600, 400));
    EXPECT_TRUE(flows());
    Show({*House, 2});
    EXPECT_FALSE(flows()) << "pipes of the storey below are seen";
}

TEST_F(HouseViewTest, TheLongestDistanceCountsUntilItIsReset) {
    Eye->Layers = AllBut(Seen::Wand);
    const vec3 heater(0.6f, 0.9f, 0.1f);
    Far->Delete();
    m_app.Step();
    const unsigned before = ColourAt(heater);
    View->ResetLongestDistance();
    m_app.Step();
    EXPECT_NE(ColourAt(heater), before) << "the only heater left is not coloured as the farthest";
}

TEST_F(HouseViewTest, TouchesHitWhatIsVisible) {
    const vec3 wall(1.8f, 2.5f, -0.05f), near(0.6f, 0.9f, 0.1f), door(2.1f, 1.4f, 1);
    EXPECT_EQ(RecordAt(wall, ALL), &Room(0));
    EXPECT_EQ(RecordAt(wall, Only(Seen::Wand)), &WallOf(Room(0), unten));
    EXPECT_EQ(RecordAt({9, 0, 0}, ALL), nullptr);
    EXPECT_EQ(RecordAt(near, ALL), &Room(0)) << "the heater is picked through an opaque wall";
    Show({*House, 1, true});
    EXPECT_EQ(RecordAt(near, ALL), Near.get()) << "the heater cannot be picked through a transparent wall";
    EXPECT_EQ(RecordAt(door, ALL), Door.get());
    Near->ChangeArt(Radiatortyp::Fussbodenheizung);
    m_app.Step();
    EXPECT_EQ(RecordAt({0.6f, 0.4f, 0.25f}, ALL), Near.get())
        << "the touch area of a floor heating is as small as its strip";
    for (const Ref<Letters>& label : View->Labels->AllBelow<Letters>(Shown::Only)) {
        const Picked picked = Pick(Eye->Ray(Rect::Of(label->Host())->ScreenBox().Centre()), ALL);
        EXPECT_EQ(bool(picked.As<Heizung>()), label->Text->ends_with("m")) << *label->Text << " is that of a heater";
    }
    Eye->Layers = AllBut(Seen::Heizung, Seen::Tuer);
    EXPECT_EQ(RecordAt(near, ALL), &Room(0)) << "a hidden heater is picked";
    const vec3 above(1.8f, 5, -0.05f);
    EXPECT_EQ(RecordAt(above, ALL), nullptr);
    Show({*House});
    EXPECT_EQ(RecordAt(above, ALL), Upper);
}

TEST_F(HouseViewTest, AClosedHouseIsGone) {
    const vec3 wall(1.8f, 2.5f, -0.05f);
    DataManager::Current_Haus = nullptr;
    House.reset();
    m_app.Step();
    EXPECT_FALSE(Reddish(ColourAt(wall)));
    EXPECT_FALSE(Pick(Eye->Ray(Eye->ToScreen(wall)), ALL));
    House = DataManager::Current_Haus = Haus::Open(*Project);
    Show({*House});
    EXPECT_TRUE(Reddish(ColourAt(wall)));
}
