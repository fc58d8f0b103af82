#pragma once

#include "data/SqliteDatabase.h"

// What is written while one of these lives is stored together by Commit, or not at all: left without, it is rolled back
// and logged. They nest; what an inner one loses is lost for the outer ones too.
//
//     Transaction transaction;
//     room->Insert();
//     for (auto& wall : walls) wall->Insert();
//     transaction.Commit();
class Transaction {
public:
    Transaction();
    ~Transaction();
    Transaction(const Transaction&) = delete;

    void Commit();  // throws when anything written since the beginning has failed

    static bool IsOpen();
    // Something was rolled back in this run: records in memory may hold values that the file does not.
    inline static bool AnythingLost = false;

private:
    SqliteDatabase& m_database;
    bool m_open = true;
};
