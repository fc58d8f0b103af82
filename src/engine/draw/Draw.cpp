#include "engine/draw/Draw.h"

#include <array>
#include <optional>

#include "engine/device/Screen.h"
#include "engine/draw/Canvases.h"
#include "engine/draw/World.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Ui.h"

namespace Draw {
namespace {

// All that determines the rendered picture. A new frame is rendered only when the state has changed.
struct State {
    unsigned Changes = Scene::Changes();
    int Quality = Draw::Quality;
    glm::ivec2 Size = glm::max(Screen::Size(), glm::ivec2(1));
    bool HasCaret = Ui::CaretIsSeen();
    bool operator==(const State&) const = default;

    bool DiffersInCaret(State other) const {
        other.HasCaret = !other.HasCaret;
        return other == *this;
    }
};

std::optional<State> g_inWindow, g_inMemory;  // states of the pictures rendered last

// Never destroyed: when the process ends, the OpenGL context is gone already.
std::optional<Gl::OffscreenTarget>& Memory() {
    static auto& target = *new std::optional<Gl::OffscreenTarget>;
    return target;
}

std::array<std::optional<Gl::OffscreenTarget>, 2>& Blinking() {
    static auto& pictures = *new std::array<std::optional<Gl::OffscreenTarget>, 2>;
    return pictures;
}

void DrawOn(const Gl::Target& target) {
    DrawWorld(target);
    DrawCanvases(target);
}

// While only the text cursor blinks, two stored pictures are shown in turn: one with the cursor and one without it.
void DrawBlinking(const State& now) {
    std::optional<Gl::OffscreenTarget>& picture = Blinking()[now.HasCaret];
    if (!picture) DrawOn(picture.emplace(now.Size));
    picture->CopyTo(Gl::Target(now.Size));
}

bool DrawInMemory() {
    const State now;
    if (g_inMemory == now) return false;
    std::optional<Gl::OffscreenTarget>& target = Memory();
    if (!target || target->Size() != now.Size) {
        target.reset();  // frees the old framebuffer first, as graphics memory may not suffice for two
        target.emplace(now.Size);
    }
    DrawOn(*target);
    g_inMemory = now;
    return true;
}

}

Picture Read(int x, int y, int width, int height) {
    DrawInMemory();
    return Memory()->Read({x, y}, {width, height});
}

bool Frame() { return !OnlyWhenRead && DrawInMemory(); }

bool FrameInWindow(bool isUncovered) {
    const State now;
    if (isUncovered) g_inWindow.reset();
    if (g_inWindow == now || Freeze::Any()) return false;
    if (g_inWindow && now.DiffersInCaret(*g_inWindow)) {
        DrawBlinking(now);
    } else {
        Blinking() = {};
        DrawOn(Gl::Target(now.Size));
    }
    g_inWindow = now;
    // After a resize, the first frame may still go into a buffer of the old size, so a second frame has to follow.
    static glm::ivec2 size(0);
    if (std::exchange(size, now.Size) != now.Size) g_inWindow.reset();
    return true;
}

}
