#pragma once

#include "engine/resources/Load.h"
#include "engine/scene/Routine.h"
#include "engine/ui/Rect.h"

// An address found on the map.
struct LocalizationData {
    std::string Strasse, Hausnr, PLZ, Stadt, Stadtteil, Land;

    // From the answer of the geocoding service: all of it from the one result that tells most. Throws when it has none.
    static LocalizationData Read(const std::string& answer);
};

// On the button that looks up where the device is. What it finds is shown, and the user decides whether to take it.
class Localization : public Component {
public:
    // Of the public service that turns positions into addresses, with a parameter if it wants a key. Set by the build;
    // tests have their own.
    static inline std::string Service = GEOCODING_SERVICE;

    Event<LocalizationData> OnAddressAccepted;

    void GetGeographicalCoordinates();
    static void Describe(Kind& kind);

private:
    Routine GetCoordinates();
    Routine FindPosition();
    Routine FindAddress();
    void Offer();

    Started m_search;
    std::string m_latlng;
    LocalizationData m_data;
};

// Shows an address in a pop-up.
class AddressTransfer : public Component {
public:
    void SetAddress(const LocalizationData& address);
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }
};
