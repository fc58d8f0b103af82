#include "engine/device/Preferences.h"

#include <fcntl.h>
#include <unistd.h>

#include <fstream>
#include <nlohmann/json.hpp>
#include <system_error>

#include "engine/base/DevLog.h"
#include "engine/device/Paths.h"

namespace Preferences {
namespace {

namespace fs = std::filesystem;
using nlohmann::json;

fs::path g_file;  // the one that the values come from
json g_values = json::object();

bool IsSetting(const json& value) { return value.is_number_integer() || value.is_string(); }

json Read(const fs::path& file) {
    if (!fs::exists(file)) return json::object();
    std::ifstream stream(file);
    json values = json::parse(stream, nullptr, false);
    if (values.is_object() && std::ranges::all_of(values, IsSetting)) return values;
    DevLog::Warning("the settings file is damaged and was put aside: " + file.string());
    fs::rename(file, fs::path(file) += ".damaged");
    return json::object();
}

json& Values() {
    const fs::path file = Paths::Data() / "settings.json";
    if (file != g_file) {
        g_values = Read(file);
        g_file = file;
    }
    return g_values;
}

template <class T>
T Find(const std::string& key, const T& otherwise, bool (json::*fits)() const noexcept) {
    const auto found = Values().find(key);
    return found != g_values.end() && ((*found).*fits)() ? found->get<T>() : otherwise;
}

void Check(bool good, const char* what) {
    if (!good) throw std::system_error(errno, std::generic_category(), what);
}

}

bool Has(const std::string& key) { return Values().contains(key); }
int Get(const std::string& key, int otherwise) { return Find(key, otherwise, &json::is_number_integer); }
std::string Get(const std::string& key, const std::string& otherwise) { return Find(key, otherwise, &json::is_string); }
void Set(const std::string& key, int value) { Values()[key] = value; }
void Set(const std::string& key, const std::string& value) { Values()[key] = value; }

// The new file is whole on the disk before it takes the old one's place.
void Flush() {
    const std::string text = Values().dump(2, ' ', false, json::error_handler_t::replace) + "\n";
    const fs::path fresh = fs::path(g_file) += ".new";
    const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    Check(file >= 0, "the settings file cannot be written");
    const bool written = write(file, text.data(), text.size()) == ssize_t(text.size()) && fsync(file) == 0;
    const int error = errno;
    close(file);
    errno = error;
    Check(written, "the settings file cannot be written");
    fs::rename(fresh, g_file);
}

}
