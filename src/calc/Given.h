#pragma once

#include <memory>
#include <stdexcept>
#include <utility>

namespace Tavun {

// A record of a request, which its caller may leave out. Copies are the same record: the topmost heated storey is one
// of the storeys. Reading one that is not there is an error, which ends the calculation.
template <class T>
class Given {
public:
    Given() = default;
    Given(T record) : m_record(std::make_shared<T>(std::move(record))) {}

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
