#pragma once

#include <istream>

#include "engine/app/App.h"

// Uses the app as somebody would who sees the screen: reads one command a line, and prints what it answers.
class Driver {
public:
    static constexpr int LARGEST = 8192;  // pixels of a screen's side

    explicit Driver(App& app);

    // False when a command could not be done; the rest is not read then.
    bool Run(std::istream& script);

private:
    struct Command;
    class Words;
    static const Command COMMANDS[];

    vec2 Point(Words& words) const;
    void Tap(Words&);
    void Hold(Words&);
    void Drag(Words&);
    void Pinch(Words&);
    void Wheel(Words&);
    void Type(Words&);
    void PressKey(Words&);
    void Back(Words&);
    void Wait(Words&);
    void WaitUntilGone(Words&);
    void Resize(Words&);
    void PrintTree(Words&);
    void SavePicture(Words&);
    void AskDatabase(Words&);
    void ChoosePhotos(Words&);
    void Quit(Words&);
    void Kill(Words&);

    App& m_app;
};
