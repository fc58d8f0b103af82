#pragma once

#include <utility>

#include "data/StoredValue.h"
#include "engine/base/Property.h"

class Record;

// What a record knows of each of its columns.
class ColumnBase {
protected:
    enum class State {
        Unset,    // the row has no value here
        Pending,  // the value waits for the row to be inserted, or could not be written
        Stored
    };

    using Hook = void (Record::*)();
    ColumnBase(Record& record, const char* name, Hook changed);
    ColumnBase(const ColumnBase&) = delete;

    bool MustWrite(bool isText) const;  // although the value is the same
    void Write(bool changed);
    void MarkStored();

    virtual DbValue Get() const = 0;
    virtual void Set(const DbValue& value) = 0;

    Record& m_record;
    const char* m_name;
    Hook m_changed;
    bool m_quiet = false;
    State m_state = State::Unset;
    int m_losses = 0;  // transactions rolled back when it was stored

    friend class Record;
};

// A stored property of a record, declared in one line and used like a member:
//
//     Column<std::string>       Hersteller{*this, "Hersteller"};
//     Column<Brimova_Nennweite> Nennweite {*this, "Nennweite", &Heizkreispumpe::Resized};
//
// Assigning another value writes it to its column of the row at once, marks row and open project as edited, and then
// calls the hook. Loading and assigning before Insert do neither. A last argument is the value that a row without one
// has; it is not written. A value that cannot be written is logged and kept in memory; inside a transaction it throws.
template <class T>
class Column : public Value<T>, public ColumnBase {
public:
    Column(Record& record, const char* name, T value = T())
        : Value<T>(std::move(value)), ColumnBase(record, name, nullptr) {}
    template <class R>
    Column(Record& record, const char* name, void (R::*changed)(), T value = T())
        : Value<T>(std::move(value)), ColumnBase(record, name, static_cast<Hook>(changed)) {}

    Column& operator=(T value) {
        const bool changed = !(this->m_value == value);
        if (!changed && !MustWrite(std::is_same_v<T, std::string>)) return *this;
        this->m_value = std::move(value);
        Write(changed);
        return *this;
    }
    Column& operator=(const Column& other) { return *this = *other; }
    template <class U>
    Column& operator+=(const U& more) {
        return *this = T(this->m_value + more);
    }

private:
    DbValue Get() const override { return ToDb(this->m_value); }
    void Set(const DbValue& value) override { this->m_value = FromDb<T>(value); }
};

// One whose changes do not count as editing: the preview picture, the time of the last upload.
template <class T>
class QuietColumn : public Column<T> {
public:
    QuietColumn(Record& record, const char* name) : Column<T>(record, name) { this->m_quiet = true; }
    using Column<T>::operator=;
};
