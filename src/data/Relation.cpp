#include "data/Relation.h"

#include "base/ShownName.h"
#include "data/Record.h"

ManyBase::ManyBase(Record& owner) { owner.m_lists.push_back(this); }

void ManyBase::Snapshot::Next(std::size_t from) {
    for (Place = from; Place < All->size() && !(*All)[Place]->HasRow();) ++Place;
}

ManyBase::Snapshot ManyBase::Begin() const {
    Snapshot snapshot{m_records};
    snapshot.Next(0);
    return snapshot;
}

ManyBase::Records& ManyBase::WritableRecords() {
    if (m_records.use_count() > 1) m_records = std::make_shared<Records>(*m_records);
    return *m_records;
}

void ManyBase::Take(Record& record) {
    Records& records = WritableRecords();
    auto place = records.end();
    while (place != records.begin() && record.Before(**(place - 1))) --place;
    records.insert(place, record.shared_from_this());
}

void ManyBase::Release(Record& record) {
    std::erase_if(WritableRecords(), [&](const auto& held) { return held.get() == &record; });
}

RelationBase::RelationBase(Record& record, const char* name, Hook changed, bool owned)
    : ColumnBase(record, name, changed), m_owned(owned) {
    m_affectsLists = true;
    record.m_relations.push_back(this);
}

std::shared_ptr<Record> RelationBase::TargetRecord() const {
    auto target = m_target.lock();
    return target && target->LifeOf()->Readable ? target : nullptr;
}

bool RelationBase::IsTargetDeleted() const {
    const std::weak_ptr<Record> never;
    return (never.owner_before(m_target) || m_target.owner_before(never)) && !TargetRecord();
}

void RelationBase::Assign(Record* target) {
    if (target && target->UUID->Empty()) target->UUID = Guid::New();
    const Guid id = target ? *target->UUID : Guid();
    if (id == m_id && TargetRecord().get() == target) return;
    Kept before = Keep();
    {
        const Record::Moving moving(m_record);
        m_id = id;
        m_target = target ? target->weak_from_this() : std::weak_ptr<Record>();
    }
    Changed(std::move(before));
}

void RelationBase::Enter(const std::string& id) { Assign(Loaded(FromDb<Guid>(id))); }

std::string RelationBase::TextForUser(const std::string& id) const {
    const Record* const target = Loaded(FromDb<Guid>(id));
    return target ? ShownName(target->FindValue("Bezeichnung").Text()).Text() : "";
}

void RelationBase::Set(const DbValue& value) {
    m_id = FromDb<Guid>(value);
    Record* const target = Loaded(m_id);
    m_target = target ? target->weak_from_this() : std::weak_ptr<Record>();
}

void RelationBase::Restore(const Kept& before) {
    const Record::Moving moving(m_record);
    m_id = FromDb<Guid>(before.Value);
    m_target = before.Target;
    m_state = before.Was;
}
