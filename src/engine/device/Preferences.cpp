#include "engine/device/Preferences.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/base/DevLog.h"
#include "engine/base/ReplaceFile.h"
#include "engine/device/Paths.h"

namespace Preferences {
namespace {

namespace fs = std::filesystem;
using nlohmann::json;

fs::path g_file;  // the file from which `g_values` was read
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

}

bool Has(const std::string& key) { return Values().contains(key); }
int Get(const std::string& key, int otherwise) { return Find(key, otherwise, &json::is_number_integer); }
std::string Get(const std::string& key, const std::string& otherwise) { return Find(key, otherwise, &json::is_string); }
void Set(const std::string& key, int value) { Values()[key] = value; }
void Set(const std::string& key, const std::string& value) { Values()[key] = value; }

void Flush() { ReplaceFile(g_file, Values().dump(2, ' ', false, json::error_handler_t::replace) + "\n"); }

}
