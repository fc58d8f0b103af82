#include "screens/notes/NotizenViewController.h"

#include "data/ProjectNote.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "screens/notes/NotizEditViewController.h"
#include "screens/notes/NotizenLeseViewController.h"
#include "screens/shared/Kontext.h"
#include "ui/screens/ToggleBarController.h"

void NotizenViewController::Initialize(Ref<Projekt> project, ProgrammKontext kontext) {
    m_project = std::move(project);
    m_KontextTyp = kontext;
    ViewIsFixed = ViewIsFullscreen = true;
    NavigationBarHasShadow = false;
    Find<Button>("AddButton/Button Layer")->OnClick.Add(this, [this] {
        NotizEditViewController::OpenNew(*ParentNavigationController, m_project, m_KontextTyp);
    });
    Find<ToggleBarController>("ToggleBarController")
        ->ActiveToggleChanged.Add(this, &NotizenViewController::ModusChanged);
    CreateNotizButtons();
    ShowCount();
}

// Rebuilds the list when the user comes back from the screen of a note, which may be new, changed or deleted.
void NotizenViewController::SetActive(bool active) {
    const bool returns = active && !Host().Active;
    ViewController::SetActive(active);
    if (!returns) return;
    const std::size_t before = m_notizButtons.size();
    CreateNotizButtons();
    ShowCount();
    if (m_notizButtons.size() > before) Find<ScrollView>("Content")->SetPosition({0, 0});  // a new note is at the end
}

// Builds a row and a block of text for each note, so that switching between list and text needs no rebuild.
void NotizenViewController::CreateNotizButtons() {
    for (const char* list : {"Content/Liste", "Content/Lesen"})
        for (const Ref<Object>& note : Find(list)->Children()) Destroy(note);
    m_notizButtons.clear();
    if (!m_project) return;
    for (ProjectNote& notiz : m_project->Notizen)
        if (m_KontextTyp == ProgrammKontext::Projekt || notiz.OwnerType == m_KontextTyp) AddNotiz(&notiz);
}

void NotizenViewController::AddNotiz(Ref<ProjectNote> notiz) {
    const Ref<NotizButton> row = NotizButton::Make(Find("Content/Liste"), notiz);
    row->SetSelectionMode(SelectionMode());
    row->NotizButtonClicked.Add(this, [this](Ref<ProjectNote> clicked) {
        NotizEditViewController::Open(*ParentNavigationController, clicked);
    });
    row->DeleteClicked.Add(this, &NotizenViewController::DeleteButtonClicked);
    m_notizButtons.push_back(row);
    NotizenLeseViewController::AddBlock(Find("Content/Lesen"), *notiz);
}

void NotizenViewController::ModusChanged(const std::string& identifier) {
    const bool read = identifier == "Lesen";
    const Ref<Object> shown = Find(read ? "Content/Lesen" : "Content/Liste");
    Find(read ? "Content/Liste" : "Content/Lesen")->Active = false;
    shown->Active = true;
    const Ref<ScrollView> view = Find<ScrollView>("Content");
    view->Content = shown->Get<Rect>();
    view->Velocity = vec2(0);  // the hidden content may still have been scrolling
    Find("VerticalLine")->Active = read;
    Get<Image>()->Color = read ? NotizenLeseViewController::PAPER : Colour();
}

void NotizenViewController::ShowCount() {
    const int count = int(m_notizButtons.size());
    SetNavigationControls(Kontext::Title(count, m_KontextTyp, {"Notiz", "Note"}, {"Notizen", "Notes"}), count);
}

// --- Selection mode

void NotizenViewController::SelectionModeChanged() {
    for (const Ref<NotizButton>& row : m_notizButtons) row->SetSelectionMode(SelectionMode());
    ShowCount();
}

void NotizenViewController::DeleteButtonClicked(Ref<ProjectNote> notiz) {
    NotizEditViewController::Delete(*this, notiz, [this] {
        CreateNotizButtons();
        ShowCount();
    });
}
