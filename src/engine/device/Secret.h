#pragma once

#include <string>

// The user's credential for the cloud, kept in the desktop's secret service. If the service is missing or does not
// answer, the credential is lost when the app ends. It is never written to a file or a log.
namespace Secret {

bool Has();
std::string Get();
void Set(const std::string& value);  // an empty text deletes the credential
bool IsStored();                     // false while the credential is in memory only

// Forgets the credential and keeps a new one in memory only. For tests and the driver, which must not change what is in
// the user's secret service.
void ForThisRunOnly();

}
