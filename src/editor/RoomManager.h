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

// What the 3D view can leave out.
enum class Filter { Heizungen, Leitungen, Fenster, Tueren, Waende, Decken, Transparenz, Beschriftung, BeheiztStatus };

// The editor of rooms: what is chosen, and the one way to change a house. Tools, views and screens read it, set it and
// follow OnChange; what has become of the records is told by Transaction::OnCommit.
class RoomManager : public GenericSingleton<RoomManager> {
public:
    Property<int> Storey{*this, &RoomManager::Changed, 1};
    Property<SceneMode> Mode{*this, &RoomManager::Changed, SceneMode::RaumGrundriss};
    Property<KonstruktionsModi> Tool{*this, &RoomManager::Changed};
    Property<Brimova_Bauteil> AssetModus{*this, &RoomManager::Changed, Brimova_Bauteil::Heizung};  // that is placed
    Property<Ref<Raum>> Room{*this, &RoomManager::Changed};                                        // chosen
    Property<Ref<Record>> Element{*this, &RoomManager::Changed};  // chosen in it: a window, door, heater or wall
    Property<SlidingElement> Sliding{*this, &RoomManager::Changed};
    Property<bool> WholeHouse{*this, &RoomManager::Changed, true};  // in 3D, or only the storey
    Event<> OnChange;

    // As after opening a house.
    void ResetVars();

    Haus& House() const;              // the open one
    Geschoss& CurrentStorey() const;  // SetEtage makes it if it is missing
    Decimal Grid() const;             // how wide a drawn cell is between its walls
    void Choose(Raum* room);          // and none of its elements
    void SelectRaum(Raum& room);      // chooses it and shows its properties

    // How a room stands out: it is chosen, or marked by the present gesture.
    RoomLook LookOf(const Raum& room) const;
    void Mark(std::vector<Ref<Raum>> rooms, RoomLook look);
    void Unmark() { Mark({}, RoomLook::Plain); }

    // After rooms have gone or come back: if the chosen one is not there any more, the first one of the storey, whose
    // properties open. Without any the user can draw.
    void ChooseWhatIsLeft(bool opens = true);

    bool Shows(Filter filter) const { return m_filters >> int(filter) & 1; }
    void Show(Filter filter, bool shown);

    // Runs an operation as one transaction, which the storey's undo button can take back if it is undoable. A Refusal
    // or an error, thrown anywhere inside, undoes all of it; the user is told. False then.
    bool Do(const char* name, Undoable undoable, const std::function<void()>& operation);

    bool IsDoing() const { return m_doing; }
    // Something that the user has done without the above, such as entering a value, is a step too.
    void AddStep(Changes done);

    // In the info bar.
    void Tell(const I18n_String& text, StatusType kind = StatusType::Info, float seconds = 2) const {
        Screen->ShowInfoText(text, kind, seconds);
    }

    // Takes back the newest step: of the current storey, in the table of all.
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
    RoomLook m_mark = RoomLook::Plain;
};
