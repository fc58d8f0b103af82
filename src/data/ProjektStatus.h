#pragma once

#include "data/BoundRecord.h"

// How far each page of the energy check is filled in, for one project. It hears messages only while its project is in
// the energy check.
class ProjektStatus : public BoundRecord {
public:
    ProjektStatus() : BoundRecord("ProjektState") {}
    // The one of this project; made when it has none.
    static std::shared_ptr<ProjektStatus> Of(const Guid& project);

    Column<Guid> Projekt_UUID{*this, "Projekt_UUID"};
    BoundColumn<Status> Gebaeudeart_Bearbeitet{*this, "Gebaeudeart_Bearbeitet", MessageHandler::Gebaeudeart_Bearbeitet};
    BoundColumn<Status> Gebaeudeform_Bearbeitet{*this, "Gebaeudeform_Bearbeitet",
                                                MessageHandler::Gebaeudeform_Bearbeitet};
    BoundColumn<Status> Dach_Bearbeitet{*this, "Dach_Bearbeitet", MessageHandler::Dach_Bearbeitet};
    BoundColumn<Status> Korpus_Keller_Bearbeitet{*this, "Korpus_Keller_Bearbeitet",
                                                 MessageHandler::Korpus_Keller_Bearbeitet};
    BoundColumn<Status> Fenster_Bearbeitet{*this, "Fenster_Bearbeitet", MessageHandler::Fenster_Bearbeitet};
    BoundColumn<Status> Dachfenster_Bearbeitet{*this, "Dachfenster_Bearbeitet", MessageHandler::Dachfenster_Bearbeitet};
    BoundColumn<Status> Bauteile_Bearbeitet{*this, "Bauteile_Bearbeitet", MessageHandler::Bauteile_Bearbeitet};
    BoundColumn<Status> Heizung_Bearbeitet{*this, "Heizung_Bearbeitet", MessageHandler::Heizung_Bearbeitet};
    BoundColumn<Status> Warmwasser_Bearbeitet{*this, "Warmwasser_Bearbeitet", MessageHandler::Warmwasser_Bearbeitet};
    BoundColumn<Status> Verbrauchswerte_Bearbeitet{*this, "Verbrauchswerte_Bearbeitet",
                                                   MessageHandler::Verbrauchswerte_Bearbeitet};
};
