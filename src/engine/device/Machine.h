#pragma once

#include <filesystem>
#include <string>

// Facts about the machine that the app runs on, for the information screen and the support mail.
struct Machine {
    enum class Type { Desktop, Handheld };

    std::string Model;
    std::string Name;  // given by its owner
    Type Kind = Type::Desktop;
    std::string System;  // name and version
    std::string Processor;
    int Cores = 1;
    int Memory = 0;          // MB
    std::string Identifier;  // always the same here, but not the machine's own, which is nobody else's business

    static Machine& This();                                  // a test may say what else it is
    static Machine Read(const std::filesystem::path& root);  // from the system files below this folder
};
