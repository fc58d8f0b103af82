#pragma once

#include <string>

// What the cloud service answers: besides the usual codes it has some of its own.
namespace ErrorHandler {

// The code in the status line, "HTTP/1.1 551 ...", of an answer's header, or in the error text of a request. Empty when
// there is none that the service uses.
std::string GetCodeFromString(const std::string& header);
// Tells the user what it means. Success, and what is not known, says nothing.
void ShowErrorOfCode(const std::string& code);

}
