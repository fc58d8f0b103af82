#pragma once

#include <memory>
#include <utility>

#include "data/NamedValue.h"
#include "engine/base/Property.h"

// What a record knows of each of its columns.
class ColumnBase : public NamedValue {
public:
    enum class State : char {
        Unset,    // the row has no value here
        Pending,  // the value is not in the row yet
        Stored
    };
    // A value as it was, to go back to it.
    struct Kept {
        DbValue Value;
        State Was = State::Unset;
        std::shared_ptr<Record> Named{};  // by a relation
    };

    std::string Text() const override { return TextOf(Get()); }

protected:
    using Hook = void (Record::*)();
    ColumnBase(Record& record, const char* name, Hook changed);
    ~ColumnBase() = default;

    bool MustWrite(bool isText) const;  // although the value is the same
    void Changed(Kept before);          // another value has just been assigned

    virtual const char* Type() const = 0;  // in the file
    virtual DbValue Get() const = 0;
    virtual void Set(const DbValue& value) = 0;
    virtual Kept Keep() const { return {Get(), m_state}; }
    virtual void GoBack(const Kept& before);

    virtual bool HasHook() const { return m_changed; }
    virtual void CallHook() { std::invoke(m_changed, m_record); }  // GCC warns of the plain call in the checked build

    Hook m_changed;
    State m_state = State::Unset;
    bool m_quiet = false;   // changing it is no editing
    bool m_isKind = false;  // what has a link to the record relies on it
    bool m_places = false;  // lists hold the record by it

    friend class Record;
    friend class Changes;
    friend class Postponed;
    friend class Transaction;
};

// A stored property of a record, declared in one line, which also gives the file its column, and used like a member:
//
//     Column<std::string>       Hersteller{*this, "Hersteller"};
//     Column<Brimova_Nennweite> Nennweite {*this, "Nennweite", &Heizkreispumpe::Resized};
//
// Assigning another value writes it to its column of the row, marks the row and its project as edited, and calls the
// hook, all in one transaction: the one that is open, or one of its own. Loading, going back and assigning before
// Insert do none of it. A last argument is the value that a row without one has; it is not written.
//
// In a transaction of its own, a value that cannot be written stays as it is on the screen. The user is told once, and
// it is written with the next success. In a write-protected file it goes back, as none can follow, and the user is told
// each time.
template <class T>
class Column : public Value<T>, public ColumnBase {
public:
    Column(Record& record, const char* name, T value = T())
        : Value<T>(std::move(value)), ColumnBase(record, name, nullptr) {}
    template <class R>
    Column(Record& record, const char* name, void (R::*changed)(), T value = T())
        : Value<T>(std::move(value)), ColumnBase(record, name, static_cast<Hook>(changed)) {}

    Column& operator=(T value) {
        if (this->m_value == value && !MustWrite(std::is_same_v<T, std::string>)) return *this;
        Kept before = Keep();
        this->m_value = std::move(value);
        Changed(std::move(before));
        return *this;
    }
    Column& operator=(const Column& other) { return *this = *other; }
    template <class U>
    Column& operator+=(const U& more) {
        return *this = T(this->m_value + more);
    }

    std::string Text() const override { return ToName(this->m_value); }
    void Enter(const std::string& text) override { *this = FromName<T>(text); }
    std::string Reads(const std::string& text) const override { return ForReader(FromName<T>(text)); }
    std::vector<std::string> Members() const override { return MembersOf<T>(); }

private:
    const char* Type() const override { return DbType<T>(); }
    DbValue Get() const override { return ToDb(this->m_value); }
    void Set(const DbValue& value) override { this->m_value = FromDb<T>(value); }
};

// One whose changes do not count as editing: the preview picture, the time of the last upload. An undo leaves it alone.
template <class T>
class QuietColumn : public Column<T> {
public:
    QuietColumn(Record& record, const char* name) : Column<T>(record, name) { this->m_quiet = true; }
    using Column<T>::operator=;
};

// One that says what the record is, as whether a circuit is one of floor heatings.
template <class T>
class KindColumn : public Column<T> {
public:
    KindColumn(Record& record, const char* name) : Column<T>(record, name) { this->m_isKind = true; }
    using Column<T>::operator=;
};

// The lists in which the record stands are in this order, and rows with the same number in the order of insertion.
class OrderColumn : public Column<int> {
public:
    OrderColumn(Record& record, const char* name, int value = 0);
    using Column<int>::operator=;
};
