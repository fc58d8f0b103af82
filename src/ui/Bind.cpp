#include "ui/Bind.h"

void Bound::OnCreate() { Transaction::OnCommit.Add(this, &Bound::Changed); }

void Bound::Follow(Record& record, std::function<void()> show) {
    m_record = &record;
    m_show = std::move(show);
}

// What is shown may also follow from other records.
void Bound::Changed() {
    if (m_record) m_show();
}
