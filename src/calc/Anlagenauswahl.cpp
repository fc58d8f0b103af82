#include <algorithm>
#include <limits>

#include "calc/BedarfVorgang.h"

// The part of CVorgang that selects the characteristic values for the plant of a building, by kind and by age.

namespace Tavun::Bedarf::Berechnung {

namespace {

using Anlage::CHeizsystem;
using Kennwerte = Anlage::sProzessbereichsKennwerte;
using Data::Gebauede::CHeatingData;

constexpr int NO_LAST_YEAR = std::numeric_limits<int>::max();

// The entry that applies to a year. Each entry applies up to and including its own year; the last one must have
// NO_LAST_YEAR.
template <class T = Kennwerte>
T ByAge(int year, std::initializer_list<std::pair<int, T>> ages) {
    return std::ranges::lower_bound(ages, year, {}, &std::pair<int, T>::first)->second;
}

// Characteristic values of the main heat generator, for heating and for hot water.
struct Generator {
    Kennwerte Heating, HotWater;
    EBrennstoff HotWaterFuel;
};

Generator HeatPump(const CHeatingData& device, const Anlage::CAnlagenKennwerte& AK) {
    using enum CHeatingData::SourceType;
    switch (device.HeatSource) {
        case GroundSoil: return {AK.Data7162WPErde, AK.Data6122WPErde, EBrennstoff::Strom};
        case GroundWater: return {AK.Data7172WPWasser, AK.Data6132WPWasser, EBrennstoff::Strom};
        case AtmosphericAir: return {AK.Data7152WPLuft, AK.Data6112WPLuft, EBrennstoff::Strom};
        default: return {AK.DataNull, {}, EBrennstoff::Strom};
    }
}

Generator Boiler(const CHeatingData& device, bool isVariant, const Anlage::CAnlagenKennwerte& AK) {
    using enum CHeatingData::SourceType;
    if (device.Source == WoodPellets) return {AK.Data0000Holzpelletofen, AK.DataNull, EBrennstoff::Holz};

    const EBrennstoff fuel = device.Source == Gas ? EBrennstoff::Gas : EBrennstoff::Oel;
    int year = device.NewBurner ? NO_LAST_YEAR : device.YearOfConstruction;
    if (device.IsCondensing) {
        if (isVariant) year = NO_LAST_YEAR;
        return ByAge<Generator>(year, {{1986, {AK.Data7121BWKessel(), AK.Data6101BWKessel(), fuel}},
                                       {1994, {AK.Data7122BWKessel(), AK.Data6102BWKessel(), fuel}},
                                       {1998, {AK.Data7123BWKessel(), AK.Data6103BWKessel(), fuel}},
                                       {NO_LAST_YEAR, {AK.Data7124BWKessel(), AK.Data6104BWKessel(), fuel}}});
    }
    if (device.IsLowTemperature)
        return ByAge<Generator>(year, {{1986, {AK.Data7111NTKessel(), AK.Data6091NTKessel(), fuel}},
                                       {1994, {AK.Data7112NTKessel(), AK.Data6092NTKessel(), fuel}},
                                       {NO_LAST_YEAR, {AK.Data7113NTKessel(), AK.Data6093NTKessel(), fuel}}});
    return ByAge<Generator>(year, {{1986, {AK.Data7101KTKessel(), AK.Data6081KTKessel(), fuel}},
                                   {1994, {AK.Data7102KTKessel(), AK.Data6082KTKessel(), fuel}},
                                   {NO_LAST_YEAR, {AK.Data7103KTKessel(), AK.Data6083KTKessel(), fuel}}});
}

Generator MainGenerator(const Data::Gebauede::CGebaeudeData& request, const Anlage::CAnlagenKennwerte& AK) {
    const CHeatingData& device = *request.HeatingDevice;
    switch (device.Type) {
        case CHeatingData::DeviceType::HeatPump: return HeatPump(device, AK);
        case CHeatingData::DeviceType::Boiler: return Boiler(device, request.Building->IsVariant, AK);
    }
    return {AK.DataNull, {}, EBrennstoff::Keiner};
}

EBrennstoff FuelOf(CHeatingData::SourceType source) {
    using enum CHeatingData::SourceType;
    switch (source) {
        case Gas: return EBrennstoff::Gas;
        case Wood:
        case WoodPellets: return EBrennstoff::Holz;
        case Electricity: return EBrennstoff::Strom;
        default: return EBrennstoff::Oel;
    }
}

// Distribution values for stoves and water heaters in the rooms themselves, which have short pipes.
Kennwerte Decentral(int year, const Anlage::CAnlagenKennwerte& AK) {
    return ByAge(year, {{1994, AK.Data6031VerteilungWWDezentral}, {NO_LAST_YEAR, AK.Data6032VerteilungWWDezentral}});
}

}

void CVorgang::SetzeHeizung(bool Zentral, bool Zusatz, EBrennstoff BSZusatz, double AnteilZusatz, bool Solar) {
    const auto& AK = Gebaeude->AK;
    const int year = Data->Building->YearOfConstruction;
    CHeizsystem main{.pkErzeuger = AK.Data0000Einzelofen,
                     .pkSpeicherung = AK.DataNull,
                     .pkVerteilung = Decentral(year, AK),
                     .pkUebergabe = AK.DataNull,
                     .Brennstoff = FuelOf(Data->HeatingDevice->Source)};
    if (Zentral) {
        main.pkErzeuger = MainGenerator(*Data, AK).Heating;
        main.pkVerteilung = ByAge(year, {{1978, AK.Data7031ZentralVerteilung},
                                         {1994, AK.Data7033ZentralVerteilung},
                                         {NO_LAST_YEAR, AK.Data7034ZentralVerteilung}});
        main.pkUebergabe = AK.Data7010ZentralHThermostat;
    }
    auto& branches = Gebaeude->Anlagen.Heizungsbereiche;
    branches.push_back(main);
    if (Solar) branches.push_back({AK.DataNull, AK.DataNull, AK.DataNull, AK.DataNull, 0.15f, EBrennstoff::Keiner});
    if (Zusatz)
        branches.push_back({AK.Data0000Einzelofen, AK.DataNull, AK.DataNull, AK.DataNull, AnteilZusatz, BSZusatz});
}

void CVorgang::SetzeWarmwasser(EWarmwasser WW, bool Zirkulation, bool Solarpuffer) {
    const auto& AK = Gebaeude->AK;
    const int year = Data->Building->YearOfConstruction, deviceYear = Data->HeatingDevice->YearOfConstruction;
    CHeizsystem branch{.pkSpeicherung = AK.DataNull, .pkVerteilung = Decentral(year, AK), .pkUebergabe = AK.DataNull};
    switch (WW) {
        case EWarmwasser::Heizkessel: {
            const Generator generator = MainGenerator(*Data, AK);
            branch.pkErzeuger = generator.HotWater;
            branch.Brennstoff = generator.HotWaterFuel;
            // In houses built up to 1978 the pipes are as old as the house, in newer ones as old as the generator.
            const int pipes = year <= 1978 ? year : std::max(deviceYear, 1979);
            branch.pkVerteilung = Zirkulation
                                      ? ByAge(pipes, {{1978, AK.Data6011VerteilungWWZentralZirkulation},
                                                      {1994, AK.Data6013VerteilungWWZentralZirkulation},
                                                      {NO_LAST_YEAR, AK.Data6014VerteilungWWZentralZirkulation}})
                                      : ByAge(pipes, {{1978, AK.Data6021VerteilungWWZentral},
                                                      {1994, AK.Data6023VerteilungWWZentral},
                                                      {NO_LAST_YEAR, AK.Data6024VerteilungWWZentral}});
            break;
        }
        case EWarmwasser::Elektrospeicher:
            branch.pkErzeuger = AK.Data6190ElektroKleinspeicher;
            branch.pkSpeicherung = AK.Data6070ElektroKleinspeicher;
            branch.Brennstoff = EBrennstoff::Strom;
            break;
        case EWarmwasser::Gasdurchlauferhitzer:
            branch.pkErzeuger =
                ByAge(deviceYear, {{1994, AK.Data6211GasDurchlauf}, {NO_LAST_YEAR, AK.Data6212GasDurchlauf}});
            branch.Brennstoff = EBrennstoff::Gas;
            break;
        case EWarmwasser::Therme:
            branch.pkErzeuger = ByAge(deviceYear, {{1994, AK.Data6171Therme}, {NO_LAST_YEAR, AK.Data6172Therme}});
            branch.pkVerteilung = ByAge(year, {{1978, AK.Data6021VerteilungWWZentral},
                                               {1994, AK.Data6023VerteilungWWZentral},
                                               {NO_LAST_YEAR, AK.Data6024VerteilungWWZentral}});
            branch.Brennstoff = EBrennstoff::Gas;
            break;
        default: branch.pkSpeicherung = {};
    }
    Gebaeude->Anlagen.Warmwasserbereiche.push_back(branch);
    Gebaeude->Anlagen.Solarpuffer = WW == EWarmwasser::Heizkessel && Solarpuffer;
}

// Every building is calculated with a ventilation unit, whether it has one or not.
void CVorgang::SetzeLueftungsanlage() {
    const auto& AK = Gebaeude->AK;
    const int year = Data->Building->VentilationHeatRecoveryYOC;
    Kennwerte ducts = AK.DataLueft8031WaermeRueckVerteilungHuelle;
    if (Data->Building->VentilationHeatRecoveryType == 0)
        ducts = ByAge(year, {{1978, AK.DataLueft80321WaermeRueckVerteilungDach},
                             {1994, AK.DataLueft80322WaermeRueckVerteilungDach},
                             {NO_LAST_YEAR, AK.DataLueft80323WaermeRueckVerteilungDach}});
    if (Data->Building->VentilationHeatRecoveryType == 1)
        ducts = ByAge(year, {{1978, AK.DataLueft80331WaermeRueckVerteilungKeller},
                             {1994, AK.DataLueft80332WaermeRueckVerteilungKeller},
                             {NO_LAST_YEAR, AK.DataLueft80333WaermeRueckVerteilungKeller}});
    Gebaeude->Anlagen.Lueftungsbereiche.push_back(
        {.pkErzeuger = ByAge(year, {{1989, AK.DataLueft8051WaermeRueck},
                                    {1994, AK.DataLueft8052WaermeRueck},
                                    {NO_LAST_YEAR, AK.DataLueft8053WaermeRueck}}),
         .pkSpeicherung = AK.DataNull,
         .pkVerteilung = ducts,
         .pkUebergabe = AK.DataNull,
         .Brennstoff = EBrennstoff::Strom});
}

}
