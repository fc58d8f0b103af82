#include "screens/room/data/WallDataViewController.h"

#include "screens/room/PropertyScreens.h"
#include "screens/room/data/PartFields.h"
#include "ui/controls/CustomInput.h"

static const PropertyScreen<WallDataViewController, Wand> ENTRY;

void WallDataViewController::Initialize(Wand& wall) {
    m_wand = wall;
    PartFields::Bind(*this, wall);
    Edit(wall, {"Wand", "Wall"});
}

void WallDataViewController::Update() {
    const double length = double(m_wand->Inside().Length()), height = m_wand->ParentRaum->Raumhoehe;
    Find<CustomInput>("Laenge")->SetValue(length);
    Find<CustomInput>("Hoehe")->SetValue(height);
    Find<CustomInput>("Flaeche")->SetValue(length * height);
}
