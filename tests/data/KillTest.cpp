#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <random>

#include "TestDatabase.h"
#include "data/Adresse.h"
#include "data/DeleteProjekt.h"
#include "data/Transaction.h"
#include "support/TemporaryFolder.h"

namespace {

// Every third step creates a project, and the step after it deletes the oldest if there are more than three. Each step
// then writes its number into the newest project and its addresses, in one transaction.
void Step(int number) {
    if (number % 3 == 1) Projekt::Create();
    const auto projects = Projekt::LoadAll();
    if (number % 3 == 2 && projects.size() > 3) DeleteProjekt(projects.front());
    const auto& newest = projects.back();
    const std::string text = std::to_string(number);
    Transaction transaction;
    newest->Kennung = text;
    for (const auto& address : {newest->Projektadresse, newest->Bauherr, newest->Planer, newest->Sachbearbeiter})
        address->Plz = text;
    transaction.Commit();
}

int NumberOf(SqliteDatabase& database, const char* sql) { return FromDb<int>(database.Execute(sql).at(0)[0].second); }

constexpr const char* LAST = "SELECT coalesce(max(CAST(Kennung AS INTEGER)), 0) FROM Projekt";

}

// Kills the process 30 times, or as often as the environment variable BRIMOVA_KILLS says.
TEST(KillTest, TheFileHoldsEveryFinishedChangeAndNoHalfOfAny) {
    const char* wanted = getenv("BRIMOVA_KILLS");
    const int kills = wanted ? std::stoi(wanted) : 30;
    const TemporaryFolder folder;
    std::mt19937 random(kills);
    int last = 0;
    for (int kill = 0; kill < kills && !testing::Test::HasFailure(); ++kill) {
        int pipe[2];
        ASSERT_EQ(::pipe(pipe), 0);
        const pid_t child = fork();
        if (child == 0) {
            Paths::Open("brimova", folder);
            if (!DbManager::InitDBConnection()) _exit(1);
            for (int number = NumberOf(DbManager::Connection(), LAST) + 1;; ++number) {
                Step(number);
                if (write(pipe[1], &number, sizeof number) < 0) _exit(1);
            }
        }
        close(pipe[1]);
        // Some processes are killed while they open the file, most in the middle of a step.
        const int steps = std::uniform_int_distribution(0, 12)(random);
        for (int i = 0, number; i < steps && read(pipe[0], &number, sizeof number) == sizeof number; ++i) last = number;
        usleep(std::uniform_int_distribution(0, steps ? 5'000 : 50'000)(random));
        ::kill(child, SIGKILL);
        int state;
        waitpid(child, &state, 0);
        EXPECT_TRUE(WIFSIGNALED(state)) << "the writer ended by itself";
        for (int number; read(pipe[0], &number, sizeof number) == sizeof number;) last = number;
        close(pipe[0]);

        const auto file = folder / DbManager::DBNAME_BRIMOVA;
        if (!std::filesystem::exists(file)) {
            EXPECT_EQ(last, 0);
            continue;
        }
        SqliteDatabase database(file);
        EXPECT_EQ(TextOf(database.Execute("PRAGMA integrity_check").at(0)[0].second), "ok");
        const int stored = NumberOf(database, LAST);
        EXPECT_TRUE(stored == last || stored == last + 1) << stored << " is in the file, " << last << " was reported";
        last = stored;
        EXPECT_EQ(NumberOf(database, "SELECT count(*) FROM Adresse"),
                  4 * NumberOf(database, "SELECT count(*) FROM Projekt"));
        EXPECT_EQ(NumberOf(database,
                           "SELECT count(*) FROM Adresse a LEFT JOIN Projekt p ON p.UUID = a.Projekt_UUID "
                           "WHERE p.Kennung IS NOT a.Plz"),
                  0);
    }
    EXPECT_GT(last, kills);
}
