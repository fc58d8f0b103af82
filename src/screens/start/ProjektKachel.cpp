#include "screens/start/ProjektKachel.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/panels/TouchDetection.h"

REGISTER_COMPONENT(ProjektKachel)

namespace {

constexpr std::string_view DATE = "dd.MM.yyyy HH:mm";
constexpr float WIDTH_FOR_ALL_DATES = 355;

}

void ProjektKachel::Describe(Kind& kind) {
    kind.Brings<Button>();
    kind.Brings<TouchHoldDetection>();
}

void ProjektKachel::OnCreate() {
    m_selection = Find<Toggle>("Selection");
    Get<Button>()->OnClick.Add(this, &ProjektKachel::Clicked);
    Get<TouchHoldDetection>()->OnHoldDetected.Add(this, &ProjektKachel::Held);
}

void ProjektKachel::Initialize(std::shared_ptr<class Projekt> project) {
    m_project = std::move(project);
    Host().Name = "Kachel" + *m_project->Bezeichnung;
    Find<Text>("PanelInfo/TextName")->Text = m_project->Bezeichnung;
    Find<Text>("PanelInfo/TextErstellt")->Text = m_project->StampCreate.ToString(DATE);
    Find<Text>("PanelInfo/TextEdit")->Text = m_project->StampEdit->ToString(DATE);
    ShowCloudDate();
}

void ProjektKachel::ShowCloudDate() {
    const auto& date = *m_project->StampCloudSync;
    Find<Text>("PanelInfo/TextCloud")->Text = date ? date->ToString(DATE) : "-";
}

// Narrow tiles have no room for it beside the other dates.
void ProjektKachel::OnRectChange() {
    Find("PanelInfo/TextCloud")->Active = Get<Rect>()->Width() >= WIDTH_FOR_ALL_DATES;
}

// The release that ends a long press comes here too.
void ProjektKachel::Clicked() {
    if (!m_selection->Host().Active) OnProjectButtonClicked.Raise(m_project);
}

void ProjektKachel::Held() {
    if (m_selection->Host().Active) return;
    OnSelectionActivated.Raise();
    m_selection->On = true;
}

void ProjektKachel::SetSelectionMode(bool selecting) {
    m_selection->Host().Active = selecting;
    if (!selecting) m_selection->On = false;
}

bool ProjektKachel::SetInView(bool inView) {
    if (m_inView == inView) return false;
    m_inView = inView;
    if (inView)
        m_project->LoadProjectIcon();
    else
        m_project->Bild = nullptr;
    const Ref<Image> image = Find<Image>("Image");
    image->Sprite = m_project->Bild;
    image->Host().Active = bool(m_project->Bild);
    return inView;
}
