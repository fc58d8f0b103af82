#include "screens/check/AnimatedPanel.h"

#include "core/MainManager.h"
#include "data/Transaction.h"
#include "engine/device/Screen.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "screens/check/PageMedia.h"
#include "screens/check/StatusColour.h"
#include "ui/I18nText.h"
#include "ui/animation/Slide.h"

REGISTER_COMPONENT(AnimatedPanel)

void AnimatedPanel::OnCreate() {
    m_box = Find<Rect>("Box");
    m_button = Find<Rect>("Box/ButtonSelected");
    m_items = Find("Box/Items");
    m_box->Size = m_size = Get<Rect>()->Size;
    const Ref<Object> content = Find("Box/Items/Content");
    while (Host().ChildCount() > 1) Host().Child(1)->SetParent(content, Keep::Local);
    m_items->Find<I18nText>("Title/Text")->i18n_text = Get<Page>()->Title;
    m_button->Get<Button>()->OnClick.Add(this, [this] { m_opened ? HidePanel() : ShowPanel(); });
    Screen::OnResize.Add(this, [this] {
        if (!MainManager::TutorialActive) HidePanel(false);  // the tour presses buttons in the open panel
    });
    MoveToTarget(false);
}

void AnimatedPanel::OnStart() {
    if (const Ref<PageMedia> media = Below<PageMedia>()) {
        const Ref<Rect> buttons = media->Get<Rect>(), title = m_items->Find<Rect>("Title/Text");
        buttons->Host().SetParent(title->Host().Parent(), Keep::Local);
        buttons->SetAnchor("right");
        title->At = {-buttons->Width() / 2, 0};
        title->Size = {-buttons->Width(), 0};
        media->Show(*Get<Page>());
    }
    Transaction::OnCommit.Add(this, [this](const Changes&) { ShowStatus(); });
    ShowStatus();
}

void AnimatedPanel::ShowStatus() {
    const Ref<Page> page = Get<Page>();
    if (!page->Done.empty()) m_box->Find<Image>("Strip")->Color = ColourOf(page->State());
}

// --- Sliding

void AnimatedPanel::ShowPanel(bool animated) {
    for (const Ref<AnimatedPanel>& panel : Host().Parent()->AllBelow<AnimatedPanel>())
        if (panel != this) panel->HidePanel(animated);
    m_minimal = false;
    SetOpened(true, animated);
}

void AnimatedPanel::SetOpened(bool opened, bool animated) {
    if (std::exchange(m_opened, opened) != opened) OnPanelActivated.Raise(opened);
    if (m_shift != Target()) MoveToTarget(animated);
}

void AnimatedPanel::SetPanelHeight(float height) {
    m_box->Size = m_size = {m_size.x, height};
    SetShift(m_shift);
}

void AnimatedPanel::SetMinimal(bool minimal) {
    m_minimal = minimal;
    MoveToTarget(true);
}

float AnimatedPanel::Target() const {
    if (m_minimal) return m_size.x + m_box->Find<Rect>("Strip")->Width();
    return m_opened ? 0 : m_size.x - m_button->Width();
}

void AnimatedPanel::MoveToTarget(bool animated) {
    if (animated)
        return GetOrAdd<Slide>()->AnimateWith(
            [this, from = m_shift](float done) { SetShift(glm::mix(from, Target(), done)); }, 0.06f);
    Destroy(Get<Slide>());
    SetShift(Target());
}

void AnimatedPanel::SetShift(float shift) {
    m_shift = shift;
    m_box->At = {shift, 0};
    const float open = std::max(0.0f, 1 - shift / (m_size.x - m_button->Width()));
    m_items->Active = open > 0;
    Get<Rect>()->Size = {m_size.x, glm::mix(m_button->Height(), m_size.y, open)};  // moves the panels below
}
