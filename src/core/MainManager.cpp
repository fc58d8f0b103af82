#include "core/MainManager.h"

#include "core/SettingsManager.h"
#include "engine/device/Vibration.h"

namespace {

void Switch(AppState state, Ref<Object> hidden, Ref<Object> shown) {
    ApplicationState::AppState = state;
    if (hidden) hidden->Active = false;
    if (shown) shown->Active = true;
}

}

void MainManager::InitManager() {
    Kelvora = Scene::Find("Kelvora");
    Raumerfassung = Scene::Find("Raumerfassung");
    if (Raumerfassung) Raumerfassung->Active = false;
}

void MainManager::ShowKelvora() { Switch(AppState::Geometrie3D, Raumerfassung, Kelvora); }
void MainManager::ShowRaumerfassung() { Switch(AppState::Raumerfassung3D, Kelvora, Raumerfassung); }

void MainManager::Vibrate() {
    if (SettingsManager::Vibration) Vibration::Device->Pulse();
}
