#include "driver/Driver.h"

#include <SDL_keyboard.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <csignal>
#include <iostream>
#include <optional>
#include <stdexcept>
#include <utility>

#include "driver/HiddenScreens.h"
#include "driver/Query.h"
#include "driver/Reports.h"
#include "engine/base/Clock.h"
#include "engine/device/DeviceCamera.h"
#include "engine/device/Paths.h"
#include "engine/device/PendingOperation.h"
#include "engine/device/Screen.h"

namespace {

constexpr double PATIENCE = 10;          // seconds to wait for something to appear or to go
constexpr double LONGEST_SLIDE = 1;      // seconds to wait for animations, as some never end
constexpr int FRAMES_AFTER_COMMAND = 2;  // frames to run after a command, so that the screen shows its result

std::optional<double> Number(std::string_view text) {
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    const bool isWhole = error == std::errc() && end == text.data() + text.size();
    return isWhole && std::abs(number) < 1e6 ? std::optional(number) : std::nullopt;  // NaN fails the comparison
}

// A camera that delivers the files named by "photos" commands since its last use. Without any, it cannot be opened.
class ScriptCamera : public DeviceCamera {
public:
    static inline std::vector<PictureFile> Files;
    bool Open(bool, bool, Answers answers) override {
        if (Files.empty()) return false;
        answers.Taken(std::exchange(Files, {}));
        return true;
    }
};

// Cuts off a comment: a "#" between blanks, outside quotation marks, and what follows.
std::string_view WithoutComment(std::string_view line) {
    bool isQuoted = false;
    for (std::size_t i = 0; i < line.size(); ++i) {
        if (line[i] == '"') isQuoted = !isQuoted;
        const bool isBegin = i == 0 || line[i - 1] == ' ' || line[i - 1] == '\t';
        const bool isEnd = i + 1 == line.size() || line[i + 1] == ' ';
        if (line[i] == '#' && !isQuoted && isBegin && (isEnd || i == 0)) return line.substr(0, i);
    }
    return line;
}

double Within(double seconds) {
    if (!(seconds >= 0 && seconds <= 3600)) throw std::runtime_error("a time is at least 0 and at most an hour");
    return seconds;
}

int FramesIn(double seconds) { return int(std::lround(Within(seconds) * 30)); }

}

// The words of a command line, read one after the other.
class Driver::Words {
public:
    explicit Words(std::string_view line) : m_rest(line) { Skip(); }

    bool Empty() const { return m_rest.empty(); }
    bool Quoted() const { return m_rest.starts_with('"'); }
    std::string_view Rest() {
        if (Empty()) throw std::runtime_error("something is missing at the end");
        return std::exchange(m_rest, {});
    }

    // Reads the next word, or the text between quotation marks.
    std::string_view Next() {
        if (Empty()) throw std::runtime_error("something is missing at the end");
        const bool quoted = m_rest.front() == '"';
        if (quoted) m_rest.remove_prefix(1);
        const std::size_t end = m_rest.find(quoted ? '"' : ' ');
        if (quoted && end == m_rest.npos) throw std::runtime_error("a quotation mark is missing");
        const std::string_view word = m_rest.substr(0, end);
        m_rest.remove_prefix(std::min(m_rest.size(), word.size() + quoted));
        if (!m_rest.starts_with('#')) Skip();
        return word;
    }
    double NextNumber() {
        const std::string_view word = Next();
        if (const auto number = Number(word)) return *number;
        throw std::runtime_error("\"" + std::string(word) + "\" is no number");
    }
    double NextNumber(double otherwise) { return Empty() ? otherwise : NextNumber(); }
    // Reads the number in "Name"#2, which chooses among several objects with this name; 1 if there is none.
    int Which() {
        if (!m_rest.starts_with('#')) return 1;
        m_rest.remove_prefix(1);
        return int(NextNumber());
    }
    bool StartsWithNumber() const { return Number(m_rest.substr(0, m_rest.find(' '))).has_value(); }

private:
    void Skip() {
        m_rest.remove_prefix(std::min(m_rest.size(), m_rest.find_first_not_of(" \t\r")));
        while (!m_rest.empty() && std::string_view(" \t\r").find(m_rest.back()) != std::string_view::npos)
            m_rest.remove_suffix(1);
    }

    std::string_view m_rest;
};

struct Driver::Keystroke {
    enum Key Key = Key::None;
    bool Shift = false, Control = false;
};

struct Driver::Command {
    std::string_view Name;
    void (Driver::*Function)(Words&);
};

const Driver::Command Driver::COMMANDS[] = {
    {"mouse", &Driver::UseMouse},
    {"tap", &Driver::Tap},
    {"hold", &Driver::Hold},
    {"drag", &Driver::Drag},
    {"pinch", &Driver::Pinch},
    {"rightclick", &Driver::RightClick},
    {"wheel", &Driver::Wheel},
    {"type", &Driver::Type},
    {"key", &Driver::PressKey},
    {"back", &Driver::Back},
    {"down", &Driver::Down},
    {"move", &Driver::Move},
    {"up", &Driver::Up},
    {"keydown", &Driver::KeyDown},
    {"keyup", &Driver::KeyUp},
    {"keynow", &Driver::KeyNow},
    {"lose", &Driver::LoseFocus},
    {"jump", &Driver::Jump},
    {"wait", &Driver::Wait},
    {"gone", &Driver::WaitUntilGone},
    {"resize", &Driver::Resize},
    {"tree", &Driver::PrintTree},
    {"picture", &Driver::SavePicture},
    {"sql", &Driver::AskDatabase},
    {"photos", &Driver::ChoosePhotos},
    {"open", &Driver::OpenScreen},
    {"calculate", &Driver::Compute},
    {"document", &Driver::Print},
    {"quit", &Driver::Quit},
    {"kill", &Driver::Kill},
};

Driver::Driver(App& app) : m_app(app) { DeviceCamera::Device = std::make_unique<ScriptCamera>(); }

bool Driver::Run(std::istream& script) {
    for (std::string line; !m_app.Quitting() && std::getline(script, line);) {
        try {
            Words words(WithoutComment(line));
            if (words.Empty()) continue;
            m_pointer = 0;
            Do(words);
            if (!words.Empty()) throw std::runtime_error("not understood: " + std::string(words.Rest()));
        } catch (const std::exception& error) {
            std::cout << "error: " << error.what() << std::endl;
            return false;
        }
        std::cout.flush();
    }
    return true;
}

void Driver::Do(Words& words) {
    const std::string name(words.Next());
    const auto command =
        std::ranges::find(COMMANDS, std::string_view(name), [](const Command& known) { return known.Name; });
    if (command == std::end(COMMANDS)) throw std::runtime_error("there is no command " + name);
    (this->*command->Function)(words);
}

void Driver::UseMouse(Words& words) {
    m_pointer = -1;
    Do(words);
}

// Reads a position: the name or text of an object, or x and y in pixels from the upper left corner.
vec2 Driver::Point(Words& words) const {
    if (words.StartsWithNumber()) {
        const double x = words.NextNumber(), y = words.NextNumber();
        return {x + 0.5, Screen::Size().y - y - 0.5};
    }
    const std::string what(words.Next());
    return m_app.PointOf(what, words.Which());
}

void Driver::Tap(Words& words) {
    m_app.Tap(Point(words), m_pointer);
    m_app.Step(FRAMES_AFTER_COMMAND);
}

void Driver::Hold(Words& words) {
    m_app.Press(m_pointer, Point(words));
    m_app.Step(FramesIn(words.NextNumber()));
    m_app.Release(m_pointer);
    m_app.Step(FRAMES_AFTER_COMMAND);
}

void Driver::Drag(Words& words) {
    const vec2 from = Point(words), to = Point(words);
    m_app.Drag(from, to, words.NextNumber(0.3), m_pointer);
    m_app.Step(FRAMES_AFTER_COMMAND);
}

void Driver::Pinch(Words& words) {
    const vec2 centre = Point(words);
    const double from = words.NextNumber(), to = words.NextNumber();
    const auto finger = [&](int id, float share) {
        return centre + vec2((id ? 0.5f : -0.5f) * glm::mix(float(from), float(to), share), 0);
    };
    constexpr int FRAMES = 10;
    for (const int id : {0, 1}) m_app.Press(id, finger(id, 0));
    m_app.Step();
    for (int frame = 1; frame <= FRAMES; ++frame) {
        for (const int id : {0, 1}) m_app.Move(id, finger(id, float(frame) / FRAMES));
        m_app.Step();
    }
    for (const int id : {0, 1}) m_app.Release(id);
    m_app.Step(FRAMES_AFTER_COMMAND);
}

void Driver::Wheel(Words& words) {
    m_app.Move(-1, Point(words));
    m_app.Wheel(float(words.NextNumber()));
    m_app.Step(FRAMES_AFTER_COMMAND);
}

void Driver::RightClick(Words& words) {
    m_app.Move(-1, Point(words));
    for (const bool down : {true, false}) {
        m_app.OtherButton(down);
        m_app.Step(FRAMES_AFTER_COMMAND);
    }
}

void Driver::Down(Words& words) {
    const int pointer = int(words.NextNumber());
    m_app.Press(pointer, Point(words));
}

void Driver::Move(Words& words) {
    const int pointer = int(words.NextNumber());
    m_app.Move(pointer, Point(words));
}

void Driver::Up(Words& words) { m_app.Release(int(words.NextNumber())); }

void Driver::Type(Words& words) {
    m_app.Type(words.Quoted() ? words.Next() : words.Rest());
    m_app.Step(FRAMES_AFTER_COMMAND);
}

// Reads a key, with or without modifiers: Delete, Control+A, Shift+Left.
Driver::Keystroke Driver::ReadKey(Words& words) {
    std::string name(words.Next());
    Keystroke stroke;
    for (bool goesOn = true; std::exchange(goesOn, false);)
        for (const auto& [prefix, held] : {std::pair("Shift+", &stroke.Shift), std::pair("Control+", &stroke.Control)})
            if (name.starts_with(prefix)) {
                *held = goesOn = true;
                name.erase(0, std::string_view(prefix).size());
            }
    stroke.Key = name == "Enter" ? Key::Enter : Key(SDL_GetKeyFromName(name.c_str()));
    if (stroke.Key == Key::None) throw std::runtime_error("there is no key " + name);
    return stroke;
}

void Driver::PressKey(Words& words) {
    KeyNow(words);
    m_app.Step(FRAMES_AFTER_COMMAND);
}

void Driver::KeyNow(Words& words) {
    const auto [key, shift, control] = ReadKey(words);
    m_app.Strike(key, shift, control);
}

void Driver::KeyDown(Words& words) {
    const auto [key, shift, control] = ReadKey(words);
    m_app.KeyDown(key, shift, control);
}

void Driver::KeyUp(Words& words) { m_app.KeyUp(ReadKey(words).Key); }

void Driver::Back(Words&) {
    m_app.Back();
    m_app.Step(FRAMES_AFTER_COMMAND);
}

void Driver::LoseFocus(Words&) { m_app.LoseFocus(); }
void Driver::Jump(Words& words) { m_app.Jump(Within(words.NextNumber())); }

void Driver::Wait(Words& words) {
    if (words.StartsWithNumber()) return m_app.Step(FramesIn(words.NextNumber() / 30));
    const std::string what(words.Next());
    if (what.ends_with('s'))
        if (const auto seconds = Number(std::string_view(what).substr(0, what.size() - 1))) {
            FramesIn(*seconds);
            m_app.StepUntil([] { return false; }, *seconds);
            return;
        }
    if (!m_app.StepUntil([&] { return m_app.Shows(what); }, PATIENCE))
        throw std::runtime_error("\"" + what + "\" did not appear");
    WaitUntilStill();
}

void Driver::WaitUntilGone(Words& words) {
    const std::string what(words.Next());
    if (!m_app.StepUntil([&] { return !m_app.Shows(what); }, PATIENCE))
        throw std::runtime_error("\"" + what + "\" is still there");
    WaitUntilStill();
}

// Runs frames until nothing moves any more and pictures are decoded, so that the next tap hits what it is meant for.
void Driver::WaitUntilStill() {
    std::string before;
    const auto rests = [&] {
        std::string now = m_app.Tree();
        return std::exchange(before, now) == now && !PendingOperation::Any();
    };
    m_app.StepUntil(rests, LONGEST_SLIDE);
}

std::pair<glm::ivec2, float> Driver::ReadSize(std::string_view text) {
    constexpr int LARGEST = 8192;
    const auto x = text.find('x'), at = text.find('@');
    const auto part = [&](std::size_t from, std::size_t to) {
        return from >= text.size() ? std::nullopt : Number(text.substr(from, to - from));
    };
    const auto width = part(0, x), height = part(x + 1, at), dpi = at == text.npos ? 0 : part(at + 1, text.npos);
    const auto good = [](const std::optional<double>& side) { return side && *side >= 1 && *side <= LARGEST; };
    if (x == text.npos || !good(width) || !good(height) || !dpi)
        throw std::runtime_error("sizes are written like 1280x800 or 2560x1600@216");
    return {{int(*width), int(*height)}, float(*dpi)};
}

void Driver::Resize(Words& words) {
    const auto [size, dpi] = ReadSize(words.Next());
    m_app.Resize(size.x, size.y, dpi);
    m_app.Step(FRAMES_AFTER_COMMAND);
}

void Driver::PrintTree(Words&) { std::cout << m_app.Tree(); }
void Driver::SavePicture(Words& words) { m_app.SavePicture(words.Rest()); }
void Driver::AskDatabase(Words& words) { PrintQuery(Paths::Data(), std::string(words.Rest()), std::cout); }

void Driver::ChoosePhotos(Words& words) {
    while (!words.Empty()) {
        const std::string name(words.Next());
        if (!std::filesystem::exists(name)) throw std::runtime_error("there is no file " + name);
        ScriptCamera::Files.push_back({.Path = name});
    }
}

void Driver::OpenScreen(Words& words) {
    OpenHiddenScreen(words.Next());
    m_app.Step(FRAMES_AFTER_COMMAND);
}

void Driver::Compute(Words&) { PrintCalculation(std::cout); }

void Driver::Print(Words& words) {
    const std::string_view kind = words.Next();
    WriteDocument(kind, words.Rest());
}

void Driver::Quit(Words&) {
    App::Quit();
    m_app.StepUntil([&] { return m_app.Quitting(); }, PATIENCE);
}

void Driver::Kill(Words&) {
    std::cout.flush();
    raise(SIGKILL);
}
