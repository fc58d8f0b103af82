#pragma once

#include <string>
#include <string_view>

// Hands links to the desktop's programs, and tells the user when there is none for it. What an address holds is typed
// by users: whatever it is, a link has one address or number and nothing else.
namespace ContactLinks {

void Open(const std::string& link);
void OpenMail(const std::string& typed);
void OpenPhone(const std::string& typed);
void OpenHomepage(const std::string& typed);  // with or without http://

// A text as a part of a link. Letters and digits stand as they are, and so does what `alsoPlain` has.
std::string Encoded(std::string_view text, std::string_view alsoPlain = "");

}
