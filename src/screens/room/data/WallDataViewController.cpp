#include "screens/room/data/WallDataViewController.h"

#include "screens/room/PropertyScreens.h"
#include "screens/shared/Offers.h"
#include "ui/Bind.h"

static const PropertyScreen<WallDataViewController, Wand> ENTRY;

void WallDataViewController::Initialize(Wand& wall) {
    using enum Bauteil_Angrenztyp;
    m_wand = wall;
    Bind(
        Find<SelectionField>("Typ"), wall.Angrenztyp,
        [] {
            return std::vector{Innen, Aussen};
        },
        [](Bauteil_Angrenztyp type) {
            return type == Innen ? I18n_String("Innenwand", "Interior wall")
                                 : I18n_String("Außenwand", "External wall");
        });
    Bind(
        Find<SelectionField>("Angrenzung"), wall.Angrenzart, [&wall] { return wall.Angrenzarten(); }, Described);
    Bind(Find<CustomInput>("UWert"), wall.UWert);
    Edit(wall, {"Wand", "Wall"});
}

void WallDataViewController::Update() {
    const double length = double(*m_wand->Laenge), height = m_wand->ParentRaum->Raumhoehe;
    Find<CustomInput>("Laenge")->SetValue(length);
    Find<CustomInput>("Hoehe")->SetValue(height);
    Find<CustomInput>("Flaeche")->SetValue(length * height);
}
