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
    Edit(window, {{"Fenster", "Window"}, "Die Fensterlänge ", "überschreitet die Wand ab", "Die Fensterhöhe "});
}

void DoorDataViewController::Initialize(Tuer& door) {
    Edit(door, {{"Tür", "Door"}, "Die Türlänge ", "überschreitet die Wand ab ", "Die Türhöhe "});
}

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

static void Refuse(const std::string& reason) { Tell(reason, "Fehlerhafte Eingabe"); }

void OpeningDataViewController::SetBreite(double width, const Words& words) {
    const double widest = m_oeffnung->Widest();
    const std::string kept = " und wurde daher auf den alten Wert zurückgesetzt!";
    if (width < Oeffnung::LEAST)
        Refuse(words.Width + std::string("unterschreitet die Mindestlänge von 0,01m ") + kept);
    else if (width > widest)
        Refuse(words.Width + std::string(words.TooWide) + Numbers::DoubleToString(widest, "0.00m") + kept);
    else
        m_oeffnung->Breite = width;
}

void OpeningDataViewController::SetHoehe(double height, const Words& words) {
    if (height > Oeffnung::HIGHEST)
        Refuse(words.Height + std::string("ist größer als die dargestellte Wandhöhe (2,6m) und wurde daher auf den "
                                          "Maximalwert gesetzt!"));
    else if (height < Oeffnung::LEAST)
        Refuse(words.Height +
               std::string("ist kleiner als die Minimalhöhe (0,01m) und wurde daher auf den Minimalwert gesetzt!"));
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
