#include "screens/start/ProjektEntry.h"

#include "engine/ui/Button.h"
#include "screens/shared/ShowName.h"
#include "ui/panels/TouchDetection.h"

void ProjektEntry::Describe(Kind& kind) {
    kind.Requires<Button>();
    kind.Requires<TouchHoldDetection>();
}

void ProjektEntry::OnCreate() {
    // The release after a long press raises OnClick, too, and must not open the project.
    Get<Button>()->OnClick.Add(this, [this] {
        if (!m_selecting) OnProjectButtonClicked.Raise(m_project);
    });
    Get<TouchHoldDetection>()->OnHoldDetected.Add(this, [this] {
        if (!m_selecting) LongPressed();
    });
}

void ProjektEntry::Initialize(std::shared_ptr<Projekt> project) {
    m_project = std::move(project);
    ShowName(Find<Text>(TemplateTexts().Name), m_project->Bezeichnung);
    ShowDates();
}

void ProjektEntry::ShowDates() {
    const Texts& shows = TemplateTexts();
    Find<Text>(shows.Created)->Text = m_project->StampCreate.ToString(shows.DateFormat);
    Find<Text>(shows.Edited)->Text = m_project->StampEdit->ToString(shows.DateFormat);
    const auto& uploaded = *m_project->StampCloudSync;
    Find<Text>(shows.Cloud)->Text = uploaded ? uploaded->ToString(shows.CloudFormat) : "-";
}
