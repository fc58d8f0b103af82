#include "data/DataManager.h"

#include <utility>

#include "core/Logger.h"
#include "data/Projekt.h"

void DataManager::InitManager() {
    const auto held = std::exchange(UserAdresse, nullptr);
    if (!DbManager::IsOpen()) return;
    try {
        const DataTable rows = DbManager::SelectTable("Adresse", {{"AdressTyp", ToDb(AdressTyp::User)}});
        if (!rows.empty()) {
            UserAdresse = std::make_shared<Adresse>();
            UserAdresse->Load(rows.front());
        } else if (held) {
            held->Insert();
            UserAdresse = held;
        } else {
            UserAdresse = Adresse::Create(Guid::New(), AdressTyp::User);  // belongs to no project
        }
    } catch (const std::exception& error) {
        UserAdresse = nullptr;
        Logger::LogUI(std::string("Fehler in LoadUserAdresse: ") + error.what(), StatusType::Error);
    }
}

bool DataManager::LoadProjects() {
    Projekte.clear();
    try {
        Projekte = Record::All<Projekt>();
        return true;
    } catch (const std::exception& error) {
        Logger::LogUI(std::string("Fehler in LoadProjects: ") + error.what(), StatusType::Error);
        return false;
    }
}

void DataManager::ResetVars() {
    LetztesDach = nullptr;
    LetztesBaujahr = 1995;
    WarPVAktiv = false;
}
