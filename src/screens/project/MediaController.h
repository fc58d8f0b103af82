#pragma once

#include "data/Projekt.h"
#include "engine/scene/Kind.h"

// Opens the photos or notes of a project, for buttons of the project screens:
//     <Button components="MediaController" on-click="MediaController.FotoButtonClicked"/>
class MediaController : public Component {
public:
    Ref<Projekt> Project;
    ProgrammKontext Kontext = ProgrammKontext::Projekt;  // the section; Projekt: all photos or notes

    void FotoButtonClicked();
    void NotizButtonClicked();

    static void Describe(Kind& kind);
};
