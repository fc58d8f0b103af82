#include "screens/project/MediaController.h"

#include "screens/notes/NotizenViewController.h"
#include "screens/photos/FotoCollectionViewController.h"

REGISTER_COMPONENT(MediaController)

void MediaController::Describe(Kind& kind) {
    kind.Property("kontext", &MediaController::Kontext);
    kind.Method("FotoButtonClicked", &MediaController::FotoButtonClicked);
    kind.Method("NotizButtonClicked", &MediaController::NotizButtonClicked);
}

void MediaController::FotoButtonClicked() {
    Above<NavigationController>()->PushViewController<FotoCollectionViewController>(true, Project, Kontext);
}

void MediaController::NotizButtonClicked() {
    Above<NavigationController>()->PushViewController<NotizenViewController>(true, Project, Kontext);
}
