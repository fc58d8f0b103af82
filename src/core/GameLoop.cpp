#include "core/GameLoop.h"

void GameLoop::OnPause(bool paused) {
    if (paused) OnQuit();
}

void GameLoop::OnFocus(bool focused) {
    if (!focused) OnQuit();
}

void GameLoop::OnQuit() {
    if (UpdateAll3dData) UpdateAll3dData();
}
