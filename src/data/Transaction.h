#pragma once

#include <memory>
#include <vector>

#include "data/Changes.h"
#include "engine/base/Event.h"

// What is written while one of these lives is stored together by Commit, or not at all: left without, file and records
// are as before. They nest; an inner one is lost alone. None lives across a wait. The projects to which it belongs are
// marked as edited.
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

    // After each outermost one, when all is on the disk. Who hears it notes what to show anew, and writes nothing.
    inline static Event<Changes> OnCommit;

private:
    friend ColumnBase;
    friend Record;
    friend Changes;
    friend SqliteDatabase& DbManager::Connection();
    static void Note(Changes::Change::Kind what, Record& record, bool returned = false);
    static void Note(ColumnBase& column, ColumnBase::Kept before);
    static void MarkProjects();
    static void WritePending();
    void GoBack();

    static Changes s_changes;  // of all open ones

    SqliteDatabase& m_database;
    std::size_t m_begin;  // its changes follow those of the outer ones
    bool m_open = true;
};
