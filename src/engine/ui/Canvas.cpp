#include "engine/ui/Canvas.h"

#include <algorithm>

#include "engine/base/DevLog.h"
#include "engine/device/Screen.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Ui.h"

REGISTER_COMPONENT(Canvas)

namespace {

std::vector<Canvas*> g_shown;

// Returns the child indices from the root of the scene down to an object. A smaller path is drawn earlier.
std::vector<int> PathOf(Ref<Object> object) {
    std::vector<int> path;
    for (; object; object = object->Parent()) path.insert(path.begin(), object->Index());
    return path;
}

}

void Canvas::Describe(Kind& kind) {
    RectPart::Describe(kind);
    kind.Property("order", &Canvas::Order);
    kind.Property("scale", &Canvas::Scale);
}

void Canvas::OnCreate() { Screen::OnResize.Add(this, &Canvas::Changed); }
void Canvas::OnActivate() { g_shown.push_back(this); }
void Canvas::OnDeactivate() { std::erase(g_shown, this); }

void Canvas::Changed() {
    ApplyScale();
    LayOut();
}

void Canvas::ScaleChanged() {
    Changed();
    for (const Ref<Layout>& layout : AllBelow<Layout>()) layout->Changed();  // Layout::Gap depends on the scale
}

void Canvas::ApplyScale() const { Host().SetLocalScale(vec3(vec2(IsOutermost() ? *Scale : 1.0f), 1)); }

bool Canvas::IsOutermost() const {
    const Ref<Object> parent = Host().Parent();
    return !parent || !Rect::Of(*parent);
}

std::vector<Canvas*> Canvas::Shown() {
    std::vector<std::pair<std::vector<int>, Canvas*>> places;
    for (Canvas* canvas : g_shown)
        if (canvas->IsOutermost()) {
            places.emplace_back(PathOf(canvas->Host()), canvas);
            places.back().first.insert(places.back().first.begin(), canvas->Order);
        }
    std::ranges::sort(places);
    std::vector<Canvas*> shown;
    for (const auto& [path, canvas] : places) shown.push_back(canvas);
    return shown;
}

// Repeats the layout until all sizes are stable, as handlers of OnRectChange may change the layout again.
void Ui::Layout() {
    for (int round = 0; round < 20; ++round) {
        std::vector<Ref<Rect>> resized;
        for (Canvas* canvas : Canvas::Shown()) Rect::Of(canvas->Host())->LayOut(resized, false);
        if (resized.empty()) return;
        for (const Ref<Rect>& rect : resized) {
            const auto components = rect ? rect->Host().Components() : std::vector<Component*>();
            for (Component* component : components) {
                if (!component->Running() || !component->KindOfThis().Overrides(Callback::RectChange)) continue;
                try {
                    component->OnRectChange();
                } catch (...) {
                    Scene::Report(component->Name() + ", " + component->KindOfThis().Name + "::OnRectChange");
                }
            }
        }
        SceneFrame::StartPending();
    }
    DevLog::Warning("the layout does not come to rest");
}
