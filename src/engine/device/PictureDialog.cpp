// Replaces the camera on a desktop: the user chooses picture files in the file dialog of the desktop portal.
#include <gio/gio.h>

#include <fstream>
#include <iterator>
#include <optional>

#include "engine/base/DevLog.h"
#include "engine/device/DeviceCamera.h"
#include "engine/device/PendingOperation.h"

namespace {

struct Unref {
    void operator()(GVariant* value) const { g_variant_unref(value); }
    void operator()(gchar* text) const { g_free(text); }
    void operator()(gpointer object) const { g_object_unref(object); }
};
template <class T>
using Held = std::unique_ptr<T, Unref>;

void Tell(GError* error) {
    DevLog::Info("no dialog for picture files: " + std::string(error->message));
    g_error_free(error);
}

class PictureDialog : public DeviceCamera {
public:
    ~PictureDialog() override { Close(); }

    bool Open(bool, bool, Answers answers) override {
        Poll();   // delivers the files just chosen in an earlier dialog
        Close();  // only one dialog is open at a time
        // Each dialog has a connection of its own, as the portal closes the dialog when its connection ends.
        constexpr auto FLAGS = GDBusConnectionFlags(G_DBUS_CONNECTION_FLAGS_AUTHENTICATION_CLIENT |
                                                    G_DBUS_CONNECTION_FLAGS_MESSAGE_BUS_CONNECTION);
        GError* error = nullptr;
        const Held<gchar> address(g_dbus_address_get_for_bus_sync(G_BUS_TYPE_SESSION, nullptr, &error));
        if (address)
            m_bus.reset(g_dbus_connection_new_for_address_sync(address.get(), FLAGS, nullptr, nullptr, &error));
        if (!m_bus) {
            Tell(error);
            return false;
        }
        m_answers = std::move(answers);
        m_awaited.emplace();
        g_dbus_connection_signal_subscribe(m_bus.get(), SERVICE, "org.freedesktop.portal.Request", "Response", nullptr,
                                           nullptr, G_DBUS_SIGNAL_FLAGS_NONE, &PictureDialog::Answered, this, nullptr);
        g_dbus_connection_call(m_bus.get(), SERVICE, "/org/freedesktop/portal/desktop",
                               "org.freedesktop.portal.FileChooser", "OpenFile", OpenFileArguments(), nullptr,
                               G_DBUS_CALL_FLAGS_NONE, -1, nullptr, &PictureDialog::Opened, nullptr);
        return true;
    }

    bool Poll() override {
        if (!m_bus) return false;
        while (g_main_context_iteration(nullptr, false)) {  // calls Opened and Answered
        }
        if (!m_files && !g_dbus_connection_is_closed(m_bus.get())) return true;
        const auto files = std::exchange(m_files, {});
        const Answers answers = std::exchange(m_answers, {});
        Close();
        if (files) {
            answers.Picked();
            answers.Taken(*files);
        } else {
            answers.Missing();
        }
        return false;
    }

private:
    static constexpr const char* SERVICE = "org.freedesktop.portal.Desktop";

    static GVariant* OpenFileArguments() {
        constexpr unsigned BY_TYPE = 1;
        GVariantBuilder types, filters, options;
        g_variant_builder_init(&types, G_VARIANT_TYPE("a(us)"));
        for (const char* type : {"image/jpeg", "image/png"}) g_variant_builder_add(&types, "(us)", BY_TYPE, type);
        g_variant_builder_init(&filters, G_VARIANT_TYPE("a(sa(us))"));
        g_variant_builder_add(&filters, "(sa(us))", "JPEG, PNG", &types);
        g_variant_builder_init(&options, G_VARIANT_TYPE("a{sv}"));
        g_variant_builder_add(&options, "{sv}", "multiple", g_variant_new_boolean(true));
        g_variant_builder_add(&options, "{sv}", "filters", g_variant_builder_end(&filters));
        return g_variant_new("(ssa{sv})", Window.c_str(), Title.c_str(), &options);
    }

    static void Opened(GObject* source, GAsyncResult* result, gpointer) {
        GDBusConnection* const bus = G_DBUS_CONNECTION(source);
        if (g_dbus_connection_is_closed(bus)) return;  // the dialog has been closed meanwhile
        GError* error = nullptr;
        const Held<GVariant> request(g_dbus_connection_call_finish(bus, result, &error));
        if (request) return;
        Tell(error);
        g_dbus_connection_close_sync(bus, nullptr, nullptr);
    }

    static void Answered(GDBusConnection* bus, const gchar*, const gchar*, const gchar*, const gchar*, GVariant* answer,
                         gpointer self) {
        if (g_dbus_connection_is_closed(bus)) return;
        auto& files = static_cast<PictureDialog*>(self)->m_files.emplace();
        const Held<GVariant> results(g_variant_get_child_value(answer, 1));
        const Held<GVariant> uris(g_variant_lookup_value(results.get(), "uris", G_VARIANT_TYPE("as")));
        for (gsize i = 0; uris && i < g_variant_n_children(uris.get()); ++i) {
            const Held<GVariant> uri(g_variant_get_child_value(uris.get(), i));
            // Photos on a phone have addresses such as mtp://. The desktop also mounts them as files, with a path.
            const gchar* const address = g_variant_get_string(uri.get(), nullptr);
            const Held<GFile> file(g_file_new_for_uri(address));
            const Held<gchar> path(g_file_get_path(file.get()));
            files.push_back({.Path = path ? path.get() : address});  // a file without a path is reported as unreadable
        }
    }

    void Close() {
        if (m_bus) g_dbus_connection_close_sync(m_bus.get(), nullptr, nullptr);
        m_bus.reset();
        m_awaited.reset();
    }

    Held<GDBusConnection> m_bus;  // set while a dialog is open
    Answers m_answers;
    std::optional<std::vector<PictureFile>> m_files;  // set once the user has finished; empty if he has cancelled
    std::optional<PendingOperation> m_awaited;
};

}

std::string PictureFile::Read() const {
    if (!Bytes.empty()) return Bytes;
    std::ifstream stream(Path, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

std::unique_ptr<DeviceCamera> DeviceCamera::Device = std::make_unique<PictureDialog>();
