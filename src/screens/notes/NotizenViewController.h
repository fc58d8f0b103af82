#pragma once

#include "screens/notes/NotizButton.h"
#include "screens/shared/SelectionViewController.h"

// All notes of a project, or those of one section of the app: as rows to open and delete, or in full to read.
class NotizenViewController : public SelectionViewController {
public:
    static constexpr const char* View = "ProjectViews/NotizenView";

    void Initialize(Ref<Projekt> project, ProgrammKontext kontext);
    void SetActive(bool active) override;

private:
    void CreateNotizButtons();
    void AddNotiz(Ref<ProjectNote> notiz);
    void ModusChanged(const std::string& identifier);
    void SelectionModeChanged() override;
    void ShowCount();
    void DeleteButtonClicked(Ref<ProjectNote> notiz);

    Ref<Projekt> m_project;
    ProgrammKontext m_KontextTyp{};
    std::vector<Ref<NotizButton>> m_notizButtons;
};
