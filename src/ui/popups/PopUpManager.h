#pragma once

#include "ui/popups/PopUp.h"

enum class ButtonPosition { Bottom, Top };

// Shows pop-ups, each at once and on top of those that are open:
//     const Ref<PopUp> question = PopUpManager::ShowMessageBox(text, title, PopUpStyle::Yes_No, MessageType::Question);
//     question->OnOkButtonClicked.Add(this, &ProjectList::DeleteSelected);
// A field shows its picker as a custom panel, and takes the choice when OK is clicked.
namespace PopUpManager {

Ref<PopUp> ShowMessageBox(const I18n_String& text, const I18n_String& title, PopUpStyle style, MessageType type);
Ref<PopUp> ShowMessageBox(const I18n_String& text, const I18n_String& title, MessageType type,
                          const std::vector<std::string>& options);  // a button for each

// Content that has its size already. It belongs to the pop-up from here on. Buttons at the top come without a title.
Ref<PopUp> ShowCustomPanel(Ref<Rect> content, PopUpPosition position, PopUpStyle style, ButtonPosition buttons,
                           const I18n_String& title, bool fadeOverlay);

Ref<PopUp> ActivePopUp();  // the newest that is open, or none

bool Forget(const PopUp& popUp);  // it has closed; false if that is known

}
