#include "GalleryApp.h"
#include "core/MainManager.h"
#include "core/Messages.h"
#include "engine/ui/Ui.h"
#include "ui/controls/BoolSelectionField.h"
#include "ui/controls/CircleLoadButton.h"
#include "ui/controls/CounterPanel.h"
#include "ui/controls/CustomInput.h"
#include "ui/controls/DateField.h"
#include "ui/controls/DatePicker.h"
#include "ui/controls/FotoScroller.h"
#include "ui/controls/ItemSelector.h"
#include "ui/controls/MultiPicker.h"
#include "ui/controls/RadioPicker.h"
#include "ui/controls/ScrollPicker.h"
#include "ui/controls/SelectionField.h"
#include "ui/controls/ToggleDropdown.h"

// A fake keypad. Records the value that it is to show.
class FakeKeypad : public NumberEntry {
public:
    void ShowEingabePanel(double value, InputType, int) override { Shown = value; }
    static void Describe(Kind&) {}
    double Shown = 0;
};
REGISTER_COMPONENT(FakeKeypad)

namespace {

class Controls : public GalleryApp {
protected:
    static PropertyList Entries(int count) {
        PropertyList list;
        for (int i = 0; i < count; ++i)
            list.push_back(std::make_shared<FieldProperty>(i, "Eintrag " + std::to_string(i)));
        return list;
    }
    template <class Picker>
    void RecordEvents(const Ref<Picker>& picker) {
        m_subscriptions.push_back(picker->OnPropertyChanged.Add([this](const auto&... property) {
            Heard += "property ";
            ((Heard += property->i18n_text.de + " "), ...);
        }));
        m_subscriptions.push_back(
            picker->OnIndexChanged.Add([this](int index) { Heard += "index " + std::to_string(index) + " "; }));
    }
    std::string Told() { return std::exchange(Heard, ""); }

    std::string Heard;

private:
    std::vector<Subscription> m_subscriptions;
};

TEST_F(Controls, WheelPickerRestsExactlyOnAnEntry) {
    const auto picker = Show("<ScrollPicker size='400 200'/>")->Find<ScrollPicker>("ScrollPicker");
    picker->SetList(Entries(10), true);
    const auto content = picker->Find<Rect>("ScrollPanel/ContentPanel");
    EXPECT_EQ(content->Height(), 40 * 14);
    RecordEvents(picker);
    const struct {
        float left, rests;
    } CASES[] = {{5, 0}, {60, 80}, {99, 80}, {140, 160}, {100, 80}, {-30, 0}, {500, 360}, {361, 360}};
    for (const auto& [left, rests] : CASES) {
        content->At = {0, left};
        picker->Find<ScrollView>("ScrollPanel")->OnDragEnd({});  // as if a finger had dragged it there
        EXPECT_TRUE(m_app.StepUntil([&] { return content->At->y == rests; }, 3)) << left << ": " << content->At->y;
        m_app.Step(10);
        EXPECT_EQ(content->At->y, rests);
        EXPECT_EQ(picker->SelectedIndex(), int(rests / 40));
    }
    EXPECT_EQ(Told(), "property index 2 property index 4 property index 2 property index 0 property index 9 ");

    // After a flick, SelectedIndex() returns the entry in the middle while the wheel still turns. The wheel then
    // stops there.
    m_app.Drag({400, 300}, {400, 390}, 0.1);
    m_app.Step(3);
    const float turning = content->At->y;
    const int index = picker->SelectedIndex();
    EXPECT_NEAR(turning, index * 40, 20);
    EXPECT_NE(turning, index * 40);
    m_app.Step(30);
    EXPECT_EQ(content->At->y, index * 40);
    picker->SelectValue(0);
    m_app.Move(-1, {400, 300});
    m_app.Wheel(-9);
    m_app.Step(6);
    EXPECT_EQ(content->At->y, 360) << "OK would store an entry that is not in the middle yet";
    m_app.Wheel(5);
    m_app.Step(6);
    EXPECT_EQ(picker->SelectedIndex(), 4) << "a notch is an entry";
    const vec2 entry = m_app.PointOf("Eintrag 5");
    for (int click = 0; click < 2; ++click) {
        m_app.Tap(entry, -1);
        m_app.Step(6);
    }
    m_app.Step(30);
    EXPECT_EQ(picker->SelectedIndex(), 5) << "a double click selects the clicked entry";
}

TEST_F(Controls, FieldsReportChoicesButNotLoadedValues) {
    const auto field =
        Show("<SelectionField size='400 50' de='Art' en='Kind'/>")->Find<SelectionField>("SelectionField");
    const auto value = field->Find<Text>("Value");
    RecordEvents(field);
    PropertyList list = Entries(5);
    list[4]->value = 2;
    field->SetList(list);
    field->SetValue(2);
    EXPECT_EQ(value->Text, "Eintrag 4");  // the last entry with this value
    field->SetPropertyWithoutEvent(list[1]);
    field->SetIndex(1);
    field->SetProperty(std::make_shared<FieldProperty>("another"));
    EXPECT_EQ(Told(), "");
    field->SetProperty(list[1]);
    EXPECT_EQ(Told(), "property Eintrag 1 index 1 ");

    // A tap on an entry chooses it, and raises the events even if it was chosen before.
    for (const std::string entry : {"Eintrag 3", "Eintrag 3"}) {
        m_app.Tap("Art");
        m_app.Tap(entry);
        m_app.Step(2);
        EXPECT_EQ(Told(), "property Eintrag 3 index 3 ");
        EXPECT_FALSE(m_app.Shows("Abbrechen"));
    }
    m_app.Tap("Art");
    m_app.Strike(Key::Down);
    m_app.Strike(Key::Enter);
    m_app.Step(2);
    EXPECT_EQ(Told(), "property Eintrag 4 index 4 ");

    // If the screen is too low for all entries, a wheel picker with an OK button takes the place of the list.
    for (const int height : {300, 600}) {
        m_app.Resize(800, height);
        m_app.Step(2);
        m_app.Tap("Art");
        m_app.Step();
        EXPECT_EQ(m_app.Shows("OK"), height == 300);
        m_app.Tap("Abbrechen");
    }

    // A field that once had too many entries for a list keeps its wheel picker, even for a few.
    field->SetList(Entries(8));
    m_app.Tap("Art");
    m_app.Drag({400, 300}, {400, 380}, 1);
    m_app.Tap("OK");
    EXPECT_EQ(Told(), "property Eintrag 2 index 2 ");
    field->SetList(Entries(3));
    m_app.Tap("Art");
    m_app.Step();
    EXPECT_TRUE(m_app.Shows("OK"));
    m_app.Tap("Abbrechen");
    EXPECT_EQ(Told(), "");

    field->SetInteractable(false);
    m_app.Tap("Art");
    EXPECT_FALSE(m_app.Shows("Abbrechen"));
}

TEST_F(Controls, EntriesAreChosenByKeysAlone) {
    const auto shown = Show(R"(
        <SelectionField name="Few" anchor="top" size="400 50"/>
        <SelectionField name="Many" anchor="bottom" size="400 50"/>)");
    const auto few = shown->Find<SelectionField>("Few"), many = shown->Find<SelectionField>("Many");
    few->SetList(Entries(5));
    many->SetList(Entries(20));
    m_app.Strike(Key::Tab);
    for (const Key end : {Key::Tab, Key::Enter}) {
        for (const Key key : {Key::Enter, Key::Down, Key::Down, end}) {
            m_app.Strike(key);
            m_app.Step(2);
        }
        EXPECT_FALSE(m_app.Shows("Abbrechen"));
        EXPECT_EQ(Ui::Selected(), &many->Host());
    }
    EXPECT_EQ(few->SelectedIndex(), 2);
    EXPECT_EQ(many->SelectedIndex(), 2);
}

TEST_F(Controls, TypedTextSelectsTheEntryThatBeginsWithIt) {
    const auto field = Show("<SelectionField name='Year' de='Jahr' size='400 50'/>")->Find<SelectionField>("Year");
    for (const int first : {2010, 1950}) {  // a list for few entries, a wheel picker for many
        std::vector<int> years;
        for (int year = first; year <= 2014; ++year) years.push_back(year);
        field->SetList(::Entries(years, [](int year) -> I18n_String { return std::to_string(year) + " gebaut"; }));
        const struct {
            const char* typed;
            int year;
        } CASES[] = {{"2013 G", 2013}, {"2", 2000},        {"2012", 2012},
                     {"2078", 2012},   {"20112013", 2012}, {"207<13", 2013}};
        for (const auto& [typed, year] : CASES) {
            field->ShowSelection();
            for (const char* key = typed; *key; ++key)
                *key == '<' ? m_app.Strike(Key::Backspace) : m_app.Type({key, 1});
            m_app.Strike(Key::Enter);
            m_app.Step(2);
            EXPECT_EQ(field->SelectedIndex(), std::max(year, first) - first) << typed;
        }
    }
}

TEST_F(Controls, ItemSelectorBeginsWithoutAChoice) {
    const auto parent = Show("<Rect name='Panel' size='300 122'/>")->Find<Rect>("Panel");
    const PropertyList list = Entries(4), others = Entries(2);
    const auto selector = ItemSelector::Make(parent, list, "Selector", 18);
    RecordEvents(selector);
    EXPECT_FALSE(selector->SelectedProperty());
    selector->SetProperty(list[2]);
    selector->SetProperty(list[2]);
    EXPECT_EQ(Told(), "property Eintrag 2 index 2 ");
    const auto bold = [&](int row) { return *selector->Find("ItemList/ContentPanel")->Child(row)->Get<Text>()->Bold; };
    EXPECT_TRUE(bold(2) && !bold(0));
    selector->RefillPanel(others, 18);
    m_app.Step(5);
    EXPECT_EQ(selector->SelectedProperty(), others[0]);
    EXPECT_EQ(Told(), "");
    m_app.Drag({400, 300}, {400, 335}, 1);
    m_app.Step(20);
    EXPECT_EQ(Told(), "property Eintrag 1 index 1 ");
}

// On real screens, the view of the wheel picker is lower than its three rows.
TEST_F(Controls, WheelPickerStoresTheEntryInItsMiddle) {
    for (const char* height : {"116", "121", "122"}) {
        const auto parent = Show("<Rect name='Panel' size='300 " + std::string(height) + "'/>")->Find<Rect>("Panel");
        const PropertyList list = Entries(8);
        const auto selector = ItemSelector::Make(parent, list, "Selector", 18);
        for (int swipe = 0; swipe < 4; ++swipe) m_app.Drag({400, 260}, {400, 350}, 0.05);
        m_app.Step(120);
        EXPECT_EQ(selector->SelectedProperty(), list[7]) << height;
        m_app.Tap({400, 340});  // the entry above the middle
        m_app.Step(10);
        EXPECT_EQ(selector->SelectedProperty(), list[6]) << height;
        m_app.Strike(Key::Up);
        m_app.Step();
        selector->Settle();
        EXPECT_EQ(selector->SelectedProperty(), list[5]) << height;
    }
}

TEST_F(Controls, SwitchIsPressedThroughItsRow) {
    const auto field =
        Show("<BoolSelectionField size='400 50' de='Vibration'/>")->Find<BoolSelectionField>("BoolSelectionField");
    std::vector<bool> told;
    const auto subscription = field->OnPropertyChanged.Add([&](bool value) { told.push_back(value); });
    m_app.Tap("Vibration");
    EXPECT_EQ(told, std::vector{true});
    field->SetValue(true);
    EXPECT_TRUE(m_app.Shows("Trigger/On"));
    EXPECT_FALSE(m_app.Shows("Trigger/Off"));
    field->SetValue(false);
    EXPECT_EQ(told, (std::vector<bool>{true, false}));
}

TEST_F(Controls, CounterStaysInItsRange) {
    const auto counter =
        Show("<CounterPanel min='1' max='3' start='2' de='Anzahl'/>")->Find<CounterPanel>("CounterPanel");
    std::vector<int> told;
    const auto subscription = counter->OnSelectedValueChanged.Add([&](int value) { told.push_back(value); });
    for (const char* button : {"ButtonAdd", "ButtonAdd", "ButtonRemove"}) m_app.Tap(button);
    EXPECT_EQ(told, (std::vector<int>{3, 2}));
    counter->SetValue(1);
    counter->SetValue(42);
    EXPECT_TRUE(m_app.Shows("1"));
    EXPECT_EQ(told.size(), 2u);
    counter->ShowStored(5);  // a stored value may lie outside the range
    m_app.Step(15);          // longer than a double click
    EXPECT_TRUE(m_app.Shows("5"));
    m_app.Tap("ButtonRemove");
    EXPECT_EQ(told, (std::vector<int>{3, 2, 4}));

    // With custom entries, the buttons go to the next number, not to the neighbour in the list.
    PropertyList storeys;
    for (const auto& [storey, name] : {std::pair(1, "1.OG"), std::pair(0, "EG"), std::pair(2, "2.OG")})
        storeys.push_back(std::make_shared<FieldProperty>(storey, name));
    counter->SetCustomValues(storeys);
    EXPECT_EQ(counter->SelectedValue(), 2);
    m_app.Step(15);
    m_app.Tap("ButtonRemove");
    EXPECT_TRUE(m_app.Shows("1.OG"));
}

TEST_F(Controls, CounterCanHaveButtonsElsewhere) {
    const Ref<Object> canvas = Show(
        "<Button name='More' anchor='bottom' size='50 50'/> <CounterPanel add-button='../More' start='5' "
        "de='Anzahl'/>");
    m_app.Tap("More");
    m_app.Tap("ButtonRemove");
    m_app.Tap("ButtonAdd");  // without effect
    EXPECT_EQ(canvas->Find<CounterPanel>("CounterPanel")->SelectedValue(), 5);
    m_app.Tap("More");
    EXPECT_EQ(canvas->Find<CounterPanel>("CounterPanel")->SelectedValue(), 6);

    DestroyNow(canvas);
    const auto other =
        Show("<Button name='Less' anchor='top' size='50 50'/> <CounterPanel remove-button='../Less' start='5'/>")
            ->Find<CounterPanel>("CounterPanel");
    m_app.Tap("Less");
    EXPECT_EQ(other->SelectedValue(), 4);
}

TEST_F(Controls, HoldButtonActsOnceTheRingIsFull) {
    const auto button = Show(
                            "<Button size='64 64' components='CircleLoadButton' CircleLoadButton.ring='Ring'>"
                            "<Image name='Ring' size='10 10'/></Button>")
                            ->Find<CircleLoadButton>("Button");
    int clicks = 0, hints = 0;
    const auto subscription = button->OnClicked.Add([&] { ++clicks; });
    const auto other = button->OnTooShort.Add([&] { ++hints; });
    const auto hold = [&](int frames) {
        m_app.Press(0, {400, 300});
        m_app.Step(frames);
        const float filled = button->Ring->Fill;
        m_app.Release(0);
        m_app.Step();
        EXPECT_EQ(button->Ring->Fill, 0);
        return filled;
    };
    EXPECT_LT(hold(19), 1);  // 0.63 s of 0.68 s
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(hold(40), 1);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(hints, 1);
}

TEST_F(Controls, CarouselRestsOnTheNearestPage) {
    const auto scroller = Show(
                              "<FotoScroller anchor='fill' content='Pages' horizontal='true' vertical='false'>"
                              "<Rect name='Pages' anchor='fill-left' size='2600 0'/></FotoScroller>")
                              ->Find<FotoScroller>("FotoScroller");
    scroller->Initialize(3, 100);
    const auto pages = scroller->Find<Rect>("Pages");
    m_app.Drag({400, 300}, {350, 300}, 0.05);  // a flick, before any page was selected
    m_app.Step(12);
    EXPECT_EQ(scroller->SelectedIndex(), 1);
    scroller->SelectIndex(0);
    const struct {
        float distance;
        int page;
    } CASES[] = {{-440, 0}, {-460, 1}, {-440, 1}, {-460, 2}, {-60, 2}, {460, 1}, {460, 0}, {30, 0}};
    for (const auto& [distance, page] : CASES) {
        const vec2 from(distance < 0 ? 700 : 100, 300);
        m_app.Press(0, from);
        m_app.Move(0, from + vec2(distance, 0));
        m_app.Step(10);  // rests, so that no flick follows
        m_app.Release(0);
        m_app.Step(12);
        EXPECT_EQ(scroller->SelectedIndex(), page) << distance;
        EXPECT_EQ(pages->At->x, page * -900) << distance;
    }
    scroller->SelectIndex(7);
    EXPECT_EQ(scroller->SelectedIndex(), 2);
    m_app.Drag({100, 300}, {700, 300}, 0.5);  // a slow swipe
    m_app.Step(12);
    EXPECT_EQ(pages->At->x, -900);
    m_app.Drag({400, 300}, {350, 300}, 0.05);  // a flick
    m_app.Step(12);
    EXPECT_EQ(scroller->SelectedIndex(), 2);
    m_app.Strike(Key::Left);
    m_app.Step(12);
    EXPECT_EQ(scroller->SelectedIndex(), 1);
    scroller->SelectIndex(0);
    // The second flick comes before the page has arrived.
    for (int flick = 0; flick < 2; ++flick) m_app.Drag({400, 300}, {350, 300}, 0.05);
    m_app.Step(12);
    EXPECT_EQ(scroller->SelectedIndex(), 2);
    m_app.Move(-1, {400, 300});
    for (int frame = 0; frame < 6; ++frame) {  // a swipe on a touchpad
        m_app.Wheel(0.8f);
        m_app.Step();
    }
    m_app.Step(12);
    EXPECT_EQ(scroller->SelectedIndex(), 1);
    for (const int finger : {0, 1}) m_app.Press(finger, {400, 300});
    for (int distance = 50; distance <= 300; distance += 50) {
        m_app.Move(0, {400 - distance, 300});
        if (distance > 100) m_app.Move(1, {400 + distance / 2, 300});
        m_app.Step();
    }
    for (const int finger : {0, 1}) m_app.Release(finger);
    m_app.Step(12);
    EXPECT_EQ(pages->At->x, -900);  // two fingers turn no page
}

TEST_F(Controls, TheLastTickedBoxIsLocked) {
    const auto picker = Show("<MultiPicker min-selected='1'/>")->Find<MultiPicker>("MultiPicker");
    const PropertyList list = Entries(7);
    picker->SetList(list);
    m_app.Step(2);
    EXPECT_EQ(picker->Get<Rect>()->Height(), 320);
    EXPECT_TRUE(m_app.Shows("ScrollIndicatorDown/Arrow"));
    EXPECT_FALSE(m_app.Shows("ScrollIndicatorUp/Arrow"));
    picker->SelectProperties({list[1]});
    m_app.Tap("Eintrag 1");  // the only ticked entry is locked
    EXPECT_EQ(picker->SelectedProperties(), PropertyList{list[1]});
    for (int i = 0; i < 2; ++i) m_app.Tap("Eintrag 3");  // a double tap counts as one
    m_app.Tap("Eintrag 1");
    m_app.Tap("Eintrag 3");  // locked, as it is the only ticked entry now
    EXPECT_EQ(picker->SelectedProperties(), PropertyList{list[3]});
    m_app.Drag({400, 300}, {400, 400}, 0.5);
    m_app.Step(20);
    EXPECT_FALSE(m_app.Shows("ScrollIndicatorDown/Arrow"));
    EXPECT_TRUE(m_app.Shows("ScrollIndicatorUp/Arrow"));

    picker->SetList({list[3], list[0]});
    m_app.Step(2);
    EXPECT_EQ(picker->Get<Rect>()->Height(), 120);
    EXPECT_FALSE(m_app.Shows("ScrollIndicatorUp/Arrow"));
    m_app.Tap("Eintrag 3");  // locked, as it is still the only ticked entry
    m_app.Tap("Eintrag 0");
    EXPECT_EQ(picker->SelectedProperties(), (PropertyList{list[3], list[0]}));

    DestroyNow(Scene::Find("Canvas"));
    const auto lower = Show("<MultiPicker max-visible='2'/>")->Find<MultiPicker>("MultiPicker");
    lower->SetList(list);
    EXPECT_EQ(lower->Get<Rect>()->Height(), 120);
}

TEST_F(Controls, NumbersAreShownWithTheirUnit) {
    const struct {
        const char* attributes;
        const char* shown;
    } CASES[] = {{"value='12.5' unit='m'", "12,50 m"},
                 {"value='3.456' unit='m²'", "3,46 m²"},
                 {"value='4.9' input-type='integer'", "4"},
                 {"value='-2.7' input-type='integer' unit='K'", "-2 K"}};
    for (const auto& [attributes, shown] : CASES) {
        const auto canvas = Show("<CustomInput size='300 50' " + std::string(attributes) + "/>");
        EXPECT_EQ(canvas->Find<CustomInput>("CustomInput")->Text(), shown);
        DestroyNow(canvas);
    }
}

TEST_F(Controls, TypedNumbersAreCheckedAndReported) {
    struct Status : Messages {
        void ShowStatus(const std::string& text, StatusType) override { Text = text; }
        std::string Text;
    };
    Messages::ToUser = std::make_unique<Status>();
    Write("Prefabs/GUI/ViewElements/Zahleneingabe.xml", "<FakeKeypad name='Keypad'/>");
    const auto canvas = Show(
        "<CustomInput name='Width' size='300 50' value='2' en='Width' de='Breite'/>"
        "<CustomInput name='Share' at='0 100' input-type='percent' max-digits='2'/>");
    const auto field = canvas->Find<CustomInput>("Width");
    std::vector<double> told;
    const auto subscription = field->OnValueChanged.Add([&](double value) {
        told.push_back(value);
        EXPECT_TRUE(field->IsActive());
    });
    const auto type = [&](double value) {
        m_app.Step(15);  // longer than a double click
        m_app.Tap("Breite");
        EXPECT_TRUE(field->IsActive());
        const auto keypad = Scene::Get<FakeKeypad>();
        EXPECT_EQ(keypad->Shown, field->Value());
        keypad->OnValueChanged.Raise(value);
        EXPECT_FALSE(field->IsActive());
        EXPECT_FALSE(Scene::Get<FakeKeypad>());
    };
    type(2);  // 2 is the present value
    EXPECT_TRUE(told.empty());
    type(-5);
    EXPECT_EQ(told, std::vector<double>{0});
    EXPECT_EQ(field->Text(), "0,00");
    EXPECT_EQ(static_cast<Status&>(*Messages::ToUser).Text, "Werte kleiner als 0 sind nicht erlaubt!");
    Lock::Holder loading = MainManager::InitPhase.Hold();
    type(3);
    loading.Release();
    EXPECT_EQ(field->Text(), "3,00");
    EXPECT_EQ(told.size(), 1u);

    m_app.Step(15);
    m_app.Tap("Breite");
    Scene::Get<FakeKeypad>()->OnCanceled.Raise();
    EXPECT_FALSE(field->IsActive());
    field->AllowNegative = true;
    field->Allowed = [] { return Limits(); };  // those of a stored value
    type(-5);
    EXPECT_EQ(told, (std::vector<double>{0, -5}));
    field->SetInteractable(false);
    m_app.Step(15);
    m_app.Tap("Breite");
    EXPECT_FALSE(Scene::Get<FakeKeypad>());

    const auto share = canvas->Find<CustomInput>("Share");
    share->ChangeValue(100);
    EXPECT_EQ(share->Value(), 100);
}

TEST_F(Controls, DatesAreAlwaysValid) {
    const auto field = Show("<DateField size='300 50' de='Datum'/>")->Find<DateField>("DateField");
    field->SetDate({2024, 1, 31});
    EXPECT_EQ(field->Find<Text>("Value")->Text, "31.01.2024");
    std::vector<std::string> told;
    const auto subscription =
        field->OnDateChanged.Add([&](const DateTime& date) { told.push_back(date.ToString("%d.%m.%Y")); });
    m_app.Tap("Datum");
    const auto picker = Scene::Get<DatePicker>();
    const auto days = picker->Find<Rect>("DayPicker/ScrollPanel/ContentPanel");
    picker->Find<ScrollPicker>("MonthPicker")->SelectIndex(1);
    EXPECT_EQ(days->Host().ChildCount(), 29);
    picker->Find<ScrollPicker>("YearPicker")->SelectValue(2023);
    EXPECT_EQ(days->Host().ChildCount(), 28);
    EXPECT_EQ(picker->Find<ScrollPicker>("DayPicker")->SelectedIndex(), 27);
    for (const char* wheel : {"YearPicker", "DayPicker"}) {
        m_app.Tap(picker->Find<Rect>(wheel)->ScreenBox().Centre());
        for (const char* key : {"2", "8"}) m_app.Type(key);  // 28 is a day, but no year
        m_app.Step();
    }
    m_app.Tap("OK");
    EXPECT_EQ(told, std::vector<std::string>{"28.02.2023"});
}

TEST_F(Controls, ADateIsChosenByKeysAlone) {
    const auto field = Show("<DateField size='300 50' de='Datum'/>")->Find<DateField>("DateField");
    m_app.Strike(Key::Tab);
    m_app.Strike(Key::Enter);
    m_app.Step(2);
    for (const auto& [typed, next] :
         {std::pair("7", Key::Right), {"Mai", Key::Right}, {"2031", Key::Left}, {"Juni", Key::Enter}}) {
        m_app.Type(typed);
        m_app.Strike(next);
        m_app.Step(2);
    }
    EXPECT_EQ(*field->Find<Text>("Value")->Text, "07.06.2031");
}

TEST_F(Controls, DropDownUnfoldsAlongItsSideFirst) {
    const auto dropdown =
        Show(
            "<ToggleDropdown anchor='top-left' at='100 -50' size='50 50' item-width='200' animation-speed='0.1' "
            "rows='Prefabs/GalleryFilter'>"
            "<Item de='Wände'/><Item de='Decken'/><Item de='Türen'/></ToggleDropdown>")
            ->Find<ToggleDropdown>("ToggleDropdown");
    const auto panel = dropdown->Find("Panel");
    EXPECT_EQ(BoxOf(panel), "100 112 50 0");
    m_app.Tap(vec2(125, 525));
    m_app.Tap(vec2(145, 545));  // too far away for a double click, but ignored while the panel opens
    m_app.StepUntil([&] { return panel->Get<Rect>()->Height() == 180; }, 1);
    EXPECT_FALSE(m_app.Shows("Decken"));
    m_app.Step(10);
    EXPECT_EQ(BoxOf(panel), "100 112 200 180");
    EXPECT_TRUE(m_app.Shows("Tip"));
    m_app.Back();
    m_app.Step(20);
    EXPECT_EQ(BoxOf(panel), "100 112 50 0");
    m_app.Tap(vec2(125, 525));
    m_app.Step(20);
    m_app.Tap("Decken");
    EXPECT_TRUE(dropdown->ToggleButtons()[1]->On);
    EXPECT_EQ(dropdown->ToggleButtons()[1]->Find<Image>("Background")->Color, Palette<"quiet">);
    EXPECT_FALSE(dropdown->ToggleButtons()[1]->Find("Background/Icon")->Active) << "has none";
    m_app.Tap(vec2(125, 525));
    dropdown->ForceClose(false);
    m_app.Step(5);
    EXPECT_EQ(BoxOf(panel), "100 112 50 0");
    EXPECT_FALSE(m_app.Shows("Tip"));

    // If the drop-down is hidden while it opens, it is closed when it is shown again.
    m_app.Step(15);  // longer than a double click
    m_app.Tap(vec2(125, 525));
    m_app.Step(4);
    for (const bool shown : {false, true}) {
        dropdown->Host().Active = shown;
        m_app.Step(5);
    }
    EXPECT_EQ(BoxOf(panel), "100 112 50 0");
    EXPECT_FALSE(m_app.Shows("Tip"));
}

}
