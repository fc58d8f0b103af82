#pragma once

#include <memory>

#include "base/EnumClasses.h"
#include "base/I18n.h"

enum class MessageType { None, Info, Question, Warning, Error, Success };

// Tells the user something, for code that knows no screens. The screens take its place with a class of their own; until
// then nobody is told.
class Messages {
public:
    virtual ~Messages() = default;

    virtual void ShowMessageBox([[maybe_unused]] const I18n_String& text, [[maybe_unused]] const I18n_String& title,
                                [[maybe_unused]] MessageType type = MessageType::Error) {}
    virtual void CloseMessageBox() {}  // the one that was shown last, if it is still open
    virtual void ShowLoadingScreen([[maybe_unused]] const I18n_String& status) {}  // again: another status
    virtual void HideLoadingScreen() {}
    virtual void ShowStatus([[maybe_unused]] const std::string& text, [[maybe_unused]] StatusType type) {}

    static inline std::unique_ptr<Messages> ToUser = std::make_unique<Messages>();

    // The loading screen, while one of these lives.
    class Loading;
};

class Messages::Loading {
public:
    explicit Loading(const I18n_String& status) { ToUser->ShowLoadingScreen(status); }
    Loading(const Loading&) = delete;
    ~Loading() { ToUser->HideLoadingScreen(); }
};
