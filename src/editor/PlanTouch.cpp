#include "editor/PlanTouch.h"

#include "core/MainManager.h"
#include "data/DataManager.h"
#include "editor/KameraMovement.h"
#include "editor/Lengths.h"
#include "engine/base/Clock.h"
#include "engine/input/Gesture.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Ui.h"
#include "model/Element.h"
#include "model/Raum.h"
#include "view/Pick.h"

REGISTER_COMPONENT(PlanTouch)

namespace {

constexpr double LONG = 0.3;             // seconds from which a press counts as long
constexpr float ZOOM_OF_A_NOTCH = 0.1f;  // exponent of e: a notch zooms by 10 %

}

void PlanTouch::OnCreate() {
    m_editor = RoomManager::Instance();
    m_tools.emplace(*m_editor);
    Transaction::OnCommit.Add(
        this, [this](const Changes& changes) { m_tilesAreOld |= !changes.AffectedRecords<Geschoss>().empty(); });
}

bool PlanTouch::Draws() const {
    return m_editor->Mode == SceneMode::RaumGrundriss &&
           (m_editor->Tool == KonstruktionsModi::Bauen || m_editor->Tool == KonstruktionsModi::Assistent);
}

Tool& PlanTouch::Current() {
    if (Draws()) return m_tools->Draw;
    if (m_editor->Tool == KonstruktionsModi::Loeschen) return m_tools->Delete;
    if (m_editor->Tool == KonstruktionsModi::Bauteile) return m_tools->Place;
    return m_tools->Select;
}

TouchPoint PlanTouch::At(vec2 pixel) const {
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    return {pixel, cameras->Current()->Ray(pixel), cameras->Ground(pixel)};
}

void PlanTouch::OnPress(const Pointer& pointer) {
    if (MainManager::LockRaycast || !DataManager::Current_Haus) return;
    m_finger = pointer.Id;
    if (Ui::PressedOn(Host()).size() > 1) return CancelGesture();
    FollowPlan();
    m_last = pointer.Position;
    m_pressed = Clock::SceneTime();
    m_tool = &Current();
    m_tool->Press(At(m_last));
    Ui::Select(Host());  // Escape cancels the gesture before it closes what lies above the plan
}

// Takes only drags of a finger that was pressed on the plan itself, not on a length.
bool PlanTouch::TakesDrag(const Pointer& pointer) const { return m_finger == pointer.Id; }

void PlanTouch::OnDragBegin(const Pointer& pointer) {
    if (!m_tool) return;
    const Ref<Raum> room = Pick(At(pointer.PressedAt).Ray, Only(Seen::Raum)).As<Raum>();
    if (room && room != *m_editor->Room) m_editor->Screen->CloseCircularMenu();  // the menu is for the chosen room
}

void PlanTouch::OnDrag(const Pointer& pointer) {
    for (const vec2 pixel : Input::Path(pointer.Id)) {
        if (m_tool) m_tool->Drag(At(m_last), At(pixel));
        m_last = pixel;
    }
}

void PlanTouch::OnDragEnd(const Pointer& pointer) {
    if (m_finger == pointer.Id) m_finger.reset();
    if (pointer.Phase == Phase::Cancelled) return CancelGesture();
    FollowPlan();
    if (Tool* tool = std::exchange(m_tool, nullptr)) tool->DragEnd();
}

void PlanTouch::OnTap(const Pointer& pointer) {
    FollowPlan();
    const bool held = Clock::SceneTime() - m_pressed > LONG;
    if (Tool* tool = std::exchange(m_tool, nullptr)) tool->Tap(At(pointer.PressedAt), held);
}

void PlanTouch::OnRelease(const Pointer& pointer) {
    if (m_finger == pointer.Id) m_finger.reset();
    if (Ui::Selected() == &Host()) Ui::Select(nullptr);
    if (pointer.Phase == Phase::Cancelled) CancelGesture();
}

void PlanTouch::CancelGesture() {
    if (Tool* tool = std::exchange(m_tool, nullptr)) tool->CancelGesture();
}

void PlanTouch::Pinch(int one, int other) {
    const auto finger = [&](int id) { return std::ranges::find(Input::Touches(), id, &Pointer::Id); };
    const auto first = finger(one), second = finger(other);
    if (first == Input::Touches().end() || second == Input::Touches().end()) return;
    const vec2 now = second->Position - first->Position, before = now - second->Movement + first->Movement;
    const vec2 middle = (first->Position + second->Position) / 2.0f;
    if (glm::length(before) < 1 || glm::length(now) < 1) return;
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    cameras->Drag(middle - (first->Movement + second->Movement) / 2.0f, middle);
    cameras->Pinch(middle, glm::length(now) / glm::length(before));
}

void PlanTouch::UseMouse() {
    const Mouse& mouse = Input::Mouse();
    const Ref<Object> over = Ui::ObjectUnder(-1);
    const bool here = over && over->Above<PlanTouch>();
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    if (mouse.Wheel != 0 && here) cameras->Pinch(mouse.Position, std::exp(mouse.Wheel * ZOOM_OF_A_NOTCH));
    const bool isNew = std::exchange(m_otherHeld, mouse.OtherHeld) != mouse.OtherHeld;
    if (isNew) m_movesByMouse = mouse.OtherHeld && here;
    const vec2 before = std::exchange(m_mouse, mouse.Position);
    if (m_movesByMouse && !isNew) cameras->Drag(before, m_mouse);  // the movement before the press does not count
}

bool PlanTouch::OnStroke(const Stroke& stroke) {
    if (!DataManager::Current_Haus) return false;
    if (m_tool) {
        if (stroke.Is(Key::Escape)) CancelGesture();
        return true;
    }
    const bool undo = stroke.IsUndo() && m_editor->CanUndo();
    if (undo) m_editor->Undo();
    return undo;
}

void PlanTouch::OnFrame() {
    const std::vector<int> fingers = Ui::PressedOn(Host());
    const auto isDown = [](const Pointer& touch) { return touch.Phase < Phase::Ended; };
    // A second finger cancels the gesture, even if it is on a control. So does the end of a press that was no tap, such
    // as the second click of a double click.
    if (fingers.size() != 1 || std::ranges::count_if(Input::Touches(), isDown) > 1) CancelGesture();
    if (fingers.size() > 1) std::ranges::for_each(fingers, Ui::EndPress);
    if (MainManager::LockRaycast || !DataManager::Current_Haus) return;
    if (fingers.size() == 2) Pinch(fingers[0], fingers[1]);
    UseMouse();
}

void PlanTouch::FollowPlan() {
    if (!DataManager::Current_Haus) return CancelGesture();
    const std::tuple shown{Ref<Haus>(*DataManager::Current_Haus), *m_editor->Mode, *m_editor->Tool, *m_editor->Storey};
    if (std::exchange(m_shown, shown) != shown) {  // a gesture must not continue on another plan
        CancelGesture();
        m_tilesAreOld = true;
    }
    if (!std::exchange(m_tilesAreOld, false)) return;
    m_tools->Select.CancelGesture();  // the space for a dragged element may be taken now
    m_tools->Draw.ShowTiles(Draws());
}

void PlanTouch::OnLateFrame() {
    FollowPlan();
    if (const Ref<Lengths> lengths = Scene::Get<Lengths>())
        lengths->ShowLive(m_last, m_tool ? m_tools->Draw.Length() : std::nullopt);
}
