#include "editor/DeleteTool.h"

#include "editor/Deletion.h"
#include "model/Element.h"
#include "ui/popups/PopUpManager.h"
#include "view/Pick.h"

namespace {

Element* ElementAt(const RoomManager& editor, const Finger& touch) {
    if (editor.Mode == SceneMode::RaumGrundriss) return nullptr;
    return Pick(touch.Ray, Only(Seen::Fenster, Seen::Tuer, Seen::Heizung)).As<Element>();
}

}

void DeleteTool::Press(const Finger& touch) {
    if (!ElementAt(m_editor, touch)) Drag(touch, touch);
}

void DeleteTool::Drag(const Finger& from, const Finger& to) {
    for (const Finger& touch : Way(from, to)) {
        const Ref<Raum> room = Pick(touch.Ray, Only(Seen::Raum)).As<Raum>();
        if (!room || std::ranges::count(m_rooms, room)) continue;
        m_rooms.push_back(room);
        m_editor.Mark(m_rooms, RoomLook::ToDelete);
    }
}

void DeleteTool::DragEnd() {
    if (!m_rooms.empty()) AskAndDelete(m_editor, std::exchange(m_rooms, {}));
}

void DeleteTool::Tap(const Finger& touch, bool) {
    if (Element* element = ElementAt(m_editor, touch))
        LoescheElement(m_editor, *element);
    else
        DragEnd();
}

void DeleteTool::GiveUp() {
    if (!std::exchange(m_rooms, {}).empty()) m_editor.Unmark();
}

void DeleteTool::AskAndDelete(RoomManager& editor, std::vector<Ref<Raum>> rooms) {
    const auto going = std::ranges::count_if(rooms, [](const Ref<Raum>& room) { return room && !room->Aufstellraum; });
    if (going == 0 || !MayLoeschen(editor, std::size_t(going))) {
        editor.Unmark();
        if (going == 0) LoescheMarkierte(editor, rooms);  // tells that the boiler room stays
        return;
    }
    const bool one = rooms.size() == 1;
    editor.Mark(rooms, RoomLook::ToDelete);
    Ref<PopUp> question = Ask(
        editor,
        one ? I18n_String("Wollen Sie den ausgewählten Raum wirklich löschen?",
                          "Do you really want to delete the selected room?")
            : I18n_String("Wollen Sie die ausgewählten Räume wirklich löschen?",
                          "Do you really want to delete the selected rooms?"),
        one ? I18n_String("Raum löschen?", "Delete room?") : I18n_String("Räume löschen?", "Delete rooms?"),
        [&editor, rooms] {
            editor.Unmark();
            LoescheMarkierte(editor, rooms);
        },
        PopUpStyle::Delete);
    question->OnCancelButtonClicked.Add(&editor, [&editor] { editor.Unmark(); });
}
