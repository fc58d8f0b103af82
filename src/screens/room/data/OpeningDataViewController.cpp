#include "screens/room/data/OpeningDataViewController.h"

#include "screens/room/PropertyScreens.h"
#include "screens/room/data/PartFields.h"
#include "ui/Bind.h"

static const PropertyScreen<WindowDataViewController, RaumFenster> WINDOW;
static const PropertyScreen<DoorDataViewController, Tuer> DOOR;
static const PropertyScreen<BauteilVorlageViewController, RaumFenster> WINDOW_TEMPLATE{Vorlagen::Only};
static const PropertyScreen<BauteilVorlageViewController, Tuer> DOOR_TEMPLATE{Vorlagen::Only};

void OpeningDataViewController::Edit(Oeffnung& opening, const I18n_String& title) {
    m_oeffnung = opening;
    PartFields::Bind(*this, opening);
    PropertyViewController::Edit(opening, title);
}

void OpeningDataViewController::Update() { Find<CustomInput>("Flaeche")->SetValue(m_oeffnung->Flaeche()); }

void WindowDataViewController::Initialize(RaumFenster& window) { Edit(window, {"Fenster", "Window"}); }
void DoorDataViewController::Initialize(Tuer& door) { Edit(door, {"Tür", "Door"}); }

void BauteilVorlageViewController::Initialize(Oeffnung& vorlage) {
    m_vorlage = vorlage;
    PartFields::BindSize(*this, vorlage);
    Bind(Find<CustomInput>("UWert"), vorlage.UWert);
    const bool window = dynamic_cast<const RaumFenster*>(&vorlage);
    Edit(vorlage, window ? I18n_String("Vorlage (Fenster)", "Template (Window)")
                         : I18n_String("Vorlage (Tür)", "Template (Door)"));
}

void BauteilVorlageViewController::Update() { Find<CustomInput>("Flaeche")->SetValue(m_vorlage->Flaeche()); }
