#pragma once

#include "data/DbManager.h"
#include "data/StoredValue.h"

// Runs a query on the open database. Returns one line a row, with blanks between the values and "none" for NULL.
inline std::string Ask(const std::string& sql) {
    std::string text;
    for (const DataRow& row : DbManager::Connection().Execute(sql)) {
        if (!text.empty()) text += "\n";
        for (std::size_t i = 0; i < row.size(); ++i)
            text += (i ? " " : "") + (row[i].second.index() ? TextOf(row[i].second) : "none");
    }
    return text;
}
