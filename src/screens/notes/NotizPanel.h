#pragma once

#include "data/Projekt.h"
#include "engine/scene/Kind.h"
#include "engine/ui/Rect.h"

// The panel for notes on the project screen: the titles of all notes, a button for a new one, and one that opens the
// list.
class NotizPanel : public Component {
public:
    void Show(Ref<Projekt> project);

    void OnCreate() override;
    void OnActivate() override { CreateNotizButtons(); }
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    void CreateNotizButtons();

    Ref<Projekt> m_project;
};
