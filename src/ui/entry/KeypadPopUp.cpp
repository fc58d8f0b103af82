#include "ui/entry/KeypadPopUp.h"

#include <cmath>

#include "core/SettingsManager.h"
#include "engine/app/App.h"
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

// For the mouse alone: a thumb beside the keypad holds the device.
class Backdrop : public Component {
public:
    Event<Pointer> OnClicked;
    void OnTap(const Pointer& pointer) override {
        const bool scrolls = glm::distance(pointer.Position, pointer.PressedAt) >= Input::DragThreshold;
        if (pointer.Id < 0 && !scrolls) OnClicked.Raise(pointer);
    }
};

}

void KeypadPopUp::OnCreate() {
    App::OnClose.Add(this, [this] {  // it counts, like a text that is being written
        if (m_popUp) m_popUp->OkClicked();
    });
}

bool KeypadPopUp::Show(double value, InputType type, int maxDigits, std::optional<int> wall) {
    m_calculation = {value, type, maxDigits};
    m_type = type;
    m_wall = wall;
    m_below = PopUpManager::ActivePopUp();
    if (Field) Ui::Await(Field->Host());  // a list keeps its row, however often the screen is turned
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
    m_popUp->TabAnswers = !m_wall;  // around a room the keypad itself goes on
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

// A list stays pushed up, also past its end: what is seen there is what the next tap means. Where there is none, all
// that lies around the field goes up with it until the keypad closes.
void KeypadPopUp::Uncover() {
    const Object* around = &Field->Host();
    while (around->ParentObject() && around->ParentObject() != m_popUp->Host().ParentObject())
        around = around->ParentObject();
    const float top = m_popUp->Find<Rect>("OuterPanel")->ScreenBox().High().y;
    const float covered = top - Field->ScreenBox().Low.y;
    if (covered <= 0) return;
    const auto list = Field->Above<ScrollView>();
    const Ref<Rect> pushed = list ? list->Content : around->Get<Rect>();
    m_way = covered / m_popUp->Host().Scale().y;
    pushed->At = *pushed->At + vec2(0, m_way);
    if (!list) m_pushed = pushed;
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
    if (m_pushed) m_pushed->At = *m_pushed->At - vec2(0, m_way);
    m_pushed = nullptr;
}

// The user goes on there, as after a click away from a text. From the lengths of a room only to another one, or to the
// plan.
void KeypadPopUp::ClickBeside(const Pointer& pointer) {
    const Ref<Object> hit = HitTest(pointer.Position, &m_popUp->Host());
    const Ref<Selectable> control = hit ? hit->Above<Selectable>() : nullptr;
    if (Field && control && control == Field->Get<Selectable>()) {  // it is typed anew
        m_calculation.BeginAnew();
        return m_keypad->Show(m_calculation);
    }
    if (m_wall) {
        const bool isLabel = control && control->Get<CustomInput>();
        if (control && !isLabel) return;
        return isLabel ? OnLabelClicked.Raise(control->Host()) : OnPlanClicked.Raise(pointer.Position);
    }
    TakeAnd([pointer, control, isOnControl = bool(control)] {
        if (!isOnControl)
            Ui::Tap(pointer);
        else if (control)  // it may have moved, with all that the keypad had pushed up
            Ui::Press(control->Host());
    });
}

// Takes the number as OK does. What is refused or asked then comes first.
void KeypadPopUp::TakeAnd(const std::function<void()>& next) {
    m_popUp->OkClicked();
    if (PopUpManager::ActivePopUp() == m_below) next();
}

void KeypadPopUp::OnDestroy() {
    Close();
    if (Field) Ui::EndAwait(Field->Host());
}

void KeypadPopUp::KeyPressed(const std::string& key) {
    const I18n_String warning = m_calculation.Press(key);
    m_keypad->Show(m_calculation);
    if (!warning.de.empty()) m_keypad->Warn(warning.Text());
}

void KeypadPopUp::SwitchKeypad() {
    m_calculation.DropOperation();
    SettingsManager::ZahlenEingabeMode = SettingsManager::ZahlenEingabeMode == 0 ? 1 : 0;
    Build();
}

// The screen has been turned. What lies over the keypad stays there.
void KeypadPopUp::OnFixedStep() {
    if (m_popUp && m_canvas != VisibleCanvas::Size() && PopUpManager::ActivePopUp() == m_popUp) {
        Build();
        Start(BuildOnceLaidOut());
    }
}

// What lies around the field has its new size only then.
Routine KeypadPopUp::BuildOnceLaidOut() {
    co_await EndOfFrame{};
    if (m_popUp && PopUpManager::ActivePopUp() == m_popUp) Build();
}
