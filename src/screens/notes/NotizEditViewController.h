#pragma once

#include "data/ProjectNote.h"
#include "ui/screens/NavigationController.h"

// Title and text of one note, stored while they are written.
class NotizEditViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/NotizEditView";

    // What lists of a project's notes do. Nothing while another screen comes or goes.
    static void Open(NavigationController& navigation, Ref<ProjectNote> notiz);
    static void OpenNew(NavigationController& navigation, Ref<Projekt> project, ProgrammKontext kontext);
    static void Delete(Component& asker, Ref<ProjectNote> notiz, std::function<void()> then);  // if the user agrees

    void Initialize(Ref<ProjectNote> notiz);
    void ChangeLayout() override;
    void OnRightNavButtonClicked() override;
    bool OnStroke(const Stroke& stroke) override;
    void OnFocus(bool) override { Store(); }  // while another app is in front, the system may end this one

private:
    void ShowScrollbar();  // while there is something to scroll
    void Store();
    Routine StoreSoon();

    Ref<ProjectNote> m_notiz;
    Started m_storing;
};
