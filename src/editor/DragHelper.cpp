#include "editor/DragHelper.h"

#include "model/Angrenzung.h"
#include "model/Element.h"
#include "model/WallSpace.h"
#include "view/Pick.h"

namespace {

Decimal Along(const Wand& wall, const TouchPoint& touch) {
    const vec3 ground = touch.Ground.value_or(vec3(0));
    return Decimal(AlongX(wall.Ausrichtung) ? ground.x : ground.z);
}

}

Element* DragHelper::Held() const { return dynamic_cast<Element*>(m_held.Raw()); }

bool DragHelper::Press(const TouchPoint& touch) {
    m_held = m_editor.Element;
    const Element* const element = Held();
    if (!element || m_editor.Mode != SceneMode::Raum2D) return false;
    if (Pick(touch.Ray, Only(Seen::Fenster, Seen::Tuer, Seen::Heizung)).HitRecord != element) return false;
    m_offset = element->Along() - Along(*element->ErsteWand(), touch);
    return true;
}

void DragHelper::Drag(const TouchPoint& to) {
    const Element* const element = Held();
    if (!element) return CancelGesture();
    const Wand& wall = *element->ErsteWand();
    const WallSpace space(wall, element->Bauteil(), element);
    if (const auto along = space.Nearest(Along(wall, to) + m_offset, element->PlanBreite()))
        m_editor.Sliding = SlidingElement{m_held, along->Round(2)};
}

void DragHelper::DragEnd() {
    const auto sliding = *m_editor.Sliding;
    CancelGesture();
    if (Element* const element = Held(); element && sliding.Element)
        m_editor.Do("DragHelper", Undoable::Yes, [&] {
            const Angrenzungen adjoining(m_editor.CurrentStorey());
            element->SetAlong(sliding.Along);
            adjoining.UpdateStorey();  // another room may lie behind the element now
        });
}

void DragHelper::CancelGesture() { m_editor.Sliding = {}; }
