#pragma once

#include <functional>
#include <memory>

#include "base/EnumClasses.h"
#include "base/I18n.h"

enum class MessageType { None, Info, Question, Warning, Error, Success };

// Shows the user a message box above all screens:
//     Tell({"Der Raum ist noch offen.", "The room is still open."}, {"Fehler", "Error"});
void Tell(const I18n_String& text, const I18n_String& title, MessageType type = MessageType::Error);

// Covers the screen with a status text during a long operation:
//     const LoadingScreen loading({"Lade Raum", "Loading room"});  // until the end of the function or coroutine
// If operations are nested, the innermost status is shown. Taps and keys wait until all of them have ended. With an
// empty status nothing is visible, but taps and keys wait all the same.
class LoadingScreen {
public:
    // With `leave`, for operations that depend on a network, the loading screen has a button to cancel. The button
    // calls `leave`, which may destroy this object. Taps and keys then go to the loading screen instead of waiting.
    explicit LoadingScreen(I18n_String status, std::function<void()> leave = nullptr);
    LoadingScreen(const LoadingScreen&) = delete;
    ~LoadingScreen();

    static bool IsActive();

private:
    I18n_String m_status;
    std::function<void()> m_leave;
};

// Interface to the user for Tell(), LoadingScreen and the log. The app replaces ToUser by an implementation with
// pop-ups; this base class shows nothing.
class Messages {
public:
    virtual ~Messages() = default;

    virtual void ShowMessageBox([[maybe_unused]] const I18n_String& text, [[maybe_unused]] const I18n_String& title,
                                [[maybe_unused]] MessageType type) {}
    // Whether the user is typing or answering something that a message box would interrupt.
    virtual bool IsEntering() const { return false; }
    // Closes the last message box if it is still open. With a title, only a box with this title.
    virtual void CloseMessageBox([[maybe_unused]] const I18n_String& title = {}) {}
    virtual void ShowLoadingScreen([[maybe_unused]] const I18n_String& status,  // a second call replaces the status
                                   [[maybe_unused]] const std::function<void()>& leave) {}
    virtual void HideLoadingScreen() {}
    virtual void ShowStatus([[maybe_unused]] const std::string& text, [[maybe_unused]] StatusType type) {}

    static inline std::unique_ptr<Messages> ToUser = std::make_unique<Messages>();
};
