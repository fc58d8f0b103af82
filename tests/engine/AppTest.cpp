#include "engine/app/App.h"

#include <SDL_events.h>
#include <SDL_version.h>
#include <SDL_video.h>
#include <gtest/gtest.h>

#include <fstream>

#include "engine/device/Screen.h"
#include "engine/draw/Draw.h"
#include "engine/resources/Assets.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/world/Light.h"
#include "support/TemporaryFolder.h"

class FrameWitness : public Component {
public:
    std::string Calls;
    int Steps = 0;
    void OnPause(bool paused) override { Calls += paused ? "pause " : "back "; }
    void OnFocus(bool focused) override { Calls += focused ? "focus " : "away "; }
    void OnStart() override { Calls += "start "; }
    void OnFixedStep() override {
        ++Steps;
        if (!Calls.ends_with("step ")) Calls += "step ";  // one entry a frame, whether it has one step or two
    }
    void OnFrame() override { Calls += Input::Pointers().empty() ? "frame " : "frame+pointer "; }
    void OnLateFrame() override { Calls += "late "; }
    Routine Wait() {
        co_await NextFrame{};
        Calls += "routine ";
        co_await EndOfFrame{};
        Calls += "end ";
    }
};
REGISTER_COMPONENT(FrameWitness)

namespace {

// Newer systems have SDL 3 behind the interface of SDL 2, with patch levels from 50 on. It crashes when a program sends
// itself text.
constexpr bool CAN_SEND_TEXT = SDL_PATCHLEVEL < 50;

class AppTest : public testing::Test {
protected:
    const TemporaryFolder m_data;
    App m_app{{.Name = "AppTest", .Headless = true, .Size = {320, 200}, .Data = m_data, .Assets = m_data}};
};

TEST_F(AppTest, AFrameRunsInOrder) {
    const auto witness = Scene::New("Witness")->Add<FrameWitness>();
    witness->Start(witness->Wait());
    m_app.Press(0, {10, 10});
    m_app.Step();
    EXPECT_EQ(witness->Calls, "start step frame+pointer routine late end ");
    m_app.Release(0);
    m_app.Step(2);
    witness->Steps = 0;
    m_app.Step(3);  // 0.1 s
    EXPECT_EQ(witness->Steps, 5);
}

TEST_F(AppTest, HiddenComponentsLearnThatTheWindowIsMinimised) {
    const auto witness = Scene::New("Witness")->Add<FrameWitness>();
    witness->Host().Active = false;
    m_app.Step();
    witness->Calls.clear();
    for (const auto event : {SDL_WINDOWEVENT_MAXIMIZED, SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_FOCUS_LOST,
                             SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_MAXIMIZED, SDL_WINDOWEVENT_FOCUS_GAINED}) {
        SDL_Event happens{.type = SDL_WINDOWEVENT};
        happens.window.event = event;
        SDL_PushEvent(&happens);
        m_app.Step(2);
    }
    EXPECT_EQ(witness->Calls, "away pause back focus ");
}

TEST_F(AppTest, AFingerAtTheEdgeIsInTheWindow) {
    SDL_Event press{.type = SDL_FINGERDOWN};
    press.tfinger.x = 1;
    SDL_PushEvent(&press);  // on the title bar, as it has no window
    m_app.Step();
    EXPECT_TRUE(Input::Pointers().empty());
    press.tfinger.windowID = SDL_GetWindowID(SDL_GL_GetCurrentWindow());
    SDL_PushEvent(&press);
    m_app.Step();
    ASSERT_EQ(Input::Pointers().size(), 1);
    glm::ivec2 window;
    SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &window.x, &window.y);
    EXPECT_EQ(Input::Pointers()[0].Position, vec2(window - 1));
    press.type = SDL_FINGERUP;
    SDL_PushEvent(&press);
    m_app.Step(3);
}

TEST_F(AppTest, ANewTimeZoneCountsAtOnce) {
    const std::time_t start = 0;
    std::tm local{};
    for (const auto& [zone, hour] : {std::pair("UTC", 0), {"UTC-9", 9}}) {
        setenv("TZ", zone, 1);
        m_app.Step();
        EXPECT_EQ(localtime_r(&start, &local)->tm_hour, hour);
    }
    unsetenv("TZ");
}

TEST_F(AppTest, TheNumberBlockHasDigitsOrArrows) {
    if (!CAN_SEND_TEXT) GTEST_SKIP();
    for (const auto& [writes, key] : {std::pair(false, Key::Left), {true, Key(SDLK_KP_4)}}) {
        SDL_Event event{.type = SDL_KEYDOWN}, text{.type = SDL_TEXTINPUT};
        event.key.keysym.sym = SDLK_KP_4;
        text.text.text[0] = '4';
        SDL_PushEvent(&event);
        if (writes) SDL_PushEvent(&text);
        m_app.Step();
        ASSERT_FALSE(Input::Strokes().empty());
        EXPECT_EQ(Input::Strokes()[0].Key, key) << writes;
        event.type = SDL_KEYUP;
        SDL_PushEvent(&event);
        m_app.Step();
        EXPECT_FALSE(Input::AnyHeld()) << writes;
    }
}

TEST_F(AppTest, ShortcutsWriteNoLetters) {
    if (!CAN_SEND_TEXT) GTEST_SKIP();
    const struct {
        SDL_Keymod held;
        bool writes;
        SDL_Keycode letter = SDLK_q;
    } CASES[] = {{KMOD_NONE, true}, {KMOD_LALT, false}, {KMOD_LGUI, false},
                 {KMOD_RALT, true}, {KMOD_LCTRL, true}, {KMOD_LCTRL, false, 0x439 /* й */}};
    for (const auto& [held, writes, letter] : CASES) {
        SDL_Event key{.type = SDL_KEYDOWN}, text{.type = SDL_TEXTINPUT};
        key.key.keysym = {.scancode = SDL_SCANCODE_Q, .sym = letter, .mod = Uint16(held), .unused = 0};
        text.text.text[0] = '@';
        SDL_PushEvent(&key);
        SDL_PushEvent(&text);
        key.type = SDL_KEYUP;
        SDL_PushEvent(&key);
        m_app.Step();
        EXPECT_EQ(Input::Strokes().size(), writes ? 2 : 1) << held;
    }
}

TEST_F(AppTest, EveryKeyboardHasShortcuts) {
    const struct {
        SDL_Scancode place;
        SDL_Keycode letter;
        Key key;
    } CASES[] = {{SDL_SCANCODE_W, SDLK_z, Key::Z}, {SDL_SCANCODE_Z, 0x44F /* я */, Key::Z}};
    for (const auto& [place, letter, key] : CASES) {
        SDL_Event event{.type = SDL_KEYDOWN};
        event.key.keysym = {.scancode = place, .sym = letter, .mod = KMOD_LCTRL, .unused = 0};
        SDL_PushEvent(&event);
        event.type = SDL_KEYUP;
        SDL_PushEvent(&event);
        m_app.Step();
        ASSERT_EQ(Input::Strokes().size(), 1);
        EXPECT_TRUE(Input::Strokes()[0].IsControl(key)) << letter;
        m_app.Step();
        EXPECT_FALSE(Input::AnyHeld());
    }
}

TEST_F(AppTest, InputBeforeTheWindowIsClosedIsProcessed) {
    if (!CAN_SEND_TEXT) GTEST_SKIP();
    std::string written;
    for (const auto type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP, SDL_TEXTINPUT}) {
        SDL_Event event{.type = Uint32(type)};
        if (type == SDL_TEXTINPUT)
            event.text.text[0] = 'a';
        else
            event.button.button = SDL_BUTTON_LEFT;
        SDL_PushEvent(&event);
    }
    App::Quit();
    while (!m_app.Quitting()) {
        m_app.Step();
        for (const Stroke& stroke : Input::Strokes()) written += stroke.Text;
    }
    EXPECT_EQ(written, "a");
}

TEST_F(AppTest, TheWindowCanBeTurnedAndRead) {
    m_app.Step();
    EXPECT_EQ(Draw::Read(0, 0, 320, 200).Size(), glm::ivec2(320, 200));
    int resized = 0;
    const Subscription counts = Screen::OnResize.Add([&] { ++resized; });
    m_app.Resize(200, 640);  // taller than the initial size
    m_app.Step(2);
    EXPECT_EQ(resized, 1);
    EXPECT_FALSE(Screen::Landscape());
    EXPECT_EQ(Draw::Read(0, 0, 1000, 1000).Size(), glm::ivec2(200, 640));
    EXPECT_EQ(Draw::Read(0, 639, 1, 1).At(0, 0).A, 1);
}

TEST_F(AppTest, OnlyChangesAreDrawn) {
    const auto canvas = Scene::New("Canvas")->Add<Canvas>();
    const auto text = Scene::New("Label")->Add<Text>();
    text->Host().SetParent(canvas->Host(), Keep::Local);
    Draw::OnlyWhenRead = false;  // as in an app with a visible window
    m_app.Step(2);
    EXPECT_FALSE(Draw::Frame());
    text->Text = "changed";
    EXPECT_TRUE(Draw::Frame());
    text->Text = "changed";
    EXPECT_FALSE(Draw::Frame());
    Draw::Quality = 0;
    EXPECT_TRUE(Draw::Frame());
    Draw::Quality = 5;
    EXPECT_TRUE(Draw::Frame());

    const auto world = Scene::New("World");
    EXPECT_FALSE(Draw::Frame());
    world->Add<Light>();  // active, so it changes the picture
    EXPECT_TRUE(Draw::Frame());
    world->Active = false;
    EXPECT_TRUE(Draw::Frame());
    world->SetPosition({1, 2, 3});
    EXPECT_FALSE(Draw::Frame());
}

TEST_F(AppTest, ObjectsAreFoundOnlyWhereTheUserSeesThem) {
    std::ofstream(m_data / "Screen.xml") << R"(<Scene><Canvas>
        <Rect name="Behind" anchor="fill"> <Button name="OK" anchor="top-left" size="40 20"/> </Rect>
        <Rect name="List" anchor="top-right" size="100 60" clip="true">
          <Button name="Row" anchor="top" size="100 40"/>
          <Button name="Row" anchor="top" size="100 40" at="0 -40"/>
          <Button name="Row" anchor="top" size="100 40" at="0 -80"/>
        </Rect>
        <Image name="PopUp" anchor="top-left" size="50 50"> <Button name="OK" anchor="bottom-left" size="40 20"/> </Image>
      </Canvas></Scene>)";
    Assets::Open(m_data);
    m_app.Open("Screen");
    m_app.Step();

    EXPECT_EQ(m_app.PointOf("OK"), vec2(20, 160));     // the button in the pop-up, which lies in front
    EXPECT_EQ(m_app.PointOf("OK", 2), vec2(20, 190));  // covered by the pop-up
    EXPECT_EQ(m_app.PointOf("Behind/OK"), vec2(20, 190));
    EXPECT_EQ(m_app.PointOf("Row", 2), vec2(270, 150));  // the centre of the visible half of the row
    EXPECT_THROW(m_app.PointOf("Row", 3), std::runtime_error);
    EXPECT_FALSE(m_app.Shows("Nothing"));
    EXPECT_NE(m_app.Tree().find("\n  PopUp Image 0 0 50x50\n    OK Image Button 0 30 40x20\n"), std::string::npos)
        << m_app.Tree();
}

TEST_F(AppTest, StepUntilHasATimeLimit) {
    int looks = 0;
    EXPECT_TRUE(m_app.StepUntil([&] { return ++looks == 10; }, 5));
    EXPECT_FALSE(m_app.StepUntil([] { return false; }, 0.5));
    EXPECT_FALSE(m_app.Quitting());
    App::Quit();
    EXPECT_TRUE(m_app.StepUntil([&] { return m_app.Quitting(); }, 1));
    {
        const App::Unfinished work;
        EXPECT_FALSE(m_app.Quitting());
    }
    EXPECT_TRUE(m_app.Quitting());
    App::CancelQuit();
    EXPECT_FALSE(m_app.Quitting());
}

}
