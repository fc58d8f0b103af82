#pragma once

#include <string>
#include <vector>

#include "base/I18n.h"

// The changes in a version of the app, for the screen "Was ist neu?".
struct VersionUpdate {
    std::string Version;
    std::string Datum;  // day.month.year
    std::vector<I18n_String> Changes;

    std::string GetChanges() const;  // as a bulleted list in the language of the app

    static const std::vector<VersionUpdate>& GetUpdates();  // all versions, oldest first
};
