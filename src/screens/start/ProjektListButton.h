#pragma once

#include "data/Projekt.h"
#include "engine/scene/Kind.h"

// A project as a row of the list. While selecting it shows a button that deletes it instead of its dates. Held for a
// while it asks for that.
class ProjektListButton : public Component {
public:
    Event<std::shared_ptr<class Projekt>> OnProjectButtonClicked, DeleteClicked;
    Event<> OnSelectionActivated;

    void Initialize(std::shared_ptr<class Projekt> project);
    void SetSelectionMode(bool selecting);
    void ShowCloudDate();
    const std::shared_ptr<class Projekt>& Projekt() const { return m_project; }

    void OnCreate() override;
    void OnRectChange() override { ShowParts(); }
    static void Describe(Kind& kind);

private:
    void Clicked();
    void Held();
    void ShowParts();

    std::shared_ptr<class Projekt> m_project;
    bool m_selectionMode = false;
};
