#include "data/Postponed.h"

#include <algorithm>

#include "core/Messages.h"
#include "data/Changes.h"

namespace {

bool s_told = false;  // the user has been told that values are not saved

// Whether the open database is the file, not a DbManager::InMemoryDatabase.
bool IsOnFile() {
    return DbManager::IsOpen() &&
           !TextOf(DbManager::Connection().Execute("PRAGMA database_list").at(0)["file"]).empty();
}

}

std::vector<Postponed> Postponed::s_all;

Postponed::Postponed(ColumnBase& value) : m_value(&value) {
    Changes changes;
    changes.m_all.push_back({Changes::Change::Kind::Assigned, value.m_record.shared_from_this()});
    for (Record* touched : changes.AffectedRecords()) m_held.push_back(touched->shared_from_this());
}

void Postponed::Add(ColumnBase& value, const SqliteException& why) {
    s_all.push_back(Postponed(value));
    DbManager::Failure = why.Reason;
    if (std::exchange(s_told, true)) return;
    Tell({std::string("Ihre Eingabe konnte nicht gespeichert werden. Sie bleibt stehen und "
                      "wird gespeichert, sobald es wieder geht.\n\n") +
              why.Reason.de,
          std::string("Your entry could not be saved. It stays on the screen and will be saved as "
                      "soon as possible.\n\n") +
              why.Reason.en},
         {"Nicht gespeichert", "Not saved"}, MessageType::Error);
}

void Postponed::ApplyTo(Record& record) {
    for (Postponed& each : s_all) {
        if (!record.m_hasId || each.m_value->m_record.UUID != record.UUID) continue;
        const std::string_view name = each.m_value->Name();
        const auto same = std::ranges::find(record.m_columns, name, &ColumnBase::Name);
        if (same == record.m_columns.end()) continue;
        (*same)->Set(each.m_value->Get());
        each = Postponed(**same);
    }
}

bool Postponed::StoreAll() {
    if (s_all.empty() || !IsOnFile()) return s_all.empty();
    std::vector<Postponed> all = std::exchange(s_all, {});
    // Stops at the first failure, as each further value would wait again for a locked file. The value that has failed
    // moves to the end of the list.
    while (!all.empty() && s_all.empty()) {
        const Postponed each = all.front();
        all.erase(all.begin());
        each.m_value->Changed(each.m_value->Keep());
    }
    s_all.insert(s_all.begin(), all.begin(), all.end());
    s_told = !s_all.empty();
    return !s_told;
}
