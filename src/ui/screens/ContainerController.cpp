#include "ui/screens/ContainerController.h"

#include "engine/resources/Load.h"
#include "engine/ui/Image.h"
#include "ui/screens/MainView.h"
#include "ui/screens/NavigationBar.h"

REGISTER_COMPONENT(ContainerController)

void ContainerController::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Requires<class NavigationController>();
    kind.Property("navigation-bar-height", &ContainerController::NavigationBarHeight);
}

void ContainerController::OnCreate() {
    Content = Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/Container"), Host())->Get<Rect>();
    Content->Find<Rect>("NavigationBar")->Size = {0, NavigationBarHeight};
    NavigationController = Get<class NavigationController>();
    NavigationController->Initialize(Content->Find<MainView>("MainView"),
                                     Content->Find<NavigationBar>("NavigationBar"));
    NavigationController->OnViewChanged.Add(this, &ContainerController::ViewChanged);
}

void ContainerController::ViewChanged(Ref<ViewController> screen) {
    Content->Get<Image>()->Color = screen->BackgroundColor;
}
