#include "engine/device/Location.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "support/TestBus.h"
#include "support/Wait.h"

namespace {

// A fake of the desktop's location service, on a bus of its own.
class FakeService {
public:
    std::atomic<bool> Finds = false, IsSlow = false;
    std::atomic<int> Started = 0, Released = 0;
    std::atomic<unsigned> Level = 8;

private:
    static constexpr const char* INTERFACES = R"(<node>
        <interface name="org.freedesktop.GeoClue2.Manager">
            <method name="GetClient"><arg type="o" direction="out"/></method>
            <method name="DeleteClient"><arg type="o" direction="in"/></method>
            <property name="AvailableAccuracyLevel" type="u" access="read"/>
        </interface>
        <interface name="org.freedesktop.GeoClue2.Client">
            <method name="Start"/>
            <property name="DesktopId" type="s" access="write"/>
            <property name="RequestedAccuracyLevel" type="u" access="write"/>
            <signal name="LocationUpdated"><arg type="o"/><arg type="o"/></signal>
        </interface>
        <interface name="org.freedesktop.GeoClue2.Location">
            <property name="Latitude" type="d" access="read"/><property name="Longitude" type="d" access="read"/>
        </interface>
    </node>)";

    static void Call(GDBusConnection* bus, const gchar*, const gchar* path, const gchar* interface, const gchar* name,
                     GVariant*, GDBusMethodInvocation* call, gpointer self) {
        FakeService& service = *static_cast<FakeService*>(self);
        const std::string method = name;
        // Like GNOME, refuses apps without a menu entry.
        if (method == "Start" && !std::filesystem::exists("src/" + service.m_app + ".desktop"))
            return g_dbus_method_invocation_return_dbus_error(call, "org.freedesktop.DBus.Error.AccessDenied", "");
        g_dbus_method_invocation_return_value(call, method == "GetClient" ? g_variant_new("(o)", "/client") : nullptr);
        if (method == "DeleteClient") ++service.Released;
        if (method != "Start") return;
        ++service.Started;
        if (service.Finds)
            g_dbus_connection_emit_signal(bus, nullptr, path, interface, "LocationUpdated",
                                          g_variant_new("(oo)", "/", "/place"), nullptr);
    }
    static GVariant* Get(GDBusConnection*, const gchar*, const gchar*, const gchar*, const gchar* name, GError**,
                         gpointer self) {
        const FakeService& service = *static_cast<FakeService*>(self);
        const std::string property = name;
        if (service.IsSlow) std::this_thread::sleep_for(std::chrono::milliseconds(1500));
        if (property == "AvailableAccuracyLevel") return g_variant_new_uint32(service.Level);
        return g_variant_new_double(property == "Latitude" ? 52.52 : 13.405);
    }
    static gboolean Set(GDBusConnection*, const gchar*, const gchar*, const gchar*, const gchar* name, GVariant* value,
                        GError**, gpointer self) {
        if (name == std::string("DesktopId"))
            static_cast<FakeService*>(self)->m_app = g_variant_get_string(value, nullptr);
        return true;
    }

    static constexpr GDBusInterfaceVTable ANSWERS = {&Call, &Get, &Set, {}};
    std::string m_app;
    TestBus m_bus{"DBUS_SYSTEM_BUS_ADDRESS",
                  "org.freedesktop.GeoClue2",
                  INTERFACES,
                  {"/org/freedesktop/GeoClue2/Manager", "/client", "/place"},
                  ANSWERS,
                  this};
};

TEST(Location, FollowsTheDesktopsServiceAndDoesWithoutIt) {
    using Status = Location::Status;
    Location& location = *Location::Device;
    {
        FakeService service;
        service.IsSlow = true;
        EXPECT_TRUE(location.Enabled());
        service.IsSlow = false;
        EXPECT_TRUE(location.Enabled());
        service.Level = 0;
        EXPECT_FALSE(location.Enabled());
        for (const bool finds : {false, true}) {
            service.Finds = finds;
            location.Start();
            const auto expected = finds ? Status::Running : Status::Initialising;
            EXPECT_TRUE(Wait([&] { return location.State() == expected && service.Started == 1 + finds; }));
            location.Stop();
            EXPECT_TRUE(Wait([&] { return service.Released == 1 + finds; }));
        }
        EXPECT_FLOAT_EQ(location.Latitude(), 52.52f);
        EXPECT_FLOAT_EQ(location.Longitude(), 13.405f);
    }
    EXPECT_FALSE(location.Enabled());
    location.Start();
    EXPECT_TRUE(Wait([&] { return location.State() == Status::Failed; }));
}

}
