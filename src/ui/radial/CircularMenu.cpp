#include "ui/radial/CircularMenu.h"

#include <algorithm>

#include "engine/device/Screen.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/animation/Animations.h"
#include "ui/radial/CircularAnimations.h"

REGISTER_COMPONENT(CircularLayer)
REGISTER_COMPONENT(CircularMenu)

namespace {

// Anchors of the icon in the central disc.
constexpr vec2 ICON_OPEN[] = {{0.35f, 0.55f}, {0.65f, 0.85f}};
constexpr vec2 ICON_CLOSED[] = {{0.1f, 0.1f}, {0.9f, 0.9f}};

}

// --- Buttons

void CircularLayer::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Items(&CircularLayer::m_circularButtons);
    kind.Property("button-size", &CircularLayer::m_buttonSize);
}

void CircularLayer::OnCreate() {
    const auto button = Load<Template>("Prefabs/GUI/Controls/CircularMenu/CircularButton");
    float angle = -90;
    for (const ButtonOptions& options : m_circularButtons) {
        const auto object = Scene::Create(*button, Host());
        object->Name = "CircularButton" + options.Tag;
        object->Active = false;
        m_buttons.push_back(object->Get<CircularButton>());
        m_buttons.back()->Initialize(options, angle, m_buttonSize);
        angle += 360.0f / float(m_circularButtons.size());
    }
}

// --- Menu

void CircularMenu::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("outer-active", &CircularMenu::m_outerActive);
    kind.Property("outer-inactive", &CircularMenu::m_outerInactive);
    kind.Property("inner-active", &CircularMenu::m_innerActive);
    kind.Property("inner-inactive", &CircularMenu::m_innerInactive);
    kind.Property("animation-speed", &CircularMenu::SetAnimationSpeed);
}

void CircularMenu::OnCreate() {
    m_outerCircle = Find<Rect>("OuterCircle");
    m_innerCircle = Find<Rect>("InnerCircle");
    m_selectionCircle = m_innerCircle->Find("SelectionCircle");
    m_activeLayer = Below<CircularLayer>();
    for (const char* name : {"Icon", "Title", "Subtitle"}) {
        m_centre.push_back(m_innerCircle->Find<Graphic>(name));
        m_centre.back()->Color = m_centre.back()->Color->WithAlpha(0);
    }
    m_outerCircle->Size = vec2(m_outerInactive);
    m_innerCircle->Size = vec2(m_innerInactive);
    m_innerCircle->Get<Button>()->OnClick.Add(this, &CircularMenu::OpenOrCloseMenu);
    if (!m_activeLayer) return;
    for (const auto& button : m_activeLayer->Buttons())
        button->OnButtonClick.Add(this, [this](const auto&) { RequestOpen(false); });
}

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
    const float pixels = std::min({place.x, place.y, OpenDiameter() * above.x});
    Host().SetLocalScale(vec3(vec2(pixels / OpenDiameter() / above.x), 1));
    Host().SetPosition({Inside(Host().Position()), 0});
}

vec2 CircularMenu::Inside(vec2 pixel) const {
    const vec2 half(OpenDiameter() * Host().Scale().x / 2);
    const Area place = AvailableArea();
    return glm::clamp(pixel, place.Low + half, glm::max(place.Low + half, place.High() - half));
}

float CircularMenu::OpenDiameter() const { return m_outerActive + m_activeLayer->ButtonSize(); }

void CircularMenu::OnLateFrame() {
    if ((!m_menuClosed || m_moving) && m_window != Screen::Size()) Fit();
}

void CircularMenu::GrowOrShrink() {
    if (!m_activeLayer) return;
    m_moving = true;
    const bool opens = m_menuClosed;
    if (opens) Fit();
    const float share = m_animationSpeed;
    for (const auto& button : m_activeLayer->Buttons()) button->Animate(opens, m_outerActive / 2, share);
    m_selectionCircle->Active = opens;

    const vec2* const icon = opens ? ICON_OPEN : ICON_CLOSED;
    m_centre[0]->Host().Add<IconAnimation>()->Initialize(icon[0], icon[1], share);
    for (const auto& part : m_centre)
        part->Host().Add<ColorTransition>()->Initialize(part->Color->WithAlpha(opens ? 1 : 0), share);
    m_outerCircle->Host().Add<Rotate>()->Initialize(
        opens ? Rotate::Direction::Clockwise : Rotate::Direction::Anticlockwise, share);
    m_outerCircle->Host().Add<ShrinkOrGrow>()->Initialize(vec2(opens ? m_outerActive : m_outerInactive), share);
    const auto last = m_innerCircle->Host().Add<ShrinkOrGrow>();
    last->OnFinished.Add(this, &CircularMenu::Moved);
    last->Initialize(vec2(opens ? m_innerActive : m_innerInactive), share);
}

void CircularMenu::Moved() {
    m_moving = false;
    m_menuClosed = !m_menuClosed;
    RequestOpen(m_wantsOpen);
}

Ref<CircularButton> CircularMenu::FindButton(std::string_view tag) const {
    if (m_activeLayer)
        for (const auto& button : m_activeLayer->Buttons())
            if (button->Tag == tag) return button;
    return nullptr;
}

void CircularMenu::SetMenuValues(std::string title, std::string subtitle, std::shared_ptr<Sprite> icon,
                                 Colour iconColor) {
    m_innerCircle->Find<Text>("Title")->Text = std::move(title);
    m_innerCircle->Find<Text>("Subtitle")->Text = std::move(subtitle);
    const Ref<Image> image = m_innerCircle->Find<Image>("Icon");
    image->Enabled = icon != nullptr;
    if (!icon) return;
    image->Sprite = std::move(icon);
    image->Color = iconColor;
}
