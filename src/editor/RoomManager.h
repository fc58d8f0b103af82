#pragma once

#include <functional>

#include "base/EnumClasses.h"
#include "core/GenericSingleton.h"
#include "data/Transaction.h"
#include "editor/EditorHost.h"
#include "editor/UndoManager.h"
#include "engine/base/Lock.h"
#include "view/PlanDrawing.h"

class Geschoss;
class Haus;
class Raum;

enum class Undoable { No, Yes };

// What the user can switch on and off in the 3D view.
enum class Filter { Heizungen, Leitungen, Fenster, Tueren, Waende, Decken, Transparenz, Beschriftung, BeheiztStatus };

// The state of the room editor, such as mode, tool and selection, and the place where operations change a house. Tools,
// views and screens read and set the properties and follow `OnChange`; `Transaction::OnCommit` reports changed records.
class RoomManager : public GenericSingleton<RoomManager> {
public:
    Property<int> Storey{*this, &RoomManager::Changed, 1};  // must exist: `SetEtage` creates a missing one
    Property<SceneMode> Mode{*this, &RoomManager::Changed, SceneMode::RaumGrundriss};
    Property<KonstruktionsModi> Tool{*this, &RoomManager::Changed};
    Property<Brimova_Bauteil> AssetModus{*this, &RoomManager::Changed, Brimova_Bauteil::Heizung};  // kind to place
    Property<Ref<Raum>> Room{*this, &RoomManager::Changed};                                        // the chosen room
    Property<Ref<Record>> Element{*this, &RoomManager::Changed};     // the chosen window, door, heater or wall
    Property<SlidingElement> Sliding{*this, &RoomManager::Changed};  // the element that is being dragged along its wall
    Property<bool> WholeHouse{*this, &RoomManager::Changed, true};   // whether the 3D view shows all storeys
    Event<> OnChange;

    // Resets the state for a house that has just been opened.
    void ResetVars();

    Haus& House() const;              // the open house; must exist
    Geschoss& CurrentStorey() const;  // the chosen storey
    Decimal Grid() const;             // inner width of a drawn cell, in metres
    void Choose(Raum* room);          // chooses a room or none, and no element
    void SelectRaum(Raum& room);      // chooses a room and selects it on the screen (EditorHost)

    // How a room is highlighted: as the chosen one, or as marked by the current gesture.
    RoomHighlight HighlightOf(const Raum& room) const;
    void Mark(std::vector<Ref<Raum>> rooms, RoomHighlight look);
    void Unmark() { Mark({}, RoomHighlight::Plain); }

    // To be called after rooms were deleted or restored. If the chosen room is gone, chooses the first room of the
    // storey and, if `opens`, shows its properties. On a storey without rooms, switches to drawing.
    void ChooseRemainingRoom(bool opens = true);

    bool Shows(Filter filter) const { return m_filters >> int(filter) & 1; }
    void Show(Filter filter, bool shown);

    // Runs an operation as one transaction, and adds it to the undo steps if it is undoable. A Refusal or any other
    // exception rolls the transaction back; the user is told, and the result is false.
    bool Do(const char* name, Undoable undoable, const std::function<void()>& operation);

    bool IsDoing() const { return m_doing; }  // whether `Do` is running
    // Adds an undo step. `Do` calls it by itself; changes made elsewhere, such as an entered value, need the call.
    void AddStep(Changes done);

    // Shows a message in the info bar.
    void ShowInfo(const I18n_String& text, StatusType kind = StatusType::Info, float seconds = 2) const {
        Screen->ShowInfoText(text, kind, seconds);
    }

    // Undoes the newest step of the current storey, or of the whole house while the table of all storeys is open.
    void Undo();
    bool CanUndo() const { return Steps.HasUndoAktion(StoreyOfUndo()); }

    UndoManager Steps;

    static inline std::unique_ptr<EditorHost> Screen = std::make_unique<EditorHost>();

private:
    void Changed() { OnChange.Raise(); }
    std::optional<int> StoreyOfUndo() const {
        return Screen->ShowsAllStoreys() ? std::nullopt : std::optional(*Storey);
    }

    static constexpr unsigned ALL_BUT_CEILINGS = ~(1u << int(Filter::Decken));
    unsigned m_filters = ALL_BUT_CEILINGS;
    Lock m_doing;
    std::vector<Ref<Raum>> m_marked;
    RoomHighlight m_mark = RoomHighlight::Plain;
};
