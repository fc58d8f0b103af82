#include "engine/app/Window.h"

#include <SDL.h>

#include <stdexcept>

Window& Window::Open(const std::string& title, glm::ivec2 size, bool visible) {
    static Window& window = *new Window(title, size, visible);
    if (visible) window.Resize(size);
    return window;
}

Window::Window(const std::string& title, glm::ivec2 size, bool visible) {
    const auto need = [](bool good, const char* what) {
        if (!good) throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
    };
    if (!visible) {
        size = glm::ivec2(16);  // nobody looks at it; pictures are read from the engine's own framebuffer
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        setenv("LIBGL_ALWAYS_SOFTWARE", "1", true);  // the same picture on every machine
    }
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // nothing arrives twice
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
    need(SDL_Init(SDL_INIT_VIDEO) == 0, "no screen");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // the engine draws into a framebuffer of its own
    m_window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                                SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    need(m_window, "no window");
    need(SDL_GL_CreateContext(m_window), "no OpenGL ES 3");
    SDL_GL_SetSwapInterval(0);
}

glm::ivec2 Window::Pixels() const {
    glm::ivec2 size;
    SDL_GL_GetDrawableSize(m_window, &size.x, &size.y);
    return size;
}

glm::ivec2 Window::Points() const {
    glm::ivec2 size;
    SDL_GetWindowSize(m_window, &size.x, &size.y);
    return size;
}

float Window::Dpi() const {
    float dpi = 0;
    return SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(m_window), &dpi, nullptr, nullptr) == 0 ? dpi : 0;
}

void Window::Resize(glm::ivec2 size) { SDL_SetWindowSize(m_window, size.x, size.y); }
void Window::Show() { SDL_GL_SwapWindow(m_window); }
