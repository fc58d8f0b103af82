#pragma once

#include <string>

namespace Tavun::Verbrauch {

// What a heating plant consumes, and the formulas for what its boiler makes of it. Energies in kWh, measured ones of
// the period that was reported, all others for a year of normal weather; areas in m², power in kW.
//
// Primaer is the main generator, Zusatz a wood stove besides it, what has neither is both together; QM is for each m²
// of useful area, Liter and Vol are in the unit of the fuel.
struct Anlage {
    enum EKesseltyp { ktStdGeblaesekessel = 1, ktNiedertemp = 2, ktBrennwert = 3 };

    double Leistung = 0;
    double Nutzflaeche = 0;
    double KF = 0;  // what makes normal weather of that of the period

    double VerbrauchGemessenkWh = 0, VerbrauchGemessenWWkWh = 0, VerbrauchGemessenHzkWh = 0;
    double VerbrauchHeizung = 0, VerbrauchkWh = 0, VerbrauchQM = 0, VerbrauchHeizungQM = 0;
    double VerbrauchLiter = 0;  // of the main generator
    double VerbrauchWarmwasser = 0, VerbrauchWarmwasserQM = 0, VerbrauchWarmwasserLiter = 0;

    double VerbrauchPrimaerGemessen = 0;  // as reported, in the unit of the fuel
    double VerbrauchPrimaerGemessenkWh = 0, VerbrauchPrimaerGemessenWWkWh = 0, VerbrauchPrimaerGemessenHzkWh = 0;
    double VerbrauchPrimaerHeizung = 0, VerbrauchPrimaerkWh = 0, VerbrauchPrimaerQM = 0, VerbrauchPrimaerHeizungQM = 0;

    double VerbrauchZusatzGemessen = 0, VerbrauchZusatzGemessenkWh = 0;
    double VerbrauchZusatzAnteil = 0;  // of what the main generator needs for heating
    double VerbrauchZusatzHeizung = 0, VerbrauchZusatzkWh = 0, VerbrauchZusatzQM = 0, VerbrauchZusatzHeizungQM = 0;
    double VerbrauchZusatzVol = 0;

    std::string Wetterstation;

    // The energy that goes into a boiler for each kWh that it gives, by its kind and year, whether its burner is a
    // modern one, its power and the useful area.
    static double Aufwandszahl(EKesseltyp Kesseltyp, int Baujahr, bool ModBrenner, double Q_N, double A_N);

    // The steps to it.
    static double eta_30(EKesseltyp Kesseltyp, bool ModBrenner, int Baujahr, double Q_N);  // efficiency at 30 % load
    static double q_B_70(EKesseltyp Kesseltyp, int Baujahr, double Q_N, double A_N);       // stand-by loss at 70 °C
    static double theta_km(EKesseltyp Kesseltyp);                                          // mean temperature
    static double q_B_Jkm(double q_B_70, double theta_km);                                 // stand-by loss at that
    static double Q_GB(double Q_N, double A_N);                                            // mean load
    static double phi_H(double Q_GB, double Q_n);
    static double f_c(bool Brennwert, int Baujahr, double q_B_Jkm);
    static double eta_k(bool BrennwertOel, double eta_30, double q_B_Jkm, double phi_H, double f_c);
    static double f_phi(double q_B_Jkm, double phi_H);
    static double e_H_g(bool Brennwert, double f_phi, double eta_k, double theta_km);
};

}
