#pragma once

#include <istream>

#include "engine/app/App.h"

// Operates the app like a user who sees the screen. Reads one command a line, and prints its result.
class Driver {
public:
    // Reads a size in pixels, with or without dots per inch: "1280x800" (0 dpi) or "2560x1600@216". Throws if it is
    // malformed.
    static std::pair<glm::ivec2, float> ReadSize(std::string_view text);

    explicit Driver(App& app);

    // Runs the commands up to the first one that fails; returns false if there is one.
    bool Run(std::istream& script);

private:
    struct Command;
    struct Keystroke;
    class Words;
    static const Command COMMANDS[];

    void Do(Words& words);
    vec2 Point(Words& words) const;
    static Keystroke ReadKey(Words& words);
    void UseMouse(Words&);
    void Tap(Words&);
    void Hold(Words&);
    void Drag(Words&);
    void Pinch(Words&);
    void Wheel(Words&);
    void RightClick(Words&);
    void Down(Words&);
    void Move(Words&);
    void Up(Words&);
    void Type(Words&);
    void PressKey(Words&);
    void KeyDown(Words&);
    void KeyUp(Words&);
    void KeyNow(Words&);
    void Back(Words&);
    void LoseFocus(Words&);
    void Jump(Words&);
    void Wait(Words&);
    void WaitUntilGone(Words&);
    void WaitUntilStill();
    void Resize(Words&);
    void PrintTree(Words&);
    void SavePicture(Words&);
    void AskDatabase(Words&);
    void OpenScreen(Words&);
    void ChoosePhotos(Words&);
    void Compute(Words&);
    void Print(Words&);
    void Quit(Words&);
    void Kill(Words&);

    App& m_app;
    int m_pointer = 0;  // of the current command: 0 is the first finger, -1 the mouse
};
