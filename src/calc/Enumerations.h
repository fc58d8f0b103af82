#pragma once

#include <cstdint>

// Enumerations that several steps of the energy calculation share. Requests hold some of them as plain numbers.

namespace Tavun::Geometrie {
// The direction that a surface faces. Keine: all directions together, or horizontal.
enum class EAusrichtung : std::uint8_t { Keine = 0, Nord = 1, Ost = 3, Sued = 5, West = 7 };
}

namespace Tavun::Bedarf::Gebaeude {
enum class EHuellflaechentyp : std::uint8_t { Keiner, Dach, OGD, Wand, Boden };  // OGD: the top-floor ceiling
enum class EBauweise : std::uint8_t { Keine, massiv, Holz };
enum class EFenstertyp : std::uint8_t { Keiner, Einfach, Doppel, Iso, IsoTrippel };
}

namespace Tavun::Bedarf::Anlage {
enum class EBrennstoff : std::uint8_t { Keiner, Strom, Oel, Gas, Holz, Kohle };
}

namespace Tavun::Bedarf::Berechnung {
enum class EWarmwasser : std::uint8_t { Heizkessel, Elektrospeicher, Gasdurchlauferhitzer, Therme };
}
