#pragma once

#include <array>
#include <vector>

#include "calc/CGebaeudeData.h"
#include "calc/CHeizsystem.h"

namespace Tavun::Bedarf::Anlage {

using Tavun::Data::Gebauede::CGebaeudeData;

enum class ETypEnergiebedarf { End, Primaer };

// The plant of a building for heating, hot water and ventilation, and the energy that it needs to cover a heat demand.
class CAnlagen {
public:
    // Energy demand in kWh per year.
    struct EnergieContainer {
        double Gesamt = 0;
        double Heizung = 0;  // main generator, auxiliary energy of heating and ventilation, central hot water
        double ZusatzHeizung = 0;
        double Solar = 0;
    };
    // Sums over several branches, in kWh per year.
    struct Summen {
        double Endenergie = 0, Hilfsenergie = 0, Gutschriften = 0, Primaerenergie = 0;
    };
    using Bereiche = std::vector<CHeizsystem>;

    explicit CAnlagen(SharedRecord<CGebaeudeData> data) : Data(std::move(data)) {}

    Bereiche Heizungsbereiche;  // first the main generator; solar heating has no fuel
    Bereiche Warmwasserbereiche, Lueftungsbereiche;
    bool Solarpuffer = false;  // solar heat supports the hot water
    SharedRecord<CGebaeudeData> Data;

    // Energy that covers the heat demands of hot water (WW) and heating (HZ), which are in Wh.
    EnergieContainer Endenergiebedarf(double WWWaermebedarf, double HZWaermebedarf, double Nutzflaeche);
    EnergieContainer Primaerenergiebedarf(double WWWaermebedarf, double HZWaermebedarf, double Nutzflaeche);
    EnergieContainer Energiebedarf(double WWWaermebedarf, double HZWaermebedarf, double Nutzflaeche,
                                   ETypEnergiebedarf Typ);

    // Gives the first branch the share that the other branches leave, or a tenth if they leave none.
    static void AnteileBereich(Bereiche& bereiche);
    // Adds up the energies of all branches. Each covers its share of the heat demand, which is in kWh.
    static Summen Energien(const Bereiche& bereiche, double Waermebedarf, double Nutzflaeche);
    // Final and primary energy of one branch, in kWh per year.
    static std::array<double, 2> EnergienHeizung(const CHeizsystem& Bereich, double Waermebedarf, double Nutzflaeche);

    static double Primaerenergiefaktor(EBrennstoff BS);
    static double SolarpufferWaerme(double A);  // solar heat for hot water, in kWh per year
    static double SolarpufferHE(double A);      // auxiliary energy of solar hot water, in kWh per year

private:
    double Abzug(double Nutzflaeche) const;
};

}
