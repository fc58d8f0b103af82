#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>

#include "engine/base/Event.h"
#include "engine/input/Input.h"

union SDL_Event;
class Window;

struct AppOptions {
    std::string Name = "App";           // title of the window and name of the data folder
    std::string Icon = {};              // asset path of the window's SVG icon
    bool Headless = false;              // no visible window; the clock advances only with Step() and the like
    glm::ivec2 Size{1280, 800};         // pixels; a visible window is scaled up on a high-density screen
    float Dpi = 0;                      // density of the simulated screen, for headless use only
    std::filesystem::path Data = {};    // data folder; by default the user's own for this app
    std::filesystem::path Assets = {};  // assets folder; by default searched from the program's folder upwards
};

// The app's window and frame loop. There is one App at a time. Tests and the driver use it headless, frame by frame:
//     App app({.Name = "Brimova", .Headless = true, .Data = folder});
//     app.Open("scene");
//     app.Press(0, {400, 300}); app.Step(); app.Release(0); app.Step(3);
class App {
public:
    explicit App(AppOptions options);
    App(const App&) = delete;
    ~App();  // calls OnQuit of all components, then destroys the scene

    void Open(const std::string& scene);  // loads a template; its elements become the root objects
    void Run();                           // the frame loop of a visible window; returns when the app quits
    static void Quit();                   // asks the app to quit, as closing the window does
    // Cancels quitting, so that the user can read a message first. Does nothing once the desktop has ended.
    static void CancelQuit();
    static inline Event<> OnClose;  // the app is about to quit; a handler may call CancelQuit()
    // Delays quitting while it exists. For work that must not be lost, such as storing a photo.
    class Unfinished {
    public:
        Unfinished() { ++s_unfinished; }
        Unfinished(const Unfinished&) = delete;
        ~Unfinished() { --s_unfinished; }
    };
    static bool Quitting() { return s_quitting && s_unfinished == 0; }

    // --- Simulated input for headless use, processed in the next frame. Points are pixels from the lower left corner;
    // pointer id -1 is the mouse.
    void Step(int frames = 1);  // runs frames of 1/30 s each on the engine's clock
    void Jump(double seconds);  // runs one frame of this length, as if the app had been busy
    void Press(int id, vec2 point);
    void Move(int id, vec2 to);
    void Release(int id);
    void Wheel(float notches);
    void OtherButton(bool down);
    void Type(std::string_view text);
    void Strike(Key key, bool shift = false, bool control = false);
    void KeyDown(Key key, bool shift = false, bool control = false);  // again without KeyUp: a key repeat
    void KeyUp(Key key);
    void Back() { Strike(Key::Escape); }
    void LoseFocus();                                   // as if the user switched to another window
    void Resize(int width, int height, float dpi = 0);  // dpi 0 keeps the present density
    // Gestures that run as many frames as they take.
    void Tap(vec2 point, int id = 0);
    void Tap(std::string_view what) { Tap(PointOf(what)); }
    void Drag(vec2 from, vec2 to, double seconds = 0.2, int id = 0);
    // Runs frames until the condition holds. False if it still does not after `seconds`.
    bool StepUntil(const std::function<bool()>& condition, double seconds);

    // `what` is a displayed text, an object's name, or a path of names such as Content/NextButton. `number` counts
    // several matches from 1.
    bool Shows(std::string_view what) const;
    vec2 PointOf(std::string_view what, int number = 1) const;  // centre of the visible part; throws if not visible
    std::string Tree() const;                                   // all visible objects, formatted by OnScreen::Tree()
    void SavePicture(const std::filesystem::path& file) const;  // takes a screenshot as PNG

private:
    static void End();
    void Frame(double now, bool takesEvents = true);
    void ReadWindow();
    void FollowSize();
    void Take(const SDL_Event& event);
    void TakeWindowEvent(int event);

    static inline App* s_running = nullptr;  // the app whose frame loop runs in Run()
    static inline bool s_quitting = false;
    static inline int s_unfinished = 0;

    AppOptions m_options;
    Window& m_window;
    std::vector<std::function<void()>> m_simulatedInput;  // to be processed in the next frame
    std::map<int, vec2> m_points;                         // last position of each simulated pointer
    bool m_isShortcut = false;  // the last key was a shortcut, so text that it sends is ignored
    bool m_paused = false;      // while the window is minimised
    bool m_uncovered = false;   // the window has lost its content and must be redrawn
};
