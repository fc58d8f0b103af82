#include "data/Record.h"

#include "core/Logger.h"
#include "data/Transaction.h"

void Record::Insert() {
    if (UUID.Empty()) UUID = Guid::New();
    DataRow row{{"UUID", ToDb(UUID)}};
    for (const ColumnBase* column : m_columns)
        if (column->m_state != ColumnBase::State::Unset) row.emplace_back(column->m_name, column->Get());

    Transaction transaction;
    StampCreate = StampEdit = DbManager::InsertObject(m_table, std::move(row));
    DbManager::StampProject();
    transaction.Commit();

    m_hasRow = true;
    for (ColumnBase* column : m_columns)
        if (column->m_state != ColumnBase::State::Unset) column->MarkStored();
}

void Record::Load(const DataRow& row) {
    m_hasRow = true;
    std::size_t next = 0;  // rows and records have their columns in much the same order
    for (const auto& [name, value] : row) try {
            if (std::holds_alternative<std::monostate>(value)) continue;
            if (name == "UUID") UUID = FromDb<Guid>(value);
            if (name == "StampCreate") StampCreate = FromDb<DateTime>(value);
            if (name == "StampEdit") StampEdit = FromDb<DateTime>(value);
            for (std::size_t i = 0; i < m_columns.size(); ++i) {
                ColumnBase& column = *m_columns[(next + i) % m_columns.size()];
                if (column.m_name != name) continue;
                column.Set(value);
                column.MarkStored();
                next += i + 1;
                break;
            }
        } catch (const std::exception& error) {
            Logger::LogUI(std::string("Fehler in ") + m_table + "-LoadDb: " + name + ": " + error.what(),
                          StatusType::Error);
        }
}

void Record::Delete() { DbManager::Delete(m_table, {{"UUID", ToDb(UUID)}}); }

std::string Record::Columns() const {
    std::string names = "UUID, StampCreate, StampEdit";
    for (const ColumnBase* column : m_columns) names += std::string(", ") + column->m_name;
    return names;
}

bool Record::TryDelete() {
    return Logger::Try(std::string("Delete for: ") + m_table, [&] { Delete(); });
}

ColumnBase::ColumnBase(Record& record, const char* name, Hook changed)
    : m_record(record), m_name(name), m_changed(changed) {
    record.m_columns.push_back(this);
}

bool ColumnBase::MustWrite(bool isText) const {
    if (m_state == State::Unset) return !m_record.m_hasRow || isText;  // no text is not the same as an empty one
    return m_state == State::Pending || m_losses != Transaction::Losses;
}

void ColumnBase::MarkStored() {
    m_state = State::Stored;
    m_losses = Transaction::Losses;
}

void ColumnBase::Write(bool changed) {
    m_state = State::Pending;
    if (!m_record.m_hasRow) return;
    const bool alone = !Transaction::IsOpen();
    try {
        Transaction transaction;
        DataRow changes{{m_name, Get()}};
        if (!m_quiet) {
            m_record.StampEdit = DateTime::Now();
            changes.emplace_back("StampEdit", ToDb(m_record.StampEdit));
        }
        DbManager::UpdateObject(m_record.m_table, m_record.UUID, changes);
        if (!m_quiet) DbManager::StampProject();
        transaction.Commit();
        MarkStored();
    } catch (const std::exception& error) {
        if (!alone) throw;
        Logger::LogUI(std::string("Warnung - ") + m_record.m_table +
                          "-Save2DB: Der Datensatz konnte nicht upgedated werden! " + error.what(),
                      StatusType::Error);
    }
    if (changed && m_changed) (m_record.*m_changed)();
}
