#include "data/Transaction.h"

#include <exception>
#include <ranges>
#include <unordered_map>

#include "core/Logger.h"
#include "core/MainManager.h"
#include "core/Messages.h"
#include "data/Projekt.h"

namespace {

using State = ColumnBase::State;

std::vector<std::shared_ptr<Record>> s_waiting;  // have values that are not in their rows yet

struct Postponed {
    ColumnBase* Value;
    std::vector<std::shared_ptr<Record>> Held;  // its record and what that belongs to: the house may be closed
};
std::vector<Postponed> s_postponed;  // could not be written
bool s_told = false;                 // the user knows

// And not the database in memory that takes its place at times.
bool IsOnFile() {
    return DbManager::IsOpen() &&
           !TextOf(DbManager::Connection().Execute("PRAGMA database_list").at(0)["file"]).empty();
}

}

Changes Transaction::s_changes;

Transaction::Transaction() : m_database(DbManager::Connection()), m_begin(s_changes.m_all.size()) {
    m_database.Begin();
}

Transaction::~Transaction() {
    if (!m_open) return;
    GoBack();
    // Whoever catches an error logs it.
    if (!std::uncaught_exceptions())
        Logger::LogUI("ROLLBACK: Die Änderungen wurden nicht gespeichert.", StatusType::Error);
}

void Transaction::GoBack() {
    m_open = false;
    m_database.Rollback();
    for (const auto& record : std::exchange(s_waiting, {})) record->m_waits = false;
    auto& all = s_changes.m_all;
    while (all.size() > m_begin) {
        const Changes::Change change = std::move(all.back());
        all.pop_back();
        switch (change.What) {
            case Changes::Change::Kind::Inserted:
                change.Who->Leave();
                if (!change.Returned) change.Who->BeNew();
                break;
            case Changes::Change::Kind::Deleted: change.Who->Enter(); break;
            case Changes::Change::Kind::Assigned: change.Where->GoBack(change.Before); break;
        }
    }
}

Changes Transaction::Commit() {
    const bool isOutermost = m_database.Depth() == 1;
    if (isOutermost) MarkProjects();
    WritePending();
    m_database.Commit();
    m_open = false;

    Changes changes;
    if (!isOutermost) {
        changes.m_all.assign(s_changes.m_all.begin() + m_begin, s_changes.m_all.end());
        return changes;
    }
    changes = std::exchange(s_changes, {});
    if (changes.Empty()) return changes;
    m_database.WaitAgain();
    Logger::Try("OnCommit", [&] { OnCommit.Raise(changes); });
    StorePostponed();
    return changes;
}

bool Transaction::StorePostponed() {
    if (s_postponed.empty() || !IsOnFile()) return s_postponed.empty();
    std::vector<Postponed> values = std::exchange(s_postponed, {});
    // The first that fails ends it, and is the last next time: while another program writes, each would wait for it.
    while (!values.empty() && s_postponed.empty()) {
        const Postponed value = values.front();
        values.erase(values.begin());
        value.Value->Changed(value.Value->Keep());
    }
    s_postponed.insert(s_postponed.begin(), values.begin(), values.end());
    s_told = !s_postponed.empty();
    return !s_told;
}

I18n_String Transaction::NotStored(const std::exception& why) {
    const I18n_String reason = SqliteException::ReasonOf(why);
    return {"Die Änderung konnte nicht gespeichert werden. " + reason.de,
            "The change could not be saved. " + reason.en};
}

bool Transaction::IsOpen() { return DbManager::IsOpen() && DbManager::InTransaction(); }

void Transaction::Note(Changes::Change::Kind what, Record& record, bool returned) {
    s_changes.m_all.push_back({what, record.shared_from_this(), returned});
}

void Transaction::Note(ColumnBase& column, ColumnBase::Kept before) {
    Record& record = column.m_record;
    s_changes.m_all.push_back(
        {Changes::Change::Kind::Assigned, record.shared_from_this(), false, &column, std::move(before), column.Keep()});
    column.m_state = State::Pending;
    if (!std::exchange(record.m_waits, true)) s_waiting.push_back(record.shared_from_this());
    if (!column.m_quiet) record.StampEdit = DateTime::Now();
}

void Transaction::MarkProjects() {
    if (MainManager::InitPhase) return;
    for (Projekt* project : s_changes.Touched<Projekt>())
        if (project->HasRow()) project->StampEdit = DateTime::Now();
}

void Transaction::WritePending() {
    while (!s_waiting.empty()) {
        const auto record = s_waiting.back();
        s_waiting.pop_back();
        try {
            record->Store();
        } catch (...) {
            s_waiting.push_back(record);
            throw;
        }
        record->m_waits = false;
    }
}

void Transaction::Postpone(ColumnBase& column, const SqliteException& why) {
    Record& record = column.m_record;
    Logger::Log(std::string("Warnung - ") + record.m_table +
                "-Save2DB: Der Datensatz konnte nicht aktualisiert werden! " + why.what());
    s_postponed.push_back({&column, WithAbove(record)});
    DbManager::Failure = why.Reason;
    if (std::exchange(s_told, true)) return;
    Tell({std::string("Ihre Eingabe konnte nicht gespeichert werden. Sie bleibt stehen und "
                      "wird gespeichert, sobald es wieder geht.\n\n") +
              why.Reason.de,
          std::string("Your entry could not be saved. It stays on the screen and will be saved as "
                      "soon as possible.\n\n") +
              why.Reason.en},
         {"Nicht gespeichert", "Not saved"}, MessageType::Error);
}

std::vector<std::shared_ptr<Record>> Transaction::WithAbove(Record& record) {
    Changes changes;
    changes.m_all.push_back({Changes::Change::Kind::Assigned, record.shared_from_this()});
    std::vector<std::shared_ptr<Record>> held;
    for (Record* touched : changes.Touched()) held.push_back(touched->shared_from_this());
    return held;
}

void Transaction::GoOnWith(Record& record) {
    for (auto& [value, held] : s_postponed) {
        if (!record.m_hasId || value->m_record.UUID != record.UUID) continue;
        const auto same = std::ranges::find(record.m_columns, std::string_view(value->Name()), &ColumnBase::Name);
        if (same == record.m_columns.end()) continue;
        (*same)->Set(value->Get());
        value = *same;
        held = WithAbove(record);
    }
}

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

// New ones that are left as they are. One that has gone since may return too, and then has its values.
std::unordered_set<const Record*> Changes::Staying(const std::function<bool(const Record&)>& isUsed) const {
    std::unordered_set<const Record*> staying, inBetween;  // the latter have gone with the step itself
    for (const Change& change : m_all)
        if (change.What == Change::Kind::Deleted) inBetween.insert(change.Who.get());
    for (const Change& change : m_all) {
        if (change.What != Change::Kind::Inserted || inBetween.contains(change.Who.get())) continue;
        std::vector<const Record*> parents;
        for (const RelationBase* relation : change.Who->m_relations)
            if (const auto parent = relation->Named(); parent && relation->m_owned) parents.push_back(parent.get());
        const auto stays = [&](const Record* parent) { return staying.contains(parent); };
        if (!change.Who->HasRow() || (isUsed && isUsed(*change.Who)) ||
            (!parents.empty() && std::ranges::all_of(parents, stays)))
            staying.insert(change.Who.get());
    }
    return staying;
}

Changes Changes::TakeBack(const std::function<bool(const Record&)>& isUsed) const {
    Transaction transaction;
    const auto staying = Staying(isUsed);
    const auto isThere = [](const std::shared_ptr<Record>& record) { return !record || record->HasRow(); };
    for (auto change = m_all.rbegin(); change != m_all.rend(); ++change) {
        Record& record = *change->Who;
        if (staying.contains(&record)) continue;
        if (change->What == Change::Kind::Inserted) {
            record.Delete();
        } else if (change->What == Change::Kind::Deleted) {
            if (record.HasRow()) continue;
            const auto isLost = [](const RelationBase* relation) { return relation->m_owned && relation->HasGone(); };
            if (std::ranges::any_of(record.m_relations, isLost)) continue;
            std::vector<std::pair<RelationBase*, ColumnBase::Kept>> left;
            for (RelationBase* relation : record.m_relations)
                if (relation->HasGone()) {
                    left.emplace_back(relation, relation->Keep());
                    relation->Assign(nullptr);
                }
            record.Insert();
            for (auto& [relation, before] : left) Transaction::Note(*relation, std::move(before));
        } else if (ColumnBase& column = *change->Where; !column.m_quiet) {
            ColumnBase::Kept now = column.Keep();
            if (now.Value != change->After.Value || !isThere(change->Before.Named)) continue;
            column.GoBack(change->Before);
            Transaction::Note(column, std::move(now));
            if (change->Before.Was != State::Unset) continue;
            if (record.HasRow()) DbManager::UpdateObject(record.m_table, record.m_row, {{column.m_name, DbValue()}});
            column.m_state = State::Unset;
        }
    }
    return transaction.Commit();
}

void Changes::HandOn(const Changes& done, const std::vector<Changes*>& later,
                     const std::function<bool(const Record&, const Record&)>& replaces) const {
    using enum Change::Kind;
    // What had to change with it on top of a later step: that one goes back from there.
    std::unordered_map<const ColumnBase*, DbValue> before;
    for (const Change& change : done.m_all)
        if (change.What == Assigned && !change.Where->m_quiet) before.try_emplace(change.Where, change.Before.Value);
    for (Changes* step : later | std::views::reverse)
        for (Change& change : step->m_all | std::views::reverse) {
            const auto found = change.What == Assigned ? before.find(change.Where) : before.end();
            if (found == before.end()) continue;
            if (change.After.Value == found->second) change.After = change.Where->Keep();
            before.erase(found);
        }
    // The first step that has changed a column, deleted a record, or made another one name it.
    std::unordered_map<const ColumnBase*, Changes*> changes;
    std::unordered_map<const Record*, Changes*> deletes, uses;
    for (Changes* step : later)
        for (const Change& change : step->m_all) {
            if (change.What == Assigned) changes.try_emplace(change.Where, step);
            if (change.What == Deleted) deletes.try_emplace(change.Who.get(), step);
            for (const RelationBase* relation : change.Who->m_relations)
                if (const auto named = relation->Named()) uses.try_emplace(named.get(), step);
        }
    const auto find = [](const auto& steps, const auto* what) {
        const auto found = steps.find(what);
        return found == steps.end() ? nullptr : found->second;
    };
    const auto replacing = [&](const Record& gone) {
        const auto found = std::ranges::find_if(later, [&](const Changes* step) {
            return std::ranges::any_of(
                step->m_all, [&](const Change& other) { return other.Who->HasRow() && replaces(*other.Who, gone); });
        });
        return found == later.end() ? nullptr : *found;
    };

    Changes* last = nullptr;
    const auto hand = [&](const Change& change, Changes* step) {
        if (!step) return;
        step->m_all.insert(step->m_all.begin(), change);  // taken back after all others
        last = step;
    };
    // A relation names another record, or none, until the one that is deleted by now returns.
    const auto isLost = [](const Change& change) { return change.Before.Named && !change.Before.Named->HasRow(); };
    const auto handRelation = [&](Change change) {
        change.After = change.Where->Keep();
        hand(change, find(deletes, change.Before.Named.get()));
    };

    for (const Change& change : done.m_all | std::views::reverse)
        if (isLost(change) && !change.After.Named) handRelation(change);
    for (const Change& change : m_all | std::views::reverse) {
        const Record& record = *change.Who;
        if (change.What == Assigned) {
            if (change.Where->m_quiet) continue;
            if (Changes* const step = find(changes, change.Where))
                hand(change, step);
            else if (isLost(change))
                handRelation(change);
        } else if (change.What == Inserted) {
            hand(change, find(record.HasRow() ? uses : deletes, &record));
        } else if (!record.HasRow()) {
            Changes* step = nullptr;
            for (const RelationBase* relation : record.m_relations)
                if (relation->m_owned && relation->HasGone()) step = find(deletes, relation->m_named.lock().get());
            hand(change, step ? step : replacing(record));
        }
    }
    // What it had to make instead of what could not return goes again with that.
    if (!last) return;
    for (const Change& change : done.m_all | std::views::reverse)
        if (change.What == Inserted && !change.Returned) hand(change, last);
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
