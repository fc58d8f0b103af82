#include "data/Damage.h"

#include "base/ShownName.h"
#include "core/Logger.h"
#include "core/Messages.h"
#include "data/Transaction.h"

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

void Damage::Mend(const std::function<void()>& read) {
    const Damage damage;
    read();
    if (!damage.IsAny()) return;
    Logger::Try("Mend", [&] {
        Transaction transaction;
        read();
        transaction.Commit();
        ::Tell({"Ein Teil der Projektdaten war beschädigt und wurde repariert. Bitte prüfen Sie Ihre Projekte.",
                "A part of the project data was damaged and has been repaired. Please check your projects."},
               {"Daten repariert", "Data repaired"}, MessageType::Warning);
    });
}
