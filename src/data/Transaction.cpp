#include "data/Transaction.h"

#include <exception>

#include "core/Logger.h"
#include "data/DbManager.h"

Transaction::Transaction() : m_database(DbManager::Connection()) { m_database.Begin(); }

Transaction::~Transaction() {
    if (!m_open) return;
    m_database.Rollback();
    ++Losses;
    // Whoever catches an error logs it.
    if (!std::uncaught_exceptions())
        Logger::LogUI("ROLLBACK: Die Änderungen wurden nicht gespeichert.", StatusType::Error);
}

void Transaction::Commit() {
    m_database.Commit();
    m_open = false;
}

bool Transaction::IsOpen() { return DbManager::IsOpen() && DbManager::Connection().InTransaction(); }
