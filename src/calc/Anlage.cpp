#include "calc/Anlage.h"

#include <algorithm>
#include <cmath>

namespace Tavun::Verbrauch {

double Anlage::eta_30(EKesseltyp Kesseltyp, bool ModBrenner, int Baujahr, double Q_N) {
    // Coefficients for boilers built up to and including LastYear.
    // clang-format off
    static constexpr struct {
        EKesseltyp Kesseltyp;
        int LastYear;
        double Factor, Base, BaseModBrenner, Divisor;
    } BOILERS[] = {
        {ktBrennwert,         1986, 1,   95,   95,   105},
        {ktBrennwert,         1994, 1,   97.5, 97.5, 105},
        {ktBrennwert,         9999, 1,   103,  103,  105},
        {ktNiedertemp,        1986, 1.5, 82,   85,   100},
        {ktNiedertemp,        1994, 1.5, 86,   86,   100},
        {ktNiedertemp,        9999, 1.5, 89,   89,   100},
        {ktStdGeblaesekessel, 1977, 3,   75,   78,   100},
        {ktStdGeblaesekessel, 1986, 3,   77.5, 80,   100},
        {ktStdGeblaesekessel, 1994, 3,   80,   80,   100},
        {ktStdGeblaesekessel, 9999, 3,   81.5, 81.5, 100},
    };
    // clang-format on
    for (const auto& row : BOILERS)
        if (row.Kesseltyp == Kesseltyp && Baujahr <= row.LastYear)
            return (row.Factor * std::log10(Q_N) + (ModBrenner ? row.BaseModBrenner : row.Base)) / row.Divisor;
    return 0;
}

// The stand-by loss of boilers built up to 1994 depends on their power, that of newer boilers on the useful area.
double Anlage::q_B_70(EKesseltyp Kesseltyp, int Baujahr, double Q_N, double A_N) {
    switch (Kesseltyp) {
        case ktStdGeblaesekessel:
            if (Baujahr <= 1977) return 9 * std::pow(Q_N, -0.28) / 100;
            if (Baujahr <= 1994) return 7.5 * std::pow(Q_N, -0.31) / 100;
            return 12 * std::pow(A_N, -0.28) / 100;
        case ktNiedertemp:
        case ktBrennwert:
            if (Baujahr <= 1994) return 7 * std::pow(Q_N, -0.37) / 100;
            return 6 * std::pow(A_N, -0.28) / 100;
    }
    return 0;
}

double Anlage::theta_km(EKesseltyp Kesseltyp) {
    return Kesseltyp == ktBrennwert ? 41 : Kesseltyp == ktNiedertemp ? 46 : 70;
}
double Anlage::q_B_Jkm(double q_B_70, double theta_km) { return (theta_km - 20) * q_B_70 / 50; }
double Anlage::Q_GB(double Q_N, double A_N) { return std::min(Q_N, A_N * 80 / 1000); }
double Anlage::phi_H(double Q_GB, double Q_n) { return Q_GB / Q_n * 0.3; }
double Anlage::f_c(bool Brennwert, int Baujahr, double q_B_Jkm) {
    return Brennwert && Baujahr >= 1995 ? 25 * q_B_Jkm : 1;
}
double Anlage::eta_k(bool BrennwertOel, double eta_30, double q_B_Jkm, double phi_H, double f_c) {
    return (BrennwertOel ? 1.05 : 1) * eta_30 + (1 - f_c) * q_B_Jkm / phi_H;
}
double Anlage::f_phi(double q_B_Jkm, double phi_H) {
    return (q_B_Jkm * (7 / 3.0) + 1) / ((1 / phi_H - 1) * q_B_Jkm + 1);
}
double Anlage::e_H_g(bool Brennwert, double f_phi, double eta_k, double theta_km) {
    return 1 / ((Brennwert ? (30 - theta_km) * 0.003 + eta_k : eta_k) * f_phi);
}

double Anlage::Aufwandszahl(EKesseltyp Kesseltyp, int Baujahr, bool ModBrenner, double Q_N, double A_N) {
    const bool condensing = Kesseltyp == ktBrennwert;
    const double efficiency = eta_30(Kesseltyp, ModBrenner, Baujahr, Q_N);
    const double temperature = theta_km(Kesseltyp);
    const double loss = q_B_Jkm(q_B_70(Kesseltyp, Baujahr, Q_N, A_N), temperature);
    const double load = phi_H(Q_GB(Q_N, A_N), Q_N);
    const double atBoiler = eta_k(condensing, efficiency, loss, load, f_c(condensing, Baujahr, loss));
    return e_H_g(condensing, f_phi(loss, load), atBoiler, temperature);
}

}
