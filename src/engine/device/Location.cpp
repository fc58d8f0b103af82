#include "engine/device/Location.h"

#include <geoclue.h>

#include <future>
#include <thread>

#include "engine/base/DevLog.h"

namespace {

struct Unref {
    void operator()(gpointer object) const { g_object_unref(object); }
};
template <class T>
using Held = std::unique_ptr<T, Unref>;

constexpr const char *SERVICE = "org.freedesktop.GeoClue2", *MANAGER = "/org/freedesktop/GeoClue2/Manager";

// The desktop's location service, GeoClue. Its asynchronous answers are processed in State().
class DesktopLocation : public Location {
public:
    ~DesktopLocation() override { Stop(); }

    bool Enabled() override {
        std::packaged_task<bool()> question([] {
            const Held<GClueManager> manager(gclue_manager_proxy_new_for_bus_sync(
                G_BUS_TYPE_SYSTEM, G_DBUS_PROXY_FLAGS_NONE, SERVICE, MANAGER, nullptr, nullptr));
            return manager && gclue_manager_get_available_accuracy_level(manager.get()) > 0;
        });
        auto answer = question.get_future();
        std::thread(std::move(question)).detach();
        // A timeout counts as enabled: the service may still be starting, and a search waits longer.
        return answer.wait_for(std::chrono::seconds(1)) == std::future_status::timeout || answer.get();
    }

    void Start() override {
        Stop();
        m_status = Status::Initialising;
        m_search.reset(g_cancellable_new());
        // The desktop finds the app's menu entry, Brimova.desktop, by this name, and refuses apps without one.
        gclue_client_proxy_create("Brimova", GCLUE_ACCURACY_LEVEL_EXACT, m_search.get(), &Created, this);
    }

    void Stop() override {
        if (m_search) g_cancellable_cancel(m_search.get());
        if (m_client) Release(G_DBUS_PROXY(m_client.get()));
        m_search.reset();
        m_client.reset();
        m_status = Status::Stopped;
    }

    Status State() override {
        while (g_main_context_iteration(nullptr, false)) {
        }
        return m_status;
    }
    float Latitude() override { return m_latitude; }
    float Longitude() override { return m_longitude; }

private:
    // Deletes the client at the service, but does not wait for it: the service may be asking the user for permission.
    void Release(GDBusProxy* client) {
        // An empty callback makes GIO keep the connection open until the call has been sent.
        const auto keepsBus = [](GObject*, GAsyncResult*, gpointer) {};
        g_signal_handlers_disconnect_by_data(client, this);
        g_dbus_connection_call(g_dbus_proxy_get_connection(client), SERVICE, MANAGER,
                               "org.freedesktop.GeoClue2.Manager", "DeleteClient",
                               g_variant_new("(o)", g_dbus_proxy_get_object_path(client)), nullptr,
                               G_DBUS_CALL_FLAGS_NONE, -1, nullptr, keepsBus, nullptr);
    }
    static void Created(GObject*, GAsyncResult* result, gpointer self) {
        GError* error = nullptr;
        Held<GClueClient> client(gclue_client_proxy_create_finish(result, &error));
        if (error) return Fail(self, error);
        const auto location = static_cast<DesktopLocation*>(self);
        // Otherwise GLib would end the process when the connection to the bus is lost.
        g_dbus_connection_set_exit_on_close(g_dbus_proxy_get_connection(G_DBUS_PROXY(client.get())), false);
        g_signal_connect(client.get(), "location-updated", G_CALLBACK(&Moved), self);
        gclue_client_call_start(client.get(), location->m_search.get(), &Started, self);
        location->m_client = std::move(client);
    }
    static void Started(GObject* client, GAsyncResult* result, gpointer self) {
        GError* error = nullptr;
        gclue_client_call_start_finish(GCLUE_CLIENT(client), result, &error);
        if (error) Fail(self, error);
    }
    static void Moved(GClueClient*, const gchar*, const gchar* place, gpointer self) {
        gclue_location_proxy_new_for_bus(G_BUS_TYPE_SYSTEM, G_DBUS_PROXY_FLAGS_NONE, SERVICE, place,
                                         static_cast<DesktopLocation*>(self)->m_search.get(), &Found, self);
    }
    static void Found(GObject*, GAsyncResult* result, gpointer self) {
        GError* error = nullptr;
        const Held<GClueLocation> place(gclue_location_proxy_new_for_bus_finish(result, &error));
        if (error) return Fail(self, error);
        const auto location = static_cast<DesktopLocation*>(self);
        location->m_latitude = float(gclue_location_get_latitude(place.get()));
        location->m_longitude = float(gclue_location_get_longitude(place.get()));
        location->m_status = Status::Running;
    }
    static void Fail(gpointer self, GError* error) {
        if (!g_error_matches(error, G_IO_ERROR, G_IO_ERROR_CANCELLED)) {
            static_cast<DesktopLocation*>(self)->m_status = Status::Failed;
            DevLog::Info("the location service has failed: " + std::string(error->message));
        }
        g_error_free(error);
    }

    Status m_status = Status::Stopped;
    float m_latitude = 0, m_longitude = 0;  // last position, in degrees
    Held<GCancellable> m_search;
    Held<GClueClient> m_client;
};

}

std::unique_ptr<Location> Location::Device = std::make_unique<DesktopLocation>();
