#pragma once

#include "base/EnumClasses.h"
#include "core/GenericSingleton.h"

class DirectionPicker;
class Lengths;
class Raum;
class Record;
class RoomManager;
class Wand;

// The way through the chosen room: from the lengths of its walls to what stands on them, one by one. The assistant
// leads all of it, and the user can join anywhere: RoomMenu opens the lengths, and property screens lead to the next
// element.
class RoomWalk : public GenericSingleton<RoomWalk> {
public:
    SceneMode StartedFrom = SceneMode::Raum2D;  // where its end leads back to

    // Asks for the lengths of a new room, and then sets what usually stands on its walls.
    void StartAssistent();

    void OpenLengths();  // the entry of them, from the first wall on
    void CancelLengths();
    bool Measures() const { return m_entersLengths || m_picker; }  // nothing else is on the plan then
    void AskDirection(const Wand& wall, bool longer, std::function<void(WandAusrichtung)> answer);

    void SelectFirstBauteil();
    // Of the room's windows, heaters and doors the one after this; none: the first. After the last one both drawers
    // close, and the user is where the way began.
    void SelectNextBauteil(const Record* current = nullptr);

    void OnCreate() override;
    void OnLateFrame() override;
    void OnDestroy() override;

private:
    struct ForEntry;

    Routine OpenFirstLength();
    void LengthsEnd(bool cancelled);
    void End();

    Ref<RoomManager> m_editor;
    Ref<Lengths> m_lengths;
    Ref<DirectionPicker> m_picker;
    bool m_entersLengths = false;
    bool m_assistentActive = false;  // it has asked for them
};
