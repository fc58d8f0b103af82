#include "editor/UndoManager.h"

#include <ranges>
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

Aktion* UndoManager::Newest(std::optional<int> storey) {
    const auto newest = std::ranges::find_if(m_steps.rbegin(), m_steps.rend(), Of(storey));
    return newest == m_steps.rend() ? nullptr : &*newest;
}

std::vector<const Aktion*> UndoManager::LastOf(const Aktion::Length& typed) const {
    std::vector<const Aktion*> steps;
    for (const Aktion& step : m_steps | std::views::reverse) {
        if (step.Typed != typed) break;
        steps.push_back(&step);
    }
    return steps;
}

void UndoManager::Remove(const Aktion& step, const Changes& done) {
    const auto place = std::ranges::find_if(m_steps, [&](const Aktion& each) { return &each == &step; });
    std::vector<Changes*> later;
    for (auto next = std::next(place); next != m_steps.end(); ++next) later.push_back(&next->Done);
    step.Done.HandOn(done, later, StandsInPlaceOf);
    m_steps.erase(place);
}

void UndoManager::Forget(int storey) {
    std::erase_if(m_steps, [storey](Aktion& step) {
        if (step.Storey != storey) return false;
        const std::vector<Geschoss*> storeys = step.Done.Touched<Geschoss>();
        const auto other = std::ranges::find_if(
            storeys, [storey](const Geschoss* one) { return one->HasRow() && one->SortNum != storey; });
        // Rooms would return into those that have come since.
        const bool hasRooms =
            std::ranges::any_of(step.Done.Touched<Raum>(), [&](const Raum* room) { return step.Done.Has(*room); });
        const bool isOfHouse = storeys.empty();  // such as a value of the boiler
        if ((other == storeys.end() && !isOfHouse) || hasRooms) return true;
        step.Storey = isOfHouse ? 1 : *(*other)->SortNum;
        step.Adjoining.reset();
        return false;
    });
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
