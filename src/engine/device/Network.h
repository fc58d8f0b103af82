#pragma once

#include <optional>
#include <string>
#include <utility>

#include "engine/device/Awaited.h"

// Whether the outer world can be reached, and by mobile data. Addresses are numbers with dots.
namespace Network {

bool IsMetered();  // as mobile data are; false where neither NetworkManager nor a sandbox tells

// For tests: what IsMetered() answers instead of looking.
inline std::optional<bool> Pretended;

}

// A socket that is closed with its owner.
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

// One echo request.
class Ping {
public:
    explicit Ping(const std::string& address);
    bool Done();                                  // answered; stays false when no answer comes
    bool Failed() const { return m_socket < 0; }  // none can come, as without a network

private:
    Socket m_socket;
    bool m_done = false;
    Awaited m_awaited;
};

// Tries to open a connection. Who has waited long enough drops it.
class TcpProbe {
public:
    TcpProbe(const std::string& address, int port);
    bool Done();  // connected; stays false when nobody takes the call
    bool Failed() const { return m_socket < 0; }

private:
    Socket m_socket;
    bool m_done = false;
    Awaited m_awaited;
};
