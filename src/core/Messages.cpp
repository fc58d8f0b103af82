#include "core/Messages.h"

#include <vector>

namespace {

std::vector<const LoadingScreen*> g_loading;  // the newest last

}

void Tell(const I18n_String& text, const I18n_String& title, MessageType type) {
    Messages::ToUser->ShowMessageBox(text, title, type);
}

LoadingScreen::LoadingScreen(I18n_String status) : m_status(std::move(status)) {
    g_loading.push_back(this);
    Messages::ToUser->ShowLoadingScreen(m_status);
}

LoadingScreen::~LoadingScreen() {
    std::erase(g_loading, this);
    if (g_loading.empty())
        Messages::ToUser->HideLoadingScreen();
    else
        Messages::ToUser->ShowLoadingScreen(g_loading.back()->m_status);
}

bool LoadingScreen::IsActive() { return !g_loading.empty(); }
