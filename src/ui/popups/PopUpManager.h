#pragma once

#include "ui/popups/PopUp.h"

enum class ButtonPosition { Bottom, Top };

// Asks the user, with Yes and No. Yes calls `yes`, as long as the asker is there:
//     Ask(*this, {"Möchten Sie fortfahren?", "Do you wish to continue?"}, {"Anleitung", "Tutorial"}, [] { ... });
Ref<PopUp> Ask(Listener& asker, const I18n_String& question, const I18n_String& title, std::function<void()> yes,
               PopUpStyle style = PopUpStyle::Yes_No);

// Shows pop-ups, each at once and on top of those that are open. A plain message is shown by Tell, a question by Ask. A
// field shows its picker as a custom panel, and takes the choice when OK is clicked.
namespace PopUpManager {

Ref<PopUp> ShowMessageBox(const I18n_String& text, const I18n_String& title, PopUpStyle style, MessageType type);
Ref<PopUp> ShowMessageBox(const I18n_String& text, const I18n_String& title, MessageType type,
                          const std::vector<std::string>& options);  // a button for each

// Content that has its size already. It belongs to the pop-up from here on. Buttons at the top come without a title.
Ref<PopUp> ShowCustomPanel(Ref<Rect> content, const I18n_String& title, PopUpStyle style = PopUpStyle::OK_Cancel,
                           PopUpPosition position = PopUpPosition::Center,
                           ButtonPosition buttons = ButtonPosition::Bottom, bool fadeOverlay = true);

Ref<PopUp> ActivePopUp();  // the newest that is open, or none

bool Forget(const PopUp& popUp);  // it has closed; false if that is known

}
