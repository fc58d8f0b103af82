#include "screens/photos/FotoSceneViewController.h"

#include "data/Media.h"
#include "data/Projekt.h"
#include "engine/scene/Scene.h"
#include "screens/photos/FotoViewController.h"
#include "ui/animation/Slide.h"
#include "ui/controls/HardwareButton.h"
#include "ui/screens/NavigationBar.h"

void FotoSceneViewController::Initialize(Ref<Media> image) {
    VisibleItems = Items::BackButton | Items::RightButton;
    LeftCaption = {"Zurück", "Back"};
    RightImage = "trash";
    ViewIsFullscreen = true;
    ViewHasNavigationBar = false;
    const Ref<NavigationBar> bar = Find<NavigationBar>("NavigationBar");
    bar->SetNavigationItems(*this);
    bar->OnBackButtonClicked.Add(this, &FotoSceneViewController::OnBackNavButtonClicked);
    Add<HardwareButton>()->OnHardwareBackButtonClicked.Add(this, &FotoSceneViewController::OnBackNavButtonClicked);
    bar->OnRightButtonClicked.Add(this, &FotoSceneViewController::OnRightNavButtonClicked);

    m_image = std::move(image);
    Below<FotoImage>()->Show(m_image);
    Below<FotoImage>()->SetInView(true);
}

void FotoSceneViewController::ChangeLayout() { Below<FotoImage>()->Fit(); }

void FotoSceneViewController::FadeIn() { Add<Slide>()->Sideways(1, 0); }

void FotoSceneViewController::FadeOut() {
    const auto slide = Add<Slide>();
    slide->OnFinished.Add(this, [this] { Destroy(Host()); });
    slide->Sideways(0, 1);
}

void FotoSceneViewController::OnRightNavButtonClicked() {
    if (!m_image || !m_image->HasRow()) return;
    FotoViewController::Fotos.Ask(*this, {""}, [this] { OnDeleteClicked.Raise(m_image); });
}
