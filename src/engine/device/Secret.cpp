#include "engine/device/Secret.h"

#include <libsecret/secret.h>

#include <condition_variable>
#include <mutex>
#include <thread>
#include <utility>

#include "engine/base/DevLog.h"
#include "engine/device/Paths.h"

namespace {

const SecretSchema SCHEMA = {.name = "org.freedesktop.Secret.Generic",
                             .flags = SECRET_SCHEMA_DONT_MATCH_NAME,
                             .attributes = {{"folder", SECRET_SCHEMA_ATTRIBUTE_STRING}}};

constexpr std::chrono::seconds PATIENCE(2);  // how long the main thread waits for the secret service

// Keeps the credential in memory. A worker thread loads it from the secret service and stores it there. As the service
// may block for ever, or until the user has unlocked it, the keeper is never destroyed.
class Keeper {
public:
    std::string Get() {
        std::unique_lock lock(m_mutex);
        Wait(lock);
        return m_value;
    }

    void Set(const std::string& value) {
        std::unique_lock lock(m_mutex);
        m_value = value;
        m_task = Task::Store;
        Wait(lock);
    }

    bool IsStored() {
        std::unique_lock lock(m_mutex);
        Wait(lock);
        return m_isStored && !m_isWorking;
    }

    void UseMemoryOnly() {
        const std::lock_guard lock(m_mutex);
        m_memoryOnly = true;
        m_value.clear();
    }

private:
    enum class Task { None, Load, Store };

    void Wait(std::unique_lock<std::mutex>& lock) {
        if (m_memoryOnly) return;
        if (m_task != Task::None && !m_isWorking) {
            m_isWorking = true;
            m_folder = Paths::Data().string();
            m_label = Paths::Data().filename().string();
            std::thread([this] { Work(); }).detach();
        }
        if (!m_timedOut && !m_idle.wait_for(lock, PATIENCE, [this] { return !m_isWorking; })) {
            m_timedOut = true;
            m_problem = "it does not answer";
        }
        if (!m_problem.empty()) DevLog::Info("the secret service keeps no credential: " + m_problem);
        m_problem.clear();
    }

    void Work() {
        std::unique_lock lock(m_mutex);
        while (m_task != Task::None) {
            const Task task = std::exchange(m_task, Task::None);
            const std::string value = m_value;
            lock.unlock();
            GError* error = nullptr;
            std::string loaded;
            bool kept = true;
            if (task == Task::Load) {
                gchar* found =
                    secret_password_lookup_sync(&SCHEMA, nullptr, &error, "folder", m_folder.c_str(), nullptr);
                if (found) loaded = found;
                secret_password_free(found);
            } else if (value.empty()) {
                // Looking it up unlocks the service, which deletes nothing while it is locked, and reports no error.
                secret_password_free(
                    secret_password_lookup_sync(&SCHEMA, nullptr, &error, "folder", m_folder.c_str(), nullptr));
                if (!error) secret_password_clear_sync(&SCHEMA, nullptr, &error, "folder", m_folder.c_str(), nullptr);
            } else {
                kept = secret_password_store_sync(&SCHEMA, SECRET_COLLECTION_DEFAULT, m_label.c_str(), value.c_str(),
                                                  nullptr, &error, "folder", m_folder.c_str(), nullptr);
            }
            lock.lock();
            if (task == Task::Load && m_task == Task::None) m_value = loaded;
            m_isStored = kept && !error;
            if (error) m_problem = error->message;
            g_clear_error(&error);
        }
        m_isWorking = m_timedOut = false;
        m_idle.notify_all();
    }

    std::mutex m_mutex;
    std::condition_variable m_idle;
    std::string m_value;
    Task m_task = Task::Load;
    // m_isWorking: the worker is running. m_timedOut: the worker has exceeded PATIENCE. m_memoryOnly: the service is
    // not used at all. m_isStored: the service has the credential.
    bool m_isWorking = false, m_timedOut = false, m_memoryOnly = false, m_isStored = false;
    std::string m_problem;
    std::string m_folder, m_label;  // changed only while no worker is running
};

Keeper& TheKeeper() {
    static Keeper& keeper = *new Keeper;
    return keeper;
}

}

bool Secret::Has() { return !Get().empty(); }
std::string Secret::Get() { return TheKeeper().Get(); }
void Secret::Set(const std::string& value) { TheKeeper().Set(value); }
bool Secret::IsStored() { return TheKeeper().IsStored(); }
void Secret::ForThisRunOnly() { TheKeeper().UseMemoryOnly(); }
