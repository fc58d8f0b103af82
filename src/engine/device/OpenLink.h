#pragma once

#include <functional>
#include <future>
#include <string>

// Hands a "mailto:", "tel:", "http:" or "https:" link to the desktop, which says after a moment whether a program opens
// it. False for any other, and when the desktop cannot be asked; a link may have 128 kB at most.
std::future<bool> OpenLink(const std::string& link);

// For tests: gets the permitted links in the desktop's place.
inline std::function<void(const std::string&)> LinkInterceptor;
