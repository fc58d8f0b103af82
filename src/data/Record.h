#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "data/Column.h"
#include "data/DbManager.h"

// A stored record. It is its row: see Column for how its properties are declared and used. Records are held by
// std::shared_ptr and never copied.
//
//     auto pump = std::make_shared<Heizkreispumpe>();         // a new one
//     pump->Heizkreis_UUID = circuit->UUID;
//     pump->Insert();
//     auto pumps = Record::All<Heizkreispumpe>("Heizkreis_UUID", circuit->UUID);
class Record {
    const char* m_table;
    bool m_hasRow = false;
    std::vector<ColumnBase*> m_columns;

public:
    explicit Record(const char* table) : m_table(table) {}
    Record(const Record&) = delete;
    virtual ~Record() = default;

    Guid UUID;  // Insert makes one unless it is set before
    DateTime StampCreate, StampEdit;
    QuietColumn<std::optional<DateTime>> StampCloudSync{*this, "StampCloudSync"};

    // A new row with everything that has been assigned or loaded; what has not stays empty. Also brings a deleted one
    // back. Throws when it fails.
    void Insert();
    // Takes the values of a row. One that makes no sense is logged and left out.
    virtual void Load(const DataRow& row);
    void Delete();
    // Deletes one of a list, its row first. False, and the reason in the log, when that fails; also for a stranger.
    template <class R>
    static bool DeleteFrom(std::vector<std::shared_ptr<R>>& records, std::shared_ptr<R> record) {
        const auto found = std::ranges::find(records, record);
        if (found == records.end() || !record->TryDelete()) return false;
        records.erase(found);
        return true;
    }

    // The records below a parent, or all of a kind.
    template <class R>
    static std::vector<std::shared_ptr<R>> All(const std::string& link, const Guid& parent,
                                               const std::string& order = "ID") {
        return Read<R>({{link, ToDb(parent)}}, order);
    }
    template <class R>
    static std::vector<std::shared_ptr<R>> All() {
        return Read<R>({}, "ID");
    }
    // The one record below a parent, or the one with this identifier ("UUID"); none when there is no such row.
    template <class R>
    static std::shared_ptr<R> First(const std::string& link, const Guid& parent) {
        const auto all = All<R>(link, parent);
        return all.empty() ? nullptr : all.front();
    }

private:
    friend ColumnBase;
    bool TryDelete();
    std::string Columns() const;  // rows may have long ones that a record does without: previews, exported walls

    template <class R>
    static std::vector<std::shared_ptr<R>> Read(const DataRow& where, const std::string& order) {
        std::vector<std::shared_ptr<R>> records;
        const R kind;
        for (const DataRow& row : DbManager::SelectTable(kind.m_table, where, order, kind.Columns())) {
            records.push_back(std::make_shared<R>());
            records.back()->Load(row);
        }
        return records;
    }
};
