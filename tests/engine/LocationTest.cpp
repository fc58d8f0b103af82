#include "engine/device/Location.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "support/TestBus.h"
#include "support/Wait.h"

namespace {

// A stand-in for the desktop's location service, on a bus of its own.
class FakeService {
public:
    std::atomic<bool> Found = false, IsSlow = false;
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
        if (service.IsSlow) std::this_thread::sleep_for(std::chrono::milliseconds(1500));
        if (property == "AvailableAccuracyLevel") return g_variant_new_uint32(service.Level);
        if (property == "Location") return g_variant_new_object_path(service.Found ? "/place" : "/");
        return g_variant_new_double(property == "Latitude" ? 52.52 : 13.405);
    }
    static gboolean Set(GDBusConnection*, const gchar*, const gchar*, const gchar*, const gchar*, GVariant*, GError**,
                        gpointer self) {
        ++static_cast<FakeService*>(self)->Settings;
        return true;
    }

    static constexpr GDBusInterfaceVTable ANSWERS = {&Call, &Get, &Set, {}};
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
