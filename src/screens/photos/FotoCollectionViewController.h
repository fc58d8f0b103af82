#pragma once

#include "screens/photos/FotoGrid.h"
#include "screens/shared/SelectionViewController.h"

// All photos of a project, or those of one section of the app. In selection mode the user can delete several at once.
class FotoCollectionViewController : public SelectionViewController {
public:
    static constexpr const char* View = "ProjectViews/FotoCollectionView";

    void Initialize(Ref<Projekt> project, ProgrammKontext kontext);
    void ChangeLayout() override;

private:
    void SelectionModeChanged() override;
    void ShowCount();
    void DeleteButtonClicked();
    void DeletePictures();

    Ref<FotoGrid> m_grid;
};
