#include "data/Cloud.h"

#include <cstdint>

#include "core/ErrorHandler.h"
#include "core/Logger.h"
#include "core/Messages.h"
#include "engine/device/Machine.h"

namespace {

std::string Base64(const std::string& bytes) {
    constexpr char DIGITS[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string text;
    for (std::size_t i = 0; i < bytes.size(); i += 3) {
        std::uint32_t group = 0;
        for (std::size_t k = i; k < i + 3; ++k) group = group << 8 | (k < bytes.size() ? std::uint8_t(bytes[k]) : 0);
        for (std::size_t k = 0; k < 4; ++k) text += i + k > bytes.size() ? '=' : DIGITS[group >> (18 - 6 * k) & 63];
    }
    return text;
}

}

Http::Request Cloud::Post(const std::string& service, const std::string& user, const std::string& password,
                          Http::Message message) {
    message.Method = "POST";
    message.Url = "https://" + Host + "/api_bim_v2/SorvelService/" + service;
    message.Headers["ClientType"] = "5";
    message.Headers["CloudHeader"] = "Basic " + Base64(user + ":" + password + "::" + Machine::This().Identifier);
    return Http::Send(std::move(message));
}

std::string Cloud::CodeOf(const Http::Request& answer) {
    return ErrorHandler::GetCodeFromString(answer.Error().empty() ? answer.Header() : answer.Error());
}

void Cloud::TellFailure(const Http::Request& answer) {
    const std::string& header = answer.Header();
    const std::string line = header.substr(0, header.find_first_of("\r\n"));
    Logger::Log("Cloud: " + line + " " + answer.Error());
    if (const std::string code = CodeOf(answer); !code.empty()) return ErrorHandler::ShowErrorOfCode(code);
    if (answer.Error() == Http::BAD_CERTIFICATE)  // which most often is as valid as ever
        return Tell({"Verbindung zum Cloudserver fehlgeschlagen.\n\nStimmen Datum und Uhrzeit auf diesem Gerät?",
                     "The cloud server could not be reached.\n\nAre the date and the time of this device right?"},
                    {"Verbindungsfehler", "Connection error"});
    if (!answer.Error().empty() && !std::isdigit(answer.Error().front()))  // no status: the connection was lost
        return Tell({"Verbindung zum Cloudserver fehlgeschlagen.", "The cloud server could not be reached."},
                    {"Verbindungsfehler", "Connection error"});
    const std::string status = line.substr(std::min(line.find(' '), line.size()), 4);  // "HTTP/1.1 500 Internal..."
    Tell({"Der Cloudserver hat einen unbekannten Fehler gemeldet:" + status,
          "The cloud server has reported an unknown error:" + status},
         {"Fehler", "Error"});
}
