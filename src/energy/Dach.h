#pragma once

#include "energy/Energiehaus.h"
#include "energy/Place.h"

class Giebelwand;

// A roof of a house in the energy check. The house has one for each roof form, of which one is active.
class Dach : public Record {
public:
    Dach() : Record("Dach") {}

    Parent<&Energiehaus::Daecher> ParentHaus{*this, "Haus_UUID"};
    Column<Dachtypen> Dachtyp{*this, "Dachtyp"};
    Column<bool> Active{*this, "Active"};
    Column<bool> Beheizt{*this, "Beheizt", &Dach::Heated};
    Column<bool> Teilbeheizt{*this, "Teilbeheizt", &Dach::Heated};  // only the lower storey of the attic is heated
    Computed<std::string> BeheizterTeil{*this, "BeheizterTeil", &Dach::GetHeatedPart};
    Column<bool> Gedaemmt{*this, "Gedaemmt"};
    Column<double> U_Wert{*this, "U_Wert"};
    Place Stand{*this};  // not set

    Many<Giebelwand> Giebel{*this};

    FieldMode FieldModeOf(const NamedValue& value) const override;

private:
    std::string GetHeatedPart() const;
    void Heated();
};
