#pragma once

#include "data/Adresse.h"
#include "screens/project/Localization.h"

// Name, code and the four addresses of a project, one address at a time. They stand in two arrangements, which
// show the same: upright, and lying with photos and notes beside them.
class ProjektdatenSettings : public Component {
public:
    void Edit(Projekt& project);
    void ChangeLayout();
    bool IsLandscape() const { return m_IsLandscape; }

    void OnCreate() override;
    void OnActivate() override { ShowCounts(); }  // there may be other notes now
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    void ShowCounts();  // of notes and photos
    void AdressTypChanged(const std::string& identifier);
    void TransferAddress(const LocalizationData& found);

    Ref<Projekt> m_project;
    Ref<Adresse> m_adresse;                 // the one that is shown
    std::string m_role = "Projektadresse";  // whose it is
    bool m_IsLandscape = false;
};
