#pragma once

#include <string>

#include "engine/base/Event.h"

// Logs in to the cloud account. Stores the user name and the credential that the service issues in the settings, and
// tells the user the result.
namespace LoginManager {

// Does nothing while a login is running. The service also checks the customer number, if there is one.
void Login(std::string username, std::string password, std::string customer = "");

inline Event<> OnLoginFinished;  // the login was accepted or refused; not raised without a response

}
