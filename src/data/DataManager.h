#pragma once

#include <memory>
#include <vector>

class Adresse;
class Haus;
class Projekt;

// The user's projects and address, and what is open. The screens fill it.
namespace DataManager {

inline std::shared_ptr<Adresse> UserAdresse;  // the user's own; none when the database could not be opened
inline std::vector<std::shared_ptr<Projekt>> Projekte;

inline std::shared_ptr<Projekt> Current_Projekt;  // opened last; only for navigation
inline std::shared_ptr<Haus> Current_Haus;

// At the start, after the database: loads the user's own address, or makes it. After all projects were deleted it
// stores the present one again.
void InitManager();
bool LoadProjects();  // fills Projekte from the database; false, and the reason in the log, when that fails

}
