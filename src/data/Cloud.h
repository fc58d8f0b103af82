#pragma once

#include "engine/device/Http.h"

// Requests to the cloud service, from where the desktop software takes the projects.
namespace Cloud {

inline std::string Host = CLOUD_HOST;  // set by the build; tests have their own

// Posts to one of its services in the name of a user: with the password, or what the service has issued for it.
Http::Request Post(const std::string& service, const std::string& user, const std::string& password,
                   Http::Message message);

// The service's code in its answer; empty when there is none.
std::string CodeOf(const Http::Request& answer);

// Tells the user why the service has not done what it was asked for. Its own words are for the log.
void TellFailure(const Http::Request& answer);

}
