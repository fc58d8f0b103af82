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
#include <tuple>

namespace fs = std::filesystem;

namespace {

constexpr const char* DEVICES = "sys/class/net";

int TypeOf(const fs::path& device) {
    int type = 0;
    std::ifstream(device / "type") >> type;
    return type;
}

// Modems show up as "wwan" devices or as dial-up links.
bool IsCarrier(const fs::path& device) {
    std::ifstream facts(device / "uevent");
    for (std::string line; std::getline(facts, line);)
        if (line == "DEVTYPE=wwan") return true;
    const int type = TypeOf(device);
    return type == ARPHRD_PPP || type == ARPHRD_RAWIP;
}

// That of a VPN, which leads through another one.
bool IsTunnel(const fs::path& device) {
    const int type = TypeOf(device);
    return (type == ARPHRD_NONE || type == ARPHRD_TUNNEL) && !IsCarrier(device);
}

// The interface that leads to the outer world, or none: that of the default route with the lowest metric. Some VPNs
// leave the one below them only a route to their server.
std::string WayOut(const fs::path& root) {
    constexpr unsigned UP = 1, TO_SERVER = 2 | 4, REJECT = 0x200;  // to one host, by a gateway
    std::string best;
    std::tuple least(true, true, LONG_MAX);
    const auto consider = [&](const std::string& device, unsigned flags, bool isDefault, long metric) {
        if (device == "lo" || !(flags & UP) || (flags & REJECT)) return;
        if (!isDefault && (flags & TO_SERVER) != TO_SERVER) return;
        const std::tuple rank(IsTunnel(root / DEVICES / device), !isDefault, metric);
        if (rank < least) std::tie(best, least) = std::tie(device, rank);
    };
    std::string line;
    std::ifstream four(root / "proc/net/route");
    while (std::getline(four, line)) {
        std::string device, target, gateway, mask;
        unsigned flags = 0, references, use;
        long metric;
        std::istringstream fields(line);
        fields >> device >> target >> gateway >> std::hex >> flags >> std::dec >> references >> use >> metric >> mask;
        if (fields) consider(device, flags, target == "00000000" && mask == "00000000", metric);
    }
    std::ifstream six(root / "proc/net/ipv6_route");
    while (std::getline(six, line)) {
        std::string target, length, source, sourceLength, next, device;
        long metric, references, use;
        unsigned flags;
        std::istringstream fields(line);
        fields >> target >> length >> source >> sourceLength >> next >> std::hex >> metric >> references >> use >>
            flags >> device;
        if (fields) consider(device, flags, length == "00" && target == std::string(32, '0'), metric);
    }
    return best;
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

Network::Connection Network::Kind(const fs::path& root) {
    if (Pretended) return *Pretended;
    const std::string device = WayOut(root);
    if (device.empty()) return Connection::None;
    return IsCarrier(root / DEVICES / device) ? Connection::Carrier : Connection::Local;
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
