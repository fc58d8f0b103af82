#pragma once

#include <memory>
#include <vector>

#include "data/Changes.h"
#include "engine/base/Event.h"

// A guard for a database transaction. Commit stores all changes made during its lifetime. Without Commit, the
// destructor rolls back the file and the records in memory. Transactions nest, and an inner one can be rolled back
// alone. Never keep one across a co_await. Commit also marks the projects of the changed records as edited, except
// during MainManager::InitPhase.
//
//     Transaction transaction;
//     room->Insert();
//     for (auto& wall : walls) wall->Insert();
//     const Changes changes = transaction.Commit();
class Transaction {
public:
    Transaction();
    ~Transaction();
    Transaction(const Transaction&) = delete;

    Changes Commit();  // throws when something could not be written

    static bool IsOpen();

    // Raised after each commit of an outermost transaction that has changed records. Handlers only note what to
    // refresh, and write nothing.
    inline static Event<Changes> OnCommit;

private:
    friend ColumnBase;
    friend Record;
    friend Changes;
    friend SqliteDatabase& DbManager::Connection();
    static void Note(Changes::Change::Kind what, Record& record, bool restored = false);
    static void Note(ColumnBase& column, ColumnBase::Kept before);
    static void MarkProjects();
    static void WritePending();
    void Rollback();

    static Changes s_changes;  // of all open transactions

    SqliteDatabase& m_database;
    std::size_t m_begin;  // index of its first change in s_changes
    bool m_open = true;
};
