#include "screens/project/Localization.h"

#include <nlohmann/json.hpp>

#include "base/Numbers.h"
#include "core/GlobalKivra.h"
#include "core/MainManager.h"
#include "core/Messages.h"
#include "engine/base/Clock.h"
#include "engine/device/Http.h"
#include "engine/device/Location.h"
#include "engine/ui/Text.h"
#include "screens/shared/Chooser.h"

using nlohmann::json;

REGISTER_COMPONENT(Localization)
REGISTER_COMPONENT(AddressTransfer)

namespace {

constexpr double PATIENCE = 20;  // timeout for the position, in seconds

// An error of the search, as the message for the user.
struct ErrorMessage {
    I18n_String Text, Title;
};
const ErrorMessage TIMEOUT{{"Standort konnte nicht ermittelt werden", "Couldn't determine location!"},
                           {"Zeitüberschreitung", "Timeout error"}};
const ErrorMessage NO_POSITION{TIMEOUT.Text, {"Standortermittlung fehlgeschlagen", "Location not found"}};
const ErrorMessage NO_CONNECTION{{"Keine aktive Internetverbindung!", "No active internet connection!"},
                                 {"Verbindungsfehler", "Connection error"}};
const ErrorMessage NO_ADDRESS{
    {"Zu diesem Standort wurde keine Adresse gefunden!", "No address was found for this location!"},
    {"Standortanalyse fehlgeschlagen", "Address not found"}};

// Guard that keeps the device's location service switched on.
class Search {
public:
    Search() { Location::Device->Start(); }
    Search(const Search&) = delete;
    ~Search() { Location::Device->Stop(); }
};

}

void Localization::Describe(Kind& kind) {
    kind.Method("GetGeographicalCoordinates", &Localization::GetGeographicalCoordinates);
}

void Localization::GetGeographicalCoordinates() {
    if (Location::Device->Enabled()) {
        // GlobalKivra runs the search, as turning the device may hide the button, and hidden components run no
        // routines.
        m_search = GlobalKivra::Instance()->Start(GetCoordinates());
        return;
    }
    Tell({"Aktivieren Sie den Standortdienst auf Ihrem Gerät, um diese Funktion nutzen zu können.",
          "Switch on the location service of your device to use this function"},
         {"Standortdienst deaktiviert", "Location service is off"}, MessageType::Warning);
}

Routine Localization::GetCoordinates() {
    std::optional<ErrorMessage> trouble;
    try {
        const LoadingScreen loading({"Ermittle Standortdaten", "Determining location"}, [this] { m_search.Stop(); });
        co_await FindPosition();
        co_await FindAddress();
    } catch (const ErrorMessage& met) {
        trouble = met;
    }
    if (trouble)
        Tell(trouble->Text, trouble->Title);
    else
        Offer();
}

Routine Localization::FindPosition() {
    const Search search;
    const double end = Clock::Now() + PATIENCE;
    const auto searching = [] { return Location::Device->State() == Location::Status::Initialising; };
    co_await Until([&] { return !searching() || Clock::Now() >= end; });
    if (searching()) throw TIMEOUT;
    if (Location::Device->State() != Location::Status::Running) throw NO_POSITION;
    m_latlng = Numbers::Stored(Location::Device->Latitude()) + "," + Numbers::Stored(Location::Device->Longitude());
}

Routine Localization::FindAddress() {
    const Http::Request request = Http::Send({.Url = Service + "latlng=" + m_latlng + "&sensor=true&language=de"});
    co_await Until([&] { return request.Done(); });
    if (!request.Error().empty()) throw NO_CONNECTION;
    try {
        m_data = LocalizationData::Read(request.Body());
    } catch (const std::exception&) {
        throw NO_ADDRESS;
    }
}

void Localization::Offer() {
    const auto found = MakeChooser<AddressTransfer>("AddressTransfer");
    found->SetAddress(m_data);
    PopUpManager::ShowCustomPanel(found->Get<Rect>(), {"Adresse übernehmen?", "Use this address?"})
        ->OnOkButtonClicked.Add(this, [this] { OnAddressAccepted.Raise(m_data); });
    MainManager::Vibrate();
}

std::string Localization::MapState(const std::string& state) {
    static const std::map<std::string, std::string> CODES{{"Berlin", "BE"}, {"NDS", "NI"}, {"NRW", "NW"}};
    const auto code = CODES.find(state);
    return code == CODES.end() ? state : code->second;
}

// --- The answer of the geocoding service

LocalizationData LocalizationData::Read(const std::string& answer) {
    constexpr std::pair<const char*, std::string LocalizationData::*> TYPES[] = {
        {"street_number", &LocalizationData::Hausnr}, {"route", &LocalizationData::Strasse},
        {"postal_code", &LocalizationData::PLZ},      {"country", &LocalizationData::Land},
        {"locality", &LocalizationData::Stadt},
    };
    const json root = json::parse(answer);
    if (root.value("status", "OK") != "OK") throw std::runtime_error("no address is known there");

    LocalizationData best;
    int most = 0;
    for (const json& result : root.value("results", json::array())) {
        LocalizationData address;
        int known = 0;
        for (const json& component : result.value("address_components", json::array())) {
            const auto types = component.value("types", std::vector<std::string>());
            if (types.empty()) continue;
            std::string LocalizationData::*field = nullptr;
            for (const auto& [type, member] : TYPES)
                if (types[0] == type) field = member;
            if (!field && types.size() > 2 && types[2] == "sublocality_level_1") field = &LocalizationData::Stadtteil;
            if (!field) continue;
            address.*field = component.at("long_name").get<std::string>();
            ++known;
        }
        if (known > most) {
            best = std::move(address);
            most = known;
        }
    }
    if (most == 0) throw std::runtime_error("no address is known there");
    return best;
}

void AddressTransfer::SetAddress(const LocalizationData& address) {
    const std::pair<const char*, const std::string&> values[] = {
        {"Strasse", address.Strasse}, {"Hausnr", address.Hausnr},       {"PLZ", address.PLZ},
        {"Stadt", address.Stadt},     {"Stadtteil", address.Stadtteil}, {"Land", address.Land},
    };
    for (const auto& [row, value] : values) Find(row)->Find<Text>("Value")->Text = value;
}
