#include "data/Initializer.h"

#include "core/GameLoop.h"
#include "core/GlobalKivra.h"
#include "core/SettingsManager.h"
#include "data/DataManager.h"
#include "data/DbManager.h"
#include "data/Transaction.h"

void Initializer::OnCreate() {
    GlobalKivra::Instance();
    GameLoop::Instance();
    SettingsManager::InitManager();
    DbManager::InitDBConnection();
    DataManager::InitManager();
}

void Initializer::OnFocus(bool) { Transaction::StorePostponed(); }

void Initializer::OnQuit() {
    if (DbManager::IsOpen()) DbManager::Connection().WaitAgain();  // it is the last chance
    Transaction::StorePostponed();
}

REGISTER_COMPONENT(Initializer)
