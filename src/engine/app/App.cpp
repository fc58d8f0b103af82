#include "engine/app/App.h"

#include <SDL.h>

#include <chrono>
#include <ctime>
#include <fstream>
#include <stdexcept>
#include <thread>

#include "engine/app/Heap.h"
#include "engine/app/OnScreen.h"
#include "engine/app/Wayland.h"
#include "engine/app/Window.h"
#include "engine/app/X11.h"
#include "engine/base/Clock.h"
#include "engine/base/DevLog.h"
#include "engine/device/Machine.h"
#include "engine/device/Paths.h"
#include "engine/device/PendingOperation.h"
#include "engine/device/Screen.h"
#include "engine/device/Secret.h"
#include "engine/draw/Draw.h"
#include "engine/input/Feed.h"
#include "engine/input/Gesture.h"
#include "engine/resources/Load.h"
#include "engine/resources/Svg.h"
#include "engine/scene/RoutineRun.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Ui.h"

namespace {

using SystemClock = std::chrono::steady_clock;
constexpr double FRAME = 1.0 / 30, LEAST_FRAME = 1.0 / 60;  // seconds: usual frame, shortest one while events arrive
constexpr double IDLE_SECONDS = 0.25;                       // seconds until the app idles, and longest idle frame

double SystemNow() { return std::chrono::duration<double>(SystemClock::now().time_since_epoch()).count(); }
void Sleep(double seconds) { std::this_thread::sleep_for(std::chrono::duration<double>(seconds)); }

// Whether a finger has tapped the screen in this frame.
bool AnyTap() {
    return std::ranges::any_of(Input::Touches(), [](const Pointer& finger) {
        return finger.Phase == Phase::Ended && glm::distance(finger.Position, finger.PressedAt) < Input::DragThreshold;
    });
}

// The function that a number-block key has without Num Lock, such as an arrow. Other keys stay as they are.
Key ArrowOf(SDL_Keycode key) {
    switch (key) {
        case SDLK_KP_1: return Key::End;
        case SDLK_KP_2: return Key::Down;
        case SDLK_KP_3: return Key::PageDown;
        case SDLK_KP_4: return Key::Left;
        case SDLK_KP_6: return Key::Right;
        case SDLK_KP_7: return Key::Home;
        case SDLK_KP_8: return Key::Up;
        case SDLK_KP_9: return Key::PageUp;
        case SDLK_KP_PERIOD: return Key::Delete;
        default: return Key(key);
    }
}

// The Latin letter at the place of a Cyrillic or Greek key, so that shortcuts such as Control+C work on all keyboards.
SDL_Keycode LetterOf(const SDL_Keysym& keysym) {
    const bool isForeign = keysym.sym > 0xFF && !(keysym.sym & SDLK_SCANCODE_MASK);
    const bool isLetter = keysym.scancode >= SDL_SCANCODE_A && keysym.scancode <= SDL_SCANCODE_Z;
    return isForeign && isLetter ? SDLK_a + (keysym.scancode - SDL_SCANCODE_A) : keysym.sym;
}

// A number-block key counts as an arrow unless it types text. On X11 an input method may send the text too late to be
// seen here, but SDL always knows the state of Num Lock.
Key KeyOf(const SDL_Keysym& keysym) {
    SDL_Event next;
    const bool writes =
        SDL_PeepEvents(&next, 1, SDL_PEEKEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT) == 1 && next.type == SDL_TEXTINPUT;
    const bool writesLater =
        SDL_GetCurrentVideoDriver() == std::string_view("x11") && (keysym.mod & KMOD_NUM) && !(keysym.mod & KMOD_SHIFT);
    const SDL_Keycode key = LetterOf(keysym);
    return writes || writesLater ? Key(key) : ArrowOf(key);
}

// Runs before the window is created, as Paths::Open throws if another process uses the data folder.
AppOptions OpenPaths(AppOptions options) {
    Heap::UseHugePages();
    Paths::Open(options.Name, options.Data, options.Assets);
    return options;
}

}

App::App(AppOptions options)
    : m_options(OpenPaths(std::move(options))),
      m_window(Window::Open(m_options.Name, m_options.Size, !m_options.Headless)) {
    Draw::OnlyWhenRead = m_options.Headless;
    if (m_options.Headless) {
        Secret::ForThisRunOnly();
        Machine::This().Kind = Machine::Type::Desktop;  // tests give the same result on a tablet
        Machine::This().IsConvertible = false;
    }
    Assets::Open(Paths::Assets());
    if (!m_options.Headless && !m_options.Icon.empty())
        if (const auto icon = Load<Svg>(m_options.Icon)) m_window.SetIcon(icon->Draw(glm::ivec2(128)));
    SDL_FlushEvent(SDL_QUIT);
    s_quitting = false;
    ReadWindow();
    FollowSize();
}

App::~App() { End(); }

void App::End() {
    s_running = nullptr;
    SceneFrame::Quit();
    Input::Feed::Cancel();
}

void App::Open(const std::string& scene) {
    const auto found = Load<Template>(scene);
    if (!found) throw std::runtime_error("the scene '" + scene + "' cannot be read");
    Scene::Open(*found);
}

void App::Run() {
    s_running = this;
    X11::SetDisplayLostHandler([] {  // the X server may end first, as at a logout
        if (!std::exchange(s_running, nullptr)) return;
        OnClose.Raise();
        End();
    });
    const double start = SystemNow() - Clock::Now();
    const auto now = [&] { return SystemNow() - start; };
    double lastActivity = now();
    const auto next = [&](bool takesEvents) {
        const double time = now();
        const unsigned changes = Scene::Changes();
        Frame(time, takesEvents);
        if (changes != Scene::Changes() || PendingOperation::Any() || Input::AnyHeld()) lastActivity = time;
    };
    next(true);
    Heap::KeepPicturesOffHeap();
    bool keepsAssets = false;
    while (!Quitting()) {
        next(true);
        const bool isIdle = Clock::Now() - lastActivity > IDLE_SECONDS;
        if (isIdle && !std::exchange(keepsAssets, true)) Assets::KeepContents();
        const double end = Clock::Now() + (isIdle ? std::clamp(RoutineRun::UntilNext(), FRAME, IDLE_SECONDS) : FRAME);
        const int milliseconds = std::max(0, int(std::ceil((end - now()) * 1000)));
        if (!SDL_WaitEventTimeout(nullptr, milliseconds)) continue;
        if (isIdle)
            next(false);  // advances the clock; otherwise an animation started by the event would begin with a jump
        else
            Sleep(lastActivity + LEAST_FRAME - now());
        lastActivity = now();
    }
}

void App::Quit() {
    SDL_Event event{.type = SDL_QUIT};
    SDL_PushEvent(&event);
}

void App::CancelQuit() {
    if (Wayland::IsGone()) return;  // nobody can answer a question
    if (std::exchange(s_quitting, false) && s_running) s_running->m_window.Raise();
}

void App::Step(int frames) {
    for (; frames > 0; --frames) Frame(Clock::Now() + FRAME);
}

void App::Jump(double seconds) { Frame(Clock::Now() + seconds); }

void App::Move(int id, vec2 to) {
    m_simulatedInput.push_back([=] { Input::Feed::Move(id, to); });
    m_points[id] = to;
}

void App::Press(int id, vec2 point) {
    m_simulatedInput.push_back([=] { Input::Feed::Press(id, point); });
    m_points[id] = point;
}

void App::Release(int id) {
    m_simulatedInput.push_back([=, point = m_points[id]] { Input::Feed::Release(id, point); });
}

void App::Tap(vec2 point, int id) {
    Press(id, point);
    Step();
    Release(id);
    Step();
}

void App::Drag(vec2 from, vec2 to, double seconds, int id) {
    Press(id, from);
    Step();
    const int frames = std::max(1, int(std::lround(seconds / FRAME)));
    for (int i = 1; i <= frames; ++i) {
        Move(id, glm::mix(from, to, float(i) / float(frames)));
        Step();
    }
    Release(id);
    Step();
}

void App::Wheel(float notches) {
    m_simulatedInput.push_back([=] { Input::Feed::Wheel(notches); });
}

void App::OtherButton(bool down) {
    m_simulatedInput.push_back([=] { Input::Feed::OtherButton(down); });
}

void App::Type(std::string_view text) {
    m_simulatedInput.push_back([text = std::string(text)] { Input::Feed::Text(text); });
}

void App::Strike(Key key, bool shift, bool control) {
    KeyDown(key, shift, control);
    KeyUp(key);
}

void App::KeyDown(Key key, bool shift, bool control) {
    m_simulatedInput.push_back([=] { Input::Feed::KeyDown(key, shift, control); });
}

void App::KeyUp(Key key) {
    m_simulatedInput.push_back([=] { Input::Feed::KeyUp(key); });
}

void App::LoseFocus() {
    m_simulatedInput.push_back([this] { TakeWindowEvent(SDL_WINDOWEVENT_FOCUS_LOST); });
}

void App::Resize(int width, int height, float dpi) {
    m_options.Size = {width, height};
    if (dpi > 0) m_options.Dpi = dpi;
}

bool App::StepUntil(const std::function<bool()>& condition, double seconds) {
    const double end = Clock::Now() + seconds, realEnd = SystemNow() + seconds;
    while (!condition()) {
        const bool waitsForOthers = PendingOperation::Any();
        if (Clock::Now() >= end && (!waitsForOthers || SystemNow() >= realEnd)) return false;
        Step();
        if (waitsForOthers) Sleep(0.001);
    }
    return true;
}

bool App::Shows(std::string_view what) const { return !OnScreen::Named(what).empty(); }

vec2 App::PointOf(std::string_view what, int number) const {
    const auto things = OnScreen::Named(what);
    if (number < 1 || number > int(things.size()))
        throw std::runtime_error("\"" + std::string(what) + "\"" +
                                 (things.empty() ? "" : " number " + std::to_string(number)) + " is not shown");
    return things[number - 1].Seen.Centre();
}

std::string App::Tree() const { return OnScreen::Tree(); }

void App::SavePicture(const std::filesystem::path& file) const {
    const glm::ivec2 size = Screen::Size();
    std::ofstream stream(file, std::ios::binary);
    stream << Draw::Read(0, 0, size.x, size.y).EncodePng();
    stream.close();
    if (!stream) throw std::runtime_error("the picture " + file.string() + " cannot be written");
}

void App::Frame(double now, bool takesEvents) {
    Clock::Advance(now - Clock::Now());
    tzset();  // the user may have chosen another time zone
    if (takesEvents) ReadWindow();
    for (const auto& give : std::exchange(m_simulatedInput, {})) give();
    Input::Feed::BeginFrame();
    if (takesEvents) FollowSize();

    SceneFrame::StartPending();
    Ui::HandleInput();
    while (Clock::NextFixedStep()) {
        SceneFrame::FixedStep();
        SceneFrame::Routines(WaitKind::FixedStep);
    }

    SceneFrame::StartPending();
    SceneFrame::Frame();
    SceneFrame::Routines(WaitKind::Frame);
    SceneFrame::LateFrame();
    SceneFrame::FreeDestroyed();

    SceneFrame::StartPending();
    Ui::Layout();
    const bool isDrawn =
        m_options.Headless ? Draw::Frame() : !m_paused && Draw::FrameInWindow(std::exchange(m_uncovered, false));
    SceneFrame::Routines(WaitKind::EndOfFrame);
    // The desktop moves the window to show the text, but must not move it under a finger that selects or scrolls. A tap
    // also opens an on-screen keyboard that the user has closed. This comes before Show(), as GNOME 50 learns the place
    // of the text only together with a frame.
    const bool isTapped = AnyTap();
    if (!m_options.Headless && (isTapped || !Input::Strokes().empty() || !Input::AnyHeld()))
        m_window.UpdateTextInput(Ui::EditedFieldBox(), isTapped);
    if (isDrawn) m_window.Show();
}

void App::ReadWindow() {
    SDL_Event event;
    // SDL_PollEvent would not do: after SDL_WaitEventTimeout has found an event, its first call reports none.
    SDL_PumpEvents();
    while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT) > 0) Take(event);
}

void App::FollowSize() {
    const glm::ivec2 before = Screen::Size();
    try {
        if (m_options.Headless)
            Screen::Set(m_options.Size, m_options.Dpi);
        else
            Screen::Set(m_window.Pixels(), m_window.Dpi());
    } catch (...) {
        Scene::Report("a handler of Screen::OnResize");
    }
    if (Screen::Size() != before) Input::Feed::CancelPointers();
}

void App::Take(const SDL_Event& event) {
    const glm::ivec2 pixels = m_window.Pixels();
    const auto mouseAt = [&](int x, int y) {
        const vec2 points(m_window.Points());
        return vec2(x, points.y - 1 - float(y)) * (vec2(pixels) / points);
    };
    const vec2 finger = vec2(event.tfinger.x, 1 - event.tfinger.y) * vec2(pixels - 1);
    const bool left = event.button.button == SDL_BUTTON_LEFT;
    const SDL_Keymod keys = SDL_Keymod(event.key.keysym.mod);
    if (event.type == SDL_KEYDOWN || event.type == SDL_KEYUP) {
        // Text sent by a shortcut is ignored. Right Alt is no shortcut, as it types characters such as "@". Control
        // sends text only with Cyrillic and Greek letters; with Latin ones, text comes from an input method.
        const bool isForeign = LetterOf(event.key.keysym) != event.key.keysym.sym;
        m_isShortcut = keys & (KMOD_LALT | KMOD_GUI | (isForeign ? KMOD_CTRL : 0));
    }

    switch (event.type) {
        case SDL_QUIT:
            Input::Feed::CallInOrder([] {
                s_quitting = true;
                OnClose.Raise();
            });
            break;
        case SDL_WINDOWEVENT: TakeWindowEvent(event.window.event); break;
        case SDL_MOUSEMOTION: Input::Feed::Move(-1, mouseAt(event.motion.x, event.motion.y)); break;
        case SDL_MOUSEBUTTONDOWN:
            if (left)
                Input::Feed::Press(-1, mouseAt(event.button.x, event.button.y));
            else
                Input::Feed::OtherButton(true);
            break;
        case SDL_MOUSEBUTTONUP:
            if (left)
                Input::Feed::Release(-1, mouseAt(event.button.x, event.button.y));
            else
                Input::Feed::OtherButton(false);
            break;
        case SDL_MOUSEWHEEL: Input::Feed::Wheel(event.wheel.preciseY); break;
        case SDL_FINGERDOWN:
            // On Wayland, SDL 2.26 also reports fingers on the title bar: without the window, and at a wrong place.
            if (event.tfinger.windowID) Input::Feed::Press(event.tfinger.fingerId, finger);
            break;
        case SDL_FINGERMOTION: Input::Feed::Move(event.tfinger.fingerId, finger); break;
        case SDL_FINGERUP: Input::Feed::Release(event.tfinger.fingerId, finger); break;
        case SDL_USEREVENT: Input::Feed::CallInOrder(Input::Feed::CancelPointers); break;  // see Wayland::Watch
        case SDL_KEYDOWN: {
            const std::string text = m_window.TextOf(event.key.keysym);
            text.empty() ? Input::Feed::KeyDown(KeyOf(event.key.keysym), keys & KMOD_SHIFT, keys & KMOD_CTRL)
                         : Input::Feed::Text(text);
            break;
        }
        case SDL_KEYUP:  // releases both possible keys, as Shift or Num Lock may have changed since the press
            Input::Feed::KeyUp(Key(LetterOf(event.key.keysym)));
            Input::Feed::KeyUp(ArrowOf(event.key.keysym.sym));
            break;
        case SDL_TEXTINPUT:
            if (!m_isShortcut) Input::Feed::Text(event.text.text);
            break;
    }
}

void App::TakeWindowEvent(int event) {
    switch (event) {
        case SDL_WINDOWEVENT_EXPOSED: m_uncovered = true; break;
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_MAXIMIZED:
        case SDL_WINDOWEVENT_RESTORED:  // after minimising or maximising
            if (const bool paused = event == SDL_WINDOWEVENT_MINIMIZED; std::exchange(m_paused, paused) != paused)
                SceneFrame::Pause(paused);
            break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            m_window.KeepScreenLit(true);
            Input::Feed::CallInOrder([this] {
                // SDL has opened the on-screen keyboard. In order, as this call drops text that was not read yet.
                m_window.UpdateTextInput(Ui::EditedFieldBox(), true);
                SceneFrame::Focus(true);
            });
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            m_window.KeepScreenLit(false);  // a laptop that is left must be able to lock itself
            Input::Feed::CallInOrder([] {
                Input::Feed::Cancel();
                SceneFrame::Focus(false);
            });
            break;
    }
}
