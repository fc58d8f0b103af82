#pragma once

#include "data/ProjectNote.h"
#include "engine/base/Event.h"
#include "ui/screens/NavigationController.h"

// Title and text of one note, stored while they are written. Who opens it deletes the note when the user wants that.
class NotizEditViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/NotizEditView";
    Event<Ref<ProjectNote>> OnDeleteClicked;

    // What lists of a project's notes do. Nothing while another screen comes or goes.
    static void Open(NavigationController& navigation, Ref<ProjectNote> notiz, bool isNew = false);
    static void OpenNew(NavigationController& navigation, Ref<Projekt> project, ProgrammKontext kontext);
    static void AskToDelete(Listener& asker, const ProjectNote& notiz, std::function<void()> yes);
    static void Delete(Ref<ProjectNote> notiz);

    void Initialize(Ref<ProjectNote> notiz, bool isNew);
    void ChangeLayout() override;
    void OnRightNavButtonClicked() override;
    void OnFocus(bool) override { Store(); }  // while another app is in front, the system may end this one

private:
    void ShowScrollbar();  // while there is something to scroll
    void Store();
    Routine StoreSoon();

    Ref<ProjectNote> m_notiz;
    Started m_storing;
};
