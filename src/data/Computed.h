#pragma once

#include "data/Transaction.h"

// A value that a record works out from others, also from records around it, and used like a column:
//
//     Computed<int> Etagenzahl{*this, "Etagenzahl", &Energiehaus::CountStoreys, &Energiehaus::SetStoreys};
//
// Assigning another one is a transaction; what its setter throws comes through, and nothing has changed. One without a
// setter is only shown.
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
        Record& record = m_record;  // in the call itself GCC 12's checks lose it
        (record.*m_set)(std::move(value));
        transaction.Commit();
        return *this;
    }

    std::string Text() const override { return ToName(**this); }
    void Enter(const std::string& text) override { *this = FromName<T>(text); }
    bool CanEnter() const override { return m_set; }
    std::string Reads(const std::string& text) const override { return ForReader(FromName<T>(text)); }
    std::vector<std::string> Members() const override { return MembersOf<T>(); }

private:
    T (Record::*m_get)() const;
    void (Record::*m_set)(T);
};
