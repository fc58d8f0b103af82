#include "screens/room/data/PartFields.h"

#include "model/RaumFenster.h"
#include "model/Tuer.h"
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

}

void PartFields::Bind(Component& screen, Wand& wall) { BindPart(screen, wall, WALLS); }

void PartFields::Bind(Component& screen, Oeffnung& opening) {
    BindPart(screen, opening, dynamic_cast<const Tuer*>(&opening) ? DOORS : WINDOWS);
}
