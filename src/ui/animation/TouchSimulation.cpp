#include "ui/animation/TouchSimulation.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Image.h"

namespace {

// Removes the ring, however the routine ends.
struct RingGuard {
    const Ref<Object> Ring;
    ~RingGuard() { Destroy(Ring); }
};

}

Routine TouchSimulation::Simulate(Ref<Rect> parent, vec2 at, float delay, std::function<void()> press) {
    constexpr int STEPS = 50, PRESSES = 40;
    constexpr float SMALLEST = 20;
    co_await Seconds{delay};
    if (!parent) co_return;  // its screen has been closed
    const auto original = Load<Template>("Prefabs/GUI/ViewElements/TouchSimulation");
    const Ref<Object> ring = Scene::Create(*original, parent->Host());
    const RingGuard guard{ring};
    ring->Get<Rect>()->At = at;
    for (int i = 0; i <= STEPS && ring; ++i) {
        ring->Get<Rect>()->Size = vec2(SMALLEST + 1 + float(i));
        ring->Get<Image>()->Color = Palette<"touch">.WithAlpha(1 - float(i) / STEPS);
        if (i == PRESSES && press) press();
        co_await FixedStep{};
    }
}
