// The program itself, as users start it, on a virtual screen.
#include <gtest/gtest.h>

#include <optional>

#include "support/WindowApp.h"

namespace {

bool ShowsFirstScreen(bool onWayland) {
    const MemoryScreen screen("1024x600x24");
    std::optional<WaylandDesktop> desktop;
    if (onWayland) desktop.emplace(screen);
    setenv("XDG_DATA_HOME", screen.Folder.c_str(), true);
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "Brimova";
    GSubprocess* const started = g_subprocess_new(G_SUBPROCESS_FLAGS_NONE, nullptr, program.c_str(), nullptr);
    bool shows = false;
    for (int i = 0; i < 100 && !shows && g_subprocess_get_identifier(started); ++i) {
        usleep(200'000);
        shows = screen.Part({5, 5}, {1, 1}).At(0, 0) == Colour::Of(0x4B5A64);  // the bar above the projects
    }
    g_subprocess_force_exit(started);
    g_subprocess_wait(started, nullptr, nullptr);
    return shows;
}

}

TEST(Program, ShowsItsFirstScreen) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    for (const bool onWayland : {false, true})
        EXPECT_EXIT(std::_Exit(ShowsFirstScreen(onWayland) ? 0 : 1), testing::ExitedWithCode(0), "") << onWayland;
}
