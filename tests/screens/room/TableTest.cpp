#include "core/Logger.h"
#include "energy/Energiehaus.h"
#include "engine/device/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Ui.h"
#include "model/RaumFenster.h"
#include "model/heating/Heizkreispumpe.h"
#include "model/heating/Waermeerzeuger.h"
#include "screens/room/PropertyScreenApp.h"
#include "screens/room/table/GridRow.h"
#include "screens/room/tree/RoomListViewController.h"
#include "ui/controls/ScrollPicker.h"
#include "ui/tree/TreeViewRow.h"

namespace {

class Table : public PropertyScreenApp {
protected:
    using ListType = HouseNodes::ListType;

    void OpenTable(ListType list) {
        Tree().SetListType(list);
        while (Capture().Roomlist->CurrentStop() != RoomlistDrawer::Grid) {
            Capture().Roomlist->OpenRoomlistContainer();
            Running.Step(60);
        }
        Running.Step();
    }
    static RoomListViewController& Tree() { return *Scene::Get<RoomListViewController>(); }
    static Ref<LongList> List() { return Scene::Find("RoomGridView")->Find<LongList>("Content"); }

    // The row beside a record's node.
    static Ref<GridRow> RowOf(const Record& record) {
        const auto& nodes = Tree().Tree()->Shown();
        const auto node = std::ranges::find(nodes, HouseNodes::Find(*Tree().Tree(), record, nullptr));
        return List()->RowOf(int(node - nodes.begin()))->Get<GridRow>();
    }
    static std::string TextsOf(const Ref<Object>& row) {
        std::string texts;
        for (const auto& text : row->AllBelow<Text>(Shown::Only))
            if (!text->Text->empty()) texts += (texts.empty() ? "" : "|") + *text->Text;
        return texts;
    }
    static std::string TextsOf(const Record& record) { return TextsOf(RowOf(record)->Host()); }
    static std::string Rows() {
        std::string texts;
        for (int i = 0; i < List()->Count(); ++i) texts += TextsOf(List()->RowOf(i)) + "\n";
        return texts;
    }
};

TEST_F(Table, CoversThePlanSoTheDeleteKeyAsks) {
    OpenTable(ListType::Etagen);
    Capture().Select(*Heater);
    const Guid id = Heater->UUID;
    const auto isStored = [&] { return bool(Record::Find<Heizung>(id)); };
    Running.Strike(Key::Delete);
    Running.Step(5);
    EXPECT_TRUE(isStored());
    Running.Tap("Ja");
    Running.Step(5);
    EXPECT_FALSE(isStored());
}

TEST_F(Table, TheDeleteKeyIsForTheValueThatHasTheKeyboard) {
    Heizkreis& first = House().Heizkreise.front();
    Heizkreis::Create(House());
    OpenTable(ListType::Heizkreise);
    Capture().Select(House().Heizkreise.back());
    Running.Step(30);
    Ui::Select(RowOf(first)->Below<CustomInput>()->Host());  // as after a number was typed there
    Running.Strike(Key::Delete);
    Running.Step();
    EXPECT_EQ(Answer(false), "");
    Ui::Select(nullptr);
    Running.Strike(Key::Delete);
    Running.Step();
    EXPECT_EQ(Answer(false), "Wollen Sie den Heizkreis \"Heizkreis 2\" wirklich entfernen?") << "it is marked";

    Capture().Roomlist->CloseRoomlistContainer();
    Running.Step(60);
    Show(*Heater);
    Ui::Select(Field<SelectionField>("RadiatorTyp")->Host());
    Running.Strike(Key::Delete);
    Running.Step();
    EXPECT_EQ(Answer(false), "");
    EXPECT_EQ(Room->Heizkoerper().size(), 1) << "a value was meant";
}

TEST_F(Table, AnAnswerIsStoredInTheRowThatAskedForIt) {
    for (int i = 1; i < 10; ++i) Draw(1, {Decimal(5 * i), Decimal(5 * i + 4), 0, 3});
    OpenTable(ListType::Etagen);
    Raum& room = House().getGeschoss(1)->Raeume[8];
    Use(RowOf(room));
    Running.Tap(Field<SelectionField>("Nutzungsart")->Get<Rect>()->ScreenBox().Centre());
    Running.Step(20);
    const auto picker = Scene::Get<ScrollPicker>();
    ASSERT_TRUE(picker);
    const auto resize = [&](std::initializer_list<int> heights) {
        for (const int height : heights) {
            Running.Resize(1280, height);
            Running.Step(5);
        }
    };
    resize({500, 400, 800});
    picker->SelectIndex(2);
    PopUpManager::ActivePopUp()->OkClicked();
    Running.Step();
    for (const Raum& one : House().getGeschoss(1)->Raeume)
        EXPECT_EQ(one.Nutzungsart, &one == &room ? RaumNutzungsArt::Kueche : RaumNutzungsArt::Wohnraum) << *one.Name;

    Running.Tap(Field<CustomInput>("Raumhoehe")->Get<Rect>()->ScreenBox().Centre());
    resize({700, 600, 580});
    const Ref<Rect> height = Field<CustomInput>("Raumhoehe")->Get<Rect>();
    EXPECT_TRUE(List()->Above<ScrollView>()->Get<Rect>()->ScreenBox().Contains(height->ScreenBox().Centre()));
    resize({600, 700, 800});
    Running.Type("3,3");
    Running.Strike(Key::Enter);
    Running.Step();
    for (const Raum& one : House().getGeschoss(1)->Raeume)
        EXPECT_EQ(*one.Raumhoehe, &one == &room ? 3.3 : 2.6) << *one.Name;
}

// Also beyond the view, and past rows that have nothing to enter.
TEST_F(Table, IsFilledByKeysAlone) {
    for (int i = 1; i < 30; ++i) Draw(1, {Decimal(5 * i), Decimal(5 * i + 4), 0, 3});
    OpenTable(ListType::Etagen);
    auto& rooms = House().getGeschoss(1)->Raeume;
    for (const Raum& room : rooms) Tree().Tree()->Toggle(HouseNodes::Find(*Tree().Tree(), room, nullptr));
    Running.Step();
    Use(RowOf(*Room));
    Ui::SelectByKey(Field<CustomInput>("Raumhoehe")->Host());
    for (int i = 0; i < 30; ++i) {
        Running.Type("2," + std::to_string(10 + i));
        for (int usage = 0; usage < 2; ++usage) Running.Strike(Key::Tab);
    }
    Running.Step();
    for (int i = 0; i < 30; ++i) EXPECT_NEAR(rooms[i].Raumhoehe, 2.1 + 0.01 * i, 1e-9);

    List()->Reveal(0);
    Running.Step();
    Use(RowOf(*Room));
    Ui::SelectByKey(Field<CustomInput>("Raumhoehe")->Host());
    for (int i = 0; i < 30; ++i) {
        Running.Type("3," + std::to_string(10 + i));
        Running.Strike(Key::Enter);
        Running.Step(2);
        const Area view = List()->Above<ScrollView>()->Get<Rect>()->ScreenBox();
        EXPECT_TRUE(view.Contains(Ui::Selected()->Get<Rect>()->ScreenBox().Centre())) << i;
    }
    for (int i = 0; i < 30; ++i) EXPECT_NEAR(rooms[i].Raumhoehe, 3.1 + 0.01 * i, 1e-9);

    List()->Reveal(0);
    Running.Step();
    Use(RowOf(*Room));
    Ui::SelectByKey(Field<SelectionField>("Nutzungsart")->Host());
    Running.Type("unbeheizter Vorratsraum");
    Running.Strike(Key::Enter);
    Running.Step(20);
    for (const Key key : {Key::Tab, Key::Enter}) Running.Strike(key);  // yes, its heater goes
    Running.Strike(Key::Enter);                                        // the next one is left out
    Running.Type("WC-Raum");
    Running.Strike(Key::Enter);
    Running.Step();
    EXPECT_EQ(rooms[0].Nutzungsart, RaumNutzungsArt::unbeheizter_Vorratsraum);
    EXPECT_EQ(rooms[1].Nutzungsart, RaumNutzungsArt::Wohnraum);
    EXPECT_EQ(rooms[2].Nutzungsart, RaumNutzungsArt::WC);
}

TEST_F(Table, EnterLeadsToTheValueWithWhichTheRowWasBegun) {
    Running.Resize(700, 800);  // where the rows also scroll sideways
    for (int i = 1; i < 3; ++i) Draw(1, {Decimal(5 * i), Decimal(5 * i + 4), 0, 3});
    OpenTable(ListType::Etagen);
    Use(RowOf(*Room));
    Ui::SelectByKey(Field<SelectionField>("Nutzungsart")->Host());
    const auto& rooms = House().getGeschoss(1)->Raeume;
    for (int i = 0; i < 3; ++i) {
        Running.Type("WC");
        Running.Strike(Key::Tab);
        const Ref<Rect> height = Ui::Selected()->Get<Rect>();
        EXPECT_TRUE(List()->Above<ScrollView>()->Get<Rect>()->ScreenBox().Contains(height->ScreenBox().Centre()));
        EXPECT_LE(height->ScreenBox().High().x, float(Screen::Size().x));
        if (i == 1) Running.Resize(1280, 800);  // the device is turned
        Running.Step(2);
        Running.Type("2," + std::to_string(41 + i));
        Running.Strike(Key::Enter);
    }
    Running.Step();
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(rooms[i].Nutzungsart, RaumNutzungsArt::WC) << i;
        EXPECT_NEAR(rooms[i].Raumhoehe, 2.41 + 0.01 * i, 1e-9) << i;
    }
}

TEST_F(Table, KeysGoDownAColumnRoomByRoom) {
    for (int i = 1; i < 4; ++i) Draw(1, {Decimal(5 * i), Decimal(5 * i + 4), 0, 3});
    const auto& rooms = House().getGeschoss(1)->Raeume;
    for (Raum& room : rooms)
        if (&room != &rooms[1]) room.Nutzungsart = RaumNutzungsArt::benutzerdefiniert;  // the others have 20 °C
    OpenTable(ListType::Etagen);
    const auto type = [&](const char* column, Key goOn, std::initializer_list<const char*> values) {
        Use(RowOf(rooms[0]));
        Ui::SelectByKey(Field<CustomInput>(column)->Host());
        for (const char* value : values) {
            Running.Type(value);
            Running.Strike(goOn);
            Running.Step(2);
        }
    };
    type("Temperatur", Key::Enter, {"15", "16", "17", "18"});
    type("Raumhoehe", Key::Down, {"2,1", "2,2", "2,3"});
    Running.Strike(Key::Up);
    for (const Key key : {Key::Up, Key::Left, Key::Right}) Running.Strike(key);
    Running.Type("2,9");
    Running.Strike(Key::Enter);
    Running.Step();
    std::string all;
    for (const Raum& room : rooms) all += std::to_string(room.Temperatur) + " " + ToName(*room.Raumhoehe) + ", ";
    EXPECT_EQ(all, "15 2.1, 20 2.9, 17 2.3, 18 2.6, ");
}

TEST_F(Table, ArrowKeysBeginAColumnAnewAndLeadBackUp) {
    for (int i = 1; i < 4; ++i) Draw(1, {Decimal(5 * i), Decimal(5 * i + 4), 0, 3});
    OpenTable(ListType::Etagen);
    Use(RowOf(*Room));
    Ui::SelectByKey(Field<SelectionField>("Nutzungsart")->Host());
    const auto enter = [&](const char* text, std::initializer_list<Key> keys) {
        Running.Type(text);
        for (const Key key : keys) {
            Running.Strike(key);
            Running.Step(2);
        }
    };
    enter("WC", {Key::Enter, Key::Right});
    enter("2,2", {Key::Enter});
    enter("2,3", {Key::Enter, Key::Up});
    enter("2,4", {Key::Enter});
    enter("2,5", {Key::Up});
    enter("2,45", {Key::Enter});
    std::string heights;
    for (const Raum& room : House().getGeschoss(1)->Raeume) heights += ToName(*room.Raumhoehe) + " ";
    EXPECT_EQ(heights, "2.6 2.2 2.45 2.5 ");
}

TEST_F(Table, DownTheFlowTemperaturesEnterStopsWhereNoneIsSet) {
    for (int i = 0; i < 2; ++i) Heizkreis::Create(House());
    std::vector<Heizkreis*> circuits;
    for (Heizkreis& circuit : House().Heizkreise) circuits.push_back(&circuit);
    for (const int set : {0, 2}) circuits[set]->Vorlauftemperatur_Gewuenscht = true;
    circuits[2]->Vorlauftemperatur = 37;
    OpenTable(ListType::Heizkreise);
    Use(RowOf(*circuits[0]));
    Ui::SelectByKey(Field<CustomInput>("Vorlauftemperatur")->Host());
    for (const char* typed : {"65", "55", "35"}) {
        Running.Type(typed);
        Running.Strike(Key::Enter);
        Running.Step(2);
    }
    EXPECT_EQ(circuits[0]->Vorlauftemperatur, 65);
    EXPECT_FALSE(circuits[1]->Vorlauftemperatur_Gewuenscht);
    EXPECT_EQ(circuits[2]->Vorlauftemperatur, 37);
}

TEST_F(Table, WhoTypesOnOverARefusedNumberLosesNoPlace) {
    Raum& next = Draw(1, {5, 9, 0, 3});
    OpenTable(ListType::Etagen);
    Use(RowOf(*Room));
    Ui::SelectByKey(Field<CustomInput>("Raumhoehe")->Host());
    for (const char* height : {"242", "2,5", "2,7"}) {
        Running.Type(height);
        Running.Strike(Key::Enter);
        Running.Step(20);
    }
    EXPECT_EQ(Room->Raumhoehe, 2.6);
    EXPECT_EQ(next.Raumhoehe, 2.6);
    EXPECT_TRUE(PopUpManager::ActivePopUp()) << "to be read once the user looks up";
    Running.Step(60);
    Running.Strike(Key::Enter);
    Running.Type("2,42");
    Running.Strike(Key::Enter);
    Running.Step();
    EXPECT_EQ(Room->Raumhoehe, 2.42);
}

TEST_F(Table, TabGoesOnWhereItWasHoweverFarTheUserHasScrolled) {
    for (int i = 1; i < 30; ++i) Draw(1, {Decimal(5 * i), Decimal(5 * i + 4), 0, 3});
    OpenTable(ListType::Etagen);
    Use(RowOf(*Room));
    Ui::SelectByKey(Field<CustomInput>("Raumhoehe")->Host());
    List()->Reveal(List()->Count() - 1);
    Running.Step(2);
    for (int usage = 0; usage < 2; ++usage) Running.Strike(Key::Tab);
    Running.Type("2,9");
    Running.Strike(Key::Enter);
    Running.Step();
    EXPECT_EQ(House().getGeschoss(1)->Raeume[1].Raumhoehe, 2.9);
}

TEST_F(Table, WhoGivesAHeaterAnotherCircuitGoesOnInItsRowAndThenBelowItsOldPlace) {
    Heizkreis& other = *Heizkreis::Create(House());
    Raum& second = Draw(1, {5, 9, 0, 3});
    Heizung* const heaters[] = {Heater, Heizung::Create(second.RaumWaende.front(), 1).get()};
    other.AddRaum(*Room);
    other.AddRaum(second);
    OpenTable(ListType::Heizkreise);
    Tree().Tree()->OpenAll();
    Running.Step();
    Use(RowOf(*Heater));
    Ui::SelectByKey(Field<SelectionField>("Entfernung")->Host());
    for (const Heizung* heater : heaters) {
        for (const char* text : {"weit", "Heizkreis 2"}) {
            Running.Type(text);
            Running.Strike(Key::Tab);
        }
        Running.Step(3);
        ASSERT_TRUE(Ui::Selected()) << "the next number would go to the first row in view";
        EXPECT_EQ(Ui::Selected()->Above<GridRow>()->Subject, heater);
        Running.Strike(Key::Enter);
        Running.Step(3);
        EXPECT_EQ(heater->Heizkreis, &other);
        EXPECT_EQ(heater->Entfernung, HeizkoerperDistanceToPump::weit);
    }
}

TEST_F(Table, EnterLeadsIntoARoomThatWasOpenedMeanwhile) {
    std::vector<std::shared_ptr<RaumFenster>> windows;
    for (int i = 1; i < 4; ++i)
        windows.push_back(
            RaumFenster::Create(Draw(1, {Decimal(5 * i), Decimal(5 * i + 4), 0, 3}).RaumWaende.front(), 2));
    OpenTable(ListType::Etagen);
    const auto open = [&](int room) {
        HouseNodes::Find(*Tree().Tree(), House().getGeschoss(1)->Raeume[room], nullptr)->Open(true);
        Tree().Tree()->OnTreeViewHeightChanged.Raise();
        Running.Step(2);
    };
    open(1);
    open(3);
    Use(RowOf(*windows[0]));
    Ui::SelectByKey(Field<CustomInput>("Breite")->Host());
    Running.Type("0,8");
    Running.Strike(Key::Tab);
    open(2);
    Running.Strike(Key::Enter);
    Running.Type("0,9");
    Running.Strike(Key::Enter);
    Running.Step();
    EXPECT_EQ(windows[1]->Breite, 0.9);
    EXPECT_EQ(windows[2]->Breite, 1);
}

TEST_F(Table, WhoHasGoneBackInARowFirstBeginsTheNextOneThere) {
    for (int i = 1; i < 3; ++i) Draw(1, {Decimal(5 * i), Decimal(5 * i + 4), 0, 3});
    OpenTable(ListType::Etagen);
    Use(RowOf(*Room));
    Ui::SelectByKey(Field<CustomInput>("Raumhoehe")->Host());
    Running.Type("2,5");
    for (const auto& [key, isBack] : {std::pair(Key::Enter, false), {Key::Tab, true}}) Running.Strike(key, isBack);
    for (const char* usage : {"WC", "Bad"}) {
        Running.Type(usage);
        Running.Strike(Key::Tab);
        Running.Type("2,4");
        Running.Strike(Key::Enter);
    }
    Running.Step();
    const auto& rooms = House().getGeschoss(1)->Raeume;
    EXPECT_EQ(rooms[1].Nutzungsart, RaumNutzungsArt::WC);
    EXPECT_EQ(rooms[2].Nutzungsart, RaumNutzungsArt::Bad_Dusche_Umkleide);
    EXPECT_EQ(rooms[2].Raumhoehe, 2.4);
}

TEST_F(Table, TabGoesOnBelowTheRowOfAHeaterThatGetsACircuitWhoseRoomsAreClosed) {
    Heizkreis& other = *Heizkreis::Create(House());
    Raum& second = Draw(1, {5, 9, 0, 3});
    other.AddRaum(*Room);
    OpenTable(ListType::Heizkreise);
    const auto room = HouseNodes::Find(*Tree().Tree(), *Room, nullptr);
    room->Open(true);
    Tree().Tree()->OnTreeViewHeightChanged.Raise();
    Running.Step(2);
    Use(RowOf(*Heater));
    Ui::SelectByKey(Field<SelectionField>("Heizkreis_im_Raum")->Host());
    Running.Type("Heizkreis 2");
    for (int cell = 0; cell < 2; ++cell) {
        Running.Strike(Key::Tab);
        Running.Step(3);
    }
    ASSERT_TRUE(Ui::Selected());
    EXPECT_EQ(Ui::Selected()->Above<GridRow>()->Subject, &second);
    EXPECT_EQ(Heater->Heizkreis, &other);
}

TEST_F(Table, WhoTakesBackTheCircuitOfAHeaterGoesOnInItsRow) {
    Heizkreis::Create(House())->AddRaum(*Room);
    Heizung::Create(Draw(1, {5, 9, 0, 3}).RaumWaende.front(), 1);
    OpenTable(ListType::Heizkreise);
    Tree().Tree()->OpenAll();
    Running.Step();
    HouseNodes::Find(*Tree().Tree(), House().Heizkreise.back(), nullptr)->Open(false);
    Tree().Tree()->OnTreeViewHeightChanged.Raise();
    Running.Step(2);
    Use(RowOf(*Heater));
    Ui::SelectByKey(Field<SelectionField>("Heizkreis_im_Raum")->Host());
    Running.Type("Heizkreis 2");
    Running.Strike(Key::Enter);
    Running.Step(3);
    Running.Strike(Key::Z, false, true);
    Running.Step(3);
    EXPECT_EQ(Heater->Heizkreis, &House().Heizkreise.front());
    ASSERT_TRUE(Ui::Selected());
    EXPECT_EQ(Ui::Selected()->Above<GridRow>()->Subject, Heater);
}

TEST_F(Table, AFormLeavesTheColumnsThatItCoversToWhoTypesThere) {
    OpenTable(ListType::Etagen);
    Capture().Properties->Open();
    Capture().Select(*Heater);
    Running.Step(30);
    ASSERT_FALSE(Capture().Properties->IsClosed());
    Use(RowOf(*Room));
    Ui::SelectByKey(Field<SelectionField>("Nutzungsart")->Host());
    Running.Step(30);
    EXPECT_TRUE(Capture().Properties->IsClosed());
}

TEST_F(Table, AClickOnTheFramedCellBeginsAColumnThere) {
    std::vector<std::shared_ptr<RaumFenster>> windows;
    for (const int along : {1, 3}) windows.push_back(RaumFenster::Create(WallOf(WandAusrichtung::unten), along));
    OpenTable(ListType::Etagen);
    HouseNodes::Find(*Tree().Tree(), *Room, nullptr)->Open(true);
    Tree().Tree()->OnTreeViewHeightChanged.Raise();
    Running.Step(2);
    Use(RowOf(*windows[0]));
    Ui::SelectByKey(Field<CustomInput>("Breite")->Host());
    Running.Type("0,9");
    Running.Strike(Key::Tab);
    Running.Step(20);
    Running.Tap(Field<CustomInput>("Hoehe")->Get<Rect>()->ScreenBox().Centre());
    for (const char* height : {"1,2", "1,3"}) {
        Running.Type(height);
        Running.Strike(Key::Enter);
        Running.Step(2);
    }
    EXPECT_EQ(windows[0]->Hoehe, 1.2);
    EXPECT_EQ(windows[1]->Hoehe, 1.3);
    EXPECT_EQ(windows[1]->Breite, 1);
}

TEST_F(Table, WhatIsTakenBackIsTypedAnewInItsPlace) {
    for (int i = 1; i < 3; ++i) Draw(1, {Decimal(5 * i), Decimal(5 * i + 4), 0, 3});
    OpenTable(ListType::Etagen);
    Use(RowOf(*Room));
    Ui::SelectByKey(Field<CustomInput>("Raumhoehe")->Host());
    for (const std::string height : {"2,41", "2,9", "2,6", "2,42", "2,43"}) {
        Running.Type(height);
        Running.Strike(Key::Enter);
        Running.Step(2);
        if (height.size() == 3) Running.Strike(Key::Z, false, true);  // 2,6 is there already
        Running.Step(2);
    }
    for (int i = 0; i < 3; ++i) EXPECT_NEAR(House().getGeschoss(1)->Raeume[i].Raumhoehe, 2.41 + 0.01 * i, 1e-9) << i;
}

TEST_F(Table, KeysStayWhereAChoiceWasRefusedAndComeBackToOneThatWasAskedAbout) {
    Draw(1, {5, 9, 0, 3});
    OpenTable(ListType::Etagen);
    Use(RowOf(*Room));
    const Ref<Object> usage = Field<SelectionField>("Nutzungsart")->Host();
    Ui::SelectByKey(usage);
    for (const bool yes : {false, true}) {
        Running.Type("unbeheizter Nebenraum");
        Running.Strike(Key::Enter);
        Running.Step(2);
        EXPECT_NE(Answer(yes), "");
        Running.Step(2);
        EXPECT_EQ(Ui::Selected() == usage, !yes);
    }
    Running.Strike(Key::Z, false, true);
    Running.Step(2);
    EXPECT_EQ(Ui::Selected(), usage);
    EXPECT_EQ(Room->Nutzungsart, RaumNutzungsArt::Wohnraum);

    Running.Type("Bsd");
    Running.Strike(Key::Enter);  // which the open list refuses
    Running.Strike(Key::Z, false, true);
    Running.Type("Bad");
    Running.Strike(Key::Enter);
    Running.Step(2);
    EXPECT_EQ(Room->Nutzungsart, RaumNutzungsArt::Bad_Dusche_Umkleide);
}

TEST_F(Table, EnterGoesOnFromWhatWasChosenWithTheMouse) {
    Raum& second = Draw(1, {5, 9, 0, 3});
    OpenTable(ListType::Etagen);
    Use(RowOf(*Room));
    Running.Tap(Field<SelectionField>("Nutzungsart")->Get<Rect>()->ScreenBox().Centre());
    Running.Step(20);
    Running.Tap("OK");
    Running.Step(20);
    Running.Strike(Key::Enter);
    Running.Type("Bad");
    Running.Strike(Key::Enter);
    Running.Step(2);
    EXPECT_EQ(second.Nutzungsart, RaumNutzungsArt::Bad_Dusche_Umkleide);
}

TEST_F(Table, FoldingAGroupWithTheMouseLeavesTheKeysWhereTheyAre) {
    OpenTable(ListType::Etagen);
    Use(RowOf(*Room));
    const Ref<Object> height = Field<CustomInput>("Raumhoehe")->Host();
    Ui::SelectByKey(height);
    const auto node = HouseNodes::Find(*Tree().Tree(), *Room, nullptr);
    for (const Ref<TreeViewRow>& row : Tree().AllBelow<TreeViewRow>())
        if (row->Shown() == node) Running.Tap(row->Find<Rect>("Title/CloseButton")->ScreenBox().High() - vec2(5, 25));
    EXPECT_FALSE(node->IsClosed());
    EXPECT_EQ(Ui::Selected(), height);
}

TEST_F(Table, ClosesByTheBackButtonBeforeTheModeChanges) {
    OpenTable(ListType::Etagen);
    for (int i = 0; i < 2; ++i) Running.Tap("ErfassungZurueck/Button Layer");  // twice by a quick hand
    Running.Step(30);
    EXPECT_EQ(Capture().Roomlist->CurrentStop(), RoomlistDrawer::Tree);
    EXPECT_EQ(Editor()->Mode, SceneMode::Raum2D);
    Running.Tap("ErfassungZurueck/Button Layer");
    EXPECT_EQ(Editor()->Mode, SceneMode::RaumGrundriss);
}

TEST_F(Table, HasARowForEachNodeOfTheTree) {
    Heater->RadiatorTyp = Radiatortyp::Platte;
    RaumFenster::Create(WallOf(WandAusrichtung::unten), 1.5_d);
    const auto ofTheCheck = Energiehaus::Open(*House().Owner);  // has the same identifier
    OpenTable(ListType::Etagen);
    const Ref<TreeView> tree = Tree().Tree();
    const auto room = HouseNodes::Find(*tree, *Room, nullptr);
    tree->Toggle(room);
    tree->Toggle(room->Children()[1]);
    tree->Toggle(room->Children()[2]);
    Running.Step();
    const std::string building =
        "Baujahr|2016|Typologie|Deutschland|Gebäudetyp|Einfamilienhaus freistehend|Baualter|ab 1995 (EFH_I)\n"
        "Wärmequelle|Heizkessel|Max. Temperatur|85|°C|Anlagentyp|ein Heizkreis\n";
    const std::string ofRoom = "1|Wohnraum|20|°C|0,50|1/h|2,60|m|11,31|m²|29,41|m³\n";
    EXPECT_EQ(Rows(), building + "Ebene|Nutzung|Temperatur|Luftwechsel|Raumhöhe|Fläche|Volumen\n" + ofRoom +
                          "4 Wände\n"
                          "Typ|Angrenzung|Breite|Höhe|Fläche|U-Wert\n"
                          "Außenfenster|Außenluft|1,00|m|1,00|m|1,00|m²|1,50|W/m²K\n"
                          "Art|Leistung|Entfernung|Heizkreis|Austauschbar\n"
                          "Platte|134|W|mittel|Heizkreis 1\n");
    OpenTable(ListType::Heizkreise);
    EXPECT_EQ(Rows(), building +
                          "Längster Strang|0|m|Vorlauf|Mischer|Pumpe\n"
                          "Biral A 12 2''x170mm|Hersteller|Biral|Typ|geregelt|Nennweite|DN32|Energielabel|A|"
                          "Austauschbar\n" +
                          ofRoom);
}

TEST_F(Table, EnterLeadsPastRowsOfOtherKinds) {
    Room->Nutzungsart = RaumNutzungsArt::benutzerdefiniert;  // its air change can be entered
    std::vector<Verteiler*> manifolds;
    for (int i = 0; i < 2; ++i) {
        Heizkreis& circuit = *Heizkreis::Create(House(), true);
        manifolds.push_back(&circuit.CreateVerteiler());
        circuit.AddRaum(*Room);
    }
    OpenTable(ListType::Heizkreise);
    for (Verteiler* manifold : {manifolds[1], manifolds[0]}) Capture().Select(*manifold);  // opens what is around it
    Running.Step(30);
    Use(RowOf(*manifolds[0]));
    Ui::SelectByKey(Field<CustomInput>("Zuleitung")->Host());
    for (const char* length : {"7", "8"}) {
        Running.Type(length);
        Running.Strike(Key::Enter);
    }
    Running.Step();
    EXPECT_EQ(manifolds[0]->Zuleitung, 7);
    EXPECT_EQ(manifolds[1]->Zuleitung, 8);
    EXPECT_EQ(Room->Luftwechselrate, 0.5);
}

TEST_F(Table, ShowsEachChangeInTheSameFrame) {
    OpenTable(ListType::Etagen);
    Tree().OnCustomNavButtonClicked("Collapse");
    Tree().OnCustomNavButtonClicked("Collapse");  // all open
    Running.Step();
    Heater->ChangeArt(Radiatortyp::Fussbodenheizung);
    Running.Step();
    EXPECT_EQ(TextsOf(*Heater), "Fußbodenheizung|-|mittel|Heizkreis 1");
    const Wand& wall = WallOf(WandAusrichtung::oben);
    Use(RowOf(*Room));
    Type("Raumhoehe", 2.75);
    EXPECT_EQ(TextsOf(*Room), "1|Wohnraum|20|°C|0,50|1/h|2,75|m|11,31|m²|31,10|m³");
    EXPECT_EQ(TextsOf(wall), "Außenwand|Außenluft|3,90|m|2,75|m|10,73|m²|0,40|W/m²K");

    Field<CustomInput>("Temperatur")->OpenInput();
    EXPECT_FALSE(Field<CustomInput>("Temperatur")->IsActive());  // follows from the usage
    Choose("Nutzungsart", "Benutzerdefiniert");
    Type("Temperatur", 21.7);
    EXPECT_EQ(Room->Temperatur, 21);
    Choose("Nutzungsart", "unbeheizter Nebenraum");
    EXPECT_NE(Answer(false), "");
    EXPECT_EQ(Shown("Nutzungsart"), "Benutzerdefiniert");
    EXPECT_TRUE(Running.Shows("Heizflächen"));
    Choose("Nutzungsart", "unbeheizter Nebenraum");
    EXPECT_NE(Answer(true), "");
    EXPECT_FALSE(Running.Shows("Heizflächen"));

    Use(RowOf(wall));
    Choose("Angrenzart", "Erdreich");
    Choose("Angrenztyp", "Innenwand");
    EXPECT_EQ(TextsOf(wall), "Innenwand|beheizt|3,90|m|2,75|m|10,73|m²|2,00|W/m²K");
}

TEST_F(Table, OffersAHeaterEachCircuitOfItsRoom) {
    Heizkreis& floors = *Heizkreis::Create(House(), true);
    floors.AddRaum(*Room);
    Show(*Heater);
    EXPECT_EQ(Offered("Heizkreis_UUID"), "Heizkreis 1|");
    OpenTable(ListType::Etagen);
    Tree().OnCustomNavButtonClicked("Collapse");
    Tree().OnCustomNavButtonClicked("Collapse");  // all open
    Running.Step();
    Use(RowOf(*Heater));
    for (const char* circuit : {"Heizkreis 2", "Heizkreis 1"}) Choose("Heizkreis_im_Raum", circuit);
    EXPECT_EQ(TextsOf(*Heater), "Guss|75|W|mittel|Heizkreis 1");
    Editor()->Undo();
    EXPECT_EQ(Heater->Heizkreis, &floors);
}

TEST_F(Table, StaysOnItsStoreyWhereAnotherIsChangedAndTakenBack) {
    const auto window = RaumFenster::Create(WallOf(WandAusrichtung::unten), 1.5_d);
    Draw(2, {0, 4, 0, 3});
    SetEtage(*Editor(), 2);
    OpenTable(ListType::Heizkreise);
    const auto room = HouseNodes::Find(*Tree().Tree(), *Room, nullptr);
    Tree().Tree()->Toggle(room);
    Tree().Tree()->Toggle(room->Children()[1]);
    Running.Step();
    Use(RowOf(*window));
    Type("Breite", 2);
    EXPECT_EQ(window->Breite, 2);
    EXPECT_EQ(Editor()->Storey, 2);
    Editor()->Undo();
    EXPECT_EQ(window->Breite, 1);

    SetEtage(*Editor(), 2);
    Running.Step();
    Use(RowOf(*Room));
    Choose("Nutzungsart", "unbeheizter Nebenraum");
    EXPECT_NE(Answer(true), "");
    EXPECT_TRUE(Room->Heizkoerper().empty());
    EXPECT_EQ(Editor()->Storey, 2);
    Editor()->Undo();
    EXPECT_EQ(Room->Heizkoerper().size(), 1);
}

// Steps that can be taken back, and the screen of its properties, hold a circuit longer than its house.
TEST_F(Table, ReadsNothingOfAHouseThatIsClosed) {
    OpenTable(ListType::Heizkreise);
    for (const bool propertiesShown : {false, true}) {
        Editor()->Do("", Undoable::Yes, [&] { Heizkreis::Create(House(), true); });
        if (propertiesShown) Capture().Select(House().Heizkreise.front());
        Running.Step(20);
        House().AddFloorBrimova(0);  // nobody needs it, so it goes
        Capture().ResetScene();
        Running.Step();
        EXPECT_EQ(House().Geschosse.size(), 1);
        EXPECT_EQ(Logger::GetLog().find("Fehler"), std::string::npos) << Logger::GetLog();
    }
}

TEST_F(Table, FollowsThePumpsOfThePlant) {
    const Heizkreis& circuit = House().Heizkreise.front();
    const Waermeerzeuger& generator = House().Waermeerzeuger();
    OpenTable(ListType::Heizkreise);
    Use(RowOf(circuit));
    Field<Toggle>("Vorlauftemperatur_Gewuenscht")->On = true;
    Type("Vorlauftemperatur", 55.9);
    EXPECT_EQ(TextsOf(circuit), "Längster Strang|0|m|Vorlauf|Vorlauf|55|°C|Mischer|Pumpe");
    const int rows = List()->Count();
    for (const bool on : {false, true}) {
        Field<Toggle>("Pumpe_Vorhanden")->On = on;
        Running.Step();
        EXPECT_EQ(List()->Count(), on ? rows : rows - 1);
    }

    for (const bool yes : {false, true}) {
        Use(RowOf(generator));
        Choose("Anlagentyp", "Differenzdruckregler pro Strang");
        EXPECT_NE(Answer(yes), "");
        EXPECT_EQ(Shown("Anlagentyp"), yes ? "Differenzdruckregler pro Strang" : "ein Heizkreis");
        EXPECT_EQ(TextsOf(generator).ends_with("|Pumpe"), yes);
        EXPECT_EQ(TextsOf(circuit).find("|Pumpe") == std::string::npos, yes);
        EXPECT_EQ(List()->Count(), rows);  // the pump has moved
    }
    Use(RowOf(*generator.Pumpe()));
    Field<Button>("Hersteller")->OnClick.Raise();
    EXPECT_TRUE(Running.Shows("Pumpenkatalog"));
}

TEST_F(Table, ScrollsWithTheTree) {
    for (int i = 1; i < 20; ++i) Draw(1, {i * 4, i * 4 + 4, 0, 3});
    OpenTable(ListType::Etagen);
    const Ref<ScrollView> tree = Tree().Tree()->Above<ScrollView>(), table = List()->Above<ScrollView>();
    Running.Drag({800, 200}, {800, 500});
    EXPECT_LT(tree->Position().y, 1);
    Running.Step(100);
    EXPECT_EQ(tree->Position().y, table->Position().y);

    // On a small screen it scrolls sideways too, and stays there.
    Running.Resize(960, 640);
    Running.Drag({800, 300}, {500, 300});
    Running.Step(60);
    Running.Drag({100, 300}, {100, 200});
    Running.Step(100);
    EXPECT_EQ(tree->Position().y, table->Position().y);
    EXPECT_FALSE(Running.Shows("Ebene"));
}

TEST_F(Table, StaysWhereTheSizeOfAWindowOnAnotherStoreyIsTyped) {
    for (int i = 0; i < 20; ++i) Draw(2, {i * 4, i * 4 + 4, 0, 3});
    Raum& last = House().getGeschoss(2)->Raeume.back();
    const auto window = RaumFenster::Create(last.RaumWaende.front(), 78);
    OpenTable(ListType::Etagen);
    const auto node = HouseNodes::Find(*Tree().Tree(), last, nullptr);
    Tree().Tree()->Toggle(node);
    Tree().Tree()->Toggle(node->Children()[1]);
    Running.Step();
    const Ref<ScrollView> view = List()->Above<ScrollView>();
    view->SetPosition({0, 0});
    Running.Step(2);
    const float place = view->Content->At->y;
    Use(RowOf(*window));
    Type("Breite", 1.2);
    Running.Step(2);
    EXPECT_EQ(Editor()->Storey, 1);
    EXPECT_EQ(view->Content->At->y, place);
}

class NewHouse : public RoomCaptureApp {};

TEST_F(NewHouse, BeginsWithTheTable) {
    OpenRooms(false);
    EXPECT_TRUE(Running.Shows("Bauteile"));
    Running.Drag({900, 400}, {200, 400});
    EXPECT_TRUE(Running.Shows("Bauteile"));
    Running.Tap("Ersten Raum zeichnen");
    Running.Step(80);
    EXPECT_EQ(Capture().Roomlist->CurrentStop(), RoomlistDrawer::Closed);
    EXPECT_TRUE(Running.Shows("Räume zeichnen"));  // the help
    Running.Tap(Middle);
    EXPECT_EQ(House().Geschosse[0].Raeume.size(), 1);
}

}
