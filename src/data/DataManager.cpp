#include "data/DataManager.h"

#include "core/Logger.h"
#include "data/Adresse.h"

void DataManager::InitManager() {
    UserAdresse = nullptr;
    if (!DbManager::IsOpen()) return;
    try {
        const DataTable rows = DbManager::SelectTable("Adresse", {{"AdressTyp", ToDb(AdressTyp::User)}});
        if (rows.empty()) {
            UserAdresse = Adresse::Create(Guid::New(), AdressTyp::User);  // belongs to no project
        } else {
            UserAdresse = std::make_shared<Adresse>();
            UserAdresse->Load(rows.front());
        }
    } catch (const std::exception& error) {
        UserAdresse = nullptr;
        Logger::LogUI(std::string("Fehler in LoadUserAdresse: ") + error.what(), StatusType::Error);
    }
}

void DataManager::ResetVars() {
    LetztesDach = nullptr;
    LetztesBaujahr = 1995;
    WarPVAktiv = false;
}
