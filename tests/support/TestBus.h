#pragma once

#include <gio/gio.h>
#include <sys/prctl.h>

#include <csignal>
#include <cstdlib>
#include <cstring>
#include <string>
#include <thread>

// A private D-Bus message bus with a fake of one of the desktop's services. The code under test finds the address of
// the bus in the environment variable `variable`.
class TestBus {
public:
    // `interfaces` is introspection XML with one interface for each path. The functions in `answers` run on a thread of
    // the bus, and get `self` as their last argument.
    TestBus(const char* variable, const char* service, const char* interfaces, std::initializer_list<const char*> paths,
            const GDBusInterfaceVTable& answers, void* self)
        : m_context(g_main_context_new()) {
        const auto pipes = GSubprocessFlags(G_SUBPROCESS_FLAGS_STDOUT_PIPE | G_SUBPROCESS_FLAGS_STDERR_SILENCE);
        GSubprocessLauncher* launcher = g_subprocess_launcher_new(pipes);
        const auto endWithTest = [](void*) { prctl(PR_SET_PDEATHSIG, SIGKILL); };  // also when the test crashes
        g_subprocess_launcher_set_child_setup(launcher, endWithTest, nullptr, nullptr);
        m_daemon = g_subprocess_launcher_spawn(launcher, nullptr, "dbus-daemon", "--nofork", "--print-address",
                                               "--config-file=tests/support/bus.conf", nullptr);
        g_object_unref(launcher);
        char address[256] = {};
        g_input_stream_read(g_subprocess_get_stdout_pipe(m_daemon), address, sizeof address - 1, nullptr, nullptr);
        *std::strchr(address, '\n') = 0;
        setenv(variable, address, 1);
        const auto flags = GDBusConnectionFlags(G_DBUS_CONNECTION_FLAGS_AUTHENTICATION_CLIENT |
                                                G_DBUS_CONNECTION_FLAGS_MESSAGE_BUS_CONNECTION);
        g_main_context_push_thread_default(m_context);
        m_bus = g_dbus_connection_new_for_address_sync(address, flags, nullptr, nullptr, nullptr);
        GDBusNodeInfo* node = g_dbus_node_info_new_for_xml(interfaces, nullptr);
        GDBusInterfaceInfo** interface = node->interfaces;
        for (const char* path : paths)
            g_dbus_connection_register_object(m_bus, path, *interface++, &answers, self, nullptr, nullptr);
        g_dbus_node_info_unref(node);
        g_bus_own_name_on_connection(m_bus, service, G_BUS_NAME_OWNER_FLAGS_NONE, nullptr, nullptr, nullptr, nullptr);
        g_main_context_pop_thread_default(m_context);
        m_thread = std::jthread([this](const std::stop_token& end) {
            while (!end.stop_requested()) g_main_context_iteration(m_context, true);
        });
    }
    ~TestBus() {
        m_thread.request_stop();
        g_main_context_wakeup(m_context);
        m_thread.join();
        g_main_context_unref(m_context);
        g_object_unref(m_bus);
        g_subprocess_force_exit(m_daemon);
        g_subprocess_wait(m_daemon, nullptr, nullptr);
        g_object_unref(m_daemon);
    }

private:
    GMainContext* m_context;
    GSubprocess* m_daemon;
    GDBusConnection* m_bus;
    std::jthread m_thread;
};
