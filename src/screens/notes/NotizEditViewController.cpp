#include "screens/notes/NotizEditViewController.h"

#include "data/DataManager.h"
#include "data/ProjectNote.h"
#include "data/Projekt.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"
#include "screens/shared/Kontext.h"
#include "ui/popups/Deletion.h"

void NotizEditViewController::Open(NavigationController& navigation, Ref<ProjectNote> notiz) {
    const auto editor = navigation.PushViewController<NotizEditViewController>(true, notiz);
    if (editor) editor->OnDeleteClicked.Add(editor.Raw(), [](const auto& deleted) { Delete(deleted); });
}

void NotizEditViewController::OpenNew(NavigationController& navigation, ProgrammKontext kontext) {
    const auto& project = DataManager::Current_Projekt;
    if (!project || navigation.BlockNavigation()) return;
    const std::string number = std::to_string(project->Notizen.size() + 1);
    const std::string& section = Kontext::TextOf(kontext);
    const I18n_String header = section.empty() ? I18n_String("Notiz " + number, "Note " + number) : section;
    if (const auto notiz = project->AddNotiz(header.Text(), "", kontext))
        Open(navigation, notiz);
    else
        Tell({"Die Notiz konnte nicht gespeichert werden.", "The note could not be stored."}, {"Fehler", "Error"});
}

void NotizEditViewController::AskToDelete(Listener& asker, const ProjectNote& notiz, std::function<void()> yes) {
    static const Deletion NOTES{{"die Notiz", "the note"}, {"Notiz", "note"}, {"Notizen", "notes"}};
    NOTES.Ask(asker, {*notiz.Header}, std::move(yes));
}

void NotizEditViewController::Delete(Ref<ProjectNote> notiz) {
    if (!notiz->TryDelete())
        Tell({"Die Notiz konnte nicht gelöscht werden.", "The note could not be deleted."},
             {"Löschen fehlgeschlagen", "Delete failed"});
}

void NotizEditViewController::Initialize(Ref<ProjectNote> notiz) {
    m_notiz = std::move(notiz);
    VisibleItems = Items::BackButton | Items::RightButton | Items::Title;
    Title = *m_notiz->Header;
    RightImage = "trash";
    ViewIsFixed = true;
    const auto covered = ParentNavigationController->CurrentViewController();
    if (covered && covered->Title.de.find("Notiz") != std::string::npos) LeftCaption = {"Notizen", "Notes"};

    const auto header = Find<InputField>("InputHeader"), body = Find<InputField>("BodyPanel/InputBody");
    header->Text = m_notiz->Header;
    body->Text = m_notiz->Body;
    header->OnEditEnd.Add(this, &NotizEditViewController::HeaderChanged);
    body->OnEditEnd.Add(this, &NotizEditViewController::BodyChanged);
    Find<ScrollView>("BodyPanel")->OnScroll.Add(this, &NotizEditViewController::ShowScrollbar);
}

// A sheet in the middle: very long lines cannot be read.
void NotizEditViewController::ChangeLayout() {
    constexpr float WIDEST = 1040, MARGIN = 20;
    const float width = std::min(WIDEST, Get<Rect>()->Width() - 2 * MARGIN);
    for (const char* part : {"Sheet", "InputHeader", "BodyPanel"}) {
        const Ref<Rect> rect = Find<Rect>(part);
        rect->Size = {width, rect->Size->y};
    }
    const Ref<ScrollView> panel = Find<ScrollView>("BodyPanel");
    panel->Content->Get<ContentFitter>()->Least = {0, panel->Get<Rect>()->Height()};  // all of the sheet can be tapped
    panel->SetPosition({0, 1});
    ShowScrollbar();
}

void NotizEditViewController::ShowScrollbar() {
    const Ref<ScrollView> panel = Find<ScrollView>("BodyPanel");
    Find("BodyPanel/Scrollbar")->Active = panel->Content->Height() > panel->Get<Rect>()->Height();
}

void NotizEditViewController::HeaderChanged(const std::string& header) {
    m_notiz->Header = header;
    ParentNavigationController->SetNavigationTitle(header);
}

// While another app is in front, the system may end this one.
void NotizEditViewController::OnFocus(bool focused) {
    if (focused) return;
    m_notiz->Header = *Find<InputField>("InputHeader")->Text;
    m_notiz->Body = *Find<InputField>("BodyPanel/InputBody")->Text;
}

void NotizEditViewController::OnRightNavButtonClicked() {
    if (OnDeleteClicked.Empty()) return;
    AskToDelete(*this, *m_notiz, [this] {
        OnDeleteClicked.Raise(m_notiz);
        ParentNavigationController->PopViewController(true);
    });
}
