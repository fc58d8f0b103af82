#include "ui/popups/Deletion.h"

#include "base/ShownName.h"
#include "data/DbManager.h"

void Deletion::Ask(Listener& asker, const std::vector<std::string>& names, std::function<void()> yes) const {
    if (names.empty())
        return Tell(
            {"Sie haben keine " + Plural.de + " zum Löschen ausgewählt!", "No " + Plural.en + " were selected!"},
            {"Keine Auswahl", "No selection"}, MessageType::Info);
    I18n_String what = WithArticle, title = Singular;
    if (names.size() > 1)
        what = title = Counted(names.size());
    else if (HasName(names[0]))
        what += " \"" + names[0] + "\"";
    const bool isOne = names.size() == 1;
    ::Ask(asker,
          {"Wollen Sie " + (isOne ? what.de + " wirklich" : "wirklich " + what.de) + " löschen?",
           "Do you really want to delete " + what.en + "?"},
          {title.de + " löschen?", "Delete " + title.en + "?"}, std::move(yes), PopUpStyle::Delete);
}

void Deletion::TellResult(std::size_t deleted, std::size_t kept) const {
    const I18n_String gone = Counted(deleted), left = Counted(kept);
    const I18n_String text(gone.de + " gelöscht!", gone.en + " deleted!");
    if (kept == 0) return Tell(text, {"Löschen erfolgreich", "Delete successful"}, MessageType::Success);
    const I18n_String rest(
        left.de + (kept == 1 ? " konnte" : " konnten") + " nicht gelöscht werden. " + DbManager::Failure.de,
        left.en + " could not be deleted. " + DbManager::Failure.en);
    if (deleted == 0) return Tell(rest, {"Löschen fehlgeschlagen", "Delete failed"});
    Tell(text + "\n" + rest, {"Löschen unvollständig", "Delete incomplete"}, MessageType::Warning);
}
