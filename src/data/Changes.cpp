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
            case Change::Kind::Inserted: ++rows[change.Who.get()]; break;
            case Change::Kind::Deleted: --rows[change.Who.get()]; break;
            case Change::Kind::Assigned:
                if (!change.Where->m_quiet && change.Who->HasRow())
                    before.try_emplace(change.Where, &change.Before.Value);
        }
    return std::ranges::any_of(rows, [](const auto& row) { return row.second != 0; }) ||
           std::ranges::any_of(before, [](const auto& value) { return *value.second != value.first->Get(); });
}

void Changes::TakeBack() const {
    Transaction transaction;
    for (const Change& change : m_all | std::views::reverse) {
        Record& record = *change.Who;
        if (change.What == Change::Kind::Inserted) {
            record.Delete();
        } else if (change.What == Change::Kind::Deleted) {
            const auto isLost = [](const RelationBase* relation) { return relation->m_owned && relation->HasGone(); };
            if (record.HasRow() || std::ranges::any_of(record.m_relations, isLost)) continue;
            for (RelationBase* relation : record.m_relations)
                if (relation->HasGone()) relation->Assign(nullptr);
            record.Insert();
        } else if (ColumnBase& column = *change.Where; !column.m_quiet) {
            ColumnBase::Kept now = column.Keep();
            const bool hasGone = change.Before.Named && !change.Before.Named->HasRow();
            if (now.Value != change.After.Value || hasGone) continue;
            column.GoBack(change.Before);
            Transaction::Note(column, std::move(now));
            if (change.Before.Was != ColumnBase::State::Unset) continue;
            if (record.HasRow()) DbManager::UpdateObject(record.m_table, record.m_row, {{column.m_name, DbValue()}});
            column.m_state = ColumnBase::State::Unset;
        }
    }
    transaction.Commit();
}

bool Changes::Meet(const Changes& others) const {
    const auto isQuiet = [](const Change& change) { return change.Where && change.Where->m_quiet; };
    const auto meets = [&](const Changes& one, const Changes& other) {
        std::unordered_set<const void*> touched, turned;  // columns and records; records whose KindColumn was set
        for (const Change& change : one.m_all) {
            if (isQuiet(change)) continue;
            touched.insert(change.Where ? static_cast<const void*>(change.Where) : &*change.Who);
            if (change.Where && change.Where->m_isKind) turned.insert(&*change.Who);
        }
        return std::ranges::any_of(other.m_all, [&](const Change& change) {
            const auto names = [&](const RelationBase* each) {
                const void* const named = each->m_named.lock().get();
                return touched.contains(named) || (!each->m_owned && turned.contains(named));
            };
            const void* const named = change.Before.Named.get();
            return !isQuiet(change) &&
                   (touched.contains(change.Where) || touched.contains(change.Who.get()) || touched.contains(named) ||
                    turned.contains(named) || std::ranges::any_of(change.Who->m_relations, names));
        });
    };
    return meets(*this, others) || meets(others, *this);
}

std::vector<Record*> Changes::Touched() const {
    std::vector<Record*> touched;
    std::unordered_set<const Record*> known;
    const std::function<void(Record*)> add = [&](Record* record) {
        if (!record || !known.insert(record).second) return;
        touched.push_back(record);
        for (const RelationBase* relation : record->m_relations)
            if (relation->m_owned) add(relation->m_named.lock().get());
    };
    for (const Change& change : m_all) {
        if (change.Where && change.Where->m_quiet) continue;
        add(change.Who.get());
        add(change.Before.Named.get());
        add(change.After.Named.get());
    }
    return touched;
}
