#pragma once

#include <string>
#include <vector>

#include "data/DbManager.h"
#include "data/Limits.h"
#include "data/Relation.h"

// The identifier of a record. It cannot change once there is a row.
class RecordId : public Value<Guid> {
public:
    RecordId& operator=(const Guid& id);

private:
    friend class Record;
    bool m_fixed = false;
};

// A stored record. It is its row: see Column and Relation for how its properties are declared and used. Records are
// made by std::make_shared and never copied.
//
//     auto pump = std::make_shared<Heizkreispumpe>();  // a new one
//     pump->Heizkreis = circuit;
//     pump->Insert();
//     Record::LoadBelow<Heizkreispumpe>(*house);       // those of the file
class Record : public Listener, public std::enable_shared_from_this<Record> {
    const char *m_table, *m_kind = nullptr;  // the condition that its rows meet; none: all of the table do
    std::vector<ColumnBase*> m_columns;
    std::vector<NamedValue*> m_computed;
    std::vector<RelationBase*> m_relations;
    std::vector<ManyBase*> m_lists;
    const OrderColumn* m_order = nullptr;
    int m_row = 0;  // its number in the table
    bool m_stored = false, m_waits = false, m_hasId;
    Record* m_older = nullptr;  // loaded earlier, with the same identifier

public:
    enum class Has { Identifier, None };
    explicit Record(const char* table, Has has = Has::Identifier) : m_table(table), m_hasId(has == Has::Identifier) {}
    // Where records of another kind stand in the same table.
    Record(const char* table, const char* kind) : m_table(table), m_kind(kind), m_hasId(true) {}
    Record(const Record&) = delete;
    ~Record() override;

    RecordId UUID;         // Insert makes one unless it is set before
    DateTime StampCreate;  // the same
    QuietColumn<DateTime> StampEdit{*this, "StampEdit"};
    QuietColumn<std::optional<DateTime>> StampCloudSync{*this, "StampCloudSync"};

    // Whether it is in the file. A Ref reads none once it no longer is.
    bool HasRow() const { return m_stored; }
    int RowNumber() const { return m_row; }  // by which the file finds it at once
    bool Before(const Record& other) const;  // in lists that hold both

    // A new row with everything that has been assigned or loaded; what has not stays empty. Brings a deleted one back
    // to its old place. Throws when it fails.
    void Insert();
    // With all records that belong to it. Throws when it fails; then all are still there.
    void Delete();
    // False, and the reason in the log and in DbManager::Failure, when that fails.
    bool TryDelete();

    // A column or computed value by its name, for templates. Throws for a name that it has not.
    NamedValue& Named(std::string_view name) const;
    // What a page does with a value as things are. One that is not asked for keeps its value.
    virtual Asked Asks(const NamedValue& value) const { return value.CanEnter() ? Asked::Typed : Asked::Shown; }
    // What can be chosen for a value now, in order, as templates write it; nothing: all that the page has. A value that
    // is not among it stays until the user chooses.
    virtual std::vector<std::string> Offers(const NamedValue&) const { return {}; }
    // Between which a number has to be that the user types.
    virtual Limits LimitsOf(const NamedValue&) const { return {}; }
    // How one of these reads, where it takes more than its type to tell.
    virtual I18n_String Reads(const NamedValue& value, const std::string& text) const { return value.Reads(text); }

    // All values but identifiers and stamps, for copies and texts.
    DataRow Row() const;
    // Takes the values of a row. One that makes no sense is logged and left out, and stays in the file until another
    // one is assigned. Without an ID they are those of a record that is still to be inserted.
    virtual void Load(const DataRow& row);

    // Those of the file that belong to this record, also through others; each stands in the lists of its parents, which
    // must have been loaded before. Of two with one identifier the later one counts, and none without one.
    template <class R>
    static std::vector<std::shared_ptr<R>> LoadBelow(const Record& root) {
        auto records = Read<R>(Prototype<R>().Below(root), {ToDb(root.UUID)});
        for (const auto& record : records)
            if (record->m_hasId && Latest(record->UUID) != record.get()) record->Leave();
        std::erase_if(records, [](const auto& record) { return !record->HasRow(); });
        return records;
    }
    void Leave();  // its lists, and is no longer found; a row that it has stays as it is
    // Those with these values in their columns.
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

    // Adds the tables and columns that the file lacks for the records of this program.
    static void CompleteFile(SqliteDatabase& database);
    // Deletes its row and all below it, also what is not loaded. It is no change that an undo could take back.
    void Purge();
    // After that is committed, and after other statements that delete: records learn that they have no row any more.
    static void FindLost();

    // A loaded one, for identifiers from outside.
    template <class R>
    static Ref<R> Find(const Guid& id) {
        for (Record* record = Latest(id); record; record = record->m_older)
            if (auto* found = dynamic_cast<R*>(record)) return found;
        return nullptr;
    }

    // One that is never stored: it tells what all of its kind have in common.
    template <class R>
    static const R& Prototype() {
        return static_cast<const R&>(PROTOTYPE<R>());
    }

protected:
    static Asked If(bool asked) { return asked ? Asked::Typed : Asked::Not; }
    static Asked TypedIf(bool free) { return free ? Asked::Typed : Asked::Locked; }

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

    // How to get those of all kinds that the program reads. Nobody has to enter a class: what loads its records names
    // its PROTOTYPE, which thereby stands here before main begins.
    using GetPrototype = const Record& (*)();
    static std::vector<GetPrototype>& Prototypes();
    template <class R>
    inline static const GetPrototype PROTOTYPE = Prototypes().emplace_back([]() -> const Record& {
        static const std::shared_ptr<R> FIRST = std::make_shared<R>();
        return *FIRST;
    });

    static Record* Latest(const Guid& id);
    std::string Columns() const;  // rows may have long ones that a record does without: previews, exported walls
    std::string Below(const Record& root) const;
    std::string Where(const std::string& condition) const;
    void ReadAll(const std::string& condition, const std::vector<DbValue>& values,
                 const std::function<Record&()>& next) const;

    void JoinLists();
    void LeaveLists();
    // Takes the record out of its lists while what decides its places is changed. They may be all that holds it.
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
    void Enter();  // it has a row now
    void Forget();
    void BeNew();
    void DeleteRow();
    void Store();  // what is pending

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
const Record& Relation<LIST, OWNED>::NamedKind() const {
    return Record::Prototype<Target>();
}
