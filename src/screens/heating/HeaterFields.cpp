#include "screens/heating/HeaterFields.h"

#include "base/Numbers.h"
#include "engine/base/EnumTable.h"
#include "engine/resources/Load.h"
#include "screens/shared/Offers.h"
#include "ui/Bind.h"

namespace {

// The desktop knows these numbers in single precision.
BoundValue<double> Single(Column<double>& column) {
    return {column, [&column](double value) { column = double(float(value)); }};
}

I18n_String InCm(double distance) { return Numbers::DoubleToString(distance, "0.##") + " cm"; }

}

void HeaterFields::BindMasse(Component& screen, Heizung& heater) {
    const auto heights = [&heater] { return BrimovaDaten::Hoehen(heater.Masse()); };
    const auto sections = screen.Find("GliederHeizung"), panel = screen.Find("PlatteHeizung"),
               special = screen.Find("Sonderbauform");
    Bind(sections->Find<SelectionField>("Hoehe"), heater.Hoehe, heights, InMm);
    Bind(
        sections->Find<SelectionField>("Tiefe"), heater.Tiefe,
        [&heater] { return BrimovaDaten::Tiefen(heater.Masse()); }, InMm);
    Bind(sections->Find<CounterPanel>("CounterPanel"), heater.Gliederzahl);
    Bind(panel->Find<SelectionField>("Typ"), heater.HKTyp, BrimovaDaten::PlattenTypen, AsNumber);
    Bind(panel->Find<SelectionField>("Hoehe"), heater.Hoehe, heights, InMm);
    Bind(panel->Find<SelectionField>("Laenge"), heater.Laenge, BrimovaDaten::PlattenLaengen, InMm);
    Bind(special->Find<CustomInput>("Exponent"), Single(heater.Exponent));
    Bind(special->Find<SelectionField>("Normtemperatur"), heater.Normtemperatur, All<HeizkoerperNormtemperatur>,
         Described);
    for (const auto& fields : {sections, panel, special})
        if (const auto power = fields->TryFind<CustomInput>("Leistung")) Bind(power, Single(heater.Leistung));
}

void HeaterFields::BindFussboden(Component& panel, Heizung& heater) {
    Bind(panel.Find<SelectionField>("Aufbau"), heater.Fussbodenaufbau, All<Brimova_Fussbodenaufbau>, Described);
    Bind(panel.Find<CustomInput>("Estrich"), heater.Estrichueberdeckung);
    Bind(panel.Find<CustomInput>("Innendurchmesser"), heater.Innendurchmesser);
    Bind(panel.Find<SelectionField>("Bodenbelag"), heater.Bodenbelag, All<Brimova_Bodenbelag>, Described);
    Bind(
        panel.Find<SelectionField>("Verlegeabstand"), heater.Verlegeabstand,
        [] { return std::vector<double>{5, 7.5, 10, 12.5, 15, 20, 22.5, 25, 30, 35, 37.5, 40}; }, InCm);
    Bind(panel.Find<CustomInput>("Flaeche"), heater.Flaeche);
}

void HeaterFields::BindAnschluss(Component& screen, Heizung& heater) {
    Bind(screen.Find<SelectionField>("Entfernung"), heater.Entfernung, All<HeizkoerperDistanceToPump>, Described);
    const BoundValue<Heizkreis*> circuit(
        heater, [&heater] { return heater.Heizkreis.Raw(); },
        [&heater](Heizkreis* chosen) { heater.Heizkreis = chosen; });
    Bind(
        screen.Find<SelectionField>("Heizkreis"), circuit, [&heater] { return heater.Heizkreise(); }, Named);
}

void HeaterFields::ShowArt(Component& screen, const Heizung& heater) {
    using enum Radiatortyp;
    static constexpr EnumTable<Radiatortyp, const char*> PICTURES(
        {"guss_heizung", "platten_heizung", "stahl_heizung", "roehren_heizung", "sonderbauform", "fussboden_heizung"});
    const Radiatortyp art = heater.RadiatorTyp;
    screen.Find<Image>("ArtImage")->Sprite = Load<Sprite>(PICTURES[art]);
    screen.Find("GliederHeizung")->Active = art == Guss || art == Stahl || art == Roehrenradiator;
    screen.Find("PlatteHeizung")->Active = art == Platte;
    screen.Find("Sonderbauform")->Active = art == Sonderbauform;
}
