#include "data/Identifiers.h"

#include "data/DbManager.h"
#include "data/StoredValue.h"

namespace {

// Where else they stand. Those of several rows follow each other in the same order.
constexpr struct {
    std::string_view Table;
    const char *Column, *Naming, *Where;
} NAMED[] = {
    {"Projekt", "Projekt_UUID", "Adresse", "AdressTyp IS NOT 4"},  // the user's own belongs to none
    {"Haus", "Haus_UUID", "Geschoss", "true"},
    {"Geschoss", "Geschoss_UUID", "Raum",
     "GeschossNr = Geschoss.SortNum AND Geschoss.PositionX IS NULL AND Geschoss.Geschosstyp IS NOT 2"},
    // Of the energy check only the ground floor has walls, and a floor slab.
    {"Geschoss", "Geschoss_UUID", "Wand", "WandTyp = 10 AND Geschoss.SortNum = 1 AND Geschoss.PositionX IS NOT NULL"},
    {"Raum", "Raum_UUID", "Wand", "true"},
    {"Wand", "substr(Same.Name, -36)", "Wand AS Same", "Same.ID = Wand.ID"},
    {"Heizkreis", "Heizkreis_UUID", "HeizkreisRaum", "true"},
};

std::string IsSound(const std::string& id) {
    return "(length(replace(" + id + ", '-', '')) = 32 AND " + id + " NOT GLOB '*[^0-9a-f-]*' AND trim(" + id +
           ", '0-') <> '')";
}

std::string IsDamaged(const std::string& table) {
    return "(NOT " + IsSound("UUID") + " OR EXISTS (SELECT 1 FROM " + table + " AS Twin WHERE Twin.UUID = " + table +
           ".UUID AND Twin.ID <> " + table + ".ID))";
}

Guid Find(const std::string& table, const DataRow& row) {
    for (const auto& [named, column, naming, where] : NAMED) {
        if (named != table) continue;
        const std::string isLost = IsSound(column) + " AND " + column + " NOT IN (SELECT UUID FROM " + table + ")";
        const DataTable found = DbManager::Connection().Execute(
            std::string("SELECT (SELECT ") + column + " FROM " + naming + " WHERE " + where + " AND " + isLost +
                " AND StampCreate >= " + table + ".StampCreate ORDER BY ID LIMIT 1) FROM " + table + " WHERE ID = ?",
            {row["ID"]});
        if (const Guid id = FromDb<Guid>(found.at(0)[0].second); !id.Empty()) return id;
    }
    const Guid before = Guid::Parse(TextOf(row["UUID"])).value_or(Guid());
    const bool isTaken = before.Empty() || !DbManager::SelectTable(table, {{"UUID", ToDb(before)}}).empty();
    return isTaken ? Guid::New() : before;
}

}

bool Identifiers::AreDamaged(const std::string& table, const std::string& where, const std::vector<DbValue>& values) {
    const std::string condition = (where.empty() ? " WHERE " : where + " AND ") + IsDamaged(table);
    return !DbManager::Connection().Execute("SELECT 1 FROM " + table + condition + " LIMIT 1", values).empty();
}

void Identifiers::Mend(const std::string& table) {
    const DataTable damaged = DbManager::Connection().Execute("SELECT ID, UUID FROM " + table + " WHERE " +
                                                              IsDamaged(table) + " ORDER BY ID");
    const auto set = [&](const DataRow& row, const DbValue& id) {
        DbManager::UpdateObject(table, FromDb<int>(row["ID"]), {{"UUID", id}});
    };
    for (const DataRow& row : damaged) set(row, "");
    for (const DataRow& row : damaged) set(row, ToDb(Find(table, row)));
}
