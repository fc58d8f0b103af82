#pragma once

#include <memory>
#include <vector>

class Adresse;
class Anlagentechnik;
class Bauteil;
class Dach;
class Haus;
class Projekt;

// What the user is working on. The screens fill it, and all others read it here.
namespace DataManager {

inline std::shared_ptr<Adresse> UserAdresse;  // the user's own; none when the database could not be opened
inline std::vector<std::shared_ptr<Projekt>> Projekte;

inline std::shared_ptr<Projekt> Current_Projekt;  // the open project
inline std::shared_ptr<Haus> Current_Haus;
inline std::shared_ptr<Bauteil> Current_Bauteile;
inline std::shared_ptr<Anlagentechnik> Current_Anlagentechnik;

// What the house of the energy check remembers from one change to the next.
inline std::shared_ptr<Dach> LetztesDach;
inline int LetztesBaujahr = 1995;
inline bool WarPVAktiv = false;  // new solar modules begin like this

// At the start, after the database: loads the user's own address, or makes it. After all projects were deleted it
// stores the present one again.
void InitManager();
bool LoadProjects();  // fills Projekte from the database; false, and the reason in the log, when that fails
void ResetVars();     // forgets what the house remembers

}
