#include "engine/device/Location.h"

#include <gio/gio.h>
#include <gtest/gtest.h>

#include <cstring>
#include <functional>
#include <thread>

namespace {

// A stand-in for the desktop's location service, on a bus of its own.
class FakeService {
public:
    FakeService() : m_loop(g_main_loop_new(nullptr, false)) {
        const auto pipes = GSubprocessFlags(G_SUBPROCESS_FLAGS_STDOUT_PIPE | G_SUBPROCESS_FLAGS_STDERR_SILENCE);
        m_daemon = g_subprocess_new(pipes, nullptr, "dbus-daemon", "--session", "--nofork", "--print-address", nullptr);
        char address[256] = {};
        g_input_stream_read(g_subprocess_get_stdout_pipe(m_daemon), address, sizeof address - 1, nullptr, nullptr);
        *std::strchr(address, '\n') = 0;
        setenv("DBUS_SYSTEM_BUS_ADDRESS", address, 1);
        const auto flags = GDBusConnectionFlags(G_DBUS_CONNECTION_FLAGS_AUTHENTICATION_CLIENT |
                                                G_DBUS_CONNECTION_FLAGS_MESSAGE_BUS_CONNECTION);
        m_bus = g_dbus_connection_new_for_address_sync(address, flags, nullptr, nullptr, nullptr);
        GDBusNodeInfo* node = g_dbus_node_info_new_for_xml(INTERFACES, nullptr);
        const char* paths[] = {"/org/freedesktop/GeoClue2/Manager", "/client", "/place"};
        static const GDBusInterfaceVTable calls = {&Call, &Get, &Set, {}};
        for (int i = 0; i < 3; ++i)
            g_dbus_connection_register_object(m_bus, paths[i], node->interfaces[i], &calls, this, nullptr, nullptr);
        g_dbus_node_info_unref(node);
        g_bus_own_name_on_connection(m_bus, "org.freedesktop.GeoClue2", G_BUS_NAME_OWNER_FLAGS_NONE, nullptr, nullptr,
                                     nullptr, nullptr);
        m_thread = std::thread([this] { g_main_loop_run(m_loop); });
    }
    ~FakeService() {
        g_main_loop_quit(m_loop);
        m_thread.join();
        g_main_loop_unref(m_loop);
        g_object_unref(m_bus);
        g_subprocess_force_exit(m_daemon);
        g_subprocess_wait(m_daemon, nullptr, nullptr);
        g_object_unref(m_daemon);
    }

    std::atomic<bool> Found = false;
    std::atomic<int> Started = 0, Stopped = 0, Settings = 0;
    std::atomic<unsigned> Level = 8;

private:
    static constexpr const char* INTERFACES = R"(<node>
        <interface name="org.freedesktop.GeoClue2.Manager">
            <method name="GetClient"><arg type="o" direction="out"/></method>
            <property name="AvailableAccuracyLevel" type="u" access="read"/>
        </interface>
        <interface name="org.freedesktop.GeoClue2.Client">
            <method name="Start"/><method name="Stop"/>
            <property name="DesktopId" type="s" access="readwrite"/>
            <property name="RequestedAccuracyLevel" type="u" access="readwrite"/>
            <property name="Location" type="o" access="read"/>
        </interface>
        <interface name="org.freedesktop.GeoClue2.Location">
            <property name="Latitude" type="d" access="read"/><property name="Longitude" type="d" access="read"/>
        </interface>
    </node>)";

    static void Call(GDBusConnection*, const gchar*, const gchar*, const gchar*, const gchar* name, GVariant*,
                     GDBusMethodInvocation* call, gpointer self) {
        FakeService& service = *static_cast<FakeService*>(self);
        const std::string method = name;
        if (method == "Start") ++service.Started;
        if (method == "Stop") ++service.Stopped;
        g_dbus_method_invocation_return_value(call, method == "GetClient" ? g_variant_new("(o)", "/client") : nullptr);
    }
    static GVariant* Get(GDBusConnection*, const gchar*, const gchar*, const gchar*, const gchar* name, GError**,
                         gpointer self) {
        const FakeService& service = *static_cast<FakeService*>(self);
        const std::string property = name;
        if (property == "AvailableAccuracyLevel") return g_variant_new_uint32(service.Level);
        if (property == "Location") return g_variant_new_object_path(service.Found ? "/place" : "/");
        return g_variant_new_double(property == "Latitude" ? 52.52 : 13.405);
    }
    static gboolean Set(GDBusConnection*, const gchar*, const gchar*, const gchar*, const gchar*, GVariant*, GError**,
                        gpointer self) {
        ++static_cast<FakeService*>(self)->Settings;
        return true;
    }

    GSubprocess* m_daemon;
    GMainLoop* m_loop;
    GDBusConnection* m_bus;
    std::thread m_thread;
};

bool Wait(const std::function<bool()>& condition) {
    for (int i = 0; i < 5000 && !condition(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return condition();
}

TEST(Location, FollowsTheDesktopsServiceAndDoesWithoutIt) {
    const std::unique_ptr<char, decltype(&g_free)> daemon(g_find_program_in_path("dbus-daemon"), &g_free);
    if (!daemon) GTEST_SKIP() << "dbus-daemon is not installed";
    using Status = Location::Status;
    Location& location = *Location::Device;
    {
        FakeService service;
        EXPECT_TRUE(location.Enabled());
        service.Level = 0;
        EXPECT_FALSE(location.Enabled());
        location.Start();
        EXPECT_TRUE(Wait([&] { return service.Started == 1; }));
        EXPECT_EQ(service.Settings, 2);
        EXPECT_EQ(location.State(), Status::Initialising);
        service.Found = true;
        EXPECT_TRUE(Wait([&] { return location.State() == Status::Running; }));
        EXPECT_FLOAT_EQ(location.Latitude(), 52.52f);
        EXPECT_FLOAT_EQ(location.Longitude(), 13.405f);
        location.Stop();
        EXPECT_EQ(location.State(), Status::Stopped);
        EXPECT_TRUE(Wait([&] { return service.Stopped == 1; }));
    }
    EXPECT_FALSE(location.Enabled());
    location.Start();
    EXPECT_TRUE(Wait([&] { return location.State() == Status::Failed; }));
}

}
