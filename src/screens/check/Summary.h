#pragma once

#include "engine/scene/Kind.h"

class Projekt;

// A value of the house, as a line of the summary. In the note that stores the summary, caption and unit can differ. The
// line is left out while the value does not apply to the house. A line without a caption appears in the note only. For
// a line without a value, the note shows the text of `note` alone.
//     <Fact of="Haus.KellerImErdreich" de="Im Erdreich" en="In the ground" note="im Erdreich" note-unit="%"/>
class Fact : public Component {
public:
    std::string ValueName, Unit, Note, NoteUnit;
    bool IsHead = false;  // a heading, which is underlined in the note

    void Show();
    std::string NoteLine() const;

    static void Describe(Kind& kind);
};

// The summary: all values of the house, read-only.
class Summary : public Component {
public:
    void Store(Projekt& project);  // stores the summary as a note, in place of the previous one

    void OnActivate() override;
    static void Describe(Kind& kind);

private:
    void Show();
    std::string Note();
};
