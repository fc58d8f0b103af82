#pragma once

#include <string>

namespace Tavun::Verbrauch {

// The energy consumption of a heating plant, and the formulas for the efficiency of its boiler. Energies are in kWh,
// areas in m², powers in kW.
//
// Parts of the names: Gemessen stands for the reported period, all other values for a year of normal weather. Primaer
// is the main generator, Zusatz a wood stove, neither: both together. WW is hot water, Hz heating. QM is per m² of
// useful area, Liter and Vol are in the unit of the fuel.
struct Anlage {
    enum EKesseltyp { ktStdGeblaesekessel = 1, ktNiedertemp = 2, ktBrennwert = 3 };

    double Leistung = 0;
    double Nutzflaeche = 0;
    double KF = 0;  // climate factor: converts heating energy of the reported period to a year of normal weather

    double VerbrauchGemessenkWh = 0, VerbrauchGemessenWWkWh = 0, VerbrauchGemessenHzkWh = 0;
    double VerbrauchHeizung = 0, VerbrauchkWh = 0, VerbrauchQM = 0, VerbrauchHeizungQM = 0;
    double VerbrauchLiter = 0;  // main generator only
    // VerbrauchWarmwasserLiter is for the reported period. In the estimate for a new boiler, it includes heating.
    double VerbrauchWarmwasser = 0, VerbrauchWarmwasserQM = 0, VerbrauchWarmwasserLiter = 0;

    double VerbrauchPrimaerGemessen = 0;  // as reported, in the unit of the fuel
    double VerbrauchPrimaerGemessenkWh = 0, VerbrauchPrimaerGemessenWWkWh = 0, VerbrauchPrimaerGemessenHzkWh = 0;
    double VerbrauchPrimaerHeizung = 0, VerbrauchPrimaerkWh = 0, VerbrauchPrimaerQM = 0, VerbrauchPrimaerHeizungQM = 0;

    double VerbrauchZusatzGemessen = 0, VerbrauchZusatzGemessenkWh = 0;
    double VerbrauchZusatzAnteil = 0;  // ratio to the main generator's heating energy
    double VerbrauchZusatzHeizung = 0, VerbrauchZusatzkWh = 0, VerbrauchZusatzQM = 0, VerbrauchZusatzHeizungQM = 0;
    double VerbrauchZusatzVol = 0;

    std::string Wetterstation;

    // Expenditure factor of a boiler: the energy that it takes in per kWh of heat that it delivers. ModBrenner: its
    // burner is modern, Q_N: its nominal power, A_N: the useful area of the building.
    static double Aufwandszahl(EKesseltyp Kesseltyp, int Baujahr, bool ModBrenner, double Q_N, double A_N);

    // Intermediate results of Aufwandszahl().
    static double eta_30(EKesseltyp Kesseltyp, bool ModBrenner, int Baujahr, double Q_N);  // efficiency at 30 % load
    static double q_B_70(EKesseltyp Kesseltyp, int Baujahr, double Q_N, double A_N);       // stand-by loss at 70 °C
    static double theta_km(EKesseltyp Kesseltyp);                                          // mean boiler temperature
    static double q_B_Jkm(double q_B_70, double theta_km);                                 // stand-by loss at theta_km
    static double Q_GB(double Q_N, double A_N);                                            // heat load of the building
    static double phi_H(double Q_GB, double Q_n);                                          // mean load of the boiler
    static double f_c(bool Brennwert, int Baujahr, double q_B_Jkm);
    static double eta_k(bool BrennwertOel, double eta_30, double q_B_Jkm, double phi_H, double f_c);
    static double f_phi(double q_B_Jkm, double phi_H);
    static double e_H_g(bool Brennwert, double f_phi, double eta_k, double theta_km);
};

}
