#include "ui/Bind.h"

#include "core/Logger.h"
#include "core/Messages.h"

void Bound::OnCreate() { Transaction::OnCommit.Add(this, &Bound::Changed); }

void Bound::Follow(Record& record, std::function<void()> show) {
    m_record = &record;
    m_show = std::move(show);
}

void Bound::Try(const std::function<void()>& store) {
    try {
        store();
    } catch (const std::exception& error) {
        Logger::LogUI(std::string("Fehler in Bind: ") + error.what(), StatusType::Error);
        Tell(Transaction::NotStored(error), {"Nicht gespeichert", "Not stored"});
    }
}

// What is shown may also follow from other records.
void Bound::Changed() {
    if (m_record) m_show();
}
