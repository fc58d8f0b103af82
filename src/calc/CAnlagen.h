#pragma once

#include <array>
#include <vector>

#include "calc/CGebaeudeData.h"
#include "calc/CHeizsystem.h"

namespace Tavun::Bedarf::Anlage {

using Tavun::Data::Gebauede::CGebaeudeData;

enum class ETypEnergiebedarf { End, Primaer };

// The plant of a building: its branches, and the energy that they need for a heat demand.
class CAnlagen {
public:
    // In kWh a year.
    struct EnergieContainer {
        double Gesamt = 0;
        double Heizung = 0;  // the main generator, all auxiliary energy of heating, and central hot water
        double ZusatzHeizung = 0;
        double Solar = 0;
    };
    // The sums over some branches, in kWh a year.
    struct Summen {
        double Endenergie = 0, Hilfsenergie = 0, Gutschriften = 0, Primaerenergie = 0;
    };
    using Bereiche = std::vector<CHeizsystem>;

    explicit CAnlagen(Given<CGebaeudeData> data) : Data(std::move(data)) {}

    Bereiche Heizungsbereiche;  // the main generator, then the sun (without fuel) and additional generators
    Bereiche Warmwasserbereiche, Lueftungsbereiche;
    bool Solarpuffer = false;  // the sun helps with the hot water
    Given<CGebaeudeData> Data;

    // Heat demands in Wh, as the building states them.
    EnergieContainer Endenergiebedarf(double WWWaermebedarf, double HZWaermebedarf, double Nutzflaeche);
    EnergieContainer Primaerenergiebedarf(double WWWaermebedarf, double HZWaermebedarf, double Nutzflaeche);
    EnergieContainer Energiebedarf(double WWWaermebedarf, double HZWaermebedarf, double Nutzflaeche,
                                   ETypEnergiebedarf Typ);

    // The first branch gets the share that the others leave.
    static void AnteileBereich(Bereiche& bereiche);
    // Heat demand in kWh, of which each branch has its share.
    static Summen Energien(const Bereiche& bereiche, double Waermebedarf, double Nutzflaeche);
    // Final and primary energy of one branch.
    static std::array<double, 2> EnergienHeizung(const CHeizsystem& Bereich, double Waermebedarf, double Nutzflaeche);

    static double Primaerenergiefaktor(EBrennstoff BS);
    static double SolarpufferWaerme(double A);  // what the sun gives to the hot water
    static double SolarpufferHE(double A);      // and the auxiliary energy for it

private:
    double Abzug(double Nutzflaeche) const;
};

}
