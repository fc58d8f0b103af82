#include "data/DeleteProjekt.h"

#include "core/Logger.h"
#include "core/Messages.h"
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "data/Transaction.h"

namespace {

// Rows of a table go with those of its parent that they name in this column.
struct Link {
    const char *table, *column, *parent;
};
constexpr Link LINKS[] = {
    {"Adresse", "Projekt_UUID", "Projekt"},
    {"Notiz", "Projekt_UUID", "Projekt"},
    {"Media", "Owner_UUID", "Projekt"},
    {"ProjektState", "Projekt_UUID", "Projekt"},
    {"Haus", "Projekt_UUID", "Projekt"},

    {"Geschoss", "Haus_UUID", "Haus"},
    {"Dach", "Haus_UUID", "Haus"},
    {"Bauteil", "Haus_UUID", "Haus"},
    {"Anlagentechnik", "Haus_UUID", "Haus"},
    {"Verbrauch", "Anlagentechnik_UUID", "Anlagentechnik"},
    {"Waermeerzeuger", "Haus_UUID", "Haus"},
    {"Heizkreispumpe", "Waermeerzeuger_UUID", "Waermeerzeuger"},
    {"Heizkreis", "Haus_UUID", "Haus"},
    {"Heizkreispumpe", "Heizkreis_UUID", "Heizkreis"},
    {"HeizkreisRaum", "Heizkreis_UUID", "Heizkreis"},
    {"Verteiler", "Heizkreis_UUID", "Heizkreis"},

    {"Raum", "Geschoss_UUID", "Geschoss"},
    {"HeizkreisRaum", "Raum_UUID", "Raum"},
    {"Wand", "Raum_UUID", "Raum"},
    {"Wand", "Geschoss_UUID", "Geschoss"},
    {"Wand", "Geschoss_UUID", "Dach"},
    {"Fenster", "Wand_UUID", "Wand"},
    {"Fenster", "Wand2_UUID", "Wand"},
    {"Tuer", "Wand_UUID", "Wand"},
    {"Tuer", "Wand2_UUID", "Wand"},
    {"Heizung", "Wand_UUID", "Wand"},
    // Templates for new ones.
    {"Fenster", "Vorlage_Haus_UUID", "Haus"},
    {"Tuer", "Vorlage_Haus_UUID", "Haus"},
    {"Heizung", "Vorlage_Haus_UUID", "Haus"},
};

// With everything below them, which goes first.
void DeleteRows(const std::string& table, const std::string& condition, const DbValue& project) {
    for (const Link& link : LINKS)
        if (link.parent == table)
            DeleteRows(link.table,
                       std::string(link.column) + " IN (SELECT UUID FROM " + table + " WHERE " + condition + ")",
                       project);
    DbManager::Connection().Execute("DELETE FROM " + table + " WHERE " + condition, {project});
}

}

bool DeleteProjekt(std::shared_ptr<Projekt> project) {
    if (Transaction::IsOpen()) return false;  // which could still take it back
    try {
        Transaction transaction;
        DeleteRows("Projekt", "UUID = ?", ToDb(project->UUID));
        transaction.Commit();
    } catch (const std::exception& error) {
        Logger::LogUI(std::string("Fehler in DeleteProjekt: ") + error.what(), StatusType::Error);
        Tell(Transaction::NotStored(error), {"Löschen fehlgeschlagen", "Delete failed"});
        return false;
    }
    Logger::Try("FindLost", &Record::FindLost);
    project->ReleaseBilder();
    project->Bild = nullptr;
    std::erase(DataManager::Projekte, project);
    return true;
}
