#include "screens/room/data/OpeningDataViewController.h"

#include "base/Numbers.h"
#include "core/Messages.h"
#include "screens/room/PropertyScreens.h"
#include "screens/room/data/PartFields.h"
#include "ui/Bind.h"

static const PropertyScreen<WindowDataViewController, RaumFenster> WINDOW;
static const PropertyScreen<DoorDataViewController, Tuer> DOOR;
static const PropertyScreen<BauteilVorlageViewController, RaumFenster> WINDOW_TEMPLATE{Vorlagen::Only};
static const PropertyScreen<BauteilVorlageViewController, Tuer> DOOR_TEMPLATE{Vorlagen::Only};

void WindowDataViewController::Initialize(RaumFenster& window) {
    Edit(window, {{"Fenster", "Window"}, "Die Fensterbreite", "Die Fensterhöhe"});
}

void DoorDataViewController::Initialize(Tuer& door) { Edit(door, {{"Tür", "Door"}, "Die Türbreite", "Die Türhöhe"}); }

void OpeningDataViewController::Edit(Oeffnung& opening, const Words& words) {
    m_oeffnung = opening;
    PartFields::Bind(*this, opening);
    Bind(Find<CustomInput>("Breite"),
         BoundValue<double>(opening.Breite, [this, words](double width) { SetBreite(width, words); }));
    Bind(Find<CustomInput>("Hoehe"),
         BoundValue<double>(opening.Hoehe, [this, words](double height) { SetHoehe(height, words); }));
    PropertyViewController::Edit(opening, words.Title);
}

void OpeningDataViewController::Update() { Find<CustomInput>("Flaeche")->SetValue(m_oeffnung->Flaeche()); }

static void Refuse(const I18n_String& reason) { Tell(reason, {"Fehlerhafte Eingabe", "Invalid entry"}); }

void OpeningDataViewController::SetBreite(double width, const Words& words) {
    const double widest = m_oeffnung->Widest();
    const std::string subject = words.Width;
    if (width < Oeffnung::LEAST)
        Refuse(
            {subject + " unterschreitet die Mindestbreite von 0,01 m und wurde daher auf den alten Wert zurückgesetzt!",
             "The width is below the minimum of 0,01 m and was reset to its old value!"});
    else if (width > widest) {
        const std::string most = Numbers::DoubleToString(widest, "0.00 m");
        Refuse({subject + " ist größer als die auf der Wand möglichen " + most +
                    " und wurde daher auf den alten Wert zurückgesetzt!",
                "The width exceeds the " + most + " possible on this wall and was reset to its old value!"});
    } else
        m_oeffnung->Breite = width;
}

void OpeningDataViewController::SetHoehe(double height, const Words& words) {
    const std::string subject = words.Height;
    if (height > Oeffnung::HIGHEST)
        Refuse(
            {subject + " ist größer als die dargestellte Wandhöhe (2,6 m) und wurde daher auf den Maximalwert gesetzt!",
             "The height exceeds the wall height shown (2,6 m) and was set to the maximum!"});
    else if (height < Oeffnung::LEAST)
        Refuse({subject + " ist kleiner als die Minimalhöhe (0,01 m) und wurde daher auf den Minimalwert gesetzt!",
                "The height is below the minimum (0,01 m) and was set to the minimum!"});
    m_oeffnung->Hoehe = std::clamp(height, Oeffnung::LEAST, Oeffnung::HIGHEST);
}

void BauteilVorlageViewController::Initialize(Oeffnung& vorlage) {
    m_vorlage = vorlage;
    Bind(Find<CustomInput>("Breite"), vorlage.Breite);
    Bind(Find<CustomInput>("Hoehe"), vorlage.Hoehe);
    Bind(Find<CustomInput>("UWert"), vorlage.UWert);
    const bool window = dynamic_cast<const RaumFenster*>(&vorlage);
    Edit(vorlage, window ? I18n_String("Vorlage (Fenster)", "Template (Window)")
                         : I18n_String("Vorlage (Tür)", "Template (Door)"));
}

void BauteilVorlageViewController::Update() { Find<CustomInput>("Flaeche")->SetValue(m_vorlage->Flaeche()); }
