#include "screens/room/data/PartFields.h"

#include "base/Numbers.h"
#include "core/Messages.h"
#include "editor/Storeys.h"
#include "model/Oeffnung.h"
#include "model/WallSpace.h"
#include "screens/shared/Offers.h"
#include "ui/Bind.h"

namespace {

using enum Bauteil_Angrenztyp;

struct Kinds {
    std::vector<Bauteil_Angrenztyp> Offered;
    I18n_String Outer, Inner;
};
const Kinds WALLS{{Innen, Aussen}, {"Außenwand", "External wall"}, {"Innenwand", "Internal wall"}};
const Kinds WINDOWS{{Aussen, Innen}, {"Außenfenster", "External window"}, {"Innenfenster", "Internal window"}};
const Kinds DOORS{{Innen, Aussen}, {"Außentür", "External door"}, {"Innentür", "Internal door"}};

template <class Part>
void BindPart(Component& screen, Part& part, const Kinds& kinds) {
    Bind(
        screen.Find<SelectionField>("Typ"), part.Angrenztyp, [&kinds] { return kinds.Offered; },
        [&kinds](Bauteil_Angrenztyp kind) { return kind == Aussen ? kinds.Outer : kinds.Inner; });
    Bind(
        screen.Find<SelectionField>("Angrenzung"), part.Angrenzart, [&part] { return part.Angrenzarten(); }, Described);
    Bind(screen.Find<CustomInput>("UWert"), part.UWert);
}

void Refuse(const I18n_String& reason) { Tell(reason, {"Fehlerhafte Eingabe", "Invalid entry"}); }

bool IsDoor(const Oeffnung& opening) { return opening.Bauteil() == Brimova_Bauteil::Tuer; }

// It must have room where it stands, which a template does nowhere. One that is too wide may still become narrower.
void SetBreite(Oeffnung& opening, double width) {
    const Wand* const wall = opening.ErsteWand();
    const std::string subject = IsDoor(opening) ? "Die Türbreite" : "Die Fensterbreite";
    const std::string kept = " und wurde daher auf den alten Wert zurückgesetzt!";
    if (width < Oeffnung::LEAST)
        return Refuse({subject + " unterschreitet die Mindestbreite von 0,01 m" + kept,
                       "The width is below the minimum of 0,01 m and was reset to its old value!"});
    if (wall && width > opening.Breite) {
        const WallSpace space(*wall, opening.Bauteil(), &opening);
        if (const double widest(space.Widest(opening.Along())); width > widest) {
            const std::string most = Numbers::DoubleToString(widest, "0.00 m");
            return Refuse({subject + " ist größer als die auf der Wand möglichen " + most + kept,
                           "The width exceeds the " + most + " possible on this wall and was reset to its old value!"});
        }
        if (const auto why = space.Refusal(opening.Along(), Decimal(width))) return Refuse(*why);
    }
    // A step of its own: else a step back could leave it wider than its wall. The table shows other storeys too.
    if (wall) SetEtage(*RoomManager::Instance(), wall->ParentRaum->ParentGeschoss->SortNum);
    RoomManager::Instance()->Do("SetBreite", wall ? Undoable::Yes : Undoable::No, [&] { opening.Breite = width; });
}

void SetHoehe(Oeffnung& opening, double height) {
    const std::string subject = IsDoor(opening) ? "Die Türhöhe" : "Die Fensterhöhe";
    if (height > Oeffnung::HIGHEST)
        Refuse(
            {subject + " ist größer als die dargestellte Wandhöhe (2,6 m) und wurde daher auf den Maximalwert gesetzt!",
             "The height exceeds the wall height shown (2,6 m) and was set to the maximum!"});
    else if (height < Oeffnung::LEAST)
        Refuse({subject + " ist kleiner als die Minimalhöhe (0,01 m) und wurde daher auf den Minimalwert gesetzt!",
                "The height is below the minimum (0,01 m) and was set to the minimum!"});
    opening.Hoehe = std::clamp(height, Oeffnung::LEAST, Oeffnung::HIGHEST);
}

}

void PartFields::Bind(Component& screen, Wand& wall) { BindPart(screen, wall, WALLS); }

void PartFields::Bind(Component& screen, Oeffnung& opening) {
    BindPart(screen, opening, IsDoor(opening) ? DOORS : WINDOWS);
    BindSize(screen, opening);
}

void PartFields::BindSize(Component& screen, Oeffnung& opening) {
    const auto size = [&](const char* field, Column<double>& column, void (*set)(Oeffnung&, double)) {
        ::Bind(screen.Find<CustomInput>(field),
               BoundValue<double>(column, [&opening, set](double value) { set(opening, value); }));
    };
    size("Breite", opening.Breite, SetBreite);
    size("Hoehe", opening.Hoehe, SetHoehe);
}
