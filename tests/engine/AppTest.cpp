#include "engine/app/App.h"

#include <gtest/gtest.h>

#include "engine/device/Screen.h"
#include "engine/draw/Draw.h"
#include "engine/scene/Scene.h"

namespace fs = std::filesystem;

class FrameWitness : public Component {
public:
    std::string Calls;
    void OnFocus(bool) override { Calls += "focus "; }
    void OnStart() override { Calls += "start "; }
    void OnFixedStep() override { Calls += "step "; }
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

class AppTest : public testing::Test {
protected:
    fs::path m_data = fs::temp_directory_path() / ("app-test-" + std::to_string(getpid()));
    App m_app{{.name = "AppTest", .headless = true, .size = {320, 200}, .data = m_data, .assets = m_data}};
    void TearDown() override { fs::remove_all(m_data); }
};

TEST_F(AppTest, AFrameHasItsOrder) {
    const auto witness = Scene::New("Witness")->Add<FrameWitness>();
    witness->Start(witness->Wait());
    m_app.Press(0, {10, 10});
    m_app.Step();
    EXPECT_EQ(witness->Calls, "start step frame+pointer routine late end ");
    m_app.Release(0);
    m_app.Step(2);
    witness->Calls.clear();
    m_app.Step(3);  // 0.1 s are five fixed steps
    std::string steps;
    for (std::size_t i = 0; (i = witness->Calls.find("step", i)) != std::string::npos; ++i) steps += "|";
    EXPECT_EQ(steps, "|||||");
}

TEST_F(AppTest, TheWindowCanBeTurnedAndRead) {
    m_app.Step();
    EXPECT_EQ(Draw::Read(0, 0, 320, 200).Size(), glm::ivec2(320, 200));
    int resized = 0;
    const Subscription counts = Screen::OnResize.Add([&] { ++resized; });
    m_app.Resize(200, 640);  // higher than it was at first
    m_app.Step(2);
    EXPECT_EQ(resized, 1);
    EXPECT_FALSE(Screen::Landscape());
    EXPECT_EQ(Draw::Read(0, 0, 1000, 1000).Size(), glm::ivec2(200, 640));
    EXPECT_EQ(Draw::Read(0, 639, 1, 1).At(0, 0).A, 1);
}

TEST_F(AppTest, WaitingEnds) {
    int looks = 0;
    EXPECT_TRUE(m_app.StepUntil([&] { return ++looks == 10; }, 5));
    EXPECT_FALSE(m_app.StepUntil([] { return false; }, 0.5));
    EXPECT_FALSE(m_app.Quitting());
    App::Quit();
    EXPECT_TRUE(m_app.StepUntil([&] { return m_app.Quitting(); }, 1));
}

}
