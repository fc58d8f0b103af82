#pragma once

#include "engine/input/Input.h"

// The text of an input field while it is edited: a cursor, a selection, and what keys do to them. Positions count bytes
// and stand between letters.
class TextEdit {
public:
    std::string Text;
    int Cursor = 0;
    int Anchor = 0;  // the other end of the selection
    bool SeveralLines = false;
    bool Secret = false;  // can't be copied, and has no words

    int From() const { return std::min(Cursor, Anchor); }
    int To() const { return std::max(Cursor, Anchor); }
    std::string Selection() const { return Text.substr(From(), To() - From()); }

    void Begin(const std::string& text);  // the cursor stands at its end
    void MoveTo(int at, bool select);
    void SelectAll();
    void SelectWord();
    void SelectLine();
    void Insert(std::string_view text);  // takes the place of the selection
    void Undo();                         // word by word, of what was typed
    // False when the key means nothing here, as Enter in a single line. Only the field knows the lines that are shown:
    // up and down are its own, and Home and End go to the ends of the whole text here.
    bool Take(const Stroke& stroke);

    // The next border between letters.
    static int Before(const std::string& text, int at);
    static int After(const std::string& text, int at);

private:
    struct Step {
        std::string Text;  // before it
        int Cursor, Anchor;
    };

    bool Apply(const Stroke& stroke);
    void Paste(std::string_view text);
    void Copy(bool cuts);
    int WordBefore(int at) const;
    int WordAfter(int at) const;
    void Erase(int other);

    std::vector<Step> m_steps;
    int m_typedUpTo = -1;  // one letter after another is one step
};
