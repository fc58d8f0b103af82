#pragma once

#include <functional>

#include "data/Record.h"

// What the file says of a house and no house can have. It is replaced when the house is read, so that nothing else has
// to be prepared for it. All other numbers stay as they are stored, however odd.
class Damage {
public:
    static constexpr int MOST_STOREYS = 100;
    static constexpr double LARGEST = 1'000'000;  // that the keypad can work out from two numbers

    void Found() { m_found = true; }
    static void FoundUnreadable() { ++s_unreadable; }  // by the record that has been read
    template <class T>
    void Limit(Column<T>& column, T instead, T least = 0) {
        if (least <= *column && *column <= LARGEST) return;
        column = instead;
        m_found = true;
    }
    // Before they are read: those without rooms go first, and those with the highest numbers.
    void LimitStoreys(const Record& house, const std::string& kind, int most = MOST_STOREYS);

    bool IsAny() const { return m_found || s_unreadable > m_before; }
    void Tell(const std::string& project) const;  // the user, if there was any

    // Reads records outside a transaction. If any are damaged, they are read once more in one, which mends the file.
    static void Mend(const std::function<void()>& read);

private:
    inline static int s_unreadable = 0;
    const int m_before = s_unreadable;
    bool m_found = false;
};
