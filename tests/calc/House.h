#pragma once

#include "calc/CGebaeudeData.h"

// Input for an energy calculation: a detached house with two storeys of 108 m², solid walls, an unheated roof space and
// cellar, and a gas boiler that also heats the water. A test changes the values that it is about, then calculates with
// Measured(), which adds the geometry.
struct House {
    using CHeatingData = Tavun::Data::Gebauede::CHeatingData;

    Tavun::Data::Gebauede::CGebaeudeData Request;

    House() {
        using namespace Tavun::Data::Gebauede;
        Request.Building = CDataBuilding{.BasicFloorArea = 108,
                                         .HeatedFloorArea = 216,
                                         .UseableFloorArea = 150,
                                         .DemandToConsumptionFactor = 1,
                                         .DemandToConsumptionFactorPrimary = 1,
                                         .DemandToConsumptionFactorAdditional = 1,
                                         .LocationType = 1,
                                         .StoreyCount = 2,
                                         .YearOfConstruction = 1970,
                                         .RoofAreaExists = true,
                                         .VentilationHeatRecoveryYOC = 2009};
        Request.BuildingAddress = CDataAddress();
        Request.BuildingStoreyGround = CStoreyData{
            .ConstructionWall = 1, .ConstructionCeilling = 1, .ConstructionFloor = 1, .InsulationWindow = 2};
        Request.BuildingStoreyRoofArea = CStoreyData{.ConstructionCeilling = 1};
        Request.UpperHeatedStorey = Request.LowerHeatedStorey = Request.BuildingStoreyGround;
        Request.HeatingDevice =
            CHeatingData{.YearOfConstruction = 1990, .IsCentral = true, .Source = CHeatingData::SourceType::Gas};
        Request.WaterData = CHotWaterData{.IsCentral = true};
    }

    const Tavun::Data::Gebauede::CGebaeudeData& Measured() {
        Request.Building->Geometrie = Tavun::Geometrie::CGeometrie(Request);
        return Request;
    }
};
