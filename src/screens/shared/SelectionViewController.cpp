#include "screens/shared/SelectionViewController.h"

#include "core/MainManager.h"

void SelectionViewController::SetNavigationControls(const I18n_String& title, int entries) {
    Title = title;
    if (m_selectionMode) {
        VisibleItems = Items::Title | Items::Custom;
        CustomItems = {{ItemPosition::Right, "Cancel", "ic_clear_white_48px", {20, 20}, "cancel"}};
    } else {
        LeftCaption = {"Projekt", "Project"};
        VisibleItems = Items::BackButton | Items::Title | Items::Custom;
        CustomItems = {{ItemPosition::Right, "Edit", "ic_create_white_48px", {24, 24}, "edit"}};
    }
    Find("AddButton")->Active = !m_selectionMode;
    Find("Empty")->Active = entries == 0;
    ParentNavigationController->RefreshNavigationItems();
}

void SelectionViewController::OnBackNavButtonClicked() {
    if (m_selectionMode)
        SetSelectionMode(false);
    else
        ViewController::OnBackNavButtonClicked();
}

void SelectionViewController::OnCustomNavButtonClicked(const std::string& data) {
    if (data == "edit") MainManager::Vibrate();
    SetSelectionMode(data == "edit");
}

void SelectionViewController::SetSelectionMode(bool selectionMode) {
    m_selectionMode = selectionMode;
    SelectionModeChanged();
}
