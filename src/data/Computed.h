#pragma once

#include "data/Transaction.h"

// A value that a record computes from its columns or from related records. It is used like a column:
//
//     Computed<int> Etagenzahl{*this, "Etagenzahl", &Energiehaus::CountStoreys, &Energiehaus::SetStoreys};
//
// Assigning another value calls the setter in a transaction. If the setter throws, its changes are rolled back and the
// exception is passed on. Without a setter, the value is read-only.
template <class T>
class Computed : public NamedValue {
public:
    template <class R>
    Computed(R& record, const char* name, T (R::*get)() const, void (R::*set)(T) = nullptr)
        : NamedValue(record, name), m_get(static_cast<T (Record::*)() const>(get)),
          m_set(static_cast<void (Record::*)(T)>(set)) {
        record.AddComputed(*this);
    }

    T operator*() const {
        const Record& record = m_record;
        return (record.*m_get)();
    }
    operator T() const { return **this; }
    Computed& operator=(T value) {
        if (value == **this) return *this;
        if (!m_set) throw std::logic_error(std::string(m_name) + " cannot be entered");
        Transaction transaction;
        Record& record = m_record;  // GCC 12 with sanitizers fails on m_record.*m_set
        (record.*m_set)(std::move(value));
        transaction.Commit();
        return *this;
    }

    std::string Text() const override { return ToName(**this); }
    void Enter(const std::string& text) override { *this = FromName<T>(text); }
    bool CanEnter() const override { return m_set; }
    std::string TextForUser(const std::string& text) const override { return ToUserText(FromName<T>(text)); }
    std::vector<std::string> Members() const override { return MembersOf<T>(); }

private:
    T (Record::*m_get)() const;
    void (Record::*m_set)(T);
};
