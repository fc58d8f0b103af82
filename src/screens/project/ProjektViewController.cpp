#include "screens/project/ProjektViewController.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"
#include "screens/GUIController.h"
#include "screens/project/ProjektdatenSettings.h"
#include "ui/controls/RadioPicker.h"
#include "ui/popups/PopUpManager.h"

void ProjektViewController::Initialize(std::shared_ptr<Projekt> project) {
    m_project = std::move(project);
    m_project->LoadBilder();
    Title = {"Projekt", "Project"};
    VisibleItems = Items::BackButton | Items::Custom;
    CustomItems = {{ItemPosition::Center, "img", "Navbar_Brimova", {36, 36}, ""},
                   {ItemPosition::Center, "text", Title}};
    BackgroundColor = Palette<"page">;
    ViewIsFixed = ViewIsFullscreen = true;
    Find<ProjektdatenSettings>("Content/Projektdaten")->Edit(*m_project);

    Find<Button>("ErfassungWeiter/Button Layer")->OnClick.Add(this, &ProjektViewController::OnErfassungWeiterClicked);
    Find<Button>("ErfassungZurueck/Button Layer")->OnClick.Add(this, [this] { OnBackNavButtonClicked(); });
}

// In portrait the page scrolls if it does not fit; in landscape it fills the screen.
void ProjektViewController::ChangeLayout() {
    const Ref<ProjektdatenSettings> panel = Find<ProjektdatenSettings>("Content/Projektdaten");
    panel->ChangeLayout();
    const bool landscape = panel->IsLandscape();
    Find<ContentFitter>("Content")->Least = {0, Get<Rect>()->Height()};
    Get<ScrollView>()->Vertical = !landscape;
    if (landscape) {
        Get<ScrollView>()->Velocity = vec2(0);
        Find<Rect>("Content")->At = {0, 0};
    }
    NavigationBarHasShadow = landscape;
    ParentNavigationController->RefreshNavigationItems();
}

// --- Opening room capture

void ProjektViewController::OnErfassungWeiterClicked() {
    if (m_project->BauflaechenGroesse == -1)
        AskForDetailgrad();
    else
        ShowRaumerfassung();
}

void ProjektViewController::AskForDetailgrad() {
    const auto picker = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/RadioPicker"))->Get<RadioPicker>();
    picker->SetList({std::make_shared<FieldProperty>(1.0, I18n_String("Fein (1 m)", "Fine (1 m)")),
                     std::make_shared<FieldProperty>(2.0, I18n_String("Grob (2 m)", "Coarse (2 m)"))});
    picker->SelectIndex(1);
    const Ref<PopUp> question = PopUpManager::ShowCustomPanel(
        picker->Get<Rect>(), {"Detailgrad der Raumerfassung", "Level of detail for room capture"});
    question->OnOkButtonClicked.Add(this, [this, picker] {
        // Defers message boxes, which would slide away with the project screens.
        const LoadingScreen transition{I18n_String()};
        m_project->BauflaechenGroesse = picker->SelectedProperty()->value.As<double>();
        ShowRaumerfassung();
    });
}

void ProjektViewController::ShowRaumerfassung() { GUIController::Instance()->ShowRooms(m_project); }
