#include "ui/entry/Keypad.h"

#include <algorithm>

#include "base/I18n.h"
#include "engine/input/Input.h"
#include "engine/ui/Layout.h"
#include "ui/entry/ZahleneingabeButton.h"

REGISTER_COMPONENT(Taschenrechner)
REGISTER_COMPONENT(Zahlenleiste)

void Keypad::Describe(Kind& kind) { kind.Requires<Rect>(); }

void Keypad::Bind(const std::string& display, const std::string& warning, const std::string& switchKey) {
    m_value = Find<Text>(display + "/TextValue");
    m_warningPanel = Find(warning);
    m_warning = m_warningPanel->Find<Text>("TextWarning");
    m_wall = Find(display + "/Wand");
    Find<Button>(display + "/" + switchKey + "/Button Layer")->OnClick.Add(this, [this] { OnSwitchClicked.Raise(); });
    m_wall->Find<Button>("Previous/Button Layer")->OnClick.Add(this, [this] { OnNextClicked.Raise(-1); });
    m_wall->Find<Button>("Next/Button Layer")->OnClick.Add(this, [this] { OnNextClicked.Raise(1); });
    for (const auto& key : AllBelow<ZahleneingabeButton>()) {
        key->OnButtonClicked.Add(this, [this](const std::string& value) { OnKey.Raise(value); });
        if (key->Value == ",") m_comma = key->Get<Button>();
    }
}

bool Keypad::OnStroke(const Stroke& stroke) {
    if (stroke.Is(Key::Backspace)) OnKey.Raise("Back");
    if (stroke.Is(Key::Tab) && m_wall->Active) {
        OnNextClicked.Raise(stroke.Shift ? -1 : 1);
        return true;  // the handler may have destroyed this keypad
    }
    for (const char typed : stroke.Text) {
        constexpr std::string_view SAME = "0123456789,+-=";
        constexpr std::pair<char, const char*> OTHERS[] = {{'.', ","}, {'*', "×"}, {'/', "÷"}, {':', "÷"}};
        const auto other = std::ranges::find(OTHERS, typed, &std::pair<char, const char*>::first);
        if (other != std::end(OTHERS))
            OnKey.Raise(other->second);
        else if (SAME.find(typed) != SAME.npos)
            OnKey.Raise(std::string(1, typed));
    }
    return false;  // the pop-up handles Enter and Escape
}

void Keypad::ShowWall(int number) {
    m_wall->Active = true;
    const std::string side(1, char('A' + number));
    m_wall->Find<Text>("Text")->Text = I18n_String(side + "-Seite", "Side " + side).Text();
    const Ref<Rect> bar = m_wall->Get<Rect>();
    Sides padding = m_value->Padding;
    padding.Left = bar->At->x + bar->Size->x;
    m_value->Padding = padding;
}

void Keypad::Warn(const std::string& text) {
    if (m_warningPanel->Active) return;
    m_warning->Text = text;
    Start(ShowWarning());
}

Routine Keypad::ShowWarning() {
    const Ref<Rect> panel = m_warningPanel->Get<Rect>();
    const float room = Get<Rect>()->Width() - panel->At->x;
    panel->Size = {std::min(m_warning->PreferredWidth(), room), panel->Size->y};
    m_warningPanel->Active = true;
    co_await Seconds{1.5};
    m_warningPanel->Active = false;
}

// --- Taschenrechner

void Taschenrechner::OnCreate() { Bind("Display", "Display/WarningPanel", "Leiste"); }

void Taschenrechner::Fit(InputType type, vec2 canvas) {
    constexpr float BUTTONS = 56;  // height of OK and Cancel, which must stay visible above the keypad
    const Ref<Rect> rect = Get<Rect>();
    rect->Size = {canvas.x, std::min(rect->Size->y, canvas.y - BUTTONS)};
    m_comma->Interactable = type != InputType::Integer;
    if (type == InputType::Integer) m_comma->Find<Text>("Text")->Color = Colour{0.5f, 0.5f, 0.5f};
}

void Taschenrechner::Show(const Calculation& calculation) {
    m_value->Text = calculation.Shown();
    Find<Text>("Display/TextTemp")->Text = calculation.Pending();
}

// --- Zahlenleiste

void Zahlenleiste::OnCreate() { Bind("Top/Display", "Top/WarningPanel", "Rechner"); }

// Shows a pending operation too, because a hardware keyboard can type operators.
void Zahlenleiste::Show(const Calculation& calculation) {
    const std::string pending = calculation.Pending();
    m_value->Text = (pending.empty() ? "" : pending + " ") + calculation.Shown();
}

void Zahlenleiste::Fit(InputType type, vec2 canvas) {
    constexpr float ROW = 70;
    const bool isWide = canvas.x > 800 && canvas.x > canvas.y;
    const Ref<Object> keys = Find("Zahlen");
    const Ref<LinearLayout> layout =
        isWide ? Ref<LinearLayout>(keys->Add<HorizontalLayout>()) : Ref<LinearLayout>(keys->Add<VerticalLayout>());
    layout->Expand = true;
    layout->Spacing = 1;
    Get<Rect>()->Size = {canvas.x, isWide ? 2 * ROW : 3 * ROW};
    m_comma->Interactable = m_comma->Find("Text")->Active = type != InputType::Integer;
}
