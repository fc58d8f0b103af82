#pragma once

#include <SDL_rect.h>

#include <optional>
#include <stdexcept>
#include <string>

#include "engine/resources/Picture.h"

struct SDL_Keysym;
struct SDL_Window;

// The window, visible or hidden, and its OpenGL context. The process has one, which lives until the process ends: so
// textures and shaders outlive an App, and tests can create one App after another.
class Window {
public:
    struct NoScreen : std::runtime_error {
        using runtime_error::runtime_error;
    };
    // Creates the window at the first call. Throws NoScreen without a display, and another error without OpenGL ES 3.
    static Window& Open(const std::string& title, glm::ivec2 size, bool visible);

    // Shows a fatal error in a system message box, as the app's own screens are not available then.
    static void Tell(const std::string& title, const std::string& text);

    glm::ivec2 Pixels() const;  // size of the framebuffer
    glm::ivec2 Points() const;  // size in the window system's units, in which mouse positions are given too
    float Dpi() const;
    void SetIcon(const Picture& picture);
    // Opens the on-screen keyboard for the text field with this box, in pixels. Without a field, closes the keyboard.
    // `again` does so even if it should be open or closed already.
    void UpdateTextInput(const std::optional<Area>& field, bool again);
    // What a key types without Shift, unless an SDL_TEXTINPUT event tells it. On Wayland, SDL 3 sends such events only
    // for a text field.
    std::string TextOf(const SDL_Keysym& key) const;
    void KeepScreenLit(bool lit);
    void Raise();  // brings the window to the front, even if it is minimised
    void Show();   // presents the frame that has been drawn

private:
    Window(const std::string& title, glm::ivec2 size, bool visible);
    bool Resize(glm::ivec2 size);  // size in pixels; false if the screen is too small for it

    SDL_Window* m_window;
    SDL_Rect m_textRect{};
    float m_textDpi = 0;
    int m_shift = 0;  // of m_textRect, in points
    bool m_takesText = false;
};
