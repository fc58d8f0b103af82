#include "calc/CGebaeudeData.h"

#include "base/Numbers.h"
#include "engine/base/EnumNames.h"

namespace Tavun::Data {

std::vector<std::string> CData::GetArrayVal(const std::string& key) const {
    const auto found = Arrays.find(key);
    return found == Arrays.end() ? std::vector<std::string>() : found->second;
}

namespace Gebauede {

namespace {

// The insulation layers of a building element: "OU", "CE" or "FL". Throws if a layer lacks its thickness or U-value.
std::vector<CInsulationData> loadInsulationObject(const CData& request, const std::string& storey,
                                                  const std::string& element) {
    const std::string key = "ST_" + storey + "_" + element;
    const auto types = request.GetArrayVal(key + "_ITY"), thicknesses = request.GetArrayVal(key + "_ITH"),
               uValues = request.GetArrayVal(key + "_IUV");
    std::vector<CInsulationData> layers;
    for (std::size_t i = 0; i < types.size(); ++i)
        layers.push_back({.Thickness = Numbers::Parse<double>(thicknesses.at(i)).value(),
                          .UValue = Numbers::Parse<double>(uValues.at(i)).value(),
                          .Type = Numbers::Parse<int>(types[i]).value()});
    return layers;
}

}

void CStoreyData::loadInsulationData(const CData& request, const std::string& storey) {
    InsulationWall = loadInsulationObject(request, storey, "OU");
    InsulationCeilling = loadInsulationObject(request, storey, "CE");
    InsulationFloor = loadInsulationObject(request, storey, "FL");
}

double CHeatingData::GetCo2Factor(const Config& config) const {
    return config.Exactly<double>("Co2_" + std::string(EnumNames::Name(Source)), 0);
}

}

}
