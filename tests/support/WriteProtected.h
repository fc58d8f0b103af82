#pragma once

#include <fcntl.h>
#include <sqlite3.h>

#include <cerrno>

#include "data/DbManager.h"

// Guard object: while it lives, SQLite can open the app's database file only for reading, even as root.
struct WriteProtected {
    WriteProtected() { Replace(reinterpret_cast<sqlite3_syscall_ptr>(&Open)); }
    WriteProtected(const WriteProtected&) = delete;
    ~WriteProtected() { Replace(nullptr); }

private:
    static int Open(const char* file, int flags, int mode) {
        const bool isOther = !std::string_view(file).ends_with(DbManager::DBNAME_BRIMOVA);
        if (isOther || (flags & O_ACCMODE) == O_RDONLY) return open(file, flags, mode);
        errno = EACCES;
        return -1;
    }
    static void Replace(sqlite3_syscall_ptr call) {
        sqlite3_vfs* const system = sqlite3_vfs_find(nullptr);
        system->xSetSystemCall(system, "open", call);
    }
};
