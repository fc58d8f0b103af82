#pragma once

#include "screens/project/FotoGrid.h"
#include "ui/screens/NavigationController.h"

// All photos of the open project, or those of one section of the app. In the selection mode several are deleted at
// once.
class FotoCollectionViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/FotoCollectionView";

    void Initialize(ProgrammKontext kontext);
    void SetActive(bool active) override;
    void ChangeLayout() override;
    void OnBackNavButtonClicked() override;
    void OnCustomNavButtonClicked(const std::string& data) override;

private:
    void SetSelectionMode(bool selectionMode);
    void SetNavigationControls();
    void DeleteButtonClicked();
    void DeletePictures();

    Ref<FotoGrid> m_grid;
    bool m_selectionMode = false;
};
