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

    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    void AdressTypChanged(const std::string& identifier);
    void TransferAddress(const LocalizationData& found);

    Ref<Projekt> m_project;
    Ref<Adresse> m_adresse;  // the one that is shown
    bool m_IsLandscape = false;
};

// The upright arrangement. Its buttons tell how many notes and photos there are.
class ProjektdatenPortraitSettings : public Component {
public:
    void Show(Ref<Projekt> project);

    void OnCreate() override;
    void OnActivate() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    Ref<Projekt> m_project;
};
