#pragma once

#include "data/Anlagentechnik.h"

// What the house of the energy check has consumed in a certain time.
class Verbrauch : public Record {
public:
    Verbrauch() : Record("Verbrauch") {}
    // A new one, stored: the day that begins now.
    static std::shared_ptr<Verbrauch> Create(Anlagentechnik& plant);

    Parent<&Anlagentechnik::Verbraeuche> Plant{*this, "Anlagentechnik_UUID"};
    Column<eBrennstoff> Brennstoff{*this, "Brennstoff"};
    Column<double> Verbrauchswert{*this, "Verbrauchswert"};
    Column<DateTime> Periode_Von{*this, "Periode_Von", DateTime::Now()};
    Column<DateTime> Periode_Bis{*this, "Periode_Bis", DateTime::Now()};

    std::string Einheit() const;  // of Verbrauchswert; empty for those without one
};
