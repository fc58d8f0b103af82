#pragma once

#include <algorithm>
#include <map>

#include "engine/scene/Kind.h"

// Catalogues are XML files of the assets. Each element is a line, and takes over what the groups around it say:
//
//     <Mischer>
//       <Gruppe Typ="Drei_Wege" Nennweite="DN25">
//         <Mischer Kvs="2.5" Beschreibung="Drei-Wege-Mischer, DN 25, Kvs=2,5"/>
//       </Gruppe>
//     </Mischer>

// Calls `begin` for each line, then `set` for each attribute of its groups and its own, and warns where that is false.
void ReadLines(std::string_view path, const std::function<void()>& begin,
               const std::function<bool(std::string_view name, std::string_view text)>& set);

// The lines of ReadTable<Mischer_Data>("reference/mischer"), in their order; read on first use, then constant.
// Row::Describe(ItemFields<Row>&) tells their attributes, as for the items of templates. Row::Complete(), if there is
// one, works out what follows from them.
template <class Row>
const std::vector<Row>& ReadTable(std::string_view path) {
    static std::map<std::string, std::vector<Row>, std::less<>> tables;
    if (const auto known = tables.find(path); known != tables.end()) return known->second;

    ItemFields<Row> fields;
    Row::Describe(fields);
    std::vector<Row> rows;
    ReadLines(
        path, [&] { rows.emplace_back(); },
        [&](std::string_view name, std::string_view text) {
            const auto field = std::ranges::find(fields.All, name, &ItemFields<Row>::Field::Name);
            return field != fields.All.end() && field->Read(rows.back(), text, nullptr);
        });
    if constexpr (requires(Row row) { row.Complete(); })
        for (Row& row : rows) row.Complete();
    return tables[std::string(path)] = std::move(rows);
}
