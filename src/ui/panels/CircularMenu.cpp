#include "ui/panels/CircularMenu.h"

#include <algorithm>

#include "engine/device/Screen.h"
#include "ui/animation/Slide.h"

REGISTER_COMPONENT(CircularMenu)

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
    kind.Property("outer-active", &CircularMenu::OuterActive);
    kind.Property("outer-inactive", &CircularMenu::OuterInactive);
    kind.Property("inner-active", &CircularMenu::InnerActive);
    kind.Property("inner-inactive", &CircularMenu::InnerInactive);
    kind.Property("animation-speed", &CircularMenu::AnimationSpeed);
    kind.Property("rotation", &CircularMenu::Rotation);
    kind.Property("icon-fade", &CircularMenu::IconFade);
    kind.Property("text-fade", &CircularMenu::TextFade);
    kind.Property("activated-on-start", &CircularMenu::ActivatedOnStart);
    kind.Property("hide-buttons-when-closed", &CircularMenu::HideButtonsWhenClosed);
    kind.Method("CloseMenu", &CircularMenu::CloseMenu);
}

void CircularMenu::OnCreate() {
    constexpr float MARGINS = 40;
    m_outerCircle = Find<Rect>("OuterCircle");
    m_innerCircle = Find<Rect>("InnerCircle");
    m_icon = m_innerCircle->Find<Image>("Icon");
    m_title = m_innerCircle->Find<Text>("Title");
    m_subtitle = m_innerCircle->Find<Text>("Subtitle");
    m_title->Get<Rect>()->Size = {InnerActive - MARGINS, m_title->Get<Rect>()->Size->y};  // fits into the open disc
    m_innerCircle->Get<Button>()->OnClick.Add(this, &CircularMenu::OpenOrCloseMenu);
    m_menuClosed = !ActivatedOnStart;
    ShowCentre(ActivatedOnStart);
    ShowOpen(float(ActivatedOnStart));
    const auto layers = AllBelow<CircularLayer>();
    for (const auto& layer : layers) layer->Host().Active = false;
    if (!layers.empty()) RegisterLayer(layers.front());
}

// --- Buttons and centre

void CircularMenu::RegisterLayer(Ref<CircularLayer> layer) {
    if (m_layer) m_layer->Host().Active = false;
    m_layer = layer;
    layer->Host().SetParent(m_outerCircle->Host(), Keep::Local);  // the buttons turn with the ring
    SetMenuValues(layer->Title, layer->Subtitle, layer->Icon, layer->IconColor);
    ShowOpen(float(!m_menuClosed));
}

void CircularMenu::SetMenuValues(std::string title, std::string subtitle, std::shared_ptr<Sprite> icon,
                                 Colour iconColor) {
    m_title->Text = std::move(title);
    m_subtitle->Text = std::move(subtitle);
    m_icon->Host().Active = icon != nullptr;
    m_icon->Sprite = std::move(icon);
    m_icon->Color = iconColor.WithAlpha(m_icon->Color->A);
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
    const float pixels = std::min({place.x, place.y, OpenDiameter() * above.x});
    Host().SetLocalScale(vec3(vec2(pixels / OpenDiameter() / above.x), 1));
    Host().SetPosition({Inside(Host().Position()), 0});
}

vec2 CircularMenu::Inside(vec2 pixel) const {
    const vec2 half(OpenDiameter() * Host().Scale().x / 2);
    const Area place = AvailableArea();
    return glm::clamp(pixel, place.Low + half, glm::max(place.Low + half, place.High() - half));
}

void CircularMenu::OnLateFrame() {
    if ((!m_menuClosed || m_moving) && m_window != Screen::Size()) Fit();
}

float CircularMenu::OpenDiameter() const {
    float button = 0;
    if (m_layer)
        for (const auto& one : m_layer->Buttons())
            button = std::max(button, one->Get<Rect>()->Width() * one->Host().Scale().x / Host().Scale().x);
    return OuterActive + button;
}

void CircularMenu::GrowOrShrink() {
    m_moving = true;
    const bool opens = m_menuClosed;
    if (opens) Fit();
    ShowCentre(opens);
    const auto growth = m_outerCircle->Add<Slide>();
    growth->OnFinished.Add(this, &CircularMenu::Moved);
    growth->AnimateWith([this, opens](float done) { ShowOpen(opens ? done : 1 - done); },
                        glm::clamp(AnimationSpeed, 0.01f, 0.25f));
}

void CircularMenu::ShowCentre(bool open) {
    const Ref<Graphic> disc = m_innerCircle->Find<Graphic>("SelectionCircle/CenterCircle");
    m_innerCircle->Find("SelectionCircle")->Active = open;
    m_innerCircle->Get<Button>()->Target = open ? disc : m_innerCircle->Get<Graphic>();  // shows presses
}

void CircularMenu::ShowOpen(float share) {
    m_outerCircle->Size = vec2(glm::mix(OuterInactive, OuterActive, share));
    m_innerCircle->Size = vec2(glm::mix(InnerInactive, InnerActive, share));
    if (Rotation) m_outerCircle->Host().SetLocalAngles({0, 0, -360 * share});
    m_icon->Color = m_icon->Color->WithAlpha(IconFade ? share : 1);
    for (const Ref<Text>& text : {m_title, m_subtitle})
        text->Color = text->Color->WithAlpha(TextFade ? share : std::floor(share));
    // The icon fills the closed disc, and stands above the texts in the open one.
    const Ref<Rect> icon = m_icon->Get<Rect>();
    icon->AnchorMin = glm::mix(vec2(0.1f, 0.1f), vec2(0.35f, 0.55f), share);
    icon->AnchorMax = glm::mix(vec2(0.9f, 0.9f), vec2(0.65f, 0.85f), share);
    if (!m_layer) return;
    m_layer->Host().Active = share > 0 || !HideButtonsWhenClosed;
    m_layer->Place(OuterActive / 2 * share);
}

void CircularMenu::Moved() {
    m_moving = false;
    m_menuClosed = !m_menuClosed;
    RequestOpen(m_wantsOpen);
}
