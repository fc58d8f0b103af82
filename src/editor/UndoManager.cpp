#include "editor/UndoManager.h"

#include <typeindex>

#include "base/ShownName.h"
#include "model/PutRight.h"
#include "model/Raum.h"
#include "model/heating/Heizung.h"

namespace {

// What the user calls by a name, and the column that has it. Who deletes the first kind thinks of no other.
const std::pair<std::type_index, const char*> NAMED[] = {
    {typeid(Raum), "Name"}, {typeid(Heizung), "Bezeichnung"}, {typeid(Heizkreis), "Bezeichnung"}};

}

bool UndoManager::HasUndoAktion(std::optional<int> storey) const { return std::ranges::any_of(m_steps, Of(storey)); }

std::optional<Aktion> UndoManager::Take(std::optional<int> storey) {
    const auto newest = std::ranges::find_if(m_steps.rbegin(), m_steps.rend(), Of(storey));
    if (newest == m_steps.rend()) return std::nullopt;
    std::optional<Aktion> taken(std::move(*newest));
    m_next = m_steps.erase(std::next(newest).base());
    return taken;
}

void UndoManager::HandOn(const Aktion& taken, const Changes& done) {
    std::vector<Changes*> later;
    for (auto step = m_next; step != m_steps.end(); ++step) later.push_back(&step->Done);
    taken.Done.HandOn(done, later, StandsInPlaceOf);
}

WhatWentBack::WhatWentBack(const Changes& step) {
    for (Record* record : step.Touched()) m_all.push_back({record->shared_from_this(), record->HasRow()});
}

// Of those that are there again, or are not any more.
std::string WhatWentBack::Names(bool there) const {
    for (const auto& [kind, column] : NAMED) {
        std::vector<const Record*> records;
        for (const auto& [who, hadRow] : m_all)
            if (const Record& record = *who; kind == typeid(record) && hadRow != there && record.HasRow() == there)
                records.push_back(&record);
        std::ranges::sort(records, [](const Record* one, const Record* other) { return one->Before(*other); });
        std::vector<std::string> names;
        for (const Record* record : records) names.push_back(record->Named(column).Text());
        if (!names.empty()) return ShownNames(names);
    }
    return "";
}

I18n_String WhatWentBack::Text() const {
    if (const std::string names = Names(true); !names.empty()) return {"Wieder da: " + names, "Back again: " + names};
    if (const std::string names = Names(false); !names.empty())
        return {"Wieder entfernt: " + names, "Removed again: " + names};
    for (const auto& [who, hadRow] : m_all)  // from the value that was entered upwards
        for (const auto& [kind, column] : NAMED)
            if (const Record& record = *who; kind == typeid(record) && record.HasRow())
                if (const std::string name = record.Named(column).Text(); HasName(name))
                    return {"Wieder wie vorher: " + name, "As before again: " + name};
    return {"Letzte Aktion wurde rückgängig gemacht", "The last action was undone"};
}
