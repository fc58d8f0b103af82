#pragma once

#include "ui/screens/NavigationController.h"

// Base of the screens that list photos or notes. The pencil in the navigation bar begins the selection mode, in which
// entries can be deleted; the cross and the back key end the mode.
class SelectionViewController : public ViewController {
public:
    void OnBackNavButtonClicked() override;
    void OnCustomNavButtonClicked(const std::string& data) override;

protected:
    virtual void SelectionModeChanged() = 0;
    void SetSelectionMode(bool selectionMode);
    bool SelectionMode() const { return m_selectionMode; }
    void SetNavigationControls(const I18n_String& title, int entries);

private:
    bool m_selectionMode = false;
};
