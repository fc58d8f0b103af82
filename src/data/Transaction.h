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
    // How many have been rolled back in this run: what was stored before the last one may not be in the file.
    inline static int Losses = 0;

private:
    SqliteDatabase& m_database;
    bool m_open = true;
};
