#include "editor/SelectTool.h"

#include "model/Element.h"
#include "view/Pick.h"

namespace {

bool In3D(const RoomManager& editor) { return editor.Mode == SceneMode::Raum3D; }

Picked PickAt(const RoomManager& editor, const TouchPoint& touch) {
    if (editor.Mode == SceneMode::RaumGrundriss) return Pick(touch.Ray, Only(Seen::Waermeerzeuger, Seen::Raum));
    return Pick(touch.Ray, Only(Seen::Fenster, Seen::Tuer, Seen::Heizung, Seen::Waermeerzeuger, Seen::Raum));
}

}

void SelectTool::Press(const TouchPoint& touch) { m_drags = m_dragged.Press(touch); }

void SelectTool::Drag(const TouchPoint& from, const TouchPoint& to) {
    if (m_drags)
        m_dragged.Drag(to);
    else
        Tool::Drag(from, to);
}

void SelectTool::DragEnd() {
    if (m_drags) m_dragged.DragEnd();
}

void SelectTool::CancelGesture() { m_dragged.CancelGesture(); }

void SelectTool::Tap(const TouchPoint& touch, bool held) {
    const Picked picked = PickAt(m_editor, touch);
    if (!picked) return m_editor.Screen->CloseCircularMenu();
    Raum* room = picked.As<Raum>();
    if (!room) {
        const bool isChosen = m_editor.Element->Raw() == picked.HitRecord && m_editor.Screen->ShowsProperties();
        if (!In3D(m_editor) && isChosen) {  // a second tap clears the selection
            m_editor.Element = nullptr;
            return m_editor.Screen->ClosePropertyContainer();
        }
        m_editor.Element = picked.HitRecord;
        return m_editor.Screen->Select(*picked.HitRecord);
    }
    m_editor.SelectRaum(*room);
    if (In3D(m_editor)) return;
    if (held)
        m_editor.Screen->OpenCircularMenu(touch.Pixel);
    else if (m_editor.Tool == KonstruktionsModi::Assistent)
        m_editor.Screen->StartAssistent();
}
