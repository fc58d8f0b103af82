#include "engine/device/Network.h"

#include <arpa/inet.h>
#include <gio/gio.h>
#include <netinet/ip_icmp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <future>
#include <thread>

namespace {

Socket Connect(int type, int protocol, const std::string& address, int port) {
    Socket socket(::socket(AF_INET, type | SOCK_NONBLOCK | SOCK_CLOEXEC, protocol));
    sockaddr_in target{.sin_family = AF_INET, .sin_port = htons(uint16_t(port)), .sin_addr = {}, .sin_zero = {}};
    if (socket < 0 || inet_pton(AF_INET, address.c_str(), &target.sin_addr) != 1) return Socket();
    const int result = connect(socket, reinterpret_cast<const sockaddr*>(&target), sizeof target);
    return result == 0 || errno == EINPROGRESS ? std::move(socket) : Socket();
}

// Otherwise, losing the bus would end the process.
void Outlive(GBusType type) {
    if (GDBusConnection* const bus = g_bus_get_sync(type, nullptr, nullptr)) {
        g_dbus_connection_set_exit_on_close(bus, false);
        g_object_unref(bus);
    }
}

}

bool Network::IsMetered() {
    if (MeteredOverride) return *MeteredOverride;
    GNetworkMonitor* const monitor = g_network_monitor_get_default();
    Outlive(G_BUS_TYPE_SYSTEM);
    while (g_main_context_iteration(nullptr, false)) {  // updates the monitor
    }
    return g_network_monitor_get_network_metered(monitor);
}

std::string Network::ProxyFor(const std::string& url) {
    // As browsers do, this tells proxy scripts only the server: they may come from an untrusted network.
    const std::string server = url.substr(0, url.find_first_of("/?", url.find("//") + 2)) + "/";
    std::packaged_task<std::string()> lookup([server] {
        GProxyResolver* const resolver = g_proxy_resolver_get_default();
        char** const found = g_proxy_resolver_lookup(resolver, server.c_str(), nullptr, nullptr);
        std::string proxy = found && *found ? *found : "";
        g_strfreev(found);
        Outlive(G_BUS_TYPE_SESSION);  // the lookup may have connected to it
        // Outside of GNOME, HTTPS also gets the proxy that the environment names for HTTP only.
        if (server.starts_with("https") && G_OBJECT_TYPE_NAME(resolver) == std::string_view("GLibproxyResolver"))
            for (const char* name : {"http_proxy", "HTTP_PROXY"})
                if (const char* const forHttp = std::getenv(name); forHttp && proxy == forHttp) return std::string();
        if (proxy.starts_with("socks5:")) proxy.insert(6, "h");  // curl's name for proxies that look up the host
        return proxy.starts_with("http") || proxy.starts_with("socks") ? proxy : "";  // mostly "direct://"
    });
    std::future<std::string> proxy = lookup.get_future();
    std::thread(std::move(lookup)).detach();
    return proxy.wait_for(std::chrono::seconds(2)) == std::future_status::ready ? proxy.get() : "";
}

Socket::~Socket() {
    if (m_handle >= 0) close(m_handle);
}

// Uses an ICMP datagram socket: the kernel fills in identifier and checksum, and delivers only replies to this socket.
Ping::Ping(const std::string& address) {
    m_socket = Connect(SOCK_DGRAM, IPPROTO_ICMP, address, 0);
    icmphdr echo{};
    echo.type = ICMP_ECHO;
    if (m_socket >= 0 && send(m_socket, &echo, sizeof echo, 0) >= 0) return;
    m_socket = Socket();
    m_awaited.End();
}

bool Ping::Done() {
    icmphdr answer{};
    if (!m_done && m_socket >= 0 && recv(m_socket, &answer, sizeof answer, 0) >= ssize_t(sizeof answer))
        m_done = answer.type == ICMP_ECHOREPLY;
    if (m_done) m_awaited.End();
    return m_done;
}

TcpProbe::TcpProbe(const std::string& address, int port) : m_socket(Connect(SOCK_STREAM, 0, address, port)) {
    if (m_socket < 0) m_awaited.End();
}

bool TcpProbe::Done() {
    if (m_done || m_socket < 0) return m_done;
    pollfd state{m_socket, POLLOUT, 0};
    if (poll(&state, 1, 0) <= 0) return false;
    int error = 0;
    socklen_t size = sizeof error;
    getsockopt(m_socket, SOL_SOCKET, SO_ERROR, &error, &size);
    m_done = error == 0 && !(state.revents & (POLLERR | POLLHUP));
    m_awaited.End();
    if (!m_done) m_socket = Socket();
    return m_done;
}
