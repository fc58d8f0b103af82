#include "ui/controls/ToggleDropdown.h"

#include "engine/base/EnumTable.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "ui/I18nText.h"
#include "ui/animation/Slide.h"

REGISTER_COMPONENT(ToggleDropdown)
REGISTER_COMPONENT(ToggleDropdownButton)

// --- Row

void ToggleDropdownButton::Describe(Kind& kind) {
    Toggle::Describe(kind);
    kind.Requires<Rect>();
}

void ToggleDropdownButton::SetToggleItem(const ToggleItem& item) {
    const Ref<Image> icon = Find<Image>("Background/Icon");
    icon->Host().Active = bool(item.Icon);
    icon->Sprite = item.Icon;
    icon->Color = item.IconColor;
    Find<I18nText>("Background/Text")->i18n_text = item.Text();
}

// --- Drop-down

void ToggleDropdown::Describe(Kind& kind) {
    kind.Requires<Button>();
    kind.Property("tip", &ToggleDropdown::m_tip);
    kind.Property("panel", &ToggleDropdown::m_panel);
    kind.Property("content", &ToggleDropdown::m_content);
    kind.Property("shadow", &ToggleDropdown::m_shadow);
    kind.Property("item-width", &ToggleDropdown::m_itemWidth);
    kind.Property("item-height", &ToggleDropdown::m_itemHeight);
    kind.Property("animation-speed", &ToggleDropdown::m_animationSpeed);
    kind.Property("opens", &ToggleDropdown::m_position);
    kind.Property("panel-align", &ToggleDropdown::m_anchor);
    kind.Property("commands", &ToggleDropdown::m_commands);
    kind.Property("use-toggle-group", &ToggleDropdown::m_useToggleGroup);
    kind.Property("rows", &ToggleDropdown::m_rows);
    kind.Items(&ToggleDropdown::m_toggleItems);
}

void ToggleDropdown::OnCreate() {
    Get<Button>()->OnClick.Add(this, &ToggleDropdown::OpenClosePanel);
    if (!m_content) return;
    if (!m_rows) m_rows = Load<Template>("Prefabs/GUI/Controls/ToggleDropdownButton");
    for (const ToggleItem& item : m_toggleItems) {
        const auto button = Scene::Create(*m_rows, m_content->Host())->Get<ToggleDropdownButton>();
        button->Get<Rect>()->Size = {m_itemWidth, m_itemHeight};
        button->SetToggleItem(item);
        if (m_commands) {
            button->Mark = nullptr;
            button->OnChange.Add(this, [this](bool) { ForceClose(false); });
        }
        if (m_useToggleGroup) {
            button->Group = m_content->GetOrAdd<ToggleGroup>();
            if (m_toggleButtons.empty()) button->On = true;
        }
        m_toggleButtons.push_back(button);
    }
}

void ToggleDropdown::OnStart() {
    if (!m_panel || !m_content) return;
    constexpr EnumTable<Position, vec2> SIDES({{-1, 0}, {0, 1}, {1, 0}, {0, -1}});
    const vec2 side = SIDES[m_position];
    if (m_tip) PlaceTip(side);
    PlacePanel(*m_panel, side);
    if (m_shadow) PlacePanel(*m_shadow, side);

    const int rows = int(m_toggleButtons.size());
    const Ref<VerticalLayout> layout = m_content->Get<VerticalLayout>();
    const float spacing = layout ? *layout->Spacing * float(std::max(0, rows - 1)) : 0;
    m_panelSize = glm::abs(*m_content->Size) + vec2(m_itemWidth, m_itemHeight * float(rows) + spacing);
    if (rows == 0) m_panelSize.y = Get<Rect>()->Height();
    ShowFolded();
}

// Centres the tip on the side where the panel opens, pointing at the button.
void ToggleDropdown::PlaceTip(vec2 side) {
    constexpr EnumTable<Position, float> TURNS({270, 180, 90, 0});
    m_tip->Pivot = vec2(0.5f);
    m_tip->AnchorMin = m_tip->AnchorMax = vec2(0.5f) + side * 0.5f;
    m_tip->At = side * 0.5f * m_tip->Height();
    m_tip->Host().SetLocalAngles({0, 0, TURNS[m_position]});
}

void ToggleDropdown::PlacePanel(Rect& panel, vec2 side) {
    vec2 point = vec2(0.5f) - side * 0.5f;
    if (OpensUpOrDown())
        point.x = m_anchor == Anchor::Right ? 1 : m_anchor == Anchor::Left ? 0 : 0.5f;
    else
        point.y = m_anchor == Anchor::Top ? 1 : m_anchor == Anchor::Bottom ? 0 : 0.5f;
    panel.Pivot = panel.AnchorMin = panel.AnchorMax = point;
    panel.At = side * (Get<Rect>()->Width() + (m_tip ? m_tip->Height() : 0));
}

// --- Opening and closing

void ToggleDropdown::OpenClosePanel() {
    if (m_sequence.Running() || !m_panel) return;
    m_sequence = Start(m_opened ? Fold() : Unfold());
}

void ToggleDropdown::ForceClose(bool animated) {
    if (animated) {
        if (m_opened) OpenClosePanel();
    } else if (m_opened || m_sequence.Running()) {
        m_sequence.Stop();
        Destroy(Get<Slide>());
        ShowFolded();
    }
}

// Folds a half-open panel, because hiding the object ends the animation, for example when a row opens another screen.
void ToggleDropdown::OnDeactivate() {
    Destroy(Get<Slide>());
    if (m_panel && *m_panel->Size != m_panelSize) ShowFolded();
}

bool ToggleDropdown::OnStroke(const Stroke& stroke) {
    if (!stroke.Is(Key::Escape) || !m_opened) return false;
    ForceClose(true);
    return true;
}

Routine ToggleDropdown::Unfold() {
    ShowTip(true);
    co_await Resize(HalfOpenSize());
    co_await Resize(m_panelSize);
    m_opened = true;
}

Routine ToggleDropdown::Fold() {
    co_await Resize(HalfOpenSize());
    co_await Resize(FoldedSize());
    ShowFolded();
}

Routine ToggleDropdown::Resize(vec2 size) {
    const auto slide = Add<Slide>();
    slide->AnimateWith([this, from = *m_panel->Size, size](float done) { SetPanelSize(glm::mix(from, size, done)); },
                       m_animationSpeed);
    co_await Until{[&] { return !slide; }};
}

void ToggleDropdown::SetPanelSize(vec2 size) {
    m_panel->Size = size;
    if (m_shadow) m_shadow->Size = size;
}

vec2 ToggleDropdown::FoldedSize() const {
    const Ref<Rect> button = Get<Rect>();
    return OpensUpOrDown() ? vec2(button->Width(), 0) : vec2(0, button->Height());
}

vec2 ToggleDropdown::HalfOpenSize() const {
    return OpensUpOrDown() ? vec2(FoldedSize().x, m_panelSize.y) : vec2(m_panelSize.x, FoldedSize().y);
}

void ToggleDropdown::ShowFolded() {
    SetPanelSize(FoldedSize());
    ShowTip(false);
    m_opened = false;
}

void ToggleDropdown::ShowTip(bool shown) {
    if (m_tip) m_tip->Host().Active = shown;
    if (m_shadow) m_shadow->Host().Active = shown;
}
