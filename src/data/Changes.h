#pragma once

#include <memory>
#include <vector>

#include "data/Record.h"

// What a transaction has changed, in order.
class Changes {
public:
    bool Empty() const { return m_all.empty(); }
    // Whether something is other than before: a value may have gone back. Quiet ones and those of what has gone don't
    // count.
    bool HasEffect() const;

    // Takes all of it back, in a transaction of its own: new records go, with what belongs to them by now, deleted ones
    // return with identifier and place, and values go back. What has been changed since stays as it is.
    void TakeBack() const;
    void Add(const Changes& next) { m_all.insert(m_all.end(), next.m_all.begin(), next.m_all.end()); }
    // Whether one has set a value that the other has set too, made or deleted a record that the other has changed or
    // named, or changed the kind of one to which the other has a link. Then only the later one can be taken back.
    bool Meet(const Changes& others) const;

    // Those of a kind that have been edited themselves, or to which something belongs or belonged that has. Deleted
    // ones too: they have no row.
    template <class R>
    std::vector<R*> Touched() const {
        std::vector<R*> touched;
        for (Record* record : Touched())
            if (auto* found = dynamic_cast<R*>(record)) touched.push_back(found);
        return touched;
    }
    std::vector<Record*> Touched() const;
    // Those of a kind that it has deleted, as long as they are gone.
    template <class R>
    std::vector<const R*> Gone() const {
        std::vector<const R*> gone;
        for (const Change& change : m_all)
            if (change.What == Change::Kind::Deleted && !change.Who->HasRow())
                if (const auto* found = dynamic_cast<const R*>(change.Who.get())) gone.push_back(found);
        return gone;
    }

private:
    friend class Transaction;
    friend class Postponed;
    friend Record;
    struct Change {
        enum class Kind : char { Inserted, Deleted, Assigned } What;
        std::shared_ptr<Record> Who;
        bool Returned = false;  // inserted for the second time
        ColumnBase* Where = nullptr;
        ColumnBase::Kept Before{}, After{};
    };
    std::vector<Change> m_all;
};
