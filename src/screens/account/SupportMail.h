#pragma once

#include <string>

namespace SupportMail {

// Returns a mailto link to the support, with facts about app and device in the text. `withLogs` adds the newest lines
// of the log files, as many as a link can carry.
std::string Link(bool withLogs);

}
