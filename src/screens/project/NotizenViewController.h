#pragma once

#include "screens/project/NotizButton.h"
#include "ui/screens/NavigationController.h"

// All notes of the open project, or those of one section of the app: as rows to open and delete, or in full to read.
class NotizenViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/NotizenView";

    void Initialize(ProgrammKontext kontext);
    void SetActive(bool active) override;
    void OnBackNavButtonClicked() override;
    void OnCustomNavButtonClicked(const std::string& data) override;

private:
    void CreateNotizButtons();
    void AddNotiz(std::shared_ptr<ProjectNote> notiz);
    void ModusChanged(const std::string& identifier);
    void SetSelectionMode(bool selectionMode);
    void SetNavigationControls();
    void DeleteButtonClicked(std::shared_ptr<ProjectNote> notiz);

    ProgrammKontext m_KontextTyp{};
    std::vector<Ref<NotizButton>> m_notizButtons;
    bool m_selectionMode = false;
};
