#include "engine/ui/Canvas.h"

#include <algorithm>

#include "engine/device/Screen.h"
#include "engine/ui/Layout.h"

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
