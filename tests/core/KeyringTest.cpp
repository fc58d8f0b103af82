#include <unistd.h>

#include <atomic>
#include <fstream>

#include "core/SettingsManager.h"
#include "engine/device/Paths.h"
#include "engine/device/Secret.h"
#include "support/TemporaryFolder.h"
#include "support/TestBus.h"
#include "support/Wait.h"

namespace {

enum class Ring { Open, StaysLocked, IsUnlockedLate };

// A fake of the desktop's secret service. Keeps a single credential in a file.
class FakeKeyring {
public:
    FakeKeyring(Ring ring, std::filesystem::path file) : m_ring(ring), m_file(std::move(file)) {}

private:
    static constexpr const char* INTERFACES = R"xml(<node>
        <interface name="org.freedesktop.Secret.Service">
            <method name="OpenSession"><arg type="s" direction="in"/><arg type="v" direction="in"/>
                <arg type="v" direction="out"/><arg type="o" direction="out"/></method>
            <method name="SearchItems"><arg type="a{ss}" direction="in"/>
                <arg type="ao" direction="out"/><arg type="ao" direction="out"/></method>
            <method name="Unlock"><arg type="ao" direction="in"/>
                <arg type="ao" direction="out"/><arg type="o" direction="out"/></method>
            <method name="GetSecrets"><arg type="ao" direction="in"/><arg type="o" direction="in"/>
                <arg type="a{o(oayays)}" direction="out"/></method>
        </interface>
        <interface name="org.freedesktop.Secret.Collection">
            <method name="CreateItem"><arg type="a{sv}" direction="in"/><arg type="(oayays)" direction="in"/>
                <arg type="b" direction="in"/><arg type="o" direction="out"/><arg type="o" direction="out"/></method>
        </interface>
        <interface name="org.freedesktop.Secret.Item"><method name="Delete"><arg type="o" direction="out"/></method>
        </interface>
        <interface name="org.freedesktop.Secret.Prompt">
            <method name="Prompt"><arg type="s" direction="in"/></method><method name="Dismiss"/>
            <signal name="Completed"><arg type="b"/><arg type="v"/></signal>
        </interface>
    </node>)xml";

    static void Call(GDBusConnection* bus, const gchar*, const gchar*, const gchar*, const gchar* name,
                     GVariant* arguments, GDBusMethodInvocation* call, gpointer self) {
        FakeKeyring& ring = *static_cast<FakeKeyring*>(self);
        const std::string method = name;
        const bool isLocked = ring.m_ring != Ring::Open;
        const auto answer = [&](const char* type, auto... values) {
            g_dbus_method_invocation_return_value(call, g_variant_new(type, values...));
        };
        const auto items = [](bool any) { return g_variant_new_parsed(any ? "[objectpath '/item']" : "@ao []"); };
        const auto refuse = [&](const char* error) { g_dbus_method_invocation_return_dbus_error(call, error, ""); };
        if (method == "OpenSession") {
            const gchar* algorithm = nullptr;
            g_variant_get_child(arguments, 0, "&s", &algorithm);
            if (std::string(algorithm) != "plain") return refuse("org.freedesktop.DBus.Error.NotSupported");
            answer("(vo)", g_variant_new_string(""), "/session");
        } else if (method == "SearchItems") {
            const bool has = std::filesystem::exists(ring.m_file);
            answer("(@ao@ao)", items(has && !isLocked), items(has && isLocked));
        } else if (method == "Unlock") {
            answer("(@aoo)", items(false), "/prompt");
        } else if (method == "Prompt") {
            answer("()");
            if (ring.m_ring == Ring::IsUnlockedLate) std::this_thread::sleep_for(std::chrono::seconds(3));
            const bool opens = ring.m_ring == Ring::IsUnlockedLate;
            if (opens) ring.m_ring = Ring::Open;
            g_dbus_connection_emit_signal(bus, nullptr, "/prompt", "org.freedesktop.Secret.Prompt", "Completed",
                                          g_variant_new("(bv)", !opens, items(opens)), nullptr);
        } else if (method == "GetSecrets") {
            std::string secret;
            std::getline(std::ifstream(ring.m_file), secret);
            GVariant* bytes = g_variant_new_fixed_array(G_VARIANT_TYPE_BYTE, secret.data(), secret.size(), 1);
            answer("(@a{o(oayays)})",
                   g_variant_new_parsed("{objectpath '/item': (objectpath '/session', @ay [], %@ay, 'text/plain')}",
                                        bytes));
        } else if (method == "CreateItem") {
            if (isLocked) return refuse("org.freedesktop.Secret.Error.IsLocked");
            GVariant* secret = nullptr;
            g_variant_get_child(arguments, 1, "(o@ay@ays)", nullptr, nullptr, &secret, nullptr);
            gsize size = 0;
            const auto* bytes = static_cast<const char*>(g_variant_get_fixed_array(secret, &size, 1));
            std::ofstream(ring.m_file) << std::string(bytes, size);
            g_variant_unref(secret);
            answer("(oo)", "/item", "/");
        } else if (method == "Delete") {
            std::filesystem::remove(ring.m_file);
            answer("(o)", "/");
        }
    }

    std::atomic<Ring> m_ring;
    const std::filesystem::path m_file;
    static constexpr GDBusInterfaceVTable ANSWERS = {&Call, nullptr, nullptr, {}};
    TestBus m_bus{"DBUS_SESSION_BUS_ADDRESS",
                  "org.freedesktop.secrets",
                  INTERFACES,
                  {"/org/freedesktop/secrets", "/org/freedesktop/secrets/aliases/default", "/item", "/prompt"},
                  ANSWERS,
                  this};
};

using SettingsManager::Password;

bool IsLoggedIn() { return std::string(Password) == "issued"; }
bool IsLoggedOut() { return Password.empty(); }
bool LogIn() {
    Password = "issued";
    return IsLoggedIn() && Password.IsStored();
}
bool LogInForThisRun() {
    Password = "of another";
    return std::string(Password) == "of another" && !Password.IsStored();
}
bool LogOut() {
    Password = "";
    return IsLoggedOut();
}

}

// The app reads the credential only once, so each run of the app is a death test in a process of its own. All processes
// use the folder of the first one.
TEST(Keyring, HasTheLoginOfTheUserAndOnlyThat) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    constexpr const char* FOLDER = "KEYRING_TEST_FOLDER";
    const TemporaryFolder own;
    setenv(FOLDER, own.c_str(), false);
    const auto run = [&](Ring ring, bool (*use)()) {
        std::filesystem::remove_all(own);
        const std::filesystem::path folder = getenv(FOLDER);
        const FakeKeyring keyring(ring, folder / "ring");
        Paths::Open("core-test", folder / "data");
        SettingsManager::InitManager();
        _exit(use() ? 0 : 1);
    };
    const struct {
        const char* what;
        Ring ring;
        bool (*use)();
    } RUNS[] = {
        {"logged in with an older version", Ring::Open,
         [] {
             Secret::Set("issued");
             const std::filesystem::path file = std::filesystem::path(getenv(FOLDER)) / "data/settings.json";
             return bool(std::ofstream(file) << R"({"Username": "heizer"})");
         }},
        {"stays logged in after the update", Ring::Open, IsLoggedIn},
        {"logs out while the keyring is locked", Ring::StaysLocked, LogOut},
        {"is logged out", Ring::Open, IsLoggedOut},
        {"logs in", Ring::Open, LogIn},
        {"is logged in", Ring::Open, IsLoggedIn},
        {"seems logged out while the keyring is locked", Ring::StaysLocked, IsLoggedOut},
        {"unlocks the keyring late", Ring::IsUnlockedLate,
         [] { return IsLoggedOut() && Wait(IsLoggedIn) && LogOut() && LogIn(); }},
        {"logs out again while the keyring is locked", Ring::StaysLocked, LogOut},
        {"is logged out", Ring::Open, IsLoggedOut},
        {"logs in again", Ring::Open, LogIn},
        {"another user logs in, whom a locked keyring does not keep", Ring::StaysLocked, LogInForThisRun},
        {"the first user is not logged in afterwards", Ring::Open, IsLoggedOut},
        {"logs out, which unlocks the keyring", Ring::IsUnlockedLate,
         [] { return LogOut() && Wait(Secret::IsStored); }},
        {"the keyring is empty", Ring::Open, [] { return !Secret::Has(); }},
    };
    for (const auto& [what, ring, use] : RUNS) {
        SCOPED_TRACE(what);
        EXPECT_EXIT(run(ring, use), testing::ExitedWithCode(0), "");
    }
    unsetenv(FOLDER);
}
