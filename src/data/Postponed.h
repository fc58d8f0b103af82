#pragma once

#include <memory>
#include <vector>

#include "data/Record.h"

// An entered value that could not be written to the file. It stays on the screen, and is written after the next
// successful transaction.
class Postponed {
public:
    static void Add(ColumnBase& value, const SqliteException& why);  // also tells the user, once for several values
    static void ApplyTo(Record& record);  // gives a reloaded record the values that its row lacks
    static bool StoreAll();               // false if a value still cannot be written

private:
    explicit Postponed(ColumnBase& value);

    static std::vector<Postponed> s_all;

    ColumnBase* m_value;
    std::vector<std::shared_ptr<Record>> m_held;  // keeps the record and its owners alive when the house is closed
};
