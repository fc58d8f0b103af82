#pragma once

#include "screens/shared/FormViewController.h"

// Ways out of trouble: tutorials, a mail or a call to the maker, and a new beginning without any project.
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
