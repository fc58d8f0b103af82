#include "screens/notes/NotizEditViewController.h"

#include "base/DefaultName.h"
#include "core/Messages.h"
#include "data/ProjectNote.h"
#include "data/Projekt.h"
#include "engine/input/Input.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"
#include "screens/notes/NotizenViewController.h"
#include "screens/shared/Kontext.h"
#include "ui/popups/Deletion.h"

void NotizEditViewController::Open(NavigationController& navigation, Ref<ProjectNote> notiz) {
    navigation.PushViewController<NotizEditViewController>(true, notiz);
}

void NotizEditViewController::OpenNew(NavigationController& navigation, Ref<Projekt> project, ProgrammKontext kontext) {
    if (!project || navigation.BlockNavigation()) return;
    std::string header = Kontext::TextOf(kontext).Text();
    if (header.empty()) header = DefaultName({"Notiz", "Note"}, project->Notizen.size() + 1);
    const auto notiz = project->AddNotiz(header, "", kontext);
    if (!notiz)
        return Tell({"Die Notiz konnte nicht gespeichert werden. " + DbManager::Failure.de,
                     "The note could not be saved. " + DbManager::Failure.en},
                    {"Fehler", "Error"});
    Open(navigation, notiz);
    navigation.CurrentViewController()->Find<InputField>("InputBody")->Edit();
}

void NotizEditViewController::Delete(Component& asker, Ref<ProjectNote> notiz, std::function<void()> then) {
    const Deletion notes{{"die Notiz", "the note"}, {"Notiz", "note"}, {"Notizen", "notes"}};
    notes.Ask(asker, {*notiz->Header}, [notes, notiz, then = std::move(then)] {
        if (!notiz->TryDelete()) notes.TellResult(0, 1);
        then();
    });
}

void NotizEditViewController::Initialize(Ref<ProjectNote> notiz) {
    m_notiz = std::move(notiz);
    VisibleItems = Items::BackButton | Items::RightButton | Items::Title;
    Title = *m_notiz->Header;
    RightImage = "trash";
    ViewIsFixed = true;
    const auto covered = ParentNavigationController->CurrentViewController();
    if (covered && covered->Get<NotizenViewController>()) LeftCaption = {"Notizen", "Notes"};

    const auto header = Find<InputField>("InputHeader"), body = Find<InputField>("BodyPanel/InputBody");
    header->Text = m_notiz->Header;
    header->SelectAllOnFirstTap = IsDefaultName(*m_notiz->Header);
    body->Text = m_notiz->Body;
    for (const auto& field : {header, body}) {
        field->OnText.Add(this, [this] {
            if (!m_storing.Running()) m_storing = Start(StoreSoon());
        });
        field->OnEditEnd.Add(this, &NotizEditViewController::Store);
    }
    Find<ScrollView>("BodyPanel")->OnScroll.Add(this, &NotizEditViewController::ShowScrollbar);
}

// Limits the width of the sheet, as very long lines are hard to read.
void NotizEditViewController::ChangeLayout() {
    constexpr float WIDEST = 1040, MARGIN = 20;
    const float width = std::min(WIDEST, Get<Rect>()->Width() - 2 * MARGIN);
    for (const char* part : {"Sheet", "InputHeader", "BodyPanel"}) {
        const Ref<Rect> rect = Find<Rect>(part);
        rect->Size = {width, rect->Size->y};
    }
    const Ref<ScrollView> panel = Find<ScrollView>("BodyPanel");
    // The text fills at least the sheet, so that a tap anywhere on it begins to edit.
    panel->Content->Get<ContentFitter>()->Least = {0, panel->Get<Rect>()->Height()};
    panel->SetPosition({0, 1});
    ShowScrollbar();
}

void NotizEditViewController::ShowScrollbar() {
    const Ref<ScrollView> panel = Find<ScrollView>("BodyPanel");
    Find("BodyPanel/Scrollbar")->Active = panel->Content->Height() > panel->Get<Rect>()->Height();
}

// Enter leads from the title to the text.
bool NotizEditViewController::OnStroke(const Stroke& stroke) {
    if (!stroke.Is(Key::Enter)) return false;
    Find<InputField>("InputBody")->Edit();
    return true;
}

Routine NotizEditViewController::StoreSoon() {
    co_await Seconds{0.9};
    Store();
}

void NotizEditViewController::Store() {
    if (!m_notiz) return;  // the note has been deleted
    const auto store = [this](const char* field, Column<std::string>& value) {
        const Ref<InputField> input = Find<InputField>(field);
        if (value == *input->Text) return;
        value = *input->Text;
        // If the file is write-protected, the column has its old value again, and the user has been told.
        input->Text = *value;
    };
    store("InputHeader", m_notiz->Header);
    store("InputBody", m_notiz->Body);
    ParentNavigationController->SetNavigationTitle(*this, *m_notiz->Header);
}

void NotizEditViewController::OnRightNavButtonClicked() {
    Delete(*this, m_notiz, [this] { ParentNavigationController->PopViewController(true); });
}
