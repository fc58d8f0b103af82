#pragma once

#include "base/I18n.h"
#include "engine/scene/Object.h"

// Covers the screen while something takes long, and tells what it is:
//     LoadingScreen loading({"Lade Raum", "Loading room"});  // until the end of the function or routine
// What begins in one place and ends in another calls Show and Hide. Shown again, it stays as it is.
class LoadingScreen {
public:
    explicit LoadingScreen(const I18n_String& status);
    LoadingScreen(const LoadingScreen&) = delete;
    ~LoadingScreen();

    static void Show(Ref<Object> parent = nullptr);  // over the visible canvas, unless told otherwise
    static void SetStatusText(const I18n_String& text);
    static void Hide();
    static bool IsActive();

private:
    bool m_isInner;  // it was shown already, and stays
};
