#pragma once

#include "engine/scene/Kind.h"

class Projekt;

// A line of the summary, and of the project's note, which can have another caption and unit. It is there while the
// house asks for its value. Without a caption it stands in the note only; without a value, `note` is a line by itself.
//     <Fact of="Haus.KellerImErdreich" de="Im Erdreich" en="In the ground" note="im Erdreich" note-unit="%"/>
class Fact : public Component {
public:
    std::string Of, Unit, Note, NoteUnit;
    bool IsHead = false;  // underlined in the note

    void Show();
    std::string NoteLine() const;

    static void Describe(Kind& kind);
};

// All that is known of the house, to be read.
class Summary : public Component {
public:
    void Store(Projekt& project);  // as its one note of this kind

    void OnActivate() override;
    static void Describe(Kind& kind);

private:
    void Show();
    std::string Note();
};
