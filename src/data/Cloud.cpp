#include "data/Cloud.h"

#include <glib.h>

#include <memory>

#include "core/ErrorHandler.h"
#include "core/Logger.h"
#include "core/Messages.h"
#include "engine/device/Machine.h"

namespace {

std::string Base64(const std::string& bytes) {
    const std::unique_ptr<gchar, decltype(&g_free)> text(
        g_base64_encode(reinterpret_cast<const guchar*>(bytes.data()), bytes.size()), g_free);
    return text.get();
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
    if (answer.Error() == Http::BAD_CERTIFICATE)  // mostly caused by a wrong clock on the device
        return Tell({"Verbindung zum Cloudserver fehlgeschlagen.\n\nStimmen Datum und Uhrzeit auf diesem Gerät?",
                     "The cloud server could not be reached.\n\nAre the date and the time of this device right?"},
                    {"Verbindungsfehler", "Connection error"});
    if (!answer.Error().empty() && !std::isdigit(answer.Error().front()))  // no HTTP status: no connection
        return Tell({"Verbindung zum Cloudserver fehlgeschlagen.", "The cloud server could not be reached."},
                    {"Verbindungsfehler", "Connection error"});
    const std::string status = line.substr(std::min(line.find(' '), line.size()), 4);  // " 500" of "HTTP/1.1 500 ..."
    Tell({"Der Cloudserver hat einen unbekannten Fehler gemeldet:" + status,
          "The cloud server has reported an unknown error:" + status},
         {"Fehler", "Error"});
}
