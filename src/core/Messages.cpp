#include "core/Messages.h"

#include <vector>

namespace {

std::vector<const LoadingScreen*> g_loading;  // all existing ones, newest last

}

void Tell(const I18n_String& text, const I18n_String& title, MessageType type) {
    Messages::ToUser->ShowMessageBox(text, title, type);
}

LoadingScreen::LoadingScreen(I18n_String status, std::function<void()> leave)
    : m_status(std::move(status)), m_leave(std::move(leave)) {
    g_loading.push_back(this);
    Messages::ToUser->ShowLoadingScreen(m_status, m_leave);
}

LoadingScreen::~LoadingScreen() {
    std::erase(g_loading, this);
    if (g_loading.empty())
        Messages::ToUser->HideLoadingScreen();
    else
        Messages::ToUser->ShowLoadingScreen(g_loading.back()->m_status, g_loading.back()->m_leave);
}

bool LoadingScreen::IsActive() { return !g_loading.empty(); }
