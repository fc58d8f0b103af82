#pragma once

#include <SDL_rect.h>

#include <optional>
#include <stdexcept>
#include <string>

#include "engine/resources/Picture.h"

struct SDL_Window;

// The window with its OpenGL context. There is one for the process, visible or not, and it stays until the process
// ends: what is on the graphics card survives an App, so that tests can make one after the other.
class Window {
public:
    struct NoScreen : std::runtime_error {
        using runtime_error::runtime_error;
    };
    // Throws NoScreen, or another error when there is no OpenGL ES 3.
    static Window& Open(const std::string& title, glm::ivec2 size, bool visible);

    // A box of its own, for when there is no app that could say it.
    static void Tell(const std::string& title, const std::string& text);

    glm::ivec2 Pixels() const;  // size of its picture
    glm::ivec2 Points() const;  // its size as the system counts, also for the mouse
    float Dpi() const;
    void SetIcon(const Picture& picture);
    void TakeText(const std::optional<Area>& field);  // asks for the on-screen keyboard, or sends it away
    void KeepScreenLit(bool lit);
    void Raise();  // also from the taskbar
    void Show();   // what was drawn into it

private:
    Window(const std::string& title, glm::ivec2 size, bool visible);
    bool Resize(glm::ivec2 size);  // as well as the screen has room; whether it has enough

    SDL_Window* m_window;
    SDL_Rect m_textRect{};
    float m_textDpi = 0;
    bool m_takesText = false;
};
