#pragma once

#include "model/heating/Heizkreis.h"

// A manifold in a heating circuit for floor heatings.
class Verteiler : public Record {
public:
    Verteiler() : Record("Verteiler") {}

    Parent<&::Heizkreis::Verteiler> Heizkreis{*this, "Heizkreis_UUID"};
    Column<std::string> Bezeichnung{*this, "Bezeichnung"};
    Column<int> Innendurchmesser{*this, "Innendurchmesser"};  // mm
    Column<int> Zuleitung{*this, "Zuleitung"};                // m

    Many<Heizung> Heizungen{*this};
    Computed<int> Anschlusszahl{*this, "Anschlusszahl", &Verteiler::CountHeizungen};

    std::vector<std::string> Offers(const NamedValue& value) const override {
        if (!value.Is(Innendurchmesser)) return Record::Offers(value);
        return ToNames(std::vector{15, 16, 17, 18, 19, 20, 22, 24, 25, 26, 27, 31, 33, 36, 39, 40, 42, 44, 52, 53, 56});
    }

private:
    int CountHeizungen() const { return int(Heizungen.size()); }
};
