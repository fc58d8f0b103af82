#pragma once

#include "data/Media.h"
#include "engine/ui/Layout.h"
#include "screens/photos/FotoButton.h"
#include "screens/photos/TakeFotos.h"

// The photos of a project as tiles, all or those of one section: shows them large, takes new ones and deletes them.
// Whoever has it places the tiles. It stands on a GridLayout.
class FotoGrid : public Component {
public:
    Ref<Projekt> Project;                                // whoever sets it calls Refresh
    ProgrammKontext Kontext = ProgrammKontext::Projekt;  // all photos
    Event<> OnCountChanged;
    int Count() const { return int(m_fotoButtons.size()); }

    void Refresh();  // does so by itself whenever it is shown
    void AddButtonClicked();

    void SetSelectionMode(bool selectionMode);
    std::vector<Ref<Media>> Selected() const;
    int Delete(const std::vector<Ref<Media>>& fotos);  // how many could be deleted

    void OnCreate() override { FotosTaken.Add(this, &FotoGrid::Refresh); }
    void OnActivate() override { Refresh(); }
    static void Describe(Kind& kind) { kind.Brings<GridLayout>(); }

private:
    void OnFotoButtonClicked(Ref<Media> foto);

    std::vector<Ref<FotoButton>> m_fotoButtons;
    bool m_selectionMode = false;
};
