#pragma once

#include <string>

// Hands links to the desktop's programs, and tells the user when there is none for it. What an address holds is typed
// by users: whatever it is, a link has one address or number and nothing else.
namespace ContactLinks {

void Open(const std::string& link);
void OpenMail(const std::string& typed);
void OpenPhone(const std::string& typed);
void OpenHomepage(const std::string& typed);  // with or without http://

}
