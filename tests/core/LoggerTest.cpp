#include "core/Logger.h"

#include <fstream>

#include "support/TestApp.h"

namespace fs = std::filesystem;

namespace {

class LogFiles : public TestApp {
protected:
    std::size_t Count() const {
        std::size_t count = 0;
        for (const auto& entry : fs::directory_iterator(Folder))
            count += entry.path().filename().string().starts_with("Log-");
        return count;
    }
};

TEST_F(LogFiles, ContainAllMessages) {
    EXPECT_EQ(Logger::GetLog(), "--- keine Einträge vorhanden ---");
    EXPECT_TRUE(Logger::GetLogsForMail().empty());
    Logger::Log("Erstens");
    Logger::LogUI("Fehler in LoadDb: zweitens", StatusType::Error);
    EXPECT_EQ(Told, std::vector<std::string>{"Fehler in LoadDb: zweitens"});
    const std::string log = Logger::GetLog();
    ASSERT_EQ(log.size(), 2 * std::string("[13-03-2024 07:05:09]: \n").size() + 7 + 26);
    EXPECT_TRUE(log.ends_with("]: Fehler in LoadDb: zweitens\n"));
    EXPECT_EQ(Logger::GetLogsForMail().at(0).Text, log);

    fs::remove_all(Folder);
    Logger::Log("Das steht nirgends");  // must not throw without the folder
}

TEST_F(LogFiles, ShowTheirNewestPart) {
    for (int line = 0; line < 2000; ++line) Logger::Log("Zeile " + std::to_string(line));
    const std::string log = Logger::GetLog();
    EXPECT_LE(log.size(), 20'000u);
    EXPECT_TRUE(log.starts_with("[")) << log.substr(0, 80);
    EXPECT_TRUE(log.ends_with("Zeile 1999\n"));
    EXPECT_NE(Logger::GetLog(1'000'000).find("Zeile 0\n"), log.npos) << "the whole log";
}

TEST_F(LogFiles, KeepTheTenNewest) {
    const auto now = fs::file_time_type::clock::now();
    for (int age = 0; age < 12; ++age) {
        const fs::path file = Folder / ("Log-" + std::to_string(age) + ".txt");
        std::ofstream(file) << age << " ";
        fs::last_write_time(file, now - std::chrono::hours(age));
    }
    std::ofstream(Folder / "Notizen.txt") << "kein Log";
    Logger::Destroy();
    EXPECT_EQ(Count(), 10u);
    const auto logs = Logger::GetLogsForMail();
    EXPECT_EQ(logs.front().Name + " " + logs.front().Text, "Log-0.txt 0 ");
    EXPECT_EQ(logs.back().Name + " " + logs.back().Text, "Log-9.txt 9 ");
    Logger::DeleteLogFiles();
    EXPECT_EQ(Count(), 0u);
    EXPECT_TRUE(fs::exists(Folder / "Notizen.txt"));
}

}
