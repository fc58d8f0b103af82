#pragma once

#include <functional>
#include <memory>

#include "base/EnumClasses.h"
#include "base/I18n.h"

enum class MessageType { None, Info, Question, Warning, Error, Success };

// Tells the user something in a box over everything else:
//     Tell({"Der Raum ist noch offen.", "The room is still open."}, {"Fehler", "Error"});
void Tell(const I18n_String& text, const I18n_String& title, MessageType type = MessageType::Error);

// Covers the screen while something takes long, and says what it is:
//     const LoadingScreen loading({"Lade Raum", "Loading room"});  // until the end of the function or routine
// What begins meanwhile says what it is too, until it ends. What hands do meanwhile waits for the end. Without a status
// it is not seen.
class LoadingScreen {
public:
    // With `leave` the user may stop waiting, which calls it: for what depends on a network. It may end this screen,
    // and takes what hands do.
    explicit LoadingScreen(I18n_String status, std::function<void()> leave = nullptr);
    LoadingScreen(const LoadingScreen&) = delete;
    ~LoadingScreen();

    static bool IsActive();

private:
    I18n_String m_status;
    std::function<void()> m_leave;
};

// Shows what the functions above, and the log, have for the user. The screens take its place with a class of their own;
// until then nobody is told.
class Messages {
public:
    virtual ~Messages() = default;

    virtual void ShowMessageBox([[maybe_unused]] const I18n_String& text, [[maybe_unused]] const I18n_String& title,
                                [[maybe_unused]] MessageType type) {}
    // The user writes or answers something that a message would interrupt.
    virtual bool IsEntering() const { return false; }
    // The one that was shown last, if it is still open; with a title, only that one.
    virtual void CloseMessageBox([[maybe_unused]] const I18n_String& title = {}) {}
    virtual void ShowLoadingScreen([[maybe_unused]] const I18n_String& status,  // again: another status
                                   [[maybe_unused]] const std::function<void()>& leave) {}
    virtual void HideLoadingScreen() {}
    virtual void ShowStatus([[maybe_unused]] const std::string& text, [[maybe_unused]] StatusType type) {}

    static inline std::unique_ptr<Messages> ToUser = std::make_unique<Messages>();
};
