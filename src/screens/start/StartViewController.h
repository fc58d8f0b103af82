#pragma once

#include "screens/start/ProjektEntry.h"
#include "ui/screens/ViewController.h"

// The project list, as tiles or as rows: here projects are made, opened and deleted, and pulling it down sends them to
// the cloud. All other project screens are opened from here.
class StartViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/StartView";

    void Initialize();
    void CreateTutorialProject();  // for the guided tutorial, during which no others are shown
    void SetActive(bool active) override;
    void ChangeLayout() override;
    void OnBackNavButtonClicked() override;  // leaves the selection, or the app on a device without windows
    void OnCustomNavButtonClicked(const std::string& data) override;
    void OnLateFrame() override;

private:
    // Where a project stands among the others. Its tile or row is made when it first comes near the view.
    struct Place {
        std::shared_ptr<Projekt> Project;
        Ref<Rect> Cell;
        Ref<ProjektEntry> Entry;
    };

    void SetNavigationItems();
    void SetAnzeigeMode(Projektanzeige mode);
    void LoadProjects();
    void MakeEntry(Place& place);
    void ForgetPreviews();
    void RevealLeft();
    void ShowWhetherEmpty();
    void MakeRoomBelow();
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

    std::vector<Place> m_places;
    std::shared_ptr<Projekt> m_opened;  // from here, until the user comes back
    bool m_selectionMode = false, m_descriptionVisible = true;
    bool m_viewIsOld = false;
    bool m_scrolls = false;  // since the last frame
};
