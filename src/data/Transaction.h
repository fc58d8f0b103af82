#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "base/I18n.h"
#include "data/Record.h"
#include "engine/base/Event.h"

// What a transaction has changed, in order.
class Changes {
public:
    bool Empty() const { return m_all.empty(); }
    // Whether something is other than before: a value may have gone back. Quiet ones and those of what has gone don't
    // count.
    bool HasEffect() const;

    // Takes all of it back, in a transaction of its own: new records go, with what belongs to them by now, deleted ones
    // return with identifier and place, and values go back. What has been changed since stays as it is.
    void TakeBack() const;
    void Add(const Changes& next) { m_all.insert(m_all.end(), next.m_all.begin(), next.m_all.end()); }
    // Whether one has set a value that the other has set too, or made or deleted a record that the other has changed or
    // named. Then only the later one can be taken back.
    bool Meet(const Changes& others) const;

    // Those of a kind that have been edited themselves, or to which something belongs or belonged that has. Deleted
    // ones too: they have no row.
    template <class R>
    std::vector<R*> Touched() const {
        std::vector<R*> touched;
        for (Record* record : Touched())
            if (auto* found = dynamic_cast<R*>(record)) touched.push_back(found);
        return touched;
    }
    std::vector<Record*> Touched() const;
    // Those of a kind that it has deleted, as long as they are gone.
    template <class R>
    std::vector<const R*> Gone() const {
        std::vector<const R*> gone;
        for (const Change& change : m_all)
            if (change.What == Change::Kind::Deleted && !change.Who->HasRow())
                if (const auto* found = dynamic_cast<const R*>(change.Who.get())) gone.push_back(found);
        return gone;
    }

private:
    friend class Transaction;
    friend Record;
    struct Change {
        enum class Kind : char { Inserted, Deleted, Assigned } What;
        std::shared_ptr<Record> Who;
        bool Returned = false;  // inserted for the second time
        ColumnBase* Where = nullptr;
        ColumnBase::Kept Before{}, After{};
    };
    std::vector<Change> m_all;
};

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

    // What the user is told of a change that was lost by this error.
    static I18n_String NotStored(const std::exception& why);
    // Tries again to write what could not be written. False if it still cannot be.
    static bool StorePostponed();

    // After each outermost one, when all is on the disk. Who hears it notes what to show anew, and writes nothing.
    inline static Event<Changes> OnCommit;

private:
    friend ColumnBase;
    friend Record;
    friend Changes;
    friend SqliteDatabase& DbManager::Connection();
    static void Note(Changes::Change::Kind what, Record& record, bool returned = false);
    static void Note(ColumnBase& column, ColumnBase::Kept before);
    static void Postpone(ColumnBase& column, const SqliteException& why);
    static std::vector<std::shared_ptr<Record>> WithAbove(Record& record);
    static void GoOnWith(Record& record);  // which was read though its row lacks what was postponed
    static void MarkProjects();
    static void WritePending();
    void GoBack();

    static Changes s_changes;  // of all open ones

    SqliteDatabase& m_database;
    std::size_t m_begin;  // its changes follow those of the outer ones
    bool m_open = true;
};
