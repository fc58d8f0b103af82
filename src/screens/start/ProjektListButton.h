#pragma once

#include "screens/start/ProjektEntry.h"

// A project as a row of the list. While selecting it shows a button that deletes it instead of its dates.
class ProjektListButton : public ProjektEntry {
public:
    void Initialize(std::shared_ptr<Projekt> project) override;
    void SetSelectionMode(bool selecting) override;

    void OnCreate() override;
    void OnRectChange() override { ShowParts(); }

private:
    const Texts& Shows() const override;
    void ShowParts();
};
