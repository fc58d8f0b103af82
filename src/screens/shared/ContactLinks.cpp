#include "screens/shared/ContactLinks.h"

#include <strings.h>

#include "engine/device/OpenLink.h"

void ContactLinks::OpenMail(const std::string& address) { OpenLink("mailto:" + Encoded(address, "@+")); }

void ContactLinks::OpenPhone(const std::string& number) { OpenLink("tel:" + Encoded(number, "+")); }

void ContactLinks::OpenHomepage(const std::string& page) {
    const bool isWhole = strncasecmp(page.c_str(), "http://", 7) == 0 || strncasecmp(page.c_str(), "https://", 8) == 0;
    OpenLink(isWhole ? page : "http://" + page);
}

std::string ContactLinks::Encoded(std::string_view text, std::string_view alsoPlain) {
    constexpr std::string_view PLAIN = "-._~", DIGITS = "0123456789ABCDEF";
    std::string encoded;
    for (const unsigned char c : text)
        if ((c < 0x80 && std::isalnum(c)) || PLAIN.find(char(c)) != PLAIN.npos ||
            alsoPlain.find(char(c)) != alsoPlain.npos)
            encoded += char(c);
        else if (c == '\n')
            encoded += "%0D%0A";
        else
            encoded += {'%', DIGITS[c >> 4], DIGITS[c & 15]};
    return encoded;
}
