#include "core/Setting.h"

#include "core/Logger.h"

void StoredSetting::LoadAll() {
    bool complete = true;
    for (StoredSetting* setting : All()) complete &= setting->Load();
    if (!complete) Flush();
}

void StoredSetting::Flush() {
    try {
        Preferences::Flush();
    } catch (const std::exception& error) {
        Logger::LogUI(std::string("Fehler in SettingsManager: ") + error.what(), StatusType::Error);
    }
}

std::vector<StoredSetting*>& StoredSetting::All() {
    static std::vector<StoredSetting*> all;
    return all;
}
