#pragma once

#include "data/Projekt.h"
#include "ui/screens/ViewController.h"

// A project: its data, photos and notes, and the way on into room capture. Its photos are loaded while this is there.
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
