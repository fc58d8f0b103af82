#include "data/DeleteProjekt.h"

#include "core/Logger.h"
#include "core/Messages.h"
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "data/Transaction.h"

bool DeleteProjekt(std::shared_ptr<Projekt> project) {
    if (Transaction::IsOpen()) return false;  // a rollback would restore the rows
    try {
        Transaction transaction;
        project->Purge();
        transaction.Commit();
    } catch (const std::exception& error) {
        Logger::LogUI(std::string("Fehler in DeleteProjekt: ") + error.what(), StatusType::Error);
        Tell(SqliteException::NotStored(error), {"Löschen fehlgeschlagen", "Delete failed"});
        return false;
    }
    Logger::Try("FindLost", &Record::MarkDeletedRecords);
    project->ReleaseBilder();
    project->Bild = nullptr;
    std::erase(DataManager::Projekte, project);
    return true;
}
