// Measures what users of the app notice, in a real window: start-up time and reaction time. Also counts how often the
// idle app wakes up. Each project has a note, addresses and a preview picture.
#include <GLES3/gl3.h>
#include <SDL.h>

#include <atomic>
#include <fstream>
#include <thread>

#include "Brimova.h"
#include "Measurement.h"
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "data/Transaction.h"
#include "engine/device/Paths.h"
#include "engine/device/PendingOperation.h"
#include "engine/scene/Scene.h"
#include "engine/ui/ScrollView.h"
#include "screens/start/StartViewController.h"

namespace {

namespace fs = std::filesystem;

// The data folder of the app, which the process `owner` has filled before it started the measurements.
fs::path Data(int projects, pid_t owner = getppid()) {
    return fs::temp_directory_path() / ("app-bench-" + std::to_string(owner)) / std::to_string(projects);
}

void Fill(const fs::path& folder, int projects) {
    Paths::Open("Brimova", folder);
    if (!DbManager::InitDBConnection()) throw std::runtime_error("no database");
    Picture preview(Projekt::ProjectIconWidth, Projekt::ProjectIconHeight);
    for (int i = 0; i < preview.Width() * preview.Height() * 4; ++i)
        preview.Data()[i] = i % 4 == 3 ? 255 : (i / 4 % preview.Width() ^ i / 4 / preview.Width()) & 255;
    Transaction transaction;
    for (int i = 0; i < projects; ++i) {
        DataManager::Projekte.push_back(Projekt::Create());
        DataManager::Projekte.back()->AddNotiz("Zählerstand", "Vor dem Termin ablesen lassen.");
        DataManager::Projekte.back()->SaveProjectIcon(preview);
    }
    transaction.Commit();
    DataManager::Projekte.clear();
}

struct Opened {
    ::App App;
    explicit Opened(int projects) : App({.Name = "Brimova", .Data = Data(projects)}) { Brimova::Open(App); }

    void RunFor(double seconds, const std::function<void()>& meanwhile) {
        std::thread other([&] {
            std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
            meanwhile();
            App::Quit();
        });
        App.Run();
        other.join();
    }
};

template <int PROJECTS>
double FirstPicture(double started) {
    Opened opened(PROJECTS);
    const auto isShown = [](const std::shared_ptr<Projekt>& project) { return bool(project->Bild); };
    do opened.App.Step();
    while (PendingOperation::Any() || (PROJECTS && std::ranges::none_of(DataManager::Projekte, isShown)));
    return Now() - started;
}

long WakeUps() {
    std::ifstream status("/proc/self/status");  // counts of the main thread
    for (std::string word; status >> word;)
        if (long count = 0; word == "voluntary_ctxt_switches:" && status >> count) return count;
    throw std::runtime_error("nobody counts");
}

double IdleWakeUps(double) {
    constexpr int SECONDS = 4;
    double count = 0;
    Opened(500).RunFor(2, [&] {
        const long before = WakeUps();
        std::this_thread::sleep_for(std::chrono::seconds(SECONDS));
        count = double(WakeUps() - before) / SECONDS;
    });
    return count;
}

Routine NoteWhenDrawn(std::atomic<double>* time) {
    co_await EndOfFrame{};
    glFinish();
    *time = Now();
}

// The longest time from a turn of the mouse wheel to the finished frame.
double WheelTurn(double) {
    Opened opened(500);
    std::atomic<double> drawn = 0;
    double slowest = 0;
    opened.App.Step();
    const auto view = Scene::Get<StartViewController>()->Get<ScrollView>();
    view->OnScroll.Add(view.Raw(), [&] { view->Start(NoteWhenDrawn(&drawn)); });
    opened.RunFor(2, [&] {
        const auto push = [](SDL_Event event) { SDL_PushEvent(&event); };
        push({.motion = {.type = SDL_MOUSEMOTION, .x = 600, .y = 400}});
        for (int i = 0; i < 20; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(i % 2 ? 90 : 700));
            const double turned = Now();
            push({.wheel = {.type = SDL_MOUSEWHEEL, .y = -1, .preciseY = -1}});
            while (drawn < turned && Now() < turned + 1) std::this_thread::sleep_for(std::chrono::microseconds(100));
            slowest = std::max(slowest, Now() - turned);
        }
    });
    return slowest;
}

// The longest frame while the list of projects glides after a quick swipe.
double Glide(double) {
    constexpr double FRAME = 1.0 / 30;
    Opened opened(500);
    opened.RunFor(1, [] {});  // until the first previews are shown
    Scene::Get<StartViewController>()->Get<ScrollView>()->Velocity = {0, 6'000};
    double longest = 0;
    for (int i = 0; i < 60; ++i) {
        const double began = Now();
        opened.App.Step();
        glFinish();
        const double worked = Now() - began;
        longest = std::max(longest, worked);
        std::this_thread::sleep_for(std::chrono::duration<double>(FRAME - worked));
    }
    return longest;
}

constexpr Measurement MEASUREMENTS[] = {
    {"from the start to the first picture", FirstPicture<0>, "170 ms, 110 MB"},
    {"the same with 500 projects and their previews", FirstPicture<500>, "340 ms"},
    {"wake-ups a second when nothing happens", IdleWakeUps, "4", true, ""},
    {"turn of the wheel, until it is in the picture", WheelTurn, "20 ms"},
    {"longest frame while the list glides", Glide, "33 ms"},
};

}

int main(int argc, char** argv) {
    const bool isFirst = argc == 1;
    for (const int projects : {0, 500}) {
        if (!isFirst) break;
        const fs::path folder = Data(projects, getpid());
        if (fork() == 0) {  // only one process at a time may use the data folder
            Fill(folder, projects);
            std::exit(0);
        }
        wait(nullptr);
    }
    const int result = PrintTable(MEASUREMENTS, argc, argv);
    if (isFirst) fs::remove_all(Data(0, getpid()).parent_path());
    return result;
}
