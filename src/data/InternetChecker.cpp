#include "data/InternetChecker.h"

#include "core/SettingsManager.h"
#include "data/Cloud.h"
#include "engine/base/Clock.h"

namespace {

constexpr double PATIENCE = 2;      // seconds
constexpr long CLOUD_PATIENCE = 5;  // seconds

}

InternetChecker::InternetChecker() : m_start(Clock::Now()) {
    m_finished = m_blocked = !SettingsManager::AllowMobileData && Network::IsMetered();
    if (m_blocked) return;
    m_ping.emplace(PingAddress);
    m_probe.emplace(PingAddress, Port);
}

bool InternetChecker::CheckFinished() {
    if (m_finished) return true;
    if (!m_cloud) {
        m_available = m_ping->Done() || m_probe->Done();
        const bool failed = m_ping->Failed() && m_probe->Failed();
        if (!m_available && !failed && Clock::Now() - m_start < PATIENCE) return false;
        m_ping.reset();
        m_probe.reset();
        if (m_available) return m_finished = true;
        m_cloud = Http::Send({.Url = "https://" + Cloud::Host, .AnswerTimeout = CLOUD_PATIENCE});
    }
    if (!m_cloud->Done()) return false;
    // Before the sign-in, a guest network may answer in place of the service. Cloud::TellFailure asks about it.
    m_available = !m_cloud->Header().empty() || m_cloud->Error() == Http::BAD_CERTIFICATE;
    return m_finished = true;
}
