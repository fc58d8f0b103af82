#include "engine/ui/Text.h"
#include "screens/room/PropertyScreens.h"
#include "screens/room/RoomCaptureApp.h"

namespace {

class TestRoomView : public ViewController {
public:
    static constexpr const char* View = "EmptyView";
    void Initialize(Raum& room) {
        Title = *room.Name;
        VisibleItems = Items::Title;
    }
};
REGISTER_COMPONENT(TestRoomView)

TEST_F(RoomCaptureApp, OpensTheHouseOfAProjectOnce) {
    OpenRooms();
    EXPECT_TRUE(Running.Shows("Altbau"));
    const Haus* house = &House();
    GUIController::Instance()->ShowProjectView(false);
    Running.Step(40);
    OpenRooms();
    EXPECT_EQ(&House(), house);  // with all that can be taken back
}

TEST_F(RoomCaptureApp, WhatIsSelectedIsShownInTheDrawerAndOnItsStorey) {
    static const PropertyScreen<TestRoomView, Raum> ENTRY;
    OpenRooms();
    Draw(1, {0, 4, 0, 3});
    Raum& room = Draw(2, {0, 4, 0, 3});
    room.Name = "Dachkammer";
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Select(room);
    Running.Step(20);
    EXPECT_TRUE(Running.Shows("Dachkammer"));
    EXPECT_EQ(Editor()->Storey, 2);
    EXPECT_EQ(*Editor()->Room, &room);
    Capture().Properties->Close();
    Running.Step(20);
    EXPECT_FALSE(Running.Shows("Dachkammer"));
}

}
