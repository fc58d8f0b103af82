#include "core/ErrorHandler.h"

#include <map>

#include "core/Messages.h"

namespace {

struct Message {
    I18n_String Title, Text;
};

const I18n_String LOGIN("Fehler beim Login", "Login error");
const Message CREDENTIALS{LOGIN, {"Überprüfen Sie die eingegebenen Zugangsdaten.", "Check your login credentials."}};
const Message BUSY{{"Cloud-Import abgebrochen", "Cloud import cancelled"},
                   {"Ihre Cloud wird gerade aktualisiert. Versuchen Sie es in einigen Minuten noch einmal.",
                    "Your cloud is being updated. Please try again in a couple of minutes."}};

Message SyncFailed(const std::string& code) {
    return {{"Fehler", "Error"},
            {"Fehler bei der Synchronisation! Code: " + code, "Synchronisation error! Code: " + code}};
}

const std::map<std::string, Message> MESSAGES{
    {"404", CREDENTIALS},
    {"451", CREDENTIALS},
    {"452",
     {{"Login nicht möglich", "Account not found"},
      {"Überprüfen Sie die eingegebenen Benutzerdaten oder legen Sie ggf. einen neuen Cloud-Benutzer im Nimbrel an.",
       "Check your login credentials."}}},
    {"453", CREDENTIALS},
    {"454", CREDENTIALS},
    {"456", CREDENTIALS},
    {"550", SyncFailed("550")},
    {"551", BUSY},
    {"552", BUSY},
    {"553", SyncFailed("553")},
};

}

std::string ErrorHandler::GetCodeFromString(const std::string& header) {
    const std::string line = header.substr(0, header.find_first_of("\r\n"));
    if (line.find("200 OK") != line.npos) return "200";
    for (const auto& [code, message] : MESSAGES)
        if (line.find(code) != line.npos) return code;
    return "";
}

void ErrorHandler::ShowErrorOfCode(const std::string& code) {
    const auto found = MESSAGES.find(code);
    if (found != MESSAGES.end()) Tell(found->second.Text, found->second.Title);
}
