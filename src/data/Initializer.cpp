#include "data/Initializer.h"

#include "core/GameLoop.h"
#include "core/GlobalKivra.h"
#include "core/SettingsManager.h"
#include "data/DataManager.h"
#include "data/DbManager.h"

void Initializer::OnCreate() {
    GlobalKivra::Instance();
    GameLoop::Instance();
    SettingsManager::InitManager();
    DbManager::InitDBConnection();
    DataManager::InitManager();
}

REGISTER_COMPONENT(Initializer)
