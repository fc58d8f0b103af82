#pragma once

#include <array>

#include "base/DateTime.h"
#include "base/EnumClasses.h"
#include "engine/base/Event.h"

// Where the screens of the energy check and the records of its house tell each other what has changed:
//     MessageHandler::Dachneigung.Raise(Sender::GUI, 38.5);
// Who hears it ignores what its own side has raised.
namespace MessageHandler {

template <class T>
using Message = Event<Sender, T>;

// One that RemoveAllHandlers clears.
template <class T>
class HouseMessage : public Message<T> {
public:
    HouseMessage();
};

// One for each wall of the house, A_Seite to J_Seite: Wandlaenge[WandTypen::A_Seite]
template <class T>
struct WallMessages {
    std::array<HouseMessage<T>, 9> All;
    HouseMessage<T>& operator[](WandTypen wall) { return All.at(int(wall) - int(WandTypen::A_Seite)); }
};

// Heat generator and distribution
inline Message<eWaermeUebergabe> WaermeUebergabe;
inline Message<eTemperaturRegelung> TemperaturRegelung;
inline Message<eDaemmQualitaet> DaemmQualitaet;
inline Message<eAuslegung> Auslegung;
inline Message<eWaermeerzeuger> WaermeErzeuger;
inline Message<DateTime> WaermeErzeugerAlter;
inline Message<eBrennstoff> Brennstoff;
inline Message<DateTime> Baujahr;  // of the heat generator, like WaermeErzeugerAlter
inline Message<double> Leistung;
inline Message<bool> BeheizterBereich;

// Hot water
inline Message<bool> WarmwassererzeugungZirkulation;
inline Message<eWaermeerzeugerWarmwasser> Warmwassererzeugung;
inline Message<bool> WarmwassererzeugungSolar;
inline Message<double> Bereitschaftsvolumen;

// How far each section is filled in
inline HouseMessage<Status> Heizung_Bearbeitet, Warmwasser_Bearbeitet, Verbrauchswerte_Bearbeitet,
    Gebaeudeart_Bearbeitet, Korpus_Keller_Bearbeitet, Dach_Bearbeitet, Gebaeudeform_Bearbeitet, Fenster_Bearbeitet,
    Dachfenster_Bearbeitet, Bauteile_Bearbeitet;

// House, cellar and roof
inline HouseMessage<Ausrichtung> HausAusrichtung;
inline HouseMessage<int> HausGeschosse;
inline HouseMessage<HouseUse> HausNutzung;
inline HouseMessage<HouseSituation> HausLage;
inline HouseMessage<HouseTypes> HausForm;
inline HouseMessage<int> HausBaujahr;
inline HouseMessage<bool> Fachwerk;
inline HouseMessage<double> KorpusLichteRaum;
inline HouseMessage<bool> KellerAktiv, KellerBeheizt;
inline HouseMessage<double> KellerLichteRaum, KellerImErdreich;
inline HouseMessage<Dachtypen> Dachform;
inline HouseMessage<bool> DachBeheizt, DachBeheiztKomplett;
inline HouseMessage<double> Dachneigung, DachDrempelHoehe, DachGiebel, DachH1, DachH2, DachS1;

// Its walls, and where neighbouring houses touch them
inline WallMessages<double> Wandlaenge, Beruehrungsflaeche;
inline WallMessages<bool> Beruehrungsflaeche_Checked;

// Its envelope: heat loss, thickness of insulation, and whether there is any
inline HouseMessage<double> UWert_Dach, UWert_ObersteGeschossDecke, UWert_AussenWand, UWert_KellerDecke,
    UWert_Fenster_Einfach, UWert_Fenster_Doppel, UWert_Fenster_Waermeschutz;
inline HouseMessage<double> Daemmung_Dach, Daemmung_ObersteGeschossDecke, Daemmung_AussenWand, Daemmung_KellerDecke;
inline HouseMessage<bool> Daemmung_Dach_Checked, Daemmung_ObersteGeschossDecke_Checked, Daemmung_AussenWand_Checked,
    Daemmung_KellerDecke_Checked;

// Raises it, and tells the user as well.
void SetWarmwassererzeugungSolar(Sender sender, bool solar);

// Before the house is built anew. Heating and hot water keep their listeners.
void RemoveAllHandlers();

void ClearWithHouse(std::function<void()> clear);

template <class T>
HouseMessage<T>::HouseMessage() {
    ClearWithHouse([this] { this->Clear(); });
}

}
