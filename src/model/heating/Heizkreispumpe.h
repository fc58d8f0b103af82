#pragma once

#include "model/heating/Heizkreis.h"
#include "model/heating/Waermeerzeuger.h"
#include "reference/Pumpen.h"

// The pump of a heating circuit or of the heat generator: a copy of an entry of the catalogue.
class Heizkreispumpe : public Record {
public:
    Heizkreispumpe();

    Parent<&::Heizkreis::Pumpen> Heizkreis{*this, "Heizkreis_UUID"};
    Parent<&::Waermeerzeuger::Pumpen> Waermeerzeuger{*this, "Waermeerzeuger_UUID"};
    Column<std::string> Name{*this, "Name"};
    Column<std::string> Hersteller{*this, "Hersteller"};
    Column<Brimova_PumpenTyp> Typ{*this, "Typ"};
    Column<Brimova_Nennweite> Nennweite{*this, "Nennweite"};
    Column<enum Energielabel> Energielabel{*this, "Energielabel"};
    Column<bool> Austauschbar{*this, "Austauschbar"};

    Pump_Data PumpData() const { return {Name, Hersteller, Typ, Nennweite, Energielabel}; }
    void SetData(const Pump_Data& data);
};
