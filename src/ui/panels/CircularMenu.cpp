#include "ui/panels/CircularMenu.h"

#include <algorithm>

#include "engine/device/Screen.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/animation/Slide.h"

REGISTER_COMPONENT(CircularLayer)
REGISTER_COMPONENT(CircularMenu)

namespace {

// Anchors of the icon in the central disc: lower left and upper right.
constexpr vec4 ICON_OPEN{0.35f, 0.55f, 0.65f, 0.85f}, ICON_CLOSED{0.1f, 0.1f, 0.9f, 0.9f};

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
    for (const char* name : {"Icon", "Title", "Subtitle"}) m_centre.push_back(m_innerCircle->Find<Graphic>(name));
    m_innerCircle->Get<Button>()->OnClick.Add(this, &CircularMenu::OpenOrCloseMenu);
    if (!m_activeLayer) return;
    for (const auto& button : m_activeLayer->Buttons())
        button->OnButtonClick.Add(this, [this](const auto&) { RequestOpen(false); });
    ShowOpen(0);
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
    m_selectionCircle->Active = opens;
    const auto growth = m_outerCircle->Add<Slide>();
    growth->OnFinished.Add(this, &CircularMenu::Moved);
    growth->AnimateWith([this, opens](float done) { ShowOpen(opens ? done : 1 - done); }, m_animationSpeed);
}

void CircularMenu::ShowOpen(float share) {
    m_outerCircle->Size = vec2(glm::mix(m_outerInactive, m_outerActive, share));
    m_innerCircle->Size = vec2(glm::mix(m_innerInactive, m_innerActive, share));
    m_outerCircle->Host().SetLocalAngles({0, 0, -360 * share});
    const vec4 icon = glm::mix(ICON_CLOSED, ICON_OPEN, share);
    const Ref<Rect> iconRect = m_centre[0]->Get<Rect>();
    iconRect->AnchorMin = vec2(icon);
    iconRect->AnchorMax = vec2(icon.z, icon.w);
    for (const auto& part : m_centre) part->Color = part->Color->WithAlpha(share);
    for (const auto& button : m_activeLayer->Buttons()) button->Place(m_outerActive / 2 * share);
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
