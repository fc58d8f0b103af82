#pragma once

#include "ui/screens/ViewController.h"

// The open project: its data, photos and notes, and the way on into room capture.
class ProjektViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/ProjektView";

    void Initialize(bool isNew = false);
    void ChangeLayout() override;
    void OnBackNavButtonClicked() override;

private:
    void OnErfassungWeiterClicked();
    void AskForDetailgrad();
    void ShowRaumerfassung();
};
