#pragma once

#include "data/Adresse.h"
#include "screens/project/ContactTransfer.h"
#include "screens/project/Localization.h"

// Name, code and the four addresses of a project, one address at a time. The template has two layouts with the same
// fields: portrait, and landscape with photos and notes beside the address.
class ProjektdatenSettings : public Component {
public:
    void Edit(Projekt& project);
    void ChangeLayout();
    bool IsLandscape() const { return m_IsLandscape; }
    void DataAccepted(const ContactTransfer& contact);  // takes over what the user has ticked

    void OnCreate() override;
    void OnActivate() override { ShowCounts(); }  // notes may have changed on another screen
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    void ShowCounts();  // the numbers of notes and photos
    void AdressTypChanged(const std::string& identifier);
    void TransferAddress(const LocalizationData& found);

    Ref<Projekt> m_project;
    Ref<Adresse> m_adresse;                 // the address that is shown
    std::string m_role = "Projektadresse";  // the role of m_adresse, as in ROLES
    bool m_IsLandscape = false;
};
