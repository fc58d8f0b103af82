#include "engine/device/Location.h"

#include <gio/gio.h>

#include <mutex>
#include <stdexcept>

#include "engine/base/DevLog.h"
#include "engine/device/Within.h"

namespace {

struct Unref {
    void operator()(GVariant* value) const { g_variant_unref(value); }
    void operator()(GDBusConnection* bus) const { g_object_unref(bus); }
    void operator()(GError* error) const { g_error_free(error); }
};
template <class T>
using Held = std::unique_ptr<T, Unref>;

// The desktop's location service, GeoClue, on the system bus.
class Service {
public:
    Service() {
        GError* error = nullptr;
        m_bus.reset(g_bus_get_sync(G_BUS_TYPE_SYSTEM, nullptr, &error));
        Check(error);
        g_dbus_connection_set_exit_on_close(m_bus.get(), false);  // or a lost bus would end the program
    }

    Held<GVariant> Call(const std::string& object, const std::string& interface, const char* method,
                        GVariant* arguments = nullptr) {
        GError* error = nullptr;
        Held<GVariant> answer(g_dbus_connection_call_sync(m_bus.get(), "org.freedesktop.GeoClue2", object.c_str(),
                                                          interface.c_str(), method, arguments, nullptr,
                                                          G_DBUS_CALL_FLAGS_NONE, 5000, nullptr, &error));
        Check(error);
        return answer;
    }
    Held<GVariant> Get(const std::string& object, const char* kind, const char* property) {
        const auto answer = Call(object, PROPERTIES, "Get", g_variant_new("(ss)", Name(kind).c_str(), property));
        GVariant* value = nullptr;
        g_variant_get(answer.get(), "(v)", &value);
        return Held<GVariant>(value);
    }
    void Set(const std::string& object, const char* kind, const char* property, GVariant* value) {
        Call(object, PROPERTIES, "Set", g_variant_new("(ssv)", Name(kind).c_str(), property, value));
    }

    static std::string Name(const char* kind) { return std::string("org.freedesktop.GeoClue2.") + kind; }
    static constexpr const char* MANAGER = "/org/freedesktop/GeoClue2/Manager";

private:
    static constexpr const char* PROPERTIES = "org.freedesktop.DBus.Properties";

    static void Check(GError* error) {
        if (const Held<GError> held(error); held) throw std::runtime_error(held->message);
    }

    Held<GDBusConnection> m_bus;
};

// One search, shared with the thread that does it.
struct Search {
    std::mutex mutex;
    bool wanted = true;
    Location::Status status = Location::Status::Initialising;
    float latitude = 0, longitude = 0;
    std::string problem;
};

void Follow(Search& search) {
    Service service;
    const auto created = service.Call(Service::MANAGER, Service::Name("Manager"), "GetClient");
    const char* path = nullptr;
    g_variant_get(created.get(), "(&o)", &path);
    const std::string client = path;
    constexpr unsigned EXACT = 8;
    service.Set(client, "Client", "DesktopId", g_variant_new_string("brimova"));
    service.Set(client, "Client", "RequestedAccuracyLevel", g_variant_new_uint32(EXACT));
    service.Call(client, Service::Name("Client"), "Start");
    while (true) {
        const auto location = service.Get(client, "Client", "Location");
        const std::string place = g_variant_get_string(location.get(), nullptr);
        if (place != "/") {  // "/" until there is one
            const float latitude = float(g_variant_get_double(service.Get(place, "Location", "Latitude").get()));
            const float longitude = float(g_variant_get_double(service.Get(place, "Location", "Longitude").get()));
            const std::lock_guard lock(search.mutex);
            search.latitude = latitude;
            search.longitude = longitude;
            search.status = Location::Status::Running;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(200));
        const std::lock_guard lock(search.mutex);
        if (!search.wanted) break;
    }
    service.Call(client, Service::Name("Client"), "Stop");
}

class DesktopLocation : public Location {
public:
    ~DesktopLocation() override { Stop(); }

    bool Enabled() override {
        return Within(1,
                      [] {
                          try {
                              const auto level = Service().Get(Service::MANAGER, "Manager", "AvailableAccuracyLevel");
                              return g_variant_get_uint32(level.get()) > 0;
                          } catch (const std::exception&) {
                              return false;  // there is no such service
                          }
                      })
            .value_or(true);  // it may have to begin first, and the search waits longer
    }

    void Start() override {
        Stop();
        m_search = std::make_shared<Search>();
        m_stopped = false;
        std::thread([search = m_search] {
            try {
                Follow(*search);
            } catch (const std::exception& error) {
                const std::lock_guard lock(search->mutex);
                search->status = Status::Failed;
                search->problem = error.what();
            }
        }).detach();
    }

    void Stop() override {
        if (!m_search) return;
        const std::lock_guard lock(m_search->mutex);
        m_search->wanted = false;
        m_stopped = true;
    }

    Status State() override {
        if (!m_search || m_stopped) return Status::Stopped;
        const std::lock_guard lock(m_search->mutex);
        if (!m_search->problem.empty()) DevLog::Info("the location service has failed: " + m_search->problem);
        m_search->problem.clear();
        return m_search->status;
    }
    float Latitude() override { return Read(&Search::latitude); }
    float Longitude() override { return Read(&Search::longitude); }

private:
    float Read(float Search::*number) {
        if (!m_search) return 0;
        const std::lock_guard lock(m_search->mutex);
        return (*m_search).*number;
    }

    std::shared_ptr<Search> m_search;  // the last one; its position can still be read when it has been stopped
    bool m_stopped = false;
};

}

std::unique_ptr<Location> Location::Device = std::make_unique<DesktopLocation>();
