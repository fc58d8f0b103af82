#include "engine/device/Network.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <map>

#include "support/TestBus.h"
#include "support/Wait.h"

namespace {

// A fake of NetworkManager, the desktop's service for network connections.
class FakeNetworkManager {
public:
    enum Metered { YES = 1, NO, GUESS_YES, GUESS_NO };

    void Set(Metered metered) {
        GVariantBuilder changed;
        g_variant_builder_init(&changed, G_VARIANT_TYPE("a{sv}"));
        g_variant_builder_add(&changed, "{sv}", "Metered", g_variant_new_uint32(metered));
        g_dbus_connection_emit_signal(m_connection, nullptr, PATH, "org.freedesktop.DBus.Properties",
                                      "PropertiesChanged", g_variant_new("(sa{sv}as)", NAME, &changed, nullptr),
                                      nullptr);
    }

private:
    static constexpr const char *NAME = "org.freedesktop.NetworkManager", *PATH = "/org/freedesktop/NetworkManager";
    static constexpr const char* INTERFACES = R"(<node>
        <interface name="org.freedesktop.NetworkManager">
            <property name="State" type="u" access="read"/>
            <property name="Connectivity" type="u" access="read"/>
            <property name="Metered" type="u" access="read"/>
        </interface>
    </node>)";

    static GVariant* Get(GDBusConnection* bus, const gchar*, const gchar*, const gchar*, const gchar* name, GError**,
                         gpointer self) {
        static_cast<FakeNetworkManager*>(self)->m_connection = bus;
        const std::map<std::string, unsigned> connected = {{"State", 70}, {"Connectivity", 4}, {"Metered", YES}};
        return g_variant_new_uint32(connected.at(name));
    }

    std::atomic<GDBusConnection*> m_connection = nullptr;
    static constexpr GDBusInterfaceVTable ANSWERS = {nullptr, &Get, nullptr, {}};
    TestBus m_bus{"DBUS_SYSTEM_BUS_ADDRESS", NAME, INTERFACES, {PATH}, ANSWERS, this};
};

// Runs in a process of its own, because a process keeps its first connection to the system bus.
TEST(Network, IsMeteredAsTheDesktopSaysAndOutlivesIt) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto ask = [] {
        GDBusConnection* bus = nullptr;
        {
            FakeNetworkManager manager;
            EXPECT_TRUE(Network::IsMetered());
            bus = g_bus_get_sync(G_BUS_TYPE_SYSTEM, nullptr, nullptr);
            using enum FakeNetworkManager::Metered;
            for (const auto& [metered, expected] :
                 {std::pair(NO, false), {GUESS_YES, true}, {GUESS_NO, false}, {YES, true}}) {
                manager.Set(metered);
                EXPECT_TRUE(Wait([&] { return Network::IsMetered() == expected; })) << metered;
            }
        }
        EXPECT_TRUE(Wait([&] { return g_dbus_connection_is_closed(bus); }));
        Network::IsMetered();
        g_object_unref(bus);
        std::exit(testing::Test::HasFailure());
    };
    EXPECT_EXIT(ask(), testing::ExitedWithCode(0), "");
}

// Each variable has a process of its own, because a process reads the environment only once.
TEST(Network, HttpsDoesNotUseTheProxyForHttp) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto ask = [](const char* variable) {
        clearenv();  // without a desktop that has settings for proxies
        setenv(variable, "http://cache:3142", 1);
        std::cerr << "proxy: " << Network::ProxyFor("https://cloud.example");
        std::_Exit(0);
    };
    EXPECT_EXIT(ask("http_proxy"), testing::ExitedWithCode(0), "^proxy: $");
    EXPECT_EXIT(ask("HTTP_PROXY"), testing::ExitedWithCode(0), "^proxy: $");
    EXPECT_EXIT(ask("https_proxy"), testing::ExitedWithCode(0), "^proxy: http://cache:3142$");
}

TEST(Network, ProxyScriptsGetOnlyTheServer) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto ask = [] {
        // The desktop's service that runs the scripts.
        constexpr const char *NAME = "org.gtk.GLib.PACRunner", *INTERFACE = R"(<node>
            <interface name="org.gtk.GLib.PACRunner">
                <method name="Lookup"><arg type="s" direction="in"/><arg type="s" direction="in"/>
                    <arg type="as" direction="out"/></method>
            </interface>
        </node>)";
        const auto run = [](GDBusConnection*, const gchar*, const gchar*, const gchar*, const gchar*, GVariant* input,
                            GDBusMethodInvocation* call, gpointer) {
            const gchar* url = nullptr;
            g_variant_get_child(input, 1, "&s", &url);
            std::cerr << url << "\n";
            g_dbus_method_invocation_return_value(call, g_variant_new_parsed("(['http://proxy:8080'],)"));
        };
        const TestBus desktop("DBUS_SESSION_BUS_ADDRESS", NAME, INTERFACE, {"/org/gtk/GLib/PACRunner"},
                              {run, nullptr, nullptr, {}}, nullptr);
        unsetenv("GIO_USE_PROXY_RESOLVER");
        setenv("XDG_CURRENT_DESKTOP", "GNOME", 1);
        setenv("GSETTINGS_BACKEND", "memory", 1);
        g_settings_set_string(g_settings_new("org.gnome.system.proxy"), "mode", "auto");
        setenv("http_proxy", "http://proxy:8080", 1);  // changes nothing, though the desktop names the same proxy
        for (const char* url : {"https://maps.example/json?latlng=48.1,11.5&key=a", "https://maps.example:444?key=a"})
            EXPECT_EQ(Network::ProxyFor(url), "http://proxy:8080");
        std::_Exit(HasFailure());
    };
    EXPECT_EXIT(ask(), testing::ExitedWithCode(0), "^https://maps.example/\nhttps://maps.example:444/\n$");
}

TEST(Network, ProbesNeverBlockAndTellWhoAnswers) {
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    bind(listener, reinterpret_cast<const sockaddr*>(&address), size);
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    const int port = ntohs(address.sin_port);
    TcpProbe closed("127.0.0.1", port);
    EXPECT_FALSE(closed.Done());
    listen(listener, 1);
    TcpProbe open("127.0.0.1", port);
    EXPECT_TRUE(Wait([&] { return open.Done(); }));
    EXPECT_FALSE(closed.Done());
    EXPECT_TRUE(closed.Failed());
    close(listener);

    Ping near("127.0.0.1"), far("192.0.2.200"), nowhere("no address");
    EXPECT_TRUE(Wait([&] { return near.Done() || near.Failed(); }));
    EXPECT_NE(near.Done(), near.Failed());
    EXPECT_FALSE(far.Done() || nowhere.Done());
    EXPECT_TRUE(nowhere.Failed());
}

}
