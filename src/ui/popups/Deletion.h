#pragma once

#include "engine/base/Listener.h"
#include "ui/popups/PopUpManager.h"

// Asks before things of a list are deleted, and tells afterwards how many have gone. A list says what they are called:
//     const Deletion PROJECTS{{"das Projekt", "the project"}, {"Projekt", "project"}, {"Projekte", "projects"}};
struct Deletion {
    I18n_String This, One, Several;

    // A single one is called by its name, if it has one. Without any the user is told that none is selected.
    void Ask(Listener& asker, const std::vector<std::string>& names, std::function<void()> yes) const;
    void TellResult(std::size_t deleted, std::size_t kept) const;  // with DbManager::Failure, why some are kept
    I18n_String Counted(std::size_t count) const;
};
