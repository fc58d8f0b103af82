#pragma once

#include "screens/start/ProjektEntry.h"
#include "ui/screens/ViewController.h"

// The start screen: the list of projects, as tiles or as rows. Here the user creates, opens and deletes projects, and
// pulls the list down to upload them. All other project screens are opened from the start screen.
class StartViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/StartView";

    void Initialize();
    void CreateTutorialProject();  // for the guided tour, which shows no other project
    void SetActive(bool active) override;
    void ChangeLayout() override;
    void OnBackNavButtonClicked() override;  // ends the selection mode, or the app on a handheld device
    void OnCustomNavButtonClicked(const std::string& data) override;
    void OnLateFrame() override;

private:
    // A project in the list. Its cell exists from the start; the tile or row in it is created when the cell first comes
    // near the view. A LongList would not do, as it has only one column.
    struct ListItem {
        std::shared_ptr<Projekt> Project;
        Ref<Rect> Cell;
        Ref<ProjektEntry> Entry;
    };

    void SetNavigationItems();
    void SetAnzeigeMode(Projektanzeige mode);
    void LoadProjects();
    void MakeEntry(ListItem& item);
    void ForgetPreviews();
    void RevealLastOpened();
    void ShowWhetherEmpty();
    void ReserveSpaceBelow();
    void CalcKachelGrid();
    void ShowDescriptionPanel(bool show);

    void AddButtonClicked();
    void OnProjectButtonClicked(std::shared_ptr<Projekt> project);
    void Open(std::shared_ptr<Projekt> project);

    void OnSelectionActivated();
    void SetSelectionMode(bool selecting);
    void DeleteButtonClicked();
    void AskToDelete(std::vector<std::shared_ptr<Projekt>> projects);
    Routine DeleteProjects(std::vector<std::shared_ptr<Projekt>> projects);

    void StartSync();
    void SyncSuccessful();

    std::vector<ListItem> m_listItems;
    std::shared_ptr<Projekt> m_opened;  // the opened project, which is scrolled into view on return
    bool m_selectionMode = false, m_descriptionVisible = true;
    bool m_viewIsOld = false;
};
