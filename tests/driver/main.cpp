// Runs the real app without a visible window, operated by a script. tests/drive builds and starts this program.
#include <fstream>
#include <iostream>
#include <stdexcept>

#include "Brimova.h"
#include "driver/Driver.h"
#include "engine/resources/Assets.h"

namespace {

constexpr const char* USAGE = "usage: tests/drive [--data FOLDER] [--size 1280x800[@96]] [--scene FILE.xml] [SCRIPT]";

struct DriverArguments {
    AppOptions Options = Brimova::Options();
    std::filesystem::path Scene;  // shown in place of the app's own scene, if not empty
    std::string Script;
};

DriverArguments Read(int count, char** words) {
    DriverArguments arguments;
    arguments.Options.Headless = true;
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (!word.starts_with("--")) {
            arguments.Script = word;
            continue;
        }
        const char* value = ++i < count ? words[i] : throw std::runtime_error(USAGE);
        if (word == "--data")
            arguments.Options.Data = value;
        else if (word == "--scene")
            arguments.Scene = value;
        else if (word == "--size")
            std::tie(arguments.Options.Size, arguments.Options.Dpi) = Driver::ReadSize(value);
        else
            throw std::runtime_error(USAGE);
    }
    if (!arguments.Scene.empty() && !std::filesystem::exists(arguments.Scene))
        throw std::runtime_error("there is no scene " + arguments.Scene.string());
    return arguments;
}

}

int main(int count, char** words) {
    try {
        const DriverArguments arguments = Read(count, words);
        std::ifstream file(arguments.Script);
        if (!arguments.Script.empty() && !file) throw std::runtime_error("there is no script " + arguments.Script);

        App app(arguments.Options);
        if (arguments.Scene.empty()) {
            Brimova::Open(app);
        } else {
            Assets::Add(arguments.Scene.parent_path());
            Brimova::Open(app, arguments.Scene.stem());
        }
        app.Step(2);
        return Driver(app).Run(arguments.Script.empty() ? std::cin : file) ? 0 : 1;
    } catch (const std::exception& error) {
        std::cout << "error: " << error.what() << "\n";
        return 1;
    }
}
