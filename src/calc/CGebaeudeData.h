#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/DateTime.h"
#include "calc/CGeometrie.h"
#include "calc/Config.h"
#include "calc/SharedRecord.h"

// The request of an energy calculation: one building, its plant, and the measures to price. The caller fills it and
// hands it to a CVorgang. Values are neither checked nor completed. A copy of a request shares its records, so each
// variant of a building needs a request that is filled anew. Areas are in m², specific energies in kWh per m² of useful
// area and year.

namespace Tavun::Data {

struct CData {
    bool UseDefaults = false;
    Tavun::Config Config;

    // Insulation layers as texts, for loadInsulationData(): "ST_1_OU_ITH" has their thicknesses in the outside wall of
    // storey "1".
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
    double UseableFloorArea = 0;  // for the consumption; the demand uses CGeometrie::NutzflaecheEnEV()

    // Calculated demand divided by measured consumption: for the whole plant, the main generator and the additional
    // generators. The calculation of the demand replaces a factor of 1 if DraftConsumption has a value.
    double DemandToConsumptionFactor = 0;
    double DemandToConsumptionFactorPrimary = 0;
    double DemandToConsumptionFactorAdditional = 0;
    // Measured consumption, and the demand to compare it with. Without DraftDemand, the calculated demand is used.
    double DraftConsumption = 0, DraftConsumptionPrimary = 0, DraftConsumptionAdditional = 0;
    double DraftDemand = 0, DraftDemandPrimary = 0, DraftDemandAdditional = 0;

    int Type = 0;
    int LocationType = 0;  // 1 detached, 2 end of terrace, 3 mid-terrace
    int StoreyCount = 0;   // full storeys
    int YearOfConstruction = 0;
    bool UpperFloorExists = false;
    bool RoofAreaExists = false;  // otherwise the roof is flat
    bool RoofAreaIsHeated = false;
    bool BasementExists = false;
    bool BasementIsHeated = false;
    bool CalculateInvestmentCosts = false;  // price all measures up to WoodBurningStove instead of those in Investment
    bool HasVentilationHeatRecovery = false;
    bool HasHydraulicCompensation = false;
    bool HasPipeInsulation = false;
    int VentilationHeatRecoveryYOC = 0;
    int VentilationHeatRecoveryType = 0;  // where the ducts run: 0 roof space, 1 cellar, else heated rooms
    bool IsVariant = false;               // a condensing boiler counts as new in a variant

    SharedRecord<Tavun::Geometrie::CGeometrie> Geometrie;  // made from the request once all else is filled in
};

struct CInsulationData {
    double Thickness = 0;  // in m; 0: the usual thickness
    double UValue = 0;
    int Type = 0;  // 0: no insulation, 1: thin, 2: medium, 3: thick
};

// Insulation and constructions of a storey. ConstructionWall, -Ceilling and -Floor are values of EBauweise,
// InsulationWindow is one of EFenstertyp.
struct CStoreyData {
    std::vector<CInsulationData> InsulationWall;
    int ConstructionWall = 0;
    std::vector<CInsulationData> InsulationCeilling;
    int ConstructionCeilling = 0;
    std::vector<CInsulationData> InsulationFloor;
    int ConstructionFloor = 0;
    int InsulationWindow = 0;
    bool isHeated = false;

    // Fills the three insulations from request.Arrays, for the storey with this key.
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
    bool IsCentral = false;  // otherwise each room has its stove
    bool IsAdditional = false;
    double Consumption = 0;  // from ConsumptionStart to ConsumptionEnd, in the unit of the fuel
    double FuelPrice = 0;
    DateTime ConsumptionStart, ConsumptionEnd;
    double NominalPower = 0;  // in kW
    bool IsCondensing = false, IsLowTemperature = false, IsConstant = false;
    bool NewBurner = false;  // a boiler with a new burner counts as new
    SourceType Source = SourceType::None;
    SourceType HeatSource = SourceType::None;  // of a heat pump
    double HeatingShare = 0;                   // of an additional generator, 0 to 1; 0: a tenth
    DeviceType Type = DeviceType::Boiler;
    StateType State = StateType::Solid;

    double GetCo2Factor(const Config& config) const;
};

struct CHotWaterData {
    int HeaterType = 0;  // a value of EWarmwasser
    bool IsCentral = false;
    bool HasCirculation = false;
    bool HasSolarSupport = false;
    bool HasOtherSupport = false;
};

struct CGebaeudeData : CData {
    SharedRecord<CDataAddress> BuildingAddress;
    SharedRecord<CDataOwner> BuildingOwner;
    SharedRecord<CDataBuilding> Building;
    SharedRecord<CStoreyData> BuildingStoreyRoofArea, BuildingStoreyUpperFloor, BuildingStoreyBasement,
        BuildingStoreyGround;
    SharedRecord<CStoreyData> UpperHeatedStorey,
        LowerHeatedStorey;  // may share the records of the BuildingStorey fields
    SharedRecord<CHeatingData> HeatingDevice;
    std::vector<CHeatingData> HeatingAdditional;
    SharedRecord<CHotWaterData> WaterData;
    int Investment = 0;  // the measures to price, as bits of EMassnahme
    double FuelPrice = 0;
};

}
