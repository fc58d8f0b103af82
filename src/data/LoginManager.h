#pragma once

#include <string>

#include "engine/base/Event.h"

// Logs in to the cloud account. The user name and the credential that the service issues are kept in the settings, and
// the user is told how it went.
namespace LoginManager {

void Login(std::string username, std::string password);  // does nothing while one is running

inline Event<> OnLoginFinished;  // the service has accepted or refused the user; without an answer nothing changes

}
