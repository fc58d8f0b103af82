#include <gtest/gtest.h>

#include <cmath>

#include "House.h"
#include "calc/BedarfVorgang.h"

// The expected values were confirmed to the last digit by a second calculation, independent of this code.

using Tavun::Bedarf::Berechnung::CVorgang;
using Tavun::Data::Gebauede::CHeatingData;
using Tavun::Data::Gebauede::CHotWaterData;
using TavunCalcService::EnergyContainer;
using enum CHeatingData::SourceType;

#define VALUE(NAME) #NAME, &EnergyContainer::NAME

namespace {

EnergyContainer Calculate(House& house) {
    CVorgang run;
    run.Data = house.Measured();
    return run.BerechneErgebnis();
}

TEST(Demand, IsRightForTwoHousesInEveryValue) {
    // An end-of-terrace house: heated from cellar to roof, insulated, with solar heating and two stoves.
    House end;
    auto& old = *end.Request.Building;
    old.BasicFloorArea = 95;
    old.LocationType = 2;
    old.YearOfConstruction = 1965;
    old.RoofAreaIsHeated = old.BasementIsHeated = true;
    old.HasVentilationHeatRecovery = old.HasPipeInsulation = old.HasHydraulicCompensation = true;
    old.VentilationHeatRecoveryType = 2;
    old.DraftConsumption = 180, old.DraftConsumptionPrimary = 150, old.DraftConsumptionAdditional = 40;
    old.DraftDemandPrimary = 200;
    end.Request.BuildingStoreyRoofArea->ConstructionCeilling = 2;
    end.Request.BuildingStoreyRoofArea->InsulationCeilling = {{.Type = 2}, {.Thickness = 0.1}};
    auto& storey = *end.Request.BuildingStoreyGround;
    storey.InsulationCeilling = {{.Type = 3}};
    storey.InsulationWall = {{.Thickness = 0.1, .Type = 3}, {.Type = 1}};
    storey.ConstructionFloor = 2;
    storey.InsulationFloor = {{.Type = 4}};
    storey.InsulationWindow = 3;
    end.Request.HeatingDevice =
        CHeatingData{.YearOfConstruction = 1992, .IsCentral = true, .IsLowTemperature = true, .Source = Oil};
    end.Request.HeatingAdditional = {
        {.Source = Solar}, {.Source = Gas, .HeatingShare = 0.3}, {.Source = Wood, .HeatingShare = 0.2}};
    end.Request.WaterData = CHotWaterData{.IsCentral = true, .HasCirculation = true, .HasSolarSupport = true};

    // A mid-terrace house: five storeys under a flat roof, with a gas stove that covers 95 % of the heat demand, and a
    // heat pump.
    House middle;
    auto& young = *middle.Request.Building;
    young.BasicFloorArea = 140;
    young.StoreyCount = 5;
    young.LocationType = 3;
    young.YearOfConstruction = 1996;
    young.RoofAreaExists = false;
    young.HasHydraulicCompensation = true;
    young.VentilationHeatRecoveryYOC = 1992;
    young.VentilationHeatRecoveryType = 1;
    young.DraftDemand = 150, young.DraftConsumptionPrimary = 90;
    young.DemandToConsumptionFactorPrimary = 2, young.DemandToConsumptionFactorAdditional = 0.5;
    middle.Request.BuildingStoreyGround->InsulationWindow = 4;
    middle.Request.HeatingDevice = CHeatingData{.YearOfConstruction = 1977,
                                                .IsCentral = true,
                                                .Source = Electricity,
                                                .HeatSource = GroundWater,
                                                .Type = CHeatingData::DeviceType::HeatPump};
    middle.Request.HeatingAdditional = {
        {.Source = WoodPellets}, {.Source = Gas, .HeatingShare = 0.95}, {.Source = Solar}};
    middle.Request.WaterData->IsCentral = false;
    middle.Request.Config.Values["SolarEnergyShareInEnergyDemand"] = false;

    const struct {
        const char* name;
        double EnergyContainer::*value;
        double end, middle;
    } VALUES[] = {
        {VALUE(UseableFloorArea), 305.9953166879309, 604.7999971628187},
        {VALUE(UltimateEnergyDemand), 163.44281820370685, 61.94720667582101},
        {VALUE(UltimateEnergyDemandByConsumption), 180.0, 61.94720667582101},
        {VALUE(UltimateEnergyDemandHeating), 151.73743840878166, 2.710643530137656},
        {VALUE(UltimateEnergyDemandHeatingByConsumption), 113.80307880658624, 1.355321765068828},
        {VALUE(Co2EquivalentHeating), 53.83296634813557, 4.919818007199846},
        {VALUE(Co2EquivalentHeatingByConsumption), 40.374724761101675, 2.459909003599923},
        {VALUE(UltimateEnergyVolumeHeating), 4606.244595169697, 1639.3971993366674},
        {VALUE(UltimateEnergyVolumeHeatingByConsumption), 3454.683446377273, 819.6985996683337},
        {VALUE(UltimateEnergyDemandSolarHeating), 3.901793368337284, 5.6794145312066915},
        {VALUE(UltimateEnergyDemandSolarHeatingByMainConsumption), 4.297055165956399, 5.6794145312066915},
        {VALUE(UltimateEnergyDemandAdditionalHeating), 7.803586426587906, 53.954435902506916},
        {VALUE(UltimateEnergyDemandAdditionalHeatingByConsumption), 40.00000000000001, 107.90887180501383},
        {VALUE(UltimateEnergyDemandAdditionalHeatingByMainConsumption), 8.594109990413552, 53.954435902506916},
        {VALUE(Co2EquivalentAdditionalHeating), 0.3964221963778165, 16.914715655435916},
        {VALUE(Co2EquivalentAdditionalHeatingByConsumption), 2.0320000302791597, 33.82943131087183},
        {VALUE(Co2EquivalentAdditionalHeatingByMainConsumption), 0.2973166472833624, 8.457357827717958},
        {VALUE(UltimateEnergyVolumeAdditionalHeating), 1.1370766190025738, 3116.6802942461954},
        {VALUE(UltimateEnergyVolumeAdditionalHeatingByConsumption), 5.8284822226272555, 6233.360588492391},
        {VALUE(UltimateEnergyVolumeAdditionalHeatingByMainConsumption), 1.252265432460717, 3116.6802942461954},
        {VALUE(PrimaryEnergyDemand), 184.10754547114763, 83.32819181269988},
        {VALUE(ConsumptionFactor), 0.9080156566872603, 1},
        {VALUE(PrimaryConsumptionFactor), 1.3333333333333333, 2},
        {VALUE(AdditionalConsumptionFactor), 0.19508966066469763, 0.5},
        {VALUE(DemandEnhancement), 0, -58.70186221611933},
        {VALUE(ExteriorWallArea), 235.58181657066268, 205.1664562891441},
        {VALUE(RoofArea), 61.23853669527116, 9.563820938843108},
        {VALUE(TopFloorCeilingArea), 48.57465730366964, 140.00000208616254},
        {VALUE(BottomFloorCeilingArea), 95, 140},
        {VALUE(WindowArea), 41.472495515245264, 75.59999964535234},
        {VALUE(BuildingHeatingDemand), 16184856.279501457, 34390598.34739419},
        {VALUE(BuildingHotWaterDemand), 3824941.458599136, 7559999.9645352345},
    };
    const EnergyContainer first = Calculate(end), second = Calculate(middle);
    for (const auto& [name, value, ofEnd, ofMiddle] : VALUES) {
        EXPECT_EQ(first.*value, ofEnd) << name;
        EXPECT_EQ(second.*value, ofMiddle) << name;
    }
    EXPECT_FALSE(first.TavunInvestmentCosts);

    // The first calculation stores its consumption factor in the building, and the next one uses the stored factor,
    // whatever the consumption is by then.
    EXPECT_EQ(old.DemandToConsumptionFactor, first.ConsumptionFactor);
    old.DraftConsumption = 10;
    EXPECT_EQ(Calculate(end).ConsumptionFactor, first.ConsumptionFactor);
}

enum Kind { Constant, LowTemperature, Condensing };
CHeatingData Boiler(CHeatingData::SourceType source, Kind kind, int year, bool newBurner = false) {
    return {.YearOfConstruction = year,
            .IsCentral = true,
            .IsCondensing = kind == Condensing,
            .IsLowTemperature = kind != Constant,  // also for condensing boilers, as IsCondensing takes precedence
            .NewBurner = newBurner,
            .Source = source};
}
CHeatingData HeatPump(CHeatingData::SourceType source) {
    return {.YearOfConstruction = 1994,
            .IsCentral = true,
            .Source = Electricity,
            .HeatSource = source,
            .Type = CHeatingData::DeviceType::HeatPump};
}
CHeatingData Stoves(CHeatingData::SourceType source) { return {.YearOfConstruction = 1990, .Source = source}; }

TEST(Demand, DependsOnThePlantAndItsAge) {
    const struct {
        int built;
        CHeatingData device;
        CHotWaterData water;
        double demand, primary;
        bool isVariant = false;
    } PLANTS[] = {
        // heat pumps
        {1978, HeatPump(GroundSoil), {.HasCirculation = true}, 92.23881691042526, 276.71645073127576},
        {1979, HeatPump(GroundWater), {}, 50.577770635375074, 151.7333119061252},
        {1995, HeatPump(AtmosphericAir), {.HasCirculation = true}, 63.20999755507067, 189.62999266521206},
        {1994, HeatPump(Solar), {.HasCirculation = true}, 142.7175628870758, 428.15268866122744},
        // condensing boilers
        {1978, Boiler(Gas, Condensing, 1986), {}, 312.8511159523156, 354.75859555705233},
        {1979, Boiler(Gas, Condensing, 1987), {.HasCirculation = true}, 232.19292762356872, 267.32482515819197},
        {1995, Boiler(Oil, Condensing, 1995), {}, 155.34297911190873, 179.54881622927795},
        {1995, Boiler(Gas, Condensing, 1998), {.HasCirculation = true}, 155.73886523545136, 182.5250013298371},
        {1995, Boiler(Gas, Condensing, 1999), {}, 145.34162936692854, 168.5473315097998},
        {1970, Boiler(Gas, Condensing, 1990), {}, 280.25708832112184, 318.2048099613134, true},
        {1970, Boiler(Oil, Condensing, 1980, true), {}, 280.25708832112184, 318.2048099613134},
        // low temperature boilers
        {1970, Boiler(Oil, LowTemperature, 1986), {.HasCirculation = true}, 400.9810362216203, 454.24221821794964},
        {1970, Boiler(Gas, LowTemperature, 1994), {}, 333.66765429200007, 377.1265509297547, true},
        {1985, Boiler(Gas, LowTemperature, 1995), {}, 190.3367076985637, 218.57215447554896},
        {1985, Boiler(Gas, LowTemperature, 1980, true), {}, 195.58169697192028, 224.3416426762412},
        // constant temperature boilers
        {1970, Boiler(Coal, Constant, 1986), {}, 421.15269274767206, 473.89033003194436},
        {1970, Boiler(Gas, Constant, 1987), {.HasCirculation = true}, 468.2643280376816, 527.7236024146666},
        {1970, Boiler(Gas, Constant, 1995), {.HasCirculation = true}, 450.99190043828133, 508.553813654851},
        {1970, Boiler(Gas, Constant, 1986, true), {}, 377.38865652593734, 425.0495349866104},
        // pellet boiler and wood stoves
        {1970, Boiler(WoodPellets, Constant, 2000), {}, 399.43444369225534, 97.20233184086412},
        {1994, Stoves(Wood), {.HeaterType = 1}, 207.0203749977381, 97.40407542339736},
        {1995, Stoves(Wood), {.HeaterType = 1, .HasSolarSupport = true}, 185.4008476736912, 86.64017003452571},
        // water heaters independent of the boiler
        {1994, Boiler(Gas, Constant, 1994), {.HeaterType = 2}, 215.50915447667583, 246.07184593147227},
        {1995, Boiler(Gas, Constant, 1995), {.HeaterType = 2}, 182.24765448198502, 208.78384073588668},
        {1978, Boiler(Gas, Constant, 1994), {.HeaterType = 3}, 369.9727785584051, 417.08206922232506},
        {1979, Boiler(Gas, Constant, 1995), {.HeaterType = 3}, 258.58458287632305, 293.66469877060894},
        {1995, Boiler(Gas, Constant, 1995), {.HeaterType = 3}, 189.16354466596889, 216.77131993826887},
        {1970, Boiler(Gas, Constant, 1995), {.HeaterType = 4}, 330.6680448636223, 373.2967437575886},
        // solar support for hot water
        {1970, Boiler(Gas, Constant, 1995), {.HasSolarSupport = true}, 359.7008583880055, 407.0334306582511},
    };
    for (const auto& plant : PLANTS) {
        House house;
        house.Request.Building->YearOfConstruction = plant.built;
        house.Request.Building->IsVariant = plant.isVariant;
        house.Request.HeatingDevice = plant.device;
        house.Request.WaterData = plant.water;
        const EnergyContainer result = Calculate(house);
        EXPECT_EQ(result.UltimateEnergyDemand, plant.demand) << &plant - PLANTS;
        EXPECT_EQ(result.PrimaryEnergyDemand, plant.primary) << &plant - PLANTS;
    }
}

TEST(Demand, HasVentilationByAgeAndDucts) {
    const struct {
        int year, type;
        double credit, losses;  // heat recovered by the unit, heat lost in its ducts
    } UNITS[] = {
        {1978, 0, 16.7, 5.2}, {1979, 0, 16.7, 4.3}, {1995, 0, 13.5, 3.5}, {1978, 1, 16.7, 1.5},
        {1994, 1, 15.3, 1.2}, {1995, 1, 13.5, 1},   {1989, 2, 16.7, 0},   {1990, 3, 15.3, 0},
    };
    for (const auto& [year, type, credit, losses] : UNITS) {
        House house;
        house.Request.Building->VentilationHeatRecoveryYOC = year;
        house.Request.Building->VentilationHeatRecoveryType = type;
        CVorgang run;
        run.Data = house.Measured();
        run.BerechneErgebnis();
        const auto& branch = run.Gebaeude->Anlagen.Lueftungsbereiche.at(0);
        EXPECT_EQ(branch.pkErzeuger.Gutschrift(100), credit) << year;
        EXPECT_EQ(branch.pkVerteilung.Verluste(100), losses) << year;
    }
}

TEST(Demand, EndsWithAnErrorWhenSomethingIsMissing) {
    EXPECT_THROW(CVorgang().BerechneErgebnis(), std::logic_error);
    const std::function<void(House&)> GAPS[] = {
        [](House& house) { house.Request.HeatingDevice = {}; },
        [](House& house) { house.Request.WaterData = {}; },
        [](House& house) { house.Request.LowerHeatedStorey = {}; },
        [](House& house) { house.Request.Config.Values.erase("Heizwert_Erdgas"); },
        [](House& house) { house.Request.Config.Values["SolarEnergyShareInEnergyDemand"] = 1; },
    };
    for (const auto& leaveOut : GAPS) {
        House house;
        leaveOut(house);
        EXPECT_ANY_THROW(Calculate(house)) << &leaveOut - GAPS;
    }
}

TEST(Demand, PricesMeasures) {
    const double area = 186.6239991245269, windows = 23.327999890565863, walls = 211.8720062427521;
    const struct {
        int measures;
        CHeatingData device;
        double total;
    } REQUESTS[] = {
        {0x1, {}, 0},  // insulating the roof is free if the roof space is unheated
        {0x2, {}, 100 * walls},
        {0x4 | 0x8, {}, 20 * 108 + 30 * 108},
        {0x10 | 0x400, {}, 350 * windows},
        {0x10 | 0x20, {}, 290 * windows},
        {0x40 | 0x4000, {.Source = Oil}, 6200 + 4200},
        {0x40, {.Source = Gas}, 5500},
        {0x40, {.Source = Electricity, .HeatSource = GroundSoil}, 10200},
        {0x40, {.Source = Electricity, .HeatSource = Solar}, 0},
        {0x4000, {.Source = Oil}, 0},
        {0x80 | 0x100, {}, 12000 + 12000 / 120.0 * 0.9 * (area - 120)},
        {0x100, {}, 7000 + 7000 / 120.0 * 0.9 * (area - 120)},
        {0x200 | 0x800, {}, 50 * 108 * 2 + 2800},
        {0x1000 | 0x2000, {}, 3.33 * 216 + 500},
    };
    for (const auto& [measures, device, total] : REQUESTS) {
        House house;
        house.Request.Investment = measures;
        house.Request.HeatingDevice = device;
        const auto costs = Calculate(house).TavunInvestmentCosts;
        ASSERT_TRUE(costs);
        EXPECT_EQ(costs->TotalInvestmentCosts, total) << std::hex << measures;
        EXPECT_EQ(costs->InsulationWindowDoubleGlazed, measures & 0x10 ? 275 * windows : 0);
        EXPECT_EQ(costs->DrinkingWaterSolarSupport != 0, measures == 0x100);
        EXPECT_EQ(costs->InsulationRoofSqm, 185);
    }

    House house;
    // Prices all measures but hydraulic balancing, pipe insulation and the change to another fuel.
    house.Request.Building->CalculateInvestmentCosts = true;
    const auto costs = Calculate(house).TavunInvestmentCosts.value();
    EXPECT_EQ(costs.HeatingMainDevice, 5500);
    EXPECT_EQ(costs.WoodBurningStove, 2800);
    EXPECT_EQ(costs.HydraulicCompensation, 0);
    EXPECT_EQ(costs.DrinkingWaterSolarSupport, 0);

    house.Request.Config.Values["PriceInsulationRoofQm"] = 185;  // an int; prices must be of type double
    EXPECT_ANY_THROW(Calculate(house));
}

}
