#pragma once

#include <memory>
#include <stdexcept>
#include <utility>

namespace Tavun {

// An optional record of a request. Copies share the record, so that the topmost heated storey can also be one of the
// storeys. Dereferencing an empty one throws, which ends the calculation.
template <class T>
class SharedRecord {
public:
    SharedRecord() = default;
    SharedRecord(T record) : m_record(std::make_shared<T>(std::move(record))) {}

    explicit operator bool() const { return m_record != nullptr; }
    T& operator*() const {
        if (!m_record) throw std::logic_error("the energy calculation needs a record that is not there");
        return *m_record;
    }
    T* operator->() const { return &**this; }

private:
    std::shared_ptr<T> m_record;
};

}
