#include "engine/device/Network.h"

#include <arpa/inet.h>
#include <net/if_arp.h>
#include <netinet/ip_icmp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <climits>
#include <fstream>
#include <sstream>

namespace {

struct Route {
    std::string device;
    long metric = LONG_MAX;
};

// The interface that leads to the outer world: the default route with the lowest metric.
Route DefaultRoute() {
    constexpr unsigned UP = 1, REJECT = 0x200;
    Route best;
    const auto consider = [&](const std::string& device, unsigned flags, long metric) {
        if (device != "lo" && (flags & UP) && !(flags & REJECT) && metric < best.metric) best = {device, metric};
    };
    std::string line;
    std::ifstream four("/proc/net/route");
    while (std::getline(four, line)) {
        std::string device, target, gateway, mask;
        unsigned flags = 0, references, use;
        long metric;
        std::istringstream fields(line);
        fields >> device >> target >> gateway >> std::hex >> flags >> std::dec >> references >> use >> metric >> mask;
        if (fields && target == "00000000" && mask == "00000000") consider(device, flags, metric);
    }
    std::ifstream six("/proc/net/ipv6_route");
    while (std::getline(six, line)) {
        std::string target, length, source, sourceLength, next, device;
        long metric, references, use;
        unsigned flags;
        std::istringstream fields(line);
        fields >> target >> length >> source >> sourceLength >> next >> std::hex >> metric >> references >> use >>
            flags >> device;
        if (fields && length == "00" && target == std::string(32, '0')) consider(device, flags, metric);
    }
    return best;
}

// Modems show up as "wwan" devices or as dial-up links.
bool IsCarrier(const std::string& device) {
    const std::string folder = "/sys/class/net/" + device;
    std::ifstream facts(folder + "/uevent");
    for (std::string line; std::getline(facts, line);)
        if (line == "DEVTYPE=wwan") return true;
    int type = 0;
    std::ifstream(folder + "/type") >> type;
    return type == ARPHRD_PPP || type == ARPHRD_RAWIP;
}

Socket Connect(int type, int protocol, const std::string& address, int port) {
    Socket socket(::socket(AF_INET, type | SOCK_NONBLOCK | SOCK_CLOEXEC, protocol));
    sockaddr_in target{.sin_family = AF_INET, .sin_port = htons(uint16_t(port)), .sin_addr = {}, .sin_zero = {}};
    if (socket < 0 || inet_pton(AF_INET, address.c_str(), &target.sin_addr) != 1) return Socket();
    const int result = connect(socket, reinterpret_cast<const sockaddr*>(&target), sizeof target);
    return result == 0 || errno == EINPROGRESS ? std::move(socket) : Socket();
}

bool IsRefusal(int error) { return error == EACCES || error == EPERM || error == EPROTONOSUPPORT; }

}

Network::Connection Network::Kind() {
    if (Pretended) return *Pretended;
    const Route route = DefaultRoute();
    if (route.device.empty()) return Connection::None;
    return IsCarrier(route.device) ? Connection::Carrier : Connection::Local;
}

Socket::~Socket() {
    if (m_handle >= 0) close(m_handle);
}

// The kernel fills in identifier and checksum, and hands over only what answers this socket.
Ping::Ping(const std::string& address) {
    errno = 0;
    m_socket = Connect(SOCK_DGRAM, IPPROTO_ICMP, address, 0);
    icmphdr echo{};
    echo.type = ICMP_ECHO;
    if (m_socket < 0 || send(m_socket, &echo, sizeof echo, 0) < 0) {
        m_refused = IsRefusal(errno);
        m_awaited.End();
    }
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
