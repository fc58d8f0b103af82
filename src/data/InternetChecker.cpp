#include "data/InternetChecker.h"

#include "core/SettingsManager.h"
#include "engine/base/Clock.h"

namespace {

constexpr double PATIENCE = 2;  // seconds

}

InternetChecker::InternetChecker() : m_start(Clock::Now()) {
    m_finished = m_blocked = !SettingsManager::AllowMobileData && Network::IsMetered();
    if (m_blocked) return;
    m_ping.emplace(PingAddress);
    if (m_ping->Refused()) m_probe.emplace(PingAddress, Port);
}

bool InternetChecker::CheckFinished() {
    if (m_finished) return true;
    m_available = m_probe ? m_probe->Done() : m_ping->Done();
    const bool failed = m_probe ? m_probe->Failed() : m_ping->Failed();
    if (!m_available && !failed && Clock::Now() - m_start < PATIENCE) return false;
    m_ping.reset();
    m_probe.reset();
    return m_finished = true;
}
