#include "screens/account/SupportMail.h"

#include "core/Logger.h"
#include "core/MainManager.h"
#include "core/SettingsManager.h"
#include "engine/device/Http.h"
#include "screens/account/Maker.h"
#include "ui/DeviceInfo.h"

namespace {

constexpr std::size_t LONGEST_LINK = 100'000;  // bytes; the system takes 128 kB, including what mail programs add
constexpr std::string_view LINE_END = "%0D%0A";

std::string Encoded(std::string_view text) {
    std::string lines;
    for (const char c : text) {
        if (c == '\n') lines += '\r';
        lines += c;
    }
    return Http::Escaped(lines);
}

// The last whole lines of an encoded text that fit into `room` bytes.
std::string LastLines(const std::string& text, std::size_t room) {
    const std::size_t begin = text.find(LINE_END, text.size() - std::min(room, text.size()));
    return begin == text.npos ? "" : text.substr(begin + LINE_END.size());
}

// The log files, the newest first. What exceeds `room` bytes is cut: older files, and the oldest lines of the last one.
std::string EncodedLogs(std::size_t room) {
    const std::vector<Logger::File> files = Logger::GetLogsForMail();
    if (files.empty()) return Encoded("\n--- keine Logfiles vorhanden ---");
    std::string logs;
    for (const Logger::File& file : files) {
        const std::string text = Encoded(file.Text);
        logs += Encoded("\n" + file.Name + ":\n\n");
        if (logs.size() + text.size() > room)
            return logs + Encoded("[Ältere Einträge passen nicht in diese E-Mail.]\n") +
                   LastLines(text, room - std::min(room, logs.size()));
        logs += text;
    }
    return logs;
}

}

std::string SupportMail::Link(bool withLogs) {
    std::string body =
        "Ihre Frage:\n\n\nWir bemühen uns, Ihr Anliegen schnellstmöglich zu bearbeiten.\n\nApp-Version: " +
        std::string(MainManager::Version) + "\n\nGeräteinformationen:\n";
    for (const auto& [label, value] : DeviceInfo::Facts()) body += "\n" + label.de + ": " + value;
    body += "\n\n";
    if (withLogs) body += std::string(31, '-') + "\n\nLogfiles:\n";

    const std::string link = std::string("mailto:") + Maker::SupportMail +
                             "?subject=" + Encoded("Support Brimova App: " + *SettingsManager::Username) +
                             "&body=" + Encoded(body);
    return withLogs ? link + EncodedLogs(LONGEST_LINK - std::min(LONGEST_LINK, link.size())) : link;
}
