#include "view/WorldLabels.h"

#include <algorithm>

#include "engine/resources/Load.h"
#include "engine/ui/Text.h"
#include "engine/world/Camera.h"

namespace {

constexpr float PADDING = 6, HEIGHT = 26;

Ref<Object> Make(const std::string& text, const Ref<Object>& canvas) {
    const Ref<Object> label = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/WorldLabel"), canvas);
    const Ref<Text> shown = label->Find<Text>("Text");
    shown->Text = text;
    Rect::Of(*label)->Size = {shown->PreferredWidth() + 2 * PADDING, HEIGHT};
    return label;
}

}

void WorldLabels::Set(std::vector<Label> labels) {
    if (labels == m_labels) return;
    for (const Label& label : m_labels)
        if (label.Shown) Destroy(label.Shown);
    m_labels = std::move(labels);
    m_seen = mat4(0);
}

void WorldLabels::UpdatePositions(const Camera& camera, Ref<Object> canvas, bool visible) {
    Rect& over = *Rect::Of(*canvas);
    const mat4 seen = camera.Projection() * camera.ViewMatrix();
    const vec2 size(over.Width(), over.Height());
    if (seen == m_seen && size == m_size && visible == m_visible) return;
    m_seen = seen;
    m_size = size;
    m_visible = visible;

    struct Placed {
        Label* what;
        vec2 middle, half;
        float depth;
    };
    std::vector<Placed> wanted, shown;
    for (Label& label : m_labels) {
        const vec3 pixel = camera.ToScreen(label.Point);
        const vec2 middle = over.ToUnits(vec2(pixel)), half(float(label.Text.size()) * 5 + PADDING, HEIGHT / 2);
        if (visible && pixel.z > 0 && glm::all(glm::lessThan(glm::abs(middle), size * 0.5f)))
            wanted.push_back({&label, middle, half, pixel.z});
        else if (label.Shown)
            label.Shown->Active = false;
    }
    std::ranges::sort(wanted, {}, &Placed::depth);
    for (const Placed& label : wanted) {
        const bool free = std::ranges::none_of(shown, [&](const Placed& other) {
            return glm::all(glm::lessThan(glm::abs(other.middle - label.middle), other.half + label.half));
        });
        Ref<Object>& object = label.what->Shown;
        if (free) {
            if (!object) object = Make(label.what->Text, canvas);
            object->SetLocalPosition({label.middle, 0});
            shown.push_back(label);
        }
        if (object) object->Active = free;
    }
}

Record* WorldLabels::At(vec2 pixel) const {
    const auto covers = [&](const Label& label) {
        return label.Shown && label.Shown->Active && Rect::Of(*label.Shown)->ScreenBox().Contains(pixel);
    };
    const auto label = std::ranges::find_if(m_labels, covers);
    return label == m_labels.end() ? nullptr : label->Of;
}
