#pragma once

#include "data/Projekt.h"
#include "engine/scene/Kind.h"
#include "engine/ui/Rect.h"

// Notes on the project screen: its template has their titles, a button for new ones and one that opens all of them.
class NotizPanel : public Component {
public:
    void Show(Ref<Projekt> project);

    void OnCreate() override;
    void OnActivate() override { CreateNotizButtons(); }
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    void CreateNotizButtons();

    Ref<Projekt> m_project;
};
