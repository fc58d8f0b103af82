#pragma once

#include "core/Messages.h"
#include "engine/base/Lock.h"
#include "engine/ui/Text.h"

enum class PopUpStyle { OK, Cancel, OK_Cancel, Yes_No, Custom, Delete };  // Delete is Yes_No with a red Yes
enum class PopUpPosition { Top, Center, Bottom };

// A modal dialog with title, content and buttons, which PopUpManager creates on an overlay over the whole screen. A
// button, a key or ForceDelete closes it: the content is destroyed, and the control that had the focus before gets it
// back.
class PopUp : public Component {
public:
    static constexpr float TitleAndButtonsHeight = 100;  // canvas units

    Event<> OnOkButtonClicked;                      // OK or Yes
    Event<> OnCancelButtonClicked;                  // Cancel or No
    Event<std::string, int> OnCustomButtonClicked;  // the text of the button, and its position from 0
    Event<> OnDestroyed;                            // raised however the pop-up was closed

    void OkClicked();                                            // acts like a click on OK or Yes
    void CancelClicked();                                        // acts like a click on Cancel or No
    void ForceDelete();                                          // closes the pop-up without a button event
    void SetHeight(float height) { SetSize(m_size.x, height); }  // height of the content

    // The back key acts as Cancel or No, or else as OK. False: it only closes the pop-up.
    bool BackKeyAnswers = true;
    // Tab acts as OK and leads to the next control. For pop-ups that edit the value of a control, which gets the focus
    // ring back after any other key.
    bool TabConfirms = false;

    // --- Called once by PopUpManager
    struct Frame {
        PopUpPosition Position = PopUpPosition::Center;
        PopUpStyle Style = PopUpStyle::OK;
        I18n_String Title{};
        MessageType Icon = MessageType::None;
        std::vector<std::string> Options{};  // captions of custom buttons
        bool FadeOverlay = true;             // darkens the screen and blocks touches beside the pop-up
    };
    void Show(const Frame& frame, Ref<Rect> content);
    void FitTo(Ref<Text> message) { m_message = message; }  // keeps the pop-up as large as this text needs

    void OnCreate() override;
    void OnStart() override;
    bool OnStroke(const Stroke& stroke) override;
    void OnRectChange() override;
    void OnDestroy() override;
    static void Describe(Kind& kind);

private:
    void RememberFocus(const Ref<Object>& control);
    void AddButtons(const Frame& frame);
    void SetSize(float width, float height);
    void LimitToScreen();
    void BackKeyPressed();
    void EnterPressed();
    template <class... Args>
    void Close(Event<Args...>& event, const Args&... args);

    PopUpStyle m_style = PopUpStyle::OK;
    Lock::Holder m_lock;
    Ref<PopUp> m_below;  // the pop-up that was open before
    Ref<Object> m_selectedBefore;
    Ref<Rect> m_outerPanel, m_innerPanel;
    Ref<Text> m_message;
    vec2 m_size{0};  // wanted size of the content; a small screen limits it
};
