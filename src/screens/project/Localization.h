#pragma once

#include "engine/resources/Load.h"
#include "engine/scene/Routine.h"
#include "engine/ui/Rect.h"

// An address that the geocoding service has found.
struct LocalizationData {
    std::string Strasse, Hausnr, PLZ, Stadt, Stadtteil, Land;

    // Parses the JSON answer of the geocoding service, and returns its most complete result. Throws if there is none.
    static LocalizationData Read(const std::string& answer);
};

// Component of the location button: looks up the address at the device's position, and asks the user whether to use it.
class Localization : public Component {
public:
    // Beginning of the geocoding service's URL, up to the position; with a key as a parameter if the service needs one.
    // Set by the build, and replaced in tests.
    static inline std::string Service = GEOCODING_SERVICE;

    Event<LocalizationData> OnAddressAccepted;

    void GetGeographicalCoordinates();
    // The official code of a German state known by another short name, as "NI" for "NDS". Returns others unchanged.
    static std::string MapState(const std::string& state);
    static void Describe(Kind& kind);

private:
    Routine GetCoordinates();
    Routine FindPosition();
    Routine FindAddress();
    void Offer();

    RoutineHandle m_search;
    std::string m_latlng;
    LocalizationData m_data;
};

// Shows an address in a pop-up.
class AddressTransfer : public Component {
public:
    void SetAddress(const LocalizationData& address);
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }
};
