#include "data/Changes.h"

#include <algorithm>
#include <ranges>
#include <unordered_map>
#include <unordered_set>

#include "data/Transaction.h"

bool Changes::HasEffect() const {
    std::unordered_map<const Record*, int> rows;
    std::unordered_map<const ColumnBase*, const DbValue*> before;
    for (const Change& change : m_all) switch (change.What) {
            case Change::Kind::Inserted: ++rows[change.ChangedRecord.get()]; break;
            case Change::Kind::Deleted: --rows[change.ChangedRecord.get()]; break;
            case Change::Kind::Assigned:
                if (!change.ChangedColumn->m_quiet && change.ChangedRecord->HasRow())
                    before.try_emplace(change.ChangedColumn, &change.Before.Value);
        }
    return std::ranges::any_of(rows, [](const auto& row) { return row.second != 0; }) ||
           std::ranges::any_of(before, [](const auto& value) { return *value.second != value.first->Get(); });
}

void Changes::Revert() const {
    Transaction transaction;
    for (const Change& change : m_all | std::views::reverse) {
        Record& record = *change.ChangedRecord;
        if (change.What == Change::Kind::Inserted) {
            record.Delete();
        } else if (change.What == Change::Kind::Deleted) {
            const auto isLost = [](const RelationBase* relation) {
                return relation->m_owned && relation->IsTargetDeleted();
            };
            if (record.HasRow() || std::ranges::any_of(record.m_relations, isLost)) continue;
            for (RelationBase* relation : record.m_relations)
                if (relation->IsTargetDeleted()) relation->Assign(nullptr);
            record.Insert();
        } else if (ColumnBase& column = *change.ChangedColumn; !column.m_quiet) {
            ColumnBase::Kept now = column.Keep();
            const bool isTargetDeleted = change.Before.Target && !change.Before.Target->HasRow();
            if (now.Value != change.After.Value || isTargetDeleted) continue;
            column.Restore(change.Before);
            Transaction::Note(column, std::move(now));
            if (change.Before.Was != ColumnBase::State::Unset) continue;
            if (record.HasRow()) DbManager::UpdateObject(record.m_table, record.m_row, {{column.m_name, DbValue()}});
            column.m_state = ColumnBase::State::Unset;
        }
    }
    transaction.Commit();
}

bool Changes::ConflictsWith(const Changes& others) const {
    const auto isQuiet = [](const Change& change) { return change.ChangedColumn && change.ChangedColumn->m_quiet; };
    const auto meets = [&](const Changes& one, const Changes& other) {
        std::unordered_set<const void*> touched, turned;  // columns and records; records whose KindColumn was set
        for (const Change& change : one.m_all) {
            if (isQuiet(change)) continue;
            touched.insert(change.ChangedColumn ? static_cast<const void*>(change.ChangedColumn)
                                                : &*change.ChangedRecord);
            if (change.ChangedColumn && change.ChangedColumn->m_isKind) turned.insert(&*change.ChangedRecord);
        }
        return std::ranges::any_of(other.m_all, [&](const Change& change) {
            const auto refersToTouched = [&](const RelationBase* each) {
                const void* const target = each->m_target.lock().get();
                return touched.contains(target) || (!each->m_owned && turned.contains(target));
            };
            const void* const target = change.Before.Target.get();
            return !isQuiet(change) &&
                   (touched.contains(change.ChangedColumn) || touched.contains(change.ChangedRecord.get()) ||
                    touched.contains(target) || turned.contains(target) ||
                    std::ranges::any_of(change.ChangedRecord->m_relations, refersToTouched));
        });
    };
    return meets(*this, others) || meets(others, *this);
}

std::vector<Record*> Changes::AffectedRecords() const {
    std::vector<Record*> touched;
    std::unordered_set<const Record*> known;
    const std::function<void(Record*)> add = [&](Record* record) {
        if (!record || !known.insert(record).second) return;
        touched.push_back(record);
        for (const RelationBase* relation : record->m_relations)
            if (relation->m_owned) add(relation->m_target.lock().get());
    };
    for (const Change& change : m_all) {
        if (change.ChangedColumn && change.ChangedColumn->m_quiet) continue;
        add(change.ChangedRecord.get());
        add(change.Before.Target.get());
        add(change.After.Target.get());
    }
    return touched;
}
