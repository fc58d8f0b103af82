#pragma once

#include <functional>
#include <string>

// Hands a "mailto:", "tel:", "http:" or "https:" link to the desktop. False for any other, and when the desktop cannot
// be asked; a link may have 128 kB at most.
bool OpenLink(const std::string& link);

// For tests: gets the permitted links in the desktop's place.
inline std::function<void(const std::string&)> LinkInterceptor;
