#include "UiApp.h"
#include "engine/ui/Button.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Ui.h"

namespace {

std::string g_heard;
std::string Heard() { return std::exchange(g_heard, {}); }

}

// Consumes the letter that its object is named after, and logs each keystroke that reaches it.
class KeyWitness : public Component {
public:
    bool OnStroke(const Stroke& stroke) override {
        g_heard += Name();
        return stroke.Text == Name();
    }
};
REGISTER_COMPONENT(KeyWitness)

namespace {

class KeysTest : public UiApp {
protected:
    std::string Type(const char* text) {
        m_app.Type(text);
        m_app.Step();
        return Heard();
    }
    std::string Strike(Key key, bool shift = false) {
        m_app.Strike(key, shift);
        m_app.Step();
        return Heard();
    }
};

TEST_F(KeysTest, KeysGoToTheEditedThenTheSelectedThenTheTopmost) {
    const Ref<Object> canvas = Show(R"(
        <Rect name="a" components="KeyWitness"> <Rect name="b" components="KeyWitness"/> </Rect>
        <Rect name="c" components="KeyWitness"/>
        <InputField anchor="fill-top" size="0 40"/>)");
    EXPECT_EQ(Type("x"), "cba");
    EXPECT_EQ(Type("b"), "cb");
    Ui::Select(canvas->Find("a"));
    EXPECT_EQ(Type("a"), "ba");
    canvas->Below<InputField>()->Edit();
    EXPECT_EQ(Type("a"), "");
    EXPECT_EQ(*canvas->Below<InputField>()->Text, "a");
}

TEST_F(KeysTest, TextTypedAfterAClickGoesToTheClickedField) {
    const Ref<Object> canvas = Show(R"(
        <InputField name="Ort" anchor="top" size="90 20"/>
        <InputField name="PLZ" anchor="bottom" size="90 20"/>)");
    for (const char* name : {"Ort", "PLZ"}) {  // all input arrives while the app is busy
        m_app.Press(-1, m_app.PointOf(name));
        m_app.Release(-1);
        m_app.Type(name);
    }
    m_app.Step(6);
    EXPECT_EQ(*canvas->Find<InputField>("Ort")->Text, "Ort");
    EXPECT_EQ(*canvas->Find<InputField>("PLZ")->Text, "PLZ");
}

TEST_F(KeysTest, AHeldKeyActsOnce) {
    Show("<Rect name='a' components='KeyWitness'/>");
    const std::tuple<Key, bool, const char*> CASES[] = {
        {Key::Enter, false, "a"}, {Key::Z, true, "a"}, {Key::Down, false, "aaa"}, {Key::Backspace, false, "aaa"}};
    for (const auto& [key, control, heard] : CASES) {
        for (int i = 0; i < 3; ++i) m_app.KeyDown(key, false, control);
        m_app.KeyUp(key);
        m_app.Step();
        EXPECT_EQ(Heard(), heard) << int(key);
    }
}

TEST_F(KeysTest, TabSelectsOnlyWhatCanBeTapped) {
    const Ref<Object> canvas = Show(R"(
        <Button name="Covered" anchor="left" size="40 40"/>
        <Selectable anchor="fill" press="none"/>
        <Button name="Outside" anchor="top" at="0 20" size="40 20"/>
        <Button name="1" anchor="top" size="40 20"/>
        <Button name="Off" interactable="false" size="40 20"/>
        <Button name="2" anchor="bottom" size="40 20"/>)");
    for (const char* name : {"Covered", "Outside", "1", "Off", "2"}) {
        const Ref<Button> button = canvas->Find<Button>(name);
        button->OnClick.Add(button.Raw(), [name] { g_heard += name; });
    }
    EXPECT_EQ(Strike(Key::Enter), "");
    Strike(Key::Tab);
    EXPECT_EQ(Strike(Key::Enter), "1");
    Strike(Key::Tab);
    EXPECT_EQ(Type(" "), "2");
    Strike(Key::Tab, true);
    EXPECT_EQ(Strike(Key::Enter), "1");
    m_app.Tap(At(100, 95));
    EXPECT_EQ(Heard(), "2");
    EXPECT_EQ(Strike(Key::Enter), "") << "a button that was only tapped takes no keys";
    Strike(Key::Tab, true);
    for (const bool shown : {false, true}) {
        canvas->Active = shown;
        m_app.Step();
    }
    m_app.Tap(At(100, 5));
    EXPECT_EQ(Heard(), "1");
    EXPECT_EQ(Strike(Key::Enter), "") << "it was reached by key before it was hidden";
}

TEST_F(KeysTest, TabScrollsAFieldClearOfControlsOverItsList) {
    const Ref<Object> canvas = Show(R"(
        <ScrollView anchor="fill" content="Form">
            <Rect name="Form" anchor="fill-top" size="0 200">
                <InputField name="1" anchor="top-left" size="90 20"/>
                <InputField name="2" anchor="top-left" at="0 -70" size="90 20"/>
                <InputField name="3" anchor="top-left" at="0 -130" size="90 20"/>
            </Rect>
            <Rect name="Bar" anchor="fill-top" size="0 15"> <Image anchor="fill-right" size="120 0"/> </Rect>
            <Button name="Back" anchor="bottom-left" size="40 40"/>
        </ScrollView>)");
    canvas->Find<InputField>("1")->Edit();
    for (const char* name : {"2", "3"}) {
        Strike(Key::Tab);
        const Ref<Object> field = canvas->Find(name);
        EXPECT_EQ(Ui::Selected(), field);
        const Area box = field->Get<Rect>()->ScreenBox();
        for (const vec2 corner : {box.Low + 1.0f, box.High() - 1.0f}) EXPECT_EQ(HitTest(corner), field) << name;
    }
}

TEST_F(KeysTest, TabSkipsTheToggleInARowEvenOutOfView) {
    const Ref<Object> canvas = Show(R"(
        <ScrollView anchor="fill" content="Form">
            <Rect name="Form" anchor="fill-top" size="0 400">
                <Button name="1" anchor="top-left" size="90 20"/>
                <Button name="2" anchor="top-left" at="0 -300" size="90 20">
                    <Toggle name="Box" size="10 10" components="Image" Image.touch="false"/>
                </Button>
                <Button name="3" anchor="top-left" at="0 -340" size="90 20"/>
            </Rect>
        </ScrollView>)");
    for (const char* name : {"1", "2", "3", "1"}) {
        Strike(Key::Tab);
        EXPECT_EQ(Ui::Selected(), canvas->Find("Form")->Find(name));
    }
}

TEST_F(KeysTest, TabSelectsFieldsAndButtonsAndEnterConfirmsTheForm) {
    const Ref<Object> canvas = Show(R"(
        <Rect name="form" anchor="fill" components="KeyWitness">
            <InputField name="First" anchor="top" size="90 20"/>
            <Button name="Help" size="40 20"/>
            <InputField name="Last" anchor="bottom" size="90 20"/>
        </Rect>)");
    for (const char* name : {"First", "Help", "Last", "First", "Help", "Last"}) {
        Strike(Key::Tab);
        EXPECT_EQ(Ui::Selected(), canvas->Find(name));
    }
    m_app.Type("a");
    EXPECT_EQ(Strike(Key::Enter), "form");
    EXPECT_FALSE(canvas->Find<InputField>("Last")->Editing());
}

TEST_F(KeysTest, TabGoesOnFromACoveredControl) {
    const Ref<Object> canvas = Show(R"(
        <Button name="1" anchor="top" size="40 20"/>
        <Button name="2" anchor="center" size="40 20"/>
        <Button name="Value" anchor="center" size="30 20" active="false"/>
        <Button name="3" anchor="bottom" size="40 20"/>)");
    const Ref<Object> value = canvas->Find("Value");
    canvas->Find<Button>("2")->OnClick.Add(value->Get<Button>().Raw(), [value] { value->Active = true; });
    for (const char* next : {"1", "2"}) {
        Strike(Key::Tab);
        EXPECT_EQ(Ui::Selected(), canvas->Find(next));
    }
    Strike(Key::Enter);
    for (const char* next : {"Value", "3"}) {
        Strike(Key::Tab);
        EXPECT_EQ(Ui::Selected(), canvas->Find(next));
    }
}

TEST_F(KeysTest, TypedTextGoesOnlyToAFieldBeingEdited) {
    const Ref<Object> canvas = Show(R"(
        <InputField name="Name" anchor="top" size="90 20" text="Bad"/>
        <Button name="Next" anchor="bottom" size="40 20"/>)");
    const Ref<InputField> name = canvas->Find<InputField>("Name");
    canvas->Find<Button>("Next")->OnClick.Add(name.Raw(), [] { g_heard += "next"; });
    Strike(Key::Tab);
    Type("WC");
    EXPECT_EQ(*name->Text, "WC") << "it replaces what stood there";
    for (const Key end : {Key::Enter, Key::Escape}) {
        name->Edit();
        Strike(end);
        Type("am See");
        EXPECT_EQ(*name->Text, "WC");
        Strike(Key::Tab);
        Type("am See");
        EXPECT_EQ(Strike(Key::Enter), "next") << "the ring stays where it is";
    }
}

}
