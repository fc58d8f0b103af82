#include "editor/DeleteTool.h"

#include "editor/Deletion.h"
#include "editor/Shapes.h"
#include "model/Element.h"
#include "ui/popups/PopUpManager.h"
#include "view/Pick.h"

namespace {

Element* ElementAt(const RoomManager& editor, const TouchPoint& touch) {
    if (editor.Mode == SceneMode::RaumGrundriss) return nullptr;
    return Pick(touch.Ray, Only(Seen::Fenster, Seen::Tuer, Seen::Heizung)).As<Element>();
}

}

void DeleteTool::Press(const TouchPoint& touch) {
    m_element = ElementAt(m_editor, touch);
    Drag(touch, touch);
}

void DeleteTool::Drag(const TouchPoint& from, const TouchPoint& to) {
    if (m_element) {
        m_isOnElement = ElementAt(m_editor, to) == m_element.Raw();
        return;
    }
    for (const TouchPoint& touch : PointsBetween(from, to)) {
        const Ref<Raum> room = Pick(touch.Ray, Only(Seen::Raum)).As<Raum>();
        if (!room || std::ranges::count(m_rooms, room)) continue;
        m_rooms.push_back(room);
        const std::vector<Raum*> going = Deletable(m_rooms);
        m_editor.Mark({going.begin(), going.end()}, RoomHighlight::ToDelete);
    }
}

void DeleteTool::DragEnd() {
    if (!m_rooms.empty()) AskAndDelete(m_editor, std::exchange(m_rooms, {}));
    if (const Ref<Element> element = std::exchange(m_element, nullptr); element && m_isOnElement)
        LoescheElement(m_editor, *element);
}

void DeleteTool::CancelGesture() {
    m_element = nullptr;
    if (!std::exchange(m_rooms, {}).empty()) m_editor.Unmark();
}

void DeleteTool::AskAndDelete(RoomManager& editor, std::vector<Ref<Raum>> rooms) {
    const std::vector<Raum*> going = Deletable(rooms);
    if (going.empty() || !MayLoeschen(editor, rooms.size())) {
        editor.Unmark();
        if (going.empty()) LoescheMarkierte(editor, rooms);  // tells the user that the boiler room stays
        return;
    }
    const bool one = going.size() == 1;
    const std::string names = " \"" + Names(going) + "\"";
    const I18n_String stays =
        HasBoilerRoom(rooms) ? I18n_String(" Der Aufstellraum bleibt.", " The boiler room stays.") : I18n_String();
    editor.Mark({going.begin(), going.end()}, RoomHighlight::ToDelete);
    Ref<PopUp> question = Ask(
        editor,
        {"Wollen Sie " + ((one ? "den ausgewählten Raum" : "die ausgewählten Räume") + names) + " wirklich löschen?" +
             stays.de,
         "Do you really want to delete the selected " + ((one ? "room" : "rooms") + names) + "?" + stays.en},
        one ? I18n_String("Raum löschen?", "Delete room?") : I18n_String("Räume löschen?", "Delete rooms?"),
        [&editor, rooms] {
            editor.Unmark();
            LoescheMarkierte(editor, rooms);
        },
        PopUpStyle::Delete);
    question->OnCancelButtonClicked.Add(&editor, [&editor] { editor.Unmark(); });
}
