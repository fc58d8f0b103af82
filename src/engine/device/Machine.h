#pragma once

#include <filesystem>
#include <string>

// Facts about the machine that the app runs on, for layout, cloud login, information screen and support mail.
struct Machine {
    enum class Type { Desktop, Handheld };

    std::string Model;
    std::string Name;  // device name chosen by the owner, else the host name
    Type Kind = Type::Desktop;
    bool IsConvertible = false;  // a laptop that folds into a tablet
    std::string System;          // operating system with its version, and that of the kernel
    std::string Processor;
    int Cores = 1;
    int Memory = 0;          // MB
    std::string Identifier;  // constant hash of the machine's own ID, which must stay private

    bool CanBeHeld() const { return Kind == Type::Handheld || IsConvertible; }  // in the hands, as a tablet

    static Machine& This();                                  // read at the first call; tests change the values
    static Machine Read(const std::filesystem::path& root);  // reads the system files below `root`
};
