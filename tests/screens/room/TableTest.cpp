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
            m_app.Step(60);
        }
        m_app.Step();
    }
    static RoomListViewController& Tree() { return *Scene::Get<RoomListViewController>(); }
    static Ref<LongList> List() { return Scene::Find("RoomGridView")->Find<LongList>("Content"); }

    // The table's row for a record, beside the record's node in the tree.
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

TEST_F(Table, AnAnswerIsStoredInTheRowThatAskedForIt) {
    for (int i = 1; i < 10; ++i) Draw(1, {Decimal(5 * i), Decimal(5 * i + 4), 0, 3});
    OpenTable(ListType::Etagen);
    Raum& room = House().getGeschoss(1)->Raeume[8];
    SearchFieldsIn(RowOf(room));
    m_app.Tap(Field<SelectionField>("Nutzungsart")->Get<Rect>()->ScreenBox().Centre());
    m_app.Step(20);
    const auto picker = Scene::Get<ScrollPicker>();
    ASSERT_TRUE(picker);
    const auto resize = [&](std::initializer_list<int> heights) {
        for (const int height : heights) {
            m_app.Resize(1280, height);
            m_app.Step(5);
        }
    };
    resize({500, 400, 800});
    picker->SelectIndex(2);
    PopUpManager::ActivePopUp()->OkClicked();
    m_app.Step();
    for (const Raum& one : House().getGeschoss(1)->Raeume)
        EXPECT_EQ(one.Nutzungsart, &one == &room ? RaumNutzungsArt::Kueche : RaumNutzungsArt::Wohnraum) << *one.Name;

    m_app.Tap(Field<CustomInput>("Raumhoehe")->Get<Rect>()->ScreenBox().Centre());
    resize({700, 600, 580});
    const Ref<Rect> height = Field<CustomInput>("Raumhoehe")->Get<Rect>();
    EXPECT_TRUE(List()->Above<ScrollView>()->Get<Rect>()->ScreenBox().Contains(height->ScreenBox().Centre()));
    resize({600, 700, 800});
    m_app.Type("3,3");
    m_app.Strike(Key::Enter);
    m_app.Step();
    for (const Raum& one : House().getGeschoss(1)->Raeume)
        EXPECT_EQ(*one.Raumhoehe, &one == &room ? 3.3 : 2.6) << *one.Name;
}

// Tab also leads to rows out of view, and past rows without anything to enter.
TEST_F(Table, IsFilledByKeysAlone) {
    for (int i = 1; i < 30; ++i) Draw(1, {Decimal(5 * i), Decimal(5 * i + 4), 0, 3});
    OpenTable(ListType::Etagen);
    auto& rooms = House().getGeschoss(1)->Raeume;
    for (const Raum& room : rooms) Tree().Tree()->Toggle(HouseNodes::Find(*Tree().Tree(), room, nullptr));
    m_app.Step();
    SearchFieldsIn(RowOf(*Room));
    Ui::SelectByKey(Field<CustomInput>("Raumhoehe")->Host());
    for (int i = 0; i < 30; ++i) {
        m_app.Strike(Key::Enter);
        m_app.Type("2," + std::to_string(10 + i));
        for (int usage = 0; usage < 2; ++usage) m_app.Strike(Key::Tab);
        m_app.Step(2);
    }
    for (int i = 0; i < 30; ++i) EXPECT_NEAR(rooms[i].Raumhoehe, 2.1 + 0.01 * i, 1e-9);
}

TEST_F(Table, TypingInTheTableClosesTheDrawerOverIt) {
    OpenTable(ListType::Etagen);
    Capture().Properties->Open();
    Capture().Select(*Heater);
    m_app.Step(30);
    ASSERT_FALSE(Capture().Properties->IsClosed());
    SearchFieldsIn(RowOf(*Room));
    Ui::SelectByKey(Field<SelectionField>("Nutzungsart")->Host());
    m_app.Step(30);
    EXPECT_TRUE(Capture().Properties->IsClosed());
}

TEST_F(Table, ClosesByTheBackButtonBeforeTheModeChanges) {
    OpenTable(ListType::Etagen);
    m_app.Tap("ErfassungZurueck/Button Layer");
    m_app.Step(30);
    EXPECT_EQ(Capture().Roomlist->CurrentStop(), RoomlistDrawer::Tree);
    EXPECT_EQ(Editor()->Mode, SceneMode::Raum2D);
    m_app.Tap("ErfassungZurueck/Button Layer");
    EXPECT_EQ(Editor()->Mode, SceneMode::RaumGrundriss);
}

TEST_F(Table, ClosesByItsCrossBeforeTheTree) {
    OpenTable(ListType::Etagen);
    for (const auto stop : {RoomlistDrawer::Tree, RoomlistDrawer::Closed}) {
        m_app.Tap("CloseButton");
        m_app.Step(30);
        EXPECT_EQ(Capture().Roomlist->CurrentStop(), stop);
    }
}

TEST_F(Table, HasARowForEachNodeOfTheTree) {
    Heater->RadiatorTyp = Radiatortyp::Platte;
    House().Waermeerzeuger().Waermequelle = Waermequelle::Nah_Fernwaerme;
    RaumFenster::Create(WallOf(WandAusrichtung::unten), 1.5_d);
    const auto ofTheCheck = Energiehaus::Open(*House().Owner);  // the energy check's Haus has the same UUID
    OpenTable(ListType::Etagen);
    const Ref<TreeView> tree = Tree().Tree();
    const auto room = HouseNodes::Find(*tree, *Room, nullptr);
    tree->Toggle(room);
    tree->Toggle(room->Children()[1]);
    tree->Toggle(room->Children()[2]);
    m_app.Step();
    const std::string building =
        "Baujahr|2016|Typologie|Deutschland|Gebäudetyp|Einfamilienhaus freistehend|Baualter|ab 1995 (EFH_I)\n"
        "Wärmequelle|Nah- oder Fernwärme|Max. Temperatur|85|°C|Anlagentyp|ein Heizkreis\n";
    const std::string ofRoom = "1|Wohnraum|20|°C|0,50|1/h|2,60|m|11,31|m²|29,41|m³\n";
    EXPECT_EQ(Rows(), building + "Ebene|Nutzung|Temperatur|Luftwechsel|Raumhöhe|Fläche|Volumen\n" + ofRoom +
                          "4 Wände\n"
                          "Typ|Angrenzung|Breite|Höhe|Fläche|U-Wert\n"
                          "Außenfenster|Außenluft|1,00|m|1,00|m|1,00|m²|1,50|W/m²K\n"
                          "Art|Leistung|Entfernung|Heizkreis|Austauschbar\n"
                          "Platte|134|W|mittel|Heizkreis 1\n");
    OpenTable(ListType::Heizkreise);
    EXPECT_EQ(Rows(), building +
                          "Längster Strang|0|m|Vorlauf|0|°C|Mischer|Keine Angaben|Pumpe\n"
                          "Biral A 12 2''x170mm|Hersteller|Biral|Typ|geregelt|Nennweite|DN32|Energielabel|A|"
                          "Austauschbar\n" +
                          ofRoom);
}

TEST_F(Table, ShowsEachChangeInTheSameFrame) {
    OpenTable(ListType::Etagen);
    Tree().OnCustomNavButtonClicked("Collapse");
    Tree().OnCustomNavButtonClicked("Collapse");  // opens all nodes
    m_app.Step();
    Heater->ChangeArt(Radiatortyp::Fussbodenheizung);
    m_app.Step();
    EXPECT_EQ(TextsOf(*Heater), "Fußbodenheizung|-|mittel|Heizkreis 1");
    const Wand& wall = WallOf(WandAusrichtung::oben);
    SearchFieldsIn(RowOf(*Room));
    Type("Raumhoehe", 2.75);
    EXPECT_EQ(TextsOf(*Room), "1|Wohnraum|20|°C|0,50|1/h|2,75|m|11,31|m²|31,10|m³");
    EXPECT_EQ(TextsOf(wall), "Außenwand|Außenluft|3,90|m|2,75|m|10,73|m²|0,40|W/m²K");

    Field<CustomInput>("Temperatur")->OpenInput();
    EXPECT_FALSE(Field<CustomInput>("Temperatur")->IsActive());  // ignored, as it follows from the usage
    Choose("Nutzungsart", "Benutzerdefiniert");
    Type("Temperatur", 21);
    EXPECT_EQ(Room->Temperatur, 21);
    Choose("Nutzungsart", "unbeheizter Nebenraum");
    EXPECT_NE(Answer(false), "");
    EXPECT_EQ(Shown("Nutzungsart"), "Benutzerdefiniert");
    EXPECT_TRUE(m_app.Shows("Heizflächen"));
    Choose("Nutzungsart", "unbeheizter Nebenraum");
    EXPECT_NE(Answer(true), "");
    EXPECT_FALSE(m_app.Shows("Heizflächen"));
    Heizung::Create(WallOf(WandAusrichtung::oben), 1);
    m_app.Step();
    Choose("Nutzungsart", "unbeheizter Nebenraum");  // must ask again
    EXPECT_NE(Answer(true), "");
    EXPECT_FALSE(Room->Beheizt);

    SearchFieldsIn(RowOf(wall));
    Choose("Angrenzart", "Erdreich");
    Choose("Angrenztyp", "Innenwand");
    EXPECT_EQ(TextsOf(wall), "Innenwand|beheizt|3,90|m|2,75|m|10,73|m²|2,00|W/m²K");

    House().Typologie_Kategorie = "EFH_G";
    m_app.Step();
    EXPECT_TRUE(TextsOf(House()).ends_with("|Baualter|1979-1983 (EFH_G)")) << TextsOf(House());
    m_app.Tap("1979-1983 (EFH_G)");
    EXPECT_TRUE(m_app.Shows("Typologieauswahl"));
}

TEST_F(Table, OffersAHeaterTheCircuitsOfItsKind) {
    Heizkreis::Create(House(), true)->AddRaum(*Room);
    const std::shared_ptr<Heizkreis> other = Heizkreis::Create(House(), false);
    other->AddRaum(*Room);
    Show(*Heater);
    OpenTable(ListType::Etagen);
    Tree().OnCustomNavButtonClicked("Collapse");
    Tree().OnCustomNavButtonClicked("Collapse");  // opens all nodes
    m_app.Step();
    SearchFieldsIn(RowOf(*Heater));
    EXPECT_EQ(Offered("Heizkreis_UUID"), "Heizkreis 1|Heizkreis 3|");
    for (const char* circuit : {"Heizkreis 3", "Heizkreis 1"}) Choose("Heizkreis_UUID", circuit);
    EXPECT_EQ(TextsOf(*Heater), "Guss|75|W|mittel|Heizkreis 1");
    Editor()->Undo();
    EXPECT_EQ(Heater->Heizkreis, other.get());
}

TEST_F(Table, KeepsTheStoreyWhenAValueOfAnotherIsTyped) {
    const auto window = RaumFenster::Create(WallOf(WandAusrichtung::unten), 1.5_d);
    Draw(2, {0, 4, 0, 3});
    SetEtage(*Editor(), 2);
    OpenTable(ListType::Heizkreise);
    const auto room = HouseNodes::Find(*Tree().Tree(), *Room, nullptr);
    Tree().Tree()->Toggle(room);
    Tree().Tree()->Toggle(room->Children()[1]);
    m_app.Step();
    SearchFieldsIn(RowOf(*window));
    Type("Breite", 2);
    EXPECT_EQ(window->Breite, 2);
    EXPECT_EQ(Editor()->Storey, 2);
    Editor()->Undo();
    EXPECT_EQ(window->Breite, 1);

    SetEtage(*Editor(), 2);
    m_app.Step();
    SearchFieldsIn(RowOf(*Room));
    Choose("Nutzungsart", "unbeheizter Nebenraum");
    EXPECT_NE(Answer(true), "");
    EXPECT_TRUE(Room->Heizkoerper().empty());
    EXPECT_EQ(Editor()->Storey, 2);
    Editor()->Undo();
    EXPECT_EQ(Room->Heizkoerper().size(), 1);
}

// Undo steps and the property screen keep a circuit after its house has been closed.
TEST_F(Table, DoesNotReadAClosedHouse) {
    OpenTable(ListType::Heizkreise);
    for (const bool propertiesShown : {false, true}) {
        Editor()->Do("", Undoable::Yes, [&] { Heizkreis::Create(House(), true); });
        if (propertiesShown) Capture().Select(House().Heizkreise.front());
        m_app.Step(20);
        House().AddFloorBrimova(0);  // empty, so closing the house removes it
        Capture().ResetScene();
        m_app.Step();
        EXPECT_EQ(House().Geschosse.size(), 1);
        EXPECT_EQ(Logger::GetLog().find("Fehler"), std::string::npos) << Logger::GetLog();
    }
}

TEST_F(Table, ShowsThePumpsOfThePlant) {
    const Heizkreis& circuit = House().Heizkreise.front();
    const Waermeerzeuger& generator = House().Waermeerzeuger();
    OpenTable(ListType::Heizkreise);
    SearchFieldsIn(RowOf(circuit));
    Field<Toggle>("Vorlauftemperatur_Gewuenscht")->On = true;
    Type("Vorlauftemperatur", 55);
    EXPECT_EQ(TextsOf(circuit), "Längster Strang|0|m|Vorlauf|55|°C|Mischer|Keine Angaben|Pumpe");
    const int rows = List()->Count();
    for (const bool on : {false, true}) {
        Field<Toggle>("Pumpe_Vorhanden")->On = on;
        m_app.Step();
        EXPECT_EQ(List()->Count(), rows) << "what is below stays in its place";
    }

    for (const bool yes : {false, true}) {
        SearchFieldsIn(RowOf(generator));
        Choose("Anlagentyp", "Differenzdruckregler pro Strang");
        EXPECT_NE(Answer(yes), "");
        EXPECT_EQ(Shown("Anlagentyp"), yes ? "Differenzdruckregler pro Strang" : "ein Heizkreis");
        EXPECT_EQ(TextsOf(generator).ends_with("|Pumpe"), yes);
        EXPECT_EQ(TextsOf(circuit).find("|Pumpe") == std::string::npos, yes);
        EXPECT_EQ(List()->Count(), rows);  // the pump's row has only moved
    }
    SearchFieldsIn(RowOf(*generator.Pumpe()));
    Field<Button>("Hersteller")->OnClick.Raise();
    EXPECT_TRUE(m_app.Shows("Pumpenkatalog"));
}

TEST_F(Table, ScrollsWithTheTree) {
    for (int i = 1; i < 20; ++i) Draw(1, {i * 4, i * 4 + 4, 0, 3});
    OpenTable(ListType::Etagen);
    const Ref<ScrollView> tree = Tree().Tree()->Above<ScrollView>(), table = List()->Above<ScrollView>();
    m_app.Drag({800, 200}, {800, 500});
    EXPECT_LT(tree->Position().y, 1);
    m_app.Step(100);
    EXPECT_EQ(tree->Position().y, table->Position().y);

    // On a small screen, the table also scrolls sideways. Scrolling the tree must not change this position.
    m_app.Resize(960, 640);
    m_app.Drag({800, 300}, {500, 300});
    m_app.Step(60);
    m_app.Drag({100, 300}, {100, 200});
    m_app.Step(100);
    EXPECT_EQ(tree->Position().y, table->Position().y);
    EXPECT_FALSE(m_app.Shows("Ebene"));
}

TEST_F(Table, IsBesideTheTreeThatWasScrolledWhileItWasClosed) {
    for (int i = 1; i < 20; ++i) Draw(1, {i * 4, i * 4 + 4, 0, 3});
    OpenTable(ListType::Etagen);
    Capture().Roomlist->CloseRoomlistContainer();
    m_app.Step(60);
    m_app.Drag({100, 200}, {100, 500});
    m_app.Step(100);
    Capture().Roomlist->OpenRoomlistContainer();
    m_app.Step(60);
    EXPECT_LT(List()->Above<ScrollView>()->Position().y, 1);
    EXPECT_EQ(List()->Above<ScrollView>()->Position(), Tree().Tree()->Above<ScrollView>()->Position());
}

TEST_F(Table, DoesNotScrollWhenAValueOfAnotherStoreyIsTyped) {
    for (int i = 0; i < 20; ++i) Draw(2, {i * 4, i * 4 + 4, 0, 3});
    Raum& last = House().getGeschoss(2)->Raeume.back();
    const auto window = RaumFenster::Create(last.RaumWaende.front(), 78);
    OpenTable(ListType::Etagen);
    const auto node = HouseNodes::Find(*Tree().Tree(), last, nullptr);
    Tree().Tree()->Toggle(node);
    Tree().Tree()->Toggle(node->Children()[1]);
    m_app.Step();
    const Ref<ScrollView> view = List()->Above<ScrollView>();
    view->SetPosition({0, 0});
    m_app.Step(2);
    SearchFieldsIn(RowOf(*window));
    Field<CustomInput>("Breite")->OpenInput();
    const float place = view->Content->At->y;  // scrolled clear of the keypad
    Field<CustomInput>("Breite")->ChangeValue(1.2);
    m_app.Step(3);
    EXPECT_EQ(Editor()->Storey, 1);
    EXPECT_EQ(view->Content->At->y, place);
}

class NewHouse : public RoomCaptureApp {};

TEST_F(NewHouse, BeginsWithTheTable) {
    OpenRooms(false);
    EXPECT_TRUE(m_app.Shows("Bauteile"));
    m_app.Drag({900, 400}, {200, 400});
    EXPECT_TRUE(m_app.Shows("Bauteile"));
    m_app.Tap("Ersten Raum zeichnen");
    m_app.Step(80);
    EXPECT_EQ(Capture().Roomlist->CurrentStop(), RoomlistDrawer::Closed);
    EXPECT_TRUE(m_app.Shows("Räume zeichnen"));  // belongs to the help
    m_app.Tap(Middle);
    EXPECT_EQ(House().Geschosse[0].Raeume.size(), 1);
}

TEST_F(NewHouse, ATapWhileTheTableClosesDrawsARoom) {
    OpenRooms(false);
    m_app.Press(0, m_app.PointOf("Ersten Raum zeichnen"));
    m_app.Step();
    m_app.Release(0);
    m_app.Press(1, Middle);
    m_app.Move(1, Middle + vec2(100, 0));
    m_app.Release(1);
    m_app.Jump(0.9);  // one long frame, after which the table has gone and its tree has not
    m_app.Step(80);
    EXPECT_EQ(House().Geschosse[0].Raeume.size(), 1);
}

}
