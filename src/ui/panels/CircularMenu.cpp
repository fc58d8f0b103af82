#include "ui/panels/CircularMenu.h"

#include <algorithm>

#include "engine/device/Screen.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "ui/animation/Slide.h"

REGISTER_COMPONENT(CircularMenu)

namespace {

// Diameters of the ring on which the buttons stand, of the disc in its centre, and of the whole menu.
constexpr float RING = 500, CENTRE = 220, WHOLE = 600;

}

// Limits the hit test of an object to the circle inside its rect.
class CircleRaycastMask : public Component {
public:
    bool Hits(vec2 pixel) const override {
        const Ref<Rect> rect = Get<Rect>();
        return glm::length(rect->ToUnits(pixel) - rect->Box().Centre()) < rect->Width() / 2;
    }
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }
};
REGISTER_COMPONENT(CircleRaycastMask)

void CircularMenu::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Items(&CircularMenu::m_items);
}

void CircularMenu::OnCreate() {
    m_outerCircle = Find<Rect>("OuterCircle");
    m_innerCircle = Find<Rect>("InnerCircle");
    m_selectionCircle = m_innerCircle->Find("SelectionCircle");
    m_title = m_innerCircle->Find<Text>("Title");
    AddButtons();
    ShowOpen(0);
    m_innerCircle->Get<Button>()->OnClick.Add(this, &CircularMenu::OpenOrCloseMenu);
}

void CircularMenu::AddButtons() {
    const auto original = Load<Template>("Prefabs/GUI/Controls/CircularMenu/CircularButton");
    for (const ButtonOptions& options : m_items) {
        const auto button = Scene::Create(*original, m_outerCircle->Host())->Get<CircularButton>();
        button->Initialize(options, -90 + 360 * float(m_buttons.size()) / float(m_items.size()));
        button->OnButtonClick.Add(this, [this](const auto&) { RequestOpen(false); });
        m_buttons.push_back(button);
    }
}

// --- Opening and closing

void CircularMenu::OpenMenu() {
    if (!BlockGrowAndShrink) RequestOpen(true);
}

void CircularMenu::CloseMenu() {
    if (!BlockGrowAndShrink) RequestOpen(false);
}

void CircularMenu::OpenOrCloseMenu() {
    if (!BlockGrowAndShrink && !m_moving) RequestOpen(m_menuClosed);
}

void CircularMenu::RequestOpen(bool open) {
    m_wantsOpen = open;
    if (!m_moving && m_menuClosed == open) GrowOrShrink();
}

Area CircularMenu::AvailableArea() const { return Free ? Free() : Area{vec2(0), vec2(Screen::Size())}; }

void CircularMenu::Fit() {
    m_window = Screen::Size();
    const vec2 place = AvailableArea().Size, above(Host().ParentObject()->Scale());
    const float pixels = std::min({place.x, place.y, WHOLE * above.x});
    Host().SetLocalScale(vec3(vec2(pixels / WHOLE / above.x), 1));
    Host().SetPosition({Inside(Host().Position()), 0});
}

vec2 CircularMenu::Inside(vec2 pixel) const {
    const vec2 half(WHOLE * Host().Scale().x / 2);
    const Area place = AvailableArea();
    return glm::clamp(pixel, place.Low + half, glm::max(place.Low + half, place.High() - half));
}

void CircularMenu::OnLateFrame() {
    if ((!m_menuClosed || m_moving) && m_window != Screen::Size()) Fit();
}

void CircularMenu::GrowOrShrink() {
    m_moving = true;
    const bool opens = m_menuClosed;
    if (opens) Fit();
    m_selectionCircle->Active = opens;
    const auto growth = m_outerCircle->Add<Slide>();
    growth->OnFinished.Add(this, &CircularMenu::Moved);
    growth->AnimateWith([this, opens](float done) { ShowOpen(opens ? done : 1 - done); }, 0.1f);
}

void CircularMenu::ShowOpen(float share) {
    m_outerCircle->Size = vec2(RING * share);
    m_innerCircle->Size = vec2(CENTRE * share);
    m_outerCircle->Host().SetLocalAngles({0, 0, -360 * share});
    m_title->Color = m_title->Color->WithAlpha(share);
    for (const auto& button : m_buttons) button->Place(RING / 2 * share);
}

void CircularMenu::Moved() {
    m_moving = false;
    m_menuClosed = !m_menuClosed;
    RequestOpen(m_wantsOpen);
}

Ref<CircularButton> CircularMenu::FindButton(std::string_view tag) const {
    for (const auto& button : m_buttons)
        if (button->Tag == tag) return button;
    return nullptr;
}
