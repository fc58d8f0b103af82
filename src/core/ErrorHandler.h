#pragma once

#include <string>

// Status codes of the cloud service, which adds codes of its own to those of HTTP, and their messages for the user.
namespace ErrorHandler {

// Finds the status code in the first line of a response header, "HTTP/1.1 551 ...", or in the error text of a request.
// Empty if there is none that the service uses.
std::string GetCodeFromString(const std::string& header);
// Shows the user the message for an error code. Does nothing for the code of success and for unknown codes.
void ShowErrorOfCode(const std::string& code);

}
