#pragma once

#include <string>
#include <vector>

#include "base/I18n.h"

// What is new in a version of the app; the what's-new screen shows it, in German only.
struct VersionUpdate {
    std::string Version;
    std::string Datum;  // day.month.year
    std::vector<I18n_String> Changes;

    std::string GetChanges() const;  // as a list with bullets

    static const std::vector<VersionUpdate>& GetUpdates();  // all versions, the oldest first
};
