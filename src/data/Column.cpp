#include "data/Column.h"

#include "core/Logger.h"
#include "core/Messages.h"
#include "data/Postponed.h"
#include "data/Transaction.h"
#include "engine/app/App.h"

ColumnBase::ColumnBase(Record& record, const char* name, Hook changed) : NamedValue(record, name), m_changed(changed) {
    record.m_columns.push_back(this);
}

bool ColumnBase::MustWrite(bool isText) const {
    // For texts and OrderColumns, NULL in the row differs from the default value.
    if (m_state == State::Unset) return !m_record.m_stored || isText || m_affectsLists;
    return m_state == State::Pending;
}

void ColumnBase::Changed(Kept before) {
    if (!m_record.m_stored) {
        m_state = State::Pending;
        return;
    }
    if (m_affectsLists) Record::Moving{m_record};  // sorts the record into its lists again
    const auto change = [&] {
        Transaction::Note(*this, std::move(before));
        if (HasHook()) CallHook();
    };
    if (Transaction::IsOpen() && !HasHook()) return change();

    const bool alone = !Transaction::IsOpen();
    const Kept now = Keep(), old = before;
    try {
        Transaction transaction;
        change();
        transaction.Commit();
    } catch (const SqliteException& error) {
        // A value that has waited before goes on waiting, so that the user is warned when he closes the app.
        const bool never = old.Was != State::Pending &&
                           (error.Why == SqliteException::Cause::ReadOnly || error.Why == SqliteException::Cause::Gone);
        if (!alone || never) Restore(old);  // the rollback misses a change that was not noted yet
        if (!alone) throw;
        Logger::Log(std::string("Warnung - ") + m_record.m_table +
                    "-Save2DB: Der Datensatz konnte nicht aktualisiert werden! " + error.what());
        if (never) {
            App::CancelQuit();  // closing the app ends text entry: the user must see what became of the text
            return Tell(SqliteException::NotStored(error), {"Nicht gespeichert", "Not saved"});
        }
        Restore(now);
        m_state = State::Pending;
        Postponed::Add(*this, error);
    }
}

void ColumnBase::Restore(const Kept& before) {
    std::optional<Record::Moving> moving;
    if (m_affectsLists) moving.emplace(m_record);
    Set(before.Value);
    m_state = before.Was;
}

OrderColumn::OrderColumn(Record& record, const char* name, int value) : Column<int>(record, name, value) {
    m_affectsLists = true;
    record.m_order = this;
}
