#pragma once

#include "data/Record.h"
#include "engine/base/Event.h"

// A note of a project, with the section of the app in which it was written.
class ProjectNote : public Record {
public:
    ProjectNote() : Record("Notiz") {}

    Column<Guid> Projekt_UUID{*this, "Projekt_UUID"};
    Column<Guid> Owner_UUID{*this, "OwnerUUID"};
    Column<ProgrammKontext> OwnerType{*this, "OwnerType"};
    Column<std::string> Header{*this, "Header", &ProjectNote::HeaderChanged};
    Column<std::string> Body{*this, "Body", &ProjectNote::BodyChanged};
    Column<int> Type{*this, "Type"};

    Event<std::string> OnHeaderChanged, OnBodyChanged;

private:
    void HeaderChanged() { OnHeaderChanged.Raise(Header); }
    void BodyChanged() { OnBodyChanged.Raise(Body); }
};
