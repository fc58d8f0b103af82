#pragma once

#include <memory>
#include <utility>

#include "data/NamedValue.h"
#include "engine/base/Property.h"

// Base class of all columns, independent of the type of the value.
class ColumnBase : public NamedValue {
public:
    enum class State : char {
        Unset,    // NULL in the row
        Pending,  // not written to the row yet
        Stored
    };
    // A copy of the value and its state, for rollback and undo.
    struct Kept {
        DbValue Value;
        State Was = State::Unset;
        std::shared_ptr<Record> Target{};  // the record to which a relation refers
    };

    std::string Text() const override { return TextOf(Get()); }

protected:
    using Hook = void (Record::*)();
    ColumnBase(Record& record, const char* name, Hook changed);
    ~ColumnBase() = default;

    bool MustWrite(bool isText) const;  // whether to write even an unchanged value
    void Changed(Kept before);          // to be called after each assignment that must be written

    virtual const char* Type() const = 0;  // SQL type of the column
    virtual DbValue Get() const = 0;
    virtual void Set(const DbValue& value) = 0;
    virtual Kept Keep() const { return {Get(), m_state}; }
    virtual void Restore(const Kept& before);

    virtual bool HasHook() const { return m_changed; }
    virtual void CallHook() { std::invoke(m_changed, m_record); }  // GCC with sanitizers warns of the plain call

    Hook m_changed;
    State m_state = State::Unset;
    bool m_quiet = false;         // changes neither count as editing nor can be undone
    bool m_isKind = false;        // records with a link to this one depend on the value
    bool m_affectsLists = false;  // the value decides on the place of the record in lists

    friend class Record;
    friend class Changes;
    friend class Postponed;
    friend class Transaction;
};

// A property of a record that is stored in a column of the database. One line declares it, and adds the column to files
// that lack it. It is used like a member variable:
//
//     Column<std::string> Bezeichnung{*this, "Bezeichnung"};
//     Column<int> Hoehe{*this, "Hoehe", &Heizung::FollowMasse};
//
// Assigning another value writes it to the row, marks the record and its project as edited, and calls the hook, here
// FollowMasse. All of this is part of the open transaction, or of a new one. None of it happens on loading, on rollback
// or before Insert. Undo does not call the hook. The optional last argument is the default for rows without a value;
// it is not written.
//
// Without an open transaction, a value that cannot be written stays on the screen: the user is told once, and the value
// is written after the next successful transaction. If the file is write-protected or gone, the old value is restored,
// and the user is told each time.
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
    std::string TextForUser(const std::string& text) const override { return ToUserText(FromName<T>(text)); }
    std::vector<std::string> Members() const override { return MembersOf<T>(); }

private:
    const char* Type() const override { return DbType<T>(); }
    DbValue Get() const override { return ToDb(this->m_value); }
    void Set(const DbValue& value) override { this->m_value = FromDb<T>(value); }
};

// A column whose changes do not mark the project as edited and are not undone, such as the time of the last upload.
template <class T>
class QuietColumn : public Column<T> {
public:
    QuietColumn(Record& record, const char* name) : Column<T>(record, name) { this->m_quiet = true; }
    using Column<T>::operator=;
};

// A column that determines which records can have a link to this one, such as whether a Heizkreis is for floor heating.
template <class T>
class KindColumn : public Column<T> {
public:
    KindColumn(Record& record, const char* name) : Column<T>(record, name) { this->m_isKind = true; }
    using Column<T>::operator=;
};

// A column by which lists sort the record, in ascending order. Records with equal values are in the order of insertion.
class OrderColumn : public Column<int> {
public:
    OrderColumn(Record& record, const char* name, int value = 0);
    using Column<int>::operator=;
};
