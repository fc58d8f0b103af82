#include "ui/popups/LoadingScreen.h"

#include "ui/popups/Overlay.h"
#include "ui/popups/TextAutoProgress.h"

namespace {

Overlay g_screen("Prefabs/GUI/ViewElements/LoadingScreen");

}

LoadingScreen::LoadingScreen(const I18n_String& status) : m_isInner(IsActive()) {
    Show();
    SetStatusText(status);
}

LoadingScreen::~LoadingScreen() {
    if (!m_isInner) Hide();
}

void LoadingScreen::Show(Ref<Object> parent) {
    if (!IsActive()) g_screen.Show(parent);
}

void LoadingScreen::SetStatusText(const I18n_String& text) {
    if (const Ref<Object> screen = g_screen.Shown())
        if (const Ref<TextAutoProgress> status = screen->Below<TextAutoProgress>()) status->SetText(text.Text());
}

void LoadingScreen::Hide() { g_screen.Hide(); }
bool LoadingScreen::IsActive() { return g_screen.IsShown(); }
