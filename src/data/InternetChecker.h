#pragma once

#include <optional>
#include <string>

#include "engine/device/Http.h"
#include "engine/device/Network.h"

// Checks whether the internet can be reached and may be used, before a request is sent:
//     InternetChecker internet;
//     co_await Until{[&] { return internet.CheckFinished(); }};
//     if (internet.InternetAvailable()) ...
class InternetChecker {
public:
    InternetChecker();

    bool CheckFinished();  // poll this; true after seven seconds at the latest
    bool InternetAvailable() const { return m_available; }
    bool DataNetworkBlocked() const { return m_blocked; }  // the only network is mobile, which the settings forbid

    // A public name server, which answers everybody. Tests use a server of their own.
    static inline std::string PingAddress = "9.9.9.9";
    static inline int Port = 443;

private:
    bool m_finished = false, m_available = false, m_blocked = false;
    double m_start;
    std::optional<Ping> m_ping;
    std::optional<TcpProbe> m_probe;       // for networks and systems that block pings
    std::optional<Http::Request> m_cloud;  // asked last, as some networks block PingAddress or require a proxy
};
