#include "core/Setting.h"

#include "core/Logger.h"

void StoredSetting::LoadAll() {
    bool complete = true;
    for (StoredSetting* setting : All()) complete &= setting->Load();
    if (!complete) Flush();
}

void StoredSetting::Flush() { Logger::Try("SettingsManager", Preferences::Flush); }

std::vector<StoredSetting*>& StoredSetting::All() {
    static std::vector<StoredSetting*> all;
    return all;
}
