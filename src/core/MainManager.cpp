#include "core/MainManager.h"

#include "core/SettingsManager.h"
#include "engine/device/Vibration.h"

void MainManager::Vibrate() {
    if (SettingsManager::Vibration) Vibration::Device->Pulse();
}
