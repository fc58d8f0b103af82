#pragma once

#include <array>

#include "core/MessageHandler.h"
#include "data/Record.h"

// A record of the energy check. Screens and house change it by messages, and hear its values by the same ones. Each
// column says by which:
//
//     class Bauteil : public BoundRecord {
//         BoundColumn<double> UWert_Dach{*this, "UWert_Dach", MessageHandler::UWert_Dach};
class BoundRecord : public Record {
public:
    using Record::Record;

    void SetBindings();  // hears messages from now on; again after the MessageHandler has dropped its handlers
    void ResetBindings();
    void SetValues();  // tells all values, in the order of their columns

private:
    template <class T>
    friend class BoundColumn;

    struct Binding {
        std::array<Subscription, 2> Hearing;

        virtual void Hear() = 0;
        virtual void Tell() const = 0;

    protected:
        ~Binding() = default;
    };

    std::vector<Binding*> m_bindings;
    bool m_telling = false;  // panels answer with the values that they have just been told, rounded
};

template <class T>
class BoundColumn : public Column<T>, BoundRecord::Binding {
public:
    // It hears `also` as well, and tells only the first message.
    BoundColumn(BoundRecord& record, const char* name, MessageHandler::Message<T>& message, T value = T(),
                MessageHandler::Message<T>* also = nullptr)
        : Column<T>(record, name, std::move(value)), m_bound(record), m_message(message), m_also(also) {
        record.m_bindings.push_back(this);
    }
    using Column<T>::operator=;

private:
    void Hear() override {
        const auto take = [this](Sender sender, const T& value) {
            if (sender != Sender::Model && !m_bound.m_telling) *this = value;
        };
        Hearing[0] = m_message.Add(take);
        if (m_also) Hearing[1] = m_also->Add(take);
    }
    void Tell() const override { m_message.Raise(Sender::Model, this->m_value); }

    BoundRecord& m_bound;
    MessageHandler::Message<T>& m_message;
    MessageHandler::Message<T>* m_also;
};
