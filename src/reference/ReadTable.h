#pragma once

#include <algorithm>
#include <map>

#include "engine/scene/Kind.h"

// Reads catalogues, which are XML files in the assets. Each element is an entry and inherits the attributes of its
// groups:
//
//     <Mischer>
//       <Gruppe Typ="Drei_Wege" Nennweite="DN25">
//         <Mischer Kvs="2.5" Beschreibung="Drei-Wege-Mischer, DN 25, Kvs=2,5"/>
//       </Gruppe>
//     </Mischer>

// For each entry, calls `begin`, then `set` with each attribute, inherited ones first. Logs a warning for developers if
// `set` returns false.
void ReadEntries(std::string_view path, const std::function<void()>& begin,
                 const std::function<bool(std::string_view name, std::string_view text)>& set);

// Returns the entries of a catalogue in the order of the file: ReadTable<Mischer_Data>("reference/mischer"). The file
// is read once, on first use. Row::Describe(ItemFields<Row>&) assigns attributes to members, as for items of templates.
// Row::Complete(), if it exists, is called for each entry after its attributes were set.
template <class Row>
const std::vector<Row>& ReadTable(std::string_view path) {
    static std::map<std::string, std::vector<Row>, std::less<>> tables;
    if (const auto known = tables.find(path); known != tables.end()) return known->second;

    ItemFields<Row> fields;
    Row::Describe(fields);
    std::vector<Row> rows;
    ReadEntries(
        path, [&] { rows.emplace_back(); },
        [&](std::string_view name, std::string_view text) {
            const auto field = std::ranges::find(fields.All, name, &ItemFields<Row>::Field::Name);
            return field != fields.All.end() && field->Read(rows.back(), text, nullptr);
        });
    if constexpr (requires(Row row) { row.Complete(); })
        for (Row& row : rows) row.Complete();
    return tables[std::string(path)] = std::move(rows);
}
