#pragma once

#include "data/ProjectNote.h"
#include "ui/screens/NavigationController.h"

// Edits title and text of a note. Both are stored while the user types.
class NotizEditViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/NotizEditView";

    // Open and OpenNew do nothing while another screen slides in or out.
    static void Open(NavigationController& navigation, Ref<ProjectNote> notiz);
    static void OpenNew(NavigationController& navigation, Ref<Projekt> project, ProgrammKontext kontext);
    // Asks the user first. After a yes `then` is called, even if the note could not be deleted.
    static void Delete(Component& asker, Ref<ProjectNote> notiz, std::function<void()> then);

    void Initialize(Ref<ProjectNote> notiz);
    void ChangeLayout() override;
    void OnRightNavButtonClicked() override;
    bool OnStroke(const Stroke& stroke) override;
    void OnFocus(bool) override { Store(); }  // the system may end an app in the background

private:
    void ShowScrollbar();  // hides the scrollbar while all of the text is visible
    void Store();
    Routine StoreSoon();

    Ref<ProjectNote> m_notiz;
    RoutineHandle m_storing;
};
