// The app in a real window on a virtual screen.
#include <SDL.h>
#include <gtest/gtest.h>

#include <csignal>

#include "XServer.h"
#include "engine/app/Window.h"
#include "engine/device/DeviceCamera.h"
#include "engine/device/Screen.h"
#include "engine/draw/Draw.h"
#include "engine/input/Clipboard.h"
#include "engine/resources/Load.h"
#include "engine/resources/Svg.h"
#include "engine/resources/Texture.h"
#include "engine/resources/XmlFile.h"
#include "engine/scene/Scene.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Ui.h"
#include "support/WindowApp.h"

namespace {

int Differences(const Picture& one, const Picture& other) {
    int count = 0;
    for (int y = 0; y < one.Height(); ++y)
        for (int x = 0; x < one.Width(); ++x) count += one.At(x, y) != other.At(x, y);
    return count;
}

void Tell(SDL_WindowEventID what) {
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = what;
    SDL_PushEvent(&event);
}

class User : public Component {
public:
    // Compares the window on the screen with the frame that the app has drawn, in several sizes of the window.
    Routine Look(const MemoryScreen* screen) {
        SDL_Window* const window = SDL_GL_GetCurrentWindow();
        Scene::Get<InputField>()->Edit();  // the caret blinks while frames are compared
        for (const glm::ivec2 size : {glm::ivec2(0), glm::ivec2(700, 500), glm::ivec2(900, 400)}) {
            if (size.x > 0) SDL_SetWindowSize(window, size.x, size.y);
            co_await Seconds{0.7};
            for (bool hadCaret = !Ui::CaretIsSeen(); hadCaret != Ui::CaretIsSeen();) {
                hadCaret = Ui::CaretIsSeen();
                co_await NextFrame{};  // the screen is one frame behind
            }
            XServer::FinishDrawing();
            glm::ivec2 at;
            SDL_GetWindowPosition(window, &at.x, &at.y);
            const Picture seen = screen->Part(at, Screen::Size());
            const int wrong = Differences(seen, Draw::Read(0, 0, seen.Width(), seen.Height()));
            std::cerr << seen.Width() << "x" << seen.Height() << ": " << wrong << " wrong\n";
        }
        App::Quit();
    }

    Routine Write(App* app, std::function<void()> end) {
        const auto field = Scene::Get<InputField>();
        field->OnEditEnd.Add(this, [](const std::string& text) { std::cerr << "stored " << text << "\n"; });
        App::OnClose.Add(this, [] { std::cerr << "closes\n"; });
        field->EditAll();
        app->Type("Küche");
        co_await Seconds{0.2};
        end();
        for (int i = 0; i < 30; ++i) co_await NextFrame{};  // counts frames, as the machine may be slow
        std::cerr << "Waited\n";
        App::Quit();
    }

    Routine LogOut(WaylandDesktop* desktop) {
        App::OnClose.Add(this, [] { App::CancelQuit(); });  // as while the app asks the user something
        co_await NextFrame{};
        desktop->End();
    }

    Routine Fail() {
        co_await NextFrame{};  // until the app runs
        XServer::FreeMissingPixmap();
        Clipboard::SetText("Küche");
        XServer::AskForClipboardAndLeave();
        co_await Seconds{0.5};
        std::cerr << "works on";
        App::Quit();
    }

    Routine Strike() {
        co_await Seconds{0.2};
        for (const char* key : {"dead_acute", "e", "4"}) {
            Tell(SDL_WINDOWEVENT_FOCUS_GAINED);  // the app reads it together with the key
            XServer::StrikeKey(key);
            for (int i = 0; i < 30; ++i) {
                co_await NextFrame{};
                for (const Stroke& stroke : Input::Strokes()) std::cerr << stroke.Text;
            }
        }
        App::Quit();
    }

    Routine Upgrade(std::filesystem::path assets) {
        co_await Seconds{1};
        co_await NextFrame{};  // by now the app has been idle, even on a busy machine
        std::filesystem::remove_all(assets);
        const bool works =
            Load<XmlFile>("Prefabs/GUI/Controls/RadioPicker") && Load<Svg>("phone") && Load<Texture>("Textures/hatch");
        std::cerr << (works ? "works on" : "lost");
        App::Quit();
    }

    Routine Rest() {
        XServer::BeginScreenSaverAfterASecond();
        Tell(SDL_WINDOWEVENT_FOCUS_LOST);
        for (int i = 0; i < 100 && !XServer::IsScreenSaverOn(); ++i) co_await Seconds{0.1};
        std::cerr << (XServer::IsScreenSaverOn() ? "dark" : "lit");
        App::Quit();
    }
};
REGISTER_COMPONENT(User)

// Runs the app until the user quits it.
void RunApp(Routine (User::*does)()) {
    WindowApp app;
    const auto user = Scene::New("User")->Add<User>();
    user->Start((user.Raw()->*does)());
    app.Running.Run();
}

// Each test opens its window in a child process and checks what the process prints. The process ends with _Exit,
// without the leak check, which sometimes crashes while a thread of the graphics driver ends.
TEST(WindowTest, ShowsItsPictureInEverySize) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto look = [] {
        WindowApp app;
        const auto user = Scene::New("User")->Add<User>();
        user->Start(user->Look(&app.Screen));
        app.Running.Run();
    };
    EXPECT_EXIT((look(), std::_Exit(0)), testing::ExitedWithCode(0),
                "1024x600: 0 wrong\n700x500: 0 wrong\n900x400: 0 wrong\n");
}

TEST(WindowTest, StoresOpenTextHoweverTheAppEnds) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto write = [](auto end) {
        WindowApp app;
        const auto user = Scene::New("User")->Add<User>();
        user->Start(user->Write(&app.Running, [&] { end(app); }));
        app.Running.Run();
    };
    const auto leave = [](WindowApp&) { Tell(SDL_WINDOWEVENT_FOCUS_LOST); };
    const auto closeTerminal = [](WindowApp&) { std::raise(SIGHUP); };
    const auto loseWindow = [](WindowApp&) { XServer::DestroyWindows(); };
    const auto loseScreen = [](WindowApp& app) { app.Screen.End(); };
    const auto ended = testing::ExitedWithCode(0), screenless = testing::ExitedWithCode(1);
    EXPECT_EXIT((write(leave), std::_Exit(0)), ended, "stored Küche\nWaited\n");
    EXPECT_EXIT((write(closeTerminal), std::_Exit(0)), ended, "^[^W]*closes\nstored Küche\n$");
    EXPECT_EXIT(write(loseWindow), screenless, "^[^W]*closes\nstored Küche\nX Error");
    EXPECT_EXIT(write(loseScreen), screenless, "^[^W]*closes\nstored Küche\n$");
}

TEST(WindowTest, EndsWithItsWaylandDesktop) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto logOut = [] {
        const MemoryScreen screen("1024x600x24");
        WaylandDesktop desktop(screen);
        App app({.Name = "WindowTest", .Data = screen.Folder / "data", .Assets = "assets"});
        const auto user = Scene::New("User")->Add<User>();
        user->Start(user->LogOut(&desktop));
        alarm(20);
        app.Run();
    };
    EXPECT_EXIT((logOut(), std::_Exit(0)), testing::ExitedWithCode(0), "");
}

TEST(WindowTest, SurvivesRequestsAboutWhatIsGone) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT((RunApp(&User::Fail), std::_Exit(0)), testing::ExitedWithCode(0), "^works on$");
}

TEST(WindowTest, TakesAccentsAndDigitsWithoutATextField) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT((RunApp(&User::Strike), std::_Exit(0)), testing::ExitedWithCode(0), "^é4$");
}

TEST(WindowTest, LetsTheScreenGoDarkWhileAnotherWindowIsInUse) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT((RunApp(&User::Rest), std::_Exit(0)), testing::ExitedWithCode(0), "^dark$");
}

TEST(WindowTest, WorksOnDuringAnUpgrade) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto upgrade = [] {
        const MemoryScreen screen("1024x600x24");
        const std::filesystem::path assets = screen.Folder / "assets";
        std::filesystem::copy("assets", assets, std::filesystem::copy_options::recursive);
        App app({.Name = "WindowTest", .Data = screen.Folder / "data", .Assets = assets});
        const auto user = Scene::New("User")->Add<User>();
        user->Start(user->Upgrade(assets));
        app.Run();
    };
    EXPECT_EXIT((upgrade(), std::_Exit(0)), testing::ExitedWithCode(0), "^works on$");
}

TEST(WindowTest, UsesTheDesktopsTextScaleIfTheMonitorHasNoSize) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto open = [] {
        const MemoryScreen screen("1024x600x24");
        XServer::SetTextDpi(144);
        const App app({.Name = "WindowTest", .Data = screen.Folder / "data", .Assets = "assets"});
        std::cerr << Screen::Dpi() << " dpi";
    };
    EXPECT_EXIT((open(), std::_Exit(0)), testing::ExitedWithCode(0), "^144 dpi");
}

TEST(WindowTest, IsTheParentOfDesktopDialogs) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto open = [] {
        const WindowApp app;
        std::ostringstream name;
        name << "x11:" << std::hex << XServer::OnlyWindow();
        std::cerr << (DeviceCamera::Window == name.str() ? "it is named" : DeviceCamera::Window);
    };
    EXPECT_EXIT((open(), std::_Exit(0)), testing::ExitedWithCode(0), "it is named");
}

TEST(WindowTest, NeedsAScreen) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto open = [](const char* display) {
        setenv("DISPLAY", display, true);
        setenv("WAYLAND_DISPLAY", "/nowhere", true);
        const TemporaryFolder data;
        try {
            App app({.Name = "WindowTest", .Data = data, .Assets = "assets"});
        } catch (const Window::NoScreen&) {
            std::cerr << "no screen";
        }
    };
    for (const char* display : {"", ":nowhere"})
        EXPECT_EXIT((open(display), std::_Exit(0)), testing::ExitedWithCode(0), "no screen");
}

}
