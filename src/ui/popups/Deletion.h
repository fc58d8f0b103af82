#pragma once

#include "engine/base/Listener.h"
#include "ui/popups/PopUpManager.h"

// Messages around deleting entries of a list: asks for confirmation, and tells how many were deleted. A list defines
// its nouns:
//     const Deletion PROJECTS{{"das Projekt", "the project"}, {"Projekt", "project"}, {"Projekte", "projects"}};
struct Deletion {
    I18n_String WithArticle, Singular, Plural;

    // Asks for confirmation, then calls `yes`. Without any names, tells the user that nothing is selected.
    void Ask(Listener& asker, const std::vector<std::string>& names, std::function<void()> yes) const;
    void TellResult(std::size_t deleted, std::size_t kept) const;  // adds DbManager::Failure if some were kept
    I18n_String Counted(std::size_t count) const { return ::Counted(count, Singular, Plural); }
};
