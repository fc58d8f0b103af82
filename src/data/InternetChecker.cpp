#include "data/InternetChecker.h"

#include "core/SettingsManager.h"
#include "engine/base/Clock.h"

namespace {

constexpr double PATIENCE = 2;  // seconds

}

InternetChecker::InternetChecker() : m_start(Clock::Now()) {
    const auto connection = Network::Kind();
    m_blocked = connection == Network::Connection::Carrier && !SettingsManager::AllowMobileData;
    m_finished = m_blocked || connection == Network::Connection::None;
    if (m_finished) return;
    m_ping.emplace(PingAddress);
    if (m_ping->Refused()) m_probe.emplace(PingAddress, Port);
}

bool InternetChecker::CheckFinished() {
    if (m_finished) return true;
    m_available = m_probe ? m_probe->Done() : m_ping->Done();
    if (!m_available && Clock::Now() - m_start < PATIENCE) return false;
    m_ping.reset();
    m_probe.reset();
    return m_finished = true;
}
