#include "engine/app/OnScreen.h"

#include <algorithm>
#include <sstream>
#include <tuple>

#include "engine/base/Areas.h"
#include "engine/device/Screen.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Text.h"
#include "engine/world/Camera.h"
#include "engine/world/Visual.h"

namespace OnScreen {
namespace {

// The bounding box of a 3D object on the screen, as the main camera shows it; empty if it is not visible.
Area BoxOf(const Visual& visual) {
    const Ref<Camera> camera = Camera::Main();
    const Box box = visual.WorldBox();
    if (!camera || !visual.Running() || box.Empty() || !camera->Sees(box)) return {};
    return Common(camera->ToScreenSpace(box), camera->Pixels());
}

class Collector {
public:
    std::vector<VisibleObject> Things;

    void AddWorld(const Object& object, int depth) {
        if (!object.ActiveInScene() || Rect::Of(object)) return;
        VisibleObject thing{const_cast<Object*>(&object), depth, {}, {}, {}};
        for (const Ref<Visual>& visual : object.GetAll<Visual>()) thing.Box = BoxOf(*visual);
        thing.Seen = thing.Box;
        Add(std::move(thing), [&] {
            for (const Object* child : object.ChildObjects()) AddWorld(*child, depth + 1);
        });
    }

    void AddInterface(Rect& rect, int depth, Area clip) {
        const Object& object = rect.Host();
        if (!object.ActiveInScene()) return;
        if (const Ref<CanvasGroup> group = object.Get<CanvasGroup>(); group && group->Opacity <= 0) return;
        const Area box = rect.ScreenBox();
        if (const Ref<Mask> mask = object.Get<Mask>(); mask && mask->Running() && mask->Clip) clip = Common(clip, box);
        VisibleObject thing{rect.Host(), depth, {}, box, Common(box, clip)};
        if (const Ref<Text> text = object.Get<Text>(); text && text->Running()) thing.Text = text->Text;
        Add(std::move(thing), [&] {
            for (const Object* child : object.ChildObjects())
                if (Rect* below = Rect::Of(*child)) AddInterface(*below, depth + 1, clip);
        });
    }

private:
    // Keeps an object only if a part of it or of a descendant is visible.
    template <class Function>
    void Add(VisibleObject thing, Function addChildren) {
        const std::size_t place = Things.size();
        const bool isSeen = !IsEmpty(thing.Seen);
        Things.push_back(std::move(thing));
        addChildren();
        if (!isSeen && Things.size() == place + 1) Things.pop_back();
    }
};

bool IsCalled(const Object* object, std::string_view path) {
    while (object) {
        const auto slash = path.rfind('/');
        const std::string_view last = slash == path.npos ? path : path.substr(slash + 1);
        if (object->Name == path) return true;
        if (slash == path.npos || object->Name != last) return false;
        path = path.substr(0, slash);
        object = object->Parent().Raw();
    }
    return false;
}

bool IsCovered(const VisibleObject& thing, const std::vector<VisibleObject>& all) {
    const Ref<Object> top = HitTest(thing.Seen.Centre());
    if (!top || top->IsBelow(*thing.Object)) return false;
    for (const VisibleObject& other : all) {
        if (other.Object == top) return false;  // `top` is drawn before `thing` and cannot cover it
        if (other.Object == thing.Object) return true;
    }
    return false;
}

}

std::vector<VisibleObject> All() {
    Collector collector;
    for (const Ref<Object>& root : Scene::Roots()) collector.AddWorld(*root, 0);
    for (const Canvas* canvas : Canvas::Shown())
        collector.AddInterface(*Rect::Of(canvas->Host()), 0, {vec2(0), vec2(Screen::Size())});
    return std::move(collector.Things);
}

std::vector<VisibleObject> Named(std::string_view what) {
    const std::vector<VisibleObject> all = All();
    std::vector<std::pair<bool, VisibleObject>> found;
    for (const VisibleObject& thing : all) {
        if (IsEmpty(thing.Seen) || (thing.Text != what && !IsCalled(thing.Object.Raw(), what))) continue;
        // If a button and the text inside it both match, only the button counts.
        if (std::ranges::none_of(found, [&](auto& one) { return thing.Object->IsBelow(*one.second.Object); }))
            found.emplace_back(IsCovered(thing, all), thing);
    }
    std::ranges::stable_sort(found, [](const auto& a, const auto& b) {
        const auto order = [](const auto& one) {
            return std::tuple(one.first, -one.second.Box.High().y, one.second.Box.Low.x);
        };
        return order(a) < order(b);
    });
    std::vector<VisibleObject> things;
    for (auto& [covered, thing] : found) things.push_back(std::move(thing));
    return things;
}

std::string Tree() {
    std::ostringstream tree;
    for (const VisibleObject& thing : All()) {
        tree << std::string(std::size_t(thing.Depth) * 2, ' ') << thing.Object->Name;
        for (const Component* component : thing.Object->Components())
            if (const std::string& kind = component->KindOfThis().Name; kind != "Rect" && kind != thing.Object->Name)
                tree << " " << kind;
        if (!thing.Text.empty()) tree << " \"" << thing.Text << "\"";
        const glm::ivec2 low = glm::round(thing.Box.Low), size = glm::ivec2(glm::round(thing.Box.High())) - low;
        if (!IsEmpty(thing.Box))
            tree << " " << low.x << " " << Screen::Size().y - low.y - size.y << " " << size.x << "x" << size.y;
        tree << "\n";
    }
    return tree.str();
}

}
