#pragma once

#include "data/Projekt.h"

// A note of a project, with the section of the app in which it was written.
class ProjectNote : public Record {
public:
    ProjectNote() : Record("Notiz") {}

    Parent<&Projekt::Notizen> Owner{*this, "Projekt_UUID"};
    Column<Guid> Owner_UUID{*this, "OwnerUUID"};
    Column<ProgrammKontext> OwnerType{*this, "OwnerType"};
    Column<std::string> Header{*this, "Header"};
    Column<std::string> Body{*this, "Body"};
    Column<int> Type{*this, "Type"};
};
