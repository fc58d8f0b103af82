#pragma once

#include <optional>
#include <string>

#include "engine/device/Network.h"

// Finds out whether the internet can be reached and used, before something is sent:
//     InternetChecker internet;
//     co_await Until{[&] { return internet.CheckFinished(); }};
//     if (internet.InternetAvailable()) ...
class InternetChecker {
public:
    InternetChecker();

    bool CheckFinished();  // after two seconds at the latest
    bool InternetAvailable() const { return m_available; }
    bool DataNetworkBlocked() const { return m_blocked; }  // there is only a mobile network, which the user forbids

    // A public name server, which answers everybody. Tests have their own.
    static inline std::string PingAddress = "9.9.9.9";
    static inline int Port = 443;

private:
    bool m_finished = false, m_available = false, m_blocked = false;
    double m_start;
    std::optional<Ping> m_ping;
    std::optional<TcpProbe> m_probe;  // networks and systems may forbid pings
};
