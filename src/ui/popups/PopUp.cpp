#include "ui/popups/PopUp.h"

#include "core/MainManager.h"
#include "engine/base/EnumTable.h"
#include "engine/input/Input.h"
#include "engine/resources/Load.h"
#include "engine/resources/Palette.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Outline.h"
#include "engine/ui/Ui.h"
#include "ui/I18nText.h"
#include "ui/popups/PopUpManager.h"

REGISTER_COMPONENT(PopUp)

namespace {

constexpr float MIN_WIDTH = 400, MAX_WIDTH = 600;  // width of a message in canvas units

constexpr PaletteColour YES = Palette<"yes">, NO = Palette<"no">;

struct Captions {
    I18n_String Ok, Cancel;  // empty if there is no such button
    PaletteColour OkColour = YES, CancelColour = NO;
};

const Captions& CaptionsOf(PopUpStyle style) {
    static const I18n_String CANCEL("Abbrechen", "Cancel");
    static const EnumTable<PopUpStyle, Captions> ALL({
        {"OK", {}},
        {{}, CANCEL},
        {"OK", CANCEL},
        {{"Ja", "Yes"}, {"Nein", "No"}},
        {},
        {{"Ja", "Yes"}, {"Nein", "No"}, NO, Palette<"app">},
    });
    return ALL[style];
}

struct IconLook {
    const char* Name;
    PaletteColour Colour;
};

constexpr EnumTable<MessageType, IconLook> ICONS({
    {"", Palette<"app">},
    {"ic_info_outline_white_48px", Palette<"app">},
    {"ic_help_outline_white_48px", Palette<"app">},
    {"ic_report_problem_white_48px", Palette<"caution">},
    {"ic_highlight_off_white_48px", Palette<"failure">},
    {"ic_check_circle_white_48px", Palette<"go">},
});

// Rounds up to an even size. In a centred panel, any other size would blur the edges.
float Even(float size) { return 2 * std::ceil(size / 2); }

}

void PopUp::Describe(Kind& kind) {
    kind.Requires<Image>();
    kind.Requires<Selectable>();
}

void PopUp::OnCreate() {
    m_outerPanel = Find<Rect>("OuterPanel");
    m_innerPanel = Find<Rect>("OuterPanel/InnerPanel");
    RememberFocus(Ui::Selected());
}

void PopUp::RememberFocus(const Ref<Object>& control) {
    Ui::UnmarkInUse(m_selectedBefore);
    m_selectedBefore = control;
    Ui::MarkInUse(control);
}

void PopUp::Show(const Frame& frame, Ref<Rect> content) {
    m_below = PopUpManager::ActivePopUp();
    m_style = frame.Style;
    if (frame.FadeOverlay) m_lock = MainManager::LockRaycast.Hold();
    Find("OverlayImage")->Active = frame.FadeOverlay;
    Get<Selectable>()->Enabled = frame.FadeOverlay;

    const vec2 place(0.5f, 1 - float(frame.Position) / 2);
    m_outerPanel->AnchorMin = m_outerPanel->AnchorMax = m_outerPanel->Pivot = place;
    SetSize(content->Width(), content->Height());
    content->Host().SetParent(m_innerPanel->Host(), Keep::Local);
    content->SetAnchor("fill");
    content->At = content->Size = vec2(0);

    if (const Ref<I18nText> title = m_outerPanel->TryFind<I18nText>("TitlePanel/Title")) {
        title->i18n_text = frame.Title;
        const Ref<Icon> icon = m_outerPanel->Find<Icon>("TitlePanel/Icon");
        icon->Host().Active = frame.Icon != MessageType::None;
        if (frame.Icon != MessageType::None) {
            icon->Icon = Load<Svg>(ICONS[frame.Icon].Name);
            icon->Color = ICONS[frame.Icon].Colour;
            title->Padding = {40, 0, 20, 0};
        }
    }
    AddButtons(frame);
}

void PopUp::AddButtons(const Frame& frame) {
    const Ref<Object> panel = m_outerPanel->Find("ButtonPanel");
    const auto add = [&](const std::string& name, const I18n_String& caption, Colour colour, auto answer) {
        const Ref<Button> button =
            Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/PopUpButton"), panel)->Get<Button>();
        button->Host().Name = name;
        button->Find<I18nText>("Text")->i18n_text = caption;
        button->Find<I18nText>("Text")->Color = colour;
        button->Get<Outline>()->Color = colour;
        button->OnClick.Add(this, answer);
    };
    const Captions& captions = CaptionsOf(frame.Style);
    if (!captions.Ok.de.empty()) add("btnOK", captions.Ok, captions.OkColour, [this] { OkClicked(); });
    if (!captions.Cancel.de.empty())
        add("btnAbbrechen", captions.Cancel, captions.CancelColour, [this] { CancelClicked(); });
    for (int i = 0; i < int(frame.Options.size()); ++i) {
        const std::string& option = frame.Options[i];
        add("btn" + option, option, YES, [=, this] { Close(OnCustomButtonClicked, option, i); });
    }
}

void PopUp::SetSize(float width, float height) {
    m_size = {width, height};
    LimitToScreen();
}

// A pop-up without a title is a keypad, which itself leaves space for the buttons and is rebuilt when the size of the
// screen changes.
void PopUp::LimitToScreen() {
    const Ref<Rect> screen = Get<Rect>();
    const float room =
        m_outerPanel->TryFind("TitlePanel") ? screen->Height() - TitleAndButtonsHeight : screen->Height();
    m_outerPanel->Size = {Even(std::min(m_size.x, screen->Width())), 0};
    m_innerPanel->GetOrAdd<LayoutElement>()->Prefer = {-1, Even(std::min(m_size.y, room))};
}

// Fits a message to its text, and any pop-up to the screen.
void PopUp::OnRectChange() {
    if (!m_message) return LimitToScreen();
    const float room = Get<Rect>()->Width(), wanted = m_message->PreferredWidth();
    const float width = wanted > room ? std::min(room - 60, MAX_WIDTH) : std::clamp(wanted, MIN_WIDTH, MAX_WIDTH);
    SetSize(width, 0);
    SetSize(width, std::min(m_message->PreferredHeight(), Get<Rect>()->Height() - TitleAndButtonsHeight));
    MainManager::Vibrate();
}

void PopUp::OkClicked() { Close(OnOkButtonClicked); }
void PopUp::CancelClicked() { Close(OnCancelButtonClicked); }
void PopUp::ForceDelete() { Destroy(Host()); }

// Takes the focus from the control below, because keys are only for the topmost pop-up.
void PopUp::OnStart() {
    const Ref<Object> selected = Ui::Selected();
    if (!selected || selected->IsBelow(Host())) return;
    RememberFocus(selected);
    Ui::Select(nullptr);
}

bool PopUp::OnStroke(const Stroke& stroke) {
    if (stroke.Is(Key::Escape)) BackKeyPressed();
    if (stroke.Is(Key::Enter)) EnterPressed();
    if (!stroke.Is(Key::Tab) || m_style == PopUpStyle::Delete) return true;
    if (TabConfirms) OkClicked();
    // Tab leads to the next control, unless OK has opened another pop-up.
    if (!TabConfirms || PopUpManager::ActivePopUp() == m_below) Ui::SelectNext(stroke.Shift);
    return true;
}

// Enter never confirms a deletion.
void PopUp::EnterPressed() {
    if (m_style == PopUpStyle::Delete) return;
    if (!CaptionsOf(m_style).Ok.de.empty())
        OkClicked();
    else if (m_style != PopUpStyle::Custom)
        CancelClicked();
}

void PopUp::BackKeyPressed() {
    if (!BackKeyAnswers) return ForceDelete();
    const Captions& captions = CaptionsOf(m_style);
    if (!captions.Cancel.de.empty())
        CancelClicked();
    else if (!captions.Ok.de.empty())
        OkClicked();
}

// Closes the pop-up even if a listener throws, because it would block the app otherwise.
template <class... Args>
void PopUp::Close(Event<Args...>& event, const Args&... args) {
    m_lock.Release();
    try {
        event.Raise(args...);
    } catch (...) {
        Scene::Report("a button of a pop-up");
    }
    ForceDelete();
}

void PopUp::OnDestroy() {
    m_lock.Release();
    Ui::UnmarkInUse(m_selectedBefore);
    if (!PopUpManager::Forget(*this)) return;
    OnDestroyed.Raise();
    const Ref<Object> selected = Ui::Selected();
    const bool isFree = !selected || selected->IsBelow(Host()) || selected == m_selectedBefore;
    if (!isFree || !m_selectedBefore || !m_selectedBefore->ActiveInScene()) return;
    // The next keys are for the control that had the focus before.
    TabConfirms ? Ui::SelectByKey(m_selectedBefore) : Ui::Select(m_selectedBefore);
}
