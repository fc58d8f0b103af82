#pragma once

#include <string>

// Opens links with the programs of the desktop, and tells the user if there is none for them. Mail, phone and homepage
// are texts that users have typed. Mail addresses and phone numbers are escaped, so that a link has nothing else in it.
namespace ContactLinks {

void Open(const std::string& link);
void OpenMail(const std::string& typed);
void OpenPhone(const std::string& typed);
void OpenHomepage(const std::string& typed);  // adds http:// unless the text begins with http:// or https://

}
