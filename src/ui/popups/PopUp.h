#pragma once

#include "core/Messages.h"
#include "engine/base/Lock.h"
#include "engine/ui/Text.h"

enum class PopUpStyle { OK, Cancel, OK_Cancel, Yes_No, Custom, Delete };  // Delete: Yes and No, and Yes is red
enum class PopUpPosition { Top, Center, Bottom };

// A dialog over everything else: a frame with a title, some content and buttons. PopUpManager shows them. It is open
// until a button, a key or ForceDelete closes it, and its content goes with it. Its object is the overlay that covers
// the screen. What the user was writing in before goes on afterwards.
class PopUp : public Component {
public:
    static constexpr float AroundContent = 100;  // height of title and buttons

    Event<> OnOkButtonClicked;                      // OK or Yes
    Event<> OnCancelButtonClicked;                  // Cancel or No
    Event<std::string, int> OnCustomButtonClicked;  // the text of the button, and its position from 0
    Event<> OnDestroyed;                            // it has closed, in whatever way

    void OkClicked();  // as if the user had pressed the button
    void CancelClicked();
    void ForceDelete();                                          // closes it without any button
    void SetHeight(float height) { SetSize(m_size.x, height); }  // of the content

    bool BackKeyAnswers = true;  // with Cancel or No, or with OK where there is only that; else it only closes
    bool TabAnswers =
        false;  // with OK, and goes on: for the value of a control, which has the ring again after other keys

    // --- For PopUpManager, once each
    struct Frame {
        PopUpPosition Position = PopUpPosition::Center;
        PopUpStyle Style = PopUpStyle::OK;
        I18n_String Title{};
        MessageType Icon = MessageType::None;
        std::vector<std::string> Options{};  // one button each
        bool FadeOverlay = true;             // darkens the screen, and nothing in the scene can be touched
    };
    void Show(const Frame& frame, Ref<Rect> content);
    void FitTo(Ref<Text> message) { m_message = message; }  // keeps as wide and high as this text in its content needs

    void OnCreate() override;
    void OnStart() override;
    bool OnStroke(const Stroke& stroke) override;
    void OnRectChange() override;
    void OnDestroy() override;
    static void Describe(Kind& kind);

private:
    void OpenedFor(const Ref<Object>& control);
    void AddButtons(const Frame& frame);
    void SetSize(float width, float height);
    void Limit();
    void BackKeyPressed();
    void EnterPressed();
    template <class... Args>
    void Close(Event<Args...>& event, const Args&... args);

    PopUpStyle m_style = PopUpStyle::OK;
    Lock::Holder m_lock;
    Ref<PopUp> m_below;
    Ref<Object> m_selectedBefore;
    Ref<Rect> m_outerPanel, m_innerPanel;
    Ref<Text> m_message;
    vec2 m_size{0};  // that the content wants; a small screen gives less
};
