#pragma once

#include "data/BoundRecord.h"

// The envelope of the house in the energy check: heat loss (W/m²K) and insulation of its parts, and when it was built.
class Bauteil : public BoundRecord {
public:
    Bauteil() : BoundRecord("Bauteil") {}
    // A new one, stored, with the values of a well insulated house.
    static std::shared_ptr<Bauteil> Create(const Guid& house);

    Column<Guid> Haus_UUID{*this, "Haus_UUID"};

    BoundColumn<double> UWert_Dach{*this, "UWert_Dach", MessageHandler::UWert_Dach};
    BoundColumn<bool> isDaemmung_Dach{*this, "isDaemmung_Dach", MessageHandler::Daemmung_Dach_Checked};
    BoundColumn<double> Daemmung_Dach{*this, "Daemmung_Dach", MessageHandler::Daemmung_Dach};

    BoundColumn<double> UWert_ObersteGeschossDecke{*this, "UWert_ObersteGeschossDecke",
                                                   MessageHandler::UWert_ObersteGeschossDecke};
    BoundColumn<bool> isDaemmung_ObersteGeschossDecke{*this, "isDaemmung_ObersteGeschossDecke",
                                                      MessageHandler::Daemmung_ObersteGeschossDecke_Checked};
    BoundColumn<double> Daemmung_ObersteGeschossDecke{*this, "Daemmung_ObersteGeschossDecke",
                                                      MessageHandler::Daemmung_ObersteGeschossDecke};

    BoundColumn<double> UWert_AussenWand{*this, "UWert_AussenWand", MessageHandler::UWert_AussenWand};
    BoundColumn<bool> isDaemmung_AussenWand{*this, "isDaemmung_AussenWand",
                                            MessageHandler::Daemmung_AussenWand_Checked};
    BoundColumn<double> Daemmung_AussenWand{*this, "Daemmung_AussenWand", MessageHandler::Daemmung_AussenWand};

    BoundColumn<double> UWert_KellerDecke{*this, "UWert_KellerDecke", MessageHandler::UWert_KellerDecke};
    BoundColumn<bool> isDaemmung_KellerDecke{*this, "isDaemmung_KellerDecke",
                                             MessageHandler::Daemmung_KellerDecke_Checked};
    BoundColumn<double> Daemmung_KellerDecke{*this, "Daemmung_KellerDecke", MessageHandler::Daemmung_KellerDecke};

    BoundColumn<double> UWert_Fenster_Einfach{*this, "UWert_Fenster_Einfach", MessageHandler::UWert_Fenster_Einfach};
    BoundColumn<double> UWert_Fenster_Doppel{*this, "UWert_Fenster_Doppel", MessageHandler::UWert_Fenster_Doppel};
    BoundColumn<double> UWert_Fenster_Waermeschutz{*this, "UWert_Fenster_Waermeschutz",
                                                   MessageHandler::UWert_Fenster_Waermeschutz};

    BoundColumn<int> Baujahr{*this, "Baujahr", MessageHandler::HausBaujahr, 1900};

    // Rows of older versions hold an age class in place of the year; it is read as the year that stands for the class.
    void Load(const DataRow& row) override;

    HausTypologie Typologie() const { return GetTypologieFromBaujahr(Baujahr); }
    static HausTypologie GetTypologieFromBaujahr(int year);
    static int GetBaujahrFromTypologie(HausTypologie typology);  // what is no class counts as the newest
};
