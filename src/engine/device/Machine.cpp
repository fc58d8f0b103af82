#include "engine/device/Machine.h"

#include <glib.h>
#include <linux/input-event-codes.h>

#include <fstream>
#include <thread>

namespace {

namespace fs = std::filesystem;

std::string FirstLine(const fs::path& file) {
    std::ifstream stream(file);
    std::string line;
    std::getline(stream, line);
    line.erase(line.find_last_not_of(std::string_view(" \t\r\n\0", 5)) + 1);
    return line;
}

// The value from a line such as `key : value` or `key="value"`; empty if the file has none.
std::string Value(const fs::path& file, const std::string& key) {
    std::ifstream stream(file);
    for (std::string line; std::getline(stream, line);) {
        if (!line.starts_with(key)) continue;
        const auto begin = line.find_first_not_of(" \t:=\"'", key.size());
        if (begin == line.npos || begin == key.size()) continue;
        return line.substr(begin, line.find_last_not_of(" \t\"'") + 1 - begin);
    }
    return {};
}

std::string FirstOf(std::initializer_list<std::string> texts) {
    for (const std::string& text : texts)
        if (!text.empty()) return text;
    return {};
}

// Whether a switch tells if the keyboard is folded away. Some convertibles have it, but call themselves notebooks.
bool HasTabletSwitch(const fs::path& inputDevices) {
    constexpr std::string_view SWITCHES = "B: SW=";  // before a hexadecimal number with a bit for each kind of switch
    std::ifstream stream(inputDevices);
    for (std::string line; std::getline(stream, line);)
        if (line.starts_with(SWITCHES) && std::strtoul(&line[SWITCHES.size()], nullptr, 16) & 1 << SW_TABLET_MODE)
            return true;
    return false;
}

std::string Together(const std::string& a, const std::string& b) { return a + (a.empty() || b.empty() ? "" : " ") + b; }

std::string Hash(const std::string& machine) {
    const std::string salt = "Brimova device";
    gchar* hash = g_compute_hmac_for_string(G_CHECKSUM_SHA256, reinterpret_cast<const guchar*>(machine.data()),
                                            machine.size(), salt.data(), salt.size());
    const std::string result(hash, 32);
    g_free(hash);
    return result;
}

}

Machine& Machine::This() {
    static Machine machine = Read("/");
    return machine;
}

Machine Machine::Read(const fs::path& root) {
    const fs::path info = root / "etc/machine-info", board = root / "sys/class/dmi/id",
                   tree = root / "proc/device-tree";
    const fs::path kernel = root / "proc/sys/kernel";
    Machine machine;
    machine.Model = FirstOf({Together(FirstLine(board / "sys_vendor"), FirstLine(board / "product_name")),
                             FirstLine(tree / "model"), "PC"});
    machine.Name = FirstOf({Value(info, "PRETTY_HOSTNAME"), FirstLine(kernel / "hostname")});

    // The owner's setting takes precedence. The firmware has numbers: 11 is a handset, 30 a tablet, 31 a convertible,
    // 32 a detachable.
    const std::string chosen = Value(info, "CHASSIS");
    const std::string chassis = FirstOf({chosen, FirstLine(board / "chassis_type"), FirstLine(tree / "chassis-type")});
    for (const char* handheld : {"tablet", "handset", "detachable", "11", "30", "32"})
        if (chassis == handheld) machine.Kind = Type::Handheld;
    machine.IsConvertible = chassis == "convertible" || chassis == "31" ||
                            (chosen.empty() && HasTabletSwitch(root / "proc/bus/input/devices"));

    machine.System = Together(FirstOf({Value(root / "etc/os-release", "PRETTY_NAME"), "Linux"}),
                              "(" + FirstLine(kernel / "osrelease") + ")");
    machine.Processor = FirstOf({Value(root / "proc/cpuinfo", "model name"), Value(root / "proc/cpuinfo", "Hardware"),
                                 FirstLine(kernel / "arch")});
    machine.Cores = std::max(1u, std::thread::hardware_concurrency());
    machine.Memory = std::atoi(Value(root / "proc/meminfo", "MemTotal").c_str()) / 1024;
    machine.Identifier =
        Hash(FirstOf({FirstLine(root / "etc/machine-id"), FirstLine(root / "var/lib/dbus/machine-id"), machine.Name}));
    return machine;
}
