#include "data/Damage.h"

#include "base/ShownName.h"
#include "core/Logger.h"
#include "core/Messages.h"
#include "data/Transaction.h"

void Damage::LimitStoreys(const Record& house, const std::string& kind, int most) {
    const DataTable surplus = DbManager::Connection().Execute(
        "SELECT ID FROM Geschoss WHERE Haus_UUID = ? AND " + kind +
            " ORDER BY UUID IN (SELECT Geschoss_UUID FROM Raum) DESC, SortNum, ID LIMIT -1 OFFSET " +
            std::to_string(most),
        {ToDb(house.UUID)});
    for (const DataRow& storey : surplus) DbManager::DeleteObject("Geschoss", FromDb<int>(storey["ID"]));
    m_found |= !surplus.empty();
}

void Damage::Tell(const std::string& project) const {
    if (!IsAny()) return;
    const I18n_String name = ShownName(project);
    if (DbManager::IsReadOnly())
        return ::Tell({"Die Daten von \"" + name.de +
                           "\" sind beschädigt. Statt unmöglicher Werte sehen Sie andere. Die Datei ist "
                           "schreibgeschützt und bleibt, wie sie ist.",
                       "The data of \"" + name.en +
                           "\" are damaged. In place of impossible values you see others. The file is write-protected "
                           "and stays as it is."},
                      {"Daten beschädigt", "Data damaged"}, MessageType::Warning);
    ::Tell({"Die Daten von \"" + name.de +
                "\" waren beschädigt. Unmögliche Werte wurden ersetzt. Bitte prüfen Sie Räume und Maße.",
            "The data of \"" + name.en +
                "\" were damaged. Impossible values have been replaced. Please check rooms and dimensions."},
           {"Daten repariert", "Data repaired"}, MessageType::Warning);
}

void Damage::Mend(const std::function<void()>& read) {
    const Damage damage;
    read();
    if (!damage.IsAny() || DbManager::IsReadOnly()) return;
    Logger::Try("Mend", [&] {
        Transaction transaction;
        read();
        transaction.Commit();
        ::Tell({"Ein Teil der Projektdaten war beschädigt und wurde repariert. Bitte prüfen Sie Ihre Projekte.",
                "A part of the project data was damaged and has been repaired. Please check your projects."},
               {"Daten repariert", "Data repaired"}, MessageType::Warning);
    });
}
