#pragma once

#include <functional>

#include "base/EnumClasses.h"
#include "base/I18n.h"
#include "engine/base/Listener.h"
#include "engine/base/Vector.h"

class Raum;
class Record;
class Wand;

// The interface through which the editor calls the screen around it. `RaumController` puts its implementation into
// `RoomManager::Screen`. This base class does nothing, for tests and while no capture screen is open.
class EditorHost {
public:
    virtual ~EditorHost() = default;

    virtual void ShowInfoText(const I18n_String&, StatusType, float /*seconds*/) {}
    // Selects a record in the tree and shows its properties; while drawing, a room leaves a closed drawer closed.
    virtual void Select(Record&) {}
    virtual void SelectInTree(Record&) {}                   // selects a record without showing its properties
    virtual bool ShowsProperties() const { return true; }   // whether the drawer with the properties is open
    virtual bool ShowsAllStoreys() const { return false; }  // whether the table of all storeys is open
    virtual void ClosePropertyContainer() {}
    virtual void OpenCircularMenu(vec2 /*pixel*/) {}
    virtual void CloseCircularMenu() {}
    // Asks in which direction the room of the wall shall grow or shrink. The answer is `none` if the user cancels.
    virtual void AskDirection(const Wand& /*wall*/, bool /*longer*/, std::function<void(WandAusrichtung)> /*answer*/) {}
    virtual void StartAssistent() {}  // guides the user through the chosen room
};
