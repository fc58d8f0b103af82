#pragma once

#include "energy/Anlagentechnik.h"

// The energy consumption of a house in a certain period.
class Verbrauch : public Record {
public:
    Verbrauch();
    // Creates and stores the first period: from today to tomorrow, still without consumption.
    static Verbrauch& Create(Anlagentechnik& plant);
    // Creates and stores a further period of one day, which begins the day after `last` ends, with the same values.
    static Verbrauch& CreateNext(const Verbrauch& last);

    Parent<&Anlagentechnik::Verbraeuche> Plant{*this, "Anlagentechnik_UUID"};
    Column<eBrennstoff> Brennstoff{*this, "Brennstoff"};
    Column<double> Verbrauchswert{*this, "Verbrauchswert"};
    DateColumn Periode_Von{*this, "Periode_Von", DateTime::Now()};
    DateColumn Periode_Bis{*this, "Periode_Bis", DateTime::Now()};

    // Period, and quantity with unit, as texts for the summary.
    Computed<std::string> Zeitraum{*this, "Zeitraum", &Verbrauch::GetZeitraum};
    Computed<std::string> Menge{*this, "Menge", &Verbrauch::GetMenge};

    std::string Einheit() const;  // unit of Verbrauchswert; empty for fuels that have none

    std::vector<std::string> Offers(const NamedValue& value) const override;

private:
    std::string GetZeitraum() const { return Periode_Von.Shown() + " - " + Periode_Bis.Shown(); }
    std::string GetMenge() const { return Verbrauchswert.Shown() + " " + Einheit(); }
};
