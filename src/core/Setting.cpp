#include "core/Setting.h"

#include <utility>

#include "core/Logger.h"
#include "core/Messages.h"

void StoredSetting::LoadAll() {
    bool complete = true;
    for (StoredSetting* setting : All()) complete &= setting->Load();
    if (!complete) Logger::Try("SettingsManager", Preferences::Flush);  // only logged, as defaults can be lost
}

void StoredSetting::Flush() {
    static bool isLost = false;
    const bool wasLost = std::exchange(isLost, !Logger::Try("SettingsManager", Preferences::Flush));
    if (isLost && !wasLost)
        Tell({"Ihre Einstellungen konnten nicht gespeichert werden. Sie gelten, bis Sie die App beenden.",
              "Your settings could not be saved. They last until you close the app."},
             {"Nicht gespeichert", "Not saved"});
}

std::vector<StoredSetting*>& StoredSetting::All() {
    static std::vector<StoredSetting*> all;
    return all;
}
