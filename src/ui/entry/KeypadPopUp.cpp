#include "ui/entry/KeypadPopUp.h"

#include <cmath>

#include "core/SettingsManager.h"
#include "engine/app/App.h"
#include "engine/device/Machine.h"
#include "engine/input/Gesture.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Ui.h"
#include "ui/VisibleCanvas.h"
#include "ui/controls/CustomInput.h"
#include "ui/popups/PopUpManager.h"

namespace {

class Backdrop : public Component {
public:
    Event<Pointer> OnClicked;
    void OnTap(const Pointer& pointer) override { OnClicked.Raise(pointer); }
};

}

void KeypadPopUp::OnCreate() {
    App::OnClose.Add(this, [this] {  // closing the app enters the typed number, like typed text
        if (!m_popUp) return;
        m_popUp->OkClicked();
        if (PopUpManager::ActivePopUp() != m_below) App::CancelQuit();  // the user must read why it was refused
    });
}

bool KeypadPopUp::Show(double value, InputType type, int maxDigits, std::optional<int> wall) {
    m_calculation = {value, type, maxDigits};
    m_type = type;
    m_wall = wall;
    m_usesKeyboard = false;
    m_below = PopUpManager::ActivePopUp();
    if (Field) Ui::MarkInUse(Field->Host());  // keeps a LongList from reusing the field's row for another record
    return Build();
}

bool KeypadPopUp::Build() {
    Close();
    if (const auto list = Field ? Field->Above<ScrollView>() : nullptr) list->Reveal(Field->ScreenBox());
    const auto original =
        Load<Template>(SettingsManager::ZahlenEingabeMode == 0 ? "Prefabs/GUI/ViewElements/Taschenrechner"
                                                               : "Prefabs/GUI/ViewElements/Zahlenleiste");
    const Ref<Object> object = original ? Scene::Create(*original) : nullptr;
    m_keypad = object ? object->Get<Keypad>() : nullptr;
    if (!m_keypad) {
        Destroy(object);
        return false;
    }
    m_canvas = VisibleCanvas::Size();
    m_keypad->Fit(m_type, m_canvas);
    if (m_wall) m_keypad->ShowWall(*m_wall);
    m_keypad->Show(m_calculation);
    m_keypad->OnKey.Add(this, &KeypadPopUp::KeyPressed);
    m_keypad->OnSwitchClicked.Add(this, &KeypadPopUp::SwitchKeypad);
    m_keypad->OnNextClicked.Add(this, [this](int direction) { OnWallClicked.Raise(direction); });

    m_popUp = PopUpManager::ShowCustomPanel(object->Get<Rect>(), "", PopUpStyle::OK_Cancel, PopUpPosition::Bottom,
                                            ButtonPosition::Top);
    m_popUp->TabConfirms = !m_wall;  // for walls, the keypad itself handles Tab and goes to the next wall
    m_popUp->OnOkButtonClicked.Add(this, [this] {
        m_popUp = nullptr;
        OnOkButtonClicked.Raise();
    });
    m_popUp->OnCancelButtonClicked.Add(this, [this] {
        m_popUp = nullptr;
        OnCancelButtonClicked.Raise();
    });
    m_popUp->Find("OverlayImage")->Add<Backdrop>()->OnClicked.Add(this, &KeypadPopUp::ClickBeside);
    if (Field) {
        Uncover();
        Mark();
    }
    OnShown.Raise();
    return true;
}

// Moves a covered field above the keypad. A list is scrolled, even beyond its end, and stays so, because the next tap
// is meant for what is visible. Without a list, everything around the field moves until the keypad closes.
void KeypadPopUp::Uncover() {
    const float top = m_popUp->Find<Rect>("OuterPanel")->ScreenBox().High().y;
    const float covered = top - Field->ScreenBox().Low.y;
    if (covered <= 0) return;
    m_offset = covered / m_popUp->Host().Scale().y;
    if (const auto list = Field->Above<ScrollView>()) return list->SetScrollOffset(1, list->ScrollOffset(1) + m_offset);
    const Object* around = &Field->Host();
    while (around->ParentObject() && around->ParentObject() != m_popUp->Host().ParentObject())
        around = around->ParentObject();
    m_pushed = around->Get<Rect>();
    m_pushed->At = *m_pushed->At + vec2(0, m_offset);
}

void KeypadPopUp::Mark() {
    constexpr float WIDTH = 2;
    m_mark = Field->Add<Outline>();
    m_mark->Top = m_mark->Bottom = m_mark->Left = m_mark->Right = true;
    m_mark->Dicke = int(std::lround(WIDTH * Field->Host().Scale().y));
    m_mark->Color = Palette<"focus">;
}

void KeypadPopUp::Close() {
    Destroy(m_mark);
    if (m_popUp) m_popUp->ForceDelete();
    m_popUp = nullptr;
    if (m_pushed) m_pushed->At = *m_pushed->At - vec2(0, m_offset);
    m_pushed = nullptr;
}

// Takes the number and then acts on what was clicked, like a click outside an active text field. While the length of a
// wall is typed, only the other lengths and the plan react.
void KeypadPopUp::ClickBeside(const Pointer& pointer) {
    const auto controlAt = [this](vec2 position) {
        const Ref<Object> hit = HitTest(position, &m_popUp->Host());
        return hit ? hit->Above<Selectable>() : nullptr;
    };
    const Ref<Selectable> control = controlAt(pointer.Position);
    const bool isNumber = control && control->Get<CustomInput>();
    // Unless something was typed on real keys, a finger may be a thumb that holds the device: it ends no number
    // half-way, and leads only to another number.
    const bool mayHold = pointer.Id >= 0 && Machine::This().CanBeHeld() && !m_usesKeyboard;
    if (mayHold && (!isNumber || m_calculation.IsBegun())) return;
    // A finger that slips on a number still taps it. Any other drag does nothing.
    const bool hasMoved = glm::distance(pointer.Position, pointer.PressedAt) >= Input::DragThreshold;
    if (hasMoved && (!isNumber || control != controlAt(pointer.PressedAt))) return;
    // After a click on the edited field, the next digit replaces its number.
    if (Field && control && control == Field->Get<Selectable>()) {
        m_calculation.BeginAnew();
        return m_keypad->Show(m_calculation);
    }
    if (m_wall) {
        if (control && !isNumber) return;
        return isNumber ? OnLabelClicked.Raise(control->Host()) : OnPlanClicked.Raise(pointer.Position);
    }
    AcceptThen([pointer, control, isOnControl = bool(control)] {
        if (!isOnControl)
            Ui::Tap(pointer);
        else if (control)  // not a tap on the same pixel: closing the keypad may have moved the control
            Ui::Press(control->Host());
    });
}

// Takes the number as OK does, then calls `next`, unless OK has opened another pop-up, such as a question.
void KeypadPopUp::AcceptThen(const std::function<void()>& next) {
    m_popUp->OkClicked();
    if (PopUpManager::ActivePopUp() == m_below) next();
}

void KeypadPopUp::OnDestroy() {
    Close();
    if (Field) Ui::UnmarkInUse(Field->Host());
}

void KeypadPopUp::KeyPressed(const std::string& key) {
    m_usesKeyboard |= !Input::Strokes().empty();
    const I18n_String warning = m_calculation.Press(key);
    m_keypad->Show(m_calculation);
    if (!warning.de.empty()) m_keypad->Warn(warning.Text());
}

void KeypadPopUp::SwitchKeypad() {
    m_calculation.DropOperation();
    SettingsManager::ZahlenEingabeMode = SettingsManager::ZahlenEingabeMode == 0 ? 1 : 0;
    Build();
}

// Rebuilds the keypad for a new canvas size, unless another pop-up lies over the keypad.
void KeypadPopUp::OnFixedStep() {
    if (m_popUp && m_canvas != VisibleCanvas::Size() && PopUpManager::ActivePopUp() == m_popUp) {
        Build();
        Start(BuildOnceLaidOut());
    }
}

// Rebuilds the keypad after the layout, when the objects around the field have their new size.
Routine KeypadPopUp::BuildOnceLaidOut() {
    co_await EndOfFrame{};
    if (m_popUp && PopUpManager::ActivePopUp() == m_popUp) Build();
}
