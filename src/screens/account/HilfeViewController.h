#pragma once

#include "screens/shared/FormViewController.h"

// The help screen: guided tour, tutorials, mail or call to the support, and deleting all projects to start over.
class HilfeViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/HilfeView";

    void Initialize();

private:
    void TutorialButtonClicked();
    void MailButtonClicked();
    void ResetButtonClicked();
    static void DeleteAllProjects();
};
