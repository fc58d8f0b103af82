#pragma once

#include <memory>

class Projekt;

// What the user is working on.
namespace DataManager {

inline std::shared_ptr<Projekt> Current_Projekt;  // the open project

}
