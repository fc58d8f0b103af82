#pragma once

#include <memory>

class Projekt;

// Deletes a project with its house, heating, photos and all other records below it from the database, and removes it
// from DataManager::Projekte. If that fails, deletes nothing, tells the user and returns false. Does nothing within a
// transaction.
bool DeleteProjekt(std::shared_ptr<Projekt> project);
