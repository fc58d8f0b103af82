#pragma once

#include "base/EnumClasses.h"
#include "core/GenericSingleton.h"

class DirectionPicker;
class Lengths;
class Raum;
class Record;
class RoomManager;
class Wand;

// Leads the user through the selected room: from wall length to wall length, then from element to element. The
// assistant does both. Without the assistant, RoomMenu starts the entry of the lengths, and the next button of the
// property screens leads from element to element.
class RoomWalk : public GenericSingleton<RoomWalk> {
public:
    SceneMode StartedFrom = SceneMode::Raum2D;  // the mode to which the end of the walk returns

    // Asks for the wall lengths of the selected room, then places the usual windows, doors and heaters on the walls. In
    // the mode Raum2D the lengths are skipped.
    void StartAssistent();

    void OpenLengths();  // starts the entry of wall lengths at the first wall
    void CancelLengths();
    bool IsEnteringLengths() const { return m_entersLengths || m_picker; }  // also while a DirectionPicker is open
    void AskDirection(const Wand& wall, bool longer, std::function<void(WandAusrichtung)> answer);

    void SelectFirstBauteil();
    // Selects the element after `current` in the order windows, heaters, doors; the first one if null. After the last
    // one both drawers close, and the mode returns to StartedFrom.
    void SelectNextBauteil(const Record* current = nullptr);

    void OnCreate() override;
    void OnLateFrame() override;
    void OnDestroy() override;

private:
    struct LengthEntryHost;

    Routine OpenFirstLength();
    void LengthsEnd(bool cancelled);
    void End();

    Ref<RoomManager> m_editor;
    Ref<Lengths> m_lengths;
    Ref<DirectionPicker> m_picker;
    bool m_entersLengths = false;
    bool m_assistentActive = false;  // the assistant has started the entry of lengths
};
