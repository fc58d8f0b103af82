#pragma once

#include "ui/popups/PopUp.h"

enum class ButtonPosition { Bottom, Top };

// Asks the user a question with Yes and No. Yes calls `yes`, unless `asker` has been destroyed:
//     Ask(*this, {"Möchten Sie fortfahren?", "Do you wish to continue?"}, {"Anleitung", "Tutorial"}, [] { ... });
Ref<PopUp> Ask(Listener& asker, const I18n_String& question, const I18n_String& title, std::function<void()> yes,
               PopUpStyle style = PopUpStyle::Yes_No);

// Shows pop-ups on top of those already open. Tell shows a plain message, Ask a question. Fields show their pickers
// with ShowCustomPanel.
namespace PopUpManager {

Ref<PopUp> ShowMessageBox(const I18n_String& text, const I18n_String& title, PopUpStyle style, MessageType type);
Ref<PopUp> ShowMessageBox(const I18n_String& text, const I18n_String& title, MessageType type,
                          const std::vector<std::string>& options);  // each option makes a button

// Shows `content`, whose size must be set, and destroys it with the pop-up. With buttons at the top there is no title.
Ref<PopUp> ShowCustomPanel(Ref<Rect> content, const I18n_String& title, PopUpStyle style = PopUpStyle::OK_Cancel,
                           PopUpPosition position = PopUpPosition::Center,
                           ButtonPosition buttons = ButtonPosition::Bottom, bool fadeOverlay = true);

Ref<PopUp> ActivePopUp();  // the topmost open pop-up, or null

bool Forget(const PopUp& popUp);  // called when a pop-up closes; false if it was called before

}
