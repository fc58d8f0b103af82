#include "calc/CAnlagen.h"

namespace Tavun::Bedarf::Anlage {

double CAnlagen::Primaerenergiefaktor(EBrennstoff BS) {
    return BS == EBrennstoff::Strom ? 3.0 : BS == EBrennstoff::Holz ? 0.2f : 1.1;
}

double CAnlagen::SolarpufferWaerme(double A) {
    return Tools::CTools::InterpoliereNachNutzflaeche(A, {11.3f, 8, 6}) * A;
}
double CAnlagen::SolarpufferHE(double A) {
    return Tools::CTools::InterpoliereNachNutzflaeche(A, {0.8f, 0.4f, 0.3f}) * A;
}

void CAnlagen::AnteileBereich(Bereiche& bereiche) {
    double others = 0;
    for (std::size_t i = 1; i < bereiche.size(); ++i) others += bereiche[i].Anteil;
    bereiche.at(0).Anteil = 1 - (others < 1 ? others : 0.9);
}

std::array<double, 2> CAnlagen::EnergienHeizung(const CHeizsystem& Bereich, double Waermebedarf, double Nutzflaeche) {
    const double energy = Bereich.Endenergie(Bereich.Anteil * Waermebedarf, Bereich.Anteil * Nutzflaeche);
    return {energy, energy * Primaerenergiefaktor(Bereich.Brennstoff)};
}

CAnlagen::Summen CAnlagen::Energien(const Bereiche& bereiche, double Waermebedarf, double Nutzflaeche) {
    Summen sums;
    for (const CHeizsystem& branch : bereiche) {
        const auto [energy, primary] = EnergienHeizung(branch, Waermebedarf, Nutzflaeche);
        sums.Endenergie += energy;
        sums.Hilfsenergie += branch.Hilfsenergie(branch.Anteil * Nutzflaeche);
        sums.Gutschriften += branch.Gutschrift(branch.Anteil * Nutzflaeche);
        sums.Primaerenergie += primary;
    }
    return sums;
}

CAnlagen::EnergieContainer CAnlagen::Endenergiebedarf(double WWWaermebedarf, double HZWaermebedarf,
                                                      double Nutzflaeche) {
    return Energiebedarf(WWWaermebedarf, HZWaermebedarf, Nutzflaeche, ETypEnergiebedarf::End);
}
CAnlagen::EnergieContainer CAnlagen::Primaerenergiebedarf(double WWWaermebedarf, double HZWaermebedarf,
                                                          double Nutzflaeche) {
    return Energiebedarf(WWWaermebedarf, HZWaermebedarf, Nutzflaeche, ETypEnergiebedarf::Primaer);
}

// Energy that insulated pipes and hydraulic balancing save, in kWh per year.
double CAnlagen::Abzug(double Nutzflaeche) const {
    double saved = 0;
    if (Data->Building->HasPipeInsulation) saved += Data->Config.Number("PipeInsulation") * Nutzflaeche;
    if (Data->Building->HasHydraulicCompensation) {
        const int year = Data->HeatingDevice->YearOfConstruction;
        saved += Data->Config.Number(year <= 1977   ? "HydraulicCompensationTo1977"
                                     : year <= 1994 ? "HydraulicCompensation1978To1994"
                                                    : "HydraulicCompensationFrom1995") *
                 Nutzflaeche;
    }
    return saved;
}

CAnlagen::EnergieContainer CAnlagen::Energiebedarf(double WWWaermebedarf, double HZWaermebedarf, double Nutzflaeche,
                                                   ETypEnergiebedarf Typ) {
    const double A = Nutzflaeche;
    for (Bereiche* bereiche : {&Warmwasserbereiche, &Heizungsbereiche, &Lueftungsbereiche}) AnteileBereich(*bereiche);

    double hotWater = WWWaermebedarf / 1000;
    if (Solarpuffer) hotWater -= SolarpufferWaerme(A);
    Summen WW = Energien(Warmwasserbereiche, hotWater, A);
    if (Solarpuffer) WW.Hilfsenergie += SolarpufferHE(A);

    // Hot water and ventilation give off heat in the rooms, which reduces the heating demand. Such credits of solar and
    // additional heating reduce what the main generator has to deliver.
    double heating = HZWaermebedarf / 1000;
    const Summen L = Energien(Lueftungsbereiche, heating, A);
    heating -= WW.Gutschriften + L.Gutschriften;

    const CHeizsystem& generator = Heizungsbereiche.front();
    Bereiche solar, additional;
    for (std::size_t i = 1; i < Heizungsbereiche.size(); ++i)
        (Heizungsbereiche[i].Brennstoff == EBrennstoff::Keiner ? solar : additional).push_back(Heizungsbereiche[i]);
    const Summen S = Energien(solar, heating, A);
    const Summen Z = Energien(additional, heating - S.Gutschriften, A);
    const Summen M = Energien({generator}, heating - S.Gutschriften - Z.Gutschriften, A);
    const Summen H = Energien(Heizungsbereiche, heating, A);

    const double saved = Abzug(A);
    const bool countsSolar = Data->Config.Exactly<bool>("SolarEnergyShareInEnergyDemand");
    const bool central = Data->WaterData->IsCentral;
    EnergieContainer result;
    if (Typ == ETypEnergiebedarf::Primaer) {
        // Auxiliary energy is electricity, whose primary energy factor is 3.
        const double savedPrimary = saved * Primaerenergiefaktor(generator.Brennstoff);
        result.Gesamt = L.Primaerenergie + ((WW.Primaerenergie + H.Primaerenergie) - savedPrimary) +
                        3 * (L.Hilfsenergie + (WW.Hilfsenergie + H.Hilfsenergie));
        if (!countsSolar) result.Gesamt -= S.Primaerenergie;
        result.Heizung = (M.Primaerenergie - savedPrimary) +
                         3 * (L.Hilfsenergie + (M.Hilfsenergie + S.Hilfsenergie + Z.Hilfsenergie));
        if (central) result.Heizung = (WW.Primaerenergie + 3 * WW.Hilfsenergie) + result.Heizung;
        result.Solar = S.Primaerenergie;
        result.ZusatzHeizung = Z.Primaerenergie;
    } else {
        result.Gesamt = WW.Hilfsenergie +
                        (WW.Endenergie + (L.Hilfsenergie + (L.Endenergie + (H.Hilfsenergie + (H.Endenergie - saved)))));
        if (!countsSolar) result.Gesamt -= S.Endenergie;
        result.Heizung = (M.Endenergie - saved) + M.Hilfsenergie + L.Hilfsenergie + S.Hilfsenergie + Z.Hilfsenergie;
        if (central) result.Heizung = (WW.Endenergie + WW.Hilfsenergie) + result.Heizung;
        result.Solar = S.Endenergie;
        result.ZusatzHeizung = Z.Endenergie;
    }
    return result;
}

}
