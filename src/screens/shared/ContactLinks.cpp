#include "screens/shared/ContactLinks.h"

#include <strings.h>

#include <regex>

#include "core/GlobalKivra.h"
#include "core/Messages.h"
#include "engine/base/Clock.h"
#include "engine/device/Http.h"
#include "engine/device/OpenLink.h"

namespace {

Routine OpenOrTell(std::string link) {
    constexpr double PATIENCE = 10;  // seconds; some desktops answer only when the program is closed
    std::future<bool> opened = OpenLink(link);
    const auto answered = [&] { return opened.wait_for(std::chrono::seconds(0)) == std::future_status::ready; };
    const double end = Clock::Now() + PATIENCE;
    co_await Until{[&] { return answered() || Clock::Now() >= end; }};
    if (!answered() || opened.get()) co_return;
    const I18n_String what = link.starts_with("mailto:") ? I18n_String("E-Mails schreibt", "writes emails")
                             : link.starts_with("tel:")  ? I18n_String("telefoniert", "makes phone calls")
                                                         : I18n_String("Internetseiten zeigt", "shows web pages");
    Tell({"Auf diesem Gerät ist kein Programm eingerichtet, das " + what.de + ".",
          "This device has no program that " + what.en + "."},
         {"Nicht geöffnet", "Not opened"}, MessageType::Warning);
}

// Removes blanks from both ends, as pasted text often has them, and replaces non-breaking spaces by normal ones.
std::string Trimmed(std::string typed) {
    constexpr std::string_view NO_BREAK = "\u00A0";
    for (std::size_t at = 0; (at = typed.find(NO_BREAK, at)) != typed.npos;) typed.replace(at, NO_BREAK.size(), " ");
    typed.erase(typed.find_last_not_of(' ') + 1);
    return typed.erase(0, typed.find_first_not_of(' '));
}

// Removes the zero of "+49 (0)335", which is dialled only within the country.
std::string WithoutZeroInBrackets(std::string number) {
    static const std::regex ZERO(R"(^(\(?(\+|00) ?\d{1,3}[^\d(]*)\(0\))");
    return std::regex_replace(number, ZERO, "$1");
}

}

void ContactLinks::Open(const std::string& link) { GlobalKivra::Instance()->Start(OpenOrTell(link)); }

void ContactLinks::OpenMail(const std::string& typed) { Open("mailto:" + Http::Escaped(Trimmed(typed), "@+")); }

void ContactLinks::OpenPhone(const std::string& typed) {
    Open("tel:" + Http::Escaped(WithoutZeroInBrackets(Trimmed(typed)), "+"));
}

void ContactLinks::OpenHomepage(const std::string& typed) {
    const std::string page = Trimmed(typed);
    const bool isWhole = strncasecmp(page.c_str(), "http://", 7) == 0 || strncasecmp(page.c_str(), "https://", 8) == 0;
    Open(isWhole ? page : "http://" + page);
}
