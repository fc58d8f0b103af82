#pragma once

#include <memory>
#include <vector>

#include "data/Record.h"

// The changes that a transaction has made to records, in order. Undo steps consist of them.
class Changes {
public:
    bool Empty() const { return m_all.empty(); }
    // Whether any value or record differs from its state before the changes: later changes may have restored it.
    // Ignores quiet columns and the values of deleted records.
    bool HasEffect() const;

    // Undoes the changes in a new transaction: deletes inserted records with all that belongs to them now, restores
    // deleted ones with identifier and row number, and resets values. Leaves values alone that were changed again
    // since.
    void Revert() const;
    void Add(const Changes& next) { m_all.insert(m_all.end(), next.m_all.begin(), next.m_all.end()); }
    // Whether two sets of changes conflict, so that the earlier one cannot be undone alone: both have set the same
    // value, or one has inserted or deleted a record that the other has changed or refers to, or one has set a
    // KindColumn of a record to which the other has a link.
    bool ConflictsWith(const Changes& others) const;

    // The records of type R that were changed, to which a changed relation refers or referred, or that own one of these
    // records. Includes deleted records, which have no row.
    template <class R>
    std::vector<R*> AffectedRecords() const {
        std::vector<R*> touched;
        for (Record* record : AffectedRecords())
            if (auto* found = dynamic_cast<R*>(record)) touched.push_back(found);
        return touched;
    }
    std::vector<Record*> AffectedRecords() const;  // AffectedRecords of all types

private:
    friend class Transaction;
    friend class Postponed;
    friend Record;
    struct Change {
        enum class Kind : char { Inserted, Deleted, Assigned } What;
        std::shared_ptr<Record> ChangedRecord;
        bool Restored = false;                // the insertion restores a deleted record
        ColumnBase* ChangedColumn = nullptr;  // the assigned column; null for insertions and deletions
        ColumnBase::Kept Before{}, After{};
    };
    std::vector<Change> m_all;
};
