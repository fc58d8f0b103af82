#include "calc/Config.h"

#include <cmath>

#include "base/Numbers.h"

namespace Tavun {

namespace {

const std::map<std::string, Config::Value, std::less<>> DEFAULTS{
    // The web service for calculations. It also reads "Secret", which has no default: its operator enters it.
    {"Version", "standard"},
    {"RequireKey", true},

    // The web service for climate factors
    {"Klimadaten_Hostname", "localhost"},
    {"Klimadaten_Port", 82},

    // Mails to customers. The operator enters sender and recipient.
    {"SendCustomerMail", false},
    {"MailTemplate", "templates/mail_global.tmpl"},
    {"MailTemplateAdmin", "templates/mail_admin.tmpl"},
    {"MailTemplateUser", "templates/mail_user.tmpl"},
    {"MailSubject", "Anfrage aus dem Online-Pravik"},
    {"MailSubjectUser", "Ihre Kontaktanfrage über den Online-Pravik"},
    {"MailTo", ""},
    {"MailFrom", ""},
    {"MailFromName", ""},
    {"MailAsHtml", true},
    {"MailSmtp", "localhost"},
    {"MailSmtpPort", 25},
    {"MailSmtpUser", ""},
    {"MailSmtpPass", ""},

    // Heating values, in kWh per unit in which the consumption of the fuel is entered
    {"Heizwert_Heizoel", 10.08},
    {"Heizwert_Erdgas", 10.47},
    {"Heizwert_Holz", 2100.0},
    {"Heizwert_Holzpellets", 4.9},
    {"Heizwert_Strom", 1.0},

    // CO2 in kg per kWh of primary energy, by the name of the CHeatingData::SourceType
    {"Co2_Oil", 0.302},
    {"Co2_Gas", 0.24},
    {"Co2_Wood", 0.014},
    {"Co2_WoodPellets", 0.045},
    {"Co2_Electricity", 0.605},

    // Prices of fuels
    {"PreisHeizoel", 59.66},
    {"PreisErdgas", 5.59},
    {"PreisErdgasgrund", 180.37},

    // Power of the smallest new condensing boiler, in kW
    {"LeistungBrennwertkessel", 17},

    // Prices of measures; names that begin with Price and end in Qm: per m²
    {"PriceInsulationRoofQm", 185.0},
    {"PriceInsulationOutsideWallQm", 100.0},
    {"PriceInsulationBasementQm", 20.0},
    {"PriceInsulationCeillingQm", 30.0},
    {"PriceInsulationWindowDoubleGlazedQm", 275.0},
    {"PriceInsulationWindowHeatAbsorbingDoubleGlazedQm", 290.0},
    {"PriceInsulationWindowHeatAbsorbingTrippleGlazedQm", 350.0},
    {"PriceHeatingCondensingBoiler", 6200.0},
    {"PriceHeatingCondensingBoilerToOil", 4200.0},
    {"PriceNewHeatingGas", 5500.0},
    {"PriceNewHeatingGasSwitch", 6500.0},
    {"PriceNewHeatingWoodPellets", 10200.0},
    {"PriceNewHeatingWoodPelletsSwitch", 6500.0},
    {"PriceNewHeatingHeatpipeSoil", 10200.0},
    {"PriceNewHeatingHeatpipeSoilSwitch", 6500.0},
    {"PriceNewHeatingHeatpipeWater", 10200.0},
    {"PriceNewHeatingHeatpipeWaterSwitch", 6500.0},
    {"PriceNewHeatingHeatpipeAir", 10200.0},
    {"PriceNewHeatingHeatpipeAirSwitch", 6500.0},
    {"PriceHeatingSolarSupport", 12000.0},
    {"PriceDrinkingWaterSolarSupport", 7000.0},
    {"SolarSupportFlatMaxQm", 120.0},
    {"SolarSupportFlatFactor", 0.9},
    {"PriceVentilationHeatRejectionQm", 50.0},
    {"PriceWoodBurningStove", 2800.0},
    {"PriceHydraulicCompensationQm", 3.33},
    {"PricePipeInsulation", 500.0},

    // Logs of the web service
    {"Debug", false},
    {"LogEnabled", false},
    {"LogLevel", 0},
    {"LogMethod", "file"},
    {"LogFile", "logfiles/log.txt"},
    {"LogFileError", "logfiles/log_error.txt"},

    // Savings in kWh per m² and year: hydraulic balancing, by year of the heat generator, and insulated pipes
    {"HydraulicCompensationTo1977", 2.0},
    {"HydraulicCompensation1978To1994", 5.0},
    {"HydraulicCompensationFrom1995", 10.0},
    {"PipeInsulation", 5.0},

    // Whether the energy demand includes solar heat
    {"SolarEnergyShareInEnergyDemand", true},
    // Whether boilers have their PELLAN expenditure factors instead of the standard ones
    {"IsPELLAN", false},
};

double ToNumber(double value) { return value; }
double ToNumber(const std::string& text) { return Numbers::Parse<double>(text).value(); }

}

Config::Config() : Values(DEFAULTS) {}

double Config::Number(std::string_view key) const {
    const auto entry = Values.find(key);
    if (entry == Values.end()) return 0;
    return std::visit([](const auto& value) { return ToNumber(value); }, entry->second);
}

double Config::WholeNumber(std::string_view key) const { return std::nearbyint(Number(key)); }

std::string Config::Text(std::string_view key, std::string_view missing) const {
    const auto entry = Values.find(key);
    if (entry == Values.end()) return std::string(missing);
    const auto* text = std::get_if<std::string>(&entry->second);
    return text ? *text : Numbers::Stored(Number(key));
}

}
