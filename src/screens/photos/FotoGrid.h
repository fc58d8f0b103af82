#pragma once

#include "data/Media.h"
#include "engine/ui/Layout.h"
#include "screens/photos/FotoButton.h"
#include "screens/photos/TakeFotos.h"

// The photos of a project as tiles, all or those of one section. A tap opens a photo; photos are also taken and deleted
// here. The surrounding screen sets columns and cell size of the GridLayout.
class FotoGrid : public Component {
public:
    Ref<Projekt> Project;                                // call Refresh after a change
    ProgrammKontext Kontext = ProgrammKontext::Projekt;  // the section; Projekt: all photos
    Event<> OnCountChanged;
    int Count() const { return int(m_fotoButtons.size()); }

    void Refresh();  // also runs when the grid is shown or photos were taken
    void AddButtonClicked();

    void SetSelectionMode(bool selectionMode);
    std::vector<Ref<Media>> Selected() const;
    int Delete(const std::vector<Ref<Media>>& fotos);  // returns how many photos were deleted

    void OnCreate() override { FotosTaken.Add(this, &FotoGrid::Refresh); }
    void OnActivate() override { Refresh(); }
    static void Describe(Kind& kind) { kind.Requires<GridLayout>(); }

private:
    void OnFotoButtonClicked(Ref<Media> foto);

    std::vector<Ref<FotoButton>> m_fotoButtons;
    bool m_selectionMode = false;
};
