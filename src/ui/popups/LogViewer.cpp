#include "ui/popups/LogViewer.h"

#include "core/Logger.h"
#include "core/MainManager.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/ScrollView.h"
#include "ui/VisibleCanvas.h"
#include "ui/popups/PopUpManager.h"

REGISTER_COMPONENT(LogViewer)
REGISTER_COMPONENT(StatusBarSwipe)

void LogViewer::SetViewer() {
    Get<Rect>()->Size = VisibleCanvas::Size() * 0.8f;
    if (const Ref<Text> text = Below<Text>()) text->Text = Logger::GetLog();
    Below<ScrollView>()->SetPosition({0, 0});
}

void StatusBarSwipe::OnCreate() { Screen::OnResize.Add(this, &StatusBarSwipe::ScreenChanged); }

void StatusBarSwipe::OnDragEnd(const Pointer& pointer) {
    if (pointer.Position.x - pointer.PressedAt.x > 0.8f * Get<Rect>()->ScreenBox().Size.x) ShowLogViewer();
}

void StatusBarSwipe::ShowLogViewer() {
    const Ref<LogViewer> viewer =
        Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/LogViewer"))->Get<LogViewer>();
    viewer->SetViewer();
    m_activePopUp = PopUpManager::ShowCustomPanel(viewer->Get<Rect>(), "Log", PopUpStyle::OK);
    m_activePopUp->OnDestroyed.Add(this, &StatusBarSwipe::ViewClosed);
    m_lockRotation = MainManager::LockRotation.Hold();
}

void StatusBarSwipe::ViewClosed() {
    m_activePopUp = nullptr;
    m_lockRotation.Release();
}

// Opens the log again in the new size of the screen.
void StatusBarSwipe::ScreenChanged() {
    if (!m_activePopUp) return;
    m_activePopUp->ForceDelete();
    ShowLogViewer();
}
