#include "editor/SelectTool.h"

#include "model/Angrenzung.h"
#include "model/Element.h"
#include "model/WallSpace.h"
#include "view/Pick.h"

namespace {

bool In3D(const RoomManager& editor) { return editor.Mode == SceneMode::Raum3D; }

Picked PickAt(const RoomManager& editor, const TouchPoint& touch) {
    if (editor.Mode == SceneMode::RaumGrundriss) return Pick(touch.Ray, Only(Seen::Waermeerzeuger, Seen::Raum));
    return Pick(touch.Ray, Only(Seen::Fenster, Seen::Tuer, Seen::Heizung, Seen::Waermeerzeuger, Seen::Raum));
}

Decimal Along(const Wand& wall, const TouchPoint& touch) {
    const vec3 ground = touch.Ground.value_or(vec3(0));
    return Decimal(AlongX(wall.Ausrichtung) ? ground.x : ground.z);
}

}

void SelectTool::Press(const TouchPoint& touch) {
    m_dragged = Pick(touch.Ray, Only(Seen::Fenster, Seen::Tuer, Seen::Heizung)).As<Element>();
    m_drags = m_dragged && m_dragged == *m_editor.Element && m_editor.Mode == SceneMode::Raum2D;
    if (m_drags) m_offset = m_dragged->Along() - Along(*m_dragged->ErsteWand(), touch);
}

void SelectTool::Drag(const TouchPoint& from, const TouchPoint& to) {
    if (!m_drags) return Tool::Drag(from, to);
    if (!m_dragged) return CancelGesture();
    const Wand& wall = *m_dragged->ErsteWand();
    const WallSpace space(wall, m_dragged->Bauteil(), m_dragged.Raw());
    if (const auto along = space.Nearest(Along(wall, to) + m_offset, m_dragged->PlanBreite()))
        m_editor.Sliding = SlidingElement{m_dragged, along->Round(2)};
}

void SelectTool::DragEnd() {
    const auto sliding = *m_editor.Sliding;
    CancelGesture();
    if (m_dragged && sliding.Element)
        m_editor.Do("SelectTool", Undoable::Yes, [&] {
            const Angrenzungen adjoining(m_editor.CurrentStorey());
            m_dragged->SetAlong(sliding.Along);
            adjoining.UpdateStorey();  // another room may lie behind the element now
        });
}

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
