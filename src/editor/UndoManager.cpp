#include "editor/UndoManager.h"

#include <ranges>
#include <typeindex>

#include "base/ShownName.h"
#include "model/Raum.h"
#include "model/heating/Heizung.h"

namespace {

// Records that the user knows by a name, and the column that contains it. The first kind found in a step is named
// alone: who deletes a room does not think of its heaters.
const std::pair<std::type_index, const char*> NAMED[] = {
    {typeid(Raum), "Name"}, {typeid(Heizung), "Bezeichnung"}, {typeid(Heizkreis), "Bezeichnung"}};

}

Aktion* UndoManager::Newest(std::optional<int> storey) {
    const auto newest = std::ranges::find_if(m_steps.rbegin(), m_steps.rend(), Of(storey));
    return newest == m_steps.rend() ? nullptr : &*newest;
}

const Aktion* UndoManager::FindBlockingStep(const Aktion& step) const {
    for (const Aktion& later : m_steps | std::views::reverse) {
        if (&later == &step) break;
        if (later.Done.ConflictsWith(step.Done)) return &later;
    }
    return nullptr;
}

void UndoManager::Remove(const Aktion& step) {
    m_steps.remove_if([&](const Aktion& each) { return &each == &step; });
}

UndoSummary::UndoSummary(const Changes& step) {
    for (Record* record : step.AffectedRecords()) m_all.push_back({record->shared_from_this(), record->HasRow()});
}

// The names of the records that the undo has restored, if `there`, or else removed.
std::string UndoSummary::Names(bool there) const {
    for (const auto& [kind, column] : NAMED) {
        std::vector<const Record*> records;
        for (const auto& [who, hadRow] : m_all)
            if (const Record& record = *who; kind == typeid(record) && hadRow != there && record.HasRow() == there)
                records.push_back(&record);
        std::ranges::sort(records, [](const Record* one, const Record* other) { return one->Before(*other); });
        std::vector<std::string> names;
        for (const Record* record : records) names.push_back(record->FindValue(column).Text());
        if (!names.empty()) return ShownNames(names);
    }
    return "";
}

I18n_String UndoSummary::Text() const {
    if (const std::string names = Names(true); !names.empty()) return {"Wieder da: " + names, "Back again: " + names};
    if (const std::string names = Names(false); !names.empty())
        return {"Wieder entfernt: " + names, "Removed again: " + names};
    for (const auto& [who, hadRow] : m_all)  // the changed record first, then its parents
        for (const auto& [kind, column] : NAMED)
            if (const Record& record = *who; kind == typeid(record) && record.HasRow())
                if (const std::string name = record.FindValue(column).Text(); HasName(name))
                    return {"Wieder wie vorher: " + name, "As before again: " + name};
    return {"Letzte Aktion wurde rückgängig gemacht", "The last action was undone"};
}
