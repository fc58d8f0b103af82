#pragma once

#include "data/Projekt.h"
#include "engine/ui/Toggle.h"

// A project as a tile with its preview picture. Held for a while it is selected; then all tiles can be selected.
class ProjektKachel : public Component {
public:
    Event<std::shared_ptr<class Projekt>> OnProjectButtonClicked;
    Event<> OnSelectionActivated;

    void Initialize(std::shared_ptr<class Projekt> project);
    void SetSelectionMode(bool selecting);
    void ShowCloudDate();
    bool Selected() const { return m_selection->On; }
    const std::shared_ptr<class Projekt>& Projekt() const { return m_project; }

    // Previews are large and only kept for tiles that are seen. True if one was read from the database now.
    bool SetInView(bool inView);

    void OnCreate() override;
    void OnRectChange() override;
    static void Describe(Kind& kind);

private:
    void Clicked();
    void Held();

    std::shared_ptr<class Projekt> m_project;
    Ref<Toggle> m_selection;  // covers the tile while selecting, and takes the taps
    bool m_inView = false;
};
