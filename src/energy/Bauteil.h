#pragma once

#include "energy/Energiehaus.h"

// The envelope of a house in the energy check: year of construction, U-values in W/(m²K) and insulation in cm.
class Bauteil : public Record {
public:
    Bauteil();
    // Creates and stores the envelope of a house.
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

    // The age class of Baujahr. Assigning another class sets its representative year and its typical U-values.
    Computed<HausTypologie> Typologie{*this, "Typologie", &Bauteil::GetTypologie, &Bauteil::SetTypologie};
    // Sets Baujahr to the representative year of the next younger or older age class, if there is one.
    void StepBaujahr(bool younger);

    static HausTypologie GetTypologieFromBaujahr(int year);
    static int GetBaujahrFromTypologie(HausTypologie typology);  // the representative year

    // Older files have the number of an age class in the column Baujahr, which is read as its representative year.
    void Load(const DataRow& row) override;

    FieldMode FieldModeOf(const NamedValue& value) const override;
    std::vector<std::string> Offers(const NamedValue& value) const override;

private:
    HausTypologie GetTypologie() const { return GetTypologieFromBaujahr(Baujahr); }
    void SetTypologie(HausTypologie typology);
    // Sets these U-values, and those of the windows to their defaults.
    void SetUValues(double roof, double ceiling, double wall, double cellarCeiling);
};
