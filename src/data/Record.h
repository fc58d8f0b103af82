#pragma once

#include <string>
#include <vector>

#include "data/DbManager.h"
#include "data/Limits.h"
#include "data/Relation.h"

// The identifier of a record. It cannot change once the record has a row.
class RecordId : public Value<Guid> {
public:
    RecordId& operator=(const Guid& id);

private:
    friend class Record;
    bool m_fixed = false;
};

// Base class of all objects that are stored as a row in the database. Their properties are declared with Column, Parent
// and Link. Records are created with std::make_shared and never copied.
//
//     auto pump = std::make_shared<Heizkreispumpe>();  // a new record
//     pump->Heizkreis = circuit;
//     pump->Insert();
//     Record::LoadBelow<Heizkreispumpe>(*house);       // loads all pumps of a house
class Record : public Listener, public std::enable_shared_from_this<Record> {
    // Declared first, as columns and relations register here while they are constructed.
    const char *m_table, *m_kind = nullptr;  // m_kind: SQL condition for its rows; null: all rows of the table
    std::vector<ColumnBase*> m_columns;
    std::vector<NamedValue*> m_computed;
    std::vector<RelationBase*> m_relations;
    std::vector<ManyBase*> m_lists;
    const OrderColumn* m_order = nullptr;
    int m_row = 0;                                         // value of the column ID; 0 before the first Insert
    bool m_stored = false, m_hasPending = false, m_hasId;  // has a row; has unwritten values; has an identifier
    Record* m_older = nullptr;                             // the record that was loaded before with the same identifier

public:
    enum class Has { Identifier, None };
    explicit Record(const char* table, Has has = Has::Identifier) : m_table(table), m_hasId(has == Has::Identifier) {}
    // For a table with several kinds of records: `kind` is the SQL condition for the rows of this kind.
    Record(const char* table, const char* kind) : m_table(table), m_kind(kind), m_hasId(true) {}
    Record(const Record&) = delete;
    ~Record() override;

    RecordId UUID;                         // Insert creates one if it is empty
    DateTime StampCreate;                  // Insert sets the current time if it is empty
    std::optional<DateTime> StampDeleted;  // as loaded; nothing sets it, as Delete deletes the row
    QuietColumn<DateTime> StampEdit{*this, "StampEdit"};
    QuietColumn<std::optional<DateTime>> StampCloudSync{*this, "StampCloudSync"};

    // Whether the record is stored in the database. A Ref to a deleted record is null.
    bool HasRow() const { return m_stored; }
    int RowNumber() const { return m_row; }  // the fast way to find the row: UUIDs have no index
    bool Before(const Record& other) const;  // the order of records in lists

    // Inserts a row with all values that were assigned or loaded; the other columns are NULL. A deleted record gets its
    // old row number again. Throws on failure.
    void Insert();
    // Deletes the record and all loaded records that belong to it. On failure throws and deletes none of them.
    void Delete();
    // Like Delete, but on failure stores the reason in the log and in DbManager::Failure, and returns false.
    bool TryDelete();

    // Finds a column or computed value by name, for templates. Throws if there is none.
    NamedValue& FindValue(std::string_view name) const;
    // How pages show a value in the current state of the record. A hidden value is kept.
    virtual FieldMode FieldModeOf(const NamedValue& value) const {
        return value.CanEnter() ? FieldMode::Editable : FieldMode::Shown;
    }
    // The current options for a value, in order and in template syntax; empty: all options of the page. A value that is
    // not among them stays until the user chooses another.
    virtual std::vector<std::string> Offers(const NamedValue&) const { return {}; }
    virtual Limits LimitsOf(const NamedValue&) const { return {}; }
    // The text for the user that stands for a value in template syntax. Overridden if it depends on more than the type.
    virtual I18n_String TextForUser(const NamedValue& value, const std::string& text) const {
        return value.TextForUser(text);
    }

    // All columns except UUID, ID and stamps, for copies of the record.
    DataRow Row() const;
    // Sets the values from a row. An invalid value is logged and skipped; it stays in the file until another value is
    // assigned. A row without an ID initialises a record that is still to be inserted.
    virtual void Load(const DataRow& row);

    // Loads all records of type R that belong to `root`, directly or through other records, and adds them to the lists
    // of their parents, which must already be loaded. Drops records without an identifier, and all but the last of
    // those with the same identifier.
    template <class R>
    static std::vector<std::shared_ptr<R>> LoadBelow(const Record& root) {
        auto records = Read<R>(Prototype<R>().Below(root), {ToDb(root.UUID)});
        for (const auto& record : records)
            if (record->m_hasId && Latest(record->UUID) != record.get()) record->Leave();
        std::erase_if(records, [](const auto& record) { return !record->HasRow(); });
        return records;
    }
    void Leave();  // removes the record from lists and from Find; its row stays
    // Loads all records of type R that have these values in their columns; NULL finds none. They are new objects: a
    // list that already holds records of the same rows then contains them twice, unless it is unloaded before.
    template <class R>
    static std::vector<std::shared_ptr<R>> All(const DataRow& columns = {}) {
        std::string condition;
        std::vector<DbValue> values;
        for (const auto& [column, value] : columns) {
            condition += (condition.empty() ? "" : " AND ") + column + " = ?";
            values.push_back(value);
        }
        return Read<R>(condition, values);
    }
    template <class R>
    static std::vector<std::shared_ptr<R>> All(const std::string& column, const DbValue& value) {
        return All<R>({{column, value}});
    }
    template <class R>
    static std::shared_ptr<R> First(const std::string& column, const DbValue& value) {
        const auto all = All<R>(column, value);
        return all.empty() ? nullptr : all.front();
    }

    // Adds missing tables and columns for all record types of the program.
    static void CompleteFile(SqliteDatabase& database);
    // Deletes the row and all rows that belong to it, loaded or not. Cannot be undone.
    void Purge();
    // Marks loaded records as deleted if their rows no longer exist. Call this after the commit of a Purge, and after
    // other SQL statements that delete rows.
    static void MarkDeletedRecords();

    // The loaded record of type R with this identifier, or null.
    template <class R>
    static Ref<R> Find(const Guid& id) {
        for (Record* record = Latest(id); record; record = record->m_older)
            if (auto* found = dynamic_cast<R*>(record)) return found;
        return nullptr;
    }

    // An instance of R that is never stored. It provides information on the type, such as its columns.
    template <class R>
    static const R& Prototype() {
        return static_cast<const R&>(PROTOTYPE<R>());
    }

protected:
    static FieldMode EditableOrHidden(bool editable) { return editable ? FieldMode::Editable : FieldMode::Hidden; }
    static FieldMode EditableOrLocked(bool editable) { return editable ? FieldMode::Editable : FieldMode::Locked; }

private:
    template <class T>
    friend class Computed;
    void AddComputed(NamedValue& value) { m_computed.push_back(&value); }

    friend ColumnBase;
    friend OrderColumn;
    friend ManyBase;
    friend RelationBase;
    friend class Transaction;
    friend class Changes;
    friend class Postponed;

    // Functions that return the prototypes of all record types. Types register themselves: code that loads records of
    // type R uses PROTOTYPE<R>, and the initialisation of this variable adds R to the list before main() begins.
    using GetPrototype = const Record& (*)();
    static std::vector<GetPrototype>& Prototypes();
    template <class R>
    inline static const GetPrototype PROTOTYPE = Prototypes().emplace_back([]() -> const Record& {
        static const std::shared_ptr<R> FIRST = std::make_shared<R>();
        return *FIRST;
    });

    static Record* Latest(const Guid& id);
    std::string Columns() const;  // without large columns that are read separately, such as previews
    std::string Below(const Record& root) const;
    std::string Where(const std::string& condition) const;
    void ReadAll(const std::string& condition, const std::vector<DbValue>& values,
                 const std::function<Record&()>& next) const;

    void JoinLists();
    void LeaveLists();
    // Removes the record from its lists while a value that determines its place there is changed. Keeps the record
    // alive during this time, as the lists may hold the only references.
    class Moving {
    public:
        explicit Moving(Record& record) : m_record(record), m_held(record.weak_from_this().lock()) {
            record.LeaveLists();
        }
        ~Moving() { m_record.JoinLists(); }

    private:
        Record& m_record;
        const std::shared_ptr<Record> m_held;
    };
    void Join();                // to be called when the record has got a row
    void Forget();              // removes the record from Find
    void ResetAfterRollback();  // for a record whose insertion was rolled back
    void DeleteRow();
    void Store();  // writes the pending values

    template <class R>
    static std::vector<std::shared_ptr<R>> Read(const std::string& condition, const std::vector<DbValue>& values) {
        std::vector<std::shared_ptr<R>> records;
        Prototype<R>().ReadAll(condition, values,
                               [&]() -> Record& { return *records.emplace_back(std::make_shared<R>()); });
        return records;
    }
};

template <auto LIST, bool OWNED>
Record* Relation<LIST, OWNED>::Loaded(const Guid& id) const {
    return Record::Find<Target>(id).Raw();
}
template <auto LIST, bool OWNED>
const Record& Relation<LIST, OWNED>::TargetPrototype() const {
    return Record::Prototype<Target>();
}
