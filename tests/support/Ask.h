#pragma once

#include "data/DbManager.h"
#include "data/StoredValue.h"

// The rows of a query on the open file, one a line, values separated by blanks.
inline std::string Ask(const std::string& sql) {
    std::string text;
    for (const DataRow& row : DbManager::Connection().Execute(sql)) {
        if (!text.empty()) text += "\n";
        for (std::size_t i = 0; i < row.size(); ++i)
            text += (i ? " " : "") + (row[i].second.index() ? TextOf(row[i].second) : "none");
    }
    return text;
}
