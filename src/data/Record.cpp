#include "data/Record.h"

#include <algorithm>
#include <set>
#include <unordered_map>

#include "core/Logger.h"
#include "data/Postponed.h"
#include "data/Schema.h"
#include "data/Transaction.h"

namespace {

// The loaded records with a row, by identifier. Never destroyed, as some records live until the process ends.
std::unordered_map<Guid, Record*>& Loaded() {
    static auto& records = *new std::unordered_map<Guid, Record*>();
    return records;
}

}

RecordId& RecordId::operator=(const Guid& id) {
    if (m_fixed && m_value != id) throw std::logic_error("the identifier of a stored record cannot change");
    m_value = id;
    return *this;
}

Record::~Record() {
    if (m_stored) Forget();
}

void Record::Insert() {
    if (m_stored) throw std::logic_error(std::string(m_table) + " has this row already");
    DataRow row;
    if (m_hasId) {
        if (UUID->Empty()) UUID = Guid::New();
        row.emplace_back("UUID", ToDb(UUID));
    }
    if (m_row) row.emplace_back("ID", m_row);
    if (StampCreate != DateTime()) row.emplace_back("StampCreate", ToDb(StampCreate));
    if (StampDeleted) row.emplace_back("StampDeleted", ToDb(*StampDeleted));
    for (const ColumnBase* column : m_columns)
        if (column != &StampEdit && column->m_state != ColumnBase::State::Unset)
            row.emplace_back(column->m_name, column->Get());

    std::optional<Transaction> own;
    if (!Transaction::IsOpen()) own.emplace();
    const DateTime now = DbManager::InsertObject(m_table, std::move(row));
    const bool isRestored = m_row;
    if (!isRestored) m_row = DbManager::LastRow();
    if (StampCreate == DateTime()) StampCreate = now;
    ColumnBase& edited = StampEdit;
    edited.Set(ToDb(now));
    edited.m_state = ColumnBase::State::Stored;
    for (ColumnBase* column : m_columns)
        if (column->m_state != ColumnBase::State::Unset) column->m_state = ColumnBase::State::Stored;
    Join();
    Transaction::Note(Changes::Change::Kind::Inserted, *this, isRestored);
    if (own) own->Commit();
}

void Record::Delete() {
    if (!m_stored) return;
    Transaction transaction;
    DeleteRow();
    transaction.Commit();
}

void Record::DeleteRow() {
    for (ManyBase* list : m_lists) {
        const auto below = list->m_records;
        for (const auto& record : *below) {
            if (!record->m_stored) continue;
            const auto refersHere = [&](const RelationBase* relation) {
                return relation->TargetRecord().get() == this;
            };
            const auto& relations = record->m_relations;
            if (std::ranges::any_of(relations, [&](auto* one) { return one->m_owned && refersHere(one); }))
                record->DeleteRow();
            else
                for (RelationBase* relation : relations)
                    if (refersHere(relation)) relation->Assign(nullptr);
        }
    }
    DbManager::DeleteObject(m_table, m_row);
    Transaction::Note(Changes::Change::Kind::Deleted, *this);
    Leave();
}

bool Record::TryDelete() {
    return DbManager::Try(std::string("Delete for: ") + m_table, [&] { Delete(); });
}

std::string NamedValue::Shown() const { return m_record.TextForUser(*this, Text()).Text(); }

NamedValue& Record::FindValue(std::string_view name) const {
    for (ColumnBase* column : m_columns)
        if (name == column->m_name) return *column;
    for (NamedValue* value : m_computed)
        if (name == value->Name()) return *value;
    throw std::out_of_range(std::string(m_table) + " has no value " + std::string(name));
}

DataRow Record::Row() const {
    DataRow row;
    for (const ColumnBase* column : m_columns)
        if (!column->m_quiet && column->m_state != ColumnBase::State::Unset)
            row.emplace_back(column->m_name, column->Get());
    return row;
}

void Record::Load(const DataRow& row) {
    std::size_t next = 0;  // where to begin: rows and records have nearly the same order of columns
    bool isStored = false;
    for (const auto& [name, value] : row) try {
            if (std::holds_alternative<std::monostate>(value)) continue;
            if (name == "ID") {
                m_row = FromDb<int>(value);
                isStored = true;
            } else if (name == "UUID") {
                UUID = FromDb<Guid>(value);
                if (UUID->Empty()) throw std::invalid_argument("no identifier");
            } else if (name == "StampCreate") {
                StampCreate = FromDb<DateTime>(value);
            } else if (name == "StampDeleted") {
                StampDeleted = FromDb<std::optional<DateTime>>(value);
            } else {
                for (std::size_t i = 0; i < m_columns.size(); ++i) {
                    ColumnBase& column = *m_columns[(next + i) % m_columns.size()];
                    if (column.m_name != name) continue;
                    column.Set(value);
                    column.m_state = isStored ? ColumnBase::State::Stored : ColumnBase::State::Pending;
                    next += i + 1;
                    break;
                }
            }
        } catch (const std::exception& error) {
            Logger::LogUI(std::string("Fehler in ") + m_table + "-LoadDb: " + name + ": " + error.what(),
                          StatusType::Error);
        }
    if (!isStored) return;
    Postponed::ApplyTo(*this);
    Join();
}

std::string Record::Columns() const {
    std::string names = m_hasId ? "ID, UUID, StampCreate, StampDeleted" : "ID, StampCreate, StampDeleted";
    for (const ColumnBase* column : m_columns) names += std::string(", ") + column->m_name;
    return names;
}

std::string Record::Below(const Record& root) const {
    std::string condition;
    for (const RelationBase* relation : m_relations) {
        if (!relation->m_owned) continue;
        const Record& target = relation->TargetPrototype();
        const std::string above = typeid(target) == typeid(root) ? "UUID = ?1" : target.Below(root);
        if (above.empty()) continue;
        if (!condition.empty()) condition += " OR ";
        condition +=
            std::string(relation->m_name) + " IN (SELECT UUID FROM " + target.m_table + target.Where(above) + ")";
    }
    return condition;
}

std::string Record::Where(const std::string& condition) const {
    if (condition.empty()) return m_kind ? std::string(" WHERE ") + m_kind : "";
    return " WHERE (" + condition + ")" + (m_kind ? std::string(" AND ") + m_kind : "");
}

void Record::ReadAll(const std::string& condition, const std::vector<DbValue>& values,
                     const std::function<Record&()>& next) const {
    DbManager::Connection().Read("SELECT " + Columns() + " FROM " + m_table + Where(condition) + " ORDER BY ID", values,
                                 [&](const DataRow& row) { next().Load(row); });
}

std::vector<Record::GetPrototype>& Record::Prototypes() {
    static std::vector<GetPrototype> all;
    return all;
}

void Record::CompleteFile(SqliteDatabase& database) {
    for (const GetPrototype prototype : Prototypes()) {
        const Record& record = prototype();
        std::vector<StoredColumn> columns;
        if (record.m_hasId) columns.push_back({"UUID", DbType<Guid>()});
        for (const ColumnBase* column : record.m_columns) columns.push_back({column->m_name, column->Type()});
        CompleteTable(database, record.m_table, columns);
    }
}

namespace {

// A foreign key with cascading deletion: rows of Table are deleted with the row of Parent to which Column refers.
struct Belonging {
    std::string Table, Column, Parent;
    auto operator<=>(const Belonging&) const = default;
};

// Deletes all rows that meet a condition, after the rows that belong to them. `root` is the parameter of the condition.
void DeleteRows(const std::set<Belonging>& all, const std::string& table, const std::string& condition,
                const DbValue& root) {
    for (const Belonging& below : all)
        if (below.Parent == table)
            DeleteRows(all, below.Table, below.Column + " IN (SELECT UUID FROM " + table + " WHERE " + condition + ")",
                       root);
    DbManager::Connection().Execute("DELETE FROM " + table + " WHERE " + condition, {root});
}

}

void Record::Purge() {
    std::set<Belonging> all;
    for (const GetPrototype prototype : Prototypes()) {
        const Record& record = prototype();
        for (const RelationBase* relation : record.m_relations)
            if (relation->m_owned) all.insert({record.m_table, relation->m_name, relation->TargetPrototype().m_table});
    }
    DeleteRows(all, m_table, "UUID = ?", ToDb(UUID));
}

void Record::MarkDeletedRecords() {
    std::vector<std::shared_ptr<Record>> lost;
    for (const auto& [id, latest] : Loaded())
        for (Record* record = latest; record; record = record->m_older)
            if (DbManager::SelectTable(record->m_table, {{"ID", record->m_row}, {"UUID", ToDb(id)}}, "ID", "ID")
                    .empty())
                lost.push_back(record->shared_from_this());
    for (const auto& record : lost) record->Leave();
}

Record* Record::Latest(const Guid& id) {
    const auto found = Loaded().find(id);
    return found == Loaded().end() ? nullptr : found->second;
}

bool Record::Before(const Record& other) const {
    if (m_order && other.m_order && **m_order != **other.m_order) return **m_order < **other.m_order;
    return m_row < other.m_row;
}

void Record::JoinLists() {
    if (!m_stored) return;
    for (RelationBase* relation : m_relations)
        if (const auto target = relation->TargetRecord())
            if (ManyBase* const list = relation->ListOf(*target)) list->Take(*this);
}

void Record::LeaveLists() {
    if (!m_stored) return;
    for (RelationBase* relation : m_relations)
        if (const auto target = relation->m_target.lock())
            if (ManyBase* const list = relation->ListOf(*target)) list->Release(*this);
}

void Record::Join() {
    m_columns.shrink_to_fit();  // all are declared by now, and large houses have 10,000 records
    m_stored = UUID.m_fixed = true;
    LifeOf()->IsAlive = LifeOf()->Readable = true;
    if (!UUID->Empty()) {
        Record*& latest = Loaded()[UUID];
        m_older = std::exchange(latest, this);
    }
    JoinLists();
}

void Record::Leave() {
    const auto self = shared_from_this();  // the lists may hold the only references
    LeaveLists();
    Forget();
    m_stored = false;
    LifeOf()->IsAlive = LifeOf()->Readable = false;
}

void Record::ResetAfterRollback() {
    m_row = 0;  // the database will give this number to the next new row
    UUID.m_fixed = false;
    LifeOf()->IsAlive = LifeOf()->Readable = true;
}

void Record::Forget() {
    const auto found = Loaded().find(UUID);
    if (found == Loaded().end()) return;
    Record** place = &found->second;
    while (*place && *place != this) place = &(*place)->m_older;
    if (*place) *place = std::exchange(m_older, nullptr);
    if (!found->second) Loaded().erase(found);
}

void Record::Store() {
    DataRow changes;
    for (const ColumnBase* column : m_columns)
        if (column->m_state == ColumnBase::State::Pending) changes.emplace_back(column->m_name, column->Get());
    if (!m_stored || changes.empty()) return;
    DbManager::UpdateObject(m_table, m_row, changes);
    for (ColumnBase* column : m_columns)
        if (column->m_state == ColumnBase::State::Pending) column->m_state = ColumnBase::State::Stored;
}
