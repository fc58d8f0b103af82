#include "screens/start/ProjektEntry.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "screens/shared/ShowName.h"
#include "ui/I18nText.h"
#include "ui/panels/TouchDetection.h"

REGISTER_COMPONENT(ProjektEntry)

void ProjektEntry::Describe(Kind& kind) {
    kind.Requires<Button>();
    kind.Requires<TouchHoldDetection>();
}

void ProjektEntry::OnCreate() {
    m_selection = TryFind<Toggle>("Selection");
    // The release after a long press raises OnClick, too, and must not open the project.
    Get<Button>()->OnClick.Add(this, [this] {
        if (!m_selecting) OnProjectButtonClicked.Raise(m_project);
    });
    Get<TouchHoldDetection>()->OnHoldDetected.Add(this, [this] {
        if (m_selecting) return;
        OnSelectionActivated.Raise();
        if (m_selection) m_selection->On = true;
    });
    if (!IsTile()) Find<Button>("Delete")->OnClick.Add(this, [this] { DeleteClicked.Raise(m_project); });
}

void ProjektEntry::Initialize(std::shared_ptr<Projekt> project) {
    m_project = std::move(project);
    ShowName(Find<Text>("TextName"), m_project->Bezeichnung);
    const std::string number = m_project->Kennung->empty() ? "-" : *m_project->Kennung;
    if (!IsTile()) Find<I18nText>("Nummer")->i18n_text = {"Nr.: " + number, "Code: " + number};
    ShowDates();
}

// Narrow tiles shorten the dates. Narrow rows, and rows with a delete button, hide them.
void ProjektEntry::ShowDates() {
    constexpr float WIDTH_IN_ROW = 640;
    static constexpr struct {
        float Width;
        const char *Date, *Upload;
    } TILES[] = {{370, "%d.%m.%Y %H:%M", "%d.%m.%Y %H:%M"},
                 {290, "%d.%m.%y %H:%M", "%d.%m.%y"},
                 {240, "%d.%m.%y", "%d.%m.%y"},
                 {0, "%d.%m.%y", ""}};
    const float width = Get<Rect>()->Width();
    const char *date = "%d.%m.%y %H:%M", *upload = date;  // in a row
    if (IsTile()) {
        const auto* const tile = std::ranges::find_if(TILES, [&](const auto& one) { return width >= one.Width; });
        date = tile->Date;
        upload = tile->Upload;
    } else {
        Find("Daten")->Active = !m_selecting && width >= WIDTH_IN_ROW;
    }
    Find<Text>("TextErstellt")->Text = m_project->StampCreate.ToString(date);
    Find<Text>("TextEdit")->Text = m_project->StampEdit->ToString(date);
    const auto& uploaded = *m_project->StampCloudSync;
    Find<Text>("TextCloud")->Text = uploaded ? uploaded->ToString(upload) : "-";
}

void ProjektEntry::OnRectChange() {
    if (m_project) ShowDates();
}

void ProjektEntry::SetSelectionMode(bool selecting) {
    m_selecting = selecting;
    Find(IsTile() ? "Selection" : "Delete")->Active = selecting;
    if (m_selection && !selecting) m_selection->On = false;
    ShowDates();
}

// --- The preview of a tile

void ProjektEntry::SetInView(bool inView) {
    if (!IsTile() || m_inView == inView) return;
    m_inView = inView;
    m_loading.Stop();
    if (inView) {
        m_loading = Start(LoadPreview());
    } else {
        m_project->Bild = nullptr;
        ShowPreview();
    }
}

Routine ProjektEntry::LoadPreview() {
    co_await m_project->LoadProjectIcon();
    ShowPreview();
}

void ProjektEntry::ShowPreview() {
    const Ref<Image> image = Find<Image>("Image");
    image->Sprite = m_project->Bild;
    image->Host().Active = bool(m_project->Bild);
}
