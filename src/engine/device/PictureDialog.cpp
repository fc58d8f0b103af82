// The desktop's stand-in for a camera: the user chooses picture files. The dialog is that of the desktop portal.
#include <gio/gio.h>

#include <fstream>
#include <iterator>
#include <mutex>
#include <stdexcept>
#include <thread>

#include "engine/base/DevLog.h"
#include "engine/device/Awaited.h"
#include "engine/device/DeviceCamera.h"

namespace {

struct Unref {
    void operator()(GVariant* value) const { g_variant_unref(value); }
    void operator()(GError* error) const { g_error_free(error); }
    void operator()(GMainContext* context) const { g_main_context_unref(context); }
    void operator()(gchar* text) const { g_free(text); }
    void operator()(gpointer object) const { g_object_unref(object); }
};
template <class T>
using Held = std::unique_ptr<T, Unref>;

void Check(GError* error) {
    if (const Held<GError> held(error); held) throw std::runtime_error(held->message);
}

// One dialog, shared with the thread that waits for it.
struct Dialog {
    const std::string Title = DeviceCamera::Title, Window = DeviceCamera::Window;
    Held<GCancellable> Closed{g_cancellable_new()};
    std::mutex Mutex;
    bool Done = false;
    std::vector<PictureFile> Files;
    std::string Problem;
    Awaited Answer;
};

class Portal {
public:
    std::vector<std::string> Choose(const std::string& title, const std::string& window, GCancellable* closed) {
        const Held<GMainContext> context(g_main_context_new());
        g_main_context_push_thread_default(context.get());
        struct Pop {
            GMainContext* context;
            ~Pop() { g_main_context_pop_thread_default(context); }
        } pop{context.get()};

        // A connection of its own: when it ends, the dialog is closed.
        GError* error = nullptr;
        const Held<gchar> address(g_dbus_address_get_for_bus_sync(G_BUS_TYPE_SESSION, closed, &error));
        Check(error);
        const auto flags = GDBusConnectionFlags(G_DBUS_CONNECTION_FLAGS_AUTHENTICATION_CLIENT |
                                                G_DBUS_CONNECTION_FLAGS_MESSAGE_BUS_CONNECTION);
        const Held<GDBusConnection> bus(
            g_dbus_connection_new_for_address_sync(address.get(), flags, nullptr, closed, &error));
        Check(error);
        g_dbus_connection_signal_subscribe(bus.get(), SERVICE, "org.freedesktop.portal.Request", "Response", nullptr,
                                           nullptr, G_DBUS_SIGNAL_FLAGS_NONE, &Portal::Answered, this, nullptr);
        const Held<GVariant> request(g_dbus_connection_call_sync(
            bus.get(), SERVICE, "/org/freedesktop/portal/desktop", "org.freedesktop.portal.FileChooser", "OpenFile",
            Wishes(title, window), G_VARIANT_TYPE("(o)"), G_DBUS_CALL_FLAGS_NONE, -1, closed, &error));
        Check(error);

        const gulong wake = g_cancellable_connect(closed, G_CALLBACK(+[](GCancellable*, gpointer waiting) {
                                                      g_main_context_wakeup(static_cast<GMainContext*>(waiting));
                                                  }),
                                                  context.get(), nullptr);
        while (m_answer == NONE && !g_cancellable_is_cancelled(closed) && !g_dbus_connection_is_closed(bus.get()))
            g_main_context_iteration(context.get(), true);
        g_cancellable_disconnect(closed, wake);
        g_dbus_connection_close_sync(bus.get(), nullptr, nullptr);
        return std::move(m_files);
    }

private:
    static constexpr const char* SERVICE = "org.freedesktop.portal.Desktop";

    static GVariant* Wishes(const std::string& title, const std::string& window) {
        constexpr unsigned BY_TYPE = 1;
        GVariantBuilder types, filters, options;
        g_variant_builder_init(&types, G_VARIANT_TYPE("a(us)"));
        for (const char* type : {"image/jpeg", "image/png"}) g_variant_builder_add(&types, "(us)", BY_TYPE, type);
        g_variant_builder_init(&filters, G_VARIANT_TYPE("a(sa(us))"));
        g_variant_builder_add(&filters, "(sa(us))", "JPEG, PNG", &types);
        g_variant_builder_init(&options, G_VARIANT_TYPE("a{sv}"));
        g_variant_builder_add(&options, "{sv}", "multiple", g_variant_new_boolean(true));
        g_variant_builder_add(&options, "{sv}", "filters", g_variant_builder_end(&filters));
        return g_variant_new("(ssa{sv})", window.c_str(), title.c_str(), &options);
    }

    static void Answered(GDBusConnection*, const gchar*, const gchar*, const gchar*, const gchar*, GVariant* answer,
                         gpointer self) {
        Portal& portal = *static_cast<Portal*>(self);
        g_variant_get_child(answer, 0, "u", &portal.m_answer);
        const Held<GVariant> results(g_variant_get_child_value(answer, 1));
        const Held<GVariant> uris(g_variant_lookup_value(results.get(), "uris", G_VARIANT_TYPE("as")));
        for (gsize i = 0; uris && i < g_variant_n_children(uris.get()); ++i) {
            const Held<GVariant> uri(g_variant_get_child_value(uris.get(), i));
            if (const Held<gchar> path(g_filename_from_uri(g_variant_get_string(uri.get(), nullptr), nullptr, nullptr));
                path)
                portal.m_files.push_back(path.get());
        }
    }

    static constexpr guint32 NONE = ~0u;
    guint32 m_answer = NONE;  // 0 with files; closed without, each desktop has a number of its own
    std::vector<std::string> m_files;
};

void WaitFor(Dialog& dialog) {
    std::vector<std::string> paths;
    std::string problem;
    try {
        paths = Portal().Choose(dialog.Title, dialog.Window, dialog.Closed.get());
    } catch (const std::exception& error) {
        problem = error.what();
    }
    const std::lock_guard lock(dialog.Mutex);
    for (const std::string& path : paths) dialog.Files.push_back({.Path = path});
    dialog.Problem = std::move(problem);
    dialog.Done = true;
}

class PictureDialog : public DeviceCamera {
public:
    ~PictureDialog() override { Close(); }

    bool Open(bool, bool, Answers answers) override {
        Poll();   // what has just been chosen in the last one
        Close();  // there is one at a time
        m_answers = std::move(answers);
        m_dialog = std::make_shared<Dialog>();
        std::thread([dialog = m_dialog] { WaitFor(*dialog); }).detach();
        return true;
    }

    bool Poll() override {
        if (!m_dialog) return false;
        {
            const std::lock_guard lock(m_dialog->Mutex);
            if (!m_dialog->Done) return true;
        }
        const std::shared_ptr<Dialog> dialog = std::exchange(m_dialog, nullptr);
        dialog->Answer.End();
        const Answers answers = std::exchange(m_answers, {});
        if (dialog->Problem.empty()) {
            answers.picked();
            answers.taken(std::move(dialog->Files));
        } else {
            DevLog::Info("no dialog for picture files: " + dialog->Problem);
            answers.missing();
        }
        return false;
    }

private:
    void Close() {
        if (!m_dialog) return;
        g_cancellable_cancel(m_dialog->Closed.get());
        m_dialog->Answer.End();
        m_dialog.reset();
    }

    std::shared_ptr<Dialog> m_dialog;
    Answers m_answers;
};

}

std::string PictureFile::Read() const {
    if (!Bytes.empty()) return Bytes;
    std::ifstream stream(Path, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

std::unique_ptr<DeviceCamera> DeviceCamera::Device = std::make_unique<PictureDialog>();
