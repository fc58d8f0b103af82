#pragma once

#include "data/Projekt.h"
#include "ui/screens/ViewController.h"

// The screen of a project: its data, photos and notes, and a button that opens room capture. The project's photos are
// loaded as long as this screen exists.
class ProjektViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/ProjektView";

    void Initialize(std::shared_ptr<Projekt> project);
    void ChangeLayout() override;
    void OnDestroy() override { m_project->ReleaseBilder(); }

private:
    void OnErfassungWeiterClicked();
    void AskForDetailgrad();
    void ShowRaumerfassung();

    std::shared_ptr<Projekt> m_project;
};
