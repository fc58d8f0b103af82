#pragma once

#include "data/Projekt.h"

// How far each page of the energy check is filled in, for one project.
class ProjektStatus : public Record {
public:
    ProjektStatus() : Record("ProjektState") {}

    Parent<&Projekt::Stati> Owner{*this, "Projekt_UUID"};
    Column<Status> Gebaeudeart_Bearbeitet{*this, "Gebaeudeart_Bearbeitet"};
    Column<Status> Gebaeudeform_Bearbeitet{*this, "Gebaeudeform_Bearbeitet"};
    Column<Status> Dach_Bearbeitet{*this, "Dach_Bearbeitet"};
    Column<Status> Korpus_Keller_Bearbeitet{*this, "Korpus_Keller_Bearbeitet"};
    Column<Status> Fenster_Bearbeitet{*this, "Fenster_Bearbeitet"};
    Column<Status> Dachfenster_Bearbeitet{*this, "Dachfenster_Bearbeitet"};
    Column<Status> Bauteile_Bearbeitet{*this, "Bauteile_Bearbeitet"};
    Column<Status> Heizung_Bearbeitet{*this, "Heizung_Bearbeitet"};
    Column<Status> Warmwasser_Bearbeitet{*this, "Warmwasser_Bearbeitet"};
    Column<Status> Verbrauchswerte_Bearbeitet{*this, "Verbrauchswerte_Bearbeitet"};
};
