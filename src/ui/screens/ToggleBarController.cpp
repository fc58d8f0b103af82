#include "ui/screens/ToggleBarController.h"

#include <algorithm>

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "ui/I18nText.h"

REGISTER_COMPONENT(ToggleBarButton)
REGISTER_COMPONENT(ToggleBarController)

void ToggleBarButton::Describe(Kind& kind) {
    kind.Requires<Image>();
    kind.Requires<Toggle>();
}

void ToggleBarButton::SetToggleItem(const ToggleItem& item) {
    const Ref<Image> icon = Find<Image>("Icon");
    icon->Host().Active = bool(item.Icon);
    icon->Sprite = item.Icon;
    icon->Color = item.IconColor;
    const Ref<I18nText> text = Find<I18nText>("Text");
    text->i18n_text = item.Text();
    if (item.Icon) text->Padding = {60, 0, 0, 0};
}

void ToggleBarController::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Requires<ToggleGroup>();
    kind.Items(&ToggleBarController::Items);
    kind.Property("vertical", &ToggleBarController::Vertical);
    kind.Property("segment-size", &ToggleBarController::SegmentSize);
    kind.Property("segments", &ToggleBarController::Segments);
    kind.Property("selection-bar-width", &ToggleBarController::SelectionBarWidth);
    kind.Property("padding", &ToggleBarController::Padding);
    kind.Property("distance-from-border", &ToggleBarController::DistanceFromBorder);
    kind.Property("animated-transition", &ToggleBarController::AnimatedTransition);
    kind.Property("transition-ratio", &ToggleBarController::TransitionRatio);
    kind.Property("on-change", &ToggleBarController::ActiveToggleChanged);
}

void ToggleBarController::OnCreate() {
    const Ref<Rect> mark = Find<Rect>("SelectionBar");
    mark->Host().Active = !Items.empty();
    if (Vertical) mark->SetAnchor("top-left");
    AddSegments();
    SetBackgroundColor(Find<Image>("Toggles")->Color);
}

void ToggleBarController::AddSegments() {
    const Ref<Object> panel = Find("Toggles");
    if (Vertical)
        panel->Add<VerticalLayout>();
    else
        panel->Add<HorizontalLayout>();
    if (!Segments) Segments = Load<Template>("Prefabs/GUI/Controls/ToggleBarButton");
    for (const ToggleItem& item : Items) {
        const Ref<ToggleBarButton> segment = Scene::Create(*Segments, panel)->Get<ToggleBarButton>();
        segment->SetToggleItem(item);
        segment->Get<Rect>()->Size = Vertical ? vec2(0, SegmentSize) : vec2(SegmentSize, 0);
        const Ref<Toggle> toggle = segment->Get<Toggle>();
        toggle->Group = Get<ToggleGroup>();
        if (m_toggles.empty()) toggle->On = true;
        toggle->OnChange.Add(this, [this, index = int(m_toggles.size())](bool on) {
            if (on) SelectedToggleChanged(index);
        });
        m_toggles.push_back(toggle);
    }
}

// Makes all segments equally long or, if a caption does not fit, shares the length in proportion to the captions.
void ToggleBarController::ShareLength() {
    constexpr float MARGIN = 10;
    const float equal = Get<Rect>()->Width() / float(m_toggles.size());
    const auto wants = [](const Ref<Toggle>& segment) {
        return segment->Find<Text>("Text")->PreferredWidth() + MARGIN;
    };
    const bool fit = Vertical || std::ranges::all_of(m_toggles, [&](const auto& one) { return wants(one) <= equal; });
    if (SegmentSize == 0)
        for (const Ref<Toggle>& segment : m_toggles) segment->Get<LayoutElement>()->Flex = fit ? 1 : wants(segment);
    PlaceMark();
}

std::string ToggleBarController::SelectedIdentifier() const {
    return m_selectedIndex < int(Items.size()) ? Items[m_selectedIndex].Identifier : "";
}

void ToggleBarController::SetIdentifier(const std::string& identifier, bool animated) {
    const auto item = std::ranges::find(Items, identifier, &ToggleItem::Identifier);
    if (item == Items.end()) return;
    const int index = int(item - Items.begin());
    if (animated) {
        m_toggles[index]->On = true;
        return;
    }
    m_toggles[index]->SetSilently(true);
    m_selectedIndex = index;
    StopMark();
    PlaceMark();
}

void ToggleBarController::SetBackgroundColor(Colour color) {
    Find<Image>("Toggles")->Color = color;
    for (const Ref<Toggle>& toggle : m_toggles) toggle->Get<Image>()->Color = color;
}

// Raises the event before the mark arrives, because the next keys are for the page of the new segment.
void ToggleBarController::SelectedToggleChanged(int index) {
    m_selectedIndex = index;
    SlideMark();
    ActiveToggleChanged.Raise(SelectedIdentifier());
}

// --- The mark

void ToggleBarController::SlideMark() {
    StopMark();
    const Ref<Rect> mark = Find<Rect>("SelectionBar");
    const float distance = glm::distance(*mark->At, MarkPosition());
    if (distance == 0 || !AnimatedTransition) return PlaceMark();
    float whole = 0;
    for (const Ref<Toggle>& segment : m_toggles) whole += LengthOf(segment);
    m_moving = mark->Add<StepAnimation>();
    m_moving->OnFinished.Add(this, &ToggleBarController::MarkArrived);
    m_moving->To(MarkPosition(), TransitionRatio * whole / distance);
}

void ToggleBarController::MarkArrived() {
    m_moving = nullptr;
    PlaceMark();  // the bar may have been resized during the animation
}

void ToggleBarController::StopMark() {
    if (!m_moving) return;
    m_moving->OnFinished.Remove(this);
    Destroy(Ref<Component>(m_moving));
    m_moving = nullptr;
}

void ToggleBarController::PlaceMark() {
    if (m_toggles.empty() || m_moving) return;
    const Ref<Rect> mark = Find<Rect>("SelectionBar");
    mark->At = MarkPosition();
    const float length = LengthOf(m_toggles[m_selectedIndex]) - 2 * Padding;
    mark->Size = Vertical ? vec2(SelectionBarWidth, length) : vec2(length, SelectionBarWidth);
}

float ToggleBarController::LengthOf(const Ref<Toggle>& segment) const {
    const Ref<Rect> rect = segment->Get<Rect>();
    return Vertical ? rect->Height() : rect->Width();
}

vec2 ToggleBarController::MarkPosition() const {
    float along = Padding;
    for (int i = 0; i < m_selectedIndex; ++i) along += LengthOf(m_toggles[i]);
    return Vertical ? vec2(DistanceFromBorder, -along) : vec2(along, DistanceFromBorder);
}
