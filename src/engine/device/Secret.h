#pragma once

#include <string>

// The one credential, kept in the desktop's secret service. When that is missing or does not answer soon, it lives for
// this run only. It never gets into a file or a log.
namespace Secret {

bool Has();
std::string Get();
void Set(const std::string& value);  // the empty text takes it away
bool Lasts();                        // false while only this run knows it

// For programs that must leave the user's secret service alone: tests and the driver. They begin without a credential.
void ForThisRunOnly();

}
