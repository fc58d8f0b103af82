#include "data/DataManager.h"

#include <utility>

#include "core/Logger.h"
#include "core/MainManager.h"
#include "data/Adresse.h"
#include "data/Projekt.h"

namespace {

// What is stored edits the open project, unless a house is being loaded.
const Subscription s_marking = DbManager::OnStored.Add([] {
    const auto& project = DataManager::Current_Projekt;
    if (project && project->HasRow() && !MainManager::InitPhase) project->StampEdit = DateTime::Now();
});

}

void DataManager::InitManager() {
    const auto held = std::exchange(UserAdresse, nullptr);
    if (!DbManager::IsOpen()) return;
    const bool done = Logger::Try("LoadUserAdresse", [&] {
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
    return DbManager::IsOpen() && DbManager::Try("LoadProjects", [] { Projekte = Projekt::LoadAll(); });
}
