#include <SDL_clipboard.h>

#include "UiApp.h"
#include "engine/draw/Draw.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"

namespace {

class InputFieldTest : public UiApp {
protected:
    Ref<InputField> Open(const std::string& attributes) {
        m_canvas = Show("<InputField anchor='fill-top' size='0 60' Text.align='top-left' " + attributes +
                        "/><Button anchor='bottom' size='200 20'/>");
        m_field = m_canvas->Below<InputField>();
        m_field->OnEditEnd.Add(m_field.Raw(), [this](const std::string& text) { m_ends += "[" + text + "]"; });
        return m_field;
    }
    // Strikes the named keys, with "s-" for shift, "c-" for control and "cs-" for both. Types all other words.
    void Type(const std::string& keys) {
        static const std::map<std::string, Key> KEYS = {{"left", Key::Left},
                                                        {"right", Key::Right},
                                                        {"up", Key::Up},
                                                        {"down", Key::Down},
                                                        {"home", Key::Home},
                                                        {"end", Key::End},
                                                        {"back", Key::Backspace},
                                                        {"del", Key::Delete},
                                                        {"enter", Key::Enter},
                                                        {"esc", Key::Escape},
                                                        {"tab", Key::Tab},
                                                        {"ins", Key(SDLK_INSERT)},
                                                        {"a", Key::A},
                                                        {"c", Key::C},
                                                        {"v", Key::V},
                                                        {"x", Key::X},
                                                        {"z", Key::Z}};
        std::istringstream words(keys);
        for (std::string word; words >> word;) {
            const bool shift = word.find("s-") < 2, control = word.starts_with("c-") || word.starts_with("cs-");
            const auto key = KEYS.find(word.substr(word.rfind('-') + 1));
            if (key != KEYS.end() && (control || word.size() > 1))
                m_app.Strike(key->second, shift, control);
            else
                m_app.Type(word);
        }
        m_app.Step();
    }
    Ref<Object> m_canvas;
    Ref<InputField> m_field;
    std::string m_ends;
};

TEST_F(InputFieldTest, ATapDuringALongFrameStaysATap) {
    Open("text='Bad'");
    const struct {
        std::function<void()> gesture;
        const char* result;
    } CASES[] = {{[&] {
                      m_app.Release(0);
                      m_app.Jump(1);
                  },
                  "xBad"},
                 {[&] {
                      m_app.Jump(1);
                      m_app.Release(0);
                  },
                  "x"}};  // the long press has selected the word
    for (const auto& [gesture, result] : CASES) {
        m_field->Text = "Bad";
        Press(At(2, 10));
        gesture();
        m_app.Type("x");
        m_app.Step(2);
        EXPECT_EQ(*m_field->Text, result);
        Ui::Select(nullptr);
    }
}

TEST_F(InputFieldTest, TextIsEditedAsUsual) {
    struct Case {
        const char* text;
        const char* keys;
        const char* result;
        const char* attributes = "";
    };
    const Case cases[] = {
        {"Küche", "! left back 1", "Küch1!"},
        {"Küche", "home right right back del", "Khe"},
        {"Küche", "home s-right s-right B", "Bche"},
        {"Küche", "s-left s-left left x", "Kücxhe"},  // Left puts the cursor at the left end of the selection
        {"Küche", "c-a Bad", "Bad"},
        {"Bad oben", "c-left X c-left Y", "Bad YXoben"},
        {"Bad oben", "c-back", "Bad "},
        {"Bad oben", "home c-right X c-del Y", "BadXY"},
        {"Bad", "s-home c-x Ein c-v", "EinBad"},
        {"Bad", "s-left c-c end c-v", "Badd"},
        {"Bad", "home home back up x", "xBad"},
        {"Bad", "home down x", "Badx"},
        {"Bad", "c-a c-c esc", "Bad"},
        {"Bad", "c-a c-v", "Bad"},  // the clipboard is empty
        {"Bad", "o b e n c-z", "Bad"},
        {"Bad", "back x c-z c-z c-z", "Bad"},
        {"Bad", "c-a W c c-z K", "K"},  // undo selects the whole text again
        {"Bad", "x cs-z", "Badx"},
        {"Bad", "s-left s-del home s-ins", "dBa"},
        {"Bad", "s-left c-ins end s-ins", "Badd"},
        {"eins", "enter", "eins"},
        {"eins", "enter x", "eins\nx", "lines='5'"},
        {"eins", "tab x", "eins\tx", "lines='5'"},
        {"eins\nzwei", "up home s-down c-c end c-v", "eins\nzweieins\n", "lines='5'"},
        {"abc\nde\nfgh", "up x", "abc\ndex\nfgh", "lines='5'"},
        {"abc\nde\nfgh", "up up x", "abcx\nde\nfgh", "lines='5'"},  // the cursor keeps its column
        {"abc\nde\nfgh", "up home s-up back", "de\nfgh", "lines='5'"},
        {"wide wide-widewidewide", "up up x", "xwide wide-widewidewide", "lines='5'"},  // wrapped behind the hyphen
        {"wide wide wide wide wide wide", "left home x end y", "wide wide wide xwide wide widey",
         "lines='5'"},  // Home and End stay within a wrapped line
        {"eins\nzwei\ndrei", "up c-home x c-end y", "xeins\nzwei\ndreiy", "lines='5'"},
        {"gehe im", "c-a c-c end c-v", "gehe im", "password='true'"},
    };
    for (const Case& c : cases) {
        SDL_SetClipboardText("");
        Open(c.attributes)->Text = c.text;
        m_field->Edit();
        Type(c.keys);
        EXPECT_EQ(*m_field->Text, c.result) << c.text << ": " << c.keys;
        Destroy(m_canvas);
    }
}

TEST_F(InputFieldTest, ALineIsPastedWithoutItsEnd) {
    for (const char* copied : {"4711\n", "4711\r\n", "4711"}) {
        SDL_SetClipboardText(copied);
        Open("");
        m_field->Edit();
        Type("c-v");
        EXPECT_EQ(*m_field->Text, "4711");
        Destroy(m_canvas);
    }
}

TEST_F(InputFieldTest, LinesOfOtherProgramsArePastedAsLines) {
    SDL_SetClipboardText("Bad\vKüche\fFlur\r\nDiele\rKeller\u2028Hof\u2029WC\r\r\nDach");
    for (const auto& [attributes, pasted] : {std::pair("lines='5'", "Bad\nKüche\nFlur\nDiele\nKeller\nHof\nWC\n\nDach"),
                                             std::pair("", "Bad Küche Flur Diele Keller Hof WC  Dach")}) {
        Open(attributes);
        m_field->Edit();
        Type("c-v");
        EXPECT_EQ(*m_field->Text, pasted);
        Destroy(m_canvas);
    }
}

TEST_F(InputFieldTest, PastedTextThatIsNotUtf8IsReadAsLatin1) {
    const struct {
        const char *given, *written;
    } cases[] = {
        {"T\xFCr, 20 \xB0, Ma\xDF", "Tür, 20 °, Maß"},
        {"Küche, 12 €, 🏠", "Küche, 12 €, 🏠"},
        {"\xC0\xAF", "À¯"},            // an overlong encoding of a slash
        {"\xED\xA0\xBD", "í\u00A0½"},  // half of a surrogate pair
        {"\xF4\xBF\xBF\xBF", "ô¿¿¿"},  // beyond the last code point
    };
    for (const auto& [given, written] : cases) {
        SDL_SetClipboardText(given);
        Open("");
        m_field->Edit();
        Type("c-v");
        EXPECT_EQ(*m_field->Text, written);
        m_app.Type(given);
        m_app.Step();
        EXPECT_EQ(*m_field->Text, std::string(written) + written);
        Destroy(m_canvas);
    }
}

TEST_F(InputFieldTest, EditingGoesOnAfterAMessage) {
    Open("text='Bad oben'");
    m_field->Edit();
    Type("c-left");
    Ui::Select(nullptr);  // takes the focus, as a message does
    EXPECT_FALSE(m_field->Editing());
    Ui::Select(m_field->Host());
    Type("x");
    EXPECT_EQ(*m_field->Text, "Bad xoben");
}

TEST_F(InputFieldTest, EditingEndsOnceWhateverEndsIt) {
    struct Case {
        const char* name;
        std::function<void()> end;
    };
    const Case cases[] = {
        {"enter", [&] { Type("enter"); }},
        {"escape", [&] { Type("esc"); }},
        {"another selection", [&] { Press(At(100, 95)); }},
        {"disabled", [&] { m_field->Interactable = false; }},
        {"switched off", [&] { m_field->Enabled = false; }},
        {"hidden", [&] { m_canvas->Active = false; }},
        {"destroyed", [&] { DestroyNow(m_canvas); }},
    };
    for (const Case& c : cases) {
        Open("text='a'");
        m_field->Text = "b";  // a text set by code does not raise OnEditEnd
        m_app.Tap(At(100, 30));
        EXPECT_TRUE(m_field->Editing());
        Type("x");
        EXPECT_EQ(m_ends, "");
        c.end();
        if (m_canvas) Destroy(m_canvas);
        m_app.Release(0);
        m_app.Step(20);  // longer than a double tap
        EXPECT_EQ(std::exchange(m_ends, ""), "[bx]") << c.name;
    }
}

TEST_F(InputFieldTest, ABlinkingCaretChangesNothingElseAndRestsWithoutTheFocus) {
    Open("text='abc'");
    m_app.Tap(At(100, 30));
    m_app.Step();
    const auto columns = [&] {  // counts the columns that change within half a second
        const unsigned changes = Scene::Changes();
        const Picture before = Draw::Read(0, 0, 200, 100);
        m_app.Step(15);
        const Picture after = Draw::Read(0, 0, 200, 100);
        EXPECT_EQ(Scene::Changes(), changes);
        int count = 0;
        for (int x = 0; x < 200; ++x) {
            int y = 0;
            while (y < 100 && before.At(x, y) == after.At(x, y)) ++y;
            count += y < 100;
        }
        return count;
    };
    EXPECT_EQ(columns(), 2);
    SceneFrame::Focus(false);
    m_app.Step();
    EXPECT_EQ(columns(), 0);
}

TEST_F(InputFieldTest, TheTextIsDeliveredBeforeTheNextButtonActs) {
    Open("");
    m_canvas->Below<Button>()->OnClick.Add(m_field.Raw(), [this] { m_ends += "click"; });
    m_app.Tap(At(100, 30));
    Type("Bad");
    m_app.Tap(At(100, 95));
    EXPECT_EQ(m_ends, "[Bad]click");
}

TEST_F(InputFieldTest, AnErrorInAHandlerEndsOnlyThatHandler) {
    Open("");
    m_field->OnText.Add(m_field.Raw(), [] { throw std::runtime_error("no such room"); });
    m_field->Edit();
    std::string log;
    DevLog::Observer = [&](DevLog::Level, std::string_view text) { log += text; };
    Type("a b enter");
    EXPECT_EQ(log, "InputField, typing: no such roomInputField, typing: no such room");
    EXPECT_EQ(m_ends, "[ab]");
}

TEST_F(InputFieldTest, ThePointerPlacesTheCursorAndSelects) {
    Open("text='aaaaaaaa bbb'");
    const Ref<Text> text = m_field->Get<Text>();
    const auto before = [&](int byte) {
        const Area caret = text->Caret(byte);
        return vec2(text->Host().Position()) + vec2(caret.Low.x + 1, caret.Centre().y);
    };
    m_app.Tap(before(2));
    Type("x");
    EXPECT_EQ(*m_field->Text, "aaxaaaaaa bbb");
    m_app.Step(20);
    Press(before(3), -1);
    Move(before(6), -1);
    Move(before(9), -1);
    Release(-1);
    Type("y");
    EXPECT_EQ(*m_field->Text, "aaxy bbb");
    m_app.Step(20);
    m_app.Tap(before(6));
    m_app.Tap(before(6));  // a double tap selects the word
    Type("z");
    EXPECT_EQ(*m_field->Text, "aaxy z");
    for (const int pointer : {0, -1}) {
        m_app.Step(20);
        m_field->Text = "aaaa bbb";
        for (int taps = 0; taps < 3; ++taps) m_app.Tap(before(6), pointer);
        Type("aaaa bbb");
        EXPECT_EQ(*m_field->Text, "aaaabbb") << "a third one selects the line";
        m_app.Step(20);
        m_app.Tap(before(6), pointer);
        m_app.Tap(before(2), pointer);
        Type("x");
        EXPECT_EQ(*m_field->Text, "aaxaabbb") << "one beside the first corrects the cursor";
    }
    m_app.Step(20);
    m_app.Tap(before(2), -1);
    m_app.KeyDown(Key::Shift);
    m_app.Tap(before(5), -1);
    m_app.KeyUp(Key::Shift);
    Type("x");
    EXPECT_EQ(*m_field->Text, "aaxbbb") << "with Shift a click selects up to it";
    m_field->Text = "aaxy z";
    text->Align = Alignment::Right;
    m_app.Step(20);
    m_app.Tap(At(5, 30));  // far to the left of the text
    Type("!");
    EXPECT_EQ(*m_field->Text, "aaxy z!");
}

TEST_F(InputFieldTest, AThirdTapSelectsOneLineOfANote) {
    Open("lines='4'")->Text = "eins\nzwei drei\nvier";
    m_app.Step();
    const vec2 word = vec2(m_field->Host().Position()) + m_field->Get<Text>()->Caret(7).Centre();
    for (int taps = 0; taps < 3; ++taps) m_app.Tap(word);
    Type("x");
    EXPECT_EQ(*m_field->Text, "eins\nx\nvier");
}

TEST_F(InputFieldTest, TapsBelowTheTextLeadToItsEnd) {
    Open("lines='4' text='boiler leaks'");
    const vec2 word = vec2(m_field->Host().Position()) + m_field->Get<Text>()->Caret(2).Centre();
    for (const int pointer : {0, -1}) {
        m_field->Text = "boiler leaks";
        m_app.Step(20);
        m_app.Tap(word - vec2(0, 25), pointer);
        m_app.Tap(word - vec2(0, 25), pointer);
        Type("!");
        EXPECT_EQ(*m_field->Text, "boiler leaks!");
        // Desktops move this box above their on-screen keyboard. With that of a large sheet, its text would leave the
        // screen.
        EXPECT_LT(Ui::EditedFieldBox()->Size.y, 40);
        m_app.Tap(At(100, 95));
    }
}

TEST_F(InputFieldTest, TypedTextAppearsWhereALongTextWasTapped) {
    const auto tap = [&](const Ref<InputField>& field, int byte, int pointer) {
        const Area caret = field->Get<Text>()->Caret(byte);
        const vec2 place = vec2(field->Host().Position()) + caret.Centre() + vec2(1, 0);
        m_app.Step(20);  // longer than a double tap
        Press(place, pointer);
        Release(pointer);
        Type("x");
        EXPECT_EQ(field->Text->find('x'), std::size_t(byte)) << *field->Text;
        return vec2(field->Host().Position()) + field->Get<Text>()->Caret(byte).Centre() + vec2(1, 0) - place;
    };
    for (const int pointer : {0, -1}) {
        for (const char* align : {"left", "center", "right"}) {
            Open("Text.align='" + std::string(align) + "' text='Ein langer Name, der in das Feld nicht passt'");
            tap(m_field, 4, pointer);
            Destroy(m_canvas);
        }
        m_canvas = Show(R"(<ScrollView anchor="fill" content="Note">
            <InputField name="Note" anchor="fill-top" fit="height" lines="99" Text.align="top-left"/></ScrollView>)");
        m_field = m_canvas->Below<InputField>();
        for (int line = 0; line < 30; ++line) m_field->Text = *m_field->Text + "Bad oben\n";
        m_app.Step();
        EXPECT_EQ(tap(m_field, 12, pointer), vec2(0)) << "the text has moved";
        Destroy(m_canvas);
    }
}

TEST_F(InputFieldTest, TypingReplacesADefaultNameButNoOther) {
    for (const auto& [pointer, isWriting] : {std::pair(0, false), {-1, false}, {0, true}, {-1, true}})
        for (const bool isOfTheApp : {true, false}) {
            Open("text='Bad'")->SelectAllOnFirstTap = isOfTheApp;
            if (isWriting) m_field->EditAll();
            m_app.Step(20);
            m_app.Tap(At(100, 30), pointer);
            Type("x");
            EXPECT_EQ(*m_field->Text, isOfTheApp ? "x" : "Badx");
            Type("yz esc");
            m_app.Step(20);
            m_app.Tap(At(1, 30), pointer);
            Type("W");
            EXPECT_TRUE(m_field->Text->starts_with("W") && m_field->Text->ends_with("xyz")) << *m_field->Text;
            Destroy(m_canvas);
        }
}

TEST_F(InputFieldTest, FingersScrollOverTextsAndSelectOnlyOnPurpose) {
    const auto canvas =
        Show(R"(<ScrollView anchor="fill" content="Form"><Rect name="Form" anchor="fill-top" size="0 400">
        <InputField anchor="fill-top" size="0 60" text="Bad oben" Text.align="left"/></Rect></ScrollView>)");
    const auto field = canvas->Below<InputField>();
    const auto form = canvas->Find<Rect>("ScrollView/Form");
    const auto swipe = [&] {
        form->At = vec2(0);
        m_app.Drag(At(10, 50), At(10, 20));
        m_app.Step(20);
        EXPECT_GT(form->At->y, 10);
        form->At = vec2(0);
        m_app.Step(20);
    };
    swipe();
    EXPECT_FALSE(field->Editing());
    EXPECT_FALSE(Ui::EditedFieldBox());
    m_app.Tap(At(190, 30));
    EXPECT_TRUE(field->Editing());
    EXPECT_EQ(Ui::EditedFieldBox()->Size, vec2(200, 60));  // the field that the on-screen keyboard must not cover
    swipe();
    Type("!");
    EXPECT_EQ(*field->Text, "Bad oben!");

    Press(At(10, 30));  // a long press selects the word, and the finger may extend the selection
    m_app.Step(20);
    Release();
    Type("WC");
    EXPECT_EQ(*field->Text, "WC oben!");
    m_app.Step(20);
    Press(At(10, 30));
    m_app.Step(20);
    Move(At(60, 30));
    Move(At(190, 30));
    Release();
    Type("x");
    EXPECT_EQ(*field->Text, "x");

    form->At = {0, 300};  // the on-screen keyboard comes and takes a part of the screen
    m_app.Step();
    m_app.Resize(200, 70);
    m_app.Step(2);
    EXPECT_GE(field->Get<Rect>()->ScreenBox().Low.y, 0);
    m_app.Back();
    m_app.Step();
    EXPECT_FALSE(Ui::EditedFieldBox());
}

TEST_F(InputFieldTest, ScrollingAPageEditsNoField) {
    m_app.Resize(800, 600);
    const Ref<Object> canvas = Show(R"(
        <ScrollView name="Page" anchor="fill" content="Content" components="Image">
          <Rect name="Content" anchor="fill-top" size="0 2000">
            <InputField name="Name" anchor="top" at="0 -400" size="400 50"/>
          </Rect>
        </ScrollView>)");
    const auto field = canvas->Find<InputField>("Page/Content/Name");
    field->OnEditEnd.Add(field.Raw(), [this](const std::string& text) { m_ends += "[" + text + "]"; });
    m_app.Step(2);
    m_app.Drag({400, 175}, {400, 225});
    m_app.Step(60);
    EXPECT_FALSE(field->Editing());
    EXPECT_NE(canvas->Find<ScrollView>("Page")->Position().y, 1);
    m_app.Tap("Name");
    EXPECT_TRUE(field->Editing());
    m_app.Type("Berger");
    m_app.Step(2);
    m_app.Tap({400, 50});
    EXPECT_EQ(m_ends, "[Berger]");
}

TEST_F(InputFieldTest, AFingerThatReadsALongTextSelectsNothing) {
    const std::string text = "Ein sehr langer Name, der nicht in das Feld passt";
    for (const bool writes : {true, false}) {
        Open("Text.align='left'")->Text = text;
        if (writes) m_field->Edit();
        m_app.Drag(At(20, 30), At(180, 30), 1.2);
        Type("!");
        EXPECT_EQ(m_field->Text->size(), text.size() + 1) << *m_field->Text;
        Destroy(m_canvas);
    }
}

TEST_F(InputFieldTest, TheCursorFitsBetweenLettersAndTabsFormColumns) {
    Open("lines='5'")->Text = "Hofladen Affin\nBad\t24\nKueche\t20";
    m_field->Edit();
    const Ref<Text> text = m_field->Get<Text>();
    for (int byte = 1; byte < 14; ++byte) EXPECT_GT(text->Caret(byte).Low.x, text->Caret(byte - 1).Low.x + 1) << byte;
    EXPECT_EQ(text->Caret(19).Low.x, text->Caret(29).Low.x);
}

TEST_F(InputFieldTest, LongTextScrollsWithTheCursor) {
    Open("text='Ein sehr langer Name, der nicht in das Feld passt'");
    const Ref<Text> text = m_field->Get<Text>();
    const auto cursor = [&](int byte) { return text->Host().Position().x + text->Caret(byte).Low.x; };
    m_field->Edit();
    EXPECT_FLOAT_EQ(cursor(int(m_field->Text->size())), 200);
    Type("home");
    EXPECT_FLOAT_EQ(cursor(0), 0);
    m_field->Password = true;
    EXPECT_EQ(text->Text->find("Ein"), std::string::npos);
}

}
