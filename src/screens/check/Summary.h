#pragma once

#include "engine/scene/Kind.h"

class Projekt;

// A value of the house, as a line of the summary and of the project's note, where caption and unit can differ. The line
// is left out while the value does not apply to the house. Without a caption it appears in the note only. Without a
// value the note shows the text of `note` alone.
//     <Fact of="Haus.KellerImErdreich" de="Im Erdreich" en="In the ground" note="im Erdreich" note-unit="%"/>
class Fact : public Component {
public:
    std::string Of, Unit, Note, NoteUnit;
    bool IsHead = false;  // a heading, which is underlined in the note

    void Show();
    std::string NoteLine() const;

    static void Describe(Kind& kind);
};

// The summary: all values of the house, read-only.
class Summary : public Component {
public:
    void Store(Projekt& project);  // as a note, which replaces the summary stored before

    void OnActivate() override;
    static void Describe(Kind& kind);

private:
    void Show();
    std::string Note();
};
