#pragma once

#include "engine/input/Input.h"

// The editing state of an input field: text, cursor, selection and undo steps, and how keys change them. Positions are
// byte offsets in the text, and never lie within a letter.
class TextEdit {
public:
    std::string Text;
    int Cursor = 0;
    int Anchor = 0;  // the end of the selection opposite to the cursor
    bool SeveralLines = false;
    bool Secret = false;  // for passwords: no copying, and no moving or selecting by word

    int From() const { return std::min(Cursor, Anchor); }
    int To() const { return std::max(Cursor, Anchor); }
    std::string Selection() const { return Text.substr(From(), To() - From()); }

    void Begin(const std::string& text);  // with the cursor at the end of the text
    void MoveTo(int at, bool select);
    void SelectAll();
    void SelectWord();
    void SelectLine();
    void Insert(std::string_view text);  // replaces the selection
    void Undo();                         // typed text is undone word by word
    // Handles a key; false if it has no function here, such as Enter in a single line. Home and End go to the ends of
    // the whole text. InputField, which knows how lines are wrapped, handles Up and Down, and Home and End in a line.
    bool Take(const Stroke& stroke);

    // The start of the letter before a position, and the end of the letter after a position.
    static int Before(const std::string& text, int at);
    static int After(const std::string& text, int at);

private:
    // The state before a change, for Undo().
    struct Step {
        std::string Text;
        int Cursor, Anchor;
    };

    bool Apply(const Stroke& stroke);
    void Paste(std::string_view text);
    void Copy(bool cuts);
    int WordBefore(int at) const;
    int WordAfter(int at) const;
    void Erase(int other);

    std::vector<Step> m_steps;
    int m_typedUpTo = -1;  // end of the last typed letter; typing on there adds to the same undo step
};
