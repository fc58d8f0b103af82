#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <utility>

#include "engine/device/Awaited.h"

// Whether the outer world can be reached, without ever blocking. Addresses are numbers with dots.
namespace Network {

enum class Connection { None, Carrier, Local };
Connection Kind(const std::filesystem::path& root = "/");  // from the system files below this folder

// For tests: what Kind() answers instead of looking.
inline std::optional<Connection> Pretended;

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
    bool Done();                                // answered; stays false when no answer comes
    bool Refused() const { return m_refused; }  // the system lets this program send none: try a TcpProbe

private:
    Socket m_socket;
    bool m_refused = false;
    bool m_done = false;
    Awaited m_awaited;
};

// Tries to open a connection. Who has waited long enough drops it.
class TcpProbe {
public:
    TcpProbe(const std::string& address, int port);
    bool Done();  // connected; stays false when nobody takes the call

private:
    Socket m_socket;
    bool m_done = false;
    Awaited m_awaited;
};
