#include "data/Transaction.h"

#include <exception>

#include "core/Logger.h"
#include "core/MainManager.h"
#include "data/Postponed.h"
#include "data/Projekt.h"

namespace {

std::vector<std::shared_ptr<Record>> s_pending;  // records with values that are not written to their rows yet

}

Changes Transaction::s_changes;

// Connection() first writes the pending values of an outer transaction, so that a rollback of this one cannot lose
// them.
Transaction::Transaction() : m_database(DbManager::Connection()), m_begin(s_changes.m_all.size()) {
    m_database.Begin();
}

Transaction::~Transaction() {
    if (!m_open) return;
    Rollback();
    // During an exception, the handler logs the failure.
    if (!std::uncaught_exceptions())
        Logger::LogUI("ROLLBACK: Die Änderungen wurden nicht gespeichert.", StatusType::Error);
}

void Transaction::Rollback() {
    m_open = false;
    m_database.Rollback();
    for (const auto& record : std::exchange(s_pending, {})) record->m_hasPending = false;
    auto& all = s_changes.m_all;
    while (all.size() > m_begin) {
        const Changes::Change change = std::move(all.back());
        all.pop_back();
        switch (change.What) {
            case Changes::Change::Kind::Inserted:
                change.ChangedRecord->Leave();
                if (!change.Restored) change.ChangedRecord->ResetAfterRollback();
                break;
            case Changes::Change::Kind::Deleted: change.ChangedRecord->Join(); break;
            case Changes::Change::Kind::Assigned: change.ChangedColumn->Restore(change.Before); break;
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
    Postponed::StoreAll();
    return changes;
}

bool Transaction::IsOpen() { return DbManager::IsOpen() && DbManager::InTransaction(); }

void Transaction::Note(Changes::Change::Kind what, Record& record, bool restored) {
    s_changes.m_all.push_back({what, record.shared_from_this(), restored});
}

void Transaction::Note(ColumnBase& column, ColumnBase::Kept before) {
    Record& record = column.m_record;
    s_changes.m_all.push_back(
        {Changes::Change::Kind::Assigned, record.shared_from_this(), false, &column, std::move(before), column.Keep()});
    column.m_state = ColumnBase::State::Pending;
    if (!std::exchange(record.m_hasPending, true)) s_pending.push_back(record.shared_from_this());
    if (!column.m_quiet) record.StampEdit = DateTime::Now();
}

void Transaction::MarkProjects() {
    if (MainManager::InitPhase) return;
    for (Projekt* project : s_changes.AffectedRecords<Projekt>())
        if (project->HasRow()) project->StampEdit = DateTime::Now();
}

void Transaction::WritePending() {
    while (!s_pending.empty()) {
        const auto record = s_pending.back();
        s_pending.pop_back();
        try {
            record->Store();
        } catch (...) {
            s_pending.push_back(record);
            throw;
        }
        record->m_hasPending = false;
    }
}
