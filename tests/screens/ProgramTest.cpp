// The program itself, as users start it, on a virtual screen.
#include <gtest/gtest.h>

#include "support/WindowApp.h"

namespace {

bool ShowsFirstScreen(bool onWayland) {
    const MemoryScreen screen("1024x600x24");
    setenv("XDG_DATA_HOME", screen.Folder.c_str(), true);
    std::vector<GSubprocess*> started;
    const auto start = [&](auto... command) {
        started.push_back(g_subprocess_new(G_SUBPROCESS_FLAGS_NONE, nullptr, command..., nullptr));
    };
    if (onWayland) {
        setenv("XDG_RUNTIME_DIR", screen.Folder.c_str(), true);
        setenv("WAYLAND_DISPLAY", "test", true);
        setenv("SDL_VIDEODRIVER", "wayland", true);
        start("weston", "--backend=x11-backend.so", "--shell=kiosk-shell.so", "--use-pixman", "--width=1024",
              "--height=600", "--socket=test");
        for (int i = 0; i < 100 && !std::filesystem::exists(screen.Folder / "test"); ++i) usleep(100'000);
    }
    start((std::filesystem::read_symlink("/proc/self/exe").parent_path() / "Brimova").c_str());
    bool shows = false;
    for (int i = 0; i < 100 && !shows && g_subprocess_get_identifier(started.back()); ++i) {
        usleep(200'000);
        shows = screen.Part({5, 5}, {1, 1}).At(0, 0) == Colour::Of(0x4B5A64);  // the bar above the projects
    }
    for (GSubprocess* process : started) {
        g_subprocess_force_exit(process);
        g_subprocess_wait(process, nullptr, nullptr);
    }
    return shows;
}

}

TEST(Program, ShowsItsFirstScreen) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    for (const bool onWayland : {false, true})
        EXPECT_EXIT(std::_Exit(ShowsFirstScreen(onWayland) ? 0 : 1), testing::ExitedWithCode(0), "") << onWayland;
}
