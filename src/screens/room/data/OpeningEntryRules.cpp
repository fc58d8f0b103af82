// What happens when the user enters the size of a window or a door, or of the preset of new ones (see OnEntry).
#include "base/Numbers.h"
#include "core/Messages.h"
#include "model/Oeffnung.h"
#include "model/WallSpace.h"
#include "screens/room/table/GridRow.h"
#include "ui/Field.h"

namespace {

void Refuse(const I18n_String& reason) { Tell(reason, {"Fehlerhafte Eingabe", "Invalid entry"}); }

// Whether the opening has a least size and a greatest height. Presets, and openings edited in the table, have none.
bool IsLimited(const Component& asker, const Oeffnung& opening) {
    return !opening.IsVorlage && !asker.Above<GridRow>();
}

bool IsDoor(const Oeffnung& opening) { return opening.Bauteil() == Brimova_Bauteil::Tuer; }

// A wider opening must fit on its wall; a preset has no wall. An opening that is too wide may still become narrower.
const OnEntry<&Oeffnung::Breite> OPENING_WIDTH([](Component& asker, Oeffnung& opening, double width) {
    const Wand* const wall = opening.ErsteWand();
    const std::string subject = IsDoor(opening) ? "Die Türbreite" : "Die Fensterbreite";
    const std::string kept = " und wurde daher auf den alten Wert zurückgesetzt!";
    if (width < Oeffnung::LEAST && IsLimited(asker, opening))
        return Refuse({subject + " unterschreitet die Mindestbreite von 0,01 m" + kept,
                       "The width is below the minimum of 0,01 m and was reset to its old value!"});
    if (wall && width > opening.Breite) {
        const WallSpace space(*wall, opening.Bauteil(), &opening);
        const Decimal wanted(width), widest = space.Widest(opening.Along());
        if (const auto why = space.Refusal(opening.Along(), Decimal::Min(wanted, widest))) return Refuse(*why);
        if (wanted > widest) {
            const std::string most = Numbers::DoubleToString(double(widest), "0.00 m");
            return Refuse({subject + " ist größer als die hier möglichen " + most + kept,
                           "The width exceeds the " + most + " possible here and was reset to its old value!"});
        }
    }
    Transaction transaction;
    std::optional<Angrenzungen> adjoining;
    if (wall) adjoining.emplace(*wall->ParentRaum->ParentGeschoss);
    opening.Breite = width;
    if (adjoining) adjoining->UpdateStorey();  // a narrower opening may lie wholly between two rooms
    transaction.Commit();
});

const OnEntry<&Oeffnung::Hoehe> OPENING_HEIGHT([](Component& asker, Oeffnung& opening, double height) {
    if (!IsLimited(asker, opening)) {
        opening.Hoehe = height;
        return;
    }
    const std::string subject = IsDoor(opening) ? "Die Türhöhe" : "Die Fensterhöhe";
    if (height > Oeffnung::HIGHEST)
        Refuse(
            {subject + " ist größer als die dargestellte Wandhöhe (2,6 m) und wurde daher auf den Maximalwert gesetzt!",
             "The height exceeds the wall height shown (2,6 m) and was set to the maximum!"});
    else if (height < Oeffnung::LEAST)
        Refuse({subject + " ist kleiner als die Minimalhöhe (0,01 m) und wurde daher auf den Minimalwert gesetzt!",
                "The height is below the minimum (0,01 m) and was set to the minimum!"});
    opening.Hoehe = std::clamp(height, Oeffnung::LEAST, Oeffnung::HIGHEST);
});

}
