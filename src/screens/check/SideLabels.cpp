#include "screens/check/SideLabels.h"

#include "base/I18n.h"
#include "engine/device/Screen.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Text.h"
#include "engine/world/Camera.h"
#include "ui/Field.h"
#include "ui/controls/CustomInput.h"

REGISTER_COMPONENT(SideLabels)

namespace {

// The 3D point above the middle of a side. A side without a wall stands for the depth of a wing, and has its label in
// the middle of the wing.
vec3 MiddleOf(const PlanShape& plan, char side) {
    constexpr float HIGH = 7.5f;
    for (const PlanShape::Wall& wall : plan.Walls())
        if (wall.Side == side) {
            const vec2 middle = (wall.From + wall.To) * 0.5f;
            return {middle.x, HIGH, middle.y};
        }
    const auto wing =
        std::ranges::find_if(plan.Wings, [&](const auto& one) { return one.Floor.find(side) != one.Floor.npos; });
    const vec2 middle = (wing->Low + wing->High) * 0.5f;
    return {middle.x, HIGH, middle.y};
}

}

void SideLabels::Show(Energiehaus& house) {
    Hide();
    if (!Screen::Landscape()) return;
    GetOrAdd<Records>()->Show(house);
    for (const PlanShape::Side& side : house.Plan().Sides) {
        const Ref<Object> label = Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/SideLabel"), Host());
        label->Name = std::string("Seite ") + side.Letter;
        const std::string letter(1, side.Letter);
        label->Find<Text>("Title")->Text = I18n_String(letter + "-Seite", "Side " + letter).Text();
        const Ref<Field> length = label->GetOrAdd<Field>();
        length->ValueName = "Wandlaenge_" + letter;
        length->Refresh();
        m_labels.push_back({label, MiddleOf(house.Plan(), side.Letter)});
    }
    OnLateFrame();
}

void SideLabels::Hide() {
    for (const Label& label : m_labels) Destroy(label.Shown);
    m_labels.clear();
}

bool SideLabels::IsTyping() const {
    return std::ranges::any_of(m_labels,
                               [](const Label& label) { return label.Shown->Get<CustomInput>()->IsActive(); });
}

void SideLabels::OnLateFrame() {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    for (const Label& label : m_labels) {
        if (label.Shown->Get<CustomInput>()->IsActive()) continue;  // the keypad places the label that is being edited
        const vec2 place = Get<Rect>()->ToUnits(vec2(camera->ToScreen(label.Over)));
        Rect::Of(*label.Shown)->At = glm::round(place);  // text is sharp only on whole units
    }
}
