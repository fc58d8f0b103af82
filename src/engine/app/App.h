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
    std::string Name = "App";           // names the window and the data folder
    std::string Icon = {};              // of the window, an Svg
    bool Headless = false;              // no visible window, and a clock that moves on only by Step()
    glm::ivec2 Size{1280, 800};         // pixels; a visible window grows with the density of the screen
    float Dpi = 0;                      // without a window, of the screen that it would have
    std::filesystem::path Data = {};    // default: the user's data folder for this app
    std::filesystem::path Assets = {};  // default: beside the program or above it
};

// The window and the frame loop. Without a window the same app is used step by step, by tests and by the driver:
//     App app({.Name = "Brimova", .Headless = true, .Data = folder});
//     app.Open("scene");
//     app.Press(0, {400, 300}); app.Step(); app.Release(0); app.Step(3);
// There is one at a time.
class App {
public:
    explicit App(AppOptions options);
    App(const App&) = delete;
    ~App();  // OnQuit, and the end of the scene

    void Open(const std::string& scene);  // a template whose elements become the root objects
    void Run();                           // with a window: returns when the app has been ended
    static void Quit();                   // ends it after this frame, as closing the window does
    static void Stay();                   // after all: there is something to tell
    static inline Event<> OnClose;        // the user ends it, and can still be told something
    // Held by work that the user would miss: the app ends after it.
    class Unfinished {
    public:
        Unfinished() { ++s_unfinished; }
        Unfinished(const Unfinished&) = delete;
        ~Unfinished() { --s_unfinished; }
    };
    static bool Quitting() { return s_quitting && s_unfinished == 0; }

    // --- For use without a window. Points are pixels from the lower left corner; id -1 is the mouse. What is given
    // here arrives in the next frame.
    void Step(int frames = 1);  // each is 1/30 s of the engine's clock
    void Jump(double seconds);  // as if the app was busy for so long
    void Press(int id, vec2 point);
    void Move(int id, vec2 to);
    void Release(int id);
    void Wheel(float notches);
    void OtherButton(bool down);
    void Type(std::string_view text);
    void Strike(Key key, bool shift = false, bool control = false);
    void KeyDown(Key key, bool shift = false, bool control = false);  // again while it is held: a repetition
    void KeyUp(Key key);
    void Back() { Strike(Key::Escape); }
    void LoseFocus();                                   // to another window
    void Resize(int width, int height, float dpi = 0);  // 0: as before
    // These step until they are done.
    void Tap(vec2 point, int id = 0);
    void Tap(std::string_view what) { Tap(PointOf(what)); }
    void Drag(vec2 from, vec2 to, double seconds = 0.2, int id = 0);
    // Steps until the condition holds; false if it does not within so many seconds.
    bool StepUntil(const std::function<bool()>& condition, double seconds);

    // By a shown text, an object's name, or a path like Content/NextButton.
    bool Shows(std::string_view what) const;
    vec2 PointOf(std::string_view what, int number = 1) const;  // the middle of what is seen of it; throws if it is not
    std::string Tree() const;  // what is shown: names, kinds, texts, and boxes in pixels from the upper left
    void SavePicture(const std::filesystem::path& file) const;  // PNG

private:
    static void End();
    void Frame(double now, bool takesEvents = true);
    void ReadWindow();
    void FollowSize();
    void Take(const SDL_Event& event);
    void TakeWindowEvent(int event);
    void Pause(bool paused);

    static inline App* s_running = nullptr;  // in a window
    static inline bool s_quitting = false;
    static inline int s_unfinished = 0;

    AppOptions m_options;
    Window& m_window;
    std::vector<std::function<void()>> m_given;  // input for the next frame
    std::map<int, vec2> m_points;                // where its pointers are
    bool m_isShortcut = false;                   // what the last key writes is no text
    bool m_paused = false;                       // minimised
    bool m_uncovered = false;                    // the window has to be shown again
};
