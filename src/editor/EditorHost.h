#pragma once

#include <functional>

#include "base/EnumClasses.h"
#include "base/I18n.h"
#include "engine/base/Listener.h"
#include "engine/base/Vector.h"

class Raum;
class Record;
class Wand;

// What the editor asks of the screen around it. The capture screen takes its place in RoomManager::Screen; without one
// nobody is told anything, as in tests.
class EditorHost {
public:
    virtual ~EditorHost() = default;

    virtual void ShowInfoText(const I18n_String&, StatusType, float /*seconds*/) {}
    // Opens the property screen of a record, and shows where it is in the tree.
    virtual void Select(Record&) {}
    virtual void SelectInTree(Record&) {}                   // alone: the property screen stays as it is
    virtual bool ShowsProperties() const { return true; }   // of what is chosen
    virtual bool ShowsAllStoreys() const { return false; }  // in the table, in place of one on the plan
    virtual void ClosePropertyContainer() {}
    virtual void OpenCircularMenu(vec2 /*pixel*/) {}
    virtual void CloseCircularMenu() {}
    // Asks towards which side of the wall its room shall grow or shrink. None: the user has closed the question.
    virtual void AskDirection(const Wand& /*wall*/, bool /*longer*/, std::function<void(WandAusrichtung)> /*answer*/) {}
    virtual void StartAssistent() {}  // walks the user through the chosen room
};
