#pragma once

#include <istream>

#include "engine/app/App.h"

// Uses the app as somebody would who sees the screen: reads one command a line, and prints what it answers.
class Driver {
public:
    // "1280x800", or "2560x1600@216" with the dots per inch, which are 0 else. Throws.
    static std::pair<glm::ivec2, float> ReadSize(std::string_view text);

    explicit Driver(App& app);

    // False when a command could not be done; the rest is not read then.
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
    void LetSlide();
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
    int m_pointer = 0;  // the first finger, or -1 for the mouse
};
