#include "screens/start/ProjektListButton.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/panels/TouchDetection.h"

REGISTER_COMPONENT(ProjektListButton)

namespace {

constexpr std::string_view DATE = "dd.MM.yy HH:mm";
constexpr float WIDTH_FOR_DATES = 640;

}

void ProjektListButton::Describe(Kind& kind) {
    kind.Brings<Button>();
    kind.Brings<TouchHoldDetection>();
}

void ProjektListButton::OnCreate() {
    Get<Button>()->OnClick.Add(this, &ProjektListButton::Clicked);
    Get<TouchHoldDetection>()->OnHoldDetected.Add(this, &ProjektListButton::Held);
    Find<Button>("ActionButtons/Delete")->OnClick.Add(this, [this] { DeleteClicked.Raise(m_project); });
}

void ProjektListButton::Initialize(std::shared_ptr<class Projekt> project) {
    m_project = std::move(project);
    Host().Name = "ProjectButton" + *m_project->Bezeichnung;
    Find<Text>("Info/Name/Bezeichnung")->Text = m_project->Bezeichnung;
    Find<Text>("Info/Name/Nummer")->Text = "Nr.: " + (m_project->Kennung->empty() ? "-" : *m_project->Kennung);
    Find<Text>("Info/Daten/Erstellt/Value")->Text = m_project->StampCreate.ToString(DATE);
    Find<Text>("Info/Daten/Editiert/Value")->Text = m_project->StampEdit->ToString(DATE);
    ShowCloudDate();
}

void ProjektListButton::ShowCloudDate() {
    const auto& date = *m_project->StampCloudSync;
    Find<Text>("Info/Daten/Cloud/Value")->Text = date ? date->ToString(DATE) : "-";
}

void ProjektListButton::SetSelectionMode(bool selecting) {
    m_selectionMode = selecting;
    ShowParts();
}

// On a narrow screen the name needs the room of the dates.
void ProjektListButton::ShowParts() {
    Find("Info/Daten")->Active = !m_selectionMode && Get<Rect>()->Width() >= WIDTH_FOR_DATES;
    Find("ActionButtons/Delete")->Active = m_selectionMode;
}

// The release that ends a long press comes here too.
void ProjektListButton::Clicked() {
    if (!m_selectionMode) OnProjectButtonClicked.Raise(m_project);
}

void ProjektListButton::Held() {
    if (!m_selectionMode) OnSelectionActivated.Raise();
}
