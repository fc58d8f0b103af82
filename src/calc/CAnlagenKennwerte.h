#pragma once

#include "calc/CHeizsystem.h"
#include "calc/Config.h"

namespace Tavun::Bedarf::Anlage {

// Characteristic values of all generators, storages, distribution and emission systems that a plant can consist of. The
// digits in a name are the number of the table in which the values are published.
struct CAnlagenKennwerte {
    using Kennwerte = sProzessbereichsKennwerte;

    // Whether boilers have their PELLAN expenditure factors instead of the standard ones.
    bool IsPELLAN = Config().Exactly<bool>("IsPELLAN", false);

    // The columns are losses, auxiliary energy, heat credit and expenditure factor, each at 150, 500 and 2500 m² of
    // useful area. The suffix f is intended: results depend on these numbers being rounded to single precision.
    // clang-format off

    // Heating: generators
    Kennwerte Data7152WPLuft         {{}, {},                 {}, {0.39, 0.39, 0.39}};
    Kennwerte Data7162WPErde         {{}, {1.2, 1, 0.9},      {}, {0.27, 0.27, 0.27}};
    Kennwerte Data7172WPWasser       {{}, {1.9, 1.7, 1.5},    {}, {0.23, 0.23, 0.23}};
    Kennwerte Data7151WPLuft         {{}, {},                 {}, {0.41, 0.41, 0.41}};
    Kennwerte Data7161WPErde         {{}, {1.2, 1, 0.9},      {}, {0.33, 0.33, 0.33}};
    Kennwerte Data7171WPWasser       {{}, {1.9, 1.7, 1.5},    {}, {0.27, 0.27, 0.27}};
    Kennwerte Data0000Holzpelletofen {{}, {1.84, 1.65, 1.65}, {}, {1.49f, 1.45f, 1.45f}};
    Kennwerte Data0000Einzelofen     {{}, {},                 {}, {1.5, 1.5, 1.5}};

    // Heating: distribution, by age of the building, and emission
    Kennwerte Data7031ZentralVerteilung  {{75.1f, 43.5f, 32.7f}, {2.3, 1, 0.5},   {}, {}};
    Kennwerte Data7033ZentralVerteilung  {{20.2f, 13.8f, 11.6f}, {1.9, 0.8, 0.4}, {}, {}};
    Kennwerte Data7034ZentralVerteilung  {{9.3f, 5.4f, 4.1f},    {1.6, 0.7, 0.3}, {}, {}};
    Kennwerte Data7010ZentralHThermostat {{3.3f, 3.3f, 3.3f},    {},              {}, {}};
    Kennwerte Data7020Einzel             {{},                    {},              {}, {}};

    // Hot water: generators, and the storage of the small electric water heater
    Kennwerte Data6112WPLuft               {{},              {},              {}, {0.34, 0.34, 0.34}};
    Kennwerte Data6122WPErde               {{},              {0.3, 0.3, 0.2}, {}, {0.27, 0.27, 0.27}};
    Kennwerte Data6132WPWasser             {{},              {0.5, 0.4, 0.4}, {}, {0.23, 0.23, 0.23}};
    Kennwerte Data6111WPLuft               {{},              {},              {}, {0.37, 0.37, 0.37}};
    Kennwerte Data6121WPErde               {{},              {0.3, 0.3, 0.2}, {}, {0.32, 0.32, 0.32}};
    Kennwerte Data6131WPWasser             {{},              {0.5, 0.4, 0.4}, {}, {0.26, 0.26, 0.26}};
    Kennwerte Data6171Therme               {{},              {0.2, 0.2, 0.2}, {}, {1.32, 1.32, 1.32}};
    Kennwerte Data6172Therme               {{},              {0.2, 0.2, 0.2}, {}, {1.32, 1.32, 1.32}};
    Kennwerte Data6180Therme               {{},              {0.2, 0.2, 0.2}, {}, {1.28, 1.28, 1.28}};
    Kennwerte Data6211GasDurchlauf         {{},              {},              {}, {1.19f, 1.19f, 1.19f}};
    Kennwerte Data6212GasDurchlauf         {{},              {},              {}, {1.16f, 1.16f, 1.16f}};
    Kennwerte Data6190ElektroKleinspeicher {{},              {},              {}, {1, 1, 1}};
    Kennwerte Data6070ElektroKleinspeicher {{1.5, 1.5, 1.5}, {},              {}, {}};
    Kennwerte Data6220Solar                {{},              {0.8, 0.4, 0.3}, {}, {}};

    // Hot water: distribution, by age, central with and without circulation, and decentralised
    Kennwerte Data6011VerteilungWWZentralZirkulation {{68.6f, 47.4f, 38.9f}, {1.4f, 0.8f, 0.6f}, {12.4f, 14.6f, 15.9f}, {}};
    Kennwerte Data6013VerteilungWWZentralZirkulation {{27.3f, 22.6f, 21.0f}, {1.4f, 0.8f, 0.6f}, {8.2f, 9.3f, 9.9f},    {}};
    Kennwerte Data6014VerteilungWWZentralZirkulation {{11.6f, 7.6f, 6.6f},   {1.4f, 0.8f, 0.6f}, {8.2f, 9.3f, 9.9f},    {}};
    Kennwerte Data6021VerteilungWWZentral            {{17.0f, 10.4f, 8.1f},  {},                 {3.5, 3.5, 3.5},       {}};
    Kennwerte Data6023VerteilungWWZentral            {{12.6f, 8.8f, 7.4f},   {},                 {3.7f, 3.7f, 3.7f},    {}};
    Kennwerte Data6024VerteilungWWZentral            {{5.4f, 3.4f, 2.8f},    {},                 {1, 1, 1},             {}};
    Kennwerte Data6031VerteilungWWDezentral          {{3.8f, 3.8f, 3.8f},    {},                 {2, 2, 2},             {}};
    Kennwerte Data6032VerteilungWWDezentral          {{1.5, 1.5, 1.5},       {},                 {0.7f, 0.7f, 0.7f},    {}};

    // Ventilation: units by age
    Kennwerte DataLueft8051WaermeRueck {{}, {5.3, 5.3, 5.3}, {16.7, 16.7, 16.7}, {}};
    Kennwerte DataLueft8052WaermeRueck {{}, {3.2, 3.2, 3.2}, {15.3, 15.3, 15.3}, {}};
    Kennwerte DataLueft8053WaermeRueck {{}, {2.2, 2.2, 2.2}, {13.5, 13.5, 13.5}, {}};

    // Ventilation: ducts in the roof space, in the cellar and inside the envelope, by age of the unit
    Kennwerte DataLueft80321WaermeRueckVerteilungDach   {{5.2, 2.5, 2.5}, {}, {}, {}};
    Kennwerte DataLueft80322WaermeRueckVerteilungDach   {{4.3, 2.1, 2.1}, {}, {}, {}};
    Kennwerte DataLueft80323WaermeRueckVerteilungDach   {{3.5, 1.7, 1.7}, {}, {}, {}};
    Kennwerte DataLueft80331WaermeRueckVerteilungKeller {{1.5, 0.7, 0.7}, {}, {}, {}};
    Kennwerte DataLueft80332WaermeRueckVerteilungKeller {{1.2, 0.6, 0.6}, {}, {}, {}};
    Kennwerte DataLueft80333WaermeRueckVerteilungKeller {{1, 0.5, 0.5},   {}, {}, {}};
    Kennwerte DataLueft8031WaermeRueckVerteilungHuelle  {{},              {}, {}, {}};

    // Neutral values, for a part that a plant lacks
    Kennwerte DataNull {{}, {}, {}, {1, 1, 1}};

    // Boilers for heating: constant temperature, low temperature, condensing, each from the oldest to the newest
    Kennwerte Data7101KTKessel() const { return Kessel({1.2, 0.5, 0.2}, {1.47, 1.36, 1.28}, {1.341, 1.243, 1.193}); }
    Kennwerte Data7102KTKessel() const { return Kessel({0.8, 0.4, 0.2}, {1.34, 1.26, 1.19}, {1.301, 1.206, 1.158}); }
    Kennwerte Data7103KTKessel() const { return Kessel({0.7, 0.4, 0.2}, {1.33, 1.23, 1.16}, {1.26, 1.179, 1.139}); }
    Kennwerte Data7111NTKessel() const { return Kessel({1.2, 0.5, 0.2}, {1.24, 1.21, 1.18}, {1.24, 1.197, 1.174}); }
    Kennwerte Data7112NTKessel() const { return Kessel({0.8, 0.4, 0.2}, {1.19, 1.15, 1.13}, {1.19, 1.143, 1.122}); }
    Kennwerte Data7113NTKessel() const { return Kessel({0.7, 0.4, 0.2}, {1.14, 1.11, 1.09}, {1.124, 1.099, 1.09}); }
    Kennwerte Data7121BWKessel() const { return Kessel({1.2, 0.5, 0.2}, {1.11, 1.09, 1.07}, {1.143, 1.107, 1.092}); }
    Kennwerte Data7122BWKessel() const { return Kessel({0.8, 0.4, 0.2}, {1.09, 1.06, 1.04}, {1.113, 1.078, 1.063}); }
    Kennwerte Data7123BWKessel() const { return Kessel({0.7, 0.4, 0.2}, {1.07, 1.05, 1.04}, {1.087, 1.066, 1.057}); }
    Kennwerte Data7124BWKessel() const { return Kessel({0.7, 0.4, 0.2}, {0.99, 0.98, 0.97}, {1.032, 1.013, 1.004}); }

    // Boilers for hot water: constant temperature, low temperature, condensing, each from the oldest to the newest
    Kennwerte Data6081KTKessel() const { return Kessel({0.1, 0.1, 0.1}, {2.05, 1.64, 1.33}, {1.628, 1.277, 1.208}); }
    Kennwerte Data6082KTKessel() const { return Kessel({0.2, 0.1, 0.1}, {1.9, 1.57, 1.31},  {1.59, 1.247, 1.181}); }
    Kennwerte Data6083KTKessel() const { return Kessel({0.2, 0.1, 0.1}, {1.71, 1.46, 1.26}, {1.499, 1.212, 1.155}); }
    Kennwerte Data6091NTKessel() const { return Kessel({0.1, 0.1, 0.1}, {1.3, 1.23, 1.18},  {1.263, 1.18, 1.161}); }
    Kennwerte Data6092NTKessel() const { return Kessel({0.2, 0.1, 0.1}, {1.31, 1.23, 1.17}, {1.235, 1.153, 1.135}); }
    Kennwerte Data6093NTKessel() const { return Kessel({0.2, 0.1, 0.1}, {1.19, 1.15, 1.12}, {1.156, 1.111, 1.098}); }
    Kennwerte Data6101BWKessel() const { return Kessel({0.1, 0.1, 0.1}, {1.24, 1.17, 1.13}, {1.204, 1.126, 1.11}); }
    Kennwerte Data6102BWKessel() const { return Kessel({0.2, 0.1, 0.1}, {1.25, 1.17, 1.12}, {1.178, 1.102, 1.086}); }
    Kennwerte Data6103BWKessel() const { return Kessel({0.2, 0.1, 0.1}, {1.15, 1.12, 1.09}, {1.122, 1.057, 1.069}); }
    Kennwerte Data6104BWKessel() const { return Kessel({0.2, 0.1, 0.1}, {1.13, 1.1, 1.07},  {1.122, 1.057, 1.069}); }
    // clang-format on

private:
    Kennwerte Kessel(Tools::CTools::FloatTriple auxiliary, Tools::CTools::FloatTriple standard,
                     Tools::CTools::FloatTriple pellan) const {
        return {{}, auxiliary, {}, IsPELLAN ? pellan : standard};
    }
};

}
