#include "screens/check/SidePanel.h"

#include "core/SettingsManager.h"
#include "engine/device/Screen.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/world/Camera.h"
#include "screens/check/EnergyCheck.h"
#include "screens/check/PageMedia.h"
#include "screens/check/StatusColour.h"
#include "ui/I18nText.h"
#include "ui/animation/Slide.h"

REGISTER_COMPONENT(SidePanel)

namespace {

constexpr float BUTTONS = 60;  // width of the button column, which never slides out
constexpr float TABS = 50;     // height of the tabs that choose the mode without 3D capture

TabButtonProperties Tab(const char* name, SceneMode mode, const char* chosen, const char* other) {
    const Colour none = ColourOf(Status::None);
    return {name, mode, chosen, other, Colour(), Colour(), none, none};
}

}

void SidePanel::OnCreate() {
    m_check = Above<EnergyCheck>();
    m_buttons = Find<Rect>("PageButtons");
    Find<Button>("ButtonClose")->OnClick.Add(this, [this] { m_check->Close(); });
    for (const Ref<Page>& page : AllBelow<Page>()) page->Host().Active = false;
    m_tabs = m_check->Find<TabBarController>("TabBar");
    m_tabs->Initialize({Tab("Geometrie", SceneMode::Geometrie, "geometrie", "geometrie_grau"),
                        Tab("Bauteile", SceneMode::Bauteile, "Bauteile", "Bauteile_grau"),
                        Tab("Anlagen", SceneMode::Anlagen, "heizung", "heizung_grau"),
                        Tab("Zusammenfassung", SceneMode::Kamera, "summary", "summary_grau")});
    m_tabs->OnCurrentButtonChanged.Add(this, [this](const TabButtonProperties& tab) {
        const SceneMode mode = tab.value.As<SceneMode>();
        if (m_check->HasHouse() && m_check->Mode != mode) m_check->Enter(mode);
    });
    Transaction::OnCommit.Add(this, [this](const Changes&) { ShowButtons(); });
}

PageGroup& SidePanel::Group(SceneMode mode) const {
    for (const Ref<PageGroup>& group : AllBelow<PageGroup>())
        if (group->Mode == mode) return *group;
    throw std::out_of_range("this mode has no pages");
}

bool SidePanel::IsOpen() const { return m_check->Page != ProgrammKontext::None; }

void SidePanel::UpdateFromState() {
    const PageGroup& group = Group(m_check->Mode);
    const Ref<Rect> own = Get<Rect>();
    const bool isForm = !EnergyCheck::In3D();
    m_tabs->Host().Active = isForm;
    m_tabs->SetValue(m_check->Mode);
    const float width = isForm || !Screen::Landscape() ? Rect::Of(*Host().Parent())->Width() : group.Width + BUTTONS;
    own->Size = {width, isForm ? -TABS : own->Size->y};
    own->At = {own->At->x, isForm ? TABS / 2 : own->At->y};
    Find("ButtonClose/Icon")->SetLocalAngles({0, 0, isForm ? 180.0f : 0});
    if (const Ref<Page> page = group.PageOf(m_check->Page); page && IsOpen()) ShowPage(page);
    ShowButtons();
    if (m_shift != Target()) SlideToTarget();
}

void SidePanel::ShowPage(Ref<Page> page) {
    if (page == m_page) return;  // keeps the page's scroll position
    if (m_page) m_page->Host().Active = false;
    m_page = page;
    if (!page) return;
    page->Host().Active = true;
    Find<I18nText>("TitlePanel/Title")->i18n_text = page->Title;
    Below<PageMedia>()->Show(*page);
    Below<ScrollView>()->SetPosition({0, 1});
}

void SidePanel::AddButton() {
    const Ref<Object> button = Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/PageButton"), m_buttons->Host());
    button->Get<Button>()->OnClick.Add(this, [this, index = std::size_t(button->Index())] {
        const ProgrammKontext page = Group(m_check->Mode).Pages().at(index)->Context;
        const bool closes = m_check->Page == page && EnergyCheck::In3D();
        m_check->Page = closes ? ProgrammKontext::None : page;
    });
}

// Shows one button for each page of the mode, and names its object after the page, for the guided tour.
void SidePanel::ShowButtons() {
    if (!m_check->HasHouse()) return;
    const PageGroup& group = Group(m_check->Mode);
    const std::vector<Ref<Page>> pages = group.Pages();
    while (m_buttons->Host().ChildCount() < int(pages.size())) AddButton();
    for (int i = 0; i < m_buttons->Host().ChildCount(); ++i) {
        const Ref<Object> button = m_buttons->Host().Child(i);
        button->Active = i < int(pages.size());
        if (!button->Active) continue;
        const Page& page = *pages[std::size_t(i)];
        button->Name = std::string(EnumNames::Name(page.Context));
        button->Find<Image>("Icon")->Sprite = page.Icon();
        button->Find<Image>("Strip")->Color = ColourOf(group.State() == Status::None ? Status::None : page.State());
        button->Find("Ground")->Active = page.Context == m_check->Page || !IsOpen();
        button->Find("Shadow")->Active = !IsOpen();
    }
    for (const Ref<PageGroup>& one : AllBelow<PageGroup>())
        m_tabs->SetLineColor(one->Mode, ColourOf(one->State()), ColourOf(one->State()));
}

// --- Sliding

float SidePanel::Target() const { return IsOpen() ? 0 : Get<Rect>()->Width() - BUTTONS; }

void SidePanel::Jump() {
    Destroy(Get<Slide>());
    SetShift(Target());
}

void SidePanel::SlideToTarget() {
    GetOrAdd<Slide>()->AnimateWith([this, from = m_shift](float done) { SetShift(glm::mix(from, Target(), done)); },
                                   0.06f);
}

void SidePanel::OnRectChange() {
    if (m_check && m_check->HasHouse() && !Get<Slide>()) Jump();
}

void SidePanel::SetShift(float shift) {
    m_shift = shift;
    const Ref<Rect> own = Get<Rect>();
    own->At = {shift, own->At->y};
    const float closedShift = own->Width() - BUTTONS, open = closedShift > 0 ? 1 - shift / closedShift : 1;
    const vec4 column = glm::mix(vec4(1), vec4(Colour(Palette<"app">)), open);
    // Opaque as soon as the panel begins to open: from then on, the 3D view in landscape ends at the panel.
    Find<Image>("Column")->Color = Colour(column.r, column.g, column.b, open > 0 ? 1 : 0);
    Find<Image>("Shadow")->Color = Colour(0, 0, 0, 0.35f * open);
    m_buttons->At = {0, -120 * (1 - open)};
    m_buttons->Get<VerticalLayout>()->Spacing = 5 - 4 * open;
    if (shift == closedShift && !IsOpen()) ShowPage(nullptr);
    // In landscape the 3D view gets what the panel leaves free, and on narrow screens the mode buttons move left.
    constexpr float HALF_OF_MODES = 145;
    const float window = Rect::Of(*Host().Parent())->Width(), covered = Screen::Landscape() ? own->Width() - shift : 0;
    if (const Ref<Camera> camera = Camera::Main()) camera->View = {vec2(0), {open > 0 ? 1 - covered / window : 1, 1}};
    const Ref<Rect> modes = m_check->Find<Rect>("TypButtonPanel");
    modes->At = {std::min(0.0f, window / 2 - covered - HALF_OF_MODES), modes->At->y};
}
