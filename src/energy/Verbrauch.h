#pragma once

#include "energy/Anlagentechnik.h"

// What the house has consumed in a certain time.
class Verbrauch : public Record {
public:
    Verbrauch();
    // New ones, stored. The first one is the day that begins now, without fuel and value; each further one the next day
    // after the last, with the same.
    static Verbrauch& Create(Anlagentechnik& plant);
    static Verbrauch& After(const Verbrauch& last);

    Parent<&Anlagentechnik::Verbraeuche> Plant{*this, "Anlagentechnik_UUID"};
    Column<eBrennstoff> Brennstoff{*this, "Brennstoff"};
    Column<double> Verbrauchswert{*this, "Verbrauchswert"};
    DateColumn Periode_Von{*this, "Periode_Von", DateTime::Now()};
    DateColumn Periode_Bis{*this, "Periode_Bis", DateTime::Now()};

    // As the summary tells them.
    Computed<std::string> Zeitraum{*this, "Zeitraum", &Verbrauch::GetZeitraum};
    Computed<std::string> Menge{*this, "Menge", &Verbrauch::GetMenge};

    std::string Einheit() const;  // of Verbrauchswert; empty for those without one

    std::vector<std::string> Offers(const NamedValue& value) const override;

private:
    std::string GetZeitraum() const { return Periode_Von.Shown() + " - " + Periode_Bis.Shown(); }
    std::string GetMenge() const { return Verbrauchswert.Shown() + " " + Einheit(); }
};
