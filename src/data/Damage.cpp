#include "data/Damage.h"

#include "base/ShownName.h"
#include "core/Messages.h"

void Damage::LimitStoreys(const Record& house, const std::string& kind) {
    const std::string all = "FROM Geschoss WHERE Haus_UUID = ?1 AND " + kind;
    const DataTable gone = DbManager::Connection().Execute("DELETE " + all + " AND ID NOT IN (SELECT ID " + all +
                                                               " ORDER BY UUID IN (SELECT Geschoss_UUID FROM Raum) "
                                                               "DESC, SortNum, ID LIMIT " +
                                                               std::to_string(MOST_STOREYS) + ") RETURNING ID",
                                                           {ToDb(house.UUID)});
    m_found |= !gone.empty();
}

void Damage::Tell(const std::string& project) const {
    if (!IsAny()) return;
    const I18n_String name = ShownName(project);
    ::Tell({"Die Daten von \"" + name.de +
                "\" waren beschädigt. Unmögliche Werte wurden ersetzt. Bitte prüfen Sie Räume und Maße.",
            "The data of \"" + name.en +
                "\" were damaged. Impossible values have been replaced. Please check rooms and dimensions."},
           {"Daten repariert", "Data repaired"}, MessageType::Warning);
}
