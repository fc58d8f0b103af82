#pragma once

#include <iterator>
#include <memory>
#include <vector>

#include "data/Column.h"

// Relations between records. The record with the foreign key declares a Parent or a Link. The record to which it refers
// declares a list, which is filled automatically:
//
//     Many<Wand> RaumWaende{*this};                              // in Raum; a forward declaration of Wand is enough
//     Parent<&Raum::RaumWaende> ParentRaum{*this, "Raum_UUID"};  // in Wand
//
// Lists contain a record as long as it has a row: from Insert or loading until Delete. Lists own their records; all
// other code holds a Ref<Wand>.

// Base class of all lists, independent of the type of the records.
class ManyBase {
protected:
    using Records = std::vector<std::shared_ptr<Record>>;

    explicit ManyBase(Record& owner);
    ManyBase(const ManyBase&) = delete;

public:
    // Releases the records from memory; their rows stay in the database.
    void Unload() { m_records = std::make_shared<Records>(); }

protected:
    // The position of a loop. A loop goes through the list as it was at the beginning, and skips records that were
    // deleted since.
    struct Snapshot {
        std::shared_ptr<const Records> All;
        std::size_t Place = 0;

        void Next(std::size_t from);
        bool AtEnd() const { return !All || Place == All->size(); }
    };
    Snapshot Begin() const;

    std::shared_ptr<Records> m_records = std::make_shared<Records>();

private:
    void Take(Record& record);
    void Release(Record& record);
    Records& WritableRecords();  // the list for changes: a copy if a loop uses the current one

    friend class Record;
    friend class RelationBase;
};

template <class T>
class Many : public ManyBase {
public:
    using Type = T;
    explicit Many(Record& owner) : ManyBase(owner) {}

    std::size_t size() const { return m_records->size(); }
    bool empty() const { return m_records->empty(); }
    T& operator[](std::size_t place) const { return static_cast<T&>(*m_records->at(place)); }
    T& front() const { return (*this)[0]; }
    T& back() const { return (*this)[size() - 1]; }

    class Iterator {
    public:
        using iterator_concept = std::forward_iterator_tag;
        using difference_type = std::ptrdiff_t;
        using value_type = T;

        Iterator() = default;
        explicit Iterator(Snapshot snapshot) : m_at(std::move(snapshot)) {}
        T& operator*() const { return static_cast<T&>(*(*m_at.All)[m_at.Place]); }
        T* operator->() const { return &**this; }
        Iterator& operator++() {
            m_at.Next(m_at.Place + 1);
            return *this;
        }
        Iterator operator++(int) {
            Iterator old = *this;
            ++*this;
            return old;
        }
        bool operator==(const Iterator& other) const { return m_at.Place == other.m_at.Place; }
        bool operator==(std::default_sentinel_t) const { return m_at.AtEnd(); }

    private:
        Snapshot m_at;
    };
    Iterator begin() const { return Iterator(Begin()); }
    std::default_sentinel_t end() const { return {}; }
};

// Base class of Parent and Link: a foreign key, and the record to which it refers, if that is loaded.
class RelationBase : public ColumnBase {
public:
    const Guid& Id() const { return m_id; }
    void Enter(const std::string& id) override;
    std::string TextForUser(const std::string& id) const override;  // the name of the record with this identifier
    std::vector<std::string> Members() const override { return {}; }
    explicit operator bool() const { return TargetRecord() != nullptr; }

protected:
    RelationBase(Record& record, const char* name, Hook changed, bool owned);

    std::shared_ptr<Record> TargetRecord() const;  // the record referred to; null if it is deleted
    bool IsTargetDeleted() const;                  // the record referred to was loaded and then deleted
    void Assign(Record* target);

private:
    const char* Type() const override { return DbType<Guid>(); }
    DbValue Get() const override { return ToDb(m_id); }
    void Set(const DbValue& value) override;
    Kept Keep() const override { return {Get(), m_state, m_target.lock()}; }
    void Restore(const Kept& before) override;

    virtual ManyBase* ListOf(Record& target) const = 0;  // the list for this relation; null for Unlisted
    virtual Record* Loaded(const Guid& id) const = 0;
    virtual const Record& TargetPrototype() const = 0;

    const bool m_owned;  // the record is deleted with the one to which it refers
    Guid m_id;
    std::weak_ptr<Record> m_target;

    friend class Record;
    friend class Changes;
};

template <class Target, class Child>
Target TargetOf(Many<Child> Target::*list);

// For a relation without a list: Parent<Unlisted<Projekt>>. Code that loads such records has to own them.
template <class Target>
constexpr Many<Record> Target::*Unlisted = nullptr;

// A relation is used like a pointer to the record to which it refers. Records, refs and pointers can be assigned.
template <auto LIST, bool OWNED>
class Relation : public RelationBase {
public:
    using Target = decltype(TargetOf(LIST));

    Relation(Record& record, const char* name) : RelationBase(record, name, nullptr, OWNED) {}
    template <class R>
    Relation(Record& record, const char* name, void (R::*changed)())
        : RelationBase(record, name, static_cast<Hook>(changed), OWNED) {}

    Relation& operator=(Target* target) {
        Assign(target);
        return *this;
    }
    Relation& operator=(std::nullptr_t) { return *this = static_cast<Target*>(nullptr); }
    Relation& operator=(Target& target) { return *this = &target; }
    Relation& operator=(const std::shared_ptr<Target>& target) { return *this = target.get(); }
    Relation& operator=(const Ref<Target>& target) { return *this = target.Raw(); }
    Relation& operator=(const Relation& other) { return *this = other.Raw(); }

    Target* Raw() const { return static_cast<Target*>(TargetRecord().get()); }
    Target& operator*() const {
        if (Target* target = Raw()) return *target;
        throw std::logic_error(std::string(Name()) + " names nothing");
    }
    Target* operator->() const { return &**this; }
    operator Ref<Target>() const { return Raw(); }
    bool operator==(const Target* other) const { return Raw() == other; }
    bool operator==(const Relation& other) const { return Raw() == other.Raw(); }

private:
    ManyBase* ListOf(Record& target) const override {
        if constexpr (LIST == nullptr)
            return nullptr;
        else
            return &(static_cast<Target&>(target).*LIST);
    }
    Record* Loaded(const Guid& id) const override;
    const Record& TargetPrototype() const override;
};

// A relation to an owner. Deleting the owner deletes the record; with several parents, deleting any of them does.
template <auto LIST>
class Parent : public Relation<LIST, true> {
public:
    using Relation<LIST, true>::Relation;
    using Relation<LIST, true>::operator=;
};

// A relation without ownership. Deleting the record to which it refers resets the link, in the row too.
template <auto LIST>
class Link : public Relation<LIST, false> {
public:
    using Relation<LIST, false>::Relation;
    using Relation<LIST, false>::operator=;
};
