#include "editor/Deletion.h"
#include "editor/KameraMovement.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Ui.h"
#include "model/heating/Heizkreispumpe.h"
#include "plan/Drawing.h"
#include "screens/room/RoomCaptureApp.h"
#include "screens/room/tree/RoomListViewController.h"
#include "ui/tree/TreeViewRow.h"

namespace {

class Tree : public RoomCaptureApp {
protected:
    void OpenTree() {
        OpenRooms();
        Capture().Roomlist->OpenRoomlistContainer();
        m_app.Step(30);
    }
    // Lists the shown nodes by their titles, indented by level. A plus marks closed nodes.
    std::string Nodes() {
        m_app.Step();
        std::string text;
        const auto write = [&](const auto& self, const std::vector<TreeView::Node>& nodes) -> void {
            for (const TreeView::Node& node : nodes) {
                text += std::string(std::size_t(node->Level()), ' ') + node->Title->de;
                if (node->IsClosed() && !node->Children().empty()) text += " +";
                text += "\n";
                if (!node->IsClosed()) self(self, node->Children());
            }
        };
        write(write, Screen().Tree()->Children());
        return text;
    }
    static RoomListViewController& Screen() { return *Scene::Get<RoomListViewController>(); }
};

}

TEST_F(Tree, ListsTheHouseByStoreysAndByCircuits) {
    OpenTree();
    for (const int storey : {1, 2, -1}) Draw(storey, At(0, 0));
    Heizkreis& first = House().Heizkreise.front();
    House().getGeschoss(1)->Raeume.front().SetHeizkreise({&first, Heizkreis::Create(House(), true).get()});
    EXPECT_EQ(Nodes(),
              "Gebäude\n Wärmeerzeuger\n Heizkreis 1\n  Pumpe\n  R1 +\n  R2 +\n  R3 +\n"
              " Heizkreis 2\n  Pumpe\n  Verteiler\n  R1 +\n");
    m_app.Tap("ListModeButton");
    EXPECT_EQ(Nodes(), "Gebäude\n Wärmeerzeuger\n 1. Obergeschoss\n  R2 +\n Erdgeschoss\n  R1 +\n 2. Keller\n  R3 +\n");

    // Open nodes stay open while the house changes.
    Raum& room = House().getGeschoss(1)->Raeume.front();
    HouseNodes::Find(*Screen().Tree(), room, nullptr)->Open(false);
    Heizung::Create(room.RaumWaende.front(), 1);
    room.Name = "Küche";
    House().getGeschoss(-1)->Raeume.front().Name = " ";
    House().getGeschoss(2)->Raeume.front().Delete();
    EXPECT_EQ(
        Nodes(),
        "Gebäude\n Wärmeerzeuger\n Erdgeschoss\n  Küche\n   Wände +\n   Heizflächen +\n 2. Keller\n  (ohne Namen) +\n");
}

TEST_F(Tree, ChoosesAndDeletes) {
    OpenTree();
    Raum& room = Draw(1, At(0, 0));
    const auto heater = Heizung::Create(room.RaumWaende.front(), 1);
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Select(*heater);
    EXPECT_NE(Nodes().find(heater->Bezeichnung), std::string::npos);  // the nodes above the heater are open
    m_app.Step(20);
    m_app.Tap("Heizkreis 1");
    m_app.Step();
    EXPECT_FALSE(m_app.Shows("DeleteButton"));  // the only circuit cannot be deleted
    m_app.Tap("R1");
    EXPECT_EQ(Editor()->Room->Raw(), &room);
    EXPECT_FALSE(m_app.Shows("DeleteButton"));  // the boiler room cannot be deleted
    m_app.Tap(*heater->Bezeichnung);
    m_app.Step();
    m_app.Tap("DeleteButton/Button Layer");
    m_app.Step(20);
    m_app.Tap("Ja");
    m_app.Step();
    EXPECT_TRUE(room.Heizkoerper().empty());
    EXPECT_FALSE(m_app.Shows("Heizflächen"));

    House().Heizkreise.front().Fussbodenheizkreis = true;
    m_app.Tap("Heizkreis 1");
    for (const auto& [row, made] : {std::pair("Neuer Verteiler", "Verteiler 1"), {"Neuer Heizkreis", "Heizkreis 2"}}) {
        m_app.Tap("AddButton");
        m_app.Step(60);
        m_app.Tap(row);
        m_app.Step(20);
        EXPECT_EQ(Capture().Properties->Screens->CurrentViewController()->Title.de, made);
        m_app.Strike(Key::Tab);
        m_app.Step();
        EXPECT_TRUE(Ui::Selected()->IsBelow(Capture().Properties->Host())) << made;
        EXPECT_FALSE(m_app.Shows(row));
    }
}

TEST_F(Tree, ThePlanMovesIfThePropertiesCoverWhatIsChosen) {
    OpenTree();
    Draw(1, {0, 8, 0, 4});
    Raum& room = Draw(1, {8, 12, 0, 4});
    Wand& wall = *std::ranges::find(room.RaumWaende, WandAusrichtung::oben, &Wand::Ausrichtung);
    const auto heater = Heizung::Create(wall, 10);
    Editor()->Mode = SceneMode::Raum2D;
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    const auto place = [&] { return cameras->Cam2D->ToScreen({10, 0, 4}); };
    const auto isClear = [&] { return Capture().FreePart().Contains(place()); };
    cameras->Reset2DCam();
    const auto start = place();
    for (Record* record : std::initializer_list<Record*>{&room, &wall, heater.get()}) {
        const auto choose = [&](KonstruktionsModi tool) {
            Editor()->Tool = tool;
            m_app.Step();
            const TreeView::Node node = HouseNodes::Find(*Screen().Tree(), *record, nullptr);
            node->OnClicked.Raise(node);
            m_app.Step(20);
            const bool isClearAtOnce = isClear();
            Capture().Roomlist->CloseRoomlistContainer();
            m_app.Step(30);
            EXPECT_TRUE(isClear());
            Capture().Roomlist->OpenRoomlistContainer();
            m_app.Step(30);
            EXPECT_EQ(isClear(), isClearAtOnce);
            return isClearAtOnce;
        };
        EXPECT_FALSE(choose(KonstruktionsModi::Loeschen));
        EXPECT_EQ(place(), start) << "the next tap deletes what was seen there";
        EXPECT_TRUE(choose(KonstruktionsModi::Kamera));
        const auto last = place();
        Capture().Properties->Close();
        m_app.Step(20);
        m_app.Drag({434, 400}, {400, 400});
        m_app.Step(30);
        EXPECT_EQ(Capture().Roomlist->CurrentStop(), RoomlistDrawer::Tree);
        EXPECT_EQ(place(), last) << "the next tap must meet what was seen";
        Capture().Roomlist->CloseRoomlistContainer();
        m_app.Step(30);
        const auto alone = place();
        cameras->Reset2DCam();
        EXPECT_EQ(place(), alone) << "would stay where the tree has left it, and as small";
        Capture().Roomlist->OpenRoomlistContainer();
        m_app.Step(30);
    }
    cameras->Pinch(cameras->Cam2D->Pixels().Centre(), 2);
    const float zoomed = cameras->Cam2D->HalfHeight;
    Capture().Roomlist->CloseRoomlistContainer();
    m_app.Step(30);
    EXPECT_EQ(cameras->Cam2D->HalfHeight, zoomed) << "the user has to zoom in again";
}

TEST_F(Tree, AChosenRoomStaysInViewWithItsLengths) {
    OpenTree();
    Raum& room = Draw(1, {0, 4, 0, 4});
    Editor()->Mode = SceneMode::Raum2D;
    m_app.Step();
    const TreeView::Node node = HouseNodes::Find(*Screen().Tree(), room, nullptr);
    node->OnClicked.Raise(node);
    m_app.Step(30);
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    const auto corner = [&](float x) { return cameras->Cam2D->ToScreen({x, 0, 4}); };
    const float right = Capture().FreePart().High().x;
    cameras->Drag(corner(4), {right - 5, corner(4).y});
    Capture().RevealEdited();
    EXPECT_LT(corner(4).x + 38, right) << "the properties cover a length";

    Capture().Roomlist->CloseRoomlistContainer();
    m_app.Step(30);
    cameras->Pinch(corner(0), 10);
    Capture().Roomlist->OpenRoomlistContainer();
    m_app.Step(30);
    EXPECT_TRUE(Capture().FreePart().Contains(corner(0))) << "the user has zoomed to this corner";
}

TEST_F(Tree, ShowsTheChosenElementOfAnUpperStoreyIn3D) {
    OpenTree();
    Raum* top = nullptr;
    for (const int storey : {1, 2, 3, 4}) top = &Draw(storey, {0, 10, 0, 8});
    const auto heater = Heizung::Create(top->RaumWaende.front(), 4);
    Editor()->Mode = SceneMode::Raum3D;
    m_app.Step(30);
    KameraMovement::Instance()->Pinch({700, 560}, 3);
    const TreeView::Node node = HouseNodes::Find(*Screen().Tree(), *heater, nullptr);
    node->OnClicked.Raise(node);
    m_app.Step(2);
    const vec3 place = heater->Position().ToVector3() + vec3(0, 3 * float(STOREY_HEIGHT), 0);
    EXPECT_TRUE(Capture().FreePart().Contains(KameraMovement::Instance()->Cam3D->ToScreen(place)));
}

TEST_F(Tree, AsksAgainBeforeACircuitIsDeletedWithItsHeaters) {
    OpenTree();
    Raum& room = Draw(1, At(0, 0));
    Heizkreis& radiators = House().Heizkreise.front();
    Heizung::Create(room.RaumWaende.front(), 1);
    Heizkreis::Create(House(), true);  // a circuit for floor heatings cannot take over the radiator
    for (const char* answer : {"Nein", "Ja"}) {
        Capture().Select(radiators);
        m_app.Step(30);
        m_app.Tap("DeleteButton/Button Layer");
        m_app.Step(20);
        m_app.Tap("Ja");
        m_app.Step(20);
        EXPECT_TRUE(m_app.Shows("Heizkreis entfernen"));
        EXPECT_EQ(room.Heizkoerper().size(), 1) << answer;
        m_app.Tap(answer);
        m_app.Step(20);
    }
    EXPECT_TRUE(room.Heizkoerper().empty());
    EXPECT_EQ(House().Heizkreise.size(), 1);
}

TEST_F(Tree, DeletesOnlyManifoldsWithoutHeaters) {
    OpenTree();
    House().Heizkreise.front().Fussbodenheizkreis = true;
    const auto heater = Heizung::Create(Draw(1, At(0, 0)).RaumWaende.front(), 1, true);
    Verteiler& spare = heater->Heizkreis->CreateVerteiler();
    for (Verteiler* manifold : {heater->Verteiler.Raw(), &spare}) {
        Capture().Select(*manifold);
        m_app.Step(30);
        EXPECT_EQ(m_app.Shows("DeleteButton"), manifold == &spare);
    }
}

TEST_F(Tree, UndoRestoresADeletedRoomOnItsStorey) {
    OpenTree();
    Draw(1, At(0, 0));
    Raum& room = Draw(2, At(0, 0));
    Capture().Select(room);
    m_app.Step(30);
    Editor()->Storey = 1;  // not the storey of the selected room
    m_app.Step();
    const auto remove = [&] {
        m_app.Tap("DeleteButton/Button Layer");
        m_app.Step(20);
        m_app.Tap("Ja");
        m_app.Step();
    };
    remove();
    EXPECT_TRUE(House().getGeschoss(2)->Raeume.empty());
    EXPECT_EQ(Editor()->Storey, 2);
    Editor()->Undo();
    EXPECT_EQ(House().getGeschoss(2)->Raeume.size(), 1);

    Raum& beside = Draw(2, At(1, 0));
    const auto shared = std::ranges::find_if(beside.RaumWaende, [](const Wand& wall) { return wall.Dahinter(1); });
    for (const bool fromBeside : {true, false}) {
        Wand &wall = *shared, &other = *wall.Dahinter(1);
        const auto door = fromBeside ? Tuer::Create(wall, 1, &other) : Tuer::Create(other, 1, &wall);
        Capture().Select(room);
        m_app.Step(30);
        remove();
        EXPECT_TRUE(m_app.Shows("Raum R2 wurde gelöscht, mit allen Türen")) << fromBeside;
        Editor()->Undo();
        door->Delete();
    }
}

TEST_F(Tree, OpensPropertiesWhileRoomsAreDrawnAndTheBackKeyClosesAllInTurn) {
    OpenTree();
    Draw(1, At(0, 0));
    m_app.Step();
    m_app.Tap("Pumpe");
    m_app.Step(30);
    EXPECT_FALSE(Capture().Properties->IsClosed());
    EXPECT_TRUE(m_app.Shows("DeleteButton"));
    m_app.Tap("ListModeButton");
    m_app.Step(2);
    EXPECT_FALSE(m_app.Shows("DeleteButton"));

    const auto back = [this] {
        m_app.Back();
        m_app.Step(30);
    };
    back();
    EXPECT_TRUE(Capture().Properties->IsClosed());
    EXPECT_EQ(Capture().Roomlist->CurrentStop(), RoomlistDrawer::Tree);
    back();
    EXPECT_EQ(Capture().Roomlist->CurrentStop(), RoomlistDrawer::Closed);
    EXPECT_TRUE(Capture().Running());
}

TEST_F(Tree, OpensPropertiesOverTheTable) {
    OpenRooms(false);
    m_app.Tap(m_app.PointOf("Pumpe", 2));  // the first one is in the table, the second one in the tree
    m_app.Step(30);
    m_app.Tap("Pumpenkatalog");
    m_app.Step();
    EXPECT_TRUE(m_app.Shows("Abbrechen")) << "the drawer over the table gets the tap";
}

TEST_F(Tree, BeginsWithTheCircuitsOfANewHouse) {
    OpenTree();
    Draw(1, At(0, 0));
    m_app.Tap("ListModeButton");
    Capture().ResetScene();
    EXPECT_EQ(Screen().CurrentListType(), HouseNodes::ListType::Etagen);
    House().getGeschoss(1)->Raeume.front().Delete();
    Capture().ResetScene();
    EXPECT_EQ(Screen().CurrentListType(), HouseNodes::ListType::Heizkreise);
}

TEST_F(Tree, FollowsAChangeOfStorey) {
    OpenTree();
    Draw(1, At(0, 0));
    Raum& room = Draw(1, At(1, 0));
    room.Name = "PanelEtage";  // other objects of the screen have this name
    Capture().Select(room);
    m_app.Step();
    EXPECT_TRUE(m_app.Shows("DeleteButton"));
    m_app.Tap("ButtonAdd");
    m_app.Step();
    EXPECT_FALSE(m_app.Shows("DeleteButton")) << "nothing is selected on the new storey";
    Capture().Select(Draw(2, At(0, 0)));
    Leave("CloudButton");
    OpenRooms();
    EXPECT_TRUE(HouseNodes::Find(*Screen().Tree(), *Editor()->Room->Raw(), nullptr)->Selected);
}

TEST_F(Tree, SelectsTheRoomInWhichAnElementIsPlaced) {
    OpenTree();
    Raum& first = Draw(1, {0, 4, 0, 3});
    Raum& second = Draw(1, {4, 8, 0, 3});
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Select(first);
    Editor()->Tool = KonstruktionsModi::Bauteile;
    m_app.Step(60);
    KameraMovement::Instance()->Drag({900, 400}, {600, 400});  // moves the plan clear of the drawer
    m_app.Tap(vec2(KameraMovement::Instance()->Cam2D->ToScreen({6, 0, 1.5f})));
    ASSERT_EQ(*Editor()->Room, &second);
    EXPECT_TRUE(HouseNodes::Find(*Screen().Tree(), second, &second)->Selected)
        << "the room with the new element is selected";
}

TEST_F(Tree, ShowsAHeaterThatMovesToAnotherCircuit) {
    OpenTree();
    Wand& wall = Draw(1, At(0, 0)).RaumWaende.front();
    const auto heater = Heizung::Create(wall, 1);
    Heizung::Create(wall, 1);
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Select(*heater);
    heater->ChangeArt(Radiatortyp::Fussbodenheizung);
    EXPECT_NE(Nodes().find("    Fußbodenheizung 1\n"), std::string::npos) << Nodes();
}

TEST_F(Tree, MarksTheSelectionOfThePlan) {
    OpenTree();
    Raum& room = Draw(1, At(0, 0));
    const auto heater = Heizung::Create(room.RaumWaende.front(), 1);
    Editor()->Mode = SceneMode::Raum2D;
    const auto isMarked = [&](const Record& record) {
        m_app.Step(2);
        return bool(HouseNodes::Find(*Screen().Tree(), record, nullptr)->Selected);
    };
    Capture().Select(*heater);
    EXPECT_TRUE(isMarked(*heater));
    Editor()->Mode = SceneMode::Raum3D;
    EXPECT_TRUE(isMarked(room));
    EXPECT_FALSE(isMarked(*heater));
    Editor()->Mode = SceneMode::Raum2D;
    Capture().Select(*heater);
    LoescheElement(*Editor(), *heater);
    EXPECT_TRUE(isMarked(room)) << "the room of the deleted heater is selected";
}

TEST_F(Tree, ScrollsToWhatIsChosenElsewhere) {
    OpenTree();
    std::vector<Raum*> rooms;
    for (int i = 0; i < 30; ++i) rooms.push_back(&Draw(i < 15 ? 2 : 1, At(i % 15, 0)));
    const auto heater = Heizung::Create(rooms.back()->RaumWaende.front(), 1);
    m_app.Tap("ListModeButton");
    m_app.Step();
    const Ref<ScrollView> view = Screen().Tree()->Above<ScrollView>();
    const auto isSeen = [&](const Record& record) {
        const TreeView::Node node = HouseNodes::Find(*Screen().Tree(), record, nullptr);
        const int index = int(std::ranges::find(Screen().Tree()->Shown(), node) - Screen().Tree()->Shown().begin());
        const Ref<Object> row = Screen().Tree()->RowOf(index);
        const Area seen = view->Get<Rect>()->ScreenBox(), box = row ? Rect::Of(*row)->ScreenBox() : Area{};
        return row && box.Low.y > seen.Low.y - 1 && box.High().y < seen.High().y + 1;
    };
    const auto choose = [&](Record& record) {
        Capture().Select(record);
        m_app.Step();
    };
    EXPECT_FALSE(isSeen(*rooms.back()));
    view->Velocity = {0, -300};  // the list still glides after a flick
    choose(*rooms.back());
    m_app.Step(30);
    EXPECT_TRUE(isSeen(*rooms.back()));
    const float place = view->Content->At->y;
    choose(*rooms[28]);
    EXPECT_EQ(view->Content->At->y, place) << "the tree does not scroll if the node is in view";

    // A room in a closed storey brings the storey's row into view. An element opens all nodes above it.
    Geschoss& upper = *House().getGeschoss(2);
    HouseNodes::Find(*Screen().Tree(), upper, nullptr)->Close(false);
    m_app.Step();
    view->SetPosition({0, 0});
    choose(*rooms[3]);
    EXPECT_TRUE(isSeen(upper));
    choose(*heater);
    EXPECT_TRUE(isSeen(*heater));

    // A row that the user touches stays in its place, even if it is cut off at the edge.
    m_app.Press(0, {150, 300});
    m_app.Step();
    m_app.Move(0, {150, 400});
    m_app.Step(2);
    const float held = view->Content->At->y;
    choose(upper.Raeume.front());
    EXPECT_EQ(view->Content->At->y, held);
    m_app.Release(0);
    m_app.Step(60);
    HouseNodes::Find(*Screen().Tree(), upper, nullptr)->Open(false);
    m_app.Step();
    view->Content->At = {0, 230};
    m_app.Step();
    m_app.Tap(vec2(150, view->Get<Rect>()->ScreenBox().High().y - 10));
    m_app.Step(2);
    EXPECT_EQ(*Editor()->Room, rooms[1]);
    EXPECT_EQ(view->Content->At->y, 230);
    m_app.Step(20);  // until the properties have slid in
    m_app.Tap("ListModeButton");
    m_app.Step(2);
    EXPECT_EQ(view->Content->At->y, 0) << "another list begins at its top";
}

TEST_F(Tree, ATapChoosesTheRoomInTheHouse) {
    OpenTree();
    Raum& boilerRoom = Draw(1, At(0, 0));
    Raum& above = Draw(2, At(0, 0));
    Heizkreis::Create(House(), true)->AddRaum(above);
    m_app.Step();
    const TreeView::Node twice = Screen().Tree()->Children()[0]->Children().back()->Children().back();
    Capture().Select(boilerRoom);
    twice->OnClicked.Raise(twice);
    above.Name = "Bad";
    m_app.Step();
    EXPECT_TRUE(twice->Selected);  // not the node of this room in the first circuit

    m_app.Tap("ListModeButton");
    Editor()->Mode = SceneMode::Raum3D;
    const struct {
        const char* node;
        const Raum& room;
        bool wholeHouse;
    } TAPS[] = {{"R1", boilerRoom, true},
                {"Bad", above, true},
                {"1. Obergeschoss", above, false},
                {"Wärmeerzeuger", boilerRoom, false},
                {"Gebäude", boilerRoom, true}};
    for (const auto& [node, room, wholeHouse] : TAPS) {
        m_app.Step(15);  // longer than a double click
        m_app.Tap(node);
        EXPECT_EQ(Editor()->Room->Raw(), &room) << node;
        EXPECT_EQ(Editor()->Storey, room.ParentGeschoss->SortNum) << node;
        EXPECT_EQ(Editor()->WholeHouse, wholeHouse) << node;
    }
}
