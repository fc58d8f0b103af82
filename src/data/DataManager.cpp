#include "data/DataManager.h"

#include <utility>

#include "core/Logger.h"
#include "data/Projekt.h"

void DataManager::InitManager() {
    const auto held = std::exchange(UserAdresse, nullptr);
    if (!DbManager::IsOpen()) return;
    const bool done = Logger::Try("LoadUserAdresse", [&] {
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
    });
    if (!done) UserAdresse = nullptr;
}

bool DataManager::LoadProjects() {
    Projekte.clear();
    return Logger::Try("LoadProjects", [] { Projekte = Record::All<Projekt>(); });
}

void DataManager::ResetVars() {
    LetztesDach = nullptr;
    LetztesBaujahr = 1995;
    WarPVAktiv = false;
}
