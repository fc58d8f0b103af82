#pragma once

#include <string>

// Hands what an address holds to the desktop's programs. The texts are typed by users: whatever they hold, a link has
// one address or number and nothing else.
namespace ContactLinks {

void OpenMail(const std::string& address);
void OpenPhone(const std::string& number);
void OpenHomepage(const std::string& page);  // with or without http://

}
