#include <chrono>
#include <thread>

#include "engine/scene/Scene.h"
#include "support/WindowApp.h"
#include "ui/popups/UserMessages.h"

namespace {

class LongWork : public Component {
public:
    Routine Begin(const MemoryScreen* screen) {
        using std::chrono::milliseconds;
        const auto middle = [screen] { return screen->Part({512, 300}, {1, 1}).At(0, 0); };
        co_await Seconds{0.5};
        const auto before = middle();
        const LoadingScreen loading("Lade Haus");
        co_await NextFrame{};
        std::this_thread::sleep_for(milliseconds(600));
        co_await NextFrame{};  // in which it appears, but is not drawn yet
        for (int i = 0; i < 200 && middle() == before; ++i) {
            std::this_thread::sleep_for(milliseconds(10));
            LoadingScreen::WorkGoesOn();
        }
        std::cerr << (middle() == before ? "not seen" : "seen");
        App::Quit();
    }
};
REGISTER_COMPONENT(LongWork)

TEST(LoadingScreenTest, IsSeenWhileWorkIsDoneInOneGo) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto load = [] {
        Messages::ToUser = std::make_unique<UserMessages>();
        WindowApp app;
        const auto work = Scene::New("LongWork")->Add<LongWork>();
        work->Start(work->Begin(&app.Screen));
        app.Running.Run();
    };
    EXPECT_EXIT((load(), std::_Exit(0)), testing::ExitedWithCode(0), "^seen");
}

}
