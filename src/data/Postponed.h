#pragma once

#include <memory>
#include <vector>

#include "data/Record.h"

// An entered value that could not be written. It stays as it is on the screen, and is written with the next success.
class Postponed {
public:
    static void Add(ColumnBase& value, const SqliteException& why);  // and tells the user, once
    static void GoOnWith(Record& record);                            // which was read though its row lacks some
    static bool StoreAll();                                          // false if one still cannot be written

private:
    explicit Postponed(ColumnBase& value);

    static std::vector<Postponed> s_all;

    ColumnBase* m_value;
    std::vector<std::shared_ptr<Record>> m_held;  // its record and what that belongs to: the house may be closed
};
