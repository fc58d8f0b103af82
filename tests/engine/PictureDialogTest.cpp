#include <gtest/gtest.h>

#include <atomic>
#include <fstream>

#include "engine/device/DeviceCamera.h"
#include "support/TemporaryFolder.h"
#include "support/TestBus.h"
#include "support/Wait.h"

namespace {

// A fake of the desktop portal with its file dialog. The user chooses Uris at once, or leaves the dialog open if
// Answers is false. If Uris is empty, the user closes the dialog: portals then answer with 1 or 2, here with Closed.
class FakePortal {
public:
    std::vector<std::string> Uris;
    unsigned Closed = 1;
    std::atomic<bool> Answers = true;
    std::atomic<int> Opened = 0;

private:
    static constexpr const char* INTERFACES = R"(<node>
        <interface name="org.freedesktop.portal.FileChooser">
            <method name="OpenFile">
                <arg type="s"/><arg type="s"/><arg type="a{sv}"/><arg type="o" direction="out"/>
            </method>
        </interface>
    </node>)";

    static void Call(GDBusConnection* bus, const gchar* sender, const gchar*, const gchar*, const gchar*,
                     GVariant* arguments, GDBusMethodInvocation* call, gpointer self) {
        FakePortal& portal = *static_cast<FakePortal*>(self);
        const gchar *window = nullptr, *title = nullptr;
        g_variant_get_child(arguments, 0, "&s", &window);
        EXPECT_STREQ(window, "x11:1a");
        g_variant_get_child(arguments, 1, "&s", &title);
        EXPECT_STREQ(title, "Fotos wählen");
        GVariant* options = g_variant_get_child_value(arguments, 2);
        gboolean several = false;
        g_variant_lookup(options, "multiple", "b", &several);
        g_variant_unref(options);
        EXPECT_TRUE(several);
        g_dbus_method_invocation_return_value(call, g_variant_new("(o)", "/request"));
        ++portal.Opened;
        if (!portal.Answers) return;
        GVariantBuilder results;
        g_variant_builder_init(&results, G_VARIANT_TYPE("a{sv}"));
        std::vector<const char*> uris;
        for (const std::string& uri : portal.Uris) uris.push_back(uri.c_str());
        if (!uris.empty())
            g_variant_builder_add(&results, "{sv}", "uris", g_variant_new_strv(uris.data(), gssize(uris.size())));
        g_dbus_connection_emit_signal(bus, sender, "/request", "org.freedesktop.portal.Request", "Response",
                                      g_variant_new("(ua{sv})", uris.empty() ? portal.Closed : 0, &results), nullptr);
    }

    static constexpr GDBusInterfaceVTable ANSWERS = {&Call, nullptr, nullptr, {}};
    TestBus m_bus{"DBUS_SESSION_BUS_ADDRESS",
                  "org.freedesktop.portal.Desktop",
                  INTERFACES,
                  {"/org/freedesktop/portal/desktop"},
                  ANSWERS,
                  this};
};

TEST(PictureDialog, DeliversTheChosenFilesOnce) {
    const TemporaryFolder folder;
    std::ofstream(folder / "T\xFCr im Keller.jpg") << "a photo";
    FakePortal portal;
    DeviceCamera& camera = *DeviceCamera::Device;
    DeviceCamera::Title = "Fotos wählen";
    DeviceCamera::Window = "x11:1a";
    std::string taken;
    const auto open = [&](const std::string& who) {
        const auto deliver = [&taken, who](const std::vector<PictureFile>& files) {
            taken += who + ":";
            for (const PictureFile& file : files) taken += " " + file.Path.filename().string() + " " + file.Read();
            taken += "\n";
        };
        const auto picked = [&] { taken += "picked "; };
        return camera.Open(false, true, {.Picked = picked, .Taken = deliver, .Denied = {}, .Missing = {}});
    };

    portal.Answers = false;
    EXPECT_TRUE(open("first"));
    EXPECT_TRUE(Wait([&] { return portal.Opened == 1; }));
    EXPECT_TRUE(camera.Poll());
    portal.Answers = true;
    portal.Uris = {"file://" + folder.string() + "/T%FCr%20im%20Keller.jpg"};
    open("second");  // replaces the first dialog
    EXPECT_TRUE(Wait([&] { return !camera.Poll(); }));
    open("third");
    EXPECT_TRUE(Wait([&] { return portal.Opened == 3; }));
    std::this_thread::sleep_for(std::chrono::milliseconds(100));  // the answer has come, but Poll() has not fetched it
    open("fourth");
    EXPECT_TRUE(Wait([&] { return !camera.Poll(); }));
    portal.Uris = {"mtp://phone/DCIM/IMG_1.jpg"};  // without a path, as the desktop has not mounted it
    open("fifth");
    EXPECT_TRUE(Wait([&] { return !camera.Poll(); }));
    portal.Uris.clear();
    for (portal.Closed = 1; portal.Closed <= 2; ++portal.Closed) {
        open("closed");
        EXPECT_TRUE(Wait([&] { return !camera.Poll(); }));
    }
    EXPECT_EQ(
        taken,
        "picked second: T\xFCr im Keller.jpg a photo\npicked third: T\xFCr im Keller.jpg a photo\n"
        "picked fourth: T\xFCr im Keller.jpg a photo\npicked fifth: IMG_1.jpg \npicked closed:\npicked closed:\n");
}

TEST(PictureDialog, ReportsThatTheDesktopHasNone) {
    std::string heard;
    const auto taken = [&](const std::vector<PictureFile>&) { heard += "taken "; };
    const auto missing = [&] { heard += "missing "; };
    const auto open = [&] {
        return DeviceCamera::Device->Open(false, true,
                                          {.Picked = {}, .Taken = taken, .Denied = {}, .Missing = missing});
    };
    {
        const TestBus bus("DBUS_SESSION_BUS_ADDRESS", "org.example.Other", "<node/>", {}, {}, nullptr);
        EXPECT_TRUE(open());
        EXPECT_TRUE(Wait([] { return !DeviceCamera::Device->Poll(); }));
    }
    EXPECT_FALSE(open());
    EXPECT_EQ(heard, "missing ");
}

}
