#pragma once

#include <functional>
#include <future>
#include <string>

// Opens a "mailto:", "tel:", "http:" or "https:" link with the desktop's default program. The result tells whether that
// has worked; it is false for other schemes. A link may have 128 kB at most.
std::future<bool> OpenLink(const std::string& link);

// For tests: receives the links that would go to the desktop.
inline std::function<void(const std::string&)> LinkInterceptor;
