#include <gtest/gtest.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <sys/un.h>
#include <unistd.h>

#include <fstream>

#include "engine/base/DevLog.h"
#include "engine/device/Http.h"
#include "engine/device/Machine.h"
#include "engine/device/OpenLink.h"
#include "engine/device/Paths.h"
#include "engine/device/Preferences.h"
#include "engine/device/Secret.h"
#include "support/HttpsServer.h"
#include "support/TemporaryFolder.h"
#include "support/Wait.h"

namespace {

namespace fs = std::filesystem;

constexpr unsigned HANGS = 40;  // seconds after which a process counts as hanging

std::string Read(const fs::path& file) {
    std::ifstream stream(file);
    return {std::istreambuf_iterator<char>(stream), {}};
}

void Write(const fs::path& file, const std::string& text) {
    fs::create_directories(file.parent_path());
    std::ofstream(file) << text;
}

// Fixture with a folder of its own, which is the user's home and data folder.
class DeviceTest : public testing::Test {
protected:
    DeviceTest() {
        for (auto& [variable, old] : m_before) {
            if (const char* value = getenv(variable)) old = value;
            setenv(variable, m_folder.c_str(), 1);
        }
    }
    ~DeviceTest() override {
        for (const auto& [variable, old] : m_before) old ? setenv(variable, old->c_str(), 1) : unsetenv(variable);
    }

    const TemporaryFolder m_folder;

private:
    std::map<const char*, std::optional<std::string>> m_before = {{"HOME", {}}, {"XDG_DATA_HOME", {}}};
};

TEST_F(DeviceTest, OnlyTheUserCanReadTheDataFolder) {
    const fs::path data = m_folder / "Brimova";
    for (const bool existed : {false, true}) {
        if (existed) chmod(data.c_str(), 0755);
        Paths::Open("Brimova");
        EXPECT_EQ(Paths::Data(), data);
        EXPECT_EQ(fs::status(data).permissions(), fs::perms::owner_all);
    }
    setenv("XDG_DATA_HOME", "not/absolute", 1);
    Paths::Open("Brimova");
    EXPECT_EQ(Paths::Data(), m_folder / ".local/share/Brimova");
    EXPECT_THROW(Paths::Open("Brimova", "/dev/null/data"), Paths::NotWritable);
}

TEST_F(DeviceTest, OnlyOneProcessCanUseTheDataFolder) {
    int ready[2];
    ASSERT_EQ(pipe(ready), 0);
    const pid_t other = fork();
    if (other == 0) {
        Paths::Open("Brimova", m_folder / "a");
        const bool told = write(ready[1], "!", 1) == 1;
        while (told) pause();
        _exit(1);
    }
    char mark;
    ASSERT_EQ(read(ready[0], &mark, 1), 1);
    EXPECT_THROW(Paths::Open("Brimova", m_folder / "a"), Paths::InUse);
    Paths::Open("Brimova", m_folder / "b");
    kill(other, SIGKILL);  // as in a crash, without cleaning up
    waitpid(other, nullptr, 0);
    Paths::Open("Brimova", m_folder / "a");
    Paths::Open("Brimova", m_folder / "a");
}

TEST_F(DeviceTest, PreferencesSurviveAndDamagedOnesAreKeptAside) {
    Paths::Open("Brimova", m_folder / "a");
    EXPECT_FALSE(Preferences::Has("Quality"));
    Preferences::Set("Quality", 2);
    Preferences::Set("Username", "Jürgen \"x\"");
    EXPECT_EQ(Preferences::Get("Quality", 0), 2);
    EXPECT_FALSE(fs::exists(m_folder / "a/settings.json"));
    Preferences::Flush();

    fs::copy(m_folder / "a", m_folder / "b");
    Paths::Open("Brimova", m_folder / "b");
    EXPECT_EQ(Preferences::Get("Quality", 0), 2);
    EXPECT_EQ(Preferences::Get("Username", ""), "Jürgen \"x\"");
    EXPECT_EQ(Preferences::Get("Username", 7), 7);

    for (const std::string damaged : {"{\"Quality\": 2, \"User", "", "[1]", "{\"Quality\": null}"}) {
        const fs::path folder = m_folder / std::to_string(damaged.size());
        Write(folder / "settings.json", damaged);
        Paths::Open("Brimova", folder);
        EXPECT_FALSE(Preferences::Has("Quality")) << damaged;
        EXPECT_EQ(Read(folder / "settings.json.damaged"), damaged);
    }
}

TEST_F(DeviceTest, FailedFlushLeavesTheOldSettings) {
    Paths::Open("Brimova", m_folder / "a");
    Preferences::Set("Quality", 1);
    Preferences::Flush();
    fs::create_directory(m_folder / "a/settings.json.new");  // blocks the file that Flush() writes first
    Preferences::Set("Quality", 2);
    EXPECT_THROW(Preferences::Flush(), std::system_error);
    EXPECT_NE(Read(m_folder / "a/settings.json").find("\"Quality\": 1"), std::string::npos);
}

// A secret service that accepts a call but never answers must neither stop the app nor lose the credential.
TEST_F(DeviceTest, HangingSecretServiceDelaysOnlyOnce) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto talk = [&] {
        const fs::path path = m_folder / "bus";
        sockaddr_un address{.sun_family = AF_UNIX, .sun_path = {}};
        path.string().copy(address.sun_path, sizeof address.sun_path - 1);
        const int bus = socket(AF_UNIX, SOCK_STREAM, 0);
        bind(bus, reinterpret_cast<const sockaddr*>(&address), sizeof address);
        listen(bus, 5);
        setenv("DBUS_SESSION_BUS_ADDRESS", ("unix:path=" + path.string()).c_str(), 1);
        Paths::Open("Brimova", m_folder / "data");
        alarm(HANGS);
        bool good = !Secret::Has();
        Secret::Set("issued");
        for (int i = 0; i < 100; ++i) good = good && Secret::Get() == "issued" && !Secret::IsStored();
        fs::remove_all(m_folder);
        std::exit(good ? 0 : 1);
    };
    EXPECT_EXIT(talk(), testing::ExitedWithCode(0), "");
}

TEST_F(DeviceTest, ProgramEndsWhileRequestsHang) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    HttpsServer server;
    server.Answer({.Fault = HttpsServer::Fault::Stalled});
    const auto leave = [&] {
        Http::Timeout = 3600;
        alarm(HANGS);
        static const auto stalled = Http::Send({.Url = server.Url()});
        static const auto unknown = Http::Send({.Url = "https://no-such-host.invalid"});
        Wait([&] { return !server.Requests().empty(); });
        fs::remove_all(m_folder);
        std::exit(0);
    };
    EXPECT_EXIT(leave(), testing::ExitedWithCode(0), "");
}

TEST_F(DeviceTest, OpensOnlyLinksAndAsOneArgument) {
    const fs::path opener = m_folder / "xdg-open", opened = m_folder / "opened";
    Write(opener, "#!/bin/sh\ncd \"${0%/*}\"; printf '%s|' $# \"$@\" > new; mv new opened\n");
    chmod(opener.c_str(), 0755);
    const std::string path = getenv("PATH");
    setenv("PATH", (m_folder.string() + ":" + path).c_str(), 1);
    for (const std::string link :
         {"mailto:a@b.de?subject=$(touch x)&body='; ls \"", "tel:+49301", "http://a.de", "HTTPS://a.de"}) {
        EXPECT_TRUE(OpenLink(link).get());
        ASSERT_TRUE(Wait([&] { return fs::exists(opened); }));
        EXPECT_EQ(Read(opened), "1|" + link + "|");
        fs::remove(opened);
    }
    for (const std::string link : {"file:///etc/passwd", "--help", "", "javascript:x", "/bin/sh", " https://a.de"})
        EXPECT_FALSE(OpenLink(link).get()) << link;
    Write(opener, "#!/bin/sh\nexit 3\n");  // the exit code if no program can open the link
    EXPECT_FALSE(OpenLink("https://a.de").get());
    setenv("PATH", "/nowhere", 1);
    EXPECT_FALSE(OpenLink("https://a.de").get());
    setenv("PATH", path.c_str(), 1);
}

TEST_F(DeviceTest, MachineIsReadFromTheSystemsFiles) {
    Write(m_folder / "etc/machine-id", "0123456789abcdef0123456789abcdef\n");
    Write(m_folder / "etc/os-release", "NAME=\"Debian\"\nPRETTY_NAME=\"Debian GNU/Linux 12\"\n");
    Write(m_folder / "proc/sys/kernel/osrelease", "6.1.0\n");
    Write(m_folder / "proc/sys/kernel/hostname", "baustelle\n");
    Write(m_folder / "proc/cpuinfo", "processor\t: 0\nmodel\t\t: 140\nmodel name\t: Quick CPU @ 2GHz\n");
    Write(m_folder / "proc/meminfo", "MemTotal:        8042652 kB\nMemFree: 1 kB\n");
    Write(m_folder / "sys/class/dmi/id/sys_vendor", "Maker\n");
    Write(m_folder / "sys/class/dmi/id/product_name", "Slate 7\n");
    Write(m_folder / "sys/class/dmi/id/chassis_type", "32\n");
    const Machine machine = Machine::Read(m_folder);
    EXPECT_EQ(machine.Model, "Maker Slate 7");
    EXPECT_EQ(machine.Name, "baustelle");
    EXPECT_EQ(machine.Kind, Machine::Type::Handheld);
    EXPECT_EQ(machine.System, "Debian GNU/Linux 12 (6.1.0)");
    EXPECT_EQ(machine.Processor, "Quick CPU @ 2GHz");
    EXPECT_EQ(machine.Memory, 7854);
    // The cloud service stores this identifier at the first login. If it changed, every device would count as a new
    // one.
    EXPECT_EQ(machine.Identifier, "e7bc9c1e646f51a643fd586413f2341d");
    Write(m_folder / "etc/machine-info", "CHASSIS=convertible\n");
    EXPECT_EQ(Machine::Read(m_folder).Kind, Machine::Type::Desktop);
    EXPECT_TRUE(Machine::Read(m_folder).IsConvertible);

    fs::remove(m_folder / "etc/machine-info");
    Write(m_folder / "sys/class/dmi/id/chassis_type", "10\n");  // a notebook
    for (const std::string switches : {"1", "3"}) {  // of the lid; also of a keyboard that can be folded away
        Write(m_folder / "proc/bus/input/devices", "N: Name=\"Switches\"\nB: SW=" + switches + "\n");
        EXPECT_EQ(Machine::Read(m_folder).IsConvertible, switches == "3");
    }
}

}
