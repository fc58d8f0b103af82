#include "data/DataManager.h"

#include <utility>

#include "data/Adresse.h"
#include "data/Projekt.h"

void DataManager::InitManager() {
    const auto held = std::exchange(UserAdresse, nullptr);
    if (!DbManager::IsOpen()) return;
    const bool done = DbManager::Try("LoadUserAdresse", [&] {
        const DataTable rows = DbManager::SelectTable("Adresse", {{"AdressTyp", ToDb(AdressTyp::User)}});
        if (!rows.empty()) {
            UserAdresse = std::make_shared<Adresse>();
            UserAdresse->Load(rows.front());
        } else if (held) {
            UserAdresse = std::make_shared<Adresse>();
            UserAdresse->Load(held->Row());
            UserAdresse->Insert();
        } else {
            UserAdresse = Adresse::Create(nullptr, AdressTyp::User);
        }
    });
    if (!done) UserAdresse = nullptr;
}

bool DataManager::LoadProjects() {
    Projekte.clear();
    Current_Projekt = nullptr;
    return DbManager::IsOpen() && DbManager::Try("LoadProjects", [] { Projekte = Projekt::LoadAll(); });
}
