#pragma once

#include <memory>
#include <vector>

class Adresse;
class Haus;
class Projekt;

// Global state: the projects and the address of the user, and the open project and house, which the screens set.
namespace DataManager {

inline std::shared_ptr<Adresse> UserAdresse;  // null if the address could not be loaded
inline std::vector<std::shared_ptr<Projekt>> Projekte;

inline std::shared_ptr<Projekt> Current_Projekt;  // the project opened last; only for navigation
inline std::shared_ptr<Haus> Current_Haus;

// Loads the address of the user, once the database is open. If the database has none, as after DbManager::ResetDB,
// stores the present UserAdresse again, or creates a new address.
void InitManager();
bool LoadProjects();  // fills Projekte from the database; on failure logs the reason and returns false

}
