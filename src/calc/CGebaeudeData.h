#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/DateTime.h"
#include "calc/CGeometrie.h"
#include "calc/Config.h"
#include "calc/Given.h"

// The request of an energy calculation: one building, its plant, and the measures to price. The caller fills it and
// hands it to a run. Nothing is checked, and nothing that is missing is made up. Areas in m², specific energies in kWh
// for each m² of useful area and year.

namespace Tavun::Data {

struct CData {
    bool UseDefaults = false;
    Tavun::Config Config;

    // Values of storeys as texts, for loadInsulationData: "ST_1_OU_ITH" has the thicknesses of the wall of storey "1".
    std::map<std::string, std::vector<std::string>> Arrays;
    std::vector<std::string> GetArrayVal(const std::string& key) const;
};

}

namespace Tavun::Data::Gebauede {

struct CDataOwner {
    std::string Company, FirstName, LastName, PostCode, City, StreetName, StreetNumber, Phone, Fax, Email;
};

struct CDataAddress {
    std::string PostCode, City, StreetName, StreetNumber;
};

struct CDataBuilding {
    double BasicFloorArea = 0;  // of one storey
    double HeatedFloorArea = 0;
    double UseableFloorArea = 0;  // for the consumption; the demand takes that of the geometry

    // Computed demand by measured consumption: of the whole building, its main generator and the additional ones. Where
    // 1 stands and there is a consumption, the calculation of the demand enters the factor.
    double DemandToConsumptionFactor = 0;
    double DemandToConsumptionFactorPrimary = 0;
    double DemandToConsumptionFactorAdditional = 0;
    double DraftConsumption = 0, DraftConsumptionPrimary = 0, DraftConsumptionAdditional = 0;
    double DraftDemand = 0, DraftDemandPrimary = 0, DraftDemandAdditional = 0;

    int Type = 0;
    int LocationType = 0;  // 1 detached, 2 at the end of a row, 3 within it
    int StoreyCount = 0;   // full storeys
    int YearOfConstruction = 0;
    bool UpperFloorExists = false;
    bool RoofAreaExists = false;  // otherwise the roof is flat
    bool RoofAreaIsHeated = false;
    bool BasementExists = false;
    bool BasementIsHeated = false;
    bool CalculateInvestmentCosts = false;  // of all measures to envelope and plant, whatever the request selects
    bool HasVentilationHeatRecovery = false;
    bool HasHydraulicCompensation = false;
    bool HasPipeInsulation = false;
    int VentilationHeatRecoveryYOC = 0;
    int VentilationHeatRecoveryType = 0;  // its ducts run through: 0 the roof space, 1 the cellar, else heated rooms
    bool IsVariant = false;               // a condensing boiler then counts as new

    Given<Tavun::Geometrie::CGeometrie> Geometrie;  // made from the request, last
};

struct CInsulationData {
    double Thickness = 0;  // in m; 0: as usual for the type
    double UValue = 0;
    int Type = 0;  // 0: no insulation
};

// Constructions are numbers of EBauweise, the window is one of EFenstertyp.
struct CStoreyData {
    std::vector<CInsulationData> InsulationWall;
    int ConstructionWall = 0;
    std::vector<CInsulationData> InsulationCeilling;
    int ConstructionCeilling = 0;
    std::vector<CInsulationData> InsulationFloor;
    int ConstructionFloor = 0;
    int InsulationWindow = 0;
    bool isHeated = false;

    // Takes all insulation from the values of the request that begin with the key of this storey.
    void loadInsulationData(const CData& request, const std::string& storey);
};

struct CHeatingData {
    enum class SourceType {
        None,
        Oil,
        Gas,
        Coal,
        Wood,
        Electricity,
        Solar,
        Wind,
        Geothermal,
        AtmosphericAir,
        GroundWater,
        GroundSoil,
        WoodPellets
    };
    enum class DeviceType { Boiler, HeatPump };
    enum class StateType { Solid, Liquid, Gaseous, Pellets };

    int YearOfConstruction = 0;
    bool IsCentral = false;  // otherwise there are stoves in the rooms
    bool IsAdditional = false;
    double Consumption = 0;  // during the period, in the unit of the fuel
    double FuelPrice = 0;
    DateTime ConsumptionStart, ConsumptionEnd;
    double NominalPower = 0;  // in kW
    bool IsCondensing = false, IsLowTemperature = false, IsConstant = false;
    bool NewBurner = false;  // a boiler then counts as new
    SourceType Source = SourceType::None;
    SourceType HeatSource = SourceType::None;  // of a heat pump
    double HeatingShare = 0;                   // of an additional generator; 0: the usual one
    DeviceType Type = DeviceType::Boiler;
    StateType State = StateType::Solid;

    double GetCo2Factor(const Config& config) const;
};

struct CHotWaterData {
    int HeaterType = 0;  // a number of EWarmwasser
    bool IsCentral = false;
    bool HasCirculation = false;
    bool HasSolarSupport = false;
    bool HasOtherSupport = false;
};

struct CGebaeudeData : CData {
    Given<CDataAddress> BuildingAddress;
    Given<CDataOwner> BuildingOwner;
    Given<CDataBuilding> Building;
    Given<CStoreyData> BuildingStoreyRoofArea, BuildingStoreyUpperFloor, BuildingStoreyBasement, BuildingStoreyGround;
    Given<CStoreyData> UpperHeatedStorey, LowerHeatedStorey;  // two of these four
    Given<CHeatingData> HeatingDevice;
    std::vector<CHeatingData> HeatingAdditional;
    Given<CHotWaterData> WaterData;
    int Investment = 0;  // the measures to price, as bits of EMassnahme
    double FuelPrice = 0;
};

}
