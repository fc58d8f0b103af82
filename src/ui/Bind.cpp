#include "ui/Bind.h"

void Bound::OnCreate() { Transaction::OnCommit.Add(this, &Bound::Changed); }

void Bound::Follow(Record& record, std::function<void()> show) {
    m_record = &record;
    m_show = std::move(show);
}

void Bound::Changed(const Changes& changes) {
    if (m_record && changes.Has(*m_record)) m_show();
}
