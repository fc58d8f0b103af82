#pragma once

#include "energy/Energiehaus.h"

// The envelope of the house: heat loss (W/m²K) and insulation (cm) of its parts, and when it was built.
class Bauteil : public Record {
public:
    Bauteil();
    // A new one, stored.
    static void Create(Energiehaus& house);

    Parent<&Energiehaus::Bauteile> ParentHaus{*this, "Haus_UUID"};

    Column<double> UWert_Dach{*this, "UWert_Dach"};
    Column<bool> isDaemmung_Dach{*this, "isDaemmung_Dach"};
    Column<double> Daemmung_Dach{*this, "Daemmung_Dach"};

    Column<double> UWert_ObersteGeschossDecke{*this, "UWert_ObersteGeschossDecke"};
    Column<bool> isDaemmung_ObersteGeschossDecke{*this, "isDaemmung_ObersteGeschossDecke"};
    Column<double> Daemmung_ObersteGeschossDecke{*this, "Daemmung_ObersteGeschossDecke"};

    Column<double> UWert_AussenWand{*this, "UWert_AussenWand"};
    Column<bool> isDaemmung_AussenWand{*this, "isDaemmung_AussenWand"};
    Column<double> Daemmung_AussenWand{*this, "Daemmung_AussenWand"};

    Column<double> UWert_KellerDecke{*this, "UWert_KellerDecke"};
    Column<bool> isDaemmung_KellerDecke{*this, "isDaemmung_KellerDecke"};
    Column<double> Daemmung_KellerDecke{*this, "Daemmung_KellerDecke"};

    Column<double> UWert_Fenster_Einfach{*this, "UWert_Fenster_Einfach"};
    Column<double> UWert_Fenster_Doppel{*this, "UWert_Fenster_Doppel"};
    Column<double> UWert_Fenster_Waermeschutz{*this, "UWert_Fenster_Waermeschutz"};

    Column<int> Baujahr{*this, "Baujahr", 1900};

    // The age class of the year. Choosing another one sets the year that stands for it, and all heat losses to what is
    // usual for it.
    Computed<HausTypologie> Typologie{*this, "Typologie", &Bauteil::GetTypologie, &Bauteil::SetTypologie};
    // To the year that stands for the next younger class, or the next older one, if there is one.
    void StepBaujahr(bool younger);

    static HausTypologie GetTypologieFromBaujahr(int year);
    static int GetBaujahrFromTypologie(HausTypologie typology);  // what is no class counts as the newest

    // Rows of older versions hold an age class in place of the year; it is read as the year that stands for the class.
    void Load(const DataRow& row) override;

    Asked Asks(const NamedValue& value) const override;
    std::vector<std::string> Offers(const NamedValue& value) const override;

private:
    HausTypologie GetTypologie() const { return GetTypologieFromBaujahr(Baujahr); }
    void SetTypologie(HausTypologie typology);
    void SetHeatLosses(double roof, double ceiling, double wall, double cellarCeiling);  // and those of windows
};
