#include "engine/device/OpenLink.h"

#include <spawn.h>
#include <strings.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <string_view>
#include <thread>

#include "engine/base/DevLog.h"

std::future<bool> OpenLink(const std::string& link) {
    std::promise<bool> answer;
    std::future<bool> opened = answer.get_future();
    constexpr std::string_view schemes[] = {"mailto:", "tel:", "http:", "https:"};
    if (std::ranges::none_of(schemes, [&](std::string_view scheme) {
            return strncasecmp(link.c_str(), scheme.data(), scheme.size()) == 0;
        })) {
        answer.set_value(false);
        return opened;
    }
    if (LinkInterceptor) {
        LinkInterceptor(link);
        answer.set_value(true);
        return opened;
    }

    // The browser inherits no open files, and runs in a session of its own, so that it outlives the app.
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addclosefrom_np(&files, 3);
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);
    std::string program = "xdg-open", argument = link;
    char* arguments[] = {program.data(), argument.data(), nullptr};
    pid_t process = 0;
    const int error = posix_spawnp(&process, program.c_str(), &files, &attributes, arguments, environ);
    posix_spawnattr_destroy(&attributes);
    posix_spawn_file_actions_destroy(&files);
    if (error != 0) {
        DevLog::Warning("a link could not be opened: " + std::string(strerror(error)));
        answer.set_value(false);
        return opened;
    }
    std::thread([process, answer = std::move(answer)]() mutable {
        int status = 0;
        waitpid(process, &status, 0);
        answer.set_value(WIFEXITED(status) && WEXITSTATUS(status) == 0);
    }).detach();
    return opened;
}
