#pragma once

#include <memory>

class Projekt;

// Deletes a project with its house, heating, photos and all else below it from the database, and takes it out of
// DataManager::Projekte. False when that fails: then nothing is deleted, and the user has been told.
bool DeleteProjekt(std::shared_ptr<Projekt> project);
