#pragma once

#include <string>

namespace SupportMail {

// Opens a mail to the maker's support that tells about app and device. With as many lines of the log files as a link
// can carry, if the user wants that; the newest ones count.
std::string Link(bool withLogs);

}
