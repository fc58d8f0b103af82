#include "data/Transaction.h"

#include <exception>
#include <ranges>
#include <unordered_map>
#include <unordered_set>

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
            if (change.Before.Was != State::Unset) continue;
            if (record.HasRow()) DbManager::UpdateObject(record.m_table, record.m_row, {{column.m_name, DbValue()}});
            column.m_state = State::Unset;
        }
    }
    transaction.Commit();
}

bool Changes::Meet(const Changes& others) const {
    const auto isQuiet = [](const Change& change) { return change.Where && change.Where->m_quiet; };
    const auto meets = [&](const Changes& one, const Changes& other) {
        std::unordered_set<const void*> touched;  // values, and records that came or went
        for (const Change& change : one.m_all)
            if (!isQuiet(change)) touched.insert(change.Where ? static_cast<const void*>(change.Where) : &*change.Who);
        return std::ranges::any_of(other.m_all, [&](const Change& change) {
            const auto names = [&](const RelationBase* each) { return touched.contains(each->m_named.lock().get()); };
            return !isQuiet(change) &&
                   (touched.contains(change.Where) || touched.contains(change.Who.get()) ||
                    touched.contains(change.Before.Named.get()) || std::ranges::any_of(change.Who->m_relations, names));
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
