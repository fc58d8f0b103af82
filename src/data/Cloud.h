#pragma once

#include "engine/device/Http.h"

// Requests to the cloud service, from which the desktop software imports the projects.
namespace Cloud {

inline std::string Host = CLOUD_HOST;  // set by the build; tests use a server of their own

// Sends a POST request with the login of a user. `password` is the password itself or the credential issued at login.
Http::Request Post(const std::string& service, const std::string& user, const std::string& password,
                   Http::Message message);

// The status code in a response, as in ErrorHandler; empty if there is none.
std::string CodeOf(const Http::Request& answer);

// Tells the user why a request has failed, and logs the technical reason.
void TellFailure(const Http::Request& answer);

}
