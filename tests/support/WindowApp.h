#pragma once

#include <gio/gio.h>

#include <fstream>

#include "engine/app/App.h"
#include "engine/resources/Assets.h"
#include "engine/resources/Picture.h"
#include "support/TemporaryFolder.h"

// A virtual X screen in memory, for an app with a real window. A process keeps one window until it ends, so each test
// with a window runs in a process of its own.
class MemoryScreen {
public:
    const TemporaryFolder Folder;

    explicit MemoryScreen(const char* extent) {
        const auto pipes = GSubprocessFlags(G_SUBPROCESS_FLAGS_STDOUT_PIPE | G_SUBPROCESS_FLAGS_STDERR_SILENCE);
        m_server = g_subprocess_new(pipes, nullptr, "Xvfb", "-displayfd", "1", "-screen", "0", extent, "-fbdir",
                                    Folder.c_str(), "-nolisten", "tcp", "-terminate", "-nocursor", nullptr);
        if (!m_server) throw std::runtime_error("Xvfb is not installed");
        char number[16] = {};
        g_input_stream_read(g_subprocess_get_stdout_pipe(m_server), number, sizeof number - 1, nullptr, nullptr);
        setenv("DISPLAY", (":" + std::to_string(std::atoi(number))).c_str(), true);
        setenv("SDL_VIDEODRIVER", "x11", true);  // on a tablet, the app prefers the Wayland desktop
    }
    ~MemoryScreen() {
        End();
        g_object_unref(m_server);
    }

    void End() {
        g_subprocess_send_signal(m_server, SIGTERM);
        g_subprocess_wait(m_server, nullptr, nullptr);
        std::filesystem::remove_all(Folder);  // the app exits at once when its X server ends, without destructors
    }

    // Copies a part of the screen from the file in which Xvfb keeps it, in XWD format: big-endian numbers, a colour
    // table, then the rows of pixels from the top.
    Picture Part(glm::ivec2 upperLeft, glm::ivec2 size) const {
        std::ifstream stream(Folder / "Xvfb_screen0", std::ios::binary);
        const std::string file{std::istreambuf_iterator<char>(stream), {}};
        const auto byte = [&](std::size_t at) { return int((unsigned char)(file.at(at))); };
        const auto number = [&](std::size_t index) {
            return byte(index * 4) << 24 | byte(index * 4 + 1) << 16 | byte(index * 4 + 2) << 8 | byte(index * 4 + 3);
        };
        constexpr int COLOUR = 12;  // bytes of an entry in the colour table
        const int pixels = number(0) + number(19) * COLOUR, row = number(12);
        Picture picture(size.x, size.y);
        for (int y = 0; y < size.y; ++y)
            for (int x = 0; x < size.x; ++x) {
                const std::size_t at = pixels + (upperLeft.y + y) * row + (upperLeft.x + x) * 4;
                picture.Set(x, size.y - 1 - y, Colour::Of(byte(at + 2) << 16 | byte(at + 1) << 8 | byte(at)));
            }
        return picture;
    }

private:
    GSubprocess* m_server;
};

// A Wayland desktop on a virtual X screen. Programs that start after it show their windows there.
class WaylandDesktop {
public:
    explicit WaylandDesktop(const MemoryScreen& screen) {
        setenv("XDG_RUNTIME_DIR", screen.Folder.c_str(), true);
        setenv("WAYLAND_DISPLAY", "test", true);
        setenv("SDL_VIDEODRIVER", "wayland", true);
        m_process = g_subprocess_new(G_SUBPROCESS_FLAGS_STDERR_SILENCE, nullptr, "weston", "--backend=x11-backend.so",
                                     "--shell=kiosk-shell.so", "--use-pixman", "--width=1024", "--height=600",
                                     "--socket=test", "--log=/dev/null", nullptr);
        if (!m_process) throw std::runtime_error("weston is not installed");
        for (int i = 0; i < 100 && !std::filesystem::exists(screen.Folder / "test"); ++i) usleep(100'000);
    }
    ~WaylandDesktop() {
        End();
        g_object_unref(m_process);
    }

    void End() {
        g_subprocess_force_exit(m_process);
        g_subprocess_wait(m_process, nullptr, nullptr);
    }

private:
    GSubprocess* m_process;
};

// An app in a real window on a virtual screen, showing the gallery's controls.
class WindowApp {
public:
    MemoryScreen Screen{"1024x600x24"};
    App Running{{.Name = "WindowTest", .Data = Screen.Folder / "data", .Assets = "assets"}};

    WindowApp() {
        Assets::Add("tests/gallery");
        Running.Open("controls");
    }
};
