// The real app without a visible window, used by a script. ./tests/drive builds and starts it.
#include <fstream>
#include <iostream>
#include <stdexcept>

#include "Brimova.h"
#include "driver/Driver.h"
#include "engine/resources/Assets.h"

namespace {

constexpr const char* USAGE = "usage: tests/drive [--data FOLDER] [--size 1280x800[@96]] [--scene FILE.xml] [SCRIPT]";

struct Wishes {
    AppOptions options = Brimova::Options();
    std::filesystem::path scene;  // another one than the app's
    std::string script;
};

Wishes Read(int count, char** words) {
    Wishes wishes;
    wishes.options.headless = true;
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (!word.starts_with("--")) {
            wishes.script = word;
            continue;
        }
        const char* value = ++i < count ? words[i] : throw std::runtime_error(USAGE);
        if (word == "--data")
            wishes.options.data = value;
        else if (word == "--scene")
            wishes.scene = value;
        else if (word == "--size")
            std::tie(wishes.options.size, wishes.options.dpi) = Driver::ReadSize(value);
        else
            throw std::runtime_error(USAGE);
    }
    if (!wishes.scene.empty() && !std::filesystem::exists(wishes.scene))
        throw std::runtime_error("there is no scene " + wishes.scene.string());
    return wishes;
}

}

int main(int count, char** words) {
    try {
        const Wishes wishes = Read(count, words);
        std::ifstream file(wishes.script);
        if (!wishes.script.empty() && !file) throw std::runtime_error("there is no script " + wishes.script);

        App app(wishes.options);
        if (wishes.scene.empty()) {
            Brimova::Open(app);
        } else {
            Assets::Add(wishes.scene.parent_path());
            Brimova::Open(app, wishes.scene.stem());
        }
        app.Step(2);
        return Driver(app).Run(wishes.script.empty() ? std::cin : file) ? 0 : 1;
    } catch (const std::exception& error) {
        std::cout << "error: " << error.what() << "\n";
        return 1;
    }
}
