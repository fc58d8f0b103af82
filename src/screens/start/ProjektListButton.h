#pragma once

#include "screens/start/ProjektEntry.h"

// A project as a row of the list. In selection mode the row has a delete button in place of the dates.
class ProjektListButton : public ProjektEntry {
public:
    void Initialize(std::shared_ptr<Projekt> project) override;
    void SetSelectionMode(bool selecting) override;

    void OnCreate() override;
    void OnRectChange() override { ShowParts(); }

private:
    const Texts& TemplateTexts() const override;
    void ShowParts();
};
