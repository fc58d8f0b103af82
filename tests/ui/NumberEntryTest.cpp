#include "GalleryApp.h"
#include "core/MainManager.h"
#include "core/SettingsManager.h"
#include "engine/device/Machine.h"
#include "engine/input/Gesture.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"
#include "gallery/EntryGallery.h"
#include "ui/controls/CounterPanel.h"
#include "ui/entry/Calculation.h"
#include "ui/popups/PopUpManager.h"
#include "ui/popups/Statusbar.h"

namespace {

TEST(Calculation, WorksLikeAPocketCalculator) {
    const std::string digits = "Maximale Anzahl an Ziffern (4) erreicht!";
    const auto decimals = [](int most) {
        return "Maximale Anzahl an Nachkommastellen (" + std::to_string(most) + ") erreicht!";
    };
    const struct {
        double opened;
        InputType type;
        const char* keys;
        double value;  // what OK enters
        const char* shown;
        const char* pending = "";
        std::string warning = "";  // after the last key
    } CASES[] = {
        // the value with which the keypad was opened
        {12.5, InputType::Float, "", 12.5, "12,5"},
        {1.295, InputType::Float, "", 1.295, "1,3"},  // rounded as in its field
        {7.8, InputType::Integer, "", 7.8, "8"},
        {-4.35, InputType::Float, "", -4.35, "-4,35"},
        {12.5, InputType::Float, "3", 3, "3"},
        {12, InputType::Float, ", 7", 0.7, "0,7"},
        {12.5, InputType::Float, ",", 0, "0,"},
        {12.5, InputType::Float, ", 7", 0.7, "0,7"},
        {12.5, InputType::Float, "Back", 12, "12,"},
        {2.6, InputType::Float, "Back 8", 2.8, "2,8"},
        {12.5, InputType::Float, "+ 1", 13.5, "1", "12,5 +"},
        {12.5, InputType::Float, "+ 1 =", 13.5, "13,5"},
        // typing digits
        {0, InputType::Float, "1 2 3 4 5", 1234, "1234", "", digits},
        {-1234, InputType::Integer, "Back 5 6", -1235, "-1235", "", digits},
        {0, InputType::Float, "0 0 0 5", 5, "5"},
        {0, InputType::Float, "1 , 2 3 4", 1.23, "1,23", "", decimals(2)},
        {0, InputType::Float, "1 , , 0 5", 1.05, "1,05"},
        {7, InputType::Integer, "1 2 , 5", 12, "12,", "", decimals(0)},
        {0, InputType::Percent, "1 5 0", 100, "100", "", "Der Prozentwert muss zwischen 0 und 100 liegen!"},
        {0, InputType::Percent, "6 0 + 6 0 =", 100, "100", "", "Der Prozentwert muss zwischen 0 und 100 liegen!"},
        {0, InputType::Degree, "4 0 0", 360, "360", "", "Die Gradzahl muss zwischen 0 und 360 liegen!"},
        // deleting digits
        {0, InputType::Float, "1 , 2 5 Back Back", 1, "1,"},
        {0, InputType::Float, "1 , 2 5 Back Back 5", 1.5, "1,5"},
        {0, InputType::Float, "1 2 , 3 4 Back Back Back Back Back Back", 0, "0"},
        {0, InputType::Float, "1 , Back 5", 15, "15"},
        {0, InputType::Float, ", Back 5", 5, "5"},
        {0, InputType::Float, "2 , 5 + Back 6", 2.56, "2,56"},
        {0, InputType::Float, "5 + 3 Back 4", 9, "4", "5 +"},
        {0, InputType::Float, "5 + 3 CE", 5, "0", "5 +"},
        {0, InputType::Float, "5 + 3 C", 0, "0"},
        {0, InputType::Float, "5 CE", 0, "0"},
        // calculating
        {0, InputType::Float, "2 + 3 × 4 =", 20, "20"},
        {0, InputType::Float, "5 + 3", 8, "3", "5 +"},
        {0, InputType::Float, "5 ÷ 0 =", 0, "0"},
        {0, InputType::Float, "2 , 5 ÷ 4 =", 0.62, "0,62"},
        {0, InputType::Float, "7 , 5 ÷ 4 =", 1.88, "1,88"},
        {0, InputType::Float, ", 1 + , 2 =", 0.3, "0,3"},
        {0, InputType::Float, "3 - 5 =", -2, "-2"},
        {0, InputType::Float, "3 - 5 = 7", -27, "-27"},
        {0, InputType::Float, "1 , 5 × 2 = 7", 37, "37"},
        {0, InputType::Float, "+ 5", 5, "5"},
        {0, InputType::Float, "5 × + 3 =", 8, "8"},
        {0, InputType::Float, "5 × =", 5, "5"},
        {1000, InputType::Integer, "× 0 , 5 =", 500, "500"},
        {1000, InputType::Integer, "× , 5 =", 500, "500"},
    };
    for (const auto& [opened, type, keys, value, shown, pending, warning] : CASES) {
        SCOPED_TRACE(std::to_string(opened) + ": " + keys);
        Calculation calculation(opened, type, 4);
        I18n_String last;
        std::istringstream words(keys);
        for (std::string key; words >> key;) last = calculation.Press(key);
        EXPECT_EQ(calculation.Value(), value);
        EXPECT_EQ(calculation.Shown(), shown);
        EXPECT_EQ(calculation.Pending(), pending);
        EXPECT_EQ(last.de, warning);
    }
}

class NumberEntries : public GalleryApp {
protected:
    NumberEntries() : GalleryApp("entry") { SettingsManager::ZahlenEingabeMode = 1; }

    void Type(const std::string& digits) {
        for (const char digit : digits) m_app.Tap(std::string(1, digit));
    }
    void Click(const Ref<Object>& field) { m_app.Tap(field->Get<Rect>()->ScreenBox().Centre(), -1); }
    static std::string Shown() { return Scene::Find("TextValue")->Get<Text>()->Text; }
    static double Value(const char* field) { return Scene::Find(field)->Get<CustomInput>()->Value(); }
    GalleryCapture& Capture() { return static_cast<GalleryCapture&>(*EntryHost::Current); }
    std::string Asked() { return std::exchange(Capture().Log, ""); }

    std::vector<std::shared_ptr<GalleryWall>> Walls = Scene::Get<EntryGallery>()->Walls;
};

TEST_F(NumberEntries, TheNumberStaysWhenKeypadOrOrientationChanges) {
    m_app.Tap("Raumhöhe");
    EXPECT_TRUE(MainManager::LockRaycast);
    EXPECT_FALSE(m_app.Shows("Wand"));
    m_app.Tap("Rechner");
    EXPECT_EQ(SettingsManager::ZahlenEingabeMode, 0);
    EXPECT_EQ(Shown(), "2,5");
    Type("5");
    m_app.Tap("+");
    Type("3");
    EXPECT_TRUE(m_app.Shows("5 +"));
    m_app.Resize(600, 800);
    m_app.Step(2);
    EXPECT_EQ(BoxOf(Scene::Find("Taschenrechner")), "0 456 600 344");
    EXPECT_EQ(Shown(), "3");
    m_app.Resize(600, 300);
    m_app.Step(2);
    EXPECT_EQ(BoxOf(Scene::Find("Taschenrechner")), "0 56 600 244");
    m_app.Resize(600, 800);
    m_app.Step(2);
    m_app.Tap("Leiste");
    EXPECT_EQ(Shown(), "5");
    EXPECT_EQ(BoxOf(Scene::Find("Zahlenleiste")), "0 590 600 210");
    m_app.Resize(1000, 600);
    m_app.Step(2);
    EXPECT_EQ(BoxOf(Scene::Find("Zahlenleiste")), "0 460 1000 140");

    Type("1,234");
    EXPECT_TRUE(m_app.Shows("Maximale Anzahl an Nachkommastellen (2) erreicht!"));
    m_app.Step(50);
    EXPECT_FALSE(m_app.Shows("WarningPanel"));
    m_app.Tap("OK");
    EXPECT_EQ(Value("Height"), 51.23);
    EXPECT_FALSE(m_app.Shows("OK"));
    EXPECT_FALSE(MainManager::LockRaycast);

    m_app.Tap("Raumhöhe");
    Type("9");
    m_app.Back();
    m_app.Step(2);
    EXPECT_EQ(Value("Height"), 51.23);
    EXPECT_FALSE(Scene::Find("Zahleneingabe"));
}

TEST_F(NumberEntries, NoTapBetweenTwoKeysIsLost) {
    m_app.Tap("Raumhöhe");
    const vec2 six = m_app.PointOf("6");
    for (vec2 point = m_app.PointOf("5"); point.x < six.x; ++point.x) {
        m_app.Tap("Delete");
        m_app.Tap(point);
        ASSERT_NE(Shown(), "0") << six.x - point.x;
    }
}

TEST_F(NumberEntries, TwoThumbsTypeInTheOrderOfTheirKeys) {
    m_app.Tap("Raumhöhe");
    const auto type = [&](int finger, const char* key, int frames) {
        m_app.Press(finger, m_app.PointOf(key));
        m_app.Step(frames);
    };
    type(0, "3", 2);
    type(1, ",", 2);
    m_app.Release(1);
    m_app.Release(0);
    m_app.Step(2);
    type(0, "4", 2);
    type(1, "OK", 2);
    m_app.Release(1);
    m_app.Step();
    m_app.Release(0);
    m_app.Step(2);
    EXPECT_EQ(Value("Height"), 3.4);
}

TEST_F(NumberEntries, ACoveredFieldMovesAboveTheKeypadUntilTheUserScrolls) {
    m_app.Resize(600, 450);
    m_app.Step(2);
    const Ref<Object> field = Scene::Find("Height");
    const std::string place = BoxOf(field);
    m_app.Tap("Raumhöhe");
    m_app.Tap("Rechner");
    const std::string pushed = "20 0 360 50";  // ends at 50 pixels, where the calculator's buttons begin
    EXPECT_EQ(BoxOf(field), pushed);
    m_app.Tap("OK");
    m_app.Step(60);
    EXPECT_EQ(BoxOf(field), pushed);
    m_app.Drag({200, 200}, {200, 180});
    m_app.Step(60);
    EXPECT_EQ(BoxOf(field), place);

    m_app.Resize(600, 520);
    m_app.Step(15);  // else the next tap would be the second of a double click
    m_app.Tap("Fenster");
    m_app.Type("4");
    m_app.Step();
    Click(field);  // at its present place
    m_app.Type("3");
    m_app.Strike(Key::Enter);
    m_app.Step(2);
    EXPECT_EQ(Value("Height"), 3);
    EXPECT_EQ(Value("Windows"), 4);
}

TEST_F(NumberEntries, ARealKeyboardTypesAndOkFinishesTheSum) {
    const struct {
        int keypad;
        const char* field;
        const char* typed;
        double value;
    } CASES[] = {
        {0, "Raumhöhe", "5+3", 8},     {0, "Raumhöhe", "1.5*2=/2", 1.5}, {0, "Raumhöhe", "7-0,5", 6.5},
        {0, "Raumhöhe", "4+", 4},      {1, "Raumhöhe", "5+3", 8},        {1, "Fenster", "5+3", 8},
        {0, "Raumhöhe", "1.500", 1.5}, {1, "Raumhöhe", ",9", 0.9},       {1, "Fenster", "70,5", 70},
        {1, "Fenster", "7/2", 3},
    };
    for (const auto& [keypad, field, typed, value] : CASES) {
        SettingsManager::ZahlenEingabeMode = keypad;
        m_app.Step(15);  // longer than a double click
        m_app.Tap(field);
        m_app.Type("x" + std::string(typed) + "9");
        m_app.Strike(Key::Backspace);
        m_app.Strike(Key::Enter);
        m_app.Step(2);
        EXPECT_FALSE(m_app.Shows("Abbrechen"));
        EXPECT_EQ(Value(std::string(field) == "Fenster" ? "Windows" : "Height"), value) << typed;
    }
}

TEST_F(NumberEntries, AClickOnTheOpenFieldStartsTheNumberAnew) {
    m_app.Tap("Raumhöhe");
    m_app.Type("2,9");
    m_app.Step(20);
    Click(Scene::Find("Height"));
    m_app.Type("2,6");
    m_app.Strike(Key::Enter);
    m_app.Step(2);
    EXPECT_EQ(Value("Height"), 2.6);
}

TEST_F(NumberEntries, TabAndAClickStoreTheNumberAndGoOn) {
    const Ref<Object> height = Scene::Find("Height"), windows = Scene::Find("Windows"), share = Scene::Find("Share");
    m_app.Tap("Raumhöhe");
    m_app.Type("2,7");
    for (const Key key : {Key::Tab, Key::Enter}) m_app.Strike(key);  // all keys arrive in one frame
    m_app.Type("3");
    m_app.Strike(Key::Enter);
    m_app.Step(2);
    EXPECT_FALSE(m_app.Shows("Abbrechen"));
    EXPECT_EQ(Value("Height"), 2.7);
    EXPECT_EQ(Value("Windows"), 3);
    m_app.Strike(Key::Tab);
    m_app.Step();
    EXPECT_EQ(Ui::Selected(), share);

    m_app.Tap("Fenster");
    m_app.Type("4");
    m_app.Strike(Key::Tab, true);
    m_app.Step(2);
    EXPECT_EQ(Ui::Selected(), height);
    m_app.Type("2,8");
    m_app.Step(15);  // else the click would be the second of a double click
    Click(windows);
    m_app.Type("5");
    m_app.Strike(Key::Enter);
    m_app.Step(2);
    EXPECT_EQ(Value("Height"), 2.8);
    EXPECT_EQ(Value("Windows"), 5);
}

TEST_F(NumberEntries, AFingerGoesOnUnlessItMayHoldTheDevice) {
    const struct {
        bool canBeHeld;
        const char *typed, *tapped;  // on a hardware keyboard, and on the keypad
        double height, windows;      // after a finger on the second field, and a 3
    } CASES[] = {{true, "", "2", 23, 0}, {true, "", "", 0, 3}, {true, "2", "", 2, 3}, {false, "", "2", 2, 3}};
    for (const auto& [canBeHeld, typed, tapped, height, windows] : CASES) {
        SCOPED_TRACE(testing::Message() << canBeHeld << typed << tapped);
        Machine::This().IsConvertible = canBeHeld;
        SettingsManager::ZahlenEingabeMode = 0;
        for (const char* field : {"Height", "Windows"}) Scene::Find(field)->Get<CustomInput>()->SetValue(0);
        m_app.Tap("Raumhöhe");
        m_app.Type(typed);
        m_app.Step();
        m_app.Tap("Leiste");
        Type(tapped);
        m_app.Step(15);
        m_app.Tap("Fenster");
        Type("3");
        m_app.Tap("OK");
        m_app.Step(15);
        EXPECT_EQ(Value("Height"), height);
        EXPECT_EQ(Value("Windows"), windows);
    }
}

TEST_F(NumberEntries, AFingerThatSlipsOnTheNextFieldStillTapsIt) {
    const vec2 middle = Scene::Find("Windows")->Get<Rect>()->ScreenBox().Centre();
    const vec2 slip(0, Input::DragThreshold / 2 + 1);
    m_app.Tap("Raumhöhe");
    m_app.Type("2,4");
    m_app.Step(15);
    m_app.Drag(middle - slip, middle + slip);
    m_app.Type("5");
    m_app.Strike(Key::Enter);
    m_app.Step(2);
    EXPECT_EQ(Value("Height"), 2.4);
    EXPECT_EQ(Value("Windows"), 5);
}

TEST_F(NumberEntries, AButtonBesideTheKeypadCountsQuickClicksButNoThumb) {
    const auto counter = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/CounterPanel"), Scene::Find("Fields"));
    m_app.Step(2);
    m_app.Tap("Raumhöhe");
    m_app.Step(15);
    for (int i = 0; i < 3; ++i) Click(counter->Find("ButtonAdd"));
    EXPECT_EQ(counter->Get<CounterPanel>()->SelectedValue(), 4);

    Machine::This().IsConvertible = true;
    m_app.Tap("Raumhöhe");
    m_app.Tap("ButtonAdd");  // as by a thumb that holds the device
    EXPECT_EQ(counter->Get<CounterPanel>()->SelectedValue(), 4);
}

TEST_F(NumberEntries, DigitsOpenTheFieldWithTheFocusRing) {
    Ui::SelectByKey(Scene::Find("Height"));
    for (const auto& [typed, end, value] :
         {std::tuple("31", Key::Enter, 31.0), {"9", Key::Escape, 31}, {",1", Key::Enter, 0.1}}) {
        m_app.Type(typed);
        m_app.Strike(end);
        m_app.Step(2);
        EXPECT_FALSE(m_app.Shows("Abbrechen"));
        EXPECT_EQ(Value("Height"), value);
    }
}

TEST_F(NumberEntries, TabOpensTheNextFieldInAPopUp) {
    PopUpManager::ShowCustomPanel(Scene::Find("Fields")->Get<Rect>(), "");
    m_app.Step(2);
    m_app.Tap("Raumhöhe");
    m_app.Type("2,8");
    for (const Key key : {Key::Tab, Key::Enter}) m_app.Strike(key);
    m_app.Type("3");
    m_app.Strike(Key::Enter);
    m_app.Step(2);
    EXPECT_EQ(Value("Height"), 2.8);
    EXPECT_EQ(Value("Windows"), 3);
}

TEST_F(NumberEntries, ConfirmingChangesNothingByItself) {
    const auto height = Scene::Find("Height")->Get<CustomInput>();
    height->SetValue(2.567);
    int told = 0;
    const auto subscription = height->OnValueChanged.Add([&](double) { ++told; });
    m_app.Tap("Raumhöhe");
    EXPECT_EQ(Shown(), "2,57");
    m_app.Tap("Rechner");
    m_app.Tap("OK");
    EXPECT_EQ(height->Value(), 2.567);
    EXPECT_EQ(told, 0);
    m_app.Tap("Raumhöhe");
    for (const char* key : {"2", ",", "5", "6", "OK"}) m_app.Tap(key);
    EXPECT_EQ(height->Value(), 2.56);
}

TEST_F(NumberEntries, AResultThatIsTooLongIsRefused) {
    std::string told;
    const auto subscription = Statusbar::OnLog.Add([&](const std::string& text, StatusType) { told = text; });
    m_app.Tap("Raumhöhe");
    m_app.Type("999*999");
    m_app.Strike(Key::Tab);
    m_app.Type("5");
    m_app.Strike(Key::Enter);
    m_app.Step(2);
    EXPECT_EQ(told, "Maximale Anzahl an Ziffern (3) erreicht!");
    EXPECT_EQ(Value("Height"), 2.5);
    EXPECT_EQ(Value("Windows"), 5);
    m_app.Tap("C");
    m_app.Type("999*999");
    m_app.Strike(Key::Tab);
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Ungültige Eingabe"));
    EXPECT_EQ(Value("C"), 6);
}

TEST_F(NumberEntries, WholeNumbersHaveNoCommaKey) {
    m_app.Tap("Fenster");
    m_app.Tap("Point");
    EXPECT_FALSE(m_app.Shows(","));
    m_app.Tap("Rechner");
    m_app.Tap("Point");
    EXPECT_EQ(Shown(), "7");
    m_app.Tap("OK");

    Walls[2]->Label->Type = InputType::Integer;
    m_app.Tap("C");
    m_app.Tap("Point");
    EXPECT_EQ(Shown(), "6");
}

TEST_F(NumberEntries, ClosingTheWindowStoresTheNumberOrTellsWhyNot) {
    m_app.Tap("Raumhöhe");
    m_app.Type("2,8");
    m_app.Step();
    App::OnClose.Raise();
    EXPECT_EQ(Value("Height"), 2.8);

    m_app.Tap("C");
    m_app.Type("999*999");
    m_app.Step();
    App::Quit();
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Ungültige Eingabe"));
    EXPECT_FALSE(m_app.Quitting());
}

TEST_F(NumberEntries, WallLengthsAreTypedAroundTheRoom) {
    std::string told;
    for (const auto& wall : Walls)
        wall->Told = [&told, &wall](double length) {
            wall->Metres = length;
            told += char('A' + wall->SortNum) + std::to_string(int(length * 100)) + " ";
        };
    m_app.Tap("D");
    EXPECT_EQ(Asked(), "begin ");
    EXPECT_TRUE(m_app.Shows("D-Seite"));
    EXPECT_TRUE(Walls[3]->Highlighted);

    // The entry goes on to the first wall after the room has got its new shape.
    Type("4");
    m_app.Tap("Next");
    m_app.Step(5);
    EXPECT_EQ(told, "D400 ");
    EXPECT_FALSE(m_app.Shows("OK"));
    EXPECT_TRUE(MainManager::LockRaycast);
    std::swap(Walls[0]->SortNum, Walls[1]->SortNum);  // the new shape may begin at another wall
    Walls[3]->Then(false);
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("B-Seite"));
    EXPECT_TRUE(Walls[0]->Highlighted);
    EXPECT_FALSE(Walls[3]->Highlighted);
    std::swap(Walls[0]->SortNum, Walls[1]->SortNum);

    // Neither an unchanged length nor an impossible one is passed to its wall.
    m_app.Strike(Key::Tab);
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("B-Seite"));
    m_app.Strike(Key::Tab, true);
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("A-Seite"));
    Click(Walls[1]->Label->Host());
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("B-Seite"));
    EXPECT_EQ(Shown(), "3,46");
    for (const char* button : {"Next", "btnOK"}) {
        Type("0");
        m_app.Tap(button);
        EXPECT_TRUE(m_app.Shows("Die Wand muss länger als 0 cm sein!"));
        PopUpManager::ActivePopUp()->OkClicked();
        EXPECT_EQ(Shown(), "3,46");
        m_app.Step(15);  // else the next tap would be the second of a double click
    }
    m_app.Tap("OK");
    m_app.Type("5");  // must go to no wall
    m_app.Step();
    EXPECT_EQ(told, "D400 ");
    EXPECT_EQ(Asked(), "end ");
    EXPECT_FALSE(Walls[1]->Highlighted);
    EXPECT_FALSE(MainManager::LockRaycast);

    // A missing wall ends the entry.
    m_app.Tap("B");
    Walls[2]->SortNum = 7;
    m_app.Tap("Next");
    EXPECT_FALSE(MainManager::LockRaycast);
    EXPECT_FALSE(m_app.Shows("OK"));
    EXPECT_FALSE(Scene::Find("WandmassEingabe"));
    EXPECT_EQ(Asked(), "begin end ");
    EXPECT_FALSE(Walls[1]->Label->IsActive());
}

TEST_F(NumberEntries, ARefusedLengthIsAskedForAgain) {
    m_app.Tap("B");
    Type("5");
    m_app.Tap("Next");
    m_app.Step(2);
    Walls[1]->Then(true);
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("B-Seite"));
    EXPECT_EQ(Shown(), "3,46") << "the refused length is not kept";
}

TEST_F(NumberEntries, WallLengthsGoOnWhenTheNextWallHasDisappeared) {
    m_app.Tap("A");
    Type("5");
    m_app.Tap("Next");
    std::erase_if(*Walls[0]->Others, [&](const auto& wall) { return wall.lock() == Walls[1]; });
    for (int i = 2; i < 4; ++i) --Walls[i]->SortNum;
    Walls[0]->Then(false);
    m_app.Step(2);
    EXPECT_TRUE(Walls[2]->Highlighted);
    EXPECT_TRUE(m_app.Shows("OK"));
}

TEST_F(NumberEntries, TheKeypadClosesWhenStoringFails) {
    ExpectErrors();
    const auto fail = [](double) { throw std::runtime_error("disk full"); };
    const auto subscription = Scene::Find("Height")->Get<CustomInput>()->OnValueChanged.Add(fail);
    Walls[0]->Told = fail;
    for (const char* field : {"Raumhöhe", "A"}) {
        m_app.Tap(field);
        Type("9");
        m_app.Tap("OK");
        EXPECT_FALSE(MainManager::LockRaycast) << field;
        m_app.Tap(field);  // the field can be opened again
        EXPECT_TRUE(m_app.Shows("Abbrechen")) << field;
        m_app.Tap("Abbrechen");
    }
    EXPECT_EQ(Errors.size(), 2u);
    EXPECT_EQ(Asked(), "begin cancelled begin cancelled ");
}

}
