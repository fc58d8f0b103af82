#pragma once

#include <optional>
#include <string>
#include <utility>

#include "engine/device/PendingOperation.h"

// Tells whether a server can be reached, whether the connection is metered, and through which proxy it leads. Addresses
// of servers are IPv4 in dotted notation.
namespace Network {

bool IsMetered();  // whether data volume is limited or charged, as on mobile networks; false if unknown

// For tests: replaces the result of IsMetered().
inline std::optional<bool> MeteredOverride;

// The proxy for a URL; empty if there is none, or if curl finds it in the environment by itself. For worker threads: it
// may take two seconds, as the settings of the desktop may refer to a script on a server that does not answer.
std::string ProxyFor(const std::string& url);

}

// Owns a socket and closes it; -1 is none.
class Socket {
public:
    explicit Socket(int handle = -1) : m_handle(handle) {}
    Socket(Socket&& other) : m_handle(std::exchange(other.m_handle, -1)) {}
    Socket& operator=(Socket&& other) {
        std::swap(m_handle, other.m_handle);
        return *this;
    }
    ~Socket();
    operator int() const { return m_handle; }

private:
    int m_handle;
};

// Sends one ICMP echo request.
class Ping {
public:
    explicit Ping(const std::string& address);
    bool Done();                                  // whether the reply has arrived; stays false if none comes
    bool Failed() const { return m_socket < 0; }  // the request could not be sent, as without a network

private:
    Socket m_socket;
    bool m_done = false;
    PendingOperation m_awaited;
};

// Tries to open a TCP connection. It has no timeout: the caller destroys it after waiting long enough.
class TcpProbe {
public:
    TcpProbe(const std::string& address, int port);
    bool Done();  // whether the server has accepted; stays false if it does not answer
    bool Failed() const { return m_socket < 0; }

private:
    Socket m_socket;
    bool m_done = false;
    PendingOperation m_awaited;
};
