#include "Brimova.h"

#include "screens/check/CheckScene.h"
#include "screens/photos/PictureChooser.h"
#include "screens/room/RoomScene.h"
#include "ui/popups/UserMessages.h"

namespace Brimova {

AppOptions Options() { return {.Name = "Brimova", .Icon = "Brimova"}; }

void Open(App& app, const std::string& scene) {
    Messages::ToUser = std::make_unique<UserMessages>();
    TAVUNCamera::ChooseFiles = &PictureChooser::Open;
    GUIScene::Rooms = std::make_unique<RoomScene>();
    GUIScene::House = std::make_unique<CheckScene>();
    app.Open(scene);  // its first component, Initializer, opens the database
}

}
