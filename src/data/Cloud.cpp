#include "data/Cloud.h"

#include <nlohmann/json.hpp>

#include "core/ErrorHandler.h"
#include "core/Logger.h"
#include "core/Messages.h"
#include "core/SettingsManager.h"
#include "engine/base/Utf8.h"
#include "engine/device/Machine.h"

using nlohmann::json;

namespace {

Http::Request Post(const std::string& service, const std::string& user, const std::string& password,
                   const std::string& customer, Http::Message message) {
    message.Method = "POST";
    message.Url = "https://" + Cloud::Host + "/api_bim_v2/SorvelService/" + service;
    message.Headers["ClientType"] = "5";
    message.Headers["CloudHeader"] =
        "Basic " + Http::Base64(user + ":" + password + ":" + customer + ":" + Machine::This().Identifier);
    return Http::Send(std::move(message));
}

// The status code in a response, as in ErrorHandler; empty if there is none.
std::string CodeOf(const Http::Request& answer) {
    return ErrorHandler::GetCodeFromString(answer.Error().empty() ? answer.Header() : answer.Error());
}

}

Http::Request Cloud::Login(const std::string& user, const std::string& password, const std::string& customer) {
    return Post("Account", user, password, customer,
                {.Headers = {{"Content-Type", "application/json"}}, .Body = json{{"Data", user}}.dump()});
}

std::string Cloud::CredentialIn(const Http::Request& answer) {
    const json body = json::parse(answer.Body(), nullptr, false);
    const auto found = body.is_object() ? body.find("encoded") : body.end();
    return found != body.end() && found->is_string() ? found->get<std::string>() : "";
}

Http::Request Cloud::Upload(std::shared_ptr<std::istream> file) {
    // Unlike at login, the service expects the user name and the password in Latin-1.
    const auto latin = [](const std::string& text) { return Utf8::ToLatin(text, "?"); };
    return Post("DataSync", latin(SettingsManager::Username), latin(SettingsManager::Password), "",
                {.File = std::move(file), .AnswerTimeout = 10 * Http::Timeout});
}

bool Cloud::HasDecided(const Http::Request& answer) { return !CodeOf(answer).empty(); }
bool Cloud::HasAccepted(const Http::Request& answer) { return CodeOf(answer) == "200"; }

void Cloud::TellFailure(const Http::Request& answer) {
    const std::string& header = answer.Header();
    const std::string line = header.substr(0, header.find_first_of("\r\n"));
    Logger::Log("Cloud: " + line + " " + answer.Error());
    if (const std::string code = CodeOf(answer); !code.empty()) return ErrorHandler::ShowErrorOfCode(code);
    if (answer.Error() == Http::BAD_CERTIFICATE)  // mostly a guest network before the sign-in, or a wrong clock
        return Tell({"Verbindung zum Cloudserver fehlgeschlagen.\n\nVerlangt dieses Netz eine Anmeldung im Browser?\n"
                     "Stimmen Datum und Uhrzeit auf diesem Gerät?",
                     "The cloud server could not be reached.\n\nDoes this network ask you to sign in with a browser?\n"
                     "Are the date and the time of this device right?"},
                    {"Verbindungsfehler", "Connection error"});
    if (!answer.Error().empty() && !std::isdigit(answer.Error().front()))  // no HTTP status: no connection
        return Tell({"Verbindung zum Cloudserver fehlgeschlagen.", "The cloud server could not be reached."},
                    {"Verbindungsfehler", "Connection error"});
    const std::string status = line.substr(std::min(line.find(' '), line.size()), 4);  // " 500" of "HTTP/1.1 500 ..."
    Tell({"Der Cloudserver hat einen unbekannten Fehler gemeldet:" + status,
          "The cloud server has reported an unknown error:" + status},
         {"Fehler", "Error"});
}
