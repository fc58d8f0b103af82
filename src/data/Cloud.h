#pragma once

#include "engine/device/Http.h"

// Requests to the cloud service, from which the desktop software imports the projects. Besides Cloud, only ErrorHandler
// depends on how the service works.
namespace Cloud {

inline std::string Host = CLOUD_HOST;  // set by the build; tests use a server of their own

Http::Request Login(const std::string& user, const std::string& password, const std::string& customer);
// The credential that the service issues at login, and then accepts in place of the password; empty if it is missing.
std::string CredentialIn(const Http::Request& answer);

// Uploads a database file for the user who is logged in. The service responds only after it has imported everything.
Http::Request Upload(std::shared_ptr<std::istream> file);

// Whether the service has accepted or refused the request; false after "500 Internal Server Error", for example.
bool HasDecided(const Http::Request& answer);
bool HasAccepted(const Http::Request& answer);

// Tells the user why a request has failed, and logs the technical reason.
void TellFailure(const Http::Request& answer);

}
