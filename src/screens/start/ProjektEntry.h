#pragma once

#include "data/Projekt.h"
#include "engine/scene/Routine.h"
#include "engine/ui/Toggle.h"

// A project on the start screen: a tile with a preview picture, or a row. A tap opens the project; a long press begins
// the selection mode, in which projects can be deleted: tiles are selected, rows have a delete button.
class ProjektEntry : public Component {
public:
    Event<std::shared_ptr<Projekt>> OnProjectButtonClicked, DeleteClicked;
    Event<> OnSelectionActivated;

    void Initialize(std::shared_ptr<Projekt> project);
    void ShowDates();

    void SetSelectionMode(bool selecting);
    bool Selected() const { return m_selection && m_selection->On; }
    // Called whenever the list has scrolled or changed. Previews are large, and kept only while visible.
    void SetInView(bool inView);

    void OnCreate() override;
    void OnRectChange() override;
    static void Describe(Kind& kind);

private:
    bool IsTile() const { return bool(m_selection); }  // else a row
    Routine LoadPreview();
    void ShowPreview();

    std::shared_ptr<Projekt> m_project;
    Ref<Toggle> m_selection;  // covers a tile in selection mode, and takes its taps; null in a row
    bool m_selecting = false, m_inView = false;
    RoutineHandle m_loading;
};
