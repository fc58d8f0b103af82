#include "screens/notes/NotizPanel.h"

#include "data/ProjectNote.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "screens/notes/NotizButton.h"
#include "screens/notes/NotizEditViewController.h"

REGISTER_COMPONENT(NotizPanel)

void NotizPanel::OnCreate() {
    Find<Button>("PanelLayer/Content/AddButton/Button Layer")->OnClick.Add(this, [this] {
        NotizEditViewController::OpenNew(*Above<NavigationController>(), m_project, ProgrammKontext::Projekt);
    });
}

void NotizPanel::Show(Ref<Projekt> project) {
    m_project = std::move(project);
    CreateNotizButtons();
}

void NotizPanel::CreateNotizButtons() {
    const Ref<Object> list = Find("PanelLayer/Content/Notizen");
    for (const Ref<Object>& row : list->Children()) Destroy(row);
    if (!m_project) return;
    for (ProjectNote& notiz : m_project->Notizen) {
        const Ref<NotizButton> row = NotizButton::Make(list, notiz);
        row->ShowTitleOnly();
        row->NotizButtonClicked.Add(this, [this](Ref<ProjectNote> clicked) {
            NotizEditViewController::Open(*Above<NavigationController>(), clicked);
        });
    }
}
